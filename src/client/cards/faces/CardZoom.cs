using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>Shows a card large beside the one that the player holds or rests on.</summary>
public sealed class CardZoom : qvSceneSingleton<CardZoom>
{
    const float Gap = 6;

    Card? shown;
    Vector2 lastPointer;

    /// <summary>The pointer is where it was in the last frame.</summary>
    public bool PointerRests => Stage.Input.Pointer == lastPointer;

    /// <param name="card">What is shown.</param>
    /// <param name="trigger">The element that asks for it. The large card stands above it.</param>
    /// <param name="structureOnPersonalPlan">The large card stands to the right instead.</param>
    public void ShowCard(SpecificCardType card, SceneObject trigger, bool structureOnPersonalPlan)
    {
        Clear();
        shown = TemplateHolder.GetCard(card);
        var large = shown.Object;
        large.SetParent(Object);
        large.Scale = Sizes.CardZoomed;

        var size = Sizes.Card * Sizes.CardZoomed;
        var away = (size + trigger.Size * trigger.WorldScale.X) / 2 + new Vector2(Gap);
        var place = trigger.Centre + (structureOnPersonalPlan ? new(away.X, 0) : new(0, away.Y));
        var (low, high) = (size / 2 + new Vector2(Gap), Stage.Screen.Size - size / 2 - new Vector2(Gap));
        large.Position = new(Vector2.Clamp(place, low, high), 0);
    }

    /// <summary>Hides the card, unless another one has taken its place.</summary>
    public void HideCard(SpecificCardType card)
    {
        if (shown?.SpecificType == card)
            Clear();
    }

    public void Clear()
    {
        if (shown.Exists())
            shown.Object.Destroy();
        shown = null;
    }

    protected override void Tick() => lastPointer = Stage.Input.Pointer;

    // The large card may lie under the pointer, which is still on the small one.
    protected override void SetUp() => Object.Add(new CanvasGroup { BlocksPointer = false });
}
