/*
 * Builds two small count displays. ShowProgress writes and colours a text anew on each call, so
 * its caller must call it again when a number changes; AddCounter builds a number between a minus
 * and a plus button.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

public static class Counters
{
    /// <summary>Tells how much of a choice is made: "1 of 2", and in green when it is complete.</summary>
    public static Text AddProgress(this IElement parent, string name, int done, int all) =>
        parent.AddText(name, default, Lettering.PanelName).With(text => text.ShowProgress(done, all));

    public static void ShowProgress(this Text text, int done, int all)
    {
        text.Words = Term("Generic/Count", done, all);
        // Only equal numbers turn it green: 0 of 0 counts as complete, 3 of 2 does not.
        text.Color = done == all ? Palette.Gain : Palette.TextSoft;
    }

    public static Counter AddCounter(this IElement parent, string name, int value = 0, int min = 0, int max = int.MaxValue)
    {
        const float size = Sizes.RoundButton;
        var root = parent.Object.Add(name).Sized(92, size);
        var counter = new Counter
        {
            MinusButton = root.AddRoundButton("Minus", "minus").At(0, 0, size, size),
            Label = root.AddText("Value", default, Lettering.CountLarge).Fill(size, 0, size, 0),
            PlusButton = root.AddRoundButton("Plus", "plus").At(-size, 0, size, size, from: 1),
            MinValue = min,
            MaxValue = max,
        };
        // Comes after the limits are in place, and puts in the start value without telling
        // listeners.
        counter.SetValueWithoutNotify(value);
        return root.Add(counter);
    }
}
