namespace Vineyard.Scene;

public static class HierarchyHelper
{
    /// <summary>Whether an object is drawn over another one: a child over its parents, a later sibling with all below it over an earlier one.</summary>
    public static bool IsInFrontOf(this SceneObject? front, SceneObject? back)
    {
        if (!front.Exists() || !back.Exists() || front == back)
            return false;
        var (above, behind) = (GetAllParents(front), GetAllParents(back));
        var shared = 0;
        while (shared < above.Count && shared < behind.Count && above[shared] == behind[shared])
            shared++;
        if (shared == above.Count || shared == behind.Count)
            return above.Count > behind.Count;
        return above[shared].SiblingIndex > behind[shared].SiblingIndex;
    }

    /// <summary>From the root down to the object itself.</summary>
    public static List<SceneObject> GetAllParents(SceneObject o)
    {
        var chain = new List<SceneObject>();
        for (var at = o; at != null; at = at.Parent)
            chain.Insert(0, at);
        return chain;
    }
}
