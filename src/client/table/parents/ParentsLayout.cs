/*
 * Builds the scene in which the two parents hang, and refills the parts of it that depend on the
 * game. AddParents comes first: it makes both sides, the workers' panel and the close button, and
 * hands them to a ParentController. Later ParentSide.Fill empties its gift area and calls
 * AddMamaGifts or AddPapaGifts, then keeps the plates it gets back and marks them by index. The
 * controller calls FillSpecialWorkers where the game has that option. AddGift and NameOf give a
 * gift its picture and its words, so a new kind of action needs a case in both.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

public static class ParentsLayout
{
    /// <summary>
    /// Side is the distance of a portrait's centre from its own edge of the canvas, which makes the
    /// two sides mirror each other. Fixed is the strip at the left of a papa's sheet that holds his
    /// coins.
    /// </summary>
    const float Side = 266, PortraitY = 159, Width = 340, Height = 112, Fixed = 86;

    public static ParentController AddParents(this IElement parent)
    {
        var root = parent.AddCanvas("Parents");
        root.Add(new KeyboardPanel { Open = true });
        var workers = root.AddPanel("Special workers").CentredAt(Sizes.Canvas.X / 2, 146, 226, 244);
        return root.Add(new ParentController
        {
            Mama = root.AddSide("Mama", Side, switchX: 112),
            Papa = root.AddSide("Papa", Sizes.Canvas.X - Side, switchX: Sizes.Canvas.X - 112),
            Workers = workers.AddRise(),
            CloseButton = root.AddGoldPill("Close", Term("Generic/Close")).CentredAt(820, 491, 100, 32).Hidden(),
        });
    }

    /// <summary>What a mama brings, in a row with the names below. There is nothing to choose.</summary>
    internal static IReadOnlyList<Choosable> AddMamaGifts(this SceneObject area, List<QLNActionBase> gifts, bool own)
    {
        const float pitch = 92, size = 48;
        // A rival's mama hangs beside the players' panels.
        var (left, width) = own ? (0, Width) : (86, 288);
        // The sheet's centre lies at 170 for an own mama and at 86 + 144 = 230 for a rival's. The
        // rest is placed relative to the sheet and moves with it.
        var sheet = area.AddGiftSheet().At(left, 0, width, Height);
        sheet.AddText("Caption", Term(own ? "Parents/BringsYou" : "Parents/Brings"), Lettering.Caption, Palette.TextSoft).At(0, 10, width, 16);
        // Centres the columns as one group. Two cards and a point make three columns, so x = (340
        // - 276) / 2 = 32, the pictures are centred on 78, 170 and 262, and the name of the cards
        // spans 32 to 216.
        var x = (width - pitch * gifts.Sum(Count)) / 2;
        foreach (var gift in gifts)
        {
            for (var i = 0; i < Count(gift); i++)
                sheet.AddGift(gift, size).CentredAt(x + pitch * (i + 0.5f), 56, size, size);
            sheet.AddText("Name", NameOf(gift), Lettering.Caption).At(x, 86, pitch * Count(gift), 16).OneLine().Fitted();
            x += pitch * Count(gift);
        }
        // With no plates, ParentSide has nothing to mark or to make clickable.
        return [];

        // AddGift draws a single card whatever the amount, so a draw of two has to take two
        // columns. The sum, the loop and the width of the name must all use this same count.
        static int Count(QLNActionBase gift) => gift is DrawAction draw ? draw.Amount : 1;
    }

    /// <summary>A papa's coins, if he has any, and the plates of the two gifts of which one is taken.</summary>
    internal static IReadOnlyList<Choosable> AddPapaGifts(this SceneObject area, List<QLNActionBase> gifts, bool own)
    {
        var sheet = area.AddGiftSheet();
        // Counts only coins given outright. Those that can be chosen sit inside the
        // SelectActionAction, where OfType doesn't look.
        var coins = gifts.OfType<EarnLiraAction>().Sum(gift => gift.Amount);
        var left = coins > 0 ? Fixed : 0;
        if (coins > 0)
        {
            sheet.AddText("Caption", Term("Parents/Gives"), Lettering.Caption, Palette.TextSoft).At(0, 10, Fixed, 16);
            sheet.AddCoin("Coins", coins, 42).CentredAt(Fixed / 2, 60, 42, 42);
            sheet.AddShape("Line", Palette.Line).At(Fixed, 16, 1.2f, Height - 32);
        }
        var caption = (coins > 0, own) switch
        {
            (true, true)   => "Parents/Choice",
            (true, false)  => "Parents/AChoice",
            (false, true)  => "Parents/GivesChoice",
            (false, false) => "Parents/GivesAChoice",
        };
        sheet.AddText("Choice", Term(caption), Lettering.Caption, Palette.TextSoft).At(left, 8, Width - left, 16);

        // Single throws unless the papa has exactly one choice. The order of this list matters: a
        // plate's index is sent as the answer, and ParentController takes 0 for the other gift and
        // 1 for the lira.
        var choices = gifts.OfType<SelectActionAction>().Single().ActionsToSelectFrom;
        Words note = choices[0] switch
        {
            BuildSpecificStructureAction built => Term(built.StructureType + "_Info"),
            TrainWorkerAction => Term("Parents/WorkerInfo"),
            _ => default,
        };
        // Explains the first gift only, and only where it is a structure or a worker. The pill
        // hangs below the sheet, at 112 + 6 = 118, but belongs to the same area, so the next Fill
        // clears it too.
        if (!note.IsEmpty)
        {
            var pill = area.AddShape("Info", Palette.Prompt).At(0, Height + 6, Width, 32);
            pill.Radius = Radius.Sheet;
            pill.AddText("Text", note, Lettering.GiftText, Palette.TextOnDark).Fill(12, 1, 12, 1).Fitted().Balanced = true;
        }
        return [.. choices.Select((gift, i) =>
        {
            // Two plates of 109 with a gap of 12 make 230, centred in what the coins leave free.
            // With coins they start at 98 and 219, without them at 55 and 176.
            var plate = sheet.AddChoicePlate($"Gift {i}").At((left + Width - 230) / 2 + 121 * i, 31, 109, 70);
            var size = gift is EarnLiraAction ? 38 : 44;
            plate.Content.AddGift(gift, size).CentredAt(0, 27, size, size, from: 0.5f);
            plate.Content.AddText("Name", NameOf(gift), Lettering.Button).At(3, 51, 103, 16).OneLine().Fitted();
            return plate;
        })];
    }

    internal static void FillSpecialWorkers(this SceneObject sheet, Game game, Player player)
    {
        const float top = 28;
        // The panel outlives each opening, so without this a second filling would lie on top of
        // the first.
        sheet.DestroyAllChildren();
        sheet.AddText("Title", Term("Parents/SpecialWorkers"), Lettering.Button).At(0, 8, sheet.Width, 18);
        var replaced = game.InnkeeperOverride && game.GamePhase == GamePhase.StartPhase;
        // Shares the panel between two rows. At a height of 244 each gets (244 - 28 - 4) / 2 =
        // 106, or 92 when 32 are kept at the bottom for the note about the replaced worker.
        var height = (sheet.Height - top - (replaced ? 32 : 4)) / 2;
        foreach (var (i, type) in game.SpecialWorkerTypes.Index())
        {
            var row = sheet.Add(type.ToString()).At(0, top + i * height, sheet.Width, height);
            TemplateHolder.GetWorker(new() { Owner = player.Id, WorkerType = type }).StandOn(row, 28, 66, scale: 0.85f);
            row.AddText("Name", Term("WorkerTypes/" + type), Lettering.PanelName).At(68, 4, 86, 16).OneLine(Align.Start);
            var text = row.AddText("Description", Term($"WorkerTypes/{type}Description"), Lettering.GiftText).Fill(68, 21, 6, 0).Fitted();
            (text.Align, text.AlignDown, text.Balanced) = (Align.Start, Align.Start, true);
            // The player's flags are read with the index of the game's worker types, so both must
            // keep the same order.
            if (player.SpecialWorkers[i])
                row.AddText("Owned", Term("Parents/Trained"), Lettering.Label, Palette.Gain).At(-78, 4, 70, 16, from: 1).OneLine(Align.End);
        }
        if (replaced)
            sheet.AddText("Replaced", Term("InnkeeperNotAllowed"), Lettering.GiftText, Palette.TextSoft)
                .At(8, -32, sheet.Width - 16, 28, fromDown: 1).Fitted();
    }

    static ParentSide AddSide(this SceneObject root, string name, float x, float switchX)
    {
        var side = root.Add(name).Fill();
        side.AddImage("Cord", "parents/cord").CentredAt(x, 50, 90, 38);
        var role = side.AddText("Role", default, Lettering.ParentName, Palette.WoodDeep).CentredAt(x, 18, 180, 18).OneLine();
        var portrait = side.AddImage("Portrait").CentredAt(x, PortraitY, 190, 206);
        var ribbon = side.AddImage("Ribbon", "parents/ribbon").CentredAt(x, 256, 182, 30);

        // Starts hidden, since it is of use only while there is another candidate.
        // ParentController shows it for the choice and ParentSide.Close hides it again.
        var other = side.AddShape("Switch", Color.Clear).CentredAt(switchX, PortraitY + 40, 62, 67);
        var small = other.AddImage("Portrait").Fill();
        var sign = other.AddShape("Sign", Palette.Gold).CentredAt(-8, -8, 22, 22, from: 1, fromDown: 1);
        (sign.Ellipse, sign.Shadows) = (true, Shadows.Button);
        sign.AddIcon("Icon", "shuffle").Fill(4.5f);
        other.AddText("Label", Term("Parents/Other"), Lettering.Place, Palette.WoodDeep).CentredAt(0, 14, 90, 14, from: 0.5f, fromDown: 1);
        other.Object.Add<FocusRing>();

        return side.Add(new ParentSide
        {
            Labels = (role, ribbon.AddText("Name", default, Lettering.Question).Fill()),
            Portraits = (portrait, small),
            Switch = other.Object.Add(new Button { Target = small }).Hidden(),
            Ribbon = ribbon.Object.Add(new qvPanelTweener { Fades = true })
                .State("Enter", o => o.Scaled(1), Times.Medium).State("Exit", o => o.Scaled(0.5f), Times.Medium).BeginAt("Exit"),
            Gifts = side.Add("Gifts").At(x - Width / 2, 282, Width, Height).AddRise(),
            Panel = side.AddRise(),
        });
    }

    static Shape AddGiftSheet(this SceneObject area) => area.AddPanel("Sheet").Fill().With(sheet => sheet.Radius = 12);

    static Image AddGift(this IElement parent, QLNActionBase gift, float size) => gift switch
    {
        DrawAction draw => parent.AddImage("Card", Icons.Of(draw.CardType)),
        EarnLiraAction coins => parent.AddCoin("Coins", coins.Amount, size),
        EarnScoreAction points => parent.AddRosette("Points", points.Amount, size),
        BuildSpecificStructureAction built => parent.AddImage("Building", Icons.Of(built.StructureType)),
        _ => parent.AddIcon("Worker", "worker"),
    };

    /// <summary>
    /// The case for a single card must stay ahead of the general draw, which matches any amount.
    /// </summary>
    static Words NameOf(QLNActionBase gift) => gift switch
    {
        DrawAction { Amount: 1 } draw => Term("CardTypes/" + draw.CardType),
        DrawAction draw => Term($"Parents/Two{draw.CardType}"),
        EarnLiraAction coins => Term($"Icons/{coins.Amount}L"),
        EarnScoreAction => Term("Parents/OnePoint"),
        BuildSpecificStructureAction built => Term(built.StructureType + "_Title"),
        _ => Term("WorkerTypes/Normal"),
    };
}
