namespace Vineyard.Client.Online;

/// <summary>One entry of a seat's menu.</summary>
public sealed record SeatAction(string Name, string Icon, Words Words, Action Run);

/// <summary>What the host can do with a seat. A click beside it closes it.</summary>
public sealed class SeatMenu(SceneObject desk) : Component
{
    /// <summary>The seat that it hangs from.</summary>
    public int Seat { get; private set; } = LobbysManager.NoSeat;

    public void Show(int seat, int seats, IReadOnlyList<SeatAction> actions)
    {
        desk.DestroyAllChildren().AddSeatActions(ChairLayout.Middle(seat, seats), actions, action =>
        {
            Hide();
            action.Run();
        });
        (Seat, Object.Active) = (seat, true);
    }

    public void Hide() => (Seat, Object.Active) = (LobbysManager.NoSeat, false);
}
