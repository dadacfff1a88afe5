namespace Vineyard.Client.Table;

// What only the panels in the row of seats do: the drawer, the wing, and being chosen.
public sealed partial class PlayerInfo
{
    const float WingDelay = 0.3f;

    float rested;
    bool selectable;

    /// <summary>All of the panel is shown, and it has no drawer.</summary>
    public bool Full { get; private set; } = true;
    public bool IsCollapsed { get; internal set; } = true;

    internal bool ShowsAll => Full || !IsCollapsed;

    public void SetFull(bool full) => (Full, IsCollapsed) = (full, IsCollapsed || full);

    public void ClickDrawer()
    {
        if (Full)
            return;
        if (InputTypeHelper.InstanceOrNull is { PointerActive: true } && LongPressDetector.InstanceOrNull?.IsLongPress() == true)
            ShowPersonalPlan();
        IsCollapsed = !IsCollapsed;
        PlayerInfoController.Instance.UpdateDrawerPreference();
    }

    public void ShowSelection() => (selectable, Parts.Chosen.Active) = (true, false);
    public void HideSelection() => selectable = Parts.Chosen.Active = false;

    public void SelectPlayer()
    {
        Parts.Chosen.Active = !Parts.Chosen.Active;
        PlayerInfoController.Instance.SelectPlayer(PlayerId);
    }

    // On the large panel the arrows go to the places in it.
    protected override void Wake()
    {
        if (Parts.Button is { } button)
            button.Clicked += Press;
        else
            Parts.Card.Add(new ClickArea(Press));
        Parts.Drawer?.Clicked += ClickDrawer;
    }

    protected override void Tick()
    {
        if (Parts.Button == null)
            return;
        Parts.Drawer!.Hidden(Full || Highlighted);
        rested = Parts.Button.IsLookedAt() && !BackgroundFadeManager.Instance.Fading ? rested + Stage.Clock.Delta : 0;
        PlayerInfoController.Instance.Wing.Follow(this, open: rested >= WingDelay);
    }

    void Press()
    {
        Audio.PlaySound("Click");
        if (selectable)
            SelectPlayer();
        else
            ShowPersonalPlan();
    }
}
