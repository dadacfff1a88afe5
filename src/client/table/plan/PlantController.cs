using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The plan: one player's whole vineyard, large, over the board. It is there to be looked at; only structures take a worker.</summary>
public sealed partial class PlantController : qvSceneSingleton<PlantController>
{
    StructureType? selectedBuilding;
    bool animating, placing;
    int turns;

    internal PlanParts Parts { private get; init; } = null!;
    internal CardList List { private get; init; } = null!;

    public bool ShowPlan { get; private set; }
    public Player? CurrentPlayer { get; private set; }

    /// <summary>All that the plan shows.</summary>
    public SceneObject Mat => Parts.View.Content;

    IEnumerable<StructureCardController> Structures => Parts.Land.AllBelow<StructureCardController>(includeInactive: true);

    public void Init()
    {
        (CurrentPlayer, selectedBuilding, placing) = (null, null, false);
        Parts.Land.DestroyAllChildren();        // another game may not know the workers there
        ForgetSelection();
        Close();
        Parts.Tweener.GoToTransition("Exit");
        CloseFieldInfo();
    }

    public void TogglePersonalPlan() => _ = TogglePersonalPlanWithPromise(MainGameScreenManager.Instance.ActiveLocalPlayer);

    /// <summary>Opens a seat's plan, also in place of another one, or closes it if it is the one that is open.</summary>
    public void TogglePersonalPlan(int seat)
    {
        var player = GameHolder.Game.Players[GameHolder.Game.PlayerGuidsSorted[seat]];
        if (!animating)
            _ = Turn(player, open: !ShowPlan || player.Id != CurrentPlayer?.Id);
    }

    /// <summary>Opens the plan or closes it, whoever it shows. While it moves, nothing happens.</summary>
    public Promise TogglePersonalPlanWithPromise(Player player) => animating ? Deferred.Resolved : Turn(player, open: !ShowPlan);

    /// <summary>Closes it even while it is opening.</summary>
    public void Close()
    {
        if (ShowPlan)
            _ = Turn(null, open: false);
    }

    public void SetCurrentPlayer(Player player)
    {
        if (player.Id != CurrentPlayer?.Id)
            selectedBuilding = null;
        CurrentPlayer = player;
        UpdatePersonalPlan();
    }

    public void UpdatePersonalPlan()
    {
        if (CurrentPlayer == null)
            return;
        var game = GameHolder.Game;
        var player = CurrentPlayer = game.Players[CurrentPlayer.Id];
        var estate = Estate.Of(player, game);
        Parts.Head.Show(new(game.Id, player.Id, Tally.Of(player, game), player.CardHand.Count));
        Parts.Buildings.Show(estate);
        Parts.Underground.Show(estate);
        Parts.Land.DestroyAllChildren();
        Parts.Land.DrawLand(player, game, estate);
        ShowDescription(estate);
        ShowSelection(player);
        SetInteractable(placing, false, false);
    }

    /// <summary>Draws the plan of the player at the screen.</summary>
    public void UpdateUI() => SetCurrentPlayer(Answering.Player);

    public void SelectBuilding(StructureType building)
    {
        selectedBuilding = building;
        ShowDescription(Estate.Of(CurrentPlayer!, GameHolder.Game));
    }

    /// <summary>Opens a list of cards, also while the plan is closed.</summary>
    /// <param name="owners">Each card is framed in the colour of the player at its position.</param>
    public void ShowCards(IReadOnlyList<SpecificCardType> cards, IReadOnlyList<Guid>? owners = null, Words title = default) => List.Show(title, cards, owners);

    public void ShowFieldInfo(int field) => ShowCards(CurrentPlayer!.FieldsVine[field], title: Term("Panel/Field", field + 5));
    public void CloseFieldInfo() => List.Hide();

    public void SetInteractable(bool interactable, bool planner, bool traveler)
    {
        placing = interactable && !planner;
        foreach (var structure in Structures)
            structure.SetInteractable(placing);
    }

    /// <summary>Shows a worker arriving on one of the plan's structures, and closes the plan.</summary>
    public async Promise PlaceWorker(Guid player, SpecificCardType card, int fromId)
    {
        // The game may be further already, and the structure torn down.
        if (Structures.FirstOrDefault(structure => structure.SpecificType == card) is { } place)
            await place.PlaceWorker(player, fromId).InGame();
        Close();
    }

    /// <summary>To the plan of the next seat, or the one before.</summary>
    internal void Leaf(int step)
    {
        var seats = GameHolder.Game.PlayerGuidsSorted;
        SetCurrentPlayer(GameHolder.Game.Players[seats[(seats.IndexOf(CurrentPlayer!.Id) + step + seats.Count) % seats.Count]]);
    }

    protected override void SetUp()
    {
        OverTable.Instance.Enter(this, Close, bears: Arrival.Refresh | Arrival.MoveOnPlan);
        OverTable.Instance.Enter(this, Init, bears: ~Arrival.Restart);
    }

    async Promise Turn(Player? player, bool open)
    {
        var turn = ++turns;
        (ShowPlan, animating) = (open, true);
        CloseFieldInfo();
        if (open)
        {
            SetCurrentPlayer(player!);
            OverTable.Instance.MakeWay(Arrival.View, this);
            Parts.View.Open(keepsTable: MainGameScreenManager.Instance.InTutorial);
        }
        else
            Parts.View.Close();
        await Parts.Tweener.Reach(open ? "Enter" : "Exit");
        if (turn == turns)
            animating = false;
    }

    void ShowDescription(Estate estate)
    {
        Parts.Description.Show((selectedBuilding, estate));
        foreach (var plate in Mat.AllBelow<BuildingButton>(includeInactive: true))
            plate.Chosen = plate.Type == selectedBuilding;
        PlanLayout.Pose(Mat, inLesson: MainGameScreenManager.Instance.InTutorial);
    }
}
