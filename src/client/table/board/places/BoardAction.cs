/*
 * Draws a place's workers, bonuses and open spots, and turns a click into an order to
 * BoardActionController. Setup comes first: it makes an Offer for the local player, or none, then
 * draws the workers and after them what is offered. Spots, tooltips, shading and clicks all go by
 * that one offer until the next Setup or DisableInput. Wake ties the buttons to it, with
 * Offer.Beside standing for the place as a whole.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A place of the board or of the own yard. This file: what it shows of the game, and what a click on it answers.</summary>
public sealed partial class BoardAction : Component
{
    const float LightsUpAfter = 0.04f;

    /// <summary>
    /// Grows as needed and never shrinks; spots without a worker are shown empty.
    /// </summary>
    readonly List<Standing> beside = [];
    /// <summary>
    /// Null means that no worker is asked for here, Any false that one is asked for but none can
    /// come, and Any true that the place is open.
    /// </summary>
    Offer? offer;
    bool planner, dark;
    Tween? dusk;

    public required Place Place { get; init; }
    public required IReadOnlyList<Pad> Slots { get; init; }
    /// <summary>All of the place that isn't an open spot.</summary>
    public required WorkerButton GrandeArea { get; init; }
    /// <summary>Opens the place large. It is a corner while the place takes workers, and otherwise all of it.</summary>
    public required Button Details { get; init; }
    /// <summary>The short rule, which lies over the place on request.</summary>
    public required CanvasGroup Info { get; init; }
    internal PlaceParts Parts { private get; init; } = null!;

    public ActionSpaceType Type => Place.Type;
    /// <summary>Its turn among the places of a season, when they light up.</summary>
    public int Order { get; set; }
    /// <summary>All who are seen to stand here.</summary>
    public IEnumerable<WorkerController> Figures => Slots.Select(pad => pad.Standing).Concat(beside).Select(spot => spot.Figure).OfType<WorkerController>();

    /// <summary>Why a player who is to place a worker can't send one here. Empty when they can, or when the season says it all.</summary>
    public Words WhyShut
    {
        get
        {
            // Passes over both a missing offer and an open one; only an offer that holds nothing
            // needs a reason.
            if (offer is not { Any: false })
                return default;
            if (Place.InYard)
                return WhyYardIsShut;
            var game = GameHolder.Game;
            if (Place.Season != game.CurrentSeason() || Place.In(game) is not { } space)
                return default;
            var obstacle = Obstacles.Of(space.ExtraWorkerFieldAction);
            if (!obstacle.IsEmpty)
                return obstacle;
            // With a fee of 2, a player with 1 Lira is stopped at once. One with 3 is stopped only
            // if the action's preconditions fail while the fee is still to be paid.
            var fee = space.EnemySoldatos(game, Me.Id);
            if (fee > Me.Lira || fee > 0
                && !PreconditionController.CheckAllPreconditions(space.ExtraWorkerFieldAction, game, Me, true, SoldatoAlreadyPaid: false, null))
                return Term("Blocked/Soldato", fee);
            return space.AllFull(game) ? Term("Board/PlaceTaken") : default;
        }
    }

    static Player Me => MainGameScreenManager.Instance.ActiveLocalPlayer;

    public void Setup(bool interactable, Game game, bool planner)
    {
        this.planner = planner;
        offer = interactable ? new(Place, game, Me, planner) : null;
        ShowWorkers(game);
        ShowOffer();
    }

    /// <summary>Shows and offers what another view of the same place does.</summary>
    public void Copy(BoardAction source) => Setup(source.offer != null, GameHolder.Game, source.planner);

    /// <summary>No click answers until the next redraw.</summary>
    public void DisableInput()
    {
        offer = null;
        ShowOffer();
    }

    public void Clear()
    {
        foreach (var pad in Slots)
            pad.Clear();
        foreach (var spot in beside)
            spot.Show(null);
        Parts.Badges.DestroyAllChildren();
        Parts.Count.Hidden();
        // UpdateOtherPlayerCounters skips a list equal to this one, so the badges just destroyed
        // wouldn't come back if it were kept.
        badgesShown = [];
        ShowTutorialHighlight(false);
    }

    public void ShowTutorialHighlight(bool show) => Parts.TutorialHighlight.Active = show;

    /// <summary>Lays the evening over the place, or takes it away. A place that takes workers stays bright.</summary>
    public void SetDusk(bool value, float time)
    {
        dark = value;
        dusk?.Stop();
        // Dark is what was asked for, wanted what is seen: an open place keeps dark set but gets
        // no dusk, and ShowOffer can lay it on once the offer is gone.
        var wanted = dark && offer is not { Any: true };
        if (time > 0)
            dusk = Tween(time).Opacity(Parts.Dusk, wanted ? 1 : 0);
        else
            Parts.Dusk.Opacity = wanted ? 1 : 0;
        Parts.ShadePads(wanted);
        ShowPallor();
    }

    /// <summary>A place of the season that the player can't use steps back behind those that they can.</summary>
    void ShowPallor() => Tween(Times.Hover).Opacity(Parts.Pallor, !dark && offer is { Any: false } ? 1 : 0);

    public void ShowActionDetails() => ActionDetailsManager.Instance.Init(this);

    /// <summary>Answers with a worker for a spot, or for the place as a whole.</summary>
    public void SelectSlot(int index = Offer.Beside, WorkerType? worker = null)
    {
        // Without a named worker the offer picks both worker and slot. A named one replaces that
        // pick, and if it fits no slot here, or there is no offer, the click does nothing.
        var move = offer?.Meant(index);
        if (worker is { } named)
            move = offer?.SlotFor(named, index) is { } spot ? (named, spot) : null;
        if (move is not var (type, slot))
            return;
        var workerIndex = Offer.WorkerIndex(Me, type);
        Db.Log($"Board Action: {offer!.NeedsGrande} Worker: {workerIndex}, Action: {Place.Name}, Slot: {slot}", this);
        Audio.PlaySound(Place.Sound);
        var board = BoardActionController.Instance;
        // The yoke and the structures have calls of their own, which take the kind of worker and
        // need neither index nor slot.
        if (Type == ActionSpaceType.Yoke)
            board.DoYokeAction(type);
        else if (Type == ActionSpaceType.DestroyStructure)
            board.DoDestroyStructureAction(type);
        else
            board.SelectAction(workerIndex, Type, Place.InYard ? Offer.Beside : slot);
    }

    public void SelectSlotWithSelector(int index = Offer.Beside)
    {
        if (offer is not { } offered)
            return;
        // The place as a whole has no pad, so the selector opens at the slot that the offer would
        // pick, or at the first one if it picks none.
        var spot = Slots[index != Offer.Beside ? index : Math.Max(0, offered.Meant(index)?.Slot ?? 0)];
        WorkerSelectorController.Instance.Init(
            type => SelectSlot(index, type), type => offered.SlotFor(type, index) != null, Me, spot.Object.Centre, GameHolder.Game);
    }

    protected override void Wake()
    {
        Details.Clicked += ShowActionDetails;
        Details.StateChanged += _ => ShowPointing();
        // The handlers look up the offer when they are called, so they are tied once and hold
        // through every later Setup.
        foreach (var (button, slot) in Buttons)
        {
            button.Sent += () => SelectSlot(slot);
            button.Asked += () => SelectSlotWithSelector(slot);
            button.StateChanged += _ => ShowPointing();
        }
    }

    IEnumerable<(WorkerButton Button, int Slot)> Buttons => Slots.Select((pad, slot) => (pad.Button, slot)).Append((GrandeArea, Offer.Beside));

    void ShowWorkers(Game game, int comingTo = Offer.Beside)
    {
        ShowTutorialHighlight(false);
        if (Place.InYard)
        {
            ShowYard(game);
            return;
        }
        var space = Place.In(game)!;
        // A Traveler at home can make use of earlier seasons, so all slots of such a place are
        // shown, even those beyond the game's limit.
        var travels = space.Season < game.CurrentSeason() && Me.AvailableWorkers.Exists(worker => worker.WorkerType == WorkerType.Traveler);
        var hints = game.SpecialWorkerTypes is { } types && (types.Contains(WorkerType.Farmer) || types.Contains(WorkerType.Traveler));
        for (var slot = 0; slot < Slots.Count; slot++)
        {
            var (worker, bonus) = (space.WorkerFields[slot], Place.BonusIn(game, slot));
            var inPlay = slot < game.MaxWorkersPerAction;
            // With a limit of 2, the third slot (index 2) is hidden unless a Traveler may use it,
            // a worker stands or is about to land there, or its bonus is worth a hint.
            Slots[slot].Hidden(!inPlay && !travels && worker == null && slot != comingTo && !(hints && bonus != null));
            Slots[slot].Show(worker, inPlay || hints ? bonus : null, onlyForSpecialists: !inPlay && worker == null);
        }
        Parts.Arrange(Slots);
        // Runs to the longer of the two lists: with three spots from before and one worker now,
        // the last two are given null and emptied.
        for (var i = 0; i < Math.Max(beside.Count, space.ExtraWorkers.Count); i++)
            Beside(i).Show(space.ExtraWorkers.ElementAtOrDefault(i));
        Parts.ArrangeBeside(beside, space.ExtraWorkers.Count);
    }

    Standing Beside(int index)
    {
        // Spots are made in order up to the index, so asking for 2 on an empty list makes three.
        while (beside.Count <= index)
            beside.Add(Parts.AddBeside(beside.Count));
        return beside[index];
    }

    void ShowOffer()
    {
        var open = offer is { Any: true };
        GrandeArea.Open(open);
        // The spots light up one after another along the season: slot 1 of the place with Order 2
        // waits 0.04 * 3 = 0.12.
        for (var slot = 0; slot < Slots.Count; slot++)
            Slots[slot].Open(offer?.Opens(slot) == true, LightsUpAfter * (Order + slot));
        // Comes after the loop, because it asks which pads have just been opened.
        Parts.ShowOpen(Details, open, onlyBeside: open && !Slots.Any(pad => pad.Button.Interactable));
        // Dusk depends on the offer, so it is settled again here. Only a running fade to daylight
        // is left alone, as its goal is the same for any offer. A running fade to dark is replaced
        // by a short one, and without a running fade the dusk is set at once.
        if (dusk is not { Running: true } || dark)
            SetDusk(dark, dusk is { Running: true } ? Times.Hover : 0);
        else
            ShowPallor();
        Details.WithTooltip(Words.Join("\n", Place.ShortRule, WhyShut.In(Palette.ErrorOnDark), OthersHere), beside: Place.InYard ? null : Object);
        if (open)
            ShowTooltips();
        ShowPointing();
    }

    void ShowTooltips()
    {
        var kinds = Me.AvailableWorkers.Select(worker => worker.WorkerType).Distinct().ToArray();
        // The hint needs a choice of at least two kinds, and then shows in the first round, or
        // later if one of them ranks above Grande in the enum.
        var hint = kinds.Length > 1 && (GameHolder.Game.CurrentRoundIndex == 0 || kinds.Any(kind => kind > WorkerType.Grande))
            ? Term("Board/ChooseWorkerHint") : default;
        var fee = Place.In(GameHolder.Game)?.EnemySoldatos(GameHolder.Game, Me.Id) ?? 0;
        foreach (var (button, slot) in Buttons.Where(pair => pair.Button.Interactable))
        {
            // A click on the whole place may still land on a slot, so the bonus named is that of
            // the slot the worker would take.
            var spot = offer!.Meant(slot)?.Slot ?? Offer.Beside;
            var bonus = spot != Offer.Beside && Place.BonusIn(GameHolder.Game, spot) != null
                ? Term("Board/BonusIs", Place.BonusRule(spot)).In(Palette.Gold) : default;
            button.WithTooltip(Words.Join("\n",
                Place.ShortRule, bonus, WhyOutOfSeason(offer.Meant(slot)), fee > 0 ? Term("Board/SoldatoFee", fee) : default, OthersHere, hint),
                beside: Place.InYard ? null : Object);
        }
    }

    /// <summary>Why a place of another season is open.</summary>
    Words WhyOutOfSeason((WorkerType Worker, int Slot)? move) => Place.InYard ? default : (move?.Worker, Place.In(GameHolder.Game)!.Season) switch
    {
        (WorkerType.Traveler, var season) when season < GameHolder.Game.CurrentSeason()  => Term("Board/TravelerOnly"),
        (WorkerType.Messenger, var season) when season > GameHolder.Game.CurrentSeason() => Term("Board/MessengerOnly"),
        _                                                                                => default,
    };

    void ShowPointing()
    {
        // False sorts before true, so a button under the pointer wins over one that is only
        // Selected. No pointed button, or no offer, gives null.
        var move = Buttons.Where(pair => pair.Button.Pointed).OrderBy(pair => pair.Button.State == WidgetState.Selected)
            .Select(pair => offer?.Meant(pair.Slot)).FirstOrDefault();
        // Made only to be drawn as a preview; it isn't added to the game.
        var worker = move == null ? null : new Worker { Owner = Me.Id, WorkerType = move.Value.Worker };
        // Each slot is told, since null is what takes the preview away from the one that had it
        // before.
        for (var slot = 0; slot < Slots.Count; slot++)
            Slots[slot].Float(move?.Slot == slot ? worker : null);
        var comesBeside = move?.Slot == Offer.Beside ? worker : null;
        Parts.ShowPointed(move != null, Details.State != WidgetState.Normal, comesBeside, beside);
    }
}
