/*
 * Lays out the round buttons at the top of the table, five at the left and five at the right, and
 * wires each to what it opens or switches. The parlour hides these, so AddTableButtons also puts a
 * menu and a chat button into it at matching positions. The ones that change later are handed to
 * the TableButtons component.
 */
using Vineyard.Client.Settings;

namespace Vineyard.Client.Table;

public static class TableButtonsLayout
{
    /// <summary>
    /// Shared by the rows and the buttons on covers, which have to land on exactly the same spot.
    /// </summary>
    public const float Edge = 9.5f, Top = 7.5f;
    /// <summary>
    /// Room for five buttons with their gaps, as many as each row has now. A sixth needs a larger
    /// factor.
    /// </summary>
    const float Gap = 6, RowWidth = 5 * (Sizes.RoundButton + Gap);

    /// <param name="parlour">Hides all of them; it has ways to the menu and the chat of its own.</param>
    public static TableButtons AddTableButtons(this SceneObject parent, SceneObject parlour, IShortcutTarget keys)
    {
        var root = parent.Add("TableButtons").Fill();
        var left = root.AddRow("Left", Gap).At(Edge, Top, RowWidth, Sizes.RoundButton);
        // Measured from the right side: starting at -Edge - RowWidth, the row ends Edge before the
        // border.
        var right = root.AddRow("Right", Gap).At(-Edge - RowWidth, Top, RowWidth, Sizes.RoundButton, from: 1);
        (left.Align, right.Align) = (Align.Start, Align.End);

        var menu = left.Add("MenuButton",    "menu",     "Board/Menu",          () => MainGameScreenManager.Instance.ToMenuView());
        var info = left.Add("InfoButton",    "info",     "Board/Rules",         () => BoardActionController.Instance.ToggleInfo());
        var chat = left.Add("ChatButton",    "chat",     "Board/Chat",          keys.ShowChat);
        left.Add("HistoryButton",            "history",  "Board/History",       keys.ToggleHistory);
        left.Add("ScoresButton",             "trophy",   "Board/Scores",        keys.ShowScores);
        // The local player is read at the press, not when the button is built, so the plan follows
        // a change of player.
        right.Add("PlanButton",              "field",    "Board/MatButton",     () => keys.ShowPlan(keys.LocalPlayer));
        right.Add("ParentsButton",           "parents",  "Board/ParentsButton", keys.ShowParentCards);
        right.Add("GlossaryButton",          "any-card", "Board/Cards",         keys.ToggleGlossary);
        right.Add("OptionsButton",           "settings", "Options/Title",       OptionsScreen.ShowOverGame);
        var sound = right.Add("SoundButton", "sound",    "Board/Sound",         TableButtons.ToggleSound);

        parlour.AddWayToTheMenu("ParlourMenu");
        // One button and one gap further than the menu, which is where the chat would be if it
        // came second; it starts hidden and is handed on as ChatInParlour.
        var chatInParlour = parlour.AddRoundButton("ParlourChat", "chat").At(Edge + Sizes.RoundButton + Gap, Top, Sizes.RoundButton, Sizes.RoundButton)
            .WithTooltip(Term("Board/Chat")).OnClick(keys.ShowChat).Hidden();

        root.Add(new KeyboardPanel { Open = true, Priority = -2 });
        // The sound button's icon is passed on so that TableButtons can swap it when sound goes on
        // or off.
        return root.Add(new TableButtons { Menu = menu, Info = info, Chat = chat, ChatInParlour = chatInParlour, Sound = sound.Object.Find<Image>("Icon") });
    }

    /// <summary>For what covers the table: a button that lies exactly on the table's own.</summary>
    public static void AddWayToTheMenu(this IElement cover, string name) =>
        cover.AddRoundButton(name, "menu").At(Edge, Top, Sizes.RoundButton, Sizes.RoundButton)
            .WithTooltip(Term("Board/Menu")).OnClick(() => MainGameScreenManager.Instance.EnterMenu());

    /// <summary>
    /// Takes the term for the tooltip, not the finished words, and returns the button so that the
    /// caller can keep it.
    /// </summary>
    static Button Add(this Stack row, string name, string icon, string tooltip, Action pressed) =>
        row.AddRoundButton(name, icon).WithTooltip(Term(tooltip)).OnClick(pressed);
}
