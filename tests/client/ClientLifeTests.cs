/*
 * Checks that several clients in one process don't share state: one after the other, side by side,
 * and in the tasks they start. Beside runs a further client on its own thread with its own folder,
 * and PlayTwoYears gives a final state that can be compared between runs. The last two tests look
 * for leaks, one through a weak reference to an ended client's messages, the other by searching
 * the static fields of the client's assemblies.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests;

public sealed class ClientLifeTests
{
    /// <summary>Tables that nobody changes, and the files that outlive the clients who write them.</summary>
    static readonly string[] Shared =
    [
        "OptionsManager.Speeds", "Place.All", "CardStand.Poses", "StructureCardController.Gains", "ControllerMenuTabManager.Ways",
        "LorvaneSetupTutorialManager.Stops", "PreferenceFile.Writing",
    ];

    [Fact]
    public void TheNextClientFindsOnlyWhatWasWrittenToTheDisk()
    {
        using (new Headless())
        {
            (AnimationManager.TimeScale, ParameterHolder.Instance.ParentalLockOn) = (3, true);
            Preferences.ProfileName.Value = "Marta";
        }
        // Gets the same folder, which changes only after a test. So the name returns from the
        // disk, while the other two values are back at their defaults.
        using var next = new Headless();
        Assert.Equal((1, false, "Marta"), (AnimationManager.TimeScale, ParameterHolder.Instance.ParentalLockOn, Preferences.ProfileName.Value));
    }

    /// <summary>Each plays a game of its own in a folder of its own, and hears of no error but its own.</summary>
    [Fact]
    public async Task ClientsPlaySideBySideAsIfEachWereAlone()
    {
        var together = await Task.WhenAll(Enumerable.Range(0, 3).Select(seed => Beside(() => PlayTwoYears(seed))));
        // Three seeds must give three different games; otherwise the next comparison couldn't
        // reveal a mix-up.
        Assert.Equal(3, together.Distinct().Count());
        // WhenAll keeps the order of its tasks, so index 1 is the game with seed 1. Played again
        // alone, it must end in the same state.
        Assert.Equal(await Beside(() => PlayTwoYears(seed: 1)), together[1]);
    }

    [Fact]
    public async Task WhatAClientHasSetOffStaysWithIt()
    {
        Preferences.ProfileName.Value = "Anna";
        using var begun = new ManualResetEventSlim();
        // Started by the first client but held back until the second has written its name, so a
        // shared value would show up as Marta.
        var late = Task.Run(() =>
        {
            begun.Wait();
            return Preferences.ProfileName.Value;
        });
        // StartNew doesn't unwrap the task that the function returns: the first await gives the
        // inner task, the second its name.
        var others = await await Beside(() =>
        {
            Preferences.ProfileName.Value = "Marta";
            begun.Set();
            return Task.Run(() => Preferences.ProfileName.Value);
        });
        Assert.Equal(("Marta", "Anna", "Anna"), (others, await late, Preferences.ProfileName.Value));
    }

    [Fact]
    public void NothingHoldsOnToAClientThatHasEnded()
    {
        var ended = PlayAndLeave();
        // Waits at most 50 times 20 ms, about a second, as threads that are still finishing may
        // hold the client a little longer.
        for (var tries = 0; ended.IsAlive && tries < 50; tries++)
        {
            Thread.Sleep(20);
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.False(ended.IsAlive);
    }

    /// <summary>
    /// Being readonly isn't enough: a readonly List is reported because its content can grow,
    /// whereas a const passes. Exceptions are listed in Shared by type and field name.
    /// </summary>
    [Fact]
    public void WhatChangesIsKeptByNoStaticField() => Assert.Empty(
        from floor in Directory.GetFiles(AppContext.BaseDirectory, "Vineyard.Client*.dll")
        where !floor.EndsWith("Tests.dll", StringComparison.Ordinal)
        from type in Assembly.LoadFrom(floor).GetTypes()
        where !type.FullName!.Contains('<', StringComparison.Ordinal)
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let name = $"{type.Name}.{field.Name}"
        where !field.IsLiteral && (!field.IsInitOnly || CanChange(field.FieldType)) && !Shared.Contains(name)
        select $"{name} would be shared by all clients: keep it in a PerClient or a singleton");

    /// <summary>
    /// A StrongBox counts because its Value can be set. A collection counts if it has a public
    /// method that adds in place; one whose Add returns its own type, such as ImmutableList, makes
    /// a new collection and passes.
    /// </summary>
    static bool CanChange(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(StrongBox<>)
        || !type.IsArray && type.IsAssignableTo(typeof(IEnumerable)) && type.GetMethods().Any(method =>
            method.Name is "Add" or "TryAdd" or "Enqueue" or "Push" && method.ReturnType != type);

    /// <summary>Runs another client on a thread of its own.</summary>
    static Task<T> Beside<T>(Func<T> client) => Task.Factory.StartNew(() =>
    {
        // Both calls come before the client's first step, so that it neither joins the calling
        // test's client nor writes to its folder.
        ClientLife.BeginBeside();
        EmptyFolderAttribute.Next();
        return client();
    }, TaskCreationOptions.LongRunning);

    static string PlayTwoYears(int seed)
    {
        using var sitting = new Sitting();
        // Stops at a question in the round with index 2, so that runs with the same seed are
        // compared at the same point.
        sitting.Start("pc", seed).PlayUntil(() => Sitting.Live.CurrentRoundIndex == 2 && Sitting.Asked);
        return Sitting.StateOf(Sitting.Live);
    }

    /// <summary>
    /// Inlined, its locals could stay alive in the test's own frame, and the messages would never
    /// be collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference PlayAndLeave()
    {
        using var sitting = new Sitting();
        sitting.Start("pc").PlayUntil(() => Sitting.Live.CurrentRoundIndex > 0);
        return new(Sitting.Messages);
    }
}
