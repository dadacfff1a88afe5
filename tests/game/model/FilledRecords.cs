using System.Collections;
using System.Reflection;
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.Base.korvoMessaging;

namespace korvo.Logic.QLN.Tests;

/// <summary>Makes records in which every member holds something of its own, so that a member left out of a copy shows.</summary>
sealed class FilledRecords(int first = 0)
{
    /// <summary>
    /// Value raises this before using it, so the default start gives 1 first and a start of 1000
    /// gives 1001.
    /// </summary>
    int last = first;

    public T Create<T>() where T : new() => (T)Filled(new T());

    object? Value(Type type)
    {
        // A number is used up even where the branch below ignores it, so values depend on the
        // order in which reflection lists the members.
        var number = ++last;
        if (type == typeof(int))
            return number;
        if (type == typeof(long))
            return (long)number;
        if (type == typeof(float))
            return (float)number;
        if (type == typeof(bool))
            return true;
        if (type == typeof(string))
            return "text " + number;
        if (type == typeof(Guid))
            return new Guid(number, 0, 0, new byte[8]);
        if (type == typeof(TimeSpan))
            return TimeSpan.FromMinutes(number);
        // The remainder keeps the seconds within 0 to 59, which the constructor demands: number 61
        // gives second 1.
        if (type == typeof(DateTime))
            return new DateTime(2025, 1, 1, 0, 0, number % 60, DateTimeKind.Utc);
        if (type.IsEnum)
            return Enum.ToObject(type, 1);
        if (type == typeof(SubtractiveRandom))
            return new SubtractiveRandom(number);
        if (type == typeof(QLNActionBase))
            return new DrawAction { Amount = number };
        if (type == typeof(Card))
            return new VineCard { Red = number };
        if (type == typeof(korvoMessageBase))
            return new NotifyEndTurnMessage();
        // This has to come before the interface test below, which would turn the member into null.
        if (type == typeof(IAdditionalGameData))
            return new QLNAdditionalData { RandomSeed = number };
        if (type == typeof(AIActionHolder))
            return new AIActionHolder();
        // Null for a Game stops a back reference from filling game after game without end. An
        // interface has no constructor to call.
        if (type == typeof(Game) || type.IsInterface)
            return null;
        return type.IsArray ? Array(type.GetElementType()!) : Filled(Activator.CreateInstance(type)!);
    }

    Array Array(Type element)
    {
        // The method's own name hides the type here, so the type needs its namespace.
        var array = System.Array.CreateInstance(element, 3);
        for (var i = 0; i < array.Length; i++)
            array.SetValue(Value(element), i);
        return array;
    }

    object Filled(object record)
    {
        var arguments = record.GetType().GetGenericArguments();
        // A collection gets a single entry. A list whose entry would be null stays empty, because
        // the last branch takes only records that can't be enumerated.
        if (record is IDictionary map)
            map.Add(Value(arguments[0])!, Value(arguments[1]));
        else if (record is IList list && Value(arguments[0]) is { } entry)
            list.Add(entry);
        else if (record is not IEnumerable)
            FillMembers(record);
        return record;
    }

    void FillMembers(object record)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(record, Value(field.FieldType));
        foreach (var property in record.GetType().GetProperties().Where(property => property.CanWrite))
            property.SetValue(record, Value(property.PropertyType));
    }
}
