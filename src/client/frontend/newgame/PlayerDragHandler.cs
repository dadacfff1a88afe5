using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>Lets a player be dragged from their tag or from their stall. In the list only a sideways movement drags; up and down it scrolls.</summary>
public sealed class PlayerDragHandler(Func<MenuPlayer?> player) : Component, IBeginDrag, IDrag, IEndDrag
{
    static readonly Vector2 AboveThePointer = new(0, 25);

    MenuPlayer? dragged;
    SceneObject? lifted;

    /// <summary>It still is while the release counts as a click.</summary>
    public bool Dragging => dragged != null;

    public void BeginDrag(PointerEvent e)
    {
        var way = Vector2.Abs(e.Position - e.PressPosition);
        var usable = e.Button == PointerButton.Left && Object.Get<Selectable>()!.IsInteractable;
        if (Object.GetAbove<ScrollView>() is { } list && (!usable || way.Y > 2 * way.X))
        {
            e.Dragged = list.Object;
            list.BeginDrag(e);
        }
        else if (usable && (dragged = player()) != null)
        {
            Audio.PlaySound("Drag");
            lifted = NewGameSetupManager.Instance.In(Layer.Flights).AddLiftedTag(dragged);
            Object.Faded(0.45f);
        }
    }

    public void Drag(PointerEvent e) => lifted?.Position = new(e.Position + AboveThePointer, 0);

    public void EndDrag(PointerEvent e)
    {
        if (dragged != null)
            NewGameSetupManager.Instance.Dropped(dragged, Object.Get<PlayerDropHandler>(), e.Target?.GetAbove<PlayerDropHandler>());
        LetGo();
    }

    protected override void OnDisable() => LetGo();

    void LetGo()
    {
        if (dragged == null)
            return;
        lifted?.Destroy();
        (dragged, lifted) = (null, null);
        if (Object.Exists())
            Object.Faded(1);
    }
}
