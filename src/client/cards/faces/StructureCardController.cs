using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Cards;

/// <summary>A structure. One that stands in an estate shows the worker on it; one that is offered shows what it costs now.</summary>
public sealed partial class StructureCardController : Card
{
    static readonly CardColour Colour = CardColour.Structure;
    const float Foot = 177;

    /// <summary>What a worker or the end of the year brings, as icons: "order", or "coin 3" and "points 1" with their numbers.</summary>
    static readonly Dictionary<SpecificCardType, string[]> Gains = new()
    {
        [T_WinePress]    = ["star"],
        [T_WineCave]     = ["order"],
        [T_Cask]         = ["order"],
        [T_WineBar]      = ["points 2"],
        [T_Shop]         = ["star"],
        [T_TradingPost]  = ["star"],
        [T_School]       = ["coin 1"],
        [T_Ristorante]   = ["coin 3", "points 3"],
        [T_GuestHouse]   = ["points 2"],
        [T_Cafe]         = ["coin 3", "points 1"],
        [T_LabelFactory] = ["points 2"],
        [T_Mixer]        = ["points 1"],

        [T_Distiller]    = ["grape-any", "age"],
        [T_Storehouse]   = ["wine-any", "age"],
        [T_Statue]       = ["points 1"],
        [T_Dock]         = ["order"],
        [T_Silo]         = ["vine"],
    };

    int discount;
    bool notEnoughLira;

    /// <param name="space">Where it stands in an estate, if it does.</param>
    public StructureCardController(SpecificCardType id, IStructureSpace? space = null) : base(id) => (Space, Worker) = (space, space?.Worker);

    /// <summary>Where it stands in an estate, if it does.</summary>
    public IStructureSpace? Space { get; }
    /// <summary>The worker that is seen on it.</summary>
    public Worker? Worker { get; private set; }
    /// <summary>For the plan: name, picture and spot, at <see cref="FieldArt.SmallStructure"/>. Its text is read in the zoom.</summary>
    public bool Small { get; init; }

    /// <summary>Shows a lower price, and the full one struck out. A card that can't be built now shows only discounts that are no gift.</summary>
    public void SetDiscount(int lira, bool placeable)
    {
        discount = placeable || lira < 9 ? lira : 0;
        Redraw();
    }

    /// <summary>Marks the price as too high for the player.</summary>
    public void SetNotEnoughLira(bool show)
    {
        notEnoughLira = show;
        Redraw();
    }

    /// <summary>When a structure works: the term for that, and its icon.</summary>
    public static (string Term, string Icon) KindOf(SpecificCardType structure) => structure switch
    {
        < T_Aqueduct  => ("Cards/WithWorker", "worker"),
        < T_Distiller => ("Cards/Always", "lasting"),
        _             => ("Cards/EveryYear", "yearly"),
    };

    protected override void Draw(SceneObject face)
    {
        var (kind, icon) = KindOf(SpecificType);
        if (Small)
        {
            DrawSmall(face, icon);
            return;
        }
        face.AddPaper(Colour, TemplateHolder.GetCardSprite(SpecificType));
        face.AddTitle(Colour, SpecificType + "_Title", left: 37);
        AddPrice(face, ShownGame.Find<StructureCard>(SpecificType)!.Cost);

        var heading = face.AddRow("Kind", 4).At(0, 117, Sizes.Card.X, 15);
        heading.Align = Align.Middle;
        heading.AddIcon("Icon", icon).Sized(13.5f, 13.5f);
        heading.AddText("Label", Term(kind), Lettering.StructureKind, Palette.ClayDeep).With(text => text.Sized(text.PreferredSize.X, 14));

        var gains = Gains.GetValueOrDefault(SpecificType, []);
        face.Add("Rules").At(12, 132, 116, gains.Length > 0 ? 34 : 54).AddRules(Localization.Translate(SpecificType + "_Text"));

        var row = face.AddRow("Gains", 5).CentredAt(Sizes.Card.X / 2, Foot, 116, 20);
        row.Align = Align.Middle;
        if (icon == "worker")
            AddPad(row, workerScale: 0.32f);
        foreach (var gain in gains)
            AddGain(row, gain, Worker == null ? 19 : 12);
    }

    void DrawSmall(SceneObject face, string icon)
    {
        var row = face.AddSmallStructure(SpecificType).Fill().AddRow("Kind", 0).CentredAt(0, -17, 60, 20, from: 0.5f, fromDown: 1);
        row.Align = Align.Middle;
        if (icon == "worker")
            AddPad(row, workerScale: 0.5f);
        else
            row.AddIcon("Icon", icon).Sized(20, 20);
    }

    void AddPrice(SceneObject face, int cost)
    {
        var price = face.AddCoin(discount > 0 ? "Discounted price" : "Price", Math.Max(cost - discount, 0), 27).CentredAt(18.5f, 18, 27, 27);
        if (discount > 0)
            face.AddOldPrice(cost).CentredAt(Sizes.Card.X - 18, 40, 19, 19);
        if (!notEnoughLira)
            return;
        var mark = price.AddShape("Not enough lira", Color.Clear).Fill(-1);
        (mark.Ellipse, mark.Line, mark.LineWidth) = (true, Palette.Error, 2.4f);
    }

    /// <summary>Where a worker is placed: pale on a card that stands in no estate.</summary>
    void AddPad(Stack row, float workerScale)
    {
        var open = Small && Usable;
        var pad = row.AddShape("Slot", Space == null || open ? Palette.FreeSlot : Palette.ClayLight.Mix(Color.White, 0.5f)).Sized(34, 14.4f);
        pad.Ellipse = true;
        (pad.Line, pad.LineWidth, pad.Shadows) = open ? (Palette.Usable, Stroke.Usable, Shadows.GlowUsable) : (Palette.Clay, 1.3f, Shadows.None);
        slot = pad.Object.Add("Spot").At(17, 10, 0, 0).Add(new Standing(workerScale));
        slot.Show(Worker);
    }

    static void AddGain(Stack row, string gain, float size)
    {
        var (name, number) = gain.Split(' ') is [var thing, var amount] ? (thing, amount[0] - '0') : (gain, 0);
        _ = name switch
        {
            "coin"   => row.AddCoin("Gain", number, size),
            "points" => row.AddRosette("Gain", number, size + 3),
            _        => row.AddIcon("Gain", name).Sized(size, size),
        };
    }
}
