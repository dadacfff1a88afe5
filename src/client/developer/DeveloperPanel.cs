/*
 * Keeps the controls of the developers' panel equal to the state they change. Open runs at each
 * showing and fills what should not change under the user's hands, the list of workers and the
 * seed. Tick copies the rest from the manager and the game's singletons, without events, since an
 * event would call the setters that DeveloperLayout wired to the controls.
 */
using System.Globalization;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;

namespace Vineyard.Client.Developer;

/// <summary>Keeps the panel's controls in step with what they set, and with the rights of who looks at them.</summary>
public sealed class DeveloperPanel(DebugViewManager manager) : Component
{
    const float Small = 0.75f;

    public required Backdrop Veil { private get; init; }
    public required SceneObject Console { private get; init; }
    /// <summary>All but the log's rows: it goes when the panel is made small.</summary>
    public required IReadOnlyList<SceneObject> Tools { private get; init; }
    /// <summary>What only a developer may press.</summary>
    public required IReadOnlyList<Selectable> Gated { private get; init; }
    public required Choice Server { private get; init; }
    public required Choice Layout { private get; init; }
    public required (Toggle Store, Toggle NewAccount, Toggle GainByClick) Switches { private get; init; }
    public required InputField Seed { private get; init; }
    public required Dropdown Season { private get; init; }
    public required Dropdown Workers { private get; init; }

    public void Open()
    {
        Object.Active = true;
        Veil.Retake();
        Workers.Options = [.. Cheats.Workers.Select(type => Term("WorkerTypes/" + type))];
        // Written only on opening: a refresh at each tick would wipe a half-typed "-", which
        // stands for no seed yet.
        Seed.SetWithoutEvent(MenuManager.Instance.FixedSeed?.ToString(CultureInfo.InvariantCulture) ?? "");
    }

    protected override void Tick()
    {
        var (group, small) = (Object.GetOrAdd<CanvasGroup>(), manager.Minimized);
        group.Opacity = small ? Small : 1;
        // When small, the panel lets the pointer through to the game behind it.
        group.BlocksPointer = !small;
        group.Interactable = !small;
        Console.Scale = small ? Small : 1;
        foreach (var tool in Tools)
            tool.Active = !small;
        // Read anew each tick, because the rights come with the server's answer and go with a
        // logout while the panel may be open.
        foreach (var control in Gated)
            control.Interactable = DebugViewManager.Unlocked;

        Server.SetWithoutEvent((int)DebugViewManager.CurrentServer);
        Layout.SetWithoutEvent(DesktopViewManagerX.DesktopViewEnabled ? 0 : 1);
        // The switch says that the store login is used and the setting says that it is not, hence
        // the negation.
        Switches.Store.SetWithoutEvent(!DebugViewManager.Login.DisableSteam);
        Switches.NewAccount.SetWithoutEvent(DebugViewManager.Login.AlwaysNewUser);
        Switches.GainByClick.SetWithoutEvent(manager.GainByClick);
        // Null plus one stays null and gives option 0, all seasons; season 2 gives option 3.
        Season.SetWithoutEvent((int?)MessageManager.Instance.OnlySeason + 1 ?? 0);
    }
}
