using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A player's mama and papa on the wall of the parlour, and the two decisions about them: which ones, and which of the papa's gifts.</summary>
public sealed class ParentController : qvSceneSingleton<ParentController>
{
    const int OtherGift = 0, LiraGift = 1;
    /// <summary>In movement times.</summary>
    const int Look = 3;

    (List<ParentCardType> Mamas, List<ParentCardType> Papas)? candidates;
    int mamaIndex, papaIndex, openings;

    public required ParentSide Mama { private get; init; }
    public required ParentSide Papa { private get; init; }
    /// <summary>The special workers of the game, between the portraits.</summary>
    public required qvPanelTweener Workers { private get; init; }
    public required Button CloseButton { private get; init; }

    /// <summary>The player has a look at them during the game.</summary>
    public bool Looking { get; private set; }
    /// <summary>It has finished opening.</summary>
    public bool Shown { get; private set; }

    /// <summary>Resolves when the gift that a rival has taken has been looked at. None while nothing of the kind is shown.</summary>
    public Promise? Seen { get; private set; }

    /// <summary>Resolves when both are there with their names and gifts. Those of rivals come all at once.</summary>
    public async Promise ShowParents(ParentCardType mama, ParentCardType papa)
    {
        HandCardController.Instance.ClearHidden();
        Fill(mama, papa);
        ShowSpecialWorkers(ChildOf(mama, papa));
        var (opening, sides) = (++openings, new[] { Mama, Papa });
        foreach (var side in sides)
            side.Panel.Enter();
        if (!Shown)
        {
            foreach (var step in new Action<ParentSide>[] { side => side.Ribbon.Enter(), side => side.Gifts.Enter(), _ => { } })
            {
                await GameScope.Pause(IsOwn(mama, papa) ? Times.D : 0);
                if (opening != openings)
                    return;
                Array.ForEach(sides, step);
            }
        }
        Shown = true;
        _ = MainGameScreenManager.Instance.SetCurtain(enter: true, instant: true);
    }

    /// <summary>Shows one each of two mamas and two papas.</summary>
    public Promise ShowParents(List<ParentCardType> mamas, List<ParentCardType> papas)
    {
        candidates = (mamas, papas);
        return ShowParents(mamas[mamaIndex], papas[papaIndex]);
    }

    /// <summary>Lets the player change between the candidates, and confirm the two that are shown.</summary>
    public void SelectParents() => Offer(ChooseParents);

    /// <summary>The same where only one of the two is asked for.</summary>
    public void SelectParent(bool mama) => Offer(() => Answering.Send(mama ? mamaIndex : papaIndex));

    public void SwitchMama() => Switch(ref mamaIndex);
    public void SwitchPapa() => Switch(ref papaIndex);

    /// <summary>Lets the player choose between the papa's gifts.</summary>
    public void EnableButtons()
    {
        if (!Shown)
            return;
        ShowSwitches(false);
        Papa.Offer(Choose);
        _ = ShowHand();
    }

    /// <summary>No refresh fills it before the first spring. Its cards are drawn one by one while the wall still covers them.</summary>
    async Promise ShowHand()
    {
        var (hand, opening) = (HandCardController.Instance, openings);
        hand.UpdateData(Answering.Game, Answering.Player, SpecificCardType.NONE);
        await hand.MakeAhead().AsPromise().InGame();
        if (opening == openings)
            BackgroundFadeManager.Instance.ShowsHand = true;
    }

    /// <summary>Marks the gift that a rival has taken.</summary>
    public void ShowTaken(int gift)
    {
        Papa.MarkGift(gift);
        Seen = GameScope.Pause(Look * Times.D);
    }

    public void ChooseLira() => Papa.Choose(LiraGift);
    public void ChooseOther() => Papa.Choose(OtherGift);

    public void ShowOwnParents() => _ = ShowOwnParentsWithPromise();

