namespace Vineyard.Client.Frontend;

/// <summary>A card of the place "Learn".</summary>
public sealed record TutorialButton(TutorialButton.TutorialType Type, int Index, string Title, string URL)
{
    public enum TutorialType { Tutorial, Video, Action, Manual }

    /// <summary>A manual without an address is the written rules.</summary>
    public void OnClick()
    {
        if (Type == TutorialType.Tutorial)
        {
            TutorialMenuManager2.StartTutorial(Index);
            return;
        }
        if (Type == TutorialType.Action)
            TutorialMenuManager2.Actions.GetValueOrDefault(Index)?.Invoke();
        else if (Type == TutorialType.Video)
            VideoPlayerManager.Show(URL, loop: false);
        else if (URL != "")
            Browser.Open(URL);
        else
            TutorialMenuManager2.Instance.SetFilterAndToggle(TutorialMenuManager2.FilterType.Manual);
    }
}

/// <summary>The terms of a question and its answer, and its film.</summary>
public sealed record FaqElement(string Question, string Answer, string Url)
{
    public void OnPlayClick() => VideoPlayerManager.Show(Url, loop: true);
}
