/*
 * Asks the player where a structure is to stand, or which one to tear down, and plays back a
 * demolition. Setup stores the card, picks a starting place and enters the view; after that
 * SelectLocation, which Listen ties to presses on Places, changes location and has UpdateUI
 * redraw. WhyNot is the test behind the starting place, the marks and what a press may choose. The
 * answer is location, which is -1 while nothing is chosen.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Choosing the place for a new structure, where the first that will do is chosen from the start, or the structure to tear down.</summary>
public sealed class StructureLocationInteraction : Interaction<StructureLocationInteraction>
{
    SpecificCardType card;
    int location;

    public required StructurePlaces Places { private get; init; }

    bool Placing => card != SpecificCardType.NONE;

    /// <param name="card">The structure to place; NONE to tear one down.</param>
    public void Setup(SpecificCardType card)
    {
        this.card = card;
        Pose(Placing ? "structure" : "demolish", Placing ? "Decision/TitleStructurePlace" : "Actions/DestroyStructure");
        // WhyNot reads card through Placing, so the card has to be stored first. The lowest place
        // that will do is taken: with place 0 occupied and place 1 free, location becomes 1, and
        // it is -1 if none will do.
        location = Placing ? Enumerable.Range(0, StructureSpace.Count).FirstOrDefault(place => WhyNot(place) == null, -1) : -1;
        UpdateUI();
        SelectCardController.Instance.Setup(card, Placing ? CardType.StructureCard : CardType.Any);
        View.Enter().Done(Answering.LeadToTheSun);
    }

    public void SelectLocation(int index)
    {
        if (WhyNot(index) != null)
            return;
        // A second press on the chosen place takes the choice back, and the button is then no
        // longer armed.
        location = index == location ? -1 : index;
        UpdateUI();
        Answering.LeadToTheSun();
    }

    public Promise AnimateDestroyStructure(Guid playerId, int place, SpecificCardType structure) =>
        Animate(playerId, new("demolish", "Actions/DestroyStructure")
    {
        Draw = () =>
        {
            // The structure is set in the shown data before drawing, so that there is one for
            // TearDown to fade.
            Player.StructureCards[place] = ShownGame.Find<StructureCard>(structure);
            for (var other = 0; other < StructureSpace.Count; other++)
                Places.Show(Player, other, Mark.Plain, null, null);
            Tell("Decision/TearsDown", StructureThing(structure));
        },
        Changes = [() => Places.TearDown(place, Step)],
        Store = () => Player.StructureCards[place] = null,
    });

    protected override void Listen() => Places.Pressed += SelectLocation;

    void UpdateUI()
    {
        for (var place = 0; place < StructureSpace.Count; place++)
        {
            var why = WhyNot(place);
            Places.Show(Player, place, why != null ? Mark.Shut : place == location ? Mark.Chosen : Mark.May, why, Placing && place == location ? card : null);
        }
        // The negative case comes first because -1 would index outside StructureCards. When
        // tearing down, WhyNot lets only occupied places through, so the card there isn't null.
        var chosen = location < 0 ? null
            : Placing ? Thing(Icon("structure"), StructurePlaces.NameOf(location)) : StructureThing(Player.StructureCards[location]!.SpecificCardType);
        if (Placing)
            View.Deal([chosen], [StructureThing(card)], Term("Decision/YouChoose"));
        else
            View.Deal([chosen], [Thing(Icon("demolish", 28), Term("Field/PlaceFree"))], to: Term("Decision/Then"));
        Arm(location >= 0, Placing ? "Decision/DoBuild" : "Decision/DoTearDown", DoSelectLocation);
    }

    void DoSelectLocation() => Answer(location);

    string? WhyNot(int place)
    {
        // In the yard field is negative, so that has to be tested before it indexes
        // FieldsAvailable or FieldsVine.
        var (taken, field) = (Player.StructureCards[place] != null, place - StructureSpace.FirstField);
        if (!Placing)
            return !taken ? "Field/NoStructure" : Player.StructureWorkers[place] != null ? "Field/WorkerOnIt" : null;
        if (taken)
            return "Field/Taken";
        return field < 0 ? null : !Player.FieldsAvailable[field] ? "Mat/Sold" : Player.FieldsVine[field].Count > 0 ? "Field/HasVines" : null;
    }
}
