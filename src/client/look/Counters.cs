namespace Vineyard.Client.Look;

public static class Counters
{
    public static Counter AddCounter(this IElement parent, string name, int value = 0, int min = 0, int max = int.MaxValue)
    {
        const float size = Sizes.RoundButton;
        var root = parent.Object.Add(name).Sized(92, size);
        var counter = new Counter
        {
            MinusButton = root.AddRoundButton("Minus", "minus").At(0, 0, size, size),
            Label = root.AddText("Value", "", Lettering.CountLarge).Fill(size, 0, size, 0),
            PlusButton = root.AddRoundButton("Plus", "plus").At(-size, 0, size, size, from: 1),
            MinValue = min,
            MaxValue = max,
        };
        counter.SetValueWithoutNotify(value);
        return root.Add(counter);
    }
}
