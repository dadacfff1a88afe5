using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>One spot of a place: the pad on the ground, who stands on it, and its bonus.</summary>
public sealed class Pad : Component
{
    const float BonusSize = 20, BonusAtFoot = 11.5f, BonusAtShoulder = 17, Bob = 2.5f;
    static readonly float[] Dashes = [3, 2.2f];

    SceneObject? bonus;
    string? icon;
    bool open, closed, floating;
    Tween? lighting;

    public required WorkerButton Button { get; init; }
    public required Standing Standing { get; init; }
    /// <summary>The own worker, floating over the pad on which a click would put him.</summary>
    public required Standing Ghost { private get; init; }
    public required Shape Ground { private get; init; }
    /// <summary>The pad as it looks while it may be taken.</summary>
    public required CanvasGroup Lit { private get; init; }
    public required float BonusHeight { private get; init; }

    /// <param name="onlyForSpecialists">The spot isn't in play with so few players, but some special workers have use for it.</param>
    public void Show(Worker? worker, string? bonusIcon, bool onlyForSpecialists)
    {
        Standing.Show(worker);
        closed = onlyForSpecialists;
        // A click on the picture above a plain pad means the place, and so its best spot.
        var reach = worker != null || bonusIcon != null ? 27 : 8;
        Button.At(-Ground.Object.Width / 2, -reach, Ground.Object.Width, reach + 8);
        Ground.Faded(closed ? 0.5f : 1).Dashes = closed ? Dashes : null;
        if (icon != bonusIcon)
        {
            bonus?.Destroy();
            icon = bonusIcon;
            bonus = icon == null ? null : Object.AddBonus("Bonus", icon, BonusSize);
        }
        PlaceBonus();
    }

    /// <summary>The worker has gone home, and the bonus is to be had again.</summary>
    public void Clear()
    {
        Standing.Show(null);
        PlaceBonus();
    }

    /// <param name="delay">The pads of a board light up one after another. They can be pressed at once.</param>
    public void Open(bool value, float delay = 0)
    {
        Button.Open(value);
        if (open == value)
            return;
        open = value;
        lighting?.Stop();
        Lit.Opacity = 0;
        if (open)
            lighting = Tween(delay + Times.Hover, Ease.Linear).Each(share => Lit.Opacity = (share * (delay + Times.Hover) - delay) / Times.Hover);
        PlaceBonus();
    }

    public void Float(Worker? worker)
    {
        Ghost.Show(worker);
        floating = worker != null;
        Standing.Faded(floating ? 0.35f : 1);        // the Chef would push that worker out
        PlaceBonus();
    }

    protected override void Tick()
    {
        if (open && bonus != null)
            PlaceBonus();
    }

    void PlaceBonus()
    {
        if (bonus == null)
            return;
        var lift = open ? Bob * (1 - Math.Abs((float)(Stage.Clock.DecorTime % 2) - 1)) : 0;
        var (x, y, size, opacity) =
            Standing.Figure != null ? (-10.5f, 3f, BonusAtFoot, 0.9f)
            : floating              ? (17, -16, BonusAtShoulder, 1)
            : (0, -BonusHeight - lift, BonusSize, open ? 1 : closed ? 0.5f : 0.8f);
        bonus.CentredAt(x, y, BonusSize, BonusSize).Scaled(size / BonusSize).Faded(opacity);
    }
}
