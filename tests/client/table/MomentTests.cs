/*
 * Checks what is visible while things are on their way: gained grapes and buildings, the parents'
 * choices, prices, and tooltips. Tests on an OpenTable call the panels directly, because its
 * message queue stands still; those that need real messages in sequence use a Sitting. The timing
 * of the host's steps is part of each check, since many assertions look at the middle of a
 * movement and would say something else a little earlier or later.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests.Table;

/// <summary>What the eye follows between two decisions.</summary>
public sealed class MomentTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsGainedIsSeenWhenItLandsAndAtOnceWhenItsFlightIsInterrupted(bool interrupted)
    {
        using var table = new OpenTable(expansion: true);
        var (host, panel, sun) = (table.Host, PlayerInfoController.Instance.GetLargePlayerInfo(), EndTurnButton.Instance.Button.Object);
        // The game owns all of this before the flights begin, so the panel has to hold the pieces
        // back by itself.
        OpenTable.Me.RedGrapes[3] = OpenTable.Me.WhiteGrapes[5] = OpenTable.Me.Buildings[(int)StructureType.MediumCellar] = true;
        OpenTable.Me.StructureCards[1] = ShownGame.Find<StructureCard>(SpecificCardType.T_Ristorante);
        panel.ShowEstate(OpenTable.Me, OpenTable.Game, from: sun);
        panel.ShowStructures(OpenTable.Me, from: sun);
        host.Run(0.3);
        // A refresh during the flight must not reveal the pieces early, hence the four zeros.
        panel.UpdateData(OpenTable.Me, OpenTable.Game);
        Assert.Equal((0, 0, 0, 0), Seen());
        // After the interruption no time passes before the count, so the pieces must be there
        // immediately. Otherwise 0.6 more is enough for them to land.
        if (interrupted)
            GameScope.Renew();
        else
            host.Run(0.6);
        Assert.Equal((1, 1, 1, 1), Seen());

        (int Red, int White, int Cellar, int Card) Seen() => (Count("grape-red 3"), Count("grape-white 5"), Count("Cellar1"), Count("Structure1/Face/Plate"));
        int Count(string name) => host.FindAll(name).Count;
    }

    [Fact]
    public void AGrapeThatFasterLetsLandFirstStaysWhenTheOtherLands()
    {
        using var table = new OpenTable();
        var (panel, sun) = (PlayerInfoController.Instance.GetLargePlayerInfo(), EndTurnButton.Instance.Button.Object);
        OptionsManager.SetSpeed(1);
        // Two flights to spot 2 are started one after the other, white and then red, so that the
        // second is under way together with the first when they are hurried on.
        foreach (var track in new[] { OpenTable.Me.WhiteGrapes, OpenTable.Me.RedGrapes })
        {
            track[2] = true;
            panel.ShowEstate(OpenTable.Me, OpenTable.Game, from: sun);
        }
        Sitting.Root.FastForwardAnimations();
        table.Host.Run(1);
        Assert.Equal((1, 1), (table.Host.FindAll("grape-white 2").Count, table.Host.FindAll("grape-red 2").Count));
    }

    [Fact]
    public void TheParentsOfFiveRivalsPassWithinTenSecondsAndShowWhatEachHasChosen()
    {
        using var sitting = new Sitting().Start("pccccc");
        var host = sitting.Host.Until(() => Sitting.Asked);
        OptionsManager.Instance.ChooseSpeed(1);
        host.FrameTime = 1 / 30f;
        // The person answers first, and the time is taken from there, so it covers the rivals
        // alone.
        sitting.Answer();
        var (begun, papas) = (host.Stage.Clock.Time, new HashSet<string>());
        // The condition is also the observer: it runs again and again and notes the name on the
        // ribbon while a chosen gift is visible. The set keeps a name once, however often it is
        // seen.
        sitting.PlayUntil(() =>
        {
            if (host.Stage.Root.Find("Papa")!.AllBelow<Choosable>().Any(gift => gift is { Live: true, Mark: Mark.Chosen }))
                papas.Add(host.Find("Papa/Ribbon/Name").Get<Text>()!.Content);
            return Sitting.Asked && Sitting.Messages.OpenDecision is InteractionWakeUpChartCommand;
        });
        Assert.Equal(5, papas.Count);
        // The lower bound matters as well, since choices that rush past in less than 5 could not
        // be followed.
        Assert.InRange(host.Stage.Clock.Time - begun, 5, 10);
    }

    [Fact]
    public void ThePricesAreThoseThatTheBuildingRivalPays()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        OptionsManager.SetSpeed(1);
        // The rival's buildings are cleared and the display refreshed first, so that the message
        // shows the windmill as newly built.
        Sitting.Live.Players[Sitting.Id(1)].Buildings.AsSpan().Clear();
        _ = Sitting.Root.UpdateHUDInfos();
        Sitting.Messages.DisplayBuildStructure(Sitting.Id(1), StructureType.Windmill);
        Sitting.Messages.DisplayEarnLira(Sitting.Id(1), -3);
        sitting.Host.Run(0.5);
        Assert.Equal("2", sitting.Host.Find("Build/Cottage/Price/Number").Get<Text>()!.Content);
    }

    [Fact]
    public void ABuildingThatDiscountsHavePaidForIsShownBeforeTheNextQuestion()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // Null stands for not yet observed, which lets the loop below tell that apart from a
        // building that was missing.
        var (id, shown) = (Sitting.Live.CurrentPlayer, (bool?)null);
        // Put at the front, so that it is carried out before whatever else is queued.
        Sitting.Live.RoundDescription.EnqueuedActions.Insert(0, new BuildSpecificStructureAction { StructureType = StructureType.Yoke, Discount = 2 });
        Sitting.Messages.CommandStarted += next =>
        {
            // Looks at the first question that starts once the live game has the building, and
            // asks whether the displayed copy has it too. Later questions do not change the
            // finding.
            if (next is IInteraction && HasYoke(Sitting.Live))
                shown ??= HasYoke(Sitting.Root.storedData);
        };
        sitting.PlayUntil(() => shown != null);
        Assert.True(shown);

        bool HasYoke(Game game) => game.Players[id].Buildings[(int)StructureType.Yoke];
    }

    [Fact]
    public void WhatComesUnderARestingPointerIsSilentUntilThePointerMoves()
    {
        using var table = new OpenTable();
        var (host, tooltips) = (table.Host, TooltipManager.Instance);
        // Closing the glossary leaves the pointer where it was, now over something else that has a
        // tooltip.
        host.Click("GlossaryButton").Run(1).Click("Glossary/Close").Run(2);
        Assert.False(tooltips.Shown);
        host.Point(host.Stage.Input.Pointer + new Vector2(1, 0)).Run(1);
        Assert.True(tooltips.Shown);
    }
}
