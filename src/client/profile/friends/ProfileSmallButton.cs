/*
 * Builds the rows for friends and for found players on one base, AddRow, which sets the picture,
 * the name and the click. AddFriendRow then tells three cases apart by the two acceptance flags: a
 * request to answer, a request awaiting a reply, and a friendship. Only the last two show when the
 * player was last seen and the badges of their games.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>The row of a player among friends or in a search. A click opens their profile.</summary>
static class ProfileSmallButton
{
    const float Height = 42, WordsLeft = 49, BadgePitch = 23, LongestName = 252, LongestAsking = 97, LongestState = 92, AnswersWidth = 162;
    const int MostBadges = 4;

    /// <param name="mine">It is the player's own list, so a request in it is theirs to answer.</param>
    public static Shape AddFriendRow(this IElement list, FriendInfo friend, bool mine)
    {
        // Without AcceptedSelf the row counts as a request, whatever the other flag says; with
        // both flags set neither value is true.
        var (asks, asked) = (!friend.AcceptedSelf, friend is { AcceptedSelf: true, AcceptedOther: false });
        var row = list.AddRow(friend.korvoAccountID, friend.DisplayName, friend.ProfilePicUrl, withNote: !asks, out var details, out var name);
        row.Fill = asks ? Palette.ToneNews : asked ? Palette.PlateShut : Palette.Plate;
        if (asks || asked)
        {
            // Badges take their room from the name: with four of them 252 - 4 * 23 = 160 is left,
            // with none the full 252.
            var (width, longest) = (name.PreferredSize.X + 1, asks ? LongestAsking : LongestName - BadgePitch * friend.GamesInfo.Games.Take(MostBadges).Count());
            var state = row.AddText("State", Literal("(") + Term(asks ? "Profile/FriendRequest" : "Profile/ReplyPending") + Literal(")"),
                Lettering.Note, Palette.TextSoft).OneLine(Align.Start);
            // A request whose name or state is too wide for one line puts the state below the
            // name, and both stop 162 before the right edge, clear of the answer buttons.
            if (asks && (width > longest || state.PreferredSize.X > LongestState))
            {
                name.Fill(WordsLeft, 0, AnswersWidth, 13);
                state.Fill(WordsLeft, 15, AnswersWidth, 0);
            }
            else
            {
                // This cuts only names that await a reply, as a request with too long a name went
                // the other way.
                width = Math.Min(width, longest);
                name.At(WordsLeft, 0, width, asks ? Height : 29);
                state.At(WordsLeft + width + 4, 1, LongestState, asks ? Height : 29);
            }
        }
        if (asks && mine)
            AddAnswers(row, friend);
        // The buttons stand where the badges would be, so a request ends here.
        if (asks)
            return row;

        AddSeen(details, friend.GamesInfo);
        AddBadges(details, friend.GamesInfo);
        // The name lies in the details and fades with them; the state lies on the row itself and
        // keeps its strength.
        details.Faded(asked ? 0.5f : 1);
        return row;
    }

    public static Shape AddFoundRow(this IElement list, korvoAccountInfo account)
    {
        var row = list.AddRow(account.korvoId, account.DisplayName, account.ProfilePicUrl, withNote: false, out var details, out _);
        AddBadges(details, account.GamesInfo);
        return row;
    }

    /// <summary>
    /// The 100 kept free on the right is the room of four badges: the fourth is centred at -21 - 3
    /// * 23 = -90 and reaches 10 further.
    /// </summary>
    internal static Text AddSeen(SceneObject row, GamesInfo games) =>
        row.AddText("Seen", default, Lettering.Note).Fill(WordsLeft, 15, 100, 0).OneLine(Align.Start).ShowLastOnline(LastOnline.Since(games));

    /// <summary>
    /// With a note the name leaves the lowest 13 free for it; without one it has the whole height.
    /// </summary>
    internal static Shape AddRow(this IElement list, Guid id, string? title, string? picture, bool withNote, out SceneObject details, out Text name)
    {
        var row = list.AddPlate("Player " + id).Sized(200, Height);
        row.Pressable().OnClick(() => ProfileManagerBase.Instance.Open(id));
        details = row.Object.Add("Details").Fill();
        details.AddAvatarElement().CentredAt(24, Height / 2, 34, 34).Init(picture);
        name = details.AddText("Name", Literal(title), Lettering.PanelName).Fill(WordsLeft, 0, 60, withNote ? 13 : 0).OneLine(Align.Start);
        return row;
    }

    static void AddBadges(SceneObject row, GamesInfo games)
    {
        foreach (var (index, prefix) in games.Games.Take(MostBadges).Index())
            row.AddGameBadge(prefix).CentredAt(-21 - index * BadgePitch, Height / 2, 20, 20, from: 1);
    }

    // The list follows the player's friends by itself: at the click, and again if the answer is taken back.
    static void AddAnswers(Shape row, FriendInfo friend)
    {
        // Counted from the right edge, "Accept" spans 158 to 85 and "Reject" 80 to 7, which leaves
        // 5 between them.
        var accept = row.AddGoldPill("Accept", Term("Profile/Accept")).At(-158, 7.5f, 73, Sizes.Button, from: 1);
        var reject = row.AddPill("Reject", Term("Profile/Reject")).At(-80, 7.5f, 73, Sizes.Button, from: 1);
        accept.Clicked += () => Answered(Friendships.Accept(friend.korvoAccountID, friend.DisplayName, friend.ProfilePicUrl, friend.GamesInfo));
        reject.Clicked += () => Answered(Friendships.Reject(friend.korvoAccountID));

        void Answered(Promise answer)
        {
            // Both go dead at the first click, so that only one answer is sent; a failed one wakes
            // them again.
            accept.Interactable = reject.Interactable = false;
            answer.Fail(() => accept.Interactable = reject.Interactable = true);
        }
    }
}
