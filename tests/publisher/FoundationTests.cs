/*
 * Pins the behaviour of the foundation helpers: encryption, the device identifier, logging, the
 * event queue, scene fades, easing, the state machine and small utilities. Tests that depend on
 * time advance the host by hand with Step, giving a frame time where it matters, so results are
 * exact. Services supplies the core and its managers, and its indexer reads and writes stored
 * values by name. Many expectations are literal numbers or strings, so a change in order, rounding
 * or format shows up here.
 */
using System.Collections;
using System.Numerics;
using BelmoraNet.Foundation;
using BelmoraNet.Foundation.States;
using BelmoraNet.Utils;
using Extensions = BelmoraNet.Foundation.Extensions;
using TransitionType = BelmoraNet.TransitionType;

namespace Vineyard.Publisher.Tests;

public sealed class FoundationTests : IDisposable
{
    readonly Services s = new();

    public void Dispose() => s.Dispose();

    /// <summary>
    /// The number is the length of the Base64 text. Texts of 0 and 24 characters both give 96 and
    /// one of 32 gives 128, so the length grows in steps.
    /// </summary>
    [Theory]
    [InlineData("", 96)]
    [InlineData("thirty-two bytes of plain letter", 128)]
    [InlineData("Côte rôtie, très fraîche", 96)]
    public void ACipherTextIsNeverTheSameAndOpensWithItsPhraseOnly(string text, int length)
    {
        // The phrase ends in half a surrogate pair, which is not valid Unicode on its own, and
        // must still work in both directions.
        const string phrase = "half a pair: \uD83C";
        var (first, second) = (StringCipher.Encrypt(text, phrase), StringCipher.Encrypt(text, phrase));
        Assert.NotEqual(first, second);
        Assert.Equal((text, text, length),
            (StringCipher.Decrypt(first, phrase), StringCipher.Decrypt(second, phrase), Convert.FromBase64String(first).Length));
        // Both cuts keep a length divisible by four, so they are still well-formed Base64 and must
        // be rejected for what they contain.
        Assert.All((string[])["no Base64", first[..40], first[..^8]], damaged => Assert.Null(StringCipher.TryDecrypt(damaged, phrase)));
        // A wrong phrase may yield null or other text; the test only demands that it is not the
        // plain text.
        Assert.NotEqual(text, StringCipher.TryDecrypt(first, "another"));
    }

    [Fact]
    public void TheIdentifierIsStableFollowsTheAgentAndLeavesTheSharedSourceAlone()
    {
        var seed = new RandomManagerEngine().GetSeed();
        // The stored key is cleared in every round so that a new one is made; fifty rounds give a
        // surrogate, which might turn up only now and then, a chance to appear.
        for (var device = 0; device < 50; device++)
        {
            s["key"] = null;
            var id = UniqueId.GetUniqueId();
            Assert.Equal((63, id, false), (id.Length, UniqueId.GetUniqueId(), s["key"]!.Any(char.IsSurrogate)));
            Assert.NotEqual(id, UniqueId.GetUniqueId(CoreApplication.GetUserAgent() + "1"));
        }
        // An unchanged seed shows that making fifty keys did not disturb the shared random source.
        Assert.Equal(seed, new RandomManagerEngine().GetSeed());
    }

    [Fact]
    public void TheLogHasOneFormAndThreeLevels()
    {
        BelmoLogger.Debug("M", "dropped");
        BelmoLogger.Info("M", "plain", new Hashtable());
        BelmoLogger.Notice("M", "noted", Reflection.HashtableFromObject(new { List = new[] { new { Kind = Severity.Fatal } } }));
        // From here on an error is logged as a warning, while its text still says [Error].
        BelmoLogger.EnableTestMode = true;
        BelmoLogger.Error("M", "softened");
        Assert.All(s.Entries, entry => Assert.Matches(@"^\[\d{4}-\d\d-\d\dT[\d:]{8}\.\d{7}Z\]", entry.Text));
        // The timestamp with its brackets is 30 characters long, so cutting there leaves the
        // stable part. An empty table adds nothing to the line, an array becomes an object keyed
        // by index, and an enum is written by name.
        Assert.Equal(["Info [Info][M] plain", """Warning [Notice][M] noted {"List":{"0":{"Kind":"Fatal"}}}""", "Warning [Error][M] softened"],
            s.Entries.Select(entry => $"{entry.Level} {entry.Text[30..]}"));
    }

