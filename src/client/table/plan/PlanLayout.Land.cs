/*
 * Draws the strip of the plan with the three fields and what stands beside them. DrawLand goes
 * through the fields, letting AddField draw each one from two sources: the estate for its state
 * and the player's list for its vines. With structure cards in the game, spaces from
 * StructureSpace.FirstField on lie on the fields and those before it stand at the side; otherwise
 * the crew takes that place.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

// The fields, and beside them the places for structures or, without those, the workers.
public static partial class PlanLayout
{
    const float FieldTop = 152, FieldWidth = 178, FieldHeight = 126, StructureLine = FieldTop + 73;

    internal static void DrawLand(this SceneObject area, Player player, Game game, Estate estate)
    {
        var structures = game.HasOption(LorvaneOptions.StructureCards);
        for (var i = 0; i < 3; i++)
        {
            // The frame is 2 larger than the field on every side, and the plot inside is inset by
            // 2, so fields keep their 178 by 126 and start 189 apart.
            var field = area.AddField(i, estate.Fields[i], player.FieldsVine[i], structures)
                .At(Side + i * (FieldWidth + 11) - 2, FieldTop - 2, FieldWidth + 4, FieldHeight + 4);
            if (structures && player.StructureCards[StructureSpace.FirstField + i] is { } card)
                area.AddStructure(card, player).Put(Side + i * (FieldWidth + 11) + FieldWidth - 48, FieldTop + FieldHeight / 2);
            // A field without vines can't be pressed, so ShowFieldInfo isn't reached from it.
            field.Interactable = player.FieldsVine[i].Count > 0;
        }
        area.AddText("Heading", Term(structures ? "Mat/Structures" : "End/Workers"), Lettering.SmallHeading).At(Aside, FieldTop - 2, 200, 16)
            .OneLine(Align.Start).WithHalo();
        if (!structures)
            area.Add("Crew").At(Aside, FieldTop + 24, Width - Aside - Side, 76).DrawCrew(Crew.Of(player, game), 0.85f, 44, Align.Middle);
        // Puts a card or a free place on each space, 91 apart. Without structure cards the
        // condition fails at once and nothing is drawn.
        for (var i = 0; structures && i < StructureSpace.FirstField; i++)
            Put(player.StructureCards[i] is { } card ? area.AddStructure(card, player) : area.AddFreePlace(), Aside + 40 + i * 91, StructureLine);
    }

    static Button AddField(this SceneObject area, int index, Estate.Field field, List<SpecificCardType> vines, bool structures)
    {
        var frame = area.AddPanel($"Field{index}").Sized(FieldWidth + 4, FieldHeight + 4);
        frame.Object.Add(new FocusRing { Radius = Radius.Panel });
        var plot = frame.Object.Add("Plot").Fill(2);
        plot.Add<DrawnOnce>();
        if (field.Sold)
            plot.AddSoldSign(0, 0, FieldWidth, FieldHeight);
        else
            plot.AddSoil(0, 0, FieldWidth, FieldHeight, planted: field.Vines > 0);
        if (!field.Sold)
            plot.AddLabel("Load", Term("Mat/ValueOf", field.Red + field.White, field.Capacity), null, 7, 58);
        if (field is { Harvested: true, Sold: false })
            plot.AddLabel("Harvested", Term("Mat/Harvested"), "harvest", FieldWidth - 97, 90);

        // Vines stand at most 58 apart and spread over at most 110. Two stand at -29 and 29 from
        // the middle; three are 55 apart, just clear of their width of 54; four are about 37 apart
        // and overlap. Max keeps the divisor at 1 for a single vine.
        var pitch = Math.Min(58, (FieldWidth - 68) / Math.Max(1, vines.Count - 1));
        foreach (var (i, vine) in vines.Index())
            plot.AddPlantedVine(vine).CentredAt((i - (vines.Count - 1) / 2f) * pitch, 63, 54, 70, from: 0.5f);
        if (!field.Sold)
            plot.AddYield(field, 112, 22);

        // Only a bare field has room for a note: what buying it back costs if it is sold,
        // otherwise that it is free.
        if (field is { Vines: 0, BuiltOn: false })
        {
            if (!field.Sold)
                plot.AddIcon("Free", structures ? "structure" : "plant").CentredAt(0, 62, 30, 30, from: 0.5f)
                .Color = Color.White.WithAlpha(0.45f);
            var note = field.Sold ? Term("Mat/BuyBack", field.Capacity) : Term(structures ? "Mat/Free" : "Mat/FreeForVines");
            plot.AddText("Note", note, Lettering.PlanNote).At(0, field.Sold ? 104 : 86, FieldWidth, 16);
        }
        return frame.OnClick(() => PlantController.Instance.ShowFieldInfo(index)).With(button => button.Colors = StateColors.None);
    }

    static void AddLabel(this SceneObject plot, string name, Words words, string? icon, float x, float width)
    {
        var pill = plot.AddShape(name, Palette.Paper.WithAlpha(0.92f)).At(x, 7, width, 17);
        pill.Radius = Radius.Pill;
        if (icon != null)
            pill.AddIcon("Icon", icon).CentredAt(11, 8.5f, 13, 13);
        // An icon reaches to 17.5, so the text then starts at 18 instead of 2.
        pill.AddText("Text", words, icon == null ? Lettering.SmallName : Lettering.PlanCaption).Fill(icon == null ? 2 : 18, 0, 2, 0).OneLine().Fitted();
    }

    static StructureCardController AddStructure(this SceneObject area, StructureCard card, Player owner)
    {
        var view = new StructureCardController(card.SpecificCardType, StructureSpace.Of(owner, card.SpecificCardType)) { Small = true };
        view.Object.SetParent(area);
        view.SetupData(handIndex: -1, pressable: true);
        return view;
    }

    /// <summary>
    /// Centres a card or a free place on the point and gives it its size, which neither
    /// AddStructure nor AddFreePlace sets.
    /// </summary>
    static void Put(this IElement structure, float x, float y) => structure.CentredAt(x, y, FieldArt.SmallStructure.X, FieldArt.SmallStructure.Y);

    static Shape AddFreePlace(this SceneObject area)
    {
        var place = area.AddShape("FreePlace", Palette.Paper.WithAlpha(0.35f));
        (place.Radius, place.Line, place.LineWidth, place.Dashes) = (6, Palette.Paper, 1.6f, [5, 4]);
        place.AddIcon("Icon", "structure").CentredAt(0, 48, 28, 28, from: 0.5f).Color = Color.White.WithAlpha(0.5f);
        place.AddText("Note", Term("Mat/FreePlace"), Lettering.PlanNote).Fill(2, 70, 2, 20);
        return place;
    }
}
