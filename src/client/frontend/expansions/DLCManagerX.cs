namespace Vineyard.Client.Frontend;

/// <summary>The catalogue of expansions, of which one is active at a time. The choice lasts until the catalogue is opened again.</summary>
public sealed class DLCManagerX : qvSceneSingleton<DLCManagerX>
{
    /// <summary>An expansion's sheet.</summary>
    public sealed record Tile(DlcParameterHolder Parameters, Shape Sheet, Button ActionButton);

    List<Tile> tiles = [];

    public required SceneObject Content { private get; init; }

    public string? ActiveId { get; private set; }

    /// <summary>The player has turned one on.</summary>
    public event Action? Activated;

    public void Init()
    {
        ActiveId = null;
        Content.DestroyAllChildren();
        tiles = [.. GameParameterHolder.Instance.Dlcs.Select(Content.AddExpansion)];
        UpdateAll();
    }

    public void ActivateDLC(string id)
    {
        Audio.PlaySound("Click");
        ActiveId = id;
        UpdateAll();
        Activated?.Invoke();
    }

    void UpdateAll()
    {
        foreach (var (parameters, sheet, button) in tiles)
        {
            var on = parameters.Permanent || parameters.Id == ActiveId;
            button.Interactable = !on;
            button.Object.Find<Text>("Label").Words = Term(on ? "Menu/Active" : "Menu/Activate");
            sheet.ShowTone(Palette.Paper, waits: on);
        }
    }
}
