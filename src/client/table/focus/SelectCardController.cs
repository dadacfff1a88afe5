using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using static Vineyard.Client.Table.BackgroundFadeManager;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Client.Table;

/// <summary>
/// The card screen: the board steps back, and one card stands in the light. Without a card it is the backdrop of a decision. "View board"
/// puts it all aside for a look at the board.
/// </summary>
public sealed class SelectCardController : qvSceneSingleton<SelectCardController>
{
    /// <summary>It opens in so many movement times: the light comes in the first, the card rises in the last. It closes in one, where it stands.</summary>
    const float Whole = 1.5f, Below = 500;

    bool setup, closing, goesOn;
    float progress;
    int showing;
    Mode? dimming, decision;
    Tween? moving;
    Promise arrived = Deferred.Resolved;

    /// <summary>Holds the stages of all decisions: "View board" hides it.</summary>
    public required SceneObject Room { get; init; }
    public required CardStand Stand { private get; init; }
    public required ViewBoardButton ViewButton { private get; init; }

    public bool Shown { get; private set; }

    /// <summary>It is open for a decision of the player at the screen, not to show what happens.</summary>
    public bool Asking => Shown && decision != null;

    /// <summary>The player has put a decision aside to look at the board.</summary>
    public bool ViewingBoard { get; private set; }

    /// <summary>The card in the light.</summary>
    public Card? Card => Stand.Card;

    /// <summary>Opens the screen, or changes its card, and resolves when it is open. A visitor stands in the middle, other cards beside the stage.</summary>
    /// <param name="type">With <see cref="CardType.Any"/> no card is shown.</param>
    /// <param name="isSelection">Arrows lead to the other cards of the hand that can be chosen.</param>
    /// <param name="playerId">Whose move is shown. Nothing is asked then, and a rival's card stands in the right column.</param>
    /// <param name="shiftLeft">A visitor stands beside the stage too.</param>
    public Promise Setup(SpecificCardType cardType, CardType type, bool isSelection = false, Guid playerId = default, bool shiftLeft = false)
    {
        var rival = playerId != Guid.Empty && playerId != Answering.Player.Id;
        var visitor = type is CardType.SummerVisitorCard or CardType.WinterVisitorCard or CardType.AnyVisitor;
        var pose = visitor && !shiftLeft ? CardPose.Middle : rival ? CardPose.Right : CardPose.Left;
        return Open(type == CardType.Any ? null : cardType, pose, rival ? Mode.Wide : Mode.Decision, asks: !rival, playerId, isSelection);
    }

    /// <summary>Opens the screen with a card that has its options beside it.</summary>
    public Promise SetupBesideOptions(SpecificCardType card) => Open(card, CardPose.BesideOptions, Mode.Decision, asks: true);

    /// <summary>Opens it as the backdrop of a decision that leaves no room for the hand and the own column.</summary>
    public Promise SetupWide() => Open(null, CardPose.Left, Mode.Wide, asks: true);

    /// <summary>Shows a player's card for some seconds, with a word on what becomes of it.</summary>
    /// <param name="followed">Another one comes at once: veil and light stay between them, or the whole window would flash.</param>
    public void ShowCard(Guid playerId, SpecificCardType card, float duration, Words caption = default, bool followed = false) =>
        _ = Show(playerId, card, duration, caption, followed: followed);

    /// <summary>Shows the visitor that a player plays, and resolves when the screen has closed again.</summary>
    public async Promise ShowCard(Guid playerId, SpecificCardType visitor)
    {
        var panel = PlayerInfoController.Instance.GetPlayerInfo(playerId);
        MainGameScreenManager.Instance.BlockInput(true);
        panel.HighlightPlayerInfo();
        await Show(playerId, visitor, 5 * Times.D, Term("CardScreen/Plays", Answering.Game.Players[playerId].Name), leaving: () => panel.StopHighlight());
        MainGameScreenManager.Instance.BlockInput(false);
    }

    public Promise Clear(bool instant, bool followed = false)
    {
        showing++;
        CompleteSelection();
        if (instant || !setup)
        {
            Close();
            moving?.Stop();
            return Deferred.Resolved;
        }
        goesOn = followed;
        if (!followed)
            SetShown(null);
        if (closing)
            return arrived;
        closing = true;
        progress = Math.Min(progress, 1);       // it fades from the first moment
        return Move(0, Close);
    }

    /// <summary>The choice of a card is over: the arrows go.</summary>
    public void CompleteSelection() => Stand.Browses = false;

