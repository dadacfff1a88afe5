using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Frontend;

public enum GameManagerMode { Local, Online }

/// <summary>Who plays: the stalls of a new game, those who may be invited to them, and Play.</summary>
public sealed partial class NewGameSetupManager : qvSceneSingleton<NewGameSetupManager>
{
    const int MostSeats = 6;

    readonly List<PlayerDropHandler> seats = [];
    readonly List<(MenuPlayer Player, SceneObject Tag)> pool = [];
    List<string> guestPictures = [];
    int setups;

    public required SceneObject Stalls { private get; init; }
    public required ScrollView PlayerContainer { private get; init; }
    /// <summary>In place of those who may be invited, while the server is asked for them.</summary>
    public required Notice Notice { private get; init; }
    /// <summary>Below the player's own tag when nobody else may be invited: the way to those who play with anybody.</summary>
    public required SceneObject Friendless { private get; init; }
    public required Text Hint { private get; init; }
    public required Text Rules { get; init; }
    public required Button PlayButton { get; init; }
    /// <summary>The computers' levels that a local game offers, in their order.</summary>
    public Func<IEnumerable<int>> Levels { private get; set; } = OfferedLevels;

    public GameManagerMode Mode { get; private set; }
    /// <summary>Computer players may play among themselves.</summary>
    public bool AcceptAIvsAI { get => field || GameParameterHolder.IsDeveloper; set; }

    /// <summary>One entry for each stall, empty ones included.</summary>
    public IReadOnlyList<MenuPlayer?> GetMenuPlayers() => seats.ConvertAll(seat => seat.Content);
    public IEnumerable<MenuPlayer> Pool => pool.Select(entry => entry.Player);
    /// <summary>The first stall at which somebody stands, or -1.</summary>
    public int GetSlot(MenuPlayer player) => seats.FindIndex(seat => seat.Content == player);
    public int PlayerCount => Seated.Count();
    public int AICount => Seated.Count(player => player.AI);

    IEnumerable<MenuPlayer> Seated => seats.Select(seat => seat.Content).OfType<MenuPlayer>();

    public void InitLocalGame()
    {
        Clear(GameManagerMode.Local);
        guestPictures = [.. Seats.PicturesForGuests()];
        SeatUser(Seats.OwnName, Preferences.ProfileImage.Value, null);
        Offer(new()
        {
            Name = Term("Game/Guest").ToString(), Note = Term("NewGame/PersonHere"), Picture = guestPictures[0], Local = true, Copies = true,
        });

        var (names, levels) = (ParameterHolder.Instance.AINames, ParameterHolder.Instance.AIDifficulties);
        foreach (var level in Levels())
        {
            var note = $"NewGame/Computer{levels[level]}";
            Offer(new()
            {
                Name = $"{names[level]} ({Term("Matchmaking/" + levels[level])})", Note = Term(Localization.Has(note) ? note : "Generic/Bot"),
                Picture = ComputerPictures.Local(level), Local = true, AI = true, AIId = level + 1, Copies = true,
            }).Interactable = level + 1 < AIHolder.Instance.AITemplates.Count;
        }
        LeadToTheOthers();
        ValidateGameSettings();
    }

    /// <summary>A local game against the easiest computer player, for which only Play has to be pressed.</summary>
    public void InitFirstGame()
    {
        InitLocalGame();
        SetPlayer(pool.Find(entry => entry.Player.AI).Player, 1);
        Object.GetAbove<KeyboardPanel>()?.MoveFocus(PlayButton.Object);
    }

    /// <summary>Signs in and offers the player's friends. A failure is told in their place.</summary>
    public async Promise InitCustomGame()
    {
        Clear(GameManagerMode.Online);
        var setup = setups;
        if (MenuManager.Instance.Server is not { } server)
        {
            Notice.NoServer();
            return;
        }
        Notice.Waiting(Term("Account/Login"));
        try
        {
            var account = await server.SignIn();
            var friends = await server.Friends();
            if (setup == setups)
                OfferFriends(account, friends);
        }
        catch (OperationCanceledException)
        {
            if (setup == setups)
                Notice.NoAnswer(Term("NewGame/HintNoLogin"), () => _ = InitCustomGame());
        }
        catch (Exception e)
        {
            Db.LogWarning("NewGameSetupManager::InitCustomGame: " + e.Message, this);
            if (setup == setups)
                Notice.NoAnswer(Refusals.Explain(e), () => _ = InitCustomGame());
        }
    }

    /// <summary>For who has to wait for the friends. It is rejected when they can't be had.</summary>
    public Promise InitCustomGameWithPromise()
    {
        var built = new Deferred();
        InitCustomGame().Done(() => _ = pool.Count > 0 ? built.Resolve() : built.Reject());
        return built;
    }

    public void SetPlayer(MenuPlayer? player, int index)
    {
        seats[index].Content = player;
        ValidateGameSettings();
    }

