/*
 * Plays a real session up to a point where the rules wait for the player, then puts one decision
 * to that player and checks the stage that opens for it. Ask hands out goods written in a short
 * notation, queues the action under test and returns its stage; AskAndPress also makes the presses
 * that a case in Cases lists. From there a test reads the texts on the stage, clicks the sun or
 * sends an answer past the stage, and looks through the commands in sitting.Started. Several tests
 * also compare the stored player, from whom moves are shown, with the goods expected after the
 * move. The session, its host and the player are shared by the helpers, so Ask must come before
 * anything that needs a stage.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Tests.Decisions;

/// <summary>The decisions about the own vineyard, asked by the real rules and answered with the pointer.</summary>
public sealed class InteractionTests : IDisposable
{
    /// <summary>What the rules ask, what the player owns, what they press, and the answer that the sun then sends; none when it stays pale.</summary>
    static readonly Dictionary<string, (QLNActionBase Step, string Owns, string Presses, string? Answer, string Says)> Cases = new()
    {
        ["plant"]             = (new PlantAction(), "S_Surveyor V_Merlot Irrigation Windmill 0:V_Merlot 0:V_Malvasia 2:V_Trebbiano",
                                 "Field2", "1 2", "7 of 5|5 of 7|Windmill"),
        ["plant too much"]    = (new PlantAction(), "V_Merlot Irrigation 0:V_Merlot 0:V_Malvasia 1:V_Merlot sold2", "Field0", null, "2 too much|6 of 6"),
        ["plant no trellis"]  = (new PlantAction(), "V_Pinot V_Merlot Irrigation", "< Field0", null, "This vine needs a trellis"),
        ["plant lacks both"]  = (new PlantAction(), "V_CabernetSauvignon V_Malvasia", "< Field0", null, "This vine needs a trellis and irrigation"),
        ["plant what can be"] = (new PlantAction(), "V_Pinot V_Merlot Irrigation", "Field0", "1 0", "3 of 5"),
        ["plant anyway"]      = (new PlantAction { IgnorePrerequisites = true, IgnoreFieldValue = true }, "V_Pinot 0:V_Merlot 0:V_Syrah 3:T_Cafe",
                                 "Field0", "0 0", "7 of 5"),
        ["harvest"]           = (new HarvestAction(), "2:V_Syrah 2:V_Syrah 2:V_SauvignonBlanc 1:V_Pinot r3 r4",
                                 "Field2", "2", "4 is taken, so it becomes 2|No vines"),
        ["harvest eleven"]    = (new HarvestAction(), "0:V_CabernetSauvignon 0:V_CabernetSauvignon 0:V_Merlot r9",
                                 "Field0", "0", "9 is taken, so it becomes 8"),
        ["harvest no room"]   = (new HarvestAction(), "0:V_Pinot r1", "Field0", "0", "No room: this grape is lost"),
        ["harvest let go"]    = (new HarvestAction(), "0:V_Pinot", "Field0 Field0", null, ""),
        ["uproot"]            = (new UprootAction { Amount = 2 }, "0:V_Pinot 2:V_Syrah 2:V_Merlot", "Field2Vine1 Field0Vine0", "2 1 0 0", "2 of 2"),
        ["swap refused"]      = (new SwitchVinesAction(), "0:V_Chardonnay 0:V_Malvasia 1:V_Merlot 1:V_Merlot 2:V_Pinot",
                                 "Field0Vine0 Field1Vine0", null, "1 too much"),
        ["swap"]              = (new SwitchVinesAction(), "0:V_Chardonnay 0:V_Malvasia 1:V_Merlot 1:V_Syrah",
                                 "Field0Vine0 Field0Vine1 Field1Vine0", "0 0 1 0", ""),
        ["swap in one field"] = (new SwitchVinesAction(), "0:V_Pinot 0:V_Malvasia 1:V_Syrah", "Field0Vine0 Field0Vine1", null, "Both are in the same field"),
        ["buy field"]         = (new BuySellFieldsAction(), "0:V_Pinot sold2 $7", "Field2", "2", "Vines grow here"),
        ["field unaffordable"] = (new BuySellFieldsAction(), "sold2 $6", "Field2", null, "Coins missing: 1"),

        ["wine lowered"]      = (new MakeWineAction(), "r5 R3", "RedGrape5", "0 5", "Your cellar ends at 3|3 is taken, so it becomes 2"),
        ["wine white"]        = (new MakeWineAction(), "w8 MediumCellar", "WhiteGrape8", "1 8", "Your cellar ends at 6"),
        ["wine blush"]        = (new MakeWineAction(), "r3 r7 w5 w1 B6 R1 MediumCellar",
                                 "RedGrape3 WhiteGrape5", "0 3 1 5", "Blush wine|6 is taken, so it becomes 5"),
        ["wine blush nine"]   = (new MakeWineAction(), "r5 w4 MediumCellar LargeCellar", "RedGrape5 WhiteGrape4", "0 5 1 4", "Blush wine"),
        ["wine blush six"]    = (new MakeWineAction(), "r5 w4 MediumCellar", "RedGrape5 WhiteGrape4", "0 5 1 4", "Your cellar ends at 6"),
        ["wine of two reds"]  = (new MakeWineAction(), "r3 r4 MediumCellar", "RedGrape3 RedGrape4", null, "These grapes make no wine"),
        ["wine flat"]         = (new MakeWineAction(), "r1 r2 w3 MediumCellar LargeCellar",
                                 "RedGrape1 RedGrape2 WhiteGrape3", null, "These grapes make no wine"),
        ["wine too weak"]     = (new MakeWineAction(), "r1 w2 MediumCellar", "RedGrape1 WhiteGrape2", null, "These grapes make no wine"),
        ["wine no cellar"]    = (new MakeWineAction(), "r3 w2", "RedGrape3 WhiteGrape2", null, "Needs the medium cellar"),
        ["wine no place"]     = (new MakeWineAction(), "r1 w2 R1", "RedGrape1", null, "No free place for this wine"),
        ["wine sparkling"]    = (new MakeWineAction { IgnoreCellar = true, Supervisor = true }, "r2 r4 w4",
                                 "RedGrape2 RedGrape4 WhiteGrape4", "0 2 0 4 1 4", "Supervisor"),
        ["wine and more"]     = (new MakeWineAction { FollowUpActions = { new MakeWineAction { Optional = true } } }, "r5 w4 w1 MediumCellar 0:T_Patio",
                                 "RedGrape5 WhiteGrape1", "0 5 1 1", "1 more wine after this|2|Coins"),
        ["wine wrong kind"]   = (new MakeWineAction { MustBeType = WineType.Blush }, "r5 w1 MediumCellar", "RedGrape5", null, "Must be: Blush wine"),
        ["wine too low"]      = (new MakeWineAction { MinValue = 4 }, "r3 r5 MediumCellar", "RedGrape3", null, "Must be 4 or more"),
        ["charmat"]           = (new MakeWineAction(), "r4 w3 MediumCellar LargeCellar 0:T_Charmat", "RedGrape4 WhiteGrape3", "0 4 1 3 1", "Sparkling wine"),
        ["charmat off"]       = (new MakeWineAction(), "r4 w3 MediumCellar LargeCellar 0:T_Charmat", "RedGrape4 WhiteGrape3 Charmat", "0 4 1 3", "Blush wine"),
        ["charmat no place"]  = (new MakeWineAction(), "r4 w3 S7 MediumCellar LargeCellar 0:T_Charmat", "RedGrape4 WhiteGrape3", "0 4 1 3", "Blush wine"),
        ["sell grapes"]       = (new SellGrapesAction(), "r2 r5 r8 w4 w1", "RedGrape2 RedGrape5 RedGrape8 WhiteGrape4", "2 5 8 / 4", "8|Coins"),
        ["give up grapes"]    = (new DiscardCrushedAction { Amount = 2, MinValue = 3 }, "r1 r3 w6 w7", "RedGrape1 WhiteGrape6 RedGrape3", "1 6 0 3", "2 of 2"),
        ["give up low wine"]  = (new DiscardWineAction { MinValue = 4, WineType = WineType.White }, "W3 W5 R1 MediumCellar",
                                 "WhiteWine3", null, "Must be 4 or more"),
        ["give up wine"]      = (new DiscardWineAction { MinValue = 4, WineType = WineType.White }, "W3 W5 MediumCellar", "WhiteWine3 WhiteWine5", "1 5", ""),
        ["give up for coins"] = (new DiscardWineAction { WineType = WineType.Any, FollowUpActions = { new EarnLiraAction { Amount = 4 } } },
                                 "R3", "RedWine3", "0 3", "4|Coins"),
        ["age wines"]         = (new AgeSpecificWinesAction { MaxCount = 3 }, "R3 B5 W1 MediumCellar", "RedWine3 BlushWine5", "0 3 2 5", "2 of up to 3"),
        ["age what can't"]    = (new AgeOneWineAction(), "R3 W3", "RedWine3", "0 3", "No room: it stays as it is"),
        ["sell wine"]         = (new SellWineTokenAction(), "R3 B5 MediumCellar", "BlushWine5", "2 5", "Points"),
        ["order"]             = (new FillOrderAction(), "V_Pinot O_4Re_2W_3S_1R W4 R5 R1 MediumCellar", "WhiteWine4 RedWine5", "1 0 5 1 4", "2 of 2"),
        ["order with a bonus"] = (new FillOrderAction { FollowUpActions = { new EarnScoreAction { Amount = 3 }, new EarnLiraAction { Amount = 8 } } },
                                 "O_4Re_2W_3S_1R W4 R5 MediumCellar", "WhiteWine4 RedWine5", "0 0 5 1 4", "6|Points|8|Coins|+1"),
        ["order of one kind"] = (new FillOrderAction(), "O_4Re_3Re_2Re_4S_1R R2 R3 R6 MediumCellar", "RedWine3 RedWine2 RedWine6", "0 0 2 0 3 0 6", ""),
        ["order not asked"]   = (new FillOrderAction(), "O_4Re_2W_3S_1R W4 R5 B4 MediumCellar",
                                 "WhiteWine4 RedWine5 BlushWine4", null, "The order does not ask for this"),

        ["build"]             = (new BuildStructureAction { Discount = 2 }, "T_Academy T_Dock Trellis $3",
                                 "Cottage", "4", "2 coins less|Needs the medium cellar|Coins missing: 1"),
        ["build a card"]      = (new BuildStructureAction(), "V_Pinot T_Academy $9", "", "142", "Academy"),
        ["build no place"]    = (new BuildStructureAction(), "T_Academy 0:T_Cafe 1:T_Patio 0:V_Pinot 1:V_Pinot 2:V_Pinot $9", "Trellis", "0",
                                 "No free place for a structure"),
        ["build over limit"]  = (new BuildStructureAction { Discount = 9, MaxValue = 4 }, "$0", "Windmill", null, "Only up to 4 coins|Free"),
        ["place"]             = (Placing(T_Dock), "0:T_Cafe 1:T_Patio 0:V_Pinot", "", "3", "Taken|Vines grow here"),
        ["tear down"]         = (new DestroyStructureAction(), "0:T_Cafe 4:T_Fountain sold1", "Place4", "4", ""),
        ["take back"]         = (new RetrieveWorkerAction(), "Yoke yoked", "Yoke/Worker0", "-1 -1 -1", "It can work again this year"),
        ["take back a pupil"] = (new RetrieveWorkerAction(), "trained", "W_TrainAWorker/Worker0", "-2 0 0", ""),
        ["discard"]           = (Discarding(2, from: 2), "V_Pinot V_Pinot W_Judge V_Syrah V_Syrah", "Card4 Card2", "4 2", "2 of 2"),
        ["discard too many"]  = (Discarding(2), "V_Pinot V_Pinot V_Merlot V_Syrah S_Surveyor O_6B_3S_1R W_Judge T_Dock T_Cafe",
                                 "Card0 Card1 Card2", null, "Too many chosen"),
    };

    /// <summary>
    /// xUnit builds a new instance for each test case, so this initializer gives each case its own
    /// session, and Dispose ends it afterwards. The rules are then waiting for a worker to be
    /// placed, which is the pause in which Ask slips its own actions in.
    /// </summary>
    readonly Sitting sitting = new Sitting().Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>();

    /// <summary>
    /// Just the keys go to xUnit, which can then list the cases by name; the actions themselves are
    /// looked up in Cases inside the test.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    Headless Host => sitting.Host;
    static Player Self => Answering.Player;

    public void Dispose() => sitting.Dispose();

    /// <summary>
    /// Runs a whole case. In "harvest" the player already has red grapes 3 and 4, so a new red 4
    /// passes over the taken 3 and becomes 2; the stage must say so, and the answer sent is 2, the
    /// index of the pressed field.
    /// </summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void ThePressesGiveTheAnswerOrTheReasonAndTheRulesAgree(string name)
    {
        var (_, _, _, answer, says) = Cases[name];
        var stage = AskAndPress(name);

        var texts = stage.Object.AllBelow<Text>().ToList();
        // The expected words are separated by bars, and each must equal the whole of some text on
        // the stage, not merely occur within it. So "8|Coins" needs one text that is exactly 8 and
        // another that is exactly Coins. An empty string expects nothing.
        Assert.All(says.Split('|', StringSplitOptions.RemoveEmptyEntries), words => Assert.Contains(words, texts.Select(text => text.Words.ToString())));
        // Selecting the contents makes a failure print the very texts that didn't fit.
        Assert.Empty(texts.Where(text => text.IsCut || text.IsShortened).Select(text => text.Content));
        // Checked before the click, because the sun's state is the whole result of a case without
        // an answer, which ends here.
        Assert.Equal(answer != null, EndTurnButton.Instance.Active);
        if (answer == null)
            return;

        Host.Click(EndTurnButton.Instance.Button);
        // The extra grape choice that Ask queues behind the steps is the next question, so
        // reaching it means that the answer has been worked through.
        Host.Until(() => Sitting.Asked, seconds: 30);
        // Started was emptied in Ask, so the first command that Told can read is the answer to
        // this decision. First throws if no answer was sent.
        Assert.Equal(answer, sitting.Started.Select(Told).First(told => told != null));
    }

    /// <summary>
    /// The stage stays open with its presses made while the language changes, so the texts have to
    /// be laid out anew in place. The cases were picked with refusals, tags or prices on the stage.
    /// </summary>
    [Theory]
    [InlineData("build")]
    [InlineData("order not asked")]
    [InlineData("plant too much")]
    [InlineData("give up low wine")]
    public void WhatADecisionSaysKeepsItsPlaceInEachLanguage(string name)
    {
        var stage = AskAndPress(name);
        // English comes last, so the loop ends in the language in which the words in Cases are
        // written.
        foreach (var language in new[] { "de", "fr", "en" })
        {
            OptionsManager.Instance.ToggleLanguage(language);
            Host.Run(0.3);
            Assert.Empty(stage.Object.AllBelow<Text>().Where(text => text.IsCut || text.IsShortened).Select(text => text.Content));
            // Compares the left and right edges of a tag with those of its plate and lets it stick
            // out by less than 3 on either side; height isn't checked. The tag's words serve as
            // the failure message.
            Assert.All(stage.Object.AllBelow<Choosable>().SelectMany(plate => plate.Over.Below().Where(part => part.Name == "Tag"), (plate, tag) => (plate, tag)), on =>
                Assert.True(on.tag.Corner(0, 0).X > on.plate.Object.Corner(0, 0).X - 3 && on.tag.Corner(1, 0).X < on.plate.Object.Corner(1, 0).X + 3,
                    on.tag.Find<Text>("Words")!.Content));
            // Not every stage need have a Deal, hence the empty list. Two opposite corners inside
            // the stage are enough to prove that an upright text lies within it.
            Assert.All(stage.Object.Find("Deal")?.AllBelow<Text>() ?? [], text =>
                Assert.True(stage.Object.Contains(text.Object.Corner(0, 0)) && stage.Object.Contains(text.Object.Corner(1, 1)), text.Content));
        }
    }

    /// <summary>
    /// Uses the goods and the step of a case but not its presses: Return takes whatever is framed.
    /// In "wine blush nine" the first Return takes the red 5 and moves the frame to WhiteGrape4,
    /// and the second takes that and moves it to the sun.
    /// </summary>
    [Theory]
    [InlineData("plant too much", 0, "Field1")]         // Field0 has no room for that vine
    [InlineData("wine no cellar", 1, "Sun")]            // red and white together would need a better cellar
    [InlineData("wine blush nine", 1, "WhiteGrape4")]
    [InlineData("wine blush nine", 2, "Sun")]
    public void TheKeysLeadToWhatCanBeDoneNext(string name, int presses, string framed)
    {
        Ask(Cases[name].Owns, Cases[name].Step);
        // The frame is what the keys act on, so they are switched on before anything is read, even
        // where no key is pressed.
        InputTypeHelper.Instance.ForceEnableKeys();
        Host.Run(0.5);
        for (var i = 0; i < presses; i++)
            Host.Type(Key.Return).Run(0.3);
        // With nothing selected the name is null, which fails the comparison instead of throwing.
        Assert.Equal(framed, Host.Stage.Events.Selected?.Name);
    }

    /// <summary>
    /// The first case merely supplies an open stage; its decision doesn't matter, since the foot is
    /// then filled directly in three ways.
    /// </summary>
    [Fact]
    public void ALongFootKeepsToItsSheet()
    {
        var stage = Ask(Cases.First().Value.Owns, Cases.First().Value.Step);
        var vine = Pieces.Thing(Pieces.Icon("vine"), Literal("Cabernet Sauvignon"));
        // Forty words of four letters and 39 spaces make 199 characters, far more than a foot gets
        // in the cases above.
        var sentence = Pieces.Said(Literal(string.Join(' ', Enumerable.Repeat("word", 40))));
        // Kept as delegates so that the loop can pose one foot, let the host lay it out and
        // measure it before the next one is posed.
        Action[] feet = [() => stage.Deal([vine, vine, vine], [sentence]), () => stage.NoDeal([vine, vine], sentence), () => stage.Note(vine, sentence)];
        foreach (var pose in feet)
        {
            pose();
            Host.Step();
            // Deal must exist here, unlike in the language test, because a foot has just been
            // posed; a missing one should fail loudly.
            Assert.All(stage.Object.Find("Deal")!.AllBelow<Text>(), text =>
                Assert.True(stage.Object.Contains(text.Object.Corner(0, 0)) && stage.Object.Contains(text.Object.Corner(1, 1)), text.Content));
        }
    }

    /// <summary>
    /// A field is pressed but not yet confirmed with the sun when the refresh comes. Afterwards
    /// neither the sun nor the stage may be active, so the half-made choice can't be sent.
    /// </summary>
    [Fact]
    public void ARefreshEndsAHalfMadeChoice()
    {
        var stage = Ask("0:V_Pinot", new HarvestAction());
        // The spot is remembered before the refresh, because the second click has to hit the same
        // place without looking for a field on a stage that is gone by then.
        var field = Host.Click("Harvest/Field0").Place("Harvest/Field0");
        Sitting.Root.UpdateHUDInfos();
        Host.Click(field).Run(1);
        // Comparing both as one tuple shows both states when the test fails.
        Assert.Equal((false, false), (EndTurnButton.Instance.Active, stage.Object.Active));
    }

    /// <summary>
    /// The three coins must read 1, 2 and 3 in the order in which the stage holds them, whatever
    /// grapes the player owns.
    /// </summary>
    [Fact]
    public void EachThirdOfTheCrushPadNamesItsPrice()
    {
        var stage = Ask("r2", new SellGrapesAction());
        Assert.Equal(["1", "2", "3"], stage.Object.Below().Where(part => part.Name == "Coin").Select(coin => coin.GetBelow<Text>()!.Content));
    }

    /// <summary>
    /// One Pinot yields a red and a white grape of 1, which the rules report as two commands; the
    /// player should see them together.
    /// </summary>
    [Fact]
    public void AHarvestAndItsTwoGrapesAreOneShowing()
    {
        var stage = Ask("0:V_Pinot", new HarvestAction());
        Answering.Send(0);      // past the stage, as in a replay: what the player has chosen there isn't shown again
        // The wait for the first command comes before the wait for the stage to go, or a stage
        // that isn't shown yet would end the wait too early.
        Host.Until(() => sitting.Started.Exists(command => command is DisplayEarnCrushedCommand)).Until(() => !stage.Shown);
        // Inactive beads are left out, and the names are sorted because it doesn't matter which
        // bead comes first.
        Assert.Equal(["RedGrape1", "WhiteGrape1"], stage.Scene.Find("Beads")!.Children.Where(bead => bead.Active).Select(bead => bead.Name).Order());
        Assert.Equal(2, sitting.Started.Count(command => command is DisplayEarnCrushedCommand));
    }

    /// <summary>
    /// After the sun is clicked, the move has already been seen on the stage where it was chosen.
    /// From then until the next question no stage but Choice may be shown, and that includes the
    /// one just used.
    /// </summary>
    [Theory]
    [InlineData("harvest")]
    [InlineData("swap")]
    [InlineData("order")]
    [InlineData("build")]
    public void WhatWasChosenOnAStageIsNotShownASecondTime(string name)
    {
        AskAndPress(name);
        Host.Click(EndTurnButton.Instance.Button);
        // Subscribed after the click, so that the steps in which the stage was rightly shown don't
        // count. The check runs at every step, since a stage that flashes up briefly would be
        // missed by a look at the end.
        Host.Stepped += () => Assert.DoesNotContain(Host.Stage.Root.AllBelow<DecisionStage>(), other => other.Shown && other.Object.Name != "Choice");
        Host.Until(() => Sitting.Asked, seconds: 30);
    }

    /// <summary>
    /// Making a wine takes grapes away and brings a wine, and both could be shown as moves of their
    /// own. For a wine made on the stage, neither may open a further stage.
    /// </summary>
    [Fact]
    public void AWineThatWasMadeByHandIsNotShownAgainAsLostGrapesAndANewWine()
    {
        Ask("w3", new MakeWineAction());
        var shown = new HashSet<string>();
        // Gathers the names of the stages present at each step, shown or not. It starts before the
        // presses, so MakeWine is expected in the set.
        Host.Stepped += () => shown.UnionWith(Host.Stage.Root.AllBelow<DecisionStage>().Select(stage => stage.Object.Name));
        Host.Click("MakeWine/WhiteGrape3").Click(EndTurnButton.Instance.Button).Until(() => Sitting.Asked, seconds: 30);
        // The command for the new wine must have started all the same; it is its own stage that
        // has to stay away.
        Assert.Contains(sitting.Started, command => command is DisplayEarnWineCommand);
        Assert.Equal(["MakeWine", "Choice"], shown);        // the choice is the next question
        // The mark that a wine is being made must be down again by the time of the next question,
        // so that it can't affect moves that come later.
        Assert.False(MakeWineInteraction.Instance.WineMaking);
    }

    /// <summary>No refresh comes between them.</summary>
    [Fact]
    public void ARivalsGrapeThatGoesAfterAWineWasMadeIsSeenToGo()
    {
        // The messages are called directly for the second player, without the rules, which fixes
        // their order exactly.
        var (rival, messages) = (Sitting.Id(1), Sitting.Messages);
        var stored = Sitting.Root.storedData.Players[rival];
        // The white 3 goes into the wine and the red 2 has nothing to do with it. An indexer's
        // place is the grape's value.
        stored.WhiteGrapes[3] = stored.RedGrapes[2] = true;
        messages.DisplayMakeWine(rival, [CrushedType.White], [3], 3, WineType.White, ignoreCellar: false, supervisor: false);
        messages.DisplayEarnWine(rival, WineType.White, 3, 3);
        messages.DisplayDiscardCrushed(rival, [CrushedType.White], [3]);
        // This loss comes right behind the one that belongs to the wine and must not be taken for
        // part of it.
        messages.DisplayDiscardCrushed(rival, [CrushedType.Red], [2]);
        Host.Until(() => messages.Idle, seconds: 30);
        // Both grapes have to be gone and the wine 3 present; a red 2 left over would read "r2
        // W3".
        Assert.Equal("W3", Holdings(stored));
    }

    /// <summary>Each shown move starts from what the one before has left, so the stored player must end as the real one.</summary>
    [Fact]
    public void ShownMovesLeaveTheStoredPlayerAsTheRulesLeaveTheRealOne()
    {
        // The steps run in this order. Making wine turns w3 into W3. Ageing the grapes moves r2 to
        // 3 and r1 to 2, while r9 is at the end and keeps r8 in place. Ageing the wines gives R3
        // R4, W2 W3 W4 and B6. The last step takes the red 4 up twice to 6, the highest value that
        // the medium cellar allows.
        Ask("r1 r2 r8 r9 w3 R2 R3 W1 W2 B5 MediumCellar", new MakeWineAction(),
            new AgeCrushedAction(), new AgeWinesAction(), new AgeOneWineAction { wineType = WineType.Red, wineValue = 4, times = 2 });
        var stored = Sitting.Root.storedData.Players[Self.Id];
        Host.Click("MakeWine/WhiteGrape3").Click(EndTurnButton.Instance.Button).Until(() => Sitting.Asked, seconds: 30);
        // The real player is checked against written values first, so that the next comparison
        // can't pass with both players wrong in the same way.
        Assert.Equal("r2 r3 r8 r9 R3 R6 W2 W3 W4 B6", Holdings(Self));
        Assert.Equal(Holdings(Self), Holdings(stored));
    }

    /// <summary>
    /// The answer goes past the stage, so the move has to be shown afterwards on the stage named by
    /// shownOn. The sentence to wait for is given here and not taken from the case.
    /// </summary>
    [Theory]
    [InlineData("swap", "Planting", "Ada swaps")]
    [InlineData("tear down", "StructurePlaces", "Ada tears down")]
    public void ASwapAndATearingDownAreShownFromTheStoredPlayerWhoEndsAsTheRealOne(string name, string shownOn, string says)
    {
        var (step, owns, _, answer, _) = Cases[name];
        Ask(owns, step);
        var stored = Sitting.Root.storedData.Players[Self.Id];
        // A lone number and a list are sent as different kinds of answer: "4" for the tearing down
        // goes as an integer, "0 0 1 0" for the swap as a list of field and vine pairs.
        if (answer!.Split(' ').Select(int.Parse).ToList() is [var one])
            Answering.Send(one);
        else
            Answering.Send([.. answer.Split(' ').Select(int.Parse)]);
        // The showing is brief, so it has to be caught while it runs, before the wait for the next
        // question.
        Host.Until(() => Host.Stage.Root.AllBelow<DecisionStage>()
            .Any(stage => stage.Object.Name == shownOn && stage.Object.AllBelow<Text>().Any(text => text.Content == says)));
        Host.Until(() => Sitting.Asked, seconds: 30);
        Assert.Equal(Self.FieldsVine, stored.FieldsVine);
        // Empty places stay in the sequence as null, so a card in the wrong place fails as well as
        // a missing one.
        Assert.Equal(Self.StructureCards.Select(card => card?.SpecificCardType), stored.StructureCards.Select(card => card?.SpecificCardType));
    }

    /// <summary>
    /// Nine cards are laid out for the window as it was, then the window changes. The cards must
    /// end up exactly where a fresh question in the new window would put them.
    /// </summary>
    [Theory]
    [InlineData(2000)]
    [InlineData(960)]
    public void TheCardsToDiscardFollowTheWindowAsIfTheyHadBeenAskedForThere(int width)
    {
        var stage = Ask(Cases["discard too many"].Owns, Discarding(2));
        var before = Seen();
        Host.Stage.Screen.Pixels = new(width, 720);
        Host.Run(1);
        var followed = Seen();
        // Asks again with the values of Discarding(2): any type, two cards, from index 0. This
        // layout is the measure for the one that followed the window.
        DiscardInteraction.Instance.Setup(CardType.Any, 2, 0);
        Host.Run(1);
        // Without this the next comparison would also pass if the window had no effect on the
        // layout.
        Assert.NotEqual(before, followed);
        Assert.Equal(Seen(), followed);

        // Name and centre of each part as text, so two layouts compare by value and a failure
        // names the part that moved.
        string[] Seen() => [.. stage.Object.Below().Select(part => $"{part.Name} {part.Centre}")];
    }

    /// <summary>
    /// Presses are names below the stage, parted by spaces; an empty string leaves the stage as it
    /// opened. "&lt;" isn't a press but goes one card back in the hand: with Pinot and Merlot and
    /// no trellis the stage opens on Merlot, the one that can be planted, and "&lt;" leads to Pinot
    /// and its refusal.
    /// </summary>
    DecisionStage AskAndPress(string name)
    {
        var (step, owns, presses, _, _) = Cases[name];
        var stage = Ask(owns, step);
        foreach (var press in presses.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (press == "<")
                HandCardController.Instance.SelectPrev();
            else
                Host.Click($"{stage.Object.Name}/{press}");
            // Time for the stage to react, since a later press may depend on what the earlier one
            // changed.
            Host.Run(0.3);
        }
        return stage;
    }

    /// <summary>
    /// Clears the hand and the buildings but no other goods, so a second call in the same session
    /// would add to what the first one gave. The list must not be empty or hold two spaces in a
    /// row, because Give reads the first character of each entry.
    /// </summary>
    DecisionStage Ask(string owns, params QLNActionBase[] steps)
    {
        Self.CardHand.Clear();
        Array.Clear(Self.Buildings);
        foreach (var thing in owns.Split(' '))
            Give(thing);
        var game = Sitting.Live;
        // The steps go in front of whatever is already queued and keep their order. The grape of
        // any colour behind them forces one more question, a fixed point for the tests to wait
        // for.
        game.RoundDescription.EnqueuedActions.InsertRange(0, [.. steps, new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Any }]);
        // Emptied just before the rules go on, so that commands from the play up to here can't be
        // mistaken for results of the steps.
        sitting.Started.Clear();
        ActionController.DoFollowupAction(null, game, Self, Sitting.Messages);
        // Single makes the test fail unless exactly one decision stage is open after a second.
        return Host.Run(1).Stage.Root.AllBelow<DecisionStage>().Single();
    }

    /// <summary>
    /// "$7" coins, "yoked", "trained", "sold2", "r4" a grape, "B5" a wine, "0:V_Pinot" on a field, "1:T_Cafe" on a place, a building, or a card.
    /// </summary>
    static void Give(string thing)
    {
        // The order of the branches matters. "$7" has two characters like "r4" and must be caught
        // first, and card names come last because they are what remains once no building matches.
        // Numbers are a single digit, read as its distance from '0', so "$9" is the most coins
        // that can be given. A misspelt track letter or card throws.
        if (thing[0] == '$')
            Self.Lira = thing[1] - '0';
        else if (thing == "yoked")
            Self.YokeWorker = Self.AvailableWorkers[0];
        else if (thing == "trained")
            Sitting.Live.NewlyTrainedWorkers.Add(new() { Owner = Self.Id });
        else if (thing.StartsWith("sold", StringComparison.Ordinal))
            Self.FieldsAvailable[thing[4] - '0'] = false;
        else if (thing.Length == 2)
            Tracks(Self).Single(track => track.Letter == thing[0]).Values[thing[1] - '0'] = true;
        else if (thing[1..3] == ":V")
            Self.FieldsVine[thing[0] - '0'].Add(Enum.Parse<SpecificCardType>(thing[2..]));
        else if (thing[1..3] == ":T")
            Self.StructureCards[thing[0] - '0'] = ShownGame.Find<StructureCard>(Enum.Parse<SpecificCardType>(thing[2..]));
        else if (Enum.TryParse<StructureType>(thing, out var building))
            Self.Buildings[(int)building] = true;
        else
            Self.CardHand.Add(Enum.Parse<SpecificCardType>(thing));
    }

    /// <summary>
    /// Small letters are grapes and capitals wines. The arrays are the player's own, indexed by
    /// value, so Give can write through them and Holdings can read them.
    /// </summary>
    static (char Letter, bool[] Values)[] Tracks(Player p) =>
        [('r', p.RedGrapes), ('w', p.WhiteGrapes), ('R', p.RedWines), ('W', p.WhiteWines), ('B', p.BlushWines), ('S', p.SparklingWines)];

    /// <summary>
    /// Lists values 1 to 9 track by track in the order of Tracks, so two players with the same
    /// grapes and wines give the same string. Vines, coins and cards don't appear in it.
    /// </summary>
    static string Holdings(Player player) =>
        string.Join(' ', from track in Tracks(player) from value in Enumerable.Range(1, 9) where track.Values[value] select $"{track.Letter}{value}");

    /// <summary>
    /// Puts an answer into the form used in Cases. Grapes and wines are pairs of kind and value, so
    /// "0 5 1 4" is red 5 with white 4; two lists are parted by a slash, as in "2 5 8 / 4". Other
    /// commands give null, so that a search can skip them.
    /// </summary>
    static string? Told(ICommand command) => command switch
    {
        RequestCompleteIntegerCommand answer      => $"{answer.Integer}",
        RequestCompleteIntegerListCommand answer  => string.Join(' ', answer.List),
        RequestCompleteIntegerList2Command answer => $"{string.Join(' ', answer.List)} / {string.Join(' ', answer.List2)}",
        _                                         => null,
    };

    static DiscardAction Discarding(int amount, int from = 0) => new() { CardType = CardType.Any, Amount = amount, MinimumDiscardIndex = from };

    /// <summary>
    /// Relies on the created cards standing at the index of their type's number.
    /// </summary>
    static ChooseStructureCardLocationAction Placing(SpecificCardType structure) =>
        new() { StructureCard = (StructureCard)GameComponentController.CreateAllCards(structureCards: true)[(int)structure] };
}
