/*
 * Builds the decision stages in one room and keeps their views in one list, so that a single call
 * clears them. For each view AddInteractions makes a stage, then the view around it with the scene
 * parts it needs, and last the component that holds the list. ClearAll reaches that list through
 * the singleton, so AddInteractions must have run before.
 */
using Vineyard.Client.Cards;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>All decisions about the own vineyard, each on a stage of its own.</summary>
public sealed class Interactions : qvSceneSingleton<Interactions>
{
    /// <summary>
    /// ClearAll reaches only the views in this list; one left out would keep its stage and its
    /// Known flag.
    /// </summary>
    public required IReadOnlyList<IClearedView> Views { private get; init; }

    /// <summary>
    /// Clear runs on each view whether its stage is up or not, so an override must bear being
    /// called while nothing is shown.
    /// </summary>
    public static void ClearAll()
    {
        foreach (var view in Instance.Views)
            view.Clear();
    }
}

public static class InteractionsLayout
{
    public static Interactions AddInteractions(this IElement parent)
    {
        var room = parent.Object.Add("Interactions").Fill();
        return room.Add(new Interactions
        {
            Views =
            [
                Add("Planting", Ground.Land, s => new PlantingInteraction
                    { View = s, Fields = new(s.Scene, 22, 234, foot: 74) }),
                Add("TradeField", Ground.Land, s => new SellBuyFieldsInteraction
                    { View = s, Fields = new(s.Scene, 22, 234, foot: 46) }),
                Add("Uproot", Ground.Land, s => new UprootInteraction
                    { View = s, Fields = new(s.Scene, 15, 246, foot: 0), Vines = s.Scene.Add("Vines").Fill() }),
                Add("Harvest", Ground.LandAndEarth, s => new HarvestInteraction
                    { View = s, Fields = new(s.Scene, 12, 140, foot: 34), Pad = TokenRack.CrushPad(s.Scene, 180, 39) }),
                Add("MakeWine", Ground.Earth, s => new MakeWineInteraction
                    { View = s, Pad = TokenRack.CrushPad(s.Scene, 6), Cellar = TokenRack.Cellar(s.Scene, 95), Charmat = AddCharmat(s.Corner) }),
                Add("Grapes", Ground.Edge, s => new SelectGrapesInteraction
                    { View = s, Pad = TokenRack.CrushPad(s.Scene, 76, 68, headed: true) }),
                Add("Wines", Ground.Earth, s => new SelectWineInteraction
                    { View = s, Cellar = TokenRack.Cellar(s.Scene, 14, 54) }),
                Add("FillOrder", Ground.Earth, s => new FillOrderInteraction
                    { View = s, Wanted = new(s.Scene), Cellar = TokenRack.Cellar(s.Scene, 84, 38.5f) }),
                Add("Build", Ground.Hills, s => new BuildStructureInteraction
                    { View = s, Plates = new(s.Scene) }),
                Add("StructurePlaces", Ground.Land, s => new StructureLocationInteraction
                    { View = s, Places = new(s.Scene) }),
                Add("TakeBack", Ground.None, s => new RetrieveWorkerInteraction
                    { View = s, Board = s.Scene.AddSmallBoard() }),
                Add("Discard", Ground.Land, s => new DiscardInteraction
                    { View = s, Row = s.Scene.AddCardRow() }, wide: true),
            ],
        });

        // The stage comes first because make reads its Scene and Corner; the finished view then
        // joins the same room and is returned into Views. T is inferred from the lambda, so a view
        // that isn't an IClearedView doesn't compile there.
        T Add<T>(string name, Ground ground, Func<DecisionStage, T> make, bool wide = false) where T : Component =>
            room.Add(make(room.AddDecisionStage(name, ground, wide)));
    }

    static Switch AddCharmat(SceneObject corner)
    {
        // The switch is shifted by its own width plus 14, so that gap stays the same if
        // Sizes.Switch.X changes.
        var charmat = corner.AddSwitch("Charmat").At(-14 - Sizes.Switch.X, 6.5f, Sizes.Switch.X, Sizes.Switch.Y, from: 1);
        charmat.AddLine("Label", Term("Choice/CharmatSwitch"), Lettering.Button, -7, Sizes.Switch.Y / 2, 170, Align.End);
        return charmat;
    }
}