    /// <summary>Opens the own parents during the game, or closes them. At its start they stay open.</summary>
    public Promise ShowOwnParentsWithPromise()
    {
        if (Answering.Game.GamePhase == GamePhase.StartPhase)
            return Shown || !Answering.Player.MadePapaChoice ? Deferred.Resolved : ShowOwn();
        if (Looking || Shown)
        {
            Looking = false;
            Clear();
            return MainGameScreenManager.Instance.SetCurtain(enter: false, instant: false);
        }

        OverTable.Instance.MakeWay(Arrival.Sheet, this);
        CloseButton.Object.Active = Looking = true;
        _ = MainGameScreenManager.Instance.SetCurtain(enter: true, instant: false);
        return ShowOwn();
    }

    public void Clear()
    {
        openings++;
        (mamaIndex, papaIndex, candidates, Shown, Seen) = (0, 0, null, false, null);
        Mama.Close();
        Papa.Close();
        Workers.Exit();
        BackgroundFadeManager.InstanceOrNull?.ShowsHand = false;
        CloseButton.Hidden();
        if (Looking)
            _ = MainGameScreenManager.Instance.SetCurtain(enter: false, instant: false);      // nobody else would
        Looking = false;
    }

    protected override void SetUp()
    {
        OverTable.Instance.Enter(this, StopLooking, bears: Arrival.Refresh);
        OverTable.Instance.Enter(this, Clear, bears: Arrival.Running);
        Mama.Switch.Clicked += SwitchMama;
        Papa.Switch.Clicked += SwitchPapa;
        foreach (var other in new[] { Mama.Switch, Papa.Switch })
            other.Clicked += other.Object.RestForAGlance;       // the second half of a double click would bring the first one back
        CloseButton.Clicked += ShowOwnParents;
        Object.Add(new Modal { IsOpen = () => Looking, Cancel = ShowOwnParents, Submit = ShowOwnParents, PassesKeys = true });
    }

    void StopLooking()
    {
        if (Looking)
            Clear();
    }

    Promise ShowOwn()
    {
        var player = Answering.Player;
        var opened = ShowParents(player.MamaCard, player.PapaCard);
        if (player.MadePapaChoice)
            Papa.MarkGift(player.TookLiraOnPapa ? LiraGift : OtherGift);
        return opened;
    }

    void ChooseParents() => Answering.Send([mamaIndex, papaIndex]);

    void Choose(int gift)
    {
        Papa.MarkGift(gift);
        Answering.Arm(null, () =>
        {
            Answering.Send(gift);
            Clear();
        });
        Answering.LeadToTheSun();
    }

    void Offer(Action send)
    {
        if (candidates == null)
            return;
        ShowSwitches(true);
        Answering.Arm(null, () =>
        {
            ShowSwitches(false);
            send();
            candidates = null;
        });
    }

    void ShowSwitches(bool shown) => Mama.Switch.Object.Active = Papa.Switch.Object.Active = shown;

    void Switch(ref int index)
    {
        if (candidates is not var (mamas, papas))
            return;
        index = 1 - index;
        Fill(mamas[mamaIndex], papas[papaIndex]);
        Answering.LeadToTheSun();
    }

    bool IsOwn(ParentCardType mama, ParentCardType papa) =>
        candidates != null || Answering.Player.MamaCard == mama && Answering.Player.PapaCard == papa;

    Player? ChildOf(ParentCardType mama, ParentCardType papa) => IsOwn(mama, papa) ? Answering.Player
        : Answering.Game.Players.Values.FirstOrDefault(player => player.MamaCard == mama && player.PapaCard == papa);

    void Fill(ParentCardType mama, ParentCardType papa)
    {
        // A replay shows one player after another, and none of them is the reader.
        var own = IsOwn(mama, papa) && !ReplayPlayer.Instance.ReplayActive;
        var sharesScreen = GameHolder.Instance.GetCurrentGameData()?.LocalPlayers.Count > 1;
        var child = own && !sharesScreen ? null : ChildOf(mama, papa);
        Mama.Fill(mama, candidates?.Mamas[1 - mamaIndex], child?.ShortName(), own);
        Papa.Fill(papa, candidates?.Papas[1 - papaIndex], child?.ShortName(), own);
    }

    void ShowSpecialWorkers(Player? child)
    {
        if (!Answering.Game.HasOption(LorvaneOptions.SpecialWorkers))
            return;
        Workers.Object.FillSpecialWorkers(Answering.Game, child ?? Answering.Player);
        Workers.Enter();
    }
}
