using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>What a decision says about one field.</summary>
public sealed record FieldLook(Mark Mark = Mark.Plain)
{
    /// <summary>The decision itself puts the vines there.</summary>
    public bool LeavesVinesOut { get; init; }
    /// <summary>A vine that the load and the cells count in.</summary>
    public VineRecord? Adding { get; init; }
    /// <summary>That vine stands on the field as one that will come.</summary>
    public bool ShowsAdded { get; init; }
    public bool NoLimit { get; init; }
    /// <summary>Stands at the foot in place of what the field gives.</summary>
    public Piece? Foot { get; init; }
    /// <summary>A tag that says why.</summary>
    public Piece? Why { get; init; }
    /// <summary>That tag takes the place of what the field gives.</summary>
    public bool WhyAtFoot { get; init; }
}

/// <summary>A player's three fields side by side. Head: name and load. Middle: the vines. Foot: the limit as cells, or what it gives.</summary>
public sealed class FieldStrip
{
    public const int Count = 3;
    public const float Width = 186;
    const float Pitch = 198.6f, Head = 28;

    static readonly float[] CellDashes = [2.4f, 2.6f];

    readonly Choosable[] plates;
    readonly SceneObject scene;
    readonly Dictionary<(int Field, int Index), SceneObject> vines = [];
    readonly float top, height, foot;

    public FieldStrip(SceneObject scene, float top, float height, float foot)
    {
        (this.scene, this.top, this.height, this.foot) = (scene, top, height, foot);
        plates = [.. Enumerable.Range(0, Count).Select(field => scene.AddChoicePlate($"Field{field}").At(LeftOf(field), top, Width, height))];
        foreach (var (field, plate) in plates.Index())
            plate.Clicked += () => Pressed?.Invoke(field);
    }

    public event Action<int>? Pressed;

    float SoilHeight => height - Head - Math.Max(foot, 3);

    public static float LeftOf(int field) => 15 + field * Pitch;
    public static Words NameOf(int field) => Term("Panel/Field", ActionController.FieldValue(field));
    public static bool IsCovered(Player player, int field) => player.StructureCards.ElementAtOrDefault(StructureSpace.FirstField + field) != null;
    public static int Load(Player player, int field) => player.TotalFieldValue(ShownGame.Current, field, false);

    public static (int Red, int White) Yield(Player player, int field) =>
        (player.TotalFieldColorValue(ShownGame.Current, field, CrushedType.Red), player.TotalFieldColorValue(ShownGame.Current, field, CrushedType.White));

    /// <summary>Why nothing can grow on a field; nothing when it is the player's and no structure stands on it.</summary>
    public static Piece? WhyBarren(Player player, int field) =>
        !player.FieldsAvailable[field] ? Tag(Term("Mat/Sold"), Tone.Shut) : IsCovered(player, field) ? Tag(Term("Field/HasStructure"), Tone.Shut) : null;

    public void Show(Player player, Func<int, FieldLook> lookOf)
    {
        foreach (var (field, plate) in plates.Index())
            Show(plate, player, field, lookOf(field));
    }

    /// <summary>The keys begin with this field.</summary>
    public void LeadTo(int field) => plates[field].Object.GetAbove<KeyboardPanel>()?.MoveFocus(plates[field].Object);

    /// <summary>A part that lies over a field, for an animation: "Coming", "Sold", "Why".</summary>
    public SceneObject Part(int field, string name) => plates[field].Over.Children.First(part => part.Name == name);

