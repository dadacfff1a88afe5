/*
 * Gives each interaction a scene object of its own under the parent, named like its component. The
 * components are scene singletons, so AddInteractions belongs to the building of a scene and
 * should run once for it: a second call would add a second component of each type.
 */
namespace Vineyard.Client.Cards;

// SKELETON
public static class Interactions
{
    public static void AddInteractions(this IElement parent)
    {
        parent.Object.Add("PlantingInteraction").Add<PlantingInteraction>();
        parent.Object.Add("HarvestInteraction").Add<HarvestInteraction>();
        parent.Object.Add("UprootInteraction").Add<UprootInteraction>();
        parent.Object.Add("SellBuyFieldsInteraction").Add<SellBuyFieldsInteraction>();
        parent.Object.Add("MakeWineInteraction").Add<MakeWineInteraction>();
        parent.Object.Add("SelectGrapesInteraction").Add<SelectGrapesInteraction>();
        parent.Object.Add("SelectWineInteraction").Add<SelectWineInteraction>();
        parent.Object.Add("BuildStructureInteraction").Add<BuildStructureInteraction>();
        parent.Object.Add("FillOrderInteraction").Add<FillOrderInteraction>();
        parent.Object.Add("DiscardInteraction").Add<DiscardInteraction>();
        parent.Object.Add("StructureLocationInteraction").Add<StructureLocationInteraction>();
        parent.Object.Add("RetrieveWorkerInteraction").Add<RetrieveWorkerInteraction>();
    }

    /// <summary>
    /// Touches none of the interactions; each has a Clear of its own.
    /// </summary>
    public static void ClearAll() { }
}
