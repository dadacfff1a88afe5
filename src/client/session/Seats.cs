using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Who decides for a seat.</summary>
public enum SeatKind { Computer, Person, Elsewhere }

/// <summary>The seats of a held game.</summary>
public static class Seats
{
    const int GuestPictures = 9;

    /// <summary>What the owner of the device is called in a local game.</summary>
    public static string OwnName => Preferences.ProfileName.Value is { Length: > 0 } own ? own : Term("Game/Local Player").ToString();

    /// <summary>All but the owner's, in an order of chance.</summary>
    public static IEnumerable<string> PicturesForGuests() =>
        Enumerable.Range(0, GuestPictures).Select(i => $"{ParameterHolder.Instance.Prefix}_{i}").Except([Preferences.ProfileImage.Value]).Shuffle();

    public static SeatKind KindOf(this GameData record, Guid player) =>
        record.IsLocal && record.AiPlayers.Contains(player) ? SeatKind.Computer
        : !record.LocalPlayers.Contains(player) ? SeatKind.Elsewhere
        : AIHolder.InstanceOrNull is { AlwaysAI: true } ? SeatKind.Computer
        : SeatKind.Person;

    /// <summary>The record of a game from a file.</summary>
    internal static GameData OfSaved(Game game)
    {
        // The oldest files mark no computer, but gave each its name and picture.
        var marked = game.Players.Values.Any(player => player.IsAI);
        var computers = game.PlayerGuidsSorted.FindAll(id => marked ? game.Players[id].IsAI : LooksLikeAComputer(game.Players[id]));
        return new() { Data = game, IsLocal = true, AiPlayers = computers, LocalPlayers = [.. game.PlayerGuidsSorted.Except(computers)] };
    }

    /// <summary>Gives each computer seat its mark, its picture and the player that its name stands for.</summary>
    internal static void SeatComputers(GameData record)
    {
        foreach (var id in record.AiPlayers)
        {
            var (player, seat) = (record.Data.Players[id], record.Data.PlayerGuidsSorted.IndexOf(id));
            var name = AIHolder.NameIndex(player.Name);
            player.IsAI = true;
            player.ImageUrl = name < 0 ? ParameterHolder.Instance.GetStandardAvatarName() : ComputerPictures.Local(name);
            AIHolder.Instance.SelectedAIIndex[seat] = AIHolder.TemplateOf(player.Name);
            AIHolder.Instance.InitAI(seat, record.Data);
        }
    }

    /// <summary>The owner of the device has the picture of their profile; each guest draws another one.</summary>
    internal static void GivePeoplePictures(GameData record)
    {
        var own = Preferences.ProfileImage.Value;
        var free = new Queue<string>(PicturesForGuests());
        var people = record.LocalPlayers.ConvertAll(id => record.Data.Players[id]);
        var owner = people.Count == 1 ? people[0] : people.Find(person => person.Name == OwnName);
        foreach (var person in people)
            person.ImageUrl = person == owner ? own : string.IsNullOrEmpty(person.ImageUrl) ? free.Dequeue() : person.ImageUrl;
    }

    static bool LooksLikeAComputer(Player player) =>
        player.Name.Contains('(', StringComparison.Ordinal) && ComputerPictures.IsLocal(player.ImageUrl);
}
