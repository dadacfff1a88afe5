using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>A part of a row that is as wide as its words: it adds itself to the row.</summary>
public delegate void Piece(SceneObject row);

/// <summary>What a tag says: why not, what is wrong, in your favour, a plain fact, why less.</summary>
public enum Tone { Shut, Bad, Good, Note, Say }

/// <summary>What the head, the deal and the tags of a decision are put together from.</summary>
public static class Pieces
{
    const float TagHeight = 18, ThingSize = 32;

    /// <summary>A row whose middle stands at a height. It begins, is centred or ends at x.</summary>
    public static SceneObject AddPieces(this IElement parent, string name, float x, float y, Align align, float gap, params IEnumerable<Piece?> pieces)
    {
        const float width = 600, height = 60;
        var row = parent.AddRow(name, gap);
        (row.Align, row.Sizes, row.Object.Pivot) = (align, true, new((int)align / 2f, 0.5f));
        row.At(x - width * (int)align / 2, y - height / 2, width, height);
        foreach (var piece in pieces)
            piece?.Invoke(row.Object);
        return row.Object;
    }

    /// <summary>Where a row is too long, a sentence takes two lines, and then all gets smaller.</summary>
    public static void FitInto(this SceneObject row, float room) => row.InEachLanguage(_ =>
    {
        var (stack, texts) = (row.Get<Stack>()!, row.AllBelow<Text>(includeInactive: true).ToList());
        texts.ForEach(Join);
        if (stack.PreferredSize.X > room)
            foreach (var text in texts.Where(text => text.PreferredSize.X > room / 2))
                Break(text, text.PreferredSize.X * 0.6f);
        row.Scale = Math.Min(1, room / stack.PreferredSize.X);
    });

    /// <summary>A tag with its middle at a place. It is about as wide as what it lies on at most.</summary>
    public static SceneObject AddChip(this IElement parent, Words words, Tone tone, float x, float y, string? icon = null) =>
        parent.AddPieces("Why", x, y, Align.Middle, 0, Tag(words, tone, icon, parent.Object.Width + 2));

    public static Piece PlayerThing(Player player) => Beside(5,
        row => row.AddFace("Face", player.ImageUrl, ShownGame.ColourOf(player.Id), 32)
            .AddSeal("Seat", ShownGame.ColourOf(player.Id)).CentredAt(4, 27, 14, 14),
        row => row.Add("Name").Sized(90, 20).AddLine("Name", Literal(player.Name), Lettering.PlateName, 0, 10, 90));

    /// <param name="icon">In place of the lock or the alert that go with the tone; "" for none.</param>
    /// <param name="widest">Longer words take two lines.</param>
    public static Piece Tag(Words words, Tone tone, string? icon = null, float widest = float.PositiveInfinity) => row =>
    {
        var (fill, ink, sign) = tone switch
        {
            Tone.Shut => (Palette.Ink2,    Palette.Paper, icon ?? "lock"),
            Tone.Bad  => (Palette.Refusal,   Palette.Paper, icon ?? "alert"),
            Tone.Good => (Palette.Gain, Palette.Paper, icon ?? ""),
            Tone.Note => (Palette.Paper,   Palette.Ink,   icon ?? ""),
            _         => (Palette.Ink,     Palette.Paper, icon ?? ""),
        };
        var tag = row.AddBox("Tag", fill, line: tone == Tone.Note ? Palette.Line : null).Object;
        tag.Add(new Stack { Spacing = 3, AlignDown = Align.Middle, Sizes = true, MarginLeft = sign == "" ? 8 : 5, MarginRight = 8 });
        tag.Add(new LayoutElement { PreferredHeight = TagHeight });
        var size = tone == Tone.Note && sign != "confirm" ? 14 : 10.5f;
        if (sign != "")
            tag.Add("Sign").Sized(13, 13).AddIcon("Icon", sign, sign == "confirm" && tone == Tone.Note ? Palette.Gain : ink)
            .Centred(size, size);
        var text = tag.AddText("Words", words, Lettering.PlateTag, ink);
        var room = widest - (sign == "" ? 16 : 29);
        text.Wraps = false;
        if (float.IsFinite(room))
            text.InEachLanguage(_ =>
            {
                Join(text);
                if (text.PreferredSize.X > room)
                    Break(text, room);
            });
    };

    public static Piece Said(Words words, Letters? letters = null, Color? color = null) =>
        row => row.AddText("Words", words, letters ?? Lettering.Button, color).Wraps = false;

    /// <summary>The small word that tells what the things after it are: "You give".</summary>
    public static Piece Label(Words words) => Said(words, Lettering.PlateLabel, Palette.TextSoft);

