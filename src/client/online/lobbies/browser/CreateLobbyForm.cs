/*
 * Holds the controls of the form for a new lobby and carries their values from Preferences and
 * back, and into a LobbySetupSignal. Restore fills the controls with what was remembered. Once the
 * form is added, each change goes through OnSetupChanged, which saves the form and seats the
 * chairs anew. Setup reads the controls as they stand at that moment.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Online;

/// <summary>What a new lobby is to be like. Every choice is remembered for the next one.</summary>
public sealed class CreateLobbyForm : Component
{
    /// <summary>The rating may reach so many steps of so many points to either side of the host's.</summary>
    public const int RangeSteps = 10, RangeStep = 50;

    public required InputField LobbyName { private get; init; }
    public required Counter Slots { private get; init; }
    public required Dropdown Kind { private get; init; }
    public required Dropdown Range { private get; init; }
    public required Toggle FastMode { private get; init; }
    public required Toggle OpenForPublic { private get; init; }
    public required Toggle Autostart { private get; init; }
    public required List<Chair> Chairs { private get; init; }
    public required Text Info { private get; init; }
    public required Text Ranking { get; init; }
    public required Button Create { get; init; }

    /// <summary>
    /// Sets the controls without their events. OnSetupChanged saves all of them at once, so an
    /// event after the first would overwrite preferences that are still to be read with what the
    /// other controls held before.
    /// </summary>
    public void Restore()
    {
        LobbyName.SetWithoutEvent(Preferences.LobbySetupName.Value);
        Slots.SetValueWithoutNotify(Preferences.LobbySetupSlots.Value);
        Kind.SetWithoutEvent(Preferences.LobbySetupGameType.Value);
        Range.SetWithoutEvent(Preferences.LobbySetupRankingRange.Value);
        FastMode.SetWithoutEvent(Preferences.LobbySetupFastMode.On);
        OpenForPublic.SetWithoutEvent(Preferences.LobbySetupOpenForPublic.On);
        Autostart.SetWithoutEvent(Preferences.LobbySetupAutostart.On);
        Ranking.Words = default;
        // No event has run, so the chairs have to be told of the count here.
        Chairs.SetAtTable(Slots.Value);
    }

    /// <summary>Without a range both bounds are the host's rating, which means that there is none.</summary>
    public LobbySetupSignal Setup(int rating, IAdditionalGameData settings)
    {
        // With Range at 3 the reach is 150: a host rated 1000 gets 850 to 1150, one rated 100 gets
        // 0 to 250, as the lower bound stops at zero. Kind's index is cast to GameType, so its
        // entries must keep the order of that enum.
        var (reach, kind) = (Range.Value * RangeStep, (GameType)Kind.Value);
        // This writes to the object that was passed in, which then goes into the signal.
        settings.GameType = kind;
        return new(LobbyName.Content, kind, FastMode.On, OpenForPublic.On, Slots.Value, Math.Max(rating - reach, 0), rating + reach, Autostart.On, settings);
    }

    public void ShowHost(LobbyPlayer host) => Chairs[0].Show(host, Term("Lobby/Host"), reserved: false);

    public void ShowLimit(bool reached) =>
        (Info.Words, Info.Color) = reached ? (Term("Lobby/HostLimit"), Palette.Error) : (Term("Lobby/Info"), Palette.TextSoft);

    protected override void OnAdded()
    {
        LobbyName.Changed += _ => OnSetupChanged();
        Slots.OnValueChanged += _ => OnSetupChanged();
        foreach (var list in new[] { Kind, Range })
            list.Changed += _ => OnSetupChanged();
        foreach (var toggle in new[] { FastMode, OpenForPublic, Autostart })
            toggle.Changed += _ => OnSetupChanged();
    }

    void OnSetupChanged()
    {
        // The name that is made up for somebody without a profile isn't worth keeping.
        if (PPrefs.HasKey(Preferences.ProfileName.Key))
            Preferences.LobbySetupName.Value = LobbyName.Content;
        Preferences.LobbySetupSlots.Value = Slots.Value;
        Preferences.LobbySetupGameType.Value = Kind.Value;
        Preferences.LobbySetupRankingRange.Value = Range.Value;
        Preferences.LobbySetupFastMode.On = FastMode.On;
        Preferences.LobbySetupOpenForPublic.On = OpenForPublic.On;
        Preferences.LobbySetupAutostart.On = Autostart.On;
        Chairs.SetAtTable(Slots.Value);
    }
}
