/*
 * Small stateless helpers for lists, sequences and single items, each usable by itself; only the
 * sorted insertion changes the collection it is given.
 */
namespace Vineyard.Client.Toolkit;

public static class ListExtensions
{
    /// <summary>Inserts an item into an ascending list so that it stays sorted.</summary>
    public static void AddSorted<T>(this List<T> list, T item) where T : IComparable<T>
    {
        if (list.Count == 0 || list[^1].CompareTo(item) <= 0)
        {
            list.Add(item);
            return;
        }
        // Without an equal item BinarySearch returns the complement of the place to insert at: for
        // 3 in [1, 5] that is -2, and ~-2 is 1.
        var place = list.BinarySearch(item);
        list.Insert(place < 0 ? ~place : place, item);
    }

    public static List<SceneObject> ToSceneObjects(this IEnumerable<Component> components) => [.. components.Select(component => component.Object)];
}

public static class ArrayExtensions
{
    public static IEnumerable<T> Flatten<T>(this IEnumerable<IEnumerable<T>> sequences) => sequences.SelectMany(items => items);
}

public static class ObjectExtensions
{
    public static T[] WrapInArray<T>(this T item) => [item];
    public static List<T> WrapInList<T>(this T item) => [item];
}
