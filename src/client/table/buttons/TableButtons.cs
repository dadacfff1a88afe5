using Vineyard.Client.Settings;

namespace Vineyard.Client.Table;

/// <summary>The round buttons along the top of the table.</summary>
public sealed class TableButtons : qvSceneSingleton<TableButtons>
{
    public required Button Menu { get; init; }
    /// <summary>Tells what the places do.</summary>
    public required Button Info { get; init; }
    public required Button Chat { get; init; }
    /// <summary>For the time in which the parlour hides the table's own.</summary>
    public required Button ChatInParlour { get; init; }
    /// <summary>The sign on the switch for all sound.</summary>
    public required Image Sound { private get; init; }

    static bool Silent => !Preferences.PlayMusic.On && !Preferences.PlaySoundFX.On;

    public static void ToggleSound()
    {
        var on = Silent;
        OptionsManager.Instance.ToggleMusic(on);
        OptionsManager.Instance.ToggleSoundFX(on);
    }

    protected override void SetUp() => OptionsManager.Instance.Changed += Refresh;
    protected override void OnEnable() => Refresh();

    void Refresh() => Sound.Picture = Icons.Picture(Silent ? "sound-off" : "sound");
}
