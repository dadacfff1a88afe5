namespace Vineyard.Client.Cards;

/// <summary>What a field yields, on an object of its own: a grape with its value for each colour that grows there.</summary>
public sealed class VineFieldInfo : Component
{
    const float Grape = 22, Edge = 4;

    readonly Shape highlight;
    readonly Stack grapes;

    public VineFieldInfo()
    {
        var info = new SceneObject("Vine info").Sized(2 * Grape + 3 * Edge, Grape + 2 * Edge);
        highlight = info.AddShape("Highlight", Palette.Paper).Fill();
        highlight.Radius = Radius.Pill;
        highlight.Line = Palette.Chosen;
        highlight.Shadows = Shadows.GlowChosen;
        grapes = info.AddRow("Grapes", Edge).Fill();
        grapes.Align = Align.Middle;
        info.Add(this);
    }

    public void Setup(int red, int white, bool selected)
    {
        grapes.Object.DestroyAllChildren();
        if (red > 0)
            grapes.AddBead("Red", "grape-red", red, Grape);
        if (white > 0)
            grapes.AddBead("White", "grape-white", white, Grape);
        highlight.Enabled = selected;
    }
}
