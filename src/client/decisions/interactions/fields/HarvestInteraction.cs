/*
 * Lets a player choose a field to harvest, and shows a harvest that has been made. While choosing,
 * SelectField changes fieldIndex and UpdateGrapes redraws the fields, the crush pad and the deal
 * from it. When showing, AnimateHarvestField starts a move and AnimateGainCrushed adds a grape to
 * it at each call. The grapes so far and the harvesting flag carry over between those calls, until
 * Clear or the next harvest resets them.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Harvesting a field, with the places where its grapes will land. A harvest and its grapes are shown as one move.</summary>
public sealed class HarvestInteraction : Interaction<HarvestInteraction>
{
    /// <summary>
    /// Grapes already stored in the move being shown; DrawMove marks them on the pad as coming.
    /// </summary>
    readonly List<Token> gained = [];
    /// <summary>
    /// The chosen field, or -1 for none.
    /// </summary>
    int fieldIndex;
    /// <summary>
    /// Tells a grape that belongs to a harvest from one gained in another way, which gets its own
    /// title.
    /// </summary>
    bool harvesting;

    public required FieldStrip Fields { private get; init; }
    public required TokenRack Pad { private get; init; }

    public void Setup()
    {
        fieldIndex = -1;
        Pose("harvest", "Actions/W_HarvestField");
        UpdateGrapes();
        DimBoard();
    }

    /// <summary>
    /// Pressing the chosen field again takes the choice back.
    /// </summary>
    public void SelectField(int index)
    {
        fieldIndex = index == fieldIndex ? -1 : index;
        UpdateGrapes();
        Answering.LeadToTheSun();
    }

    public override void Clear()
    {
        base.Clear();
        gained.Clear();
        harvesting = false;
    }

    public Promise AnimateHarvestField(Guid playerId, int fieldId) => Animate(playerId, new("harvest", "Actions/W_HarvestField")
    {
        Draw = () =>
        {
            gained.Clear();
            harvesting = true;
            DrawMove(harvested: fieldId);
            // The tag starts invisible so that the tween can bring it in. DrawMove must come
            // first, because it creates the part that is looked up here.
            Fields.Part(fieldId, "Why").Faded(0);
            Tell("Decision/Harvests", Thing(Icon("field"), FieldStrip.NameOf(fieldId)));
        },
        Changes = [() => GameScope.Tween(Step).Opacity(Fields.Part(fieldId, "Why"), 1)],
        Store = () => Player.FieldsHarvestedThisYear[fieldId] = true,
        GoesOn = GrapeFollows,
    });

    public Promise AnimateGainCrushed(Guid playerId, CrushedType type, int grapeValue)
    {
        var grape = Token.Grape(type, grapeValue);
        // Unless Known is set, a grape starts afresh when no view is shown or the view is another
        // player's. This must happen before harvesting is read for the title below.
        if (!Known && (!View.Shown || Player.Id != playerId))
            Clear();
        return Animate(playerId, new(harvesting ? "harvest" : grape.Icon, harvesting ? "Actions/W_HarvestField" : "Mat/CrushPad")
        {
            Sound = "AgingGripes",
            Draw = () =>
            {
                // No field has the index -1, so tags appear just on fields already stored as
                // harvested, which include the one from this move.
                DrawMove(harvested: -1);
                // The new grape is named separately, since it joins gained only in Store.
                Tell("Decision/Gains", Token.Things([.. gained, grape]));
            },
            Changes = [() => Hear(Pad.FadeIn(grape, Step), "AgingGripes")],
            Store = () =>
            {
                grape.Put(Player, true);
                gained.Add(grape);
            },
            GoesOn = GrapeFollows,
        });
    }

    protected override void Listen() => Fields.Pressed += SelectField;

    /// <summary>
    /// Keeps the move going while the next message to display is another grape.
    /// </summary>
    static bool GrapeFollows() => Messages.GetNextDisplayType() == typeof(DisplayEarnCrushedCommand);

    void DrawMove(int harvested)
    {
        var tag = Tag(Term("Mat/Harvested"), Tone.Note, "harvest");
        Fields.Show(Player, field => new() { Why = field == harvested || Player.FieldsHarvestedThisYear[field] ? tag : null });
        Pad.Show(Player, look: new() { Coming = gained });
    }

    void UpdateGrapes()
    {
        // Without a chosen field the yield is 0 and 0, so both colours drop out below and the pad
        // shows nothing coming.
        var (red, white) = fieldIndex < 0 ? (0, 0) : FieldStrip.Yield(Player, fieldIndex);
        var grapes = new[] { Landing(CrushedType.Red, red), Landing(CrushedType.White, white) }.Where(grape => grape.Worth > 0).ToList();
        // A grape with no place has the value 0. It is left out here but stays in grapes, so that
        // its loss can be explained.
        List<Token> landing = [.. grapes.Select(grape => grape.Lands).Where(grape => grape.Value > 0)];

        Fields.Show(Player, field => WhyNot(field) is { } why ? new(Mark.Shut) { Why = why } : new(field == fieldIndex ? Mark.Chosen : Mark.May));
        Pad.Show(Player, look: new() { Coming = landing });
        // A grape worth 5 that lands on 4 is explained; one that lands on its own worth is not.
        foreach (var (worth, lands) in grapes.Where(grape => grape.Lands.Value != grape.Worth))
            ShowLoss(worth, lands);
        Piece?[] give = [fieldIndex < 0 ? null : Thing(Icon("field"), FieldStrip.NameOf(fieldIndex))];
        List<Piece> bonus = fieldIndex < 0 ? [] : [.. Gains(ForeseeNumber(new HarvestAction(), fieldIndex))];
        // Two grapes without a bonus are shown in full; two with one bonus make three, so the
        // grapes shrink to beads.
        List<Piece> gains = [.. landing.Select(grape => landing.Count + bonus.Count < 3 ? grape.Thing : grape.Bead), .. bonus];
        if (fieldIndex >= 0 && gains.Count == 0)
            View.NoDeal(give, Tag(Term("Cellar/NoRoom"), Tone.Bad), Term("Decision/YouHarvest"));
        else
            View.Deal(give, gains, Term("Decision/YouHarvest"));
        // A chosen field is enough to answer, even when its grapes find no room and there is no
        // gain.
        Arm(fieldIndex >= 0, "Decision/DoHarvest", DoHarvest);
    }

    void DoHarvest() => Answer(fieldIndex);

    (int Worth, Token Lands) Landing(CrushedType colour, int value) =>
        (Math.Min(value, 9), Token.Grape(colour, ActionController.HighestRoomForGrape(Player, colour, value)));

    // The red row is explained above the pad, the white one below it.
    void ShowLoss(int worth, Token lands)
    {
        var y = lands.Type == (int)CrushedType.Red ? Pad.Row(0) - 32.5f : Pad.Row(1) + 22;
        if (lands.Value == 0)
        {
            // The cap on x keeps the chip from following the highest columns further to the right.
            Pad.Over.AddChip(Term("Cellar/NoRoom"), Tone.Bad, Math.Min(TokenRack.Column(worth), 510), y);
            return;
        }
        Pad.ShowSlide(lands.Type, worth, lands.Value, Palette.Gain);
        Pad.Over.AddChip(Term("Cellar/Taken", worth, lands.Value), Tone.Say,
            Math.Min((TokenRack.Column(worth) + TokenRack.Column(lands.Value)) / 2 + 8, 520), y);
    }

    /// <summary>
    /// Null means that the field can be harvested. A sold or covered field is named as such before
    /// the harvest or the missing vines are considered.
    /// </summary>
    Piece? WhyNot(int field) => PreconditionController.CanHarvest(Player, field) ? null
        : FieldStrip.WhyBarren(Player, field) ?? Tag(Term(Player.FieldsHarvestedThisYear[field] ? "Mat/Harvested" : "Field/NoVines"), Tone.Shut);
}
