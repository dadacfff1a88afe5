namespace Vineyard.Client.Look;

/// <summary>What stands in place of a list that is waiting, empty, unanswered or without a server.</summary>
public static class Notices
{
    /// <summary>For the middle of a sheet. It is hidden until it has something to say.</summary>
    public static Notice AddNotice(this IElement sheet, string name = "Notice") => Build(sheet.Object.Add(name));

    /// <summary>On a sheet of its own, in the middle of its parent.</summary>
    public static Notice AddNoticeSheet(this IElement parent, string name = "Notice") => Build(parent.AddSheet(name).Object);

    /// <summary>The small sun that turns while something is on its way.</summary>
    public static Image AddWaiting(this IElement parent, string name = "Waiting") =>
        parent.AddImage(name, "menus/waiting").Sized(58, 58).With(sun => sun.Object.Add<TurnsInSteps>());

    static Notice Build(SceneObject root) => root.Centred(360, 236).Hidden().Add(new Notice
    {
        Wheel = root.AddWaiting().CentredAt(0, 96, 58, 58, from: 0.5f).Object,
        Picture = root.AddImage("Picture").At(-80, 20, 160, 110, from: 0.5f),
        Sentence = root.AddText("Sentence", default, Lettering.Body).At(20, 134, 320, 38).With(text => (text.AlignDown, text.Balanced) = (Align.Start, true)),
        More = root.AddText("More", default, Lettering.Paragraph, Palette.TextSoft).At(20, 172, 320, 30),
        Again = root.AddFlatPill("Again", Term("Generic/TryAgain"), "reload").CentredAt(0, 196, 120, Sizes.Button, from: 0.5f),
    });

    sealed class TurnsInSteps : Component
    {
        protected override void Tick() => Object.Angle = -30 * (float)(Math.Floor(Stage.Clock.Time * 12) % 12);
    }
}

public sealed class Notice : Component
{
    Action? retry;

    public required SceneObject Wheel { private get; init; }
    public required Image Picture { private get; init; }
    public required Text Sentence { private get; init; }
    public required Text More { private get; init; }
    public required Button Again { private get; init; }

    public void Waiting(Words what) => Show(null, what);
    public void Empty(Words what) => Show("empty", what);
    /// <param name="tryAgain">Only where the list can be loaded again.</param>
    public void NoAnswer(Words why, Action? tryAgain = null) => Show("no-answer", why, tryAgain: tryAgain);
    public void NoServer() => Show("no-server", Term("Errors/NoServer"), Term("Errors/NoServerInfo"));
    public void Hide() => Object.Active = false;

    protected override void Wake() => Again.Clicked += () => retry?.Invoke();

    void Show(string? state, Words sentence, Words more = default, Action? tryAgain = null)
    {
        Wheel.Active = state == null;
        Picture.Object.Active = state != null;
        Again.Object.Active = tryAgain != null;
        if (state != null)
            Picture.Picture = Pictures.Get("menus/state-" + state);
        Sentence.Words = sentence;
        More.Words = more;
        retry = tryAgain;
        Object.Active = true;
    }
}
