/*
 * Checks rules of the social records: equality by account id, the seats a lobby shares with its
 * list entry, and the numbering of chat lines.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class SocialRecordTests
{
    static readonly Guid Id = Guid.NewGuid();

    [Fact]
    public void RecordsOfOneAccountAreEqualWhateverElseTheyHold()
    {
        Func<Guid, string, object>[] records =
        [
            (id, name) => new FriendInfo { korvoAccountID = id, DisplayName = name },
            (id, name) => new Profile(new() { korvoAccountID = id, DisplayName = name }),
            (id, name) => new IdNamePicTuple { AccountId = id, DisplayName = name },
            (id, name) => new PlayerIdNamePic { Id = id, Name = name },
            (id, name) => new LobbyPlayer { Id = id, Name = name },
        ];
        // Two records share an id and two share a name, so a count of 2 shows that the id alone
        // decides. A HashSet needs Equals and GetHashCode to agree on this.
        Assert.All(records, make => Assert.Equal(2, new HashSet<object> { make(Id, "Ada"), make(Id, "Bob"), make(Guid.Empty, "Ada") }.Count));
        Assert.Equal(795, new LocalAiStatistics { AiLevel = 2, AiCount = 1, Games = 9 }.GetHashCode());
    }

    [Fact]
    public void ALobbySeatsItsHostAndSharesItsSeatsWithItsEntry()
    {
        var lobby = new Lobby(Id, "Evening", GameType.Casual, false, true, 3, 0, 0, false, null);
        var entry = new CompactLobby(lobby);
        // Changed after the entry was made, so the entry sees it only if both use the same array.
        lobby.Reservation[2] = true;

        Assert.Equal([Id, Guid.Empty, Guid.Empty], entry.Slots);
        Assert.Equal([false, false, true], entry.Reservation);
        // Without seats there is no place for the host, and the constructor must not fail on it.
        Assert.Empty(new Lobby(Id, null, default, false, false, 0, 0, 0, false, null).Slots);
    }

    [Fact]
    public void AChatLineFollowsTheNumberOfTheLast()
    {
        var thread = new ChatThread();
        thread.AddChatMessage(new() { MessageNumber = 7 });
        thread.AddChatMessage(new());
        thread.ChatMessages.RemoveAt(0);
        thread.AddChatMessage(new());

        // The 7 given by the caller is overwritten with 0, as the second line gets 1. The third
        // gets 2 from the line before it, where the count of lines left would have given 1.
        Assert.Equal([1, 2], thread.ChatMessages.Select(line => line.MessageNumber));
    }
}
