/*
 * Builds a line with a tick box, where the whole line is the toggle and box, mark and label are
 * its parts. AddTickLine wires them up, ShowMissed later recolours them, and Follows keeps the
 * sign in step with the toggle.
 */
namespace Vineyard.Client.Look;

public static class Ticks
{
    /// <summary>A line to agree to: a box and its words, which can be pressed together.</summary>
    public static Toggle AddTickLine(this IElement parent, string name, Words words)
    {
        var line = parent.AddShape(name, Color.Clear).Sized(180, 26);
        line.Radius = 7;
        var box = line.AddShape("Box", Palette.Field).At(4, -9, 18, 18, fromDown: 0.5f);
        var mark = box.AddShape("Mark", Palette.Gold).Fill();
        // Box and mark share their shape and let the pointer through, so a press on them reaches
        // the line.
        foreach (var (shape, edge) in new[] { (box, Palette.TextFaint), (mark, Palette.GoldDeep) })
        {
            shape.Radius = 5;
            shape.Line = edge;
            shape.LineWidth = 1.4f;
            shape.CatchesPointer = false;
        }
        var sign = mark.AddIcon("Sign", "confirm").Centred(12, 12);
        line.AddText("Label", words, Lettering.Typed).Fill(30, 0, 0, 0).Fitted().Align = Align.Start;
        line.Object.Add(new FocusRing { Radius = line.Radius });
        var tick = line.Object.Add(new Toggle { Colors = StateColors.None, Mark = mark });
        tick.StateChanged += state => line.Fill = state == WidgetState.Highlighted ? Palette.Plate : Color.Clear;
        // The sign is a child of the mark but is switched by its own component, not through Mark.
        line.Object.Add(new Follows(tick, sign.Object));
        return tick;
    }

    /// <summary>Shows that a tick is missed, or no longer.</summary>
    public static void ShowMissed(this Toggle tick, bool missed)
    {
        // Finds the parts by the names given in AddTickLine, so it works only on such a toggle,
        // and a renamed part must be renamed here too.
        tick.Object.Find<Text>("Label").Fill = missed ? Palette.Error : Palette.Text;
        tick.Object.Find<Shape>("Box").Line = missed ? Palette.Error : Palette.TextFaint;
    }

    sealed class Follows(Toggle tick, SceneObject sign) : Component
    {
        /// <summary>
        /// Copies the value at the end of the frame, so a change made earlier in the frame shows in
        /// the same one.
        /// </summary>
        protected override void EndOfFrame() => sign.Active = tick.On;
    }
}
