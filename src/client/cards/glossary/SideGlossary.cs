using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>The glossary of a very wide screen: it stands beside the table as long as the game lasts, and shows all cards or one kind.</summary>
public sealed class SideGlossary(SceneObject list, float scale) : Component, IFollowsLanguage
{
    static readonly CardType[] Filters = [CardType.Any, CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard];

    int filterIndex = -1;

    public void NextFilter()
    {
        filterIndex = (filterIndex + 1) % Filters.Length;
        Relocalized();
    }

    public void Relocalized()
    {
        list.DestroyAllChildren();
        foreach (var id in CardGlossaryController.Order(ShownGame.Current))
            if (ShownGame.Find<CardRecord>(id)!.IsOfType(Filters[filterIndex]))
                TemplateHolder.GetCard(id).Centred(Sizes.Card.X, Sizes.Card.Y).Scaled(scale).Object.SetParent(list.Add($"{id}"));
    }

    protected override void Tick()
    {
        if (ShownGame.Running == null)
            Object.Destroy();
    }
}
