namespace Vineyard.Client.Online;

/// <summary>A row of the lobbies' side sheet. In a search its switch takes it in or out; among a lobby's rules it has none.</summary>
public sealed class GameSettingsFilter(SceneObject content, Toggle? use) : Component
{
    /// <summary>Holds the row's name and its value.</summary>
    public SceneObject Content => content;

    /// <summary>The search goes by this row. Setting it notifies.</summary>
    public bool IsOn { get => use?.On == true; set => use?.On = value; }

    /// <summary>A row that can't be set is half seen, and leaves the search.</summary>
    public bool Interactable
    {
        get => content.GetOrAdd<CanvasGroup>().Interactable;
        set
        {
            content.GetOrAdd<CanvasGroup>().Interactable = value;
            // Switches and lists grow pale by themselves.
            foreach (var part in new[] { content.Find("Name"), use?.Object })
                part?.Faded(value ? 1 : 0.5f);
            if (!value)
                IsOn = false;
        }
    }
}
