using static Vineyard.Client.Frontend.MenuTab;

namespace Vineyard.Client.Frontend;

/// <summary>What the main menu does for the gamepad.</summary>
public interface ITabbedMenu
{
    /// <summary>The menu is on the screen.</summary>
    bool Shown { get; }
    /// <summary>A dialog lies over it.</summary>
    bool Covered { get; }
    MenuTab Tab { get; }
    /// <summary>Opens a place as a click on its button does.</summary>
    void Open(MenuTab tab);
    /// <summary>Starts the game that is set up.</summary>
    Button PlayButton { get; }
}

/// <summary>Switches the tabs of the main menu with the shoulder buttons and triggers of the gamepad.</summary>
public sealed class ControllerMenuTabManager(ITabbedMenu menu) : qvSceneSingleton<ControllerMenuTabManager>
{
    const float Pulled = 0.5f, HintOpacity = 0.8f;

    const MenuTab Learn = MenuTab.Tutorial;       // the bare name is a namespace
    const MenuTab Profile = MenuTab.Profile;        // the bare word would name the room

    /// <summary>Where each button leads from each tab.</summary>
    static readonly Dictionary<MenuTab, (MenuTab? LeftBumper, MenuTab? LeftTrigger, MenuTab? RightBumper, MenuTab? RightTrigger)> Ways = new()
    {
        [NewGame1]         = (Profile,   MoreGames, RunningGames, NewGame1),
        [NewGame2]         = (Profile,   MoreGames, RunningGames, NewGame1),
        [NewGame3]         = (Profile,   MoreGames, RunningGames, null),            // the right trigger starts the game
        [RunningGames]     = (Profile,   MoreGames, Learn,        NewGame1),
        [Learn]            = (Profile,   MoreGames, Options,      RunningGames),
        [Options]          = (Profile,   MoreGames, DLC,          Learn),
        [DLC]              = (Profile,   MoreGames, Credits,      Options),
        [Credits]          = (Profile,   MoreGames, null,         DLC),
        [Profile]          = (Messages,  Profile,   NewGame1,     Credits),
        [Messages]         = (MoreGames, Profile,   NewGame1,     Credits),
        [MoreGames]        = (null,      Messages,  NewGame1,     Credits),
        [BelmoraMoreGames] = (null,      Messages,  NewGame1,     Credits),
        [Lobbys]           = (null,      null,      null,         null),
    };

    float oldLeftTrigger, oldRightTrigger;

    /// <summary>Hints for the buttons, seen in the row of the game.</summary>
    public IReadOnlyList<CanvasGroup> LowerRowHints { get; init; } = [];
    /// <summary>Hints for the buttons, seen in the other tabs.</summary>
    public IReadOnlyList<CanvasGroup> UpperRowHints { get; init; } = [];

    /// <summary>Holds the focus while the loading screen is up, so that nothing behind it is pressed.</summary>
    public ControllerSelectable? LoadingScreen { get; init; }

    /// <summary>For the <see cref="qvPanelTweener.EventsCalledOnTween"/> of the loading screen.</summary>
    public void LoadingScreenTween(string tween)
    {
        if (tween.Contains("Enter", StringComparison.Ordinal)) LoadingScreen?.RequestFocus();
        else if (tween.Contains("Exit", StringComparison.Ordinal)) LoadingScreen?.RevokeFocus();
    }

    protected override void Tick()
    {
        if (!menu.Shown) return;
        var upper = menu.Tab >= Profile;
        foreach (var hint in LowerRowHints) hint.Opacity = upper ? 0 : HintOpacity;
        foreach (var hint in UpperRowHints) hint.Opacity = upper ? HintOpacity : 0;

        var input = Stage.Input;
        var selected = Stage.Events.Selected?.Get<ControllerSelectable>();
        if (input.WentDown("X Button")) selected?.PressX();
        if (input.WentDown("Y Button")) selected?.PressY();

        var (left, right) = (input.Axis("Left Trigger"), input.Axis("Right Trigger"));
        if (!menu.Covered)
        {
            var way = Ways[menu.Tab];
            if (input.WentDown("Left Bumper")) Open(way.LeftBumper);
            else if (left >= Pulled && oldLeftTrigger < Pulled) Open(way.LeftTrigger);
            else if (input.WentDown("Right Bumper")) Open(way.RightBumper);
            else if (right >= Pulled && oldRightTrigger < Pulled)
            {
                if (menu.Tab == NewGame3) menu.PlayButton.Click();
                else Open(way.RightTrigger);
            }
        }
        (oldLeftTrigger, oldRightTrigger) = (left, right);
    }

    void Open(MenuTab? tab)
    {
        if (tab is { } there) menu.Open(there);
    }
}
