using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Picking vines to uproot, or two to swap. The fields are tabs: the open one shows its vines in a tray.</summary>
public sealed class UprootInteraction : Interaction<UprootInteraction>
{
    const float VineScale = 1.6f, TrayTop = 134, TrayHeight = 135;

    readonly List<Pick> picks = [];
    readonly List<Choosable> vines = [];
    int amountToSelect, fieldIndex;
    bool switchVines;
    Pick? vineA, vineB;

    public required FieldStrip Fields { private get; init; }
    public required SceneObject Tray { private get; init; }

    public void Setup(int amount, bool switchVines)
    {
        (amountToSelect, this.switchVines, fieldIndex, vineA, vineB) = (amount, switchVines, -1, null, null);
        picks.Clear();
        Pose(switchVines ? "switch" : "uproot", switchVines ? "Decision/TitleSwap" : "Decision/TitleUproot");
        ShowFieldContent();
        UpdateCards();
        DimBoard();
    }

    public void SelectField(int index)
    {
        fieldIndex = index == fieldIndex ? -1 : index;
        ShowFieldContent();
        UpdateCards();
    }

    protected override void Listen() => Fields.Pressed += SelectField;

    void SelectCardToDiscard(Pick vine)
    {
        Toggle(picks, vine);
        if (switchVines)
            Letter(vine);
        UpdateCards();
        Answering.LeadToTheSun();
    }

    /// <summary>A third pick takes the place of B.</summary>
    void Letter(Pick vine)
    {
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

    void ShowFieldContent()
    {
        Tray.DestroyAllChildren();
        vines.Clear();
        if (fieldIndex < 0)
        {
            Tray.AddChip(Term("Field/OpenOne"), Tone.Note, DecisionStage.Width / 2, TrayTop + 20);
            return;
        }
        Tray.AddBox("Sheet", Palette.Paper, Radius.Plate).At(14, TrayTop, DecisionStage.Width - 28, TrayHeight).Shadows = Shadows.Plate;
        Tray.AddStroke("Tip", $"M{FieldStrip.LeftOf(fieldIndex) + 80} {TrayTop + 1}l13 -13l13 13Z", Palette.Paper, 0).Fill = Palette.Paper;
        var (planted, size) = (Player.FieldsVine[fieldIndex], FieldArt.Vine * VineScale);
        var pitch = Math.Min(104, (DecisionStage.Width - 50 - size.X) / Math.Max(1, planted.Count - 1));
        foreach (var (index, id) in planted.Index())
        {
            var pick = new Pick(fieldIndex, index);
            var x = DecisionStage.Width / 2 + (index - (planted.Count - 1) / 2f) * pitch;
            var frame = Tray.AddChoiceFrame($"Vine{index}", 8).CentredAt(x, TrayTop + TrayHeight / 2, size.X, size.Y);
            frame.Content.AddPlantedVine(id).Centred(FieldArt.Vine.X, FieldArt.Vine.Y).Scaled(VineScale).Object.Add<DrawnOnce>();
            frame.Clicked += () => SelectCardToDiscard(pick);
            vines.Add(frame);
        }
    }

    void UpdateCards()
    {
        Fields.Show(Player, field => Player.FieldsVine[field].Count > 0
            ? new(Mark.May) { Open = field == fieldIndex, Picks = PicksIn(field) }
            : new(Mark.Shut) { Why = FieldStrip.WhyBarren(Player, field) ?? Tag(Term("Field/NoVines"), Tone.Shut) });
        foreach (var (index, vine) in vines.Index())
            (vine.Mark, vine.Letter) = (picks.Contains(new(fieldIndex, index)) ? Mark.Chosen : Mark.May, LetterOf(new(fieldIndex, index)));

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

    List<int> Chosen => [.. picks.SelectMany(pick => (int[])[pick.Field, pick.Index])];

    Piece? WhyNoSwap(Pick first, Pick second)
    {
        if (first.Field == second.Field)
            return Tag(Term("Field/SameField"), Tone.Bad);
        foreach (var (goes, comes) in ((Pick, Pick)[])[(first, second), (second, first)])
            if (FieldStrip.Load(Player, goes.Field) - ValueOf(goes) + ValueOf(comes) - ActionController.FieldValue(goes.Field) is > 0 and var excess)
                return Beside(4, Said(FieldStrip.NameOf(goes.Field)), Tag(Term("Field/TooMuch", excess), Tone.Bad));
        return null;
    }

    Piece Outcome() => switchVines ? Thing(Icon("switch"), Term("Field/Swapped"))
        : ShownGame.Current.RoundDescription.ActionToComplete is UprootAction { Discard: true } ? Thing(Icon("discard"), Term("Field/Discarded"))
        : Thing(Icon("any-card"), Term("Field/BackToHand"));

    Piece ThingOf(Pick pick) => switchVines
        ? Thing(Badge(pick), Term(IdOf(pick) + "_Title"), FieldStrip.NameOf(pick.Field))
        : CardThing(IdOf(pick), named: picks.Count < 3, FieldStrip.NameOf(pick.Field));

    Piece? PicksIn(int field) => picks.FindAll(pick => pick.Field == field) switch
    {
        [] => null,
        var here when switchVines => Beside(2, here.Select(Badge)),
        var here => row => row.AddBox("Picked", Palette.Gold, line: Palette.Ink, lineWidth: 1.2f).Sized(36, 19)
            .AddPieces("Count", 18, 9.5f, Align.Middle, 3, Icon("confirm", 11), Said(here.Count, Lettering.Count)),
    };

    Piece Badge(Pick pick) => row => row.AddTick(21, letter: LetterOf(pick));
    Words LetterOf(Pick pick) => pick == vineA ? Literal("A") : pick == vineB ? Literal("B") : default;
    SpecificCardType IdOf(Pick pick) => Player.FieldsVine[pick.Field][pick.Index];
    int ValueOf(Pick pick) => ShownGame.Find<korvo.Logic.QLN.VineCard>(IdOf(pick))!.GetTotalValue();

    sealed record Pick(int Field, int Index);
}
