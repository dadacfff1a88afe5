using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>A seat of a new game: a market stall, with its player behind the counter.</summary>
public sealed class PlayerDropHandler : Component, IPointerEnter, IPointerExit
{
    bool aimedAt;

    public required int SlotIndex { get; init; }
    /// <summary>What is seen while the stall is free.</summary>
    public required IReadOnlyList<SceneObject> Free { private get; init; }
    /// <summary>Somebody can be brought to the free stall with a tap.</summary>
    public required SceneObject Plus { private get; init; }
    public required IReadOnlyList<SceneObject> Taken { private get; init; }
    public required Image Person { private get; init; }
    public required (Text Name, Text Note) NameCard { private get; init; }
    public required Text Label { private get; init; }
    public required SceneObject Glow { private get; init; }

    public MenuPlayer? Content { get; set; }
    public bool CanBeTaken { get; set; }

    /// <summary>Who stands there, with the name and the face that they will have in the game.</summary>
    public MenuPlayer? Shown
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void PointerEnter(PointerEvent e) => Aim(Stage.Root.AllBelow<PlayerDragHandler>().Any(handler => handler.Dragging));
    public void PointerExit(PointerEvent e) => Aim(false);

    protected override void Wake() => Refresh();

    protected override void Tick()
    {
        if (aimedAt && !Stage.Input.IsHeld(PointerButton.Left))
            Aim(false);
    }

    void Aim(bool aimed)
    {
        aimedAt = aimed;
        Refresh();
    }

    void Refresh()
    {
        foreach (var part in Free)
            part.Active = Content == null;
        foreach (var part in Taken)
            part.Active = Content != null;
        Glow.Active = aimedAt;
        Plus.Active = CanBeTaken;
        Object.Get<Button>()!.Interactable = Content != null || CanBeTaken;
        Label.Words = Term(aimedAt ? "NewGame/DropHere" : $"Matchmaking/Player {SlotIndex + 1}");
        if (Shown is not { } player)
            return;
        Person.Picture = Pictures.Get(Awnings.AvatarOf(player.Picture).Name.Replace("avatars/", "menus/busts/", StringComparison.Ordinal));
        NameCard.Name.Words = player.ShownName;
        NameCard.Note.Words = player.AI ? player.Note : default;
        NameCard.Name.Fill(10, 0, 10, player.AI ? 10 : 0);
    }
}
