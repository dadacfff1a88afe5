namespace Vineyard.Client.Menus;

/// <summary>Makes panels of the menu as large as what is in them. No page needs that at present.</summary>
public static class MenuScreenHelper
{
    public static void UpdateWidth(qvPanelTweener panel, SceneObject content, float padding) =>
        UpdateSize(panel, content, new(padding, 0), changeHeight: false);
    public static void UpdateHeight(qvPanelTweener panel, SceneObject content, float padding) =>
        UpdateSize(panel, content, new(0, padding), changeWidth: false);

    /// <summary>Waits until the content is laid out, and then gives the panel its size and some space around it.</summary>
    public static void UpdateSize(qvPanelTweener panel, SceneObject content, Vector2 padding, bool changeWidth = true, bool changeHeight = true) =>
        panel.Stage.Run(content.RebuildLayoutRoutine(size => panel.Resize(changeWidth ? size.X + padding.X : null, changeHeight ? size.Y + padding.Y : null)));
}
