using System.Globalization;
using korvo.BaseLogic;
using Vineyard.Client.Menus;

namespace Vineyard.Client.Online;

/// <summary>One game of the list: its clock, and the buttons that fit its state.</summary>
public sealed partial class RunningGame(GameEntry entry) : Component
{
    /// <summary>Null where no time runs.</summary>
    public required (Text Time, Image Sign)? Clock { private get; init; }
    /// <summary>Stands before the time that is left.</summary>
    public Words ClockTitle { private get; set; }
    public required SceneObject Bookmark { private get; init; }
    /// <summary>One stands in the other's place when a rival is out of time.</summary>
    public required (Button Surrender, Button Victory)? Ways { private get; init; }

    CompactGame Game => entry.Game;
    static OnlinePlayManager List => OnlinePlayManager.Instance;

    /// <summary>The hours go on beyond a day: "26:05:03".</summary>
    public static string TimeLeft(TimeSpan left) =>
        string.Create(CultureInfo.InvariantCulture, $"{(long)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");

    public void Clicked()
    {
        if (entry.Invite || Game.GameType == GameType.Tutorial)
            return;
        _ = MenuManager.Instance.ReloadGame(Game.Id, entry.Saved != null, entry.Saved?.File ?? "");
    }

    /// <summary>The gamepad's B stands for the lower pill, and always asks: elsewhere it leads back. Escape leaves the page, as it does everywhere.</summary>
    public void DoB()
    {
        if (!Stage.Input.PadActive)
            MenuManager.Instance.Back();
        else if (entry.Invite)
            Question.Init(Term("Running/RejectQuestion"), yes: () => _ = RejectInvite(), careful: true);
        else if (Ways is not var (surrender, victory))
            return;
        else if (entry.Saved == null && entry.IsOver(OnlinePlayManager.User))
            Question.Init(Term("Running/ArchiveQuestion"), yes: () => _ = Archive(), careful: true);
        else
            (victory.Live ? victory : surrender).Click();
    }

    protected override void Wake() => Tick();

    protected override void Tick()
    {
        Bookmark.Active = List.Focus == Game.Id && !entry.Invite && !entry.InTournament;
        var user = OnlinePlayManager.User;
        if (Clock is not var (time, sign) || entry.DueTime(user) - OnlinePlayManager.Server?.Time is not { } left)
            return;

        var late = left < TimeSpan.Zero;
        var colour = late ? Palette.Error : entry.WaitsFor(user) ? Palette.Text : Palette.TextSoft;
        var clock = Words.Join(" ", ClockTitle, Literal(TimeLeft(left)));
        time.Words = late ? Term("Menu/Out of Time") : clock;
        time.Color = colour;
        sign.Picture = Icons.Picture("clock", colour);
        if (Ways is not var (surrender, victory))
            return;
        victory.Object.Active = late && Game.CurrentPlayers is [var rival] && rival != user && !entry.IsComputer(rival);
        surrender.Object.Active = !victory.Object.Active;
    }
}