    [Fact]
    public void EventsOfFourThreadsRunOnTheMainOneInOrder()
    {
        var (events, main, seen) = (s.Core.EventManager!, Environment.CurrentManagedThreadId, new List<(int Thread, int Number)>());
        foreach (var thread in Enumerable.Range(0, 4))
            new Thread(() =>
            {
                // The number is replaced by -1 if the event runs on another thread, which makes
                // the comparison of the sequence fail. Order is checked within a thread, not
                // between threads.
                for (var i = 0; i < 250; i++)
                    events.QueueEvent((from, number) => seen.Add((from, Environment.CurrentManagedThreadId == main ? number : -1)),
                    thread, i);
            }).Start();
        s.Host.Until(() => seen.Count == 1000);
        Assert.All(seen.GroupBy(e => e.Thread), ofOne => Assert.Equal(Enumerable.Range(0, 250), ofOne.Select(e => e.Number)));
    }

    [Fact]
    public void AFailingEventHoldsTheOthersUpForOneFrame()
    {
        var (events, seen) = (s.Core.EventManager!, "");
        // This event queues another one while the queue is being worked off; "late" must therefore
        // come behind "next", which was already waiting.
        events.QueueEvent(() => events.QueueEvent(() => seen += "late "));
        events.QueueEvent(() => throw new InvalidOperationException("sour"));
        events.QueueEvent(word => seen += word, "next ");
        s.Host.Expect("There was an error when calling the function").Expect("sour").Step();
        // The exception ends this frame's work, so "next" is still waiting and runs one frame
        // later.
        Assert.Equal("", seen);
        s.Host.Step();
        Assert.Equal("next late ", seen);
    }

    /// <summary>
    /// Each course lists the visible scene and the fade's alpha after 3, 5, 7 and 13 frames.
    /// FadeOutIn spends half its duration on each side: 3 frames are about 0.3 of 0.5 seconds, so
    /// alpha is 0.6. A duration of -1 changes the scene without a fade.
    /// </summary>
    [Theory]
    [InlineData(TransitionType.FadeOutIn, 1, "a0.6 a1.0 b0.8 b0.0")]
    [InlineData(TransitionType.FadeOut, 1, "a0.3 a0.5 a0.7 b0.0")]
    [InlineData(TransitionType.FadeIn, 1, "b0.8 b0.6 b0.4 b0.0")]
    [InlineData(TransitionType.None, 1, "b0.0 b0.0 b0.0 b0.0")]
    [InlineData(TransitionType.FadeOutIn, -1, "b0.0 b0.0 b0.0 b0.0")]
    public void ScenesChangeBehindAFade(TransitionType type, float duration, string course)
    {
        var scenes = s.Core.SceneTransitionManager!;
        scenes.Scenes["a"] = scenes.Scenes["b"] = _ => { };
        scenes.DisplayScene("a", TransitionType.None, 0);
        s.Host.Step(3);
        scenes.DisplayScene("b", type, duration);
        // This request arrives during the change to "b" and must be ignored, otherwise the course
        // would end on "a".
        scenes.DisplayScene("a", type, duration);
        // A frame of 0.0999 seconds keeps five frames at 0.4995, just short of the half-way point,
        // so "a" is still showing at alpha 1.0.
        Assert.Equal(course, string.Join(' ', ((int[])[3, 2, 2, 6]).Select(frames =>
            (s.Host.Step(frames, 0.0999f).FindAll("a").Count > 0 ? "a" : "b") + $"{scenes.FadingAlpha:0.0}")));
        Assert.False(scenes.IsTransitioning);
    }

    [Theory]
    [InlineData("marta@vine.example", false)]      // its last part is too long
    [InlineData("marta.b@vine.de", true)]
    [InlineData("\"m b\"@[10.0.0.1]", true)]
    [InlineData("marta..b@vine.de", false)]
    [InlineData("marta.@vine.de", false)]
    [InlineData("marta@vine.de\n", false)]
    public void EmailAddresses(string text, bool valid) => Assert.Equal(valid, EmailFormatValidator.IsValidEmail(text));

    [Fact]
    public void ATweenEndsOnItsExactTargetOneFrameLateAndOutlivesItsObject()
    {
        var (values, o) = (new List<float>(), s.Host.Stage.Content.Add("Moved"));
        s.Host.Step(frameTime: 0.25f);
        // Moving the iterator by hand leaves the host's frame time at 0.25, so every step is a
        // quarter of the duration. The curve gives 0.5, 4, 7.5 and 8, then the exact target is set
        // once more before the completion adds -1.
        var steps = Easing.EaseFromTo(0, 8, 1, EaseType.CubeInOut, values.Add, () => values.Add(-1));
        while (steps.MoveNext())
        {
        }
        Assert.Equal([0.5f, 4, 7.5f, 8, 8, -1], values);

        steps = Easing.MoveFrom(o, new(8, 0, 0), 1);
        // The tuple is evaluated from left to right: the object is at 8 before the first step, and
        // a quarter of the way back to 0 it is at 6.
        Assert.Equal((8, true, 6), (o.LocalPosition.X, steps.MoveNext(), o.LocalPosition.X));
        steps = Easing.MoveTo(o, Vector3.One, 1, default, () => values.Clear());
        // The object is destroyed before the first step; the tween must still run to its end and
        // call its completion, which empties the list.
        o.Destroy();
        while (steps.MoveNext())
        {
        }
        Assert.Empty(values);

        // The two frames add up to 3 seconds. That is one and a half rounds of 2 seconds, so Loop
        // gives 5; the offset is a share of a round, so 0.25 gives 7.5. Wave is at three quarters
        // of its 4 seconds, its lowest point.
        s.Host.Step(frameTime: 2.75f);
        Assert.Equal((5, 7.5f, 0), (Easing.Loop(2, 0, 10), Easing.Loop(2, 0, 10, 0.25f), MathF.Round(Easing.Wave(4, 0, 2), 4)));
    }

