using Vineyard.Client.Table;

namespace Vineyard.Client.Tutorial;

/// <summary>Glows around something that the learner may press themselves, and takes the click for it: the table under it stays as it is.</summary>
public sealed class Invitation : Component
{
    const float Room = 3, Beat = 1.4f;

    public required Shape Glow { private get; init; }
    public Spot? Target { get; set; }

    /// <param name="parent">As large as the window.</param>
    public static Invitation AddTo(SceneObject parent)
    {
        var root = parent.Add("Invitation").Fill();
        var glow = root.AddShape("Glow", Palette.UsableGlow.WithAlpha(0.12f)).Hidden();
        (glow.Radius, glow.Line, glow.LineWidth) = (Radius.Panel, Palette.Usable, 5);
        glow.Object.Add(new CanvasGroup());
        glow.Object.Add(new ClickArea(EndTurnButton.Instance.EndTurn));
        return root.Add(new Invitation { Glow = glow });
    }

    protected override void EndOfFrame()
    {
        var area = Target?.Area;
        Glow.Object.Active = area != null;
        if (area is not { } thing)
            return;
        Glow.CentredAt(thing.MidX, thing.MidY, thing.Width + 2 * Room, thing.Height + 2 * Room);
        Glow.Object.Get<CanvasGroup>()!.Opacity = 0.7f + 0.3f * MathF.Cos((float)(Stage.Clock.DecorTime % Beat) / Beat * MathF.Tau);
    }
}
