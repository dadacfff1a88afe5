/*
 * Draws structures as a strip of thumbs, as a place on the own panel, or as an entry with its
 * text; AddThumb makes the picture for all three. AddStructureEntry builds the parts that
 * StructureInfoController then drives: card and open flag go through Face, which DrawPlaced paints
 * over the free place, and the worker goes through Slot. Wing keeps a StructureRow to notice that
 * a rival's structures have changed. Wing and UnfoldedStructure size their sheets by the height
 * that AddDescription returns.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>The structures of an estate by their places, as a value that can be compared.</summary>
sealed record StructureRow(IReadOnlyList<SpecificCardType> Cards)
{
    /// <summary>
    /// Empty places are dropped, so a row tells which structures stand and in what order, but not
    /// at which place.
    /// </summary>
    public static StructureRow Of(Player player) => new([.. player.StructureCards.OfType<StructureCard>().Select(card => card.SpecificCardType)]);

    /// <summary>
    /// A record would compare the lists by reference, and each new row from Of would look changed;
    /// here the cards are compared one by one, in order.
    /// </summary>
    public bool Equals(StructureRow? other) => other != null && Cards.SequenceEqual(other.Cards);
    /// <summary>
    /// Equal rows have equally many cards, so they also have equal hashes.
    /// </summary>
    public override int GetHashCode() => Cards.Count;
}

/// <summary>Structures in small: a picture, a place on the own panel, or picture and text side by side.</summary>
static class StructureLayout
{
    const float ThumbGap = 1.6f;

    public static void DrawThumbs(this SceneObject area, StructureRow row)
    {
        // One gap is added to the width since none follows the last thumb. Five cards in a width
        // of 100 get 101.6 / 5 = 20.32 each: thumbs are 18.72 wide and the last ends at 100. A few
        // cards keep the pitch of 24.
        var pitch = Math.Min(24, (area.Width + ThumbGap) / Math.Max(1, row.Cards.Count));
        foreach (var (i, card) in row.Cards.Index())
            area.AddThumb(card).At(i * pitch, 0, pitch - ThumbGap, area.Height).WithTooltip(Term(card + "_Title"));
    }

    public static StructureInfoController AddStructureEntry(this IElement parent, int place)
    {
        var root = parent.AddShape($"Structure{place}", Color.Clear);
        root.Object.Add(new FocusRing { Radius = Radius.Inset, Distance = Stroke.Focus });
        root.Object.Add("Free").Fill().DrawFreePlace(place);        // a structure covers it
        // Without a card DrawPlaced adds nothing here, and the free place beneath stays visible.
        var face = root.Object.Add("Face").Fill();
        return root.Object.Add(new StructureInfoController(place, root.Object.Add<WorkerButton>())
        {
            Face = new(face, (area, shown) => area.DrawPlaced(shown.Card, shown.Open)),
            Slot = root.Object.Add("Slot").CentredAt(0, 38, 0, 0, from: 0.5f).Add(new Standing(scale: 0.4f)),
        });
    }

    /// <summary>Picture, name, kind and text.</summary>
    /// <returns>How high it has become.</returns>
    public static float AddDescription(this IElement parent, SpecificCardType card, Worker? worker, float x, float y, float width)
    {
        const float left = 65;
        var entry = parent.Object.Add($"{card}");
        var thumb = entry.AddThumb(card).At(0, 0, 58, 46);
        if (worker != null)
            TemplateHolder.GetWorker(worker).StandOn(thumb, 48, 47, 0.45f);
        entry.AddText("Title", Term(card + "_Title"), Lettering.Button).At(left, -1.5f, width - left, 14).OneLine(Align.Start);
        var (kind, icon) = StructureCardController.KindOf(card);
        entry.AddIcon("Icon", icon).At(left, 12.5f, 12, 12);
        entry.AddText("Kind", Term(kind), Lettering.StructureKind, Palette.ClayDeep)
            .At(left + 15, 12, width - left - 15, 13).OneLine(Align.Start);
        var text = entry.AddText("Text", Term(card + "_Text"), Lettering.StructureText);
        (text.Align, text.AlignDown, text.Balanced) = (Align.Start, Align.Start, true);
        // The text wraps at this width, so it is measured before the text and the entry get their
        // heights. A text 30 high makes the entry 55; one of 15 would make 40, so the thumb's 46
        // counts.
        var height = text.Measure(width - left).Y;
        text.At(left, 25, width - left, height);
        return entry.At(x, y, width, Math.Max(46, 25 + height)).Height;
    }

    static void DrawFreePlace(this SceneObject area, int place)
    {
        var (icon, term) = place < StructureSpace.FirstField ? ("structure", "Mat/FreePlace") : ("field", "Mat/FieldPlace");
        var plate = area.AddShape("Plate", Color.Clear).Fill().WithTooltip(Term(term));
        (plate.Radius, plate.Line, plate.Dashes) = (Radius.Inset, Palette.Line, [3, 2.6f]);
        plate.AddIcon("Icon", icon).Centred(15, 15).Color = Color.White.WithAlpha(0.3f);
    }

    static void DrawPlaced(this SceneObject area, SpecificCardType? card, bool open)
    {
        if (card is not { } structure)
            return;
        var plate = area.AddShape("Plate", Palette.StructureGround).Fill();
        plate.Radius = Radius.Inset;
        (plate.Line, plate.LineWidth) = open ? (Palette.Usable, 1.8f) : (Palette.ClayDeep, 1);
        plate.AddThumb(structure).Fill(1.5f, 1.5f, 1.5f, 18.5f);
        // A structure with any other icon shows it and is done. Only "worker" goes on to the pad,
        // which lies where AddStructureEntry has put Slot.
        if (StructureCardController.KindOf(structure).Icon is not "worker" and var icon)
        {
            plate.AddIcon("Kind", icon).CentredAt(0, 35, 14, 14, from: 0.5f);
            return;
        }
        var pad = plate.AddDisc("Pad", open ? Palette.FreeSlot : Palette.Sand).CentredAt(0, 36, 21, 9.2f, from: 0.5f);
        (pad.Line, pad.LineWidth, pad.Shadows) = open ? (Palette.Usable, Stroke.Usable, Shadows.GlowUsable) : (Palette.Line, 1, Shadows.None);
    }

    static Shape AddThumb(this IElement parent, SpecificCardType card)
    {
        var thumb = parent.AddShape($"{card}", Color.Clear);
        var room = thumb.Object.Add("Room").Fill();
        room.Add(new Clip { Radius = 3 });
        // The picture begins 22% of the room's width to the left of the room, and Clip cuts that
        // part off.
        var picture = room.AddImage("Picture", TemplateHolder.GetCardSprite(card)).Fill();
        (picture.Fit, picture.Object.AnchorMin) = (PictureFit.Cover, new(-0.22f, 0));       // without the signpost at its left
        thumb.AddShape("Edge", Color.Clear).Fill().With(edge => (edge.Radius, edge.Line, edge.CatchesPointer) = (3, Palette.ClayDeep, false));
        return thumb.With(shape => shape.CatchesPointer = false);
    }
}
