using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>The views of the table, as the root of the game screen needs them: it knows none of them by name.</summary>
public interface ITableViews
{
    /// <summary>Sets the board out for the variant that is played.</summary>
    void SetOut(Game game, bool desktop);
    /// <summary>All views show the live game.</summary>
    /// <param name="fromCard">The card that the coming decision is owed to.</param>
    /// <param name="afresh">It is another game, or another moment of the same one.</param>
    void Refresh(Game game, SpecificCardType fromCard, bool afresh);
    /// <summary>Shows another seat's view.</summary>
    /// <param name="handedOver">Another person comes to the screen: the promise waits for them.</param>
    Promise ShowSeat(Game game, Player player, bool handedOver);
    void ExpandSeats();
    void ShowEnd(IReadOnlyList<Guid> ranking);
    void ShowMenu(bool shown);
}
