/*
 * Lets a player pick planted vines, either a number of them to uproot or two that change places.
 * Setup draws each vine once as a frame that can be clicked, and later clicks change only the
 * marks, letters and deal. A click toggles the vine in picks, Letter keeps A and B in step with it
 * for a swap, and UpdateCards checks the result and arms the answer.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Picking vines in their fields: to uproot them, or two that change places.</summary>
public sealed class UprootInteraction : Interaction<UprootInteraction>
{
    /// <summary>
    /// In the order of the clicks, which is also the order of the answer.
    /// </summary>
    readonly List<Pick> picks = [];
    /// <summary>
    /// The frame of each vine, so that UpdateCards can mark it without drawing the vines again.
    /// </summary>
    readonly Dictionary<Pick, Choosable> vines = [];
    int amountToSelect;
    bool switchVines;
    Pick? vineA, vineB;

    public required FieldStrip Fields { private get; init; }
    /// <summary>Lies over the fields.</summary>
    public required SceneObject Vines { private get; init; }

    /// <summary>
    /// A swap needs an amount of 2, because its check reads two picks once the count is right.
    /// </summary>
    public void Setup(int amount, bool switchVines)
    {
        (amountToSelect, this.switchVines, vineA, vineB) = (amount, switchVines, null, null);
        picks.Clear();
        Pose(switchVines ? "switch" : "uproot", switchVines ? "Decision/TitleSwap" : amount == 1 ? "Choice/Uproot" : "Decision/TitleUproot");
        ShowFields();
        UpdateCards();
        DimBoard();
    }

    void SelectCardToDiscard(Pick vine)
    {
        Toggle(picks, vine);
        // Letter may take the former B out of picks, so it has to run before UpdateCards counts
        // them.
        if (switchVines)
            Letter(vine);
        UpdateCards();
        Answering.LeadToTheSun();
    }

    /// <summary>A third pick takes the place of B.</summary>
    void Letter(Pick vine)
    {
        // Taking A away leaves B as it is, and the next pick becomes A. With x as A and y as B,
        // picking z drops y and leaves x and z.
        if (vineA == vine)
            vineA = null;
        else if (vineB == vine)
            vineB = null;
        else if (vineA == null)
            vineA = vine;
        else
        {
            if (vineB != null)
                picks.Remove(vineB);
            vineB = vine;
        }
    }

    void ShowFields()
    {
        // The vines are left out here because the frames in Vines draw them, over the fields and
        // larger.
        Fields.Show(Player, field => Player.FieldsVine[field].Count > 0 ? new() { LeavesVinesOut = true }
            : new(Mark.Shut) { Why = FieldStrip.WhyBarren(Player, field) ?? Tag(Term("Field/NoVines"), Tone.Shut) });
        Vines.DestroyAllChildren();
        vines.Clear();
        foreach (var (field, planted) in Player.FieldsVine.Index())
            foreach (var ((index, id), (middle, scale)) in planted.Index().Zip(Fields.PlacesFor(field, planted.Count)))
            {
                // Made anew for each vine, so the click handler keeps its own field and index.
                var (pick, size) = (new Pick(field, index), FieldArt.Vine * scale);
                var frame = Vines.AddChoiceFrame($"Field{field}Vine{index}", 5 * scale).CentredAt(middle.X, middle.Y, size.X, size.Y);
                frame.Content.AddPlantedVine(id).Centred(FieldArt.Vine.X, FieldArt.Vine.Y).Scaled(scale).Object.Add<DrawnOnce>();
                frame.Clicked += () => SelectCardToDiscard(pick);
                vines[pick] = frame;
            }
    }

    void UpdateCards()
    {
        foreach (var (pick, vine) in vines)
            (vine.Mark, vine.Letter) = (picks.Contains(pick) ? Mark.Chosen : Mark.May, LetterOf(pick));

        // The count is checked first, which also keeps WhyNoSwap from reading picks that are not
        // there.
        var why = picks.Count != amountToSelect ? WrongCount(picks.Count, amountToSelect) : switchVines ? WhyNoSwap(picks[0], picks[1]) : null;
        var hint = switchVines ? Said(Term("Field/SwapHint"), Lettering.PlateRemark, Palette.TextSoft) : null;
        View.Aside(hint, Count(picks.Count, amountToSelect, picks.Count == amountToSelect));
        var (give, from) = (picks.Select(ThingOf), Term("Decision/YouChoose"));
        if (why != null)
            View.NoDeal(give, why, from);
        else
            View.Deal(give, [Outcome(), .. Gains(Foresee(switchVines ? new SwitchVinesAction() : new UprootAction { Amount = amountToSelect }, Chosen))],
            from, Term("Decision/Then"));
        Arm(why == null, switchVines ? "Decision/DoSwap" : "Decision/DoUproot", DoUproot);
    }

    void DoUproot()
    {
        PlantingInteraction.Instance.Known = true;      // it shows vines that change places
        Answer(Chosen);
    }

    /// <summary>
    /// Field and index follow each other in one flat list: vine 1 of field 0 and vine 0 of field 2
    /// give 0, 1, 2, 0.
    /// </summary>
    List<int> Chosen => [.. picks.SelectMany(pick => (int[])[pick.Field, pick.Index])];

    Piece? WhyNoSwap(Pick first, Pick second)
    {
        if (first.Field == second.Field)
            return Tag(Term("Field/SameField"), Tone.Bad);
        // Both directions are tried, since each field loses one vine and gets the other. A field
        // of 6 with a load of 5 that gives 2 and gets 4 is 1 over. The first field that fails is
        // the one named.
        foreach (var (goes, comes) in ((Pick, Pick)[])[(first, second), (second, first)])
            if (FieldStrip.Load(Player, goes.Field) - ValueOf(goes) + ValueOf(comes) - ActionController.FieldValue(goes.Field) is > 0 and var excess)
                return Beside(4, Said(FieldStrip.NameOf(goes.Field)), Tag(Term("Field/TooMuch", excess), Tone.Bad));
        return null;
    }

    /// <summary>
    /// Uprooted vines go back to the hand unless the action of the current round discards them.
    /// </summary>
    Piece Outcome() => switchVines ? Thing(Icon("switch"), Term("Field/Swapped"))
        : ShownGame.Current.RoundDescription.ActionToComplete is UprootAction { Discard: true } ? Thing(Icon("discard"), Term("Field/Discarded"))
        : Thing(Icon("any-card"), Term("Field/BackToHand"));

    /// <summary>
    /// A swap shows letters in place of cards; otherwise the cards carry their names while there
    /// are fewer than three.
    /// </summary>
    Piece ThingOf(Pick pick) => switchVines
        ? Thing(Badge(pick), Term(IdOf(pick) + "_Title"), FieldStrip.NameOf(pick.Field))
        : CardThing(IdOf(pick), named: picks.Count < 3, FieldStrip.NameOf(pick.Field));

    Piece Badge(Pick pick) => row => row.AddTick(21, letter: LetterOf(pick));
    Words LetterOf(Pick pick) => pick == vineA ? Literal("A") : pick == vineB ? Literal("B") : default;
    SpecificCardType IdOf(Pick pick) => Player.FieldsVine[pick.Field][pick.Index];
    int ValueOf(Pick pick) => ShownGame.Find<VineRecord>(IdOf(pick))!.GetTotalValue();

    /// <summary>
    /// Being a record, it compares by field and index, which the lookups in picks and vines and the
    /// tests against A and B rely on.
    /// </summary>
    sealed record Pick(int Field, int Index);
}
