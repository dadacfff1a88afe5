namespace Vineyard.Client.Look;

/// <summary>The frame of a place of the menu: a signpost at the left whose signs are the tabs, a keeper at its foot, paper at the right.</summary>
public static class Signposts
{
    /// <summary>The paper's columns: one wide, or a main and a side column.</summary>
    public const float Left = 200, Top = 20, Foot = 70, Wide = 756, Main = 492, Side = 252, Gap = 12;
    public const float Right = 977.8f - Left - Wide, SideLeft = Left + Main + Gap;

    /// <summary>As wide as the design and as high as the window, in its middle.</summary>
    public static SceneObject AddDesk(this IElement parent)
    {
        var desk = parent.Object.Add("Desk");
        desk.AnchorMin = new(0.5f, 0);
        desk.AnchorMax = new(0.5f, 1);
        desk.SizeDelta = new(Sizes.Canvas.X, 0);
        return desk;
    }

    /// <summary>Fills the wide column of a desk.</summary>
    public static T InWideColumn<T>(this T element, float top = Top, float foot = Foot) where T : IElement => element.Fill(Left, top, Right, foot);

    /// <param name="below">Room that stays free at the column's foot.</param>
    public static T InMainColumn<T>(this T element, float top = Top, float below = 0) where T : IElement =>
        element.Fill(Left, top, Right + Side + Gap, Foot + below);

    /// <inheritdoc cref="InMainColumn"/>
    public static T InSideColumn<T>(this T element, float top = Top, float below = 0) where T : IElement => element.Fill(SideLeft, top, Right, Foot + below);

    /// <summary>At the upper left of a sheet.</summary>
    public static Text AddHeading(this Shape sheet, Words words, float width = 220) =>
        sheet.AddText("Title", words, Lettering.Heading).At(16, 11, width, 24).OneLine(Align.Start);

    /// <param name="keeper">"running", "lobbies", "messages", "profile", "learn", "tournament" or "shop".</param>
    /// <param name="titleRoom">Where nothing else stands beside it, a long title may reach out over the paper.</param>
    public static Signpost AddSignpost(this IElement desk, Words title, string keeper, float titleRoom = 172)
    {
        var root = desk.Object.Add("Signpost").Fill(0, 0, Sizes.Canvas.X - Left, 0);
        root.AddHeadline("Title", title, 30).Fitted(18).With(line => line.Wraps = false)
            .InEachLanguage(line => line.At(14, 12, Math.Clamp(line.PreferredSize.X + 1, 172, titleRoom), 50));
        root.AddImage("Post", "menus/signpost").Fill(24, 62, Left - 44, Sizes.MenuBar - 10).Fit = PictureFit.Stretch;
        root.AddKeeper(keeper, 19);
        return root.Add<Signpost>();
    }

    /// <summary>Stands behind the bar.</summary>
    public static Image AddKeeper(this IElement desk, string keeper, float x) =>
        desk.AddImage("Keeper", "menus/keeper-" + keeper).At(x, -Sizes.MenuBar - 153, 180, 156, fromDown: 1);

    /// <summary>The red disc with the number of what is new.</summary>
    public static Notification AddBadge(this IElement parent, string name)
    {
        var disc = parent.AddShape(name, Palette.Red).Sized(15, 15).Hidden();
        disc.Radius = Radius.Pill;
        disc.Line = Palette.Ink;
        disc.LineWidth = 1.4f;
        disc.CatchesPointer = false;
        var number = disc.AddText("Number", default, Lettering.Badge, Palette.TextOnDark).Fill(-4).With(text => text.Wraps = false);
        return disc.Object.Add(new Notification(number));
    }
}

/// <summary>Holds signs, of which one is open.</summary>
public sealed class Signpost : Component
{
    readonly ToggleGroup group = new();
    int signs;

    public Sign AddSign(string name, Words words, string icon)
    {
        var root = Object.AddShape(name, Color.Clear).At(12, 78 + 48 * signs++, 180, 42);
        var board = root.AddImage("Board", "menus/sign").At(0, 0, 172, 42);
        var content = board.Object.Add("Content").Fill();
        var disc = content.AddDisc("Disc", Palette.Paper, Palette.Ink, Stroke.Ink).CentredAt(22, 21, 26, 26);
        disc.AddIcon("Icon", icon).Centred(16.6f, 16.6f);
        content.AddText("Label", words, Lettering.Sign).Fill(40, 0, 16, 0).OneLine(Align.Start);
        content.AddText("Note", default, Lettering.SignNote).At(40, 22, 120, 14).OneLine(Align.Start);
        var count = content.AddText("Count", default, Lettering.Count).OneLine(Align.End).At(112, 0, 40, 42);
        root.Object.Add(new FocusRing(board.Object) { Radius = Radius.Place });
        return root.Object.Add(new Sign(board, content, count, content.AddBadge("Waiting").CentredAt(149, 21, 15, 15)) { Group = group });
    }
}

/// <summary>A tab on a signpost. The open one is gold and stands further out.</summary>
public sealed class Sign : Toggle
{
    readonly Image board;
    readonly SceneObject content;
    readonly Text count;
    readonly Notification waiting;
    (WidgetState, bool)? shown;
    Tween? sliding;

    internal Sign(Image board, SceneObject content, Text count, Notification waiting) =>
        (this.board, this.content, this.count, this.waiting, Colors) = (board, content, count, waiting, StateColors.None);

    /// <summary>A small line below the name.</summary>
    public Words Note
    {
        get => content.Find<Text>("Note").Words;
        set
        {
            content.Find<Text>("Note").Words = value;
            content.Find("Label")!.Fill(40, 0, 16, value.IsEmpty ? 0 : 13);
        }
    }

    public Sign OnOpened(Action opened)
    {
        Changed += on =>
        {
            if (on)
                opened();
        };
        return this;
    }

    /// <summary>Reads "5/" and a red 2: five in all, of which two wait for the player.</summary>
    public void ShowCount(int all, int forThePlayer)
    {
        count.Words = all < 1 ? default : (Words)all + Literal(forThePlayer > 0 ? "/" : "");
        count.At(forThePlayer > 0 ? 101 : 112, 0, 40, 42);
        waiting.Counter = forThePlayer;
    }

    protected override void Tick()
    {
        base.Tick();
        if (shown == (State, On))
            return;
        var place = board.Object.AnchoredPosition with { X = board.Object.Width / 2 + (On ? 8 : State == WidgetState.Highlighted ? 3 : 0) };
        sliding?.Stop();
        sliding = Tween(shown == null ? 0 : Times.Hover).AnchoredPosition(board.Object, place);
        shown = (State, On);
        board.Picture = Pictures.Get(On ? "menus/sign-on" : "menus/sign");
        content.Faded(State == WidgetState.Disabled ? 0.4f : 1);
    }
}
