using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The board as small tiles on a stage: for the history, for taking a worker back, and for choosing a place.</summary>
public sealed class SmallBoard : Component
{
    (bool Extended, bool StructureCards)? variant;

    public required SceneObject Tiles { private get; init; }

    public IReadOnlyList<ActionOverview> Actions { get; private set; } = [];
    /// <summary>Told of a click on a worker that a tile offers.</summary>
    public Action<WorkerPick, Worker, ActionOverview>? Picked { get; set; }

    public WorkerPick? Chosen
    {
        get;
        set
        {
            field = value;
            foreach (var tile in Actions)
                tile.ShowChosen();
        }
    }

    /// <summary>Shows the board of the current game with nothing to choose.</summary>
    /// <param name="historyIndex">An earlier year as it ended.</param>
    public void Show(int historyIndex = -1)
    {
        var wanted = (GameHolder.Game.HasOption(LorvaneOptions.ExtendedBoard), GameHolder.Game.HasOption(LorvaneOptions.StructureCards));
        if (variant != wanted)
        {
            variant = wanted;
            Tiles.DestroyAllChildren();
            Actions = SmallBoardLayout.AddTiles(this, Tiles, wanted.Item1, wanted.Item2);
        }
        foreach (var tile in Actions)
        {
            tile.Button.Mark = Mark.Plain;
            tile.Setup(false, Guid.Empty, false, historyIndex, false, -1, false);
        }
    }
}