    /// <summary>
    /// The kinds are given as numbers, so reordering the enum breaks these cases as well. A
    /// negative share means that the curve first moves away from its target.
    /// </summary>
    [Theory]
    [InlineData(2, 0.4375f)]
    [InlineData(7, -0.0641f)]
    [InlineData(10, 0.0055f)]
    [InlineData(14, 0.3827f)]
    [InlineData(15, 0.1464f)]
    [InlineData(17, 0.9116f)]
    public void CurvesAfterAQuarterOfTheTime(int kind, float share) => Assert.Equal(share, ((Easer)(EaseType)kind).At(0.25f), 0.0001f);

    [Fact]
    public void AStateMachineFiresTheFirstTransitionThatHoldsAndOneAtATime()
    {
        var (machine, story, alarm) = (new StateMachine("test"), "", false);
        ActionState State(string name) =>
            machine.AddActionState(name, () => story += $"+{name} ", () => story += $"{name}{(machine.FirstUpdate ? "!" : "")} ", () => story += $"-{name} ");
        var (a, b, c) = (State("a"), State("b"), State("c"));
        machine.AddTransition(c, () => alarm);
        machine.AddTransition(a, b, () => true);
        machine.AddTransition(b, a, () => true);
        // Setting the state directly runs no enter action and does not mark a first update, so the
        // story begins with a plain "a".
        machine.CurrentState = a;
        machine.Update();
        alarm = true;
        for (var i = 0; i < 3; i++)
            machine.Update();
        // In the second update c wins over a because its transition was added first. Its condition
        // still holds afterwards, but c is not entered again, and an update without a change
        // leaves no previous state.
        Assert.Equal(("a -a +b b! -b +c c! c ", null), (story, machine.PreviousState));
    }

    [Fact]
    public void TheSmallTools()
    {
        // With seed 0 the product term vanishes, so the first number is the generator's increment.
        var lcg = new LCGRandomGenerator(0);
        Assert.Equal((1013904223u, 1196435762u), (lcg.Rand(), lcg.Rand()));
        List<int> cards = [1, 2, 3];
        new LCGRandomGenerator(0).Shuffle(cards);
        Assert.Equal([3, 1, 2], cards);
        // Diff works in both directions and drops duplicates: 3 is in both lists and disappears,
        // while 4 comes from the second.
        Assert.Equal([1, 2, 4], new List<int> { 1, 2, 2, 3 }.Diff([3, 4]));
        Assert.Equal(["by", "iw", "vi", "en"],
            ((SystemLanguage[])[LanguageHelper.Of("be_BY.UTF-8"), (SystemLanguage)17, SystemLanguage.Vietnamese, SystemLanguage.ChineseSimplified])
            .Select(LanguageHelper.Get2LetterISOCodeFromSystemLanguage));
        Assert.Equal((-1, int.MinValue), (Extensions.ListExtension.Max(new List<int> { -5, -7 }), Extensions.ListExtension.Sum([int.MaxValue, 1])));
        // The 999.6 milliseconds round up to a full second, and units that are zero are left out.
        Assert.Equal("2 weeks, 1 day, 1 second", Extensions.TimeSpanExtension.ToStringExtended(TimeSpan.FromDays(15) + TimeSpan.FromMilliseconds(999.6)));
        Assert.Equal("Icons/logo", TextureLoader.GetResourcePath(@"game\data\Resources\Icons\logo.png"));

        // The excluded word matches inside a name and with its case: "accessToken" contains
        // "Token" and is dropped, while "token" stays.
        var table = Reflection.HashtableFromObject(new { accessToken = "a", token = "b", Inner = new { Deep = 1 }, Numbers = cards },
            new HashSet<string> { "Token" }, 2)!;
        Assert.Equal((false, "b", null, cards), (table.ContainsKey("accessToken"), table["token"], ((Hashtable)table["Inner"]!)["Deep"], table["Numbers"]));
        Assert.Equal(5, Reflection.HashtableFromObject(5)!["array"]);
    }
}
