using Vineyard.Client.Cards;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using static Vineyard.Client.Basics.Localization;
using static Vineyard.Client.Frontend.TutorialButton;

namespace Vineyard.Client.Frontend;

/// <summary>The place "Learn": lessons, controls, questions, the whole rules and all cards. Its entries are whatever terms there are.</summary>
public sealed class TutorialMenuManager2 : qvSceneSingleton<TutorialMenuManager2>
{
    public enum FilterType { Rules, Controls, FAQs, Manual }

    static readonly PerClient<Dictionary<int, Action>> Registered = new(() => []);

    /// <summary>In the order of <see cref="FilterType"/>.</summary>
    public required List<Sign> Signs { private get; init; }
    public required SceneObject Content { get; init; }

    public FilterType Chosen { get; private set; }
    /// <summary>The order in which the entries of Rules stand, where it isn't that of their terms.</summary>
    public IReadOnlyList<int> TutorialOrder { get; set; } = [];

    /// <summary>What the entries of the type Action do, by their number.</summary>
    public static Dictionary<int, Action> Actions => Registered.Value;

    public void Init() => SetFilterAndToggle(Chosen);

    public void SetFilterAndToggle(FilterType filter)
    {
        if (filter == FilterType.Manual && WebAddress.Is(Optional("ManualURL")) && Chosen != filter)
        {
            Browser.Open(Optional("ManualURL"));
            filter = Chosen;
        }
        Signs[(int)(Chosen = filter)].SetWithoutEvent(true);
        var page = Content.DestroyAllChildren();
        if (filter == FilterType.FAQs)
            page.AddQuestions(Questions());
        else if (filter == FilterType.Manual)
            page.AddManual();
        else
            page.AddEntries(Entries(filter), controls: filter == FilterType.Controls);
    }

    /// <summary>The cards lie over the page, which stays as it is.</summary>
    public void ShowGlossary()
    {
        Signs[(int)Chosen].SetWithoutEvent(true);
        CardGlossaryController.Instance.ShowGlossary();
    }

    /// <summary>From the front page.</summary>
    public static void OpenControls()
    {
        MenuManager.Instance.TutorialClicked();
        Instance.SetFilterAndToggle(FilterType.Controls);
    }

    public static void StartTutorial(int index) => MessageManager.Instance.DisplayStartTutorial(index);

    /// <summary>A missing number ends the entries of a type. A film that isn't there is left out.</summary>
    public List<TutorialButton> Entries(FilterType filter)
    {
        List<TutorialButton> entries =
        [
            .. from type in Enum.GetValues<TutorialType>()
               from index in Numbers($"Tutorial/{filter}_{type}_Title_")
               let url = Optional($"Tutorial/{filter}_{type}_URL_{index}")
               where type != TutorialType.Video || VideoPlayerManager.CanShow(url)
               select new TutorialButton(type, index, $"Tutorial/{filter}_{type}_Title_{index}", url),
        ];
        foreach (var (place, from) in TutorialOrder.Index().Where(move => filter == FilterType.Rules && Math.Max(move.Item, move.Index) < entries.Count))
        {
            var moved = entries[from];
            entries.RemoveAt(from);
            entries.Insert(place, moved);
        }
        return entries;
    }

    public static IEnumerable<FaqElement> Questions() =>
        from topic in (string[])["Game", "Base"]
        from platform in (string[])["", "Desktop_"]
        from index in Numbers($"FAQ/{topic}_FAQ_Question_{platform}")
        select new FaqElement(
            $"FAQ/{topic}_FAQ_Question_{platform}{index}", $"FAQ/{topic}_FAQ_Answer_{platform}{index}", Optional($"FAQ/{topic}_FAQ_URL_{platform}{index}"));

    static IEnumerable<int> Numbers(string stem) => Enumerable.InfiniteSequence(0, 1).TakeWhile(number => Has(stem + number));
}
