using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

// How players come to their stalls and leave them.
public sealed partial class NewGameSetupManager
{
    Tween? flight;
    (object? Thing, double Time) lastTap;

    /// <summary>Somebody is on the way to a stall. The next tap lets them arrive at once.</summary>
    public bool Moving => flight is { Done: false };

    /// <summary>A tap on somebody's tag: they take the first free stall, or leave the one that they have.</summary>
    public void PlayerClicked(MenuPlayer player)
    {
        if (!player.Copies && IsDoubled(player))
            return;
        flight?.Complete();
        if (OnlySeatOf(player) is { } own)
        {
            ResetSlot(own.SlotIndex);
            return;
        }
        if ((seats.Find(seat => seat.Content == null) ?? (player.Copies ? null : seats.Find(seat => !seat.Content!.IsUser))) is { } seat)
            SendTo(seat, player);
    }

    /// <summary>A tap on a stall brings the next player there, or sends away who stands there.</summary>
    public void SeatClicked(int index)
    {
        if (IsDoubled(seats[index]))
            return;
        flight?.Complete();
        if (seats[index].Content != null)
            ResetSlot(index);
        else if (NextPlayer is { } next)
            SendTo(seats[index], next);
    }

    public void ResetSlot(int index)
    {
        if (seats[index].Content is not { } player)
            return;
        Audio.PlaySound("Drop");
        SetPlayer(null, index);
        if (!player.Copies)
            Fly(player, seats[index].Object, TagOf(player));
    }

    /// <summary>A drag has ended over a stall, or beside all of them. Whoever stood at that stall goes.</summary>
    /// <param name="from">The stall where it began, if it began at one.</param>
    public void Dropped(MenuPlayer player, PlayerDropHandler? from, PlayerDropHandler? to)
    {
        flight?.Complete();
        if (to != null)
            Audio.PlaySound("Drop");
        if (from == to)
            return;
        if ((from ?? OnlySeatOf(player)) is { } left)
            SetPlayer(null, left.SlotIndex);
        if (to != null)
            SetPlayer(player, to.SlotIndex);
    }

    /// <summary>
    /// Who comes when a free stall is tapped: first those who aren't at one yet, friends and computers before a guest, and then one more of a kind.
    /// </summary>
    MenuPlayer? NextPlayer
    {
        get
        {
            var offered = pool.Where(entry => entry.Tag.Get<Selectable>()!.Interactable).Select(entry => entry.Player)
                .OrderBy(player => player.IsUser ? 0 : !player.Copies ? 1 : player.AI ? 2 : 3).ToList();
            return offered.Find(player => GetSlot(player) < 0) ?? offered.FindLast(player => player.Copies);
        }
    }

    /// <summary>The second half of a double click: it would take back what the first has done, or bring somebody else.</summary>
    bool IsDoubled(object thing)
    {
        var (last, now) = (lastTap, Stage.Clock.Time);
        lastTap = (thing, now);
        return last.Thing == thing && now < last.Time + Times.Glance;
    }

    void SendTo(PlayerDropHandler seat, MenuPlayer player)
    {
        Audio.PlaySound("Drop");
        flight = Fly(player, TagOf(player), seat.Object).OnComplete(() => SetPlayer(player, seat.SlotIndex));
    }

    PlayerDropHandler? OnlySeatOf(MenuPlayer player) => player.Copies ? null : seats.Find(seat => seat.Content == player);

    SceneObject TagOf(MenuPlayer player) => pool.Find(entry => entry.Player == player).Tag;

    Tween Fly(MenuPlayer player, SceneObject from, SceneObject to)
    {
        var tag = Object.In(Layer.Flights).AddLiftedTag(player);
        tag.Position = new(from.Centre, 0);
        return Tween(Times.D).Position(tag, new Vector3(to.Centre, 0)).OnEnd(tag.Destroy);
    }
}
