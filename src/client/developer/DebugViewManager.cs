using korvo.Logic.QLN;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Developer;

/// <summary>
/// The developers' panel, which no menu leads to: Page Up, Page Down, Page Up, Page Down opens it. Anybody may read the log; the tools
/// are for debug builds and for accounts that the server calls administrators.
/// </summary>
public sealed partial class DebugViewManager : Component
{
    const double GesturePatience = 2;

    static readonly Key[] Gesture = [Key.PageUp, Key.PageDown, Key.PageUp, Key.PageDown];
    static readonly PerClient<DebugViewManager?> Registered = new(() => null);

    DeveloperPanel? panel;
    int inputStep, logouts;
    double lastInputTime;
    bool checkedIfAdmin, signingIn;

    public static DebugViewManager? Instance => Registered.Value is { Destroyed: false } found ? found : null;

    public static bool Unlocked => GameParameterHolder.IsDeveloper || ParameterHolder.IsDebugBuild;

    public required DebugLog Log { get; init; }
    /// <summary>Tells everybody that this is the test server.</summary>
    public required SceneObject Watermark { private get; init; }

    public bool Shown => panel is { Live: true };
    /// <summary>Only the log is seen, and the game takes pointer and keys.</summary>
    public bool Minimized { get; private set; }
    public bool ShowWatermarks { get; set; } = true;
    /// <summary>A card that is chosen in the glossary goes into the hand.</summary>
    public bool GainByClick { get; set; }

    public void Show()
    {
        Minimized = false;
        (panel ??= Object.AddDeveloperPanel(this)).Open();
    }

    public void Hide()
    {
        Minimized = false;
        panel?.Hidden();
    }

    public void Minimize() => Minimized = true;

    protected override void OnAdded() => Registered.Value = Instance == null ? this : throw new SingletonException();
    protected override void Wake() => korvoIdentityManager.Instance.LoggedOut += TakeRightsAway;

    protected override void OnDestroy()
    {
        if (Registered.Value == this)
            ActionController.AllowCheatCodes = false;
    }

    protected override void Tick()
    {
        CheckInput();
        MakeWayForSignIn();
        if (!checkedIfAdmin && SRManager.IsOnline)
            _ = CheckIfAdmin();
        ActionController.AllowCheatCodes = Unlocked && Cheats.InLocalGame;
        Watermark.Active = ShowWatermarks && ParameterHolder.Instance.StagingServer is { Length: > 0 } staging && CoreHub.HubUrl == staging + HubPath;
    }

    // A key that doesn't fit is passed over.
    void CheckInput()
    {
        if (Stage.Clock.Time - lastInputTime > GesturePatience)
            inputStep = 0;
        if (!Stage.Input.WentDown(Gesture[inputStep]))
            return;
        (inputStep, lastInputTime) = ((inputStep + 1) % Gesture.Length, Stage.Clock.Time);
        if (inputStep > 0)
            return;
        if (Shown && !Minimized)
            Hide();
        else
            Show();
    }

    // A tool may need a token, and the question for the password would lie behind the panel.
    void MakeWayForSignIn()
    {
        var asked = CredentialsPanel.InstanceOrNull is { Live: true };
        if (asked && !signingIn && Shown)
            Minimize();
        signingIn = asked;
    }

    async Promise CheckIfAdmin()
    {
        checkedIfAdmin = true;
        var asked = logouts;
        if (await Net.Social.IsAdminAccount() is not { IsError: false, Value.Value: true } || asked != logouts)
            return;
        GameParameterHolder.IsDeveloper = true;
        Db.LogAlways("Admin access confirmed.");
        MenuManager.Instance.PermissionsUpdated();
    }

    void TakeRightsAway()
    {
        logouts++;
        checkedIfAdmin = false;
        if (!GameParameterHolder.IsDeveloper)
            return;
        GameParameterHolder.IsDeveloper = false;
        MenuManager.Instance.PermissionsUpdated();
        if (!Unlocked)
        {
            GainByClick = false;
            MenuManager.Instance.FixedSeed = null;
            MessageManager.Instance.OnlySeason = null;
        }
    }
}
