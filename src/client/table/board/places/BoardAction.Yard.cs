using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// The places of the yard show one figure of the player whose yard it is; the others are badges with a count.
public sealed partial class BoardAction
{
    (Guid Player, PlayerColour Colour, int Count)[] badgesShown = [];

    public void UpdateOtherPlayerCounters(Game game)
    {
        var badges = game.PlayerGuidsSorted.Where(id => id != Me.Id)
            .Select(id => (Player: id, Colour: ShownGame.ColourOf(id), Count: Place.WorkersOf(game.Players[id], game).Count()))
            .Where(badge => badge.Count > 0).ToArray();
        if (badges.SequenceEqual(badgesShown))
            return;
        badgesShown = badges;
        Parts.ShowBadges([.. badges.Select(badge => (badge.Colour, badge.Count))]);
    }

    /// <summary>Whose badges these are. The odd job is one place for all; everybody has a yoke and structures of their own.</summary>
    Words OthersHere => badgesShown.Length == 0 ? default
        : Term(Place.In(GameHolder.Game) != null ? "Board/OthersHere" : "Board/OthersAtTheirs",
            string.Join(", ", badgesShown.Select(badge => GameHolder.Game.Players[badge.Player].ShortName())));

    Words WhyYardIsShut =>
        Place.WorkersOf(Me, GameHolder.Game).Any() ? Term("Board/PlaceTaken")
        : Type == ActionSpaceType.DestroyStructure ? Term("Blocked/NoStructure")
        : Type == ActionSpaceType.Yoke ? Term(Me.Buildings[(int)StructureType.Yoke] ? "Blocked/Uproot" : "Blocked/NoYoke")
        : default;

    internal void ShowYard(Game game)
    {
        var own = Place.WorkersOf(game.Players[Me.Id], game).ToList();
        Slots[0].Show(own.LastOrDefault(), null, onlyForSpecialists: false);
        Parts.YardTitle?.Hidden(own.Count > 0);
        Parts.Count.Hidden(own.Count < 2).Object.Find<Text>("Number").Words = own.Count;
        UpdateOtherPlayerCounters(game);
    }

    SceneObject? BadgeOf(Guid player) => Parts.Badges.Children.ElementAtOrDefault(Array.FindIndex(badgesShown, badge => badge.Player == player));
}