    /// <summary>Where some vines stand side by side and in rows, as large as a field has room for them.</summary>
    public IEnumerable<(Vector2 Middle, float Scale)> PlacesFor(int field, int count)
    {
        const float gap = 9, largest = 1.6f;
        var columns = count switch { < 2 => 1, < 5 => 2, _ => 3 };
        var rows = (count + columns - 1) / columns;
        var scale = Math.Min(largest, Math.Min(((Width - gap) / columns - gap) / FieldArt.Vine.X, ((SoilHeight - gap) / rows - gap) / FieldArt.Vine.Y));
        var (pitch, middle) = (FieldArt.Vine * scale + new Vector2(gap), new Vector2(LeftOf(field) + Width / 2, top + Head + SoilHeight / 2));
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            var inRow = Math.Min(columns, count - row * columns);
            yield return (middle + pitch * new Vector2(column - (inRow - 1) / 2f, row - (rows - 1) / 2f), scale);
        }
    }

    /// <summary>Two vines fly to each other's place. They are gone in the end, when the next showing draws them there.</summary>
    public Tween Swap((int Field, int Index) one, (int Field, int Index) other, float seconds)
    {
        var (first, second) = (vines[one], vines[other]);
        var (here, there) = (first.Position, second.Position);
        foreach (var vine in new[] { first, second })
            vine.SetParent(scene, keepPlace: true);
        return GameScope.Tween(seconds).Position(first, there).Position(second, here).OnEnd(first.Destroy).OnEnd(second.Destroy);
    }

    /// <summary>Says at the foot what a field gives.</summary>
    public void ShowYield(int field, int red, int white)
    {
        var content = plates[field].Content;
        content.Find("Gives")?.Destroy();
        if (red + white == 0 || foot == 0)
            return;
        content.AddPieces("Gives", Width / 2, height - Math.Min(20, foot / 2), Align.Middle, 5, [
            Said(Term("Field/Gives"), Lettering.PlateTag, Palette.TextSoft),
            .. FieldArt.GrapesOf(red, white).Select(grape => Beside(0.5f, Icon(grape.Kind, 19), Bead(grape.Kind, grape.Value, 20)))]);
    }

    void Show(Choosable plate, Player player, int field, FieldLook look)
    {
        plate.Mark = look.Mark;
        plate.Content.DestroyAllChildren();
        plate.Over.DestroyAllChildren();
        var (red, white) = Yield(player, field);
        plate.Content.AddLine("Name", NameOf(field), Lettering.PanelName, 10, 14.3f, 72);
        plate.Content.AddSoil(3, Head, Width - 6, SoilHeight, planted: player.FieldsVine[field].Count > 0);
        if (!look.LeavesVinesOut)
            AddVines(field, player.FieldsVine[field], look.ShowsAdded ? look.Adding : null);

        if (!player.FieldsAvailable[field])
            plate.Over.AddSoldSign(3, Head, Width - 6, SoilHeight).Add<DrawnOnce>();
        else if (IsCovered(player, field))
            AddStructure(plate.Content, player.StructureCards[StructureSpace.FirstField + field]!.SpecificCardType);
        else
            AddLoad(plate, field, red, white, look);

        if (look.Foot != null)
            plate.Content.AddPieces("Foot", Width / 2, height - foot / 2, Align.Middle, 4, look.Foot);
        else if (!look.WhyAtFoot)
            ShowYield(field, red + (look.ShowsAdded ? look.Adding!.Red : 0), white + (look.ShowsAdded ? look.Adding!.White : 0));
        if (look.Why != null && (player.FieldsAvailable[field] || look.Foot != null))       // else the sign has said it
            plate.Over.AddPieces("Why", Width / 2, HeightOfTag(look, WhyBarren(player, field) != null), Align.Middle, 0, look.Why);
    }

    /// <summary>A tag covers nothing that is still to be read.</summary>
    float HeightOfTag(FieldLook look, bool barren) => foot == 0 ? height - 15
        : look.WhyAtFoot ? height - foot / 2
        : barren || look.Adding != null ? Head + SoilHeight - 3
        : Head + SoilHeight / 2;

    void AddVines(int field, List<SpecificCardType> planted, VineRecord? coming)
    {
        var scale = height > 170 ? 1.12f : Math.Min(1, (height - foot - 34) / FieldArt.Vine.Y);
        var (plate, size, count) = (plates[field], FieldArt.Vine * scale, planted.Count + (coming == null ? 0 : 1));
        var pitch = Math.Min(size.X + 5, (Width - 18 - size.X) / Math.Max(1, count - 1));
        var y = Head + SoilHeight / 2;
        foreach (var (i, vine) in planted.Index())
            vines[(field, i)] = plate.Content.AddPlantedVine(vine).CentredAt(Middle(i), y, FieldArt.Vine.X, FieldArt.Vine.Y).Scaled(scale).Object;
        if (coming == null)
            return;
        var frame = plate.Over.AddComing("Coming", 5 * scale).CentredAt(Middle(count - 1), y, size.X, size.Y);
        frame.Content.AddPlantedVine(coming.SpecificCardType).Centred(FieldArt.Vine.X, FieldArt.Vine.Y).Scaled(scale);

        float Middle(int i) => Width / 2 + (i - (count - 1) / 2f) * pitch;
    }

    void AddStructure(SceneObject content, SpecificCardType structure)
    {
        var picture = Math.Min(62, SoilHeight - 26);
        var paper = content.AddBox("Structure", Palette.Paper, 6).CentredAt(Width / 2, Head + SoilHeight / 2 - 4, 101, picture + 6);
        paper.AddImage("Picture", TemplateHolder.GetCardSprite(structure)).Fill(3).Fit = PictureFit.Cover;
    }

    void AddLoad(Choosable plate, int field, int red, int white, FieldLook look)
    {
        var limit = ActionController.FieldValue(field);
        if (look.Adding is not { } vine)
        {
            plate.Content.AddLine("Load", Term("Mat/ValueOf", red + white, limit), Lettering.SmallName,
                Width - 20, 14.5f, 46, Align.End, Palette.TextSoft);
            return;
        }
        var load = red + white + vine.GetTotalValue();
        var tone = load == limit ? Tone.Good : load < limit || look.NoLimit ? Tone.Note : Tone.Bad;
        plate.Over.AddPieces("Load", Width - 18, 14.5f, Align.End, 0, Tag(Term("Mat/ValueOf", load, limit), tone, icon: ""));
        AddCells(plate.Content, limit, red + white, look.NoLimit, [.. Cells(red, white), .. Cells(vine.Red, vine.White)]);

        static IEnumerable<Color> Cells(int red, int white) => [.. Enumerable.Repeat(Palette.GrapeRed, red), .. Enumerable.Repeat(Palette.GrapeWhite, white)];
    }

    /// <summary>One cell for each point of value: those that are there, those that will come, and those beyond the limit.</summary>
    void AddCells(SceneObject content, int limit, int present, bool noLimit, Color[] cells)
    {
        var count = Math.Max(limit, cells.Length);
        var size = Math.Min(21, (Width - 24) / count);
        var (left, y) = (Width / 2 - count * size / 2, height - foot + 21);
        content.AddBox("Limit", Palette.FieldLimit, line: Palette.Ink2, lineWidth: 1.2f).At(left - 2, y - size / 2 - 2, limit * size + 4, size + 4);
        for (var i = 0; i < count; i++)
        {
            var x = left + size * (i + 0.5f) + (i >= limit ? 5 : 0);
            if (i >= cells.Length)
                Disc(4.8f, Palette.Line);
            else if (i < present)
                Disc(size * 0.76f, cells[i], Palette.Ink, Stroke.Ink);
            else if (i >= limit && !noLimit)
                Disc(size * 0.8f, Palette.Refused, Palette.Refusal).AddIcon("Cross", "close", Palette.Refusal).Fill(size * 0.17f);
            else
                Disc(size * 0.8f, Palette.Coming, Palette.Gain).With(ring => ring.Dashes = CellDashes).AddBox("Grape", cells[i]).Fill(size * 0.16f);

            Shape Disc(float across, Color fill, Color? line = null, float lineWidth = 1.4f) =>
                content.AddBox("Cell", fill, line: line, lineWidth: lineWidth).CentredAt(x, y, across, across);
        }
    }
}
