/*
 * Turns gamepad input into changes of the menu's tab. Tick reads the input, looks up the open tab
 * in Ways and passes the goal to Open. ShowHints reads the same table to label the places in the
 * bar, so a change in Ways changes both the buttons and their signs.
 */
using static Vineyard.Client.Menus.MenuTab;

namespace Vineyard.Client.Menus;

/// <summary>Switches the tabs of the main menu with the shoulder buttons and triggers of the gamepad.</summary>
/// <param name="hints">A sign on each place of the bar. It names the button that leads there, while a gamepad is in use.</param>
public sealed class ControllerMenuTabManager(MenuManager menu, IReadOnlyDictionary<MenuTab, Text> hints) : qvSceneSingleton<ControllerMenuTabManager>
{
    const float Pulled = 0.5f;

    // The bare words name rooms.
    const MenuTab Learn = MenuTab.Tutorial, Profile = MenuTab.Profile;

    /// <summary>Where each button leads from each tab. From one that has no line they lead nowhere.</summary>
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

    /// <summary>
    /// In the order of the goals in ShowHints, which uses an index into one for the other.
    /// </summary>
    static readonly string[] Names = ["LB", "LT", "RB", "RT"];

    /// <summary>
    /// The triggers as Tick last read them. A pull counts only on the way past the threshold: 0.3
    /// then 0.6 opens a tab, 0.6 then 0.7 does nothing. They are also kept up while the menu is
    /// covered, so a trigger held through that doesn't fire afterwards.
    /// </summary>
    float oldLeftTrigger, oldRightTrigger;
    MenuTab? hinted;

    protected override void Tick()
    {
        if (!menu.IsFullyLoaded)
            return;
        var input = Stage.Input;
        ShowHints(input.PadActive && !menu.Covered ? menu.Tab : null);

        // X and Y go to the selected element even while the menu is covered; only the tabs wait
        // for that.
        var selected = Stage.Events.Selected?.Get<ControllerSelectable>();
        if (input.WentDown("X Button"))
            selected?.PressX();
        if (input.WentDown("Y Button"))
            selected?.PressY();

        var (left, right) = (input.Axis("Left Trigger"), input.Axis("Right Trigger"));
        if (!menu.Covered)
        {
            // A tab without a line gives four nulls, which Open ignores. The chain below acts on
            // one button at most per frame, the left bumper first.
            var way = Ways.GetValueOrDefault(menu.Tab);
            if (input.WentDown("Left Bumper"))
                Open(way.LeftBumper);
            else if (left >= Pulled && oldLeftTrigger < Pulled)
                Open(way.LeftTrigger);
            else if (input.WentDown("Right Bumper"))
                Open(way.RightBumper);
            else if (right >= Pulled && oldRightTrigger < Pulled)
            {
                // A place that can be submitted takes the right trigger for itself, whatever the
                // table says.
                if (menu.Place?.Submitted is { } submit)
                    submit();
                else
                    Open(way.RightTrigger);
            }
        }
        (oldLeftTrigger, oldRightTrigger) = (left, right);
    }

    void ShowHints(MenuTab? from)
    {
        // Signs are set only when the tab changes. Both sides are null at first, which fits
        // because the signs are built hidden.
        if (hinted == from)
            return;
        hinted = from;
        var way = from is { } open ? Ways.GetValueOrDefault(open) : default;
        MenuTab?[] goals = [way.LeftBumper, way.LeftTrigger, way.RightBumper, way.RightTrigger];
        foreach (var (tab, hint) in hints)
        {
            // The open tab gets no sign, even where a button leads back to it, as the right
            // trigger does on NewGame1. On Options, Profile gets 0 and so "LB", and Learn gets 3,
            // "RT". With no tab, all are -1 and hidden.
            var button = tab == from ? -1 : Array.IndexOf(goals, tab);
            hint.Object.Parent!.Active = button >= 0;
            if (button >= 0)
                hint.Words = Literal(Names[button]);
        }
    }

    void Open(MenuTab? tab)
    {
        if (tab is not { } there)
            return;
        Audio.PlaySound("Click");
        menu.Open(there);
    }
}