    /// <summary>The next setup opens the screen again.</summary>
    public void Reset() => setup = false;

    public void ToggleVisibility()
    {
        if (!Asking && !ViewingBoard)
            return;
        moving?.Complete();
        setup = ViewingBoard;
        if (setup)
            OverTable.Instance.MakeWay(Arrival.Question, this);
        SetShown(setup ? decision : null);
        SetViewingBoard(!setup);
    }

    /// <summary>Makes way for something on the board that the player wants to see in the middle of a decision.</summary>
    public void PutAside()
    {
        if (Asking)
            ToggleVisibility();
    }

    /// <summary>Marks the card as chosen, and as one that doesn't fit.</summary>
    public void SetHighlight(bool enabled, bool fits = true) => Stand.SetMark(enabled, fits);

    /// <summary>Lets the card be pressed, until another one takes its place.</summary>
    public void OfferCard(Action pressed, Words caption = default) => Stand.Offer(pressed, caption);

    public void SetDiscount(int discount, int minValue, int maxValue)
    {
        if (Card is not StructureCardController card)
            return;
        var cost = ShownGame.Find<StructureCard>(card.SpecificType)!.Cost;
        card.SetDiscount(discount, placeable: (maxValue < 1 || cost <= maxValue) && cost >= minValue && Answering.Player.HasRoomForStructureCard());
    }

    public void SetNotEnoughLira(bool show) => (Card as StructureCardController)?.SetNotEnoughLira(show);

    // While a move is shown there is nothing to put aside.
    protected override void Tick() => ViewButton.Object.Active = ViewingBoard || Asking && MainGameScreenManager.InstanceOrNull is not { InputBlocked: true };

    async Promise Show(Guid playerId, SpecificCardType card, float duration, Words caption, Action? leaving = null, bool followed = false)
    {
        if (Times.Hurried)
        {
            leaving?.Invoke();
            return;
        }
        var opened = Open(card, CardPose.Middle, Mode.View, asks: false, playerId);
        var mine = showing;
        Stand.Caption = caption;
        await opened;
        await GameScope.Pause(duration);
        leaving?.Invoke();
        if (mine == showing)
            await Clear(instant: false, followed);
    }

    Promise Open(SpecificCardType? card, CardPose pose, Mode mode, bool asks, Guid owner = default, bool browses = false)
    {
        showing++;
        decision = asks ? mode : null;
        Stand.Show(card, pose, owner);
        Stand.Browses = browses;
        Stand.Question = pose == CardPose.Middle ? OpenOffer.Instance.Title : default;
        SetViewingBoard(false);
        SetShown(mode);
        if (setup && !closing)
            return Deferred.Resolved;
        (setup, closing) = (true, false);
        ShowProgress(0);
        return Move(Whole);
    }

    /// <summary>The promise also resolves when another movement takes over.</summary>
    Promise Move(float to, Action? then = null)
    {
        var interrupted = moving;
        var done = new Deferred();
        moving = GameScope.Tween((to > 0 ? Whole : 1) * Times.D, Ease.Linear).To(() => progress, ShowProgress, to)
            .OnComplete(() => then?.Invoke()).OnEnd(() => done.Resolve());
        var promise = arrived = done.InGame();
        interrupted?.Stop();
        return promise;
    }

    void ShowProgress(float value)
    {
        progress = value;
        var opacity = Math.Clamp(value, 0, 1);
        Stand.SetProgress(goesOn ? 1 : opacity, opacity, closing ? 0 : Below * (1 - Ease.QuadOut.At(Math.Clamp(value - 0.5f, 0, 1))));
    }

    void Close()
    {
        setup = closing = goesOn = false;
        SetShown(null);
        SetViewingBoard(false);
        ShowProgress(0);
        Stand.Show(null, CardPose.Middle, default);
    }

    void SetShown(Mode? mode)
    {
        Shown = mode != null;
        if (mode == dimming)
            return;
        if (mode is { } now)
            BackgroundFadeManager.Instance.AddCaller(this, now);
        else
            BackgroundFadeManager.Instance.RemoveCaller(this);
        dimming = mode;
    }

    void SetViewingBoard(bool viewing)
    {
        ViewingBoard = viewing;
        var all = Object.GetOrAdd<CanvasGroup>();
        (all.Opacity, all.BlocksPointer, all.Interactable) = (viewing ? 0 : 1, !viewing, !viewing);
        ViewButton.Hidden(!viewing && !Asking).Show(viewing, Card != null ? "ViewAction" : "Decision/BackToChoice");
    }
}
