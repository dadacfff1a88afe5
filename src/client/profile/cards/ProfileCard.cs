/*
 * Shows one player at a time and carries out what the friendship buttons ask for. Fill resets the
 * card for a player and then requests results and rank, which fill themselves in as the replies
 * come; Show does the same and opens it. After a request or a removal the card either runs
 * AfterChange or reloads as the player's own, while accepting and rejecting close it.
 */
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>The card of one player over a screen: picture, name, results, and what can be done about a friendship with them.</summary>
public sealed class ProfileCard : Component
{
    /// <summary>
    /// Every call of this card goes through it. Fill and Hide start it anew, so that a late reply
    /// about one player does not land on the card of the next.
    /// </summary>
    readonly Replies replies = new();
    string? name, picture;

    public required qvPanelTweener Tweener { get; init; }
    public required AvatarElement Avatar { private get; init; }
    public required Image Rank { private get; init; }
    public required Text Name { private get; init; }
    public required Text Rating { private get; init; }
    public required (Text Played, Text Won, Text Lost) Games { private get; init; }
    public required FriendButtons Buttons { get; init; }
    /// <summary>Makes the sheet as high as what is on it: with results or without, with buttons or without.</summary>
    public required Action<bool, bool> Fit { private get; init; }
    public required bool ShowsRank { private get; init; }

    /// <summary>What follows when a request was sent or a friend removed. Without it the card turns to the player's own account.</summary>
    public Action? AfterChange { private get; set; }

    /// <summary>
    /// Guid.Empty until the first Fill. The requests and the buttons read it, so it has to be set
    /// before either is used.
    /// </summary>
    public Guid Id { get; private set; }
    /// <summary>
    /// Tells the last transition that was started. Fill alone does not change it.
    /// </summary>
    public bool Shown => Tweener.CurrentTransition == "Enter";

    /// <param name="results">Asks the server for them.</param>
    public void Show(Guid id, string? name, string? picture, bool results, bool add = false, bool remove = false, bool answer = false)
    {
        Fill(id, name, picture, results, add, remove, answer);
        Tweener.Enter();
    }

    /// <summary>The same without opening it.</summary>
    public void Fill(Guid id, string? name, string? picture, bool results, bool add, bool remove, bool answer)
    {
        // Comes before the new id and before the new requests, which would otherwise be dropped
        // along with the old ones.
        replies.Anew();
        (Id, this.name, this.picture) = (id, name, picture);
        Name.Words = Literal(name);
        // The figures of the player before must not stand under the new name while the reply is
        // awaited. Without results they stay empty.
        Rating.Words = Games.Played.Words = Games.Won.Words = Games.Lost.Words = default;
        Rank.Object.Active = false;
        Avatar.Init(picture);
        Buttons.Show(add, remove, answer);
        // Has to follow Buttons.Show, because Buttons.Any depends on which buttons that call has
        // put up.
        Fit(results, Buttons.Any);
        if (results)
            GetStatistics();
        if (results && ShowsRank)
            GetRank();
    }

    public void Hide()
    {
        replies.Anew();
        Tweener.Exit();
    }

    protected override void Wake()
    {
        // The handlers are attached once and read Id, name, picture and AfterChange at the click,
        // so they serve whichever player is shown then.
        Buttons.AddButton.Clicked += () => Act(Friendships.Ask(Id, name, picture), AfterChange ?? (() => LoadOwnProfile("AddFriendClicked")));
        Buttons.RemoveButton.Clicked += () => YesNoActionPanelManager.Instance.Init(Term("Profile/ConfirmRemoveFriend"),
            yes: () => Act(Friendships.Remove(Id), AfterChange ?? (() => LoadOwnProfile("RemoveFriendClicked"))), careful: true);
        Buttons.AcceptButton.Clicked += () => Act(Friendships.Accept(Id, name, picture), Hide);
        Buttons.RejectButton.Clicked += () => Act(Friendships.Reject(Id), Hide);
    }

    void GetStatistics() => Await(Net.GameBase.Statistics(new() { UserId = Id, Game = ParameterHolder.Instance.Prefix }), reply =>
    {
        if (reply.GameStatistics is not { } results)
            return;
        Rating.Words = Term("Profile/Rating", results.CurrentELOScore);
        Games.Played.Words = results.PlayedMatches;
        Games.Won.Words = results.WonMatches;
        Games.Lost.Words = results.LostMatches;
    });

    void GetRank() => Await(Net.GameBase.Ranking(new(Id)), reply =>
    {
        // Without a rank that Ranks knows, the picture stays hidden, as Fill left it.
        if (Ranks.IndexOf(reply.RankingInfo?.MyRankName) is not { } rank)
            return;
        (Rank.Picture, Rank.Object.Get<Tooltip>()!.Term, Rank.Object.Active) = (Ranks.Picture(rank), Ranks.Name(rank), true);
    });

    /// <summary>
    /// The label only goes into the log. On success the card reopens without buttons, since nobody
    /// befriends themselves; on failure it stays as it is and the reason is told.
    /// </summary>
    void LoadOwnProfile(string after) => Await(ProfileRepo.Instance.MyProfile().AsPromise(), own =>
    {
        if (!own.IsError)
        {
            Show(own.Value.korvoId, own.Value.DisplayName, own.Value.ProfilePicUrl, results: true);
            return;
        }
        Db.LogWarning((ShowsRank ? $"SmallProfileManager::{after}: " : "") + own.Error);
        LoadingBlockerManager.Tell(Refusals.Explain(own));
    });

    void Act(Promise action, Action then) => replies.Await(Buttons.During(action), then);
    void Await<T>(Promise<T> call, Action<T> fill) => replies.Await(call, fill, failed: () => LoadingBlockerManager.Tell(Term("Errors/General")));
}
