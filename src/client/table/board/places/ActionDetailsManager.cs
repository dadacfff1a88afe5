/*
 * Opens a copy of a place from the board on a sheet, and keeps it in step with the board while it
 * is open. Init remembers the board's view and draws the copy through Refresh, which later redraws
 * call again; Hide shrinks the sheet back to where it came from. Shown steers all of this: Refresh
 * and Hide do nothing without it, and Move picks the transition by it.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>One place, opened large beside its rules. It grows out of the board, and takes workers as it does there.</summary>
public sealed class ActionDetailsManager : qvSceneSingleton<ActionDetailsManager>
{
    const float Small = 0.25f;

    /// <summary>
    /// The view on the board. It may be gone by the time the sheet closes, so Hide asks Exists
    /// first.
    /// </summary>
    BoardAction? source;
    Tween? moving;

    public required qvPanelTweener Tweener { private get; init; }
    public required SceneObject Sheet { private get; init; }
    public required SceneObject Content { private get; init; }
    public required KeyboardPanel Keys { private get; init; }

    public bool Shown { get; private set; }
    /// <summary>The large view of the place.</summary>
    public BoardAction? BoardAction { get; private set; }

    public void Init(BoardAction sourceAction)
    {
        source = sourceAction;
        Audio.PlaySound("Paper");
        // Has to be set before Refresh and Move, which both read it.
        Shown = true;
        Refresh();
        (Sheet.Position, Sheet.Scale) = (new(source.Object.Centre, 0), Small);
        Move(Object.Centre, 1);
    }

    /// <summary>Follows the place on the board, after that has been redrawn.</summary>
    public void Refresh()
    {
        if (!Shown)
            return;
        Content.DestroyAllChildren();
        BoardAction = ActionDetailsLayout.Fill(Content, source!.Place, Rules(source, GameHolder.Game));
        BoardAction.Copy(source);
        if (BoardAction.GrandeArea.Interactable)
            Keys.MoveFocus(BoardAction.GrandeArea.Object);
    }

    public void Hide()
    {
        // A worker's flight calls Hide whether or not a place is open, so a second call must do
        // nothing.
        if (!Shown)
            return;
        Shown = false;
        // The content stays until the next Refresh, so its buttons have to be silenced while the
        // sheet shrinks.
        BoardAction!.DisableInput();
        if (source.Exists())
            BoardActionController.Instance.WalkTo(source);
        Move(source.Exists() ? source.Object.Centre : Object.Centre, Small);
    }

    protected override void SetUp() => OverTable.Instance.Enter(this, Hide);

    /// <summary>What there is to say besides the place's own rule, each with its icon.</summary>
    static IEnumerable<(string Icon, Words Rule)> Rules(BoardAction view, Game game)
    {
        var place = view.Place;
        if (view.WhyShut is { IsEmpty: false } why)
            yield return ("alert", why);
        // What follows needs the place's space in the game, which not every place of the yard has.
        if (place.InYard)
            yield break;
        var space = place.In(game)!;
        for (var slot = 0; slot < game.MaxWorkersPerAction; slot++)
            if (place.BonusIn(game, slot) is { } icon)
                yield return (icon, Term("Board/BonusIs", place.BonusRule(slot)));
        // When the fee is itself what shuts the place, the first line has already named it.
        if (view.WhyShut.TermName != "Blocked/Soldato" && space.EnemySoldatos(game, MainGameScreenManager.Instance.ActiveLocalPlayer.Id) is > 0 and var fee)
            yield return ("alert", Term("Board/SoldatoFee", fee));
        if (space.Season != game.CurrentSeason())
            yield return (BoardLook.IconOf(space.Season), Term("Board/NotThisSeason"));
        else
            yield return ("large-worker", Term("Board/AlsoFull"));
    }

    void Move(Vector2 to, float scale)
    {
        Tweener.StartTransition(Shown ? "Enter" : "Exit");
        Object.GetOrAdd<CanvasGroup>().BlocksPointer = Shown;
        // Closing during the opening would otherwise leave two tweens pulling at the same sheet.
        moving?.Stop();
        moving = Stage.Tween(qvPanelTweener.FastPanelSwitching ? 0 : Times.Fast).Position(Sheet, new(to, 0)).Scale(Sheet, scale);
    }
}
