using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A region that may be chosen. The pointer finds it within its border; its own rectangle is only its middle.</summary>
public sealed class RegionButton(Shape area, Shape edge, SceneObject tick) : Button
{
    static readonly float[] Dashes = [2.2f, 2];

    Mark mark;

    public override bool IsChosen => mark is Mark.Chosen or Mark.Coming;

    /// <param name="value"><see cref="Mark.Coming"/> is where the star comes from.</param>
    public void Show(Mark value)
    {
        mark = value;
        Interactable = mark != Mark.Plain;
        if (mark is Mark.Chosen or Mark.Coming)
            Object.BringToFront();
        Paint();
    }

    protected override void Wake() => StateChanged += _ => Paint();

    void Paint()
    {
        var pointed = State is WidgetState.Highlighted or WidgetState.Selected or WidgetState.Pressed;
        tick.Active = mark == Mark.Chosen;
        area.Fill = mark == Mark.Chosen ? Palette.ChosenPlace : Palette.Paper.WithAlpha(pointed ? 0.45f : mark == Mark.Coming ? 0.3f : 0);
        (area.Line, area.LineWidth) = (mark == Mark.Chosen || pointed && mark == Mark.May ? Palette.Ink : Color.Clear, mark == Mark.Chosen ? 1.9f : 1.2f);
        (edge.Line, edge.LineWidth, edge.Dashes) = mark switch
        {
            Mark.Chosen => (Palette.Gold, 1.3f, null),
            Mark.Coming => (Palette.Ink,  0.8f, Dashes),
            Mark.May    => (Palette.Gold, 0.7f, null),
            _           => (Color.Clear,  0,    (float[]?)null),
        };
    }
}
