/*
 * Builds the questions in which picks are marked, and passes each to Ask as a Picking that says
 * how to show the picks, how to send them and how many are allowed. Questions on the stage call
 * Begin first, then add plates and connect them through OnPlates; AskOptions uses the plates
 * beside the card instead. The Show callbacks read the shared list picks and run again whenever it
 * changes, the first time from within Ask. Most questions wait for the sun, while those from
 * AskOne are answered by the first click.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

// What is asked.
public sealed partial class VisitorChoiceController
{
    /// <summary>Asks for one or two of a card's options.</summary>
    public Promise Setup(SpecificCardType cardType, List<QLNActionBase> actions, int toSelect) => cardType switch
    {
        W_Innkeeper or W_Caravan => AskPiles(cardType, actions, toSelect),
        W_Manager => AskPlace(actions),
        _ => AskOptions(cardType, actions, toSelect),
    };

    /// <summary>Offers a step that may be left out, and that a card or the board grants.</summary>
    public Promise Setup(SpecificCardType cardType, QLNActionBase action) =>
        Offer(action, cardType != NONE ? cardType : action.FromCard, WorkerType.Normal);

    /// <summary>Offers a step that a special worker grants.</summary>
    public Promise Setup(WorkerType fromWorker, QLNActionBase action) => Offer(action, NONE, fromWorker);

    /// <summary>
    /// The first answer of Answer.Grapes is sent as true, the other as false.
    /// </summary>
    public Promise SetupSelectGrape() => AskOne(Beside(S_Buyer), "grape-any", Term("Choice/GrapeTitle"), pick => Answering.Send(pick == 0), Answer.Grapes);

    /// <summary>Asks for up to some rivals. The answer names their seats.</summary>
    public void SelectOpponentsSetup(Guid playerId, int amount, WorkerType fromWorker, List<Guid>? allowedOpponents)
    {
        var game = Answering.Game;
        // Seats are numbered before the filter, so a number still means the seat: with four
        // players and the asker in seat 1, the keys are 0, 2 and 3. A null list allows every
        // rival, an empty one nobody.
        var rivals = game.PlayerGuidsSorted.Index().Where(seat => seat.Item != playerId && allowedOpponents?.Contains(seat.Item) != false)
            .ToDictionary(seat => seat.Index, seat => game.Players[seat.Item]);
        // Begin empties the scene, so it has to come before the plates are added.
        Begin("friend", Term("Choice/RivalsTitle"), Ground.Hills, fromWorker);
        var show = OnPlates(Panel.Scene.AddRivals(rivals), complete =>
        {
            Panel.Aside(Count(picks.Count, amount, complete, upTo: amount > 1));
            // The outcome is foreseen only for a complete pick and while this command is the open
            // decision. Otherwise change stays at its default, without points, and the picked
            // rivals are listed instead.
            var change = complete && MessageManager.Instance.OpenDecision is InteractionSelectOpponentsCommand
                ? ActionController.Foresee(game.RoundDescription.ActionToComplete!, game, playerId, list: [.. picks]) : default;
            // Coins below 0 are a cost and are shown with the sign turned, so -2 reads as two
            // coins given. Without a cost the left side stays empty.
            if (change.Points > 0)
                Panel.Deal([change.Coins < 0 ? CoinsThing(-change.Coins) : null], Gains(change));
            else
                ShowChosen("Decision/YouChoose", picks.Select(seat => Pieces.PlayerThing(rivals[seat])), missing: picks.Count == 0 ? 1 : 0, amount);
        });
        // From one rival up to amount may be confirmed. As Replaces is off, a pick beyond that is
        // kept and marked as bad, and the sun stays off until one is taken back.
        _ = Ask(new(show, Answering.Send) { Most = amount, Replaces = false }, Beside(game.RoundDescription.ActionToComplete?.FromCard ?? NONE));
    }

    /// <summary>Asks which of the structures that go round the player keeps.</summary>
    public Promise SetupDraft()
    {
        // The answer is a position in this list, so its order must stay that of CardsToDraft,
        // which must not be null here.
        var cards = Answering.Player.CardsToDraft!.ToList();
        Begin("structure", Term("Choice/DraftTitle"), Ground.Land);
        var show = OnPlates(Panel.Scene.AddCardsOnOffer(cards, piles: false), _ =>
            ShowChosen("Decision/YouGain", picks.Select(i => CardThing(cards[i])), 1 - picks.Count, 1));
        // The sun is armed only with exactly one pick, so chosen[0] exists.
        return Ask(new(show, chosen => Answering.Send(chosen[0]), "Decision/DoTake"), Beside(NONE));
    }

    Promise AskOptions(SpecificCardType card, List<QLNActionBase> actions, int toSelect)
    {
        // A second choice is open only while the card still has its full set of options; a shorter
        // list turns it off.
        var two = CardOption.AllowsTwo(card) && actions.Count == CardOption.Of(card).Count;
        var (heading, plates) = Options.Object.FillOptions(card, actions, alternatives: !two && toSelect == 1);
        var rival = HostOf(card);
        heading.Object.Parent!.Active = two || toSelect > 1 || rival != null;      // that one is chosen stands in the prompt
        foreach (var (i, plate) in plates.Index())
            plate.Changed += _ => SelectChoice(i);
        if (two)
            WarningController.Instance.ShowWarning(isLeft: true, "Warning_SecondChoice");
        // With one to select, a press moves the mark. LetsGo lets a second press clear it where
        // there are more than two options; with two, the mark stays. With two to select, Replaces
        // is off and a second press takes a pick back anyway.
        return Ask(new(Show, SendSteps) { Fewest = toSelect, Most = toSelect, Replaces = toSelect == 1, LetsGo = actions.Count > 2 },
            SelectCardController.Instance.SetupBesideOptions(card), besideCard: true);

        void Show(bool complete)
        {
            // Sets each plate from picks without raising Changed, which would lead back into
            // SelectChoice.
            foreach (var (i, plate) in plates.Index())
                plate.SetWithoutEvent(picks.Contains(i));
            // The name of the rival who played the card goes before the count of picks, and that
            // before the plain title.
            heading.Words = rival != null ? Term("Choice/PlayedBy", rival.Name) : toSelect > 1
                ? Term("Generic/Named", Term("Choice/ChooseTwo"), Term("Generic/Count", picks.Count, toSelect))
                : Term("Choice/FirstTitle");
        }
    }

    /// <summary>The piles that the rules offer are numbered from 0, so an empty one has no number.</summary>
    Promise AskPiles(SpecificCardType card, List<QLNActionBase> actions, int toSelect)
    {
        // The last card of a pile is its top. The pile must hold a card, or this throws; tops
        // keeps the order of actions, so a pick is also the position of its step.
        var tops = actions.ConvertAll(action => Answering.Game.DiscardPile(((TakeFromDiscardAction)action).CardType)[^1]);
        Begin("any-card", Term(card == W_Caravan ? "Choice/TurnedUp" : "Mat/DiscardPiles"), Ground.Land);
        var show = OnPlates(Panel.Scene.AddCardsOnOffer(tops, piles: true), complete =>
        {
            Panel.Aside(Count(picks.Count, toSelect, complete));
            ShowChosen("Decision/YouGain", picks.Select(i => CardThing(tops[i])), toSelect - picks.Count, toSelect);
        });
        // Both limits are toSelect, so with two to select neither one pick nor three can be
        // confirmed.
        return Ask(new(show, SendSteps, "Decision/DoTake") { Fewest = toSelect, Most = toSelect, Replaces = false }, Beside(card));
    }

    // The rules offer the first places of the board, in its order.
    Promise AskPlace(List<QLNActionBase> actions)
    {
        // Step i belongs to board space i, so the list must not be sorted or filtered before this.
        // AddPlaces finds the tiles by type and returns them under the same i.
        var places = actions.Select((_, i) => Place.Of(Answering.Game.ActionSpaces[i].ActionSpaceType)).ToList();
        Begin("yearly", Term("Choice/ManagerTitle"), Ground.None);
        Panel.Aside(Tag(Term("Choice/EarlierSeasons"), Tone.Note));
        var show = OnPlates(Panel.Scene.AddPlaces(places, actions), _ =>
            ShowChosen("Decision/YouChoose", picks.Select(i => Named(places[i].Title, places[i].Description)), 1 - picks.Count, 1));
        return Ask(new(show, chosen => Answering.Send(chosen[0])), Beside(W_Manager));
    }

    Promise Offer(QLNActionBase action, SpecificCardType card, WorkerType worker)
    {
        // The step inside an optional one supplies the words and the obstacle; the answer is still
        // just yes or no.
        var step = action is OptionalAction offer ? offer.Action : action;
        // Only logs that nothing names a source for the offer; the question is asked anyway.
        if (card == NONE && worker < WorkerType.Farmer && StepWords.Again(step) == null)
            Db.LogWarning("No Optional Setup for " + step.Type, this);
        // For one given order, that order's card is shown beside the question, but the title and
        // the remark below still go by the card that grants the step.
        var shown = step is FillOrderAction { SpecificOrder: { } order } ? order.SpecificCardType : card;
        var asked = AskOne(Beside(shown), "help", StepWords.Offer(step, card, worker), pick => Answering.Send(pick == 0),
            [Answer.Of(0, step, Term("Generic/Yes")), Answer.No], worker);
        // One remark at most: a special worker goes before the rival who played the card, and the
        // rival before a visitor.
        if (worker >= WorkerType.Farmer)
            Panel.Aside(Tag(Term("BonusActionFromSpecialWorker"), Tone.Note));
        else if (HostOf(card) is { } rival)
            Panel.Aside(Tag(Term("BonusActionFromRival", rival.Name), Tone.Note));
        else if (ShownGame.Find<VisitorRecord>(card) != null)
            Panel.Aside(Tag(Term("BonusActionFromVisitor"), Tone.Note));
        return asked;
    }

    /// <summary>The rival who has played a visitor that offers something to others.</summary>
    public static Player? HostOf(SpecificCardType visitor)
    {
        // The player's own card gives null, as does an id that no player has.
        var host = HostOf(Answering.Game, visitor);
        return host == Answering.Player.Id ? null : Answering.Game.Players.GetValueOrDefault(host);
    }

    /// <summary>The player whose card others are answering, or nobody.</summary>
    public static Guid HostOf(Game game, SpecificCardType? visitor) =>
        // The Banker, the Vendor and the Queen ask in turns of their own, while the worker who called them waits.
        game.InOpponentAction ? game.GiftingPlayer : visitor is S_Banker or S_Vendor or W_Queen ? game.WorkerplacementPlayer : Guid.Empty;

    Promise AskOne(Promise backdrop, string icon, Words title, Action<int> send, Answer[] answers, WorkerType worker = WorkerType.Normal)
    {
        Begin(icon, title, Ground.Hills, worker);
        // AtOnce makes SelectChoice add the pick and send it straight away, so there is always one
        // in chosen and the sun isn't needed.
        return Ask(new(OnPlates(Panel.Scene.AddAnswers(answers), _ => Panel.OneClick()), chosen => send(chosen[0])) { AtOnce = true }, backdrop);
    }

    static Piece Named(Words name, Words remark = default) =>
        Below(0, Said(name, Lettering.PlateName), remark.IsEmpty ? null : Said(remark, Lettering.PlateRemark, Palette.TextSoft));

    /// <summary>
    /// Sets up the stage for a new question. The normal worker, as the default, also sends away a
    /// badge left by an earlier one.
    /// </summary>
    void Begin(string icon, Words title, Ground ground, WorkerType worker = WorkerType.Normal)
    {
        Panel.Head(icon, title);
        Panel.Ground = ground;
        Panel.Scene.DestroyAllChildren();
        Setup(worker);
    }

    void ShowChosen(string label, IEnumerable<Piece> things, int missing, int most)
    {
        // This case must be caught first: with three picks where two are wanted, AskPiles passes a
        // missing of -1, and Repeat throws on a negative count. Otherwise each missing pick is
        // shown as an open place.
        if (picks.Count > most)
            Panel.Note(Tag(Term("Decision/TooMany"), Tone.Bad));
        else
            Panel.Note([Label(Term(label)), .. things, .. Enumerable.Repeat(Open(), missing)]);
    }

    static void SendSteps(List<int> chosen)
    {
        // One pick is sent as a number, several as a list in ascending order. The order of marking
        // is lost: picks of 2 and then 0 go out as 0, 2.
        if (chosen is [var one])
            Answering.Send(one);
        else
            Answering.Send([.. chosen.Order()]);
    }

    /// <summary>Opens the card screen with the card that asks in the left column, if there is one.</summary>
    static Promise Beside(SpecificCardType card) =>
        SelectCardController.Instance.Setup(card, ShownGame.Find<CardRecord>(card)?.CardType ?? CardType.Any, shiftLeft: true);
}
