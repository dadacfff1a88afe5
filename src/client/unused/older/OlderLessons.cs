using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>"Learn" in the older menus: the four lessons on the base game, and the manual, which takes their place while it is read.</summary>
public sealed class OlderLessons : Component, IRefreshedPart
{
    public required SceneObject Content { private get; init; }
    public required Button ManualButton { private get; init; }

    /// <summary>The place is opened. Lessons that were finished since then have their tick.</summary>
    public Promise Refresh()
    {
        Show(manual: false);
        return Deferred.Resolved;
    }

    public void ManualClicked()
    {
        if (Localization.Optional("ManualURL") is var address && WebAddress.Is(address))
            Browser.Open(address);
        else
            Show(manual: Content.Find("Lessons") != null);
    }

    void Show(bool manual)
    {
        Content.DestroyAllChildren();
        ManualButton.Object.Find<Text>("Label").Words = Term(manual ? "Generic/Back" : "Help/Manual");
        if (manual)
            Content.AddManual();
        else
            Content.AddOlderLessons();
    }
}
