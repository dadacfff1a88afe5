using SkiaSharp;

namespace Vineyard.Client.Look;

/// <summary>The signs of a player: the awning in their colour, and their face in its ring.</summary>
public static class Awnings
{
    const float Corner = 6, EmblemSize = 12;

    static readonly (FontWidth Width, float Smallest, float LineHeight)[] Cuts =
        [(FontWidth.Normal, 0.85f, 1.3f), (FontWidth.SemiCondensed, 0.8f, 1.3f), (FontWidth.Condensed, 0, 1.3f), (FontWidth.Condensed, 0, 0.95f)];

    /// <summary>A plate for the name, with scallops that hang below its rectangle. Give it its place and size.</summary>
    public static SceneObject AddAwning(this IElement parent, string name, PlayerColour colour, int scallops = 9, float hang = 8.5f)
    {
        var awning = parent.Object.Add(name);
        var cloth = awning.Add("Cloth").Fill();
        cloth.Add(new Drawing(painter => Draw(painter, colour, scallops, hang)) { Reach = hang + 6, CatchesPointer = false });
        cloth.Add<DrawnOnce>();
        return awning;
    }

    /// <summary>The name on an awning, which has its size already.</summary>
    public static Text AddName(this SceneObject awning, Words name, PlayerColour colour, float size, float left = 8, Align align = Align.Start) =>
        awning.AddText("Name", name, Lettering.Name(size), colour.TextOn).Fill(left, 0, 8, 0).OneLine(align).Whole();

    /// <summary>
    /// Finds room for all of a name: with smaller letters, then with narrower ones, and at last in two lines. One that is cut even so is told by
    /// its tooltip. Call it again when its room has changed.
    /// </summary>
    public static Text Whole(this Text name)
    {
        foreach (var (width, smallest, lineHeight) in Cuts)
        {
            (name.Face, name.SmallestSize) = (name.Face with { Width = width }, Math.Max(Lettering.Smallest, name.FontSize * smallest));
            (name.Wraps, name.LineHeight) = (lineHeight < 1, lineHeight);
            if (!name.IsShortened)
                return name;
        }
        return name.WithTooltip(name.Words);
    }

    /// <summary>What tells a player from the others where colours don't.</summary>
    public static Image AddEmblem(this IElement parent, PlayerColour colour) => parent.AddImage("Emblem", "players/emblem-" + colour.Emblem, colour.Slots);

    /// <summary>The emblem on a disc of the player's colour, for what is too small for a face.</summary>
    public static Shape AddSeal(this IElement parent, string name, PlayerColour colour)
    {
        var seal = parent.AddBox(name, colour.Base, line: Palette.Ink, lineWidth: 0.9f);
        seal.AddEmblem(colour).Fill(2);
        return seal;
    }

    /// <summary>A player's picture in a ring of the player's colour.</summary>
    public static Shape AddFace(this IElement parent, string name, string? imageUrl, PlayerColour colour, float size)
    {
        var disc = parent.AddShape(name, Color.Clear).Sized(size, size);
        disc.CatchesPointer = false;
        disc.AddDisc("Shadow", Palette.Ink).Fill(size * 0.035f).With(back => back.Shadows = Shadows.Token);
        var room = disc.Object.Add("Room").Fill(size * 0.07f);
        room.Add(new Clip { Radius = Radius.Pill });
        room.AddImage("Picture").Fill().ShowAvatar(imageUrl).Fit = PictureFit.Cover;
        disc.AddImage("Frame", "players/avatar-frame", colour.Slots).Fill();
        return disc;
    }

    /// <summary>The picture that a key such as "AI_2" or "qln_4" names; the standard one for any other.</summary>
    public static Picture AvatarOf(string? imageUrl)
    {
        var known = !string.IsNullOrEmpty(imageUrl) && imageUrl.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');
        var name = "avatars/" + imageUrl?.ToLowerInvariant();
        return Pictures.Get(known && Pictures.Has(name) ? name : "avatars/qln_std");
    }

    static void Draw(Painter painter, PlayerColour colour, int scallops, float hang)
    {
        var (canvas, width, height) = (painter.Canvas, painter.Size.X, painter.Size.Y);
        var pitch = width / scallops;
        using var ink = painter.Paint(Palette.Ink);
        (ink.Style, ink.StrokeWidth, ink.StrokeJoin) = (SKPaintStyle.Stroke, 1, SKStrokeJoin.Round);
        using var shade = painter.Paint(Palette.Ink.WithAlpha(0.28f));
        shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f);
        canvas.DrawRoundRect(0, 1.3f, width, height + hang * 0.8f, Corner, Corner, shade);

        using var scallop = SKPath.ParseSvgPathData($"M0 -1V{hang * 0.35f}C0 {hang * 1.1f} {pitch} {hang * 1.1f} {pitch} {hang * 0.35f}V-1Z");
        using var emblem = SKPath.ParseSvgPathData(colour.EmblemPath);
        for (var i = 0; i < scallops; i++)
        {
            var ground = i % 2 == 0 ? colour.Base : colour.Dark;
            using var cloth = painter.Paint(ground);
            using var sign = painter.Paint(Palette.TextOn(ground));
            canvas.Save();
            canvas.Translate(i * pitch, height);
            canvas.DrawPath(scallop, cloth);
            canvas.DrawPath(scallop, ink);
            canvas.Translate(pitch / 2, hang * 0.44f);
            canvas.Scale(Math.Max(5.4f, hang * 0.56f) / EmblemSize);
            canvas.DrawPath(emblem, sign);
            canvas.Restore();
        }

        using var plate = SKPath.ParseSvgPathData($"M0 {height}V{Corner}Q0 0 {Corner} 0H{width - Corner}Q{width} 0 {width} {Corner}V{height}Z");
        using var light = painter.Paint(Color.White);
        using var gradient = SKShader.CreateLinearGradient(default, new(0, height), [Skia(colour.Base.Mix(Color.White, 0.1f)), Skia(colour.Base)],
            SKShaderTileMode.Clamp);
        light.Shader = gradient;
        canvas.DrawPath(plate, light);
        canvas.DrawPath(plate, ink);

        static SKColor Skia(Color color) => (SKColor)new SKColorF(color.R, color.G, color.B);
    }
}
