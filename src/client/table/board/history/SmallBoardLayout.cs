/*
 * Lays out the small board that SmallBoard shows. AddSmallBoard makes the ground and an empty
 * container, which stays empty until SmallBoard.Show calls AddTiles for the variant of the game in
 * play. AddTiles returns one ActionOverview for each place, with a holder for its workers, and
 * AddFigure puts a single worker into such a holder.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

public static class SmallBoardLayout
{
    const float Width = 144, Pitch = 149.1f, YardTop = 220.6f, YardHeight = 48, FigureScale = 0.42f;

    /// <summary>Fills the scene of a stage, and brings its own ground.</summary>
    public static SmallBoard AddSmallBoard(this IElement scene)
    {
        var root = scene.Object.Add("SmallBoard").Fill();
        root.AddBox("Ground", Palette.Tabletop, 6).Fill(4, 0, 4, 0);
        return root.Add(new SmallBoard { Tiles = root.Add("Tiles").Fill() });
    }

    internal static List<ActionOverview> AddTiles(SmallBoard board, SceneObject root, bool extended, bool structureCards)
    {
        // Both heights keep clear of the yard at 220.6: four rows of 48 end at 7 + 3 * 53.4 + 48 =
        // 215.2, three rows of 66 at 215.8.
        var height = extended ? 48 : 66;
        var tiles = new List<ActionOverview>();
        foreach (var (place, column, row) in Place.OnBoard(extended))
        {
            var light = BoardLook.LightOf(place.Season);
            Add(place.Type, place.Title, place.Icon, Fill.Down(light.SkyTop.Mix(Palette.Paper, 0.45f), light.Ground.Mix(Palette.Paper, 0.2f)), column,
                7 + row * (height + 5.4f), height);
        }
        var yard = Place.OfYard(extended, structureCards).Select(place => (place.Type, place.Title, place.Icon)).ToList();
        // Columns follow from the order of this list, so the structure tile takes the third column
        // and moves the later ones to the right. Insert throws if the yard has fewer than two
        // places.
        if (structureCards)
            yard.Insert(2, (ActionSpaceType.StructureSpace1, Term("Mat/Structures"), "structure"));
        foreach (var (column, (type, title, icon)) in yard.Index())
            Add(type, title, icon, Palette.FlatButton, column, YardTop, YardHeight);
        return tiles;

        void Add(ActionSpaceType type, Words title, string icon, Fill ground, int column, float top, float tall)
        {
            var cell = root.Add(ActionSpace.GetActionSpaceTypeString(type)).At(11 + column * Pitch, top, Width, tall);
            var tile = cell.AddChoiceFrame("Tile", 6).Fill();
            tile.Content.Add<DrawnOnce>();
            tile.Content.AddBox("Paper", Palette.Paper, 6).Fill().Shadows = Shadows.Token;
            tile.Content.AddBox("Ground", ground, 5).Fill(1.2f);
            tile.Content.AddIcon("Icon", icon).CentredAt(Width - 17, tall - 19, 25, 25);
            tile.Content.AddLine("Title", title, Lettering.PlateLabel, 6, 8.2f, Width - 12);
            tiles.Add(cell.Add(new ActionOverview { Type = type, Title = title, Button = tile, Holder = cell.Add("Workers").Fill(), Board = board }));
        }
    }

    /// <summary>Puts a figure into the row of a tile. One that may be chosen gets a frame, which is returned.</summary>
    internal static Choosable? AddFigure(SceneObject holder, Worker worker, int index, int of, bool may, bool pale, bool locked)
    {
        // Figures stand 25 apart until they would run into the icon, then share 90 evenly. Four
        // keep 25; five get 22.5, which puts the last at 106, while the icon starts at 114.5. The
        // index has to stay below the given number.
        var (x, foot) = (16 + index * Math.Min(25, (Width - 54) / Math.Max(1, of - 1)), holder.Height - 3.5f);
        var (figure, scale) = (TemplateHolder.GetWorker(worker), worker.WorkerType == WorkerType.Grande ? 0.38f : FigureScale);
        // Being pale or locked shows only on a figure that cannot be chosen; for one that can,
        // both are ignored.
        if (!may)
        {
            figure.StandOn(holder, x, foot, scale).Faded(pale ? 0.5f : 1);
            if (locked)
                holder.AddLock(13).CentredAt(x + 9, foot - 5.5f, 13, 13);
            return null;
        }
        // Placed so that the figure inside, at 11.5, stands at the same x as it would without a
        // frame.
        var frame = holder.AddChoiceFrame($"Worker{index}", 7).At(x - 11.5f, foot - 28, 23, 28.5f);
        frame.Content.AddBox("Paper", Palette.FreeSlot, 7).Fill();
        figure.StandOn(frame.Content, 11.5f, 27, scale);
        frame.Object.Add(new Pulsate(1.08f));
        return frame;
    }
}
