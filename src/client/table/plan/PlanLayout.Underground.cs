/*
 * Draws the lower strip of the plan: two grape rows in the crush pad on the left, four wine rows
 * over three cellar blocks on the right. AddPlan hands DrawUnderground to the Underground part,
 * and PlantController feeds that an Estate whenever it updates the plan. Plates and building
 * buttons are placed in the coordinates of the area, whereas floors, slots and beads are placed in
 * those of their plate.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

// The crush pad and the cellar.
public static partial class PlanLayout
{
    /// <summary>
    /// CellarWidth comes to 818 - 320 - 18 = 480 and BlockPitch to (480 - 48) / 3 = 144, of which a
    /// block fills 139.
    /// </summary>
    const float Below = 306, PlateHeight = 156, CellarLeft = 320, CellarWidth = Width - CellarLeft - Side, BlockPitch = (CellarWidth - 48) / 3;

    static void DrawUnderground(SceneObject area, Estate estate)
    {
        var pad = area.AddRoom("CrushPad", "Mat/CrushPad", Side, 290);
        pad.AddText("Note", Term("Mat/Ages"), Lettering.Note, Palette.TextSoft).At(0, 131, 290, 14);
        for (var track = 0; track < 2; track++)
            pad.AddTrack(estate, track, 18, 57 + 49 * track, value => 44 + (value - 1) * 27.5f);

        var cellar = area.AddRoom("Cellar", "Mat/Cellar", CellarLeft, CellarWidth);
        for (var block = 0; block < 3; block++)
            cellar.AddBlock(area, estate, block);
        // The division of whole numbers picks the block, the remainder one of three places in it.
        // Value 5 gives block 1, place 1: 38 + 144 + 139 / 6 * 3 = 251.5, the middle of that
        // block.
        for (var track = 2; track < 6; track++)
            cellar.AddTrack(estate, track, 20, 41.5f + (track - 2) * 30, value =>
                38 + (value - 1) / 3 * BlockPitch + (BlockPitch - 5) / 6 * (1 + 2 * ((value - 1) % 3)));
    }

    static Shape AddRoom(this SceneObject area, string name, string term, float x, float width)
    {
        var plate = area.AddPanel(name).At(x, Below, width, PlateHeight);
        plate.Fill = Palette.CardGround;
        plate.Object.Add<DrawnOnce>();
        plate.AddText("Heading", Term(term), Lettering.SmallHeading).At(12, 5, 150, 16).OneLine(Align.Start);
        return plate;
    }

    static void AddBlock(this Shape cellar, SceneObject area, Estate estate, int block)
    {
        var (x, missing) = (38 + block * BlockPitch, estate.MissingCellar(block) != null);
        var floor = cellar.AddShape("Block", missing ? Palette.CellarClosed : Palette.CellarOpen).At(x, 26, BlockPitch - 5, 121);
        floor.Radius = Radius.Place;
        // Block 0 needs no building, so it gets its floor and no button.
        if (Estate.CellarOf(block) is not { } type)
            return;

        var icon = Icons.NameOf(type);
        var button = area.AddBuildingButton(missing ? $"No {type}" : $"{type}", type);
        if (missing)
        {
            // The button hangs on the area, so the origin of the cellar plate is added to x and y.
            button.At(CellarLeft + x, Below + 26, BlockPitch - 5, 121);
            button.AddIcon("Icon", icon).CentredAt(0, 46, 44, 44, from: 0.5f).Color = Color.White.WithAlpha(0.85f);
            var pill = button.AddPanel("Price").CentredAt(0, 90, 116, 23, from: 0.5f);
            pill.Radius = Radius.Pill;
            pill.AddCoin("Coin", GameComponentController.GetStructureCost(type), 18).CentredAt(13, 11.5f, 18, 18);
            pill.AddText("Name", Term(type + "_Title"), Lettering.PlanCaption).Fill(24, 0, 6, 0).OneLine().Fitted();
            return;
        }
        // A built cellar keeps its button in the strip above the floor, from 3.5 to 23.5, clear of
        // the wine rows.
        button.At(CellarLeft + x, Below + 3.5f, BlockPitch - 5, 20);
        button.AddIcon("Icon", icon).CentredAt(12, 10, 16, 16);
        button.AddText("Name", Term(type + "_Title"), Lettering.PlanCaption, Palette.TextSoft).Fill(24, 0, 0, 0).OneLine(Align.Start);
    }

    static void AddTrack(this Shape room, Estate estate, int track, float left, float y, Func<int, float> placeOf)
    {
        var (kind, lowest) = Estate.Tracks[track];
        room.AddIcon("Kind", kind).CentredAt(left, y, 23, 23);
        for (var value = lowest; value <= 9; value++)
        {
            if (estate.HasBead(track, value))
            {
                // PlantController finds a bead by this name, kind and value, to frame it for
                // picking.
                room.AddBead($"{kind} {value}", kind, value, 25).CentredAt(placeOf(value), y, 25, 25);
            }
            else if (track < 2 || estate.MissingCellar((value - 1) / 3) == null)
            {
                // Reached without a bead. Grape rows offer a slot for any free value; wine rows
                // leave it out where the cellar is missing, with values 4 to 6 asking for block 1.
                var slot = room.AddShape("Free", Palette.Track).CentredAt(placeOf(value), y, 22, 22);
                (slot.Ellipse, slot.Line) = (true, Palette.Line);
                slot.AddText("Number", value, Lettering.SmallHeading, Palette.CellarNumber).Fill();
            }
        }
    }
}
