/*
 * Draws a row of plates, one for each place a structure can stand, and reports presses on them by
 * place number. The constructor builds the plates once; Show clears and redraws a single plate
 * from the player's data, so the caller goes through the places itself. TearDown works on what
 * Show last drew there. Places from FirstField on are fields, and subtracting FirstField gives the
 * index into the field data.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static Vineyard.Client.Table.StructureSpace;

namespace Vineyard.Client.Decisions;

/// <summary>The five places for a player's structures: two in the yard, and the three fields.</summary>
public sealed class StructurePlaces
{
    const float Width = 111, Height = 238;

    readonly Choosable[] plates;

    public StructurePlaces(SceneObject scene)
    {
        // Plates are 111 wide at steps of 117.5, with 6 more before the fields: places 0 and 1
        // start at 12 and 129.5, and place 2, the first field, at 253.
        plates = [.. Enumerable.Range(0, Count)
            .Select(i => scene.AddChoicePlate($"Place{i}").At(12 + i * 117.5f + (i >= FirstField ? 6 : 0), 20, Width, Height))];
        foreach (var (place, plate) in plates.Index())
            plate.Clicked += () => Pressed?.Invoke(place);
    }

    public event Action<int>? Pressed;

    /// <summary>
    /// The terms of the yard count from 1, so place 0 takes the one ending in 1.
    /// </summary>
    public static Words NameOf(int place) => place >= FirstField ? FieldStrip.NameOf(place - FirstField) : Term($"Actions/StructureSpace{place + 1}");

    /// <param name="why">The term of why it can't be chosen.</param>
    /// <param name="coming">The structure that will stand there.</param>
    public void Show(Player player, int place, Mark mark, string? why, SpecificCardType? coming)
    {
        var (plate, content, field) = (plates[place], plates[place].Content, place - FirstField);
        var vines = field >= 0 ? player.FieldsVine[field] : [];
        plate.Mark = mark;
        content.DestroyAllChildren();
        plate.Over.DestroyAllChildren();
        content.AddLine("Name", NameOf(place), Lettering.PlateRow, 9, 14.6f, Width - 18);
        if (field < 0)
            content.AddBox("Yard", Palette.Yard, 6).At(3, 28, Width - 6, Height - 31);
        else
            content.AddSoil(3, 28, Width - 6, Height - 31, planted: vines.Count > 0);

        // The first case that fits decides the picture, so a structure on a field is drawn instead
        // of vines or a sold sign.
        var size = FieldArt.Structure;
        if (coming is { } structure)
            plate.Over.AddComing("Coming", 6).At(5, 42, size.X, size.Y).Content.AddStandingStructure(structure).Fill();
        else if (player.StructureCards[place] is { } standing)
            content.AddStandingStructure(standing.SpecificCardType).At(5, 42, size.X, size.Y);
        else if (field >= 0 && !player.FieldsAvailable[field])
            content.AddSoldSign(3, 28, Width - 6, Height - 31);
        else if (vines.Count > 0)
            AddVines(content, vines);
        else
            AddFree(content);
        if (player.StructureWorkers[place] is { } worker)
            TemplateHolder.GetWorker(worker).StandOn(content, Width - 24, 124, 0.7f);
        if (why != null)
            plate.Over.AddChip(Term(why), Tone.Shut, Width / 2, Height - 16);
    }

    /// <summary>The structure fades, and leaves a free place.</summary>
    public void TearDown(int place, float seconds)
    {
        // The last child of the content is taken to be the structure, so Show must have added
        // nothing after it, such as a worker. The free place is drawn before the fade and the
        // structure brought in front of it, so that it appears as the structure goes.
        var content = plates[place].Content;
        var structure = content.Children[^1];
        AddFree(content);
        structure.BringToFront();
        GameScope.Tween(seconds).Opacity(structure, 0);
    }

    static void AddVines(SceneObject content, List<SpecificCardType> vines)
    {
        // Vines are at most 36 apart, and closer if the row would outgrow Width - 12. Math.Max
        // avoids dividing by zero for a single vine, which lands in the middle; two at a pitch of
        // 36 lie 18 to either side.
        var pitch = Math.Min(36, (Width - 12 - FieldArt.Vine.X) / Math.Max(1, vines.Count - 1));
        foreach (var (i, vine) in vines.Index())
            content.AddPlantedVine(vine).CentredAt(Width / 2 + (i - (vines.Count - 1) / 2f) * pitch, 113, FieldArt.Vine.X, FieldArt.Vine.Y);
    }

    static void AddFree(SceneObject content)
    {
        content.AddIcon("Free", "structure").CentredAt(Width / 2, 104, 36, 36).Faded(0.4f);
        content.AddLine("FreePlace", Term("Mat/FreePlace"), Lettering.PlateRow, Width / 2, 138, Width - 12, Align.Middle);
    }
}
