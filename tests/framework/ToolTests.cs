/*
 * Checks small helpers that do not depend on each other: chat ids, a bounded log, a switch on an
 * object's class, a walk over arrays of several dimensions, and the game constants.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class ToolTests
{
    [Fact]
    public void BothUsersFindTheSameChat()
    {
        var one = Guid.Parse("0a000000-0000-0000-0000-00000000000f");
        var other = Guid.Parse("0b000000-0000-0000-0000-000000000001");

        // The greater id comes first, whoever asks. The last digits are ordered the other way
        // round from the first, so the test shows that the leading ones decide.
        Assert.Equal($"{other}{one}", SocialHelpers.CalculateChatThreadIdForTwoUsers(one, other));
        Assert.Equal($"{other}{one}", SocialHelpers.CalculateChatThreadIdForTwoUsers(other, one));
    }

    [Fact]
    public void TheLogKeepsTheNewestEntries()
    {
        var log = new LogRingBuffer<string>(3);
        foreach (var entry in "a b c d".Split(' '))
            log.Enqueue(entry);
        Assert.Equal("bcd", log.ToString());

        log.Limit = 2;
        // Lowering the limit removes nothing by itself. The next Enqueue does, and here drops both
        // b and c.
        Assert.Equal(3, log.ToList().Count);
        log.Enqueue("e");
        Assert.Equal(["d", "e"], log.ToList());
    }

    [Fact]
    public void AMessageReachesTheHandlerOfItsExactClass()
    {
        var handled = new List<object>();
        var handlers = new TypeSwitch().Case<string>(handled.Add).Case<object>(handled.Add);

        handlers.Switch("text");

        // One entry only: the handler for object is not called as well, although a string is an
        // object.
        Assert.Equal(["text"], handled);
        // The argument is a Type object, not a list. Its class has no handler, and the one for
        // object does not step in.
        var failure = Assert.Throws<KeyNotFoundException>(() => handlers.Switch(new List<int>().GetType()));
        Assert.StartsWith("TypeSwitch doesn't know how to handle type System.", failure.Message);
    }

    [Fact]
    public void TheFirstDimensionIsWalkedFastest()
    {
        var visited = new List<(int, int)>();
        new int[2, 3].ForEach((_, at) => visited.Add((at[0], at[1])));
        new int[2, 0].ForEach((_, _) => Assert.Fail("There is nothing to visit"));

        // The opposite of a foreach over such an array, where the last index changes fastest.
        Assert.Equal([(0, 0), (1, 0), (0, 1), (1, 1), (0, 2), (1, 2)], visited);
    }

    [Fact]
    public void ThisGameIsTheEleventhOnTheServer()
    {
        var prefixes = korvoConstants.GamePrefixes.AllGamePrefixes;

        Assert.Equal((15, "qln"), (prefixes.Count, prefixes[10]));
        Assert.Equal("korvo-qlnversion", korvoConstants.HTTPVersionHeader("qln"));
    }
}