    /// <summary>"1 of 2", green and with a tick when that is enough.</summary>
    public static Piece Count(int chosen, int of, bool complete, bool upTo = false) => row =>
    {
        row.AddText("Count", Term(upTo ? "Decision/UpTo" : "Generic/Count", chosen, of), Lettering.CountMedium, complete ? Palette.Gain : Palette.TextSoft)
            .Wraps = false;
        if (complete)
            row.AddIcon("Complete", "confirm", Palette.Gain).Sized(14, 14);
    };

    /// <summary>A picture with its name, and a remark below that.</summary>
    public static Piece Thing(Piece picture, Words name, Words remark = default) => Beside(5, picture, name.IsEmpty ? null : Below(0,
        Said(name, Lettering.PlateName), remark.IsEmpty ? null : Said(remark, Lettering.PlateRemark, Palette.TextSoft)));

    public static Piece Beside(float gap, params IEnumerable<Piece?> pieces) => row => Group(row.AddRow("Beside", gap), pieces);

    public static Piece Below(float gap, params IEnumerable<Piece?> pieces) => row =>
        Group(row.AddColumn("Below", gap).With(column => column.Align = Align.Start), pieces);

    public static Piece Icon(string icon, float size = 30) => row => row.AddIcon("Icon", icon).Sized(size, size);
    public static Piece Art(string picture, float width, float height) => row => row.AddImage("Art", picture).Sized(width, height).Fit = PictureFit.Cover;
    public static Piece Coin(int coins, float size = ThingSize) => row => row.AddCoin("Coin", coins, size);
    public static Piece Points(int points, float size = 34) => row => row.AddRosette("Points", points, size);
    public static Piece Bead(string kind, int value, float size = 28) => row => row.AddBead("Bead", kind, value, size);

    /// <summary>A card by its kind and its name.</summary>
    public static Piece CardThing(SpecificCardType card, bool named = true, Words remark = default)
    {
        var kind = ShownGame.Find<CardRecord>(card)!.CardType;
        return Thing(Icon(Icons.NameOf(kind)), !named ? default : Term(kind == CardType.OrderCard ? "Cards/WineOrder" : card + "_Title"), remark);
    }

    public static Piece StructureThing(SpecificCardType structure) => Thing(Art("cards/" + structure, 44, 29), Term(structure + "_Title"));

    /// <summary>Coins, points and income that come in.</summary>
    /// <param name="source">What gives a single point, if that is known.</param>
    public static IEnumerable<Piece> Gains(Purse purse, Words source = default)
    {
        if (purse.Coins > 0)
            yield return CoinsThing(purse.Coins);
        if (purse.Points == 1)
            yield return Thing(Points(1), Term("Panel/Point"), source);
        if (purse.Points > 1)
            yield return Thing(Points(purse.Points), Term("Panel/Points"));
        if (purse.Income > 0)
            yield return Thing(Icon("income", 28), Literal($"+{purse.Income}"), purse.Coins > 0 ? default : Term("Cards/OrderIncome"));
    }

    public static Piece CoinsThing(int coins, Words remark = default) => Thing(Coin(coins), Term(coins == 1 ? "Panel/Coin" : "Panel/Coins"), remark);

    public static IEnumerable<Piece> Missing(int count) => Enumerable.Repeat(Open(), Math.Max(0, count));

    /// <summary>What is still missing: a dashed question mark.</summary>
    public static Piece Open(float size = 26) => row =>
    {
        var ring = row.AddBox("Open", Color.Clear, line: Palette.Ink3, lineWidth: 1.4f).Sized(size, size);
        ring.Dashes = Sketch.OpenDashes;
        ring.AddText("Mark", Literal("?"), Lettering.Subheading, Palette.Ink3).Fill();
    };

    /// <summary>Gives a text several lines. A tag grows with them.</summary>
    static void Break(Text text, float width)
    {
        (text.Wraps, text.Balanced, text.LineHeight) = (true, true, 1.1f);
        var lines = text.Measure(width);
        var place = text.Object.GetOrAdd<LayoutElement>();
        (place.PreferredWidth, place.PreferredHeight) = (lines.X + 1, lines.Y);
        if (text.Object.Parent!.Get<LayoutElement>() is { } tag)
            tag.PreferredHeight = lines.Y + 5;
        if (text.Object.Parent.Get<Stack>() is { Down: true } column)
            text.Align = column.Align;
    }

    /// <summary>Takes back what <see cref="Break"/> did, as the words may have changed.</summary>
    static void Join(Text text)
    {
        if (!text.Wraps || text.Object.Get<LayoutElement>() is not { } place)
            return;
        (text.Wraps, place.PreferredWidth, place.PreferredHeight) = (false, null, null);
        if (text.Object.Parent!.Get<LayoutElement>() is { } tag)
            tag.PreferredHeight = TagHeight;
    }

    static void Group(Stack group, IEnumerable<Piece?> pieces)
    {
        group.Sizes = true;
        foreach (var piece in pieces)
            piece?.Invoke(group.Object);
    }
}
