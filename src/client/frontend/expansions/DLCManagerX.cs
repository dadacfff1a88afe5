namespace Vineyard.Client.Frontend;

/// <summary>An expansion's sheet in the catalogue.</summary>
public sealed record DLCX(DlcParameterHolder Parameters, Shape Sheet, Button ActionButton);

/// <summary>The catalogue of expansions, of which one is active at a time. The choice lasts until the catalogue is opened again.</summary>
public sealed class DLCManagerX : qvSceneSingleton<DLCManagerX>
{
    List<DLCX> tiles = [];

    public required SceneObject Content { private get; init; }

    /// <summary>An expansion has been switched on by hand.</summary>
    public event Action? Activated;

    public string? ActiveId { get; private set; }

    public void Init()
    {
        ActiveId = null;
        Content.DestroyAllChildren();
        tiles = [.. GameParameterHolder.Instance.Dlcs.Select(Content.AddExpansion)];
        UpdateAll();
    }

    public void ActivateDLC(string id)
    {
        ActiveId = id;
        UpdateAll();
        Activated?.Invoke();
    }

    public void DeactivateDLC(string id)
    {
        Db.LogError("DLCs not implemented!");
        if (ActiveId == id)
            ActiveId = null;
        UpdateAll();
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
