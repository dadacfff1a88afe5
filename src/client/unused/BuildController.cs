using korvo.Logic.QLN;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>The simple way to ask for a building: no structures, and one click answers. It borrows the stage of the full decision. Only a test asks this way.</summary>
public static class BuildController
{
    public static void Init()
    {
        BuildStructureInteraction.Instance.Clear();
        SelectCardController.Instance.Clear(instant: false);
    }

    public static void Setup(int discount) => BuildStructureInteraction.Instance.OfferAtOnce(discount, BuildStructure);

    public static void BuildStructure(StructureType building)
    {
        Init();
        Answering.Send((int)building);
    }
}
