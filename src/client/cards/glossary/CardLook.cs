using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>A look at one card with its options, over everything else. A click or a key ends it.</summary>
sealed class CardLook : Component
{
    public required qvPanelTweener Tweener { private get; init; }
    /// <summary>The card, where it comes to stand.</summary>
    public required SceneObject Large { private get; init; }

    /// <param name="card">What is looked at.</param>
    /// <param name="from">The element that shows the card already. It rises from there.</param>
    public static void Open(SpecificCardType card, SceneObject from) => Layers.Of(Layer.CardLook).AddCardLook(card).RiseFrom(from);

    public void Close()
    {
        FocusManager.InstanceOrNull?.RevokeAllFocus(Object);
        Tweener.Exit(Object.Destroy);
    }

    void RiseFrom(SceneObject from)
    {
        Tweener.Enter();
        if (qvPanelTweener.FastPanelSwitching)
            return;
        var (position, scale, turn) = (Large.Position, Large.LocalScale, Large.LocalRotation);
        Large.Position = new(from.Centre, 0);
        Large.Scale = from.Width / Large.Width;
        Large.Angle = 0;
        Tween(Times.D).Position(Large, position).Scale(Large, scale).Rotation(Large, turn);
    }
}
