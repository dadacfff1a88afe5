using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>A look at one card with its options, over everything else. A click or a key ends it.</summary>
sealed class CardLook : Component
{
    // Nothing is asked here, so the options stand at the height of the card.
    const float RoomForAnswers = 29;

    qvPanelTweener tween = null!;

    /// <param name="card">What is looked at.</param>
    /// <param name="from">The element that shows the card already. It rises from there.</param>
    public static void Open(SpecificCardType card, SceneObject from)
    {
        var stage = from.Stage!;
        var look = Layers.Of(Layer.CardLook).Add("Card look").Fill();
        var area = look.AddCardInLight(card);
        area.Find("Options")?.AnchoredPosition -= new Vector2(0, RoomForAnswers);
        var large = area.Find(card.ToString())!;
        look.Add<CardLook>();
        if (qvPanelTweener.FastPanelSwitching) return;

        var (position, scale, turn) = (large.Position, large.LocalScale, large.LocalRotation);
        (large.Position, large.Scale, large.Angle) = (new(from.Centre, 0), from.Width / large.Width, 0);
        stage.Tween(Times.D).Position(large, position).Scale(large, scale).Rotation(large, turn);
    }

    protected override void Wake()
    {
        var close = Object.AddShape("Close", Color.Clear).Fill().OnClick(Close);
        tween = Object.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.D).State("Exit", _ => { }, Times.D).BeginAt("Exit");
        tween.Enter();
        Object.Add(new Modal { Cancel = Close, Submit = Close });
        FocusManager.InstanceOrNull?.RequestFocus(close.Object);
    }

    void Close()
    {
        FocusManager.InstanceOrNull?.RevokeAllFocus(Object);
        tween.Exit(Object.Destroy);
    }
}
