/*
 * Builds one replay strip from a GameReplayData and returns the Replay component that acts on it.
 * AddReplay puts the component on the strip's own object and wires the strip and the pills to its
 * handlers. A click on the strip and the Watch pill both end in Replay.Clicked, so they behave
 * alike.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>The strip of a replay: when it began and ended, its players, two pills.</summary>
static class ReplayListLayout
{
    const float PlayersLeft = 200, PlayerPitch = 74;

    /// <param name="own">It lies in the player's own profile.</param>
    public static Replay AddReplay(this IElement list, GameReplayData data, bool own)
    {
        var strip = list.AddStrip("Replay " + data.GameId);
        strip.Object.Add<DrawnOnce>();
        var replay = strip.Object.Add(new Replay(data.GameId));
        strip.Pressable().Clicked += replay.Clicked;
        strip.AddPlaque().AddIcon("Icon", "play").Centred(22, 22);
        AddTime("Start", data.GameStartTime, Lettering.Remark, Palette.TextSoft).At(74, 17, 132, 20);
        AddTime("End", data.GameEndTime, Lettering.CountSmall, Palette.Text).At(74, 37, 132, 20);

        // Ids in PlayerOrder without an entry in PlayerDict are dropped before the numbering, so
        // the seats close up without gaps. The sixth and last begins at 200 + 5 * 74 = 570.
        foreach (var (index, seat) in data.PlayerOrder.Select(data.PlayerDict.GetValueOrDefault).OfType<ReplayPlayerInfo>().Take(6).Index())
        {
            var player = strip.Object.Add("Player").At(PlayersLeft + index * PlayerPitch, 0, PlayerPitch, Strips.Height);
            player.AddAvatarElement().CentredAt(37, 29, 36, 36).Init(seat.ProfilePic);
            player.AddText("Name", Literal(seat.Name), Lettering.Place).CentredAt(37, 60, PlayerPitch, 16).OneLine();
        }

        // Both are needed: the own profile, and a part in this game.
        var deletes = own && data.PlayerDict.ContainsKey(ProfileRepo.MyId);
        // Alone, Watch sits at 23.5, midway between the 8 and 39 that the pair uses.
        AddPill(strip, "Watch", "Running/Watch", "view", deletes ? 8 : 23.5f).Clicked += replay.Clicked;
        if (deletes)
            AddPill(strip, "Delete", "Generic/Delete", "bin", 39).Clicked += replay.DeleteClicked;
        return replay;

        // The name serves twice, as element name and as term: "Start" reads "Profile/Start".
        Text AddTime(string name, DateTime time, Letters letters, Color colour)
        {
            var words = Term("Generic/Named", Term("Profile/" + name), Localization.Time(time.ToUniversalTime(), "g"));
            return strip.AddText(name, words, letters with { Width = FontWidth.SemiCondensed }, colour).OneLine(Align.Start).Fitted();
        }
    }

    static Button AddPill(Shape strip, string name, string term, string icon, float y) =>
        strip.AddFlatPill(name, Term(term), icon).At(-108, y, 98, Sizes.Button, from: 1).IconBesideWords();
}
