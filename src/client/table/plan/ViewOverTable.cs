namespace Vineyard.Client.Table;

/// <summary>
/// Makes room for something that is only looked at. It lies on the table's veil; opened in the middle of a decision, it lies over that,
/// on a veil of its own.
/// </summary>
sealed class ViewOverTable
{
    readonly SceneObject room, low, high;
    readonly Backdrop veil;
    bool open;

    public ViewOverTable(SceneObject root)
    {
        (low, high, room) = (root, root.In(Layer.Warnings).Add(root.Name).Fill(), root.Add("Room").Fill());
        veil = room.AddBackdrop().Hidden();
        Content = room.Add("Shown").Fill();
    }

    public SceneObject Content { get; }

    /// <param name="keepsTable">Hand, bar and own column stay in sight.</param>
    public void Open(bool keepsTable = false)
    {
        if (open)
            return;
        open = true;
        var table = BackgroundFadeManager.Instance;
        var deciding = table.Fading;
        room.SetParent(deciding || table.Curtained ? high : low);
        veil.Hidden(!deciding);
        if (!deciding)
            table.AddCaller(this, keepsTable ? BackgroundFadeManager.Mode.Decision : BackgroundFadeManager.Mode.View);
    }

    public void Close()
    {
        open = false;
        veil.Hidden();
        BackgroundFadeManager.Instance.RemoveCaller(this);
    }
}
