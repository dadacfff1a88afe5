/*
 * Fills the head above the profile pages with the data of one account, in three steps that may
 * come at different times. Show sets the picture, the name and whatever depends on whose account
 * it is, SetRank the rank's pictures and name, and ShowResults the rating and the colour of the
 * grapes. ProfileManagerBase calls all three, and empties rank and results through the same
 * methods with null and zeros.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>What stands over all four pages: picture, name and rank under a pergola whose grapes ripen with the achievements.</summary>
public sealed class ProfileHead : Component
{
    public required AvatarElement Avatar { get; init; }
    public required InputField NameField { get; init; }
    public required FriendButtons Friendship { get; init; }
    public required (Image Badge, Image Corner) Marks { private get; init; }
    public required (Image Sign, Image Frame, Image Left, Image Right) Rank { private get; init; }
    public required Text RankName { private get; init; }
    public required Text Rating { private get; init; }
    public required Text Seen { get; init; }
    /// <summary>In pairs, from the middle outwards.</summary>
    public required List<Image[]> Ornaments { private get; init; }
    public required IReadOnlyList<SceneObject> OnlyOwn { private get; init; }
    public required Button BackToOwn { get; init; }

    /// <summary>How many pairs of grapes have colour. The first achievement always brings one.</summary>
    public static int RipePairs(int pairs, int unlocked, int all) => unlocked < 1 ? 0 : all < 1 ? pairs : Math.Clamp(unlocked * pairs / all, 1, pairs);

    public void Show(korvoAccountInfo account, bool isOwn)
    {
        Avatar.Init(account.ProfilePicUrl);
        // This text comes from the account and is no edit by the player, so no event may carry it
        // on to NameChanged.
        NameField.SetWithoutEvent(account.DisplayName ?? "");
        NameField.Interactable = isOwn;
        foreach (var part in OnlyOwn)
            part.Active = isOwn;
        Seen.ShowLastOnline(LastOnline.Since(account.GamesInfo)).Object.Active = !isOwn;
        Marks.Badge.ShowRemote("badges/", account.BadgePicUrl);
        Marks.Corner.ShowRemote("corners/", account.CornerPicUrl);
        BackToOwn.Object.Active = !isOwn;
        BackToOwn.Object.Find<AvatarElement>("Avatar").Init(Preferences.ProfileImage.Value);
    }

    public void SetRank(int? index)
    {
        Rank.Sign.Picture = Part("");
        Rank.Frame.Picture = Part("-frame");
        Rank.Left.Picture = Part("-left");
        Rank.Right.Picture = Part("-right");
        RankName.Words = index is { } rank ? Ranks.Name(rank) : default;

        // With no rank the four pictures become null, so nothing stays from the account shown
        // before.
        Picture? Part(string part) => index is { } known ? Ranks.Picture(known, part) : null;
    }

    public void ShowResults(int? rating, int unlocked, int all)
    {
        Rating.Words = rating is { } points ? Term("Profile/Rating", points) : default;
        // With 5 pairs and 40 achievements, 7 unlocked give 35 / 40 = 0, raised to 1; 20 give 2;
        // only all 40 give 5. Pair 0 is nearest the middle, so colour spreads outwards.
        var ripe = RipePairs(Ornaments.Count, unlocked, all);
        foreach (var (index, pair) in Ornaments.Index())
            foreach (var grapes in pair)
                grapes.Faded(index < ripe ? 1 : 0.75f).Grey = index >= ripe;
    }
}
