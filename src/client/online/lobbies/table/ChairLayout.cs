using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

/// <summary>The table of a lobby. Its chairs stand in its middle.</summary>
static class ChairLayout
{
    /// <summary>From the top of a chair to the foot of its card.</summary>
    public const float Height = 144;
    const float Width = 76, Pitch = 80, TableTop = 90, CardHeight = 34;

    /// <summary>The table in the main column, with as many bare chairs as a lobby can have.</summary>
    public static List<Chair> AddLobbyTable(this IElement desk, float top)
    {
        var table = desk.Object.Add("Table").At(Left, top, Main, 210);
        table.AddImage("Cloth", "menus/table").At(0, TableTop, Main, 120);
        return [.. Enumerable.Range(1, BaseLobbyGameSettingsManager.MostSlots).Select(number => AddChair(table, $"Seat {number}"))];
    }

    /// <summary>Shows the first so many chairs.</summary>
    public static void SetAtTable(this IEnumerable<IElement> chairs, int count)
    {
        foreach (var (index, chair) in chairs.Index())
            chair.Hidden(index >= count).At(Middle(index, count) - Width / 2, 0, Width, Height);
    }

    /// <summary>Where a chair stands, from the left edge of the column.</summary>
    public static float Middle(int index, int count) => Main / 2 + (index - (count - 1) / 2f) * Pitch;

    static Chair AddChair(SceneObject table, string name)
    {
        var root = table.AddShape(name, Color.Clear).Sized(Width, Height).With(place => place.Radius = Radius.Plate);
        var back = root.Object.Add("Back").At(-12, -12, Width + 24, TableTop + 13);     // cut off where the table begins
        back.Add<Clip>();
        var glow = back.AddShape("Glow", Palette.UsableGlow.WithAlpha(0.8f)).At(10, 12, Width + 4, 140).Hidden();
        (glow.Radius, glow.Shadows) = (Radius.Pill, [new(0, 0, 4, Palette.Gold)]);
        var arch = back.AddShape("Arch", Palette.Cream).At(18, 19, Width - 12, 140).Hidden();
        arch.Object.Add(new Clip { Radius = arch.Radius = (Width - 12) / 2 });
        var picture = arch.AddImage("Picture").At(-11, -1, 86, 86);
        var frame = back.AddImage("Frame", "menus/chair-free").At(12, 12, Width, 92);

        var plus = root.AddShape("Plus", Palette.Paper).CentredAt(Width / 2, 44, Sizes.RoundButton, Sizes.RoundButton).Hidden();
        (plus.Ellipse, plus.Shadows) = (true, Shadows.Button);
        plus.AddIcon("Icon", "plus").Centred(13.5f, 13.5f);
        var card = root.AddShape("Card", Palette.Paper).At(0, Height - CardHeight, Width, CardHeight).Hidden();
        (card.Radius, card.Shadows) = (5, Shadows.Token);
        return root.Object.Add(new Chair
        {
            Frame = frame, Arch = arch.Object, Picture = picture, Glow = glow, Plus = plus, Card = card,
            Title = card.AddText("Name", default, Lettering.SeatName).OneLine(),
            Status = card.AddText("Status", default, Lettering.Note, Palette.TextSoft).Fill(3, 16, 3, 2).OneLine().Fitted(),
        }).With(chair => chair.ShowChosen(false));
    }
}
