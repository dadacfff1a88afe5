/*
 * Opens a sheet with a rival's estate and structures beside their panel, one rival at a time.
 * Follow opens and closes it, and the field shown holds the panel together with the values that
 * were drawn. Refresh compares these with the game and only hides a stale sheet; the next Follow
 * with open set draws it anew. Wings holds helpers that the own panel's structures use too.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A rival's vineyard, which opens beside their panel while the pointer or the focus rests on it.</summary>
sealed class Wing : Component
{
    const float Left = 180, Narrow = 169, Wide = 396, Head = 38, Margin = 6;

    (PlayerInfo Panel, Estate Estate, StructureRow Structures)? shown;

    /// <summary>
    /// May be called again and again: an open wing isn't redrawn for the same panel, and a panel
    /// that closes can't shut the wing of another.
    /// </summary>
    public void Follow(PlayerInfo panel, bool open)
    {
        if (open && shown?.Panel != panel)
            Show(panel);
        else if (!open && shown?.Panel == panel)
            Hide();
    }

    /// <summary>It opens again in the next frame if something that it shows has changed.</summary>
    public void Refresh(Game game)
    {
        if (shown is not var (panel, estate, structures))
            return;
        // Estate and row are made afresh from the game, so this relies on their comparing by
        // value.
        if (panel.Destroyed || estate != Estate.Of(game.Players[panel.PlayerId], game) || structures != StructureRow.Of(game.Players[panel.PlayerId]))
            Hide();
    }

    public void Hide()
    {
        shown = null;
        Object.DestroyAllChildren();
    }

    void Show(PlayerInfo panel)
    {
        Hide();
        var player = GameHolder.Game.Players[panel.PlayerId];
        var (_, estate, structures) = (shown = (panel, Estate.Of(player, GameHolder.Game), StructureRow.Of(player))).Value;
        // The wide sheet has room for the descriptions, which start at 178 and are 210 wide,
        // ending at 388 of 396.
        var width = structures.Cards.Count > 0 ? Wide : Narrow;
        var sheet = Object.AddSheet("Sheet");
        var awning = sheet.AddAwning("Awning", panel.Colour, scallops: width == Wide ? 21 : 9, hang: 8).At(0, 0, width, 21);
        awning.AddName(Term("Mat/Title", player.ShortName()), panel.Colour, 12, left: 12);
        sheet.Object.Add("Estate").At(4, Head, PlayerInfoLayout.Width, EstateLayout.Height(dense: false)).DrawEstate(estate, dense: false);

        var y = Head + 14;
        if (width == Wide)
            sheet.AddSmallHeading(Term("Mat/Structures")).At(178, Head - 2, 200, 12);
        // This goes through the player's own list and not the StructureRow, which has lost the
        // empty places: the index must also fit StructureWorkers.
        foreach (var (place, card) in player.StructureCards.Index())
            if (card != null)
                y += sheet.AddDescription(card.SpecificCardType, player.StructureWorkers[place], 178, y, 210) + Space.L;

        var height = Math.Max(y, Head + EstateLayout.Height(dense: false) + Space.S);
        var middle = Object.Height - panel.Object.Centre.Y;
        // The sheet starts 80 above the panel's middle, but no higher than Top, and moves up if
        // its foot would pass the margin. In a height of 600, a sheet of 300 for a middle at 500
        // starts at 294 instead of 420. If it is too tall for both, the upper margin wins.
        var top = Math.Max(Margin, Math.Min(Math.Max(middle - 80, PlayerInfoLayout.Top), Object.Height - Margin - height));
        sheet.At(Left, top, width, height).AddTail("M1 -12L-12 0L1 12Z").At(0, Math.Clamp(middle - top, 44, height - 22), 0, 0);
        sheet.Object.Add<DrawnOnce>();
        Tween(Times.Hover).Opacity(sheet.Faded(0).Object.Get<CanvasGroup>()!, 1);
    }
}

static class Wings
{
    /// <summary>The pointer is on it, or the focus while the keys are in use.</summary>
    public static bool IsLookedAt(this Selectable widget) =>
        widget.State == WidgetState.Highlighted || widget.State == WidgetState.Selected && InputTypeHelper.Controller;

    /// <summary>Points from a sheet at what it is about.</summary>
    public static Shape AddTail(this Shape sheet, string path) => sheet.AddShape("Tail", Palette.Panel).With(tail => tail.Path = path);
}
