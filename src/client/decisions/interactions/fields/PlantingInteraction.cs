/*
 * Lets a player plant a vine card from the hand in a field, and shows plantings and swaps of vines
 * that have been made. Choosing a card or a field sets handIndex or fieldIndex and runs
 * UpdateFields, which redraws the fields, the card, the warning and the deal. The answer is armed
 * once both are chosen, the vine fits and no building is lacking. Setup can lift the limit of the
 * fields and the need for buildings, and Excess and Lacking apply that for the checks made here.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;
using VineCard = Vineyard.Client.Cards.VineCard;

namespace Vineyard.Client.Decisions;

/// <summary>Planting a vine of the hand in a field.</summary>
public sealed class PlantingInteraction : Interaction<PlantingInteraction>
{
    /// <summary>
    /// Both are -1 while nothing is chosen.
    /// </summary>
    int fieldIndex, handIndex;
    bool ignoreFieldValue, ignorePrerequisites;

    public required FieldStrip Fields { private get; init; }

    VineRecord? Chosen => handIndex < 0 ? null : ShownGame.Find<VineRecord>(Player.CardHand[handIndex]);
    bool WindmillPays => Player.Buildings[(int)StructureType.Windmill] && !Player.WindmillUsed;

    /// <summary>
    /// The flags and indexes are set first, because the test for playable cards and the first
    /// drawing read them.
    /// </summary>
    public void Setup(bool ignoreFieldValue, bool ignorePrerequisites)
    {
        (this.ignoreFieldValue, this.ignorePrerequisites, fieldIndex, handIndex) = (ignoreFieldValue, ignorePrerequisites, -1, -1);
        Pose("plant", "Actions/S_PlantVines");
        if (WindmillPays)
            View.Aside(Tag(Term("Panel/WindmillReady"), Tone.Note, "windmill"));
        HandCardController.Instance.ActivateVineCards(() =>
        {
            HandCardController.Instance.CardSelection(shiftLeft: false);
            SelectHandCard();
        }, playable: card => Lacking(ShownGame.Find<VineRecord>(card.SpecificType)!).Count == 0);
        // An index of 0 or more means that a card was selected during the activation above, and
        // SelectHandCard has then drawn the fields already.
        if (handIndex < 0)
            UpdateFields();
        // The keys start at the first field that is open and has no objection to the vine. With no
        // such field the index is -1 and the focus stays where it is.
        var open = Enumerable.Range(0, FieldStrip.Count).ToList().FindIndex(field => LookOf(field, Chosen) is { Mark: Mark.May, Why: null });
        if (open >= 0)
            Fields.LeadTo(open);
    }

    public void SelectField(int index)
    {
        fieldIndex = index;
        UpdateFields();
        Answering.LeadToTheSun();
    }

    public void SelectHandCard()
    {
        // An empty selection gives -1, so putting a card back also clears the vine.
        handIndex = HandCardController.Instance.SelectedCard is [var card, ..] ? card.HandIndex : -1;
        UpdateFields();
    }

    public Promise AnimatePlanting(Guid playerId, SpecificCardType cardType, int fieldId)
    {
        var vine = ShownGame.Find<VineRecord>(cardType)!;
        return Animate(playerId, new("plant", "Actions/S_PlantVines")
        {
            Vine = cardType,
            Draw = () =>
            {
                Fields.Show(Player, field => field == fieldId ? new() { Adding = vine, ShowsAdded = true, NoLimit = true } : new());
                // The coming vine starts at no size, and Grow brings it to full size.
                Fields.Part(fieldId, "Coming").Scale = 0;
                // Show has already counted the new vine at the foot, so the yield is written again
                // without it for Grow to count up from.
                var (red, white) = FieldStrip.Yield(Player, fieldId);
                Fields.ShowYield(fieldId, red, white);
                Tell("Decision/Plants", CardThing(cardType, remark: FieldStrip.NameOf(fieldId)));
            },
            Changes = [() => Grow(fieldId, vine)],
            Store = () =>
            {
                // This has to follow Grow, which reads the yield as it was and adds the vine
                // itself; planting first would count it twice.
                Player.FieldsVine[fieldId].Add(cardType);
                Player.CardHand.Remove(cardType);
            },
        });
    }

    /// <summary>Shows two vines changing places. The fields are larger here than where the vines are picked.</summary>
    public Promise AnimateSwitchVines(Guid playerId, int field1, int index1, int field2, int index2)
    {
        var planted = Stored(playerId).FieldsVine;
        // Both cards are read before the animation, so that Store still knows them after the
        // places have changed.
        var (one, other) = (planted[field1][index1], planted[field2][index2]);
        return Animate(playerId, new("switch", "Decision/TitleSwap")
        {
            Draw = () =>
            {
                Fields.Show(Player, _ => new());
                Tell("Decision/Swaps", CardThing(one, remark: FieldStrip.NameOf(field1)), CardThing(other, remark: FieldStrip.NameOf(field2)));
            },
            Changes =
            [
                () => Fields.Swap((field1, index1), (field2, index2), Step).OnComplete(() =>
                {
                    // Swap destroys the two flying vines, so the cards are stored first and the
                    // redraw then puts them in their new places.
                    Store();
                    Fields.Show(Player, _ => new());
                }),
            ],
            Store = Store,
        });

        // Writes the two remembered cards instead of exchanging what it finds, so running it
        // again, as the Store of the move, changes nothing more.
        void Store() => (planted[field1][index1], planted[field2][index2]) = (other, one);
    }

    protected override void Listen() => Fields.Pressed += SelectField;

    void Grow(int field, VineRecord vine)
    {
        var (before, shown) = (FieldStrip.Yield(Player, field), (0, 0));
        GameScope.Tween(Step).Scale(Fields.Part(field, "Coming"), 1).Each(done =>
        {
            // Rounding up gives whole points that climb with the vine: for a red of 3, a progress
            // of 0.4 shows 2, and 1 shows 3.
            var (red, white) = ((int)MathF.Ceiling(done * vine.Red), (int)MathF.Ceiling(done * vine.White));
            // The tween calls this again and again, so the foot is rebuilt only when a whole
            // number changes.
            if (shown != (red, white))
                Fields.ShowYield(field, before.Red + red, before.White + white);
            shown = (red, white);
        });
    }

    void UpdateFields()
    {
        var vine = Chosen;
        var lacking = Lacking(vine);
        var fits = CheckFieldValue();
        Fields.Show(Player, field => LookOf(field, vine));
        SelectCardController.Instance.SetHighlight(vine != null, fits: lacking.Count == 0);
        (SelectCardController.Instance.Card as VineCard)?.SetLacking(lacking);
        // The warning waits until a field is chosen that can take the vine; ShowDeal names the
        // missing buildings even before that.
        if (fits && lacking.Count > 0)
            WarningController.Instance.ShowWarning(isLeft: true, "Warning_PlayCard", Needs(lacking));
        else
            WarningController.Instance.Init();
        ShowDeal(vine, lacking);
        Arm(fits && lacking.Count == 0, "Decision/DoPlant", DoPlant);
    }

    /// <summary>
    /// False until both a vine and a field are chosen.
    /// </summary>
    bool CheckFieldValue() => Chosen is { } vine && fieldIndex >= 0 && Excess(fieldIndex, vine) <= 0;

    /// <summary>
    /// The hand index goes first and the field second. Arm lets this run only when both are valid.
    /// </summary>
    void DoPlant() => Answer([handIndex, fieldIndex]);

    /// <summary>
    /// Worked out anew at each reading; ShowDeal reads it only after both choices are made and the
    /// vine fits.
    /// </summary>
    Purse Bonus => Foresee(new PlantAction { IgnoreFieldValue = ignoreFieldValue, IgnorePrerequisites = ignorePrerequisites }, handIndex, fieldIndex);

    FieldLook LookOf(int field, VineRecord? vine)
    {
        if (FieldStrip.WhyBarren(Player, field) is { } why)
            return new(Mark.Shut) { Why = why };
        // A full field is shut before any vine is chosen, unless the limit is lifted.
        if (!ignoreFieldValue && FieldStrip.Load(Player, field) >= ActionController.FieldValue(field))
            return new(Mark.Shut) { Adding = vine, Why = Tag(Term("Field/Full"), Tone.Shut) };
        var excess = vine == null ? 0 : Excess(field, vine);
        // A field that is too small stays open but carries a tag with the excess; it turns bad
        // only when it is the chosen one. The vine is drawn in the chosen field only if it fits.
        return new(field != fieldIndex ? Mark.May : excess > 0 ? Mark.Bad : Mark.Chosen)
        {
            Adding = vine,
            ShowsAdded = field == fieldIndex && excess <= 0,
            NoLimit = ignoreFieldValue,
            Why = excess > 0 ? Tag(Term("Field/TooMuch", excess), Tone.Bad) : null,
        };
    }

    void ShowDeal(VineRecord? vine, List<StructureType> lacking)
    {
        var from = Term("Decision/YouPlant");
        Piece?[] give = [vine == null ? null : CardThing(vine.SpecificCardType)];
        // The cases go from what blocks the card anywhere, through a choice not yet complete, to
        // what blocks it in this field. The last one can therefore rely on a vine and a field that
        // fit.
        if (lacking.Count > 0)
            View.NoDeal(give, Beside(4, [.. lacking.Select(building => Icon(Icons.NameOf(building), 28)), Tag(Needs(lacking), Tone.Bad)]), from);
        else if (vine == null || fieldIndex < 0)
            View.Deal(give, [], from);
        else if (Excess(fieldIndex, vine) > 0)
            View.NoDeal(give, Tag(Term("Warning_FieldFull"), Tone.Bad), from);
        else
            View.Deal(give, [Harvests(vine), .. Gains(Bonus, WindmillPays ? Term("Windmill_Title") : default)], from);
    }

    /// <summary>
    /// Adds the vine to the present yield, so it shows the whole harvest of the field after
    /// planting.
    /// </summary>
    Piece Harvests(VineRecord vine)
    {
        var (red, white) = FieldStrip.Yield(Player, fieldIndex);
        var grapes = FieldArt.GrapesOf(red + vine.Red, white + vine.White).Select(grape => Bead(grape.Kind, grape.Value, 24));
        return Thing(Beside(2, grapes), FieldStrip.NameOf(fieldIndex), Term("Field/Grows"));
    }

    /// <summary>
    /// Points above the limit: a load of 4 and a vine of 3 in a field of 6 give 1. Zero or less
    /// fits.
    /// </summary>
    int Excess(int field, VineRecord vine) => ignoreFieldValue ? 0 : FieldStrip.Load(Player, field) + vine.GetTotalValue() - ActionController.FieldValue(field);

    /// <summary>
    /// An empty list means that nothing stands in the way, which includes having no vine.
    /// </summary>
    List<StructureType> Lacking(VineRecord? vine)
    {
        if (vine == null || ignorePrerequisites)
            return [];
        List<(StructureType Building, bool Needed)> all = [(StructureType.Trellis, vine.Trellis), (StructureType.Irrigation, vine.Irrigation)];
        return [.. from one in all where one.Needed && !Player.Buildings[(int)one.Building] select one.Building];
    }

    /// <summary>
    /// Needs at least one building, as it reads the first; the callers check the count before they
    /// ask.
    /// </summary>
    static Words Needs(List<StructureType> buildings) =>
        Term(buildings.Count > 1 ? "Warning_NeedsBoth" : buildings[0] == StructureType.Trellis ? "Warning_NeedsTrellis" : "Warning_NeedsIrrigation");
}
