using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

// The ways through the menus: into a new game, back into one that was left, and out of one that has ended.
partial class Sitting
{
    static NewGameSetupManager Stalls => NewGameSetupManager.Instance;

    void StartGame()
    {
        var ids = 0;
        (MenuManager.Instance.FixedSeed, MenuManager.Instance.NewId) = (setup.Seed, () => new(setup.Seed, (short)++ids, 0, new byte[8]));
        person.Press("Bar/New game").Press("Ways/Local");
        Stalls.AcceptAIvsAI = setup.People == 0;
        if (setup.People == 0)
            person.Press("Seat 1");
        while (Stalls.PlayerCount < setup.Seats)
            person.Press(Stalls.PlayerCount < setup.People ? "Pool/Guest" : "Pool/Computer 1").Await(() => !Stalls.Moving);

        ChooseRules(setup);
        // Structure cards without the extended board are drafted. The panel never stores that pair, but an edited file may.
        if (options.Rules == RuleSet.Draft)
            Preferences.LorvaneOptions[(int)korvo.Logic.QLN.LorvaneOptions.StructureCards].On = true;
        Keep("Seats");
        person.Press("Seats/Play");
        AwaitGame();
    }

    public void ChooseRules(TableSetup wanted)
    {
        person.Press("Rules/Change");
        (string Row, bool On)[] rules =
        [
            ("Parents", wanted.AdvancedParents), ("Option 0", wanted.Extended), ("Option 1", wanted.SpecialWorkers), ("Option 2", wanted.StructureCards),
            ("Option 3", wanted.Extended ? !wanted.ScoresRegions : Preferences.ExcludeRegionScoring.On),       // without the board it can't be pressed
        ];
        foreach (var (row, on) in rules)
            if (host.Stage.Root.Find<Toggle>($"RulesPanel/{row}/Switch").On != on)
                person.Press($"RulesPanel/{row}/Switch");
        person.Press("RulesPanel/Done");
    }

    void Resume()
    {
        AwaitMenu();
        if (!MenuManager.Instance.IsOpen(MenuTab.RunningGames))
            person.Press("Bar/Running");
        host.Until(() => person.Offered("Games/Open") != null, seconds: 600);       // the saves are read in real time
        person.Press("Games/Open");
        leaving = false;
        AwaitGame();
    }

    void LeaveEndedGame()
    {
        // A restless person may have opened something over the end screen, or put it away.
        host.Run(1);
        if (GoOn() is { } question)
            person.Press(question);
        host.Run(5);
        for (var tries = 0; tries < 6 && !leaving && person.Offered("EndScreen/Leave") == null; tries++, host.Run(1))
            if (person.Offered("ScoresButton") is { } scores)
                person.Press(scores);
            else
                host.Type(Key.Escape);
        Keep("End");
        if (!leaving)
            person.Press("EndScreen/Leave");
        AwaitMenu();
    }

    void AwaitGame()
    {
        if (!person.Await(() => InGame && MainGameScreenManager.InstanceOrNull is { Live: true }, LongestSilence))
            throw new Fault(FaultKind.Stuck, "The game doesn't open");
        lastCommand = Now;
    }

    void AwaitMenu()
    {
        if (!person.Await(() => !InGame && person.Offered("Bar/Running") != null, LongestSilence))
            throw new Fault(FaultKind.Stuck, "The menu doesn't come back");
        SaveFiles.Settle();
    }
}