    /// <summary>Decides whether the game can begin, and shows who is seated and by which rules they play.</summary>
    public void ValidateGameSettings()
    {
        var humans = PlayerCount - AICount;
        var withUser = Seated.Any(player => player.IsUser || player.FriendInfo == null);
        var enough = PlayerCount >= GameParameterHolder.Instance.MinPlayerCount && (Mode == GameManagerMode.Local || humans >= 2);
        PlayButton.Interactable = enough && (AcceptAIvsAI || humans > 0 && withUser);
        Friendless.Active = Mode == GameManagerMode.Online && pool.Count > 0 && !Pool.Any(player => player is { Local: false, AI: false });
        ShowHint(pool.Count == 0 || Friendless.Active ? null
            : !enough ? "NewGame/HintMissing"
            : PlayButton.Interactable ? "NewGame/Hint" : "NewGame/HintNoPerson");
        var somebodyIsLeft = NextPlayer != null;
        foreach (var seat in seats)
            (seat.CanBeTaken, seat.Shown) = (somebodyIsLeft, AsSeated(seat));
        Rules.Words = CustomGameSettingsManager.Summary;
        foreach (var (player, tag) in pool)
            tag.ShowSeated(!player.Copies && GetSlot(player) >= 0);
    }

    /// <summary>Somebody presses "Play" while it is pale: the hint says loudly what is missing.</summary>
    internal void PalePlayClicked()
    {
        if (PlayButton.Interactable || Hint.Words.TermName is not ("NewGame/HintMissing" or "NewGame/HintNoPerson"))
            return;
        Hint.Color = Palette.Refusal;
        Audio.PlaySound("Error");
    }

    public static void OnSettingsClicked() => GameSettingsManager.Open();

    public void PlayClicked()
    {
        if (!PlayButton.Interactable)
            return;
        // The loading screen takes a moment to cover the button.
        PlayButton.Interactable = false;
        After(Times.Slow, ValidateGameSettings);
        if (Mode == GameManagerMode.Online)
            _ = MenuManager.Instance.StartCustomGame([.. Seated]);
        else
            MenuManager.Instance.StartLocalPlay([.. seats.Select(AsSeated).OfType<MenuPlayer>()]);
    }

    static IEnumerable<int> OfferedLevels()
    {
        var (levels, order) = (ParameterHolder.Instance.AIDifficulties, GameParameterHolder.Instance.AiDifficultyOrder);
        return ParameterHolder.Instance.AINames.Select((_, i) => i < order.Count ? order[i] : i).TakeWhile(level => level < levels.Count)
            .Where(level => levels[level] != "Debug" || GameParameterHolder.IsDeveloper);
    }

    void ShowHint(string? term) => (Hint.Words, Hint.Color) = (term == null ? default : Term(term), Palette.TextSoft);

    /// <summary>At one screen no two players have the same name, and each guest has a face of their own.</summary>
    MenuPlayer? AsSeated(PlayerDropHandler seat)
    {
        if (seat.Content is not { Copies: true, Local: true } player)
            return seat.Content;
        var before = seats.Take(seat.SlotIndex).Count(other => other.Content == player);
        return player.Numbered(before + 1) with { Picture = player.AI ? player.Picture : guestPictures[before] };
    }

    void Clear(GameManagerMode mode)
    {
        setups++;
        flight?.Stop();
        Mode = mode;
        Notice.Hide();
        pool.Clear();
        PlayerContainer.Content.DestroyAllChildren();
        seats.Clear();
        Stalls.DestroyAllChildren();
        for (var seat = 0; seat < Math.Min(GameParameterHolder.Instance.MaxPlayerCount, MostSeats); seat++)
            seats.Add(Stalls.AddStall(seat));
        ValidateGameSettings();
    }

    void OfferFriends(korvoAccountInfo account, List<FriendInfo> friends)
    {
        Notice.Hide();
        SeatUser(account.DisplayName ?? "", account.ProfilePicUrl, new() { korvoAccountID = account.korvoId, DisplayName = account.DisplayName });
        if (friends.Count > 0 && GameParameterHolder.Instance.MaxPlayerCount > 2)
        {
            var level = GameParameterHolder.Instance.DefaultAi;
            var computer = new FriendInfo { IsAI = true, AiLevel = level, DisplayName = "AI", ProfilePicUrl = "ai_" + level };
            Offer(new() { Name = "AI", Note = Term("Generic/Bot"), Picture = computer.ProfilePicUrl, AI = true, FriendInfo = computer, Copies = true });
        }
        foreach (var friend in friends.Where(friend =>
            friend.AcceptedSelf && friend.AcceptedOther && friend.GamesInfo.Games.Contains(ParameterHolder.Instance.Prefix)))
            Offer(new() { Name = friend.DisplayName ?? "", Picture = friend.ProfilePicUrl, FriendInfo = friend });
        LeadToTheOthers();
        ValidateGameSettings();
    }

    /// <summary>The keys begin with the first who can come: a press on the player's own tag would send them away from their stall.</summary>
    void LeadToTheOthers()
    {
        if (pool.Count > 1)
            Object.GetAbove<KeyboardPanel>()?.MoveFocus(pool[1].Tag);
    }

    void SeatUser(string name, string? picture, FriendInfo? record)
    {
        var user = new MenuPlayer { Name = name, Note = Term("NewGame/You"), Picture = picture, Local = true, IsUser = true, FriendInfo = record };
        Offer(user);
        SetPlayer(user, 0);
    }

    Button Offer(MenuPlayer player)
    {
        var tag = PlayerContainer.Content.AddPoolTag(player);
        pool.Add((player, tag.Object));
        return tag;
    }
}
