using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>The options of a card, each on a plate: what it costs, an arrow, what it brings, and a line of text.</summary>
public static class OptionPlates
{
    public const float Width = 336;
    /// <summary>From the top of the first of two plates to the bottom of the last; three lie a little closer.</summary>
    public const float Height = 282;

    const float Edge = 14, ArrowRoom = 26, SignGap = 4;
    static readonly Letters[] Lines = [Lettering.Option, Lettering.OptionLong, Lettering.OptionLongest];

    /// <summary>All options of a card.</summary>
    public static SceneObject AddOptions(this IElement parent, SpecificCardType card) =>
        parent.AddOptions(CardOption.Of(card), alternatives: !CardOption.AllowsTwo(card));

    /// <summary>A column of plates, one below the other. Between alternatives stands a word.</summary>
    public static SceneObject AddOptions(this IElement parent, IReadOnlyList<CardOption> options, bool alternatives)
    {
        var column = parent.Object.Add("Options").Sized(Width, Height);
        var (height, pitch) = options.Count > 2 ? (84, 106) : (122, 160);
        var top = (Height - (options.Count - 1) * pitch - height) / 2;
        for (var i = 0; i < options.Count; i++)
        {
            var y = top + i * pitch;
            if (i > 0 && alternatives)
                column.AddDivider(y - (pitch - height) / 2f);
            column.AddOption($"Option {i}", options[i], height).At(0, y, Width, height);
        }
        return column;
    }

    /// <summary>The plate of one option, 122 high where there are two, else 84.</summary>
    public static LargePlate AddOption(this IElement parent, string name, CardOption option, float height)
    {
        var plate = parent.AddLargePlate(name).Sized(Width, height);
        var (middle, size) = height > 100 ? (49, 56) : (32.5f, 40);
        plate.Content.AddOptionSigns(new(option), Width, middle, size, Edge);

        var text = plate.Content.AddText("Text", option.Text, Lines[0]).At(Edge, height - 28, Width - 2 * Edge, 18);
        text.Wraps = false;
        foreach (var letters in Lines)
            if (text.In(letters).PreferredSize.X <= text.Object.Width)
                break;
        return plate;
    }

    /// <summary>What an option costs, an arrow, and what it brings, in a row that shrinks to its width.</summary>
    internal static void AddOptionSigns(this SceneObject ground, OptionSigns signs, float width, float middle, float size, float edge)
    {
        var (costs, gains) = (ground.AddSigns("Costs", signs.Costs, size), ground.AddSigns("Gains", signs.Gains, size));
        if (!signs.IsDeal)
        {
            var only = signs.Gains.Count == 0 ? costs : gains;
            only.Scaled(Math.Min(1, (width - 2 * edge) / only.Width)).CentredAt(width / 2, middle);
            return;
        }

        // The arrow stands in the middle, unless there are too many things on one of its sides.
        var scale = Math.Min(1, (width - 2 * (edge + ArrowRoom)) / (costs.Width + gains.Width));
        var (left, right) = (costs.Width * scale, gains.Width * scale);
        var fits = Math.Max(left, right) <= 2 * (width * 0.23f - ArrowRoom);
        var arrow = fits ? width / 2 : (width + left - right) / 2;
        ground.AddArrow().CentredAt(arrow, middle);
        costs.Scaled(scale).CentredAt(fits ? width * 0.27f : arrow - ArrowRoom - left / 2, middle);
        gains.Scaled(scale).CentredAt(fits ? width * 0.73f : arrow + ArrowRoom + right / 2, middle);
    }

    static SceneObject AddSigns(this SceneObject plate, string name, IReadOnlyList<OptionSign> signs, float size)
    {
        var row = plate.AddRow(name, SignGap);
        foreach (var sign in signs)
            row.AddSign(sign, size);
        return row.Sized(row.PreferredSize.X, size).Object;
    }

    static void AddSign(this Stack row, OptionSign sign, float size)
    {
        if (sign.Amount != "")
            AddNumber(sign.Amount);
        if (sign.Icon == "coin")
            row.AddCoin("Coins", sign.Number, size);
        else if (sign.Icon == "points")
            row.AddRosette("Points", sign.Number, size * 1.18f);
        else if (sign.Icon != "")
            row.AddPile(sign, size);
        if (sign.Value != "")
            AddNumber(sign.Value);

        void AddNumber(string number) =>
            row.AddText("Number", Literal(number), Lettering.Number(size * 0.42f)).With(text => text.Sized(text.PreferredSize.X, size));
    }

    /// <summary>An icon as often as it counts: cards one behind the other as in a hand, other things side by side.</summary>
    static void AddPile(this Stack row, OptionSign sign, float size)
    {
        var pitch = size * (Icons.IsCard(sign.Icon) ? 0.56f : 0.94f);
        var pile = row.Object.Add(sign.Icon).Sized(size + pitch * (sign.Times - 1), size);
        for (var i = 0; i < sign.Times; i++)
            pile.AddIcon("Icon", sign.Icon).At(i * pitch, 0, size, size);
        if (sign.Price is { } price)
            pile.AddCoin("Price", price, size * 0.46f).CentredAt(-size * 0.08f, size * 0.84f, size * 0.46f, size * 0.46f, from: 1);
        if (sign.Sale > 0)
            pile.AddSale(sign.Sale).Scaled(size / 36).CentredAt(-size * 0.1f, size * 0.12f, 17, 13, from: 1);
    }

    static Shape AddArrow(this SceneObject plate)
    {
        var arrow = plate.AddShape("Arrow", Color.Clear).Sized(28, 18);
        arrow.Path = "M0 9H26M18 0L28 9L18 18";
        arrow.CatchesPointer = false;
        arrow.Line = Palette.Ink2;
        arrow.LineWidth = 4;
        return arrow;
    }

    static void AddDivider(this SceneObject column, float y)
    {
        const float indent = 40;
        var label = column.AddText("Word", Term("Generic/Or"), Lettering.Subheading, Palette.TextOnDark).CentredAt(Width / 2, y, 60, 16);
        var line = Width / 2 - indent - label.PreferredSize.X / 2 - 12;
        column.AddShape("Line", Palette.Paper.WithAlpha(0.45f)).At(indent, y, line, 1.2f);
        column.AddShape("Line", Palette.Paper.WithAlpha(0.45f)).At(-indent - line, y, line, 1.2f, from: 1);
    }

    static T CentredAt<T>(this T element, float x, float y) where T : IElement => element.CentredAt(x, y, element.Object.Width, element.Object.Height);
}
