/*
 * Turns chosen grapes into one wine, shows the outcome in the cellar beforehand, and plays back
 * the making of a wine. SetupMakeWine stores the conditions; a press on a grape or a change of the
 * Charmat switch then leads to UpdateButtons, which computes a WinePreview, asks WhyNot for an
 * objection and redraws the pad, cellar, deal and button. In a preview Worth is what the grapes
 * make, Allowed what the cellar permits and Value where the wine lands. AnimateMakeWine raises
 * WineMaking, and EndsWithItsGrapes or Clear lowers it.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Choosing the grapes for one wine, which is seen in the cellar before it is made.</summary>
public sealed class MakeWineInteraction : Interaction<MakeWineInteraction>
{
    readonly List<Token> selectedGrapes = [];
    int minValue;
    bool ignoreCellar, supervisor;
    WineType mustBeType;

    public required TokenRack Pad { private get; init; }
    public required TokenRack Cellar { private get; init; }
    /// <summary>Sparkling wine from two grapes, for the owner of that structure.</summary>
    public required Switch Charmat { private get; init; }

    /// <summary>A wine has been shown being made: the displays of the wine itself, and then of its grapes, have nothing to add.</summary>
    public bool WineMaking { get; private set; }

    public void SetupMakeWine(bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType)
    {
        (this.ignoreCellar, this.minValue, this.supervisor, this.mustBeType) = (ignoreCellar, minValue, supervisor, mustBeType);
        selectedGrapes.Clear();
        Pose("make-wine", "Actions/W_MakeWineTokens");
        var owned = Player.HasStructureCard(SpecificCardType.T_Charmat);
        // Set without its event, since UpdateButtons runs below once the rest is ready. The switch
        // starts on for an owner, and hidden and off for anyone else.
        Charmat.Hidden(!owned).SetWithoutEvent(owned);
        if (ActionController.WinesToCome(Answering.Game, Player) is > 0 and var more)
            View.Aside(Tag(more == 1 ? Term("Cellar/OneMoreWine") : Term("Cellar/MoreWines", more), Tone.Note, "make-wine"), owned ? BesideTheSwitch : null);
        UpdateButtons();
        DimBoard();
    }

    public void SelectGrape(Token grape)
    {
        Toggle(selectedGrapes, grape);
        UpdateButtons();
        Hear(CellarObjects(), "Error");
        // The player is led on only when no further grapes could make a wine; otherwise the choice
        // may not be finished.
        if (!TakesMore())
            Answering.LeadToTheSun();
    }

    public override void Clear()
    {
        base.Clear();
        WineMaking = false;
    }

    /// <summary>Whether grapes that leave are those of the wine. With them it is made: others that a rival gives up may follow before any refresh.</summary>
    public bool EndsWithItsGrapes()
    {
        // Reading the flag also clears it, so one wine accounts for only one departure of grapes.
        var ends = WineMaking;
        WineMaking = false;
        return ends;
    }

    public Promise AnimateMakeWine(Guid playerId, IReadOnlyList<CrushedType> types, IReadOnlyList<int> values, WineType type, int value)
    {
        WineMaking = true;
        List<Token> grapes = [.. types.Zip(values, Token.Grape)];
        // Old games report what the wine is worth, not where it lands. Without a free place there is none.
        var wine = Token.Wine(type, Stored(playerId).HighestRoomForWineUpToValue(type, value));
        return Animate(playerId, new("make-wine", "Actions/W_MakeWineTokens")
        {
            Sound = "AgingBottleWine",
            Draw = () =>
            {
                // Though hidden, the switch still decides what Recipe draws, so it is set to fit
                // the number of grapes used.
                Charmat.Hidden().SetWithoutEvent(type == WineType.Sparkling && grapes.Count == 2);
                Pad.Show(Player);
                Cellar.Show(Player, look: new() { Beside = Recipe });
                View.Deal(Token.Things(grapes), [wine.Value > 0 ? wine.Thing : Tag(Term("Cellar/NoPlace"), Tone.Say)],
                    Term("Decision/Gives", Player.Name), Term("Decision/Gains", Player.Name));
            },
            Changes = [() => Hear(Pad.FadeOut(grapes, Step), "AgingGripes"), () => Hear(Cellar.FadeIn(wine, Step), "AgingBottleWine")],
            Store = () =>
            {
                // The grapes leave the data even when the wine found no place. A wine value of 0
                // means just that, and is not stored.
                grapes.ForEach(grape => grape.Put(Player, false));
                if (wine.Value > 0)
                    wine.Put(Player, true);
            },
        });
    }

    protected override void Listen()
    {
        Pad.Pressed += SelectGrape;
        Charmat.Changed += _ => UpdateButtons();
    }

    static Piece BesideTheSwitch => row => row.Add("Switch").Sized(218, 1);

    void UpdateButtons()
    {
        var preview = WinePreview.Of(Player, selectedGrapes, ignoreCellar, Charmat.On);
        var why = WhyNot(preview);
        Pad.Show(Player, grape => selectedGrapes.Contains(grape) ? Mark.Chosen : Mark.May);
        Cellar.Show(Player, look: new()
        {
            AllBuilt = ignoreCellar,
            Beside = Recipe,
            Limits = preview.IsLimitedBy,
            Band = row => (minValue > 1 || mustBeType != WineType.Any) && Accepts((WineType)row) ? minValue : null,
            Coming = preview.Wine is { } coming && why.IsEmpty ? [coming] : [],
        });
        // A wine with an objection is left out of Coming and drawn as a refused ghost instead, so
        // the player still sees where it would lie.
        if (preview.Wine is { } wine)
        {
            if (wine.Value < preview.Worth)
                ShowLoss(wine, preview.Worth);
            if (!why.IsEmpty)
                ShowRefused(wine);
        }

        if (selectedGrapes.Count == 0)
            View.Deal([], []);
        else if (!why.IsEmpty)
            View.NoDeal(Token.Things(selectedGrapes), Tag(why, Tone.Bad));
        else
            View.Deal(Token.Things(selectedGrapes), GainsOf(preview));
        // The button keeps this preview, so the answer fits what was shown.
        Arm(why.IsEmpty, "Decision/DoMakeWine", () => DoMakeWine(preview));
    }

    void DoMakeWine(WinePreview preview) => Answer(AnswerOf(preview));

    /// <summary>
    /// A trailing 1 after the grape pairs tells that a sparkling wine is made from two grapes; with
    /// three the pairs stand alone.
    /// </summary>
    List<int> AnswerOf(WinePreview preview) =>
        [.. Token.Pairs(selectedGrapes), .. selectedGrapes.Count == 2 && preview.Kind == WineType.Sparkling ? (int[])[1] : []];

    bool Accepts(WineType kind) => mustBeType == WineType.Any || mustBeType == kind;

    /// <summary>
    /// Gives the first objection, or empty words if the wine may be made. Whether the grapes make a
    /// wine at all comes first, then the size of the cellar, a free place and the conditions from
    /// the setup. A blush wine allowed only 3 thus gets NeedsMedium, whatever minValue is.
    /// </summary>
    Words WhyNot(WinePreview preview) => preview switch
    {
        { Kind: WineType.Any }                     => Term(selectedGrapes.Count > 3 ? "Decision/TooMany" : "Cellar/NoWine"),
        { Kind: WineType.Blush, Allowed: < 4 }     => Term("Cellar/NeedsMedium"),
        { Kind: WineType.Sparkling, Allowed: < 7 } => Term("Cellar/NeedsLarge"),
        { Value: 0 }                               => Term("Cellar/NoPlace"),
        _ when !Accepts(preview.Kind)              => Term("Cellar/WrongKind", Token.Wine(mustBeType, 1).Title),
        _ when preview.Value < minValue            => Term("Cellar/TooLow", minValue),
        _                                          => default,
    };

    /// <summary>One or two further grapes would make another wine.</summary>
    bool TakesMore()
    {
        var others = Pad.Places.Where(grape => grape.IsWith(Player) && !selectedGrapes.Contains(grape)).ToList();
        // Pairs are tried too, since one more grape may make nothing where two do, as for a
        // sparkling wine from three.
        return others.Exists(grape => Makes(grape) || others.Exists(second => second != grape && Makes(grape, second)));

        // Only emptiness counts here, because WhyNot words its first case by selectedGrapes and
        // not by the grapes being tried.
        bool Makes(params Token[] more) => WhyNot(WinePreview.Of(Player, [.. selectedGrapes, .. more], ignoreCellar, Charmat.On)).IsEmpty;
    }

    /// <summary>Several grapes need a cellar that isn't there.</summary>
    bool CellarObjects()
    {
        // Two grapes need a limit of at least 4 and of their sum, capped at 9; three need 7.
        // Grapes of 3 and 4 under a limit of 6 give true, as their sum is 7, while 5 and 6 under a
        // limit of 9 give false, as 11 counts as 9.
        var highest = ActionController.CellarValue(9, ignoreCellar, Player);
        return selectedGrapes.Count switch
        {
            2 => highest < 4 || highest < Math.Min(9, selectedGrapes.Sum(grape => grape.Value)),
            3 => highest < 7,
            _ => false,
        };
    }

    Piece?[] GainsOf(WinePreview preview)
    {
        var step = new MakeWineAction { IgnoreCellar = ignoreCellar, MinValue = minValue, Supervisor = supervisor, MustBeType = mustBeType };
        var bonus = Gains(Foresee(step, AnswerOf(preview)), supervisor ? Term("W_Supervisor_Title") : default).ToList();
        // UpdateButtons calls this only when WhyNot has no objection, and the forced access to
        // Wine relies on that.
        var wine = preview.Wine!.Value;
        if (preview.Value == preview.Worth)
            return [bonus.Count > 1 ? wine.Bead : wine.Thing, .. bonus];
        // Beside two bonuses there is no room for the reasons; the cellar shows them too.
        return [bonus.Count > 0 ? wine.Bead : wine.Thing, .. bonus, bonus.Count > 1 ? null : Below(2, WhyLowered(preview))];
    }

    static IEnumerable<Piece> WhyLowered(WinePreview preview)
    {
        // With Worth 8, Allowed 6 and Value 5 both reasons apply: the cellar limits the wine to 6,
        // and from there it drops to 5. The thin last piece is added only when there are two
        // reasons.
        var (limited, taken) = (preview.Allowed < preview.Worth, preview.Value < preview.Allowed);
        if (limited)
            yield return Tag(Term("Cellar/Limit", preview.Allowed), Tone.Say);
        if (taken)
            yield return Tag(Term("Cellar/Taken", preview.Allowed, preview.Value), Tone.Say);
        if (limited && taken)
            yield return row => row.Add("Lift").Sized(1, 10);
    }

    void ShowLoss(Token wine, int worth)
    {
        Cellar.ShowSlide(wine.Type, worth, wine.Value, Palette.Refusal);
        // The ghost marks the value that is lost, unless the player already has a wine there,
        // which it would cover.
        if (wine with { Value = worth } is var lost && !lost.IsWith(Player))
            ShowRefused(lost);
    }

    void ShowRefused(Token wine)
    {
        var ghost = Cellar.Over.AddBox("Refused", Palette.Refused, line: Palette.Refusal, lineWidth: 1.8f)
            .CentredAt(TokenRack.Column(wine.Value), Cellar.Row(wine.Type), 26, 26);
        ghost.Dashes = Sketch.ComingDashes;
        ghost.AddText("Value", wine.Value, Lettering.Stamp, Palette.Refusal).Fill();
    }

    /// <summary>
    /// With the switch off, a sparkling wine is shown as two reds and a white; with it on, as a red
    /// and a white, like blush. Other rows get null.
    /// </summary>
    Piece? Recipe(int row)
    {
        var (red, white, plus) = (Icon("grape-red", 20), Icon("grape-white", 20), Said(Literal("+"), Lettering.PanelName, Palette.TextSoft));
        return (WineType)row switch
        {
            WineType.Sparkling when !Charmat.On  => Beside(3, red, plus, red, plus, white),
            WineType.Blush or WineType.Sparkling => Beside(3, red, plus, white),
            _                                    => null,
        };
    }
}
