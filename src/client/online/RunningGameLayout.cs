/*
 * Builds the strip of one game from left to right: plaque, state and clock, players, then the
 * pills or the answers to an invitation. AddRunningGame lays the paper and AddGameRow fills it,
 * also for callers that bring their own row. The RunningGame component is made last, because it
 * needs the clock, pills and bookmark; handlers made earlier reach it through a captured variable.
 * What is fixed here is drawn once, while the component keeps the clock, the bookmark and the
 * choice between Surrender and Victory up to date.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;

namespace Vineyard.Client.Online;

/// <summary>The strip of a game: the year on a plaque, its state, its players, two pills.</summary>
static class RunningGameLayout
{
    public const float WordsLeft = 74;
    /// <summary>
    /// The columns follow from these: the lines get 185 - 74 - 2 = 109, and six players reach from
    /// 200 to 200 + 6 * 74 = 644.
    /// </summary>
    const float BookmarkLeft = 185, PlayersLeft = 200, PlayerPitch = 74, LineHeight = 19.5f;

    public static RunningGame AddRunningGame(this SceneObject place, GameEntry entry)
    {
        var strip = place.AddStrip("Strip").Fill();
        strip.Object.Add<DrawnOnce>();
        strip.ShowTone(entry.Invite ? Palette.ToneNews : Palette.Paper, waits: IsUrgent(entry));
        return strip.AddGameRow(entry);
    }

    public static void AddOlderGames(this SceneObject place)
    {
        var pill = place.AddPill("Older", Term("Running/Older"), "history").IconBesideWords().Centred(240, Sizes.Button);
        pill.Object.Add<ControllerSelectable>();
        pill.Clicked += () => _ = OnlinePlayManager.Instance.ShowOlderGames();
    }

    /// <summary>
    /// Invitations, saved games and ended games are ruled out before the turn is looked at. A saved
    /// game is therefore not urgent even on the player's own turn, and AddPills has to name it
    /// separately to give it the gold pill.
    /// </summary>
    public static bool IsUrgent(GameEntry entry) => entry is { Invite: false, Saved: null, Game.GameEnded: false } && entry.WaitsFor(OnlinePlayManager.User);

    static bool IsOver(GameEntry entry) => entry.IsOver(OnlinePlayManager.User);

    /// <summary>Puts a game on a strip, or on the lower half of a tournament's.</summary>
    public static RunningGame AddGameRow(this Shape row, GameEntry entry)
    {
        // The state is null when it is missing or of another type. The plaque then shows an icon
        // instead of the year, and options and scores stay away.
        var (game, state) = (entry.Game, entry.Game.GameState as CompactGameState);
        var played = !entry.Invite && game.GameType != GameType.Tutorial;
        var timed = played && !IsOver(entry) && game.GameType != GameType.Local;
        var (title, colour) = StateOf(entry);
        var options = played ? state?.LorvaneOptions ?? [] : [];

        var plaque = row.AddPlaque();
        if (played && state != null)
        {
            // The index counts from zero, so round 0 is shown as 1.
            plaque.AddText("Sign", Term("Running/YearSign"), Lettering.Label).At(0, 5, 52, 16);
            plaque.AddText("Year", state.RoundIndex + 1, Lettering.Plaque).At(0, 18, 52, 30);
        }
        else
        {
            plaque.AddIcon("Icon", entry.Invite ? "mail" : "help").Centred(26, 26);
        }

        var lines = row.AddColumn("Lines").At(WordsLeft, 0, BookmarkLeft - WordsLeft - 2, Strips.Height);
        (lines.Stretches, lines.AlignDown) = (true, Align.Middle);
        lines.AddText("State", title, Lettering.PanelName, colour).Sized(0, LineHeight).OneLine(Align.Start).Fitted();
        // Without a clock the component's Tick stops before it touches the pills, so Surrender
        // stays in place of Victory.
        var clock = timed ? AddClock(lines) : ((Text, Image)?)null;
        if (options.Contains(true))
            lines.AddOptionMarks(options).Sized(0, LineHeight);

        foreach (var (index, seat) in (game.Players ?? []).Take(6).Index())
            AddPlayer(row, entry, seat, played && state?.Players?.GetValueOrDefault(seat.Id) is { } standing ? (int)standing.Score : null)
                .At(PlayersLeft + index * PlayerPitch, 0, PlayerPitch, Strips.Height);

        // Still null while the handlers are made. They capture the variable, not its value, and
        // run only on a press, after the last line has set it.
        RunningGame? view = null;
        if (played && entry.HasStarted)
            row.Pressable().OnClick(() => view!.Clicked());
        (Button, Button)? ways = null;
        if (entry.Invite)
            row.AddReplyPills(accept => _ = accept ? view!.AcceptInvite() : view!.RejectInvite());
        else if (played)
            ways = AddPills(row, entry, () => view!);
        // Must follow the pills, since it finds only what is already there. Inactive ones count
        // too, or the hidden Victory pill would have no B once it is shown.
        foreach (var pad in row.Object.AllBelow<ControllerSelectable>(includeInactive: true))
            pad.OnB += () => view!.DoB();
        var bookmark = row.AddImage("Bookmark", "menus/bookmark").At(BookmarkLeft, -3, 16, 28).Object;
        return view = row.Object.Add(new RunningGame(entry) { Clock = clock, Ways = ways, Bookmark = bookmark });
    }

    /// <summary>The signs of the expansion's options that are on, each with its name in a tooltip.</summary>
    public static Stack AddOptionMarks(this IElement parent, IEnumerable<bool> options)
    {
        // Numbered before the filter, so that each mark keeps its option's own position: false,
        // true gives only icon 1. Options beyond the known icons are cut off, which keeps the
        // lookup in range.
        var marks = parent.AddRow("Options", Space.S);
        foreach (var (index, _) in options.Take(CustomGameSettingsManager.OptionIcons.Count).Index().Where(option => option.Item))
            marks.AddIcon($"Option {index}", CustomGameSettingsManager.OptionIcons[index]).Sized(17, 17)
                .WithTooltip(CustomGameSettingsManager.OptionName(index))
                .CatchesPointer = true;
        return marks;
    }

    public static void AddReplyPills(this IElement row, Action<bool> reply)
    {
        var accept = row.AddGoldPill("Accept", Term("Running/Accept"), "confirm").InLine(0).OnClick(() => reply(true));
        var reject = row.AddPill("Reject", Term("Running/Reject"), "close").InLine(1).OnClick(() => reply(false));
        // RunningGamesList passes over such pills when it sets the focus by itself, so that a
        // stray press can't answer an invitation.
        accept.OnlyByStep = reject.OnlyByStep = true;
    }

    /// <summary>At the right end of a strip, in line 0, 1 or between them. From it the gamepad's X and Y reach the list's tools.</summary>
    public static Button InLine(this Button pill, float line)
    {
        var pad = pill.IconBesideWords().Object.Add<ControllerSelectable>();
        pad.OnX += () => OnlinePlayManager.Instance.ToggleReplayToggle();
        pad.OnY += () => OnlinePlayManager.Instance.RefreshButtonClicked();
        pill.Object.Find<Text>("Label").OneLine().Fitted();
        pill.Object.Find("Icon")!.Scale = 0.8f;
        return pill.At(-108, 8 + line * 31, 98, Sizes.Button, from: 1);
    }

    static (Button Surrender, Button Victory)? AddPills(Shape row, GameEntry entry, Func<RunningGame> view)
    {
        var mine = entry.Saved != null || IsUrgent(entry);
        var open = mine ? row.AddGoldPill("Open", Term("Running/Open"), "play") : row.AddFlatPill("Open", Term("Running/Watch"), "view");
        open.InLine(0).Clicked += () => view().Clicked();
        if (!entry.HasStarted)
            open.WithTooltip(Term("Running/NotBegun")).Interactable = false;
        if (entry.InTournament && IsOver(entry))
        {
            open.InLine(0.5f);      // it stays as long as its tournament
            // With no pair of pills, the component's DoB does nothing on this strip.
            return null;
        }
        // Tested in the same order as in SurrenderClicked, so that the label names what the press
        // will do. Change both together.
        var (term, icon) = entry.Saved != null ? ("Generic/Delete", "bin") : IsOver(entry) ? ("Running/Archive", "bin")
            : ("Running/Surrender", "give-up");
        var surrender = row.AddFlatPill("Surrender", Term(term), icon).InLine(1).OnClick(() => view().SurrenderClicked());
        // Shares its place with Surrender and starts hidden; the component's Tick shows one or the
        // other.
        var victory = row.AddFlatPill("Victory", Term("Lobby/KickPlayer"), "exit").InLine(1).OnClick(() => view().VictoryClicked()).Hidden();
        victory.Object.Find<Text>("Label").Color = Palette.Error;
        return (surrender, victory);
    }

    /// <summary>
    /// The first match wins, so the order matters: a saved game shows its name even when it is
    /// over. A name that is only the game's id gives way to a general term.
    /// </summary>
    static (Words Words, Color Colour) StateOf(GameEntry entry) => entry switch
    {
        { Invite: true }                     => (Term("Menu/Invited"), Palette.FrostDeep),
        { Saved: { } saved }                 => (saved.Name == entry.Id.ToString() ? Term("GameTypes/Local") : Literal(saved.Name), Palette.Text),
        { Game.GameType: GameType.Tutorial } => (Term("Menu/Waiting for game to end"), Palette.Gain),
        _ when IsOver(entry)                 => (Term("Menu/Game Ended"), Palette.Gain),
        _ when IsUrgent(entry)               => (Term("Menu/Waiting for Action"), Palette.Text),
        _                                    => (Term("Menu/Waiting for Opponent"), Palette.TextSoft),
    };

    static (Text Time, Image Sign) AddClock(Stack lines)
    {
        var line = lines.Object.Add("Clock").Sized(0, LineHeight);
        // Empty until the component's first Tick. The 16 kept free on the left hold the sign,
        // which covers 0 to 12.
        return (line.AddText("Time", default, Lettering.Button).Fill(16, 0, 0, 0).OneLine(Align.Start),
            line.AddImage("Sign").CentredAt(6, 0, 12, 12, fromDown: 0.5f));
    }

    static SceneObject AddPlayer(Shape row, GameEntry entry, PlayerIdNamePic seat, int? score)
    {
        var player = row.Object.Add("Player");
        var awaited = !entry.Invite && !IsOver(entry) && entry.Game.CurrentPlayers.Contains(seat.Id);
        var computer = entry.IsComputer(seat.Id);
        var name = Literal(computer ? ParameterHolder.TrimAIName(seat.Name ?? "") : seat.Name);
        // Looked up before the suffix is added, which would spoil the match. A name that isn't
        // found gives -1, and the seat's own picture is used.
        var level = computer ? ParameterHolder.Instance.AINames.ToList().IndexOf(name.ToString()) : -1;
        if (computer && entry.ShownUnder != GamesFilter.Local)
            name += Literal(" (") + Term("Generic/Bot") + Literal(")");

        // The ring is 42 wide and the face 36 on the same centre, so 3 show all round.
        if (awaited)
            player.AddShape("Ring", Palette.Gold).CentredAt(37, 29, 42, 42).With(ring => (ring.Ellipse, ring.Shadows) = (true, Shadows.GlowUsable));
        player.AddAvatar("Face", Awnings.AvatarOf(null)).ShowAvatar(level >= 0 ? ComputerPictures.Local(level) : seat.ImageUrl).CentredAt(37, 29, 36, 36);
        if (awaited)
            player.AddIcon("Thinking", "thinking").CentredAt(18, 15, 21, 21);
        // A score of 0 is still drawn; only null leaves the rosette out.
        if (score is { } points)
            player.AddRosette("Score", points, 27).CentredAt(57, 36, 27, 27);
        player.AddText("Name", name, Lettering.Place).CentredAt(37, 60, PlayerPitch - Space.Xs, 16).OneLine().Fitted();
        return player;
    }
}
