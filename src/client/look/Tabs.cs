/*
 * Builds the menu's bar and its tabs, and repaints a tab when its state or its being on changes.
 * AddTabBar makes the bar, and AddTab puts a root, plate, disc, label and focus ring on it before
 * adding the Tab that steers them. Tabs given the same ToggleGroup belong together. The caller
 * places the tabs, since AddTab sets only their size.
 */
namespace Vineyard.Client.Look;

/// <summary>The dark bar along the lower edge with the places of the menu.</summary>
public static class Tabs
{
    const float Lift = 9;

    public static Shape AddTabBar(this IElement parent, string name)
    {
        var bar = parent.AddShape(name, Fill.Down(Palette.BarTop, Palette.BarFoot)).Grained(0.4f);
        bar.Object.AnchorMin = Vector2.Zero;
        bar.Object.AnchorMax = new(1, 0);
        // With the pivot at the lower left, the offset of -10 and the extra width of 20 let the
        // bar stick out by 10 at both sides.
        bar.Object.Pivot = Vector2.Zero;
        (bar.Object.AnchoredPosition, bar.Object.SizeDelta) = (new(-10, 0), new(20, Sizes.MenuBar));        // its ends lie outside the window
        bar.Shadows = [new(0, -2, 4, Palette.Veil.WithAlpha(0.4f))];
        // The foot inset leaves a strip 1.6 high along the bar's upper edge.
        bar.AddShape("Edge", Palette.BarEdge).Fill(0, 0, 0, Sizes.MenuBar - 1.6f);
        return bar;
    }

    /// <summary>A place of the bar. The one that is on stands up in gold.</summary>
    public static Tab AddTab(this IElement bar, string name, Words words, string icon, ToggleGroup group)
    {
        var root = bar.AddShape(name, Color.Clear).Sized(86, Sizes.MenuBar);
        // Negative insets let the plate reach beyond the root: 9 above the bar, and 12 below its
        // lower edge, where the round corners don't show.
        var plate = root.AddShape("Plate", Fill.Down(Palette.TabOn, Palette.Gold)).Fill(0, -Lift, 0, -12);
        plate.Radius = 11;
        plate.Shadows = [new(0, -1, 4, Palette.Veil.WithAlpha(0.45f))];
        plate.CatchesPointer = false;
        var disc = root.AddDisc("Disc", Palette.Paper).CentredAt(0, 19, 25.6f, 25.6f, from: 0.5f);
        disc.LineWidth = 1.2f;
        disc.AddIcon("Icon", icon).Fill(4.5f);
        var label = root.AddText("Label", words, Lettering.Tab).Fill(0, 34, 0, 6);
        // Must be there before the Tab first ticks, because Tick looks it up and takes it for
        // granted.
        root.Object.Add(new FocusRing { Radius = 11, OnDark = true, Distance = -1 });
        return root.Object.Add(new Tab(plate, disc, label) { Group = group });
    }
}

/// <summary>A place of the menu bar, with a number where something has happened.</summary>
public sealed class Tab : Toggle
{
    readonly Shape disc;
    readonly Text label;
    Notification? badge;
    (WidgetState, bool)? shown;

    internal Tab(Shape plate, Shape disc, Text label)
    {
        (this.disc, this.label) = (disc, label);
        Colors = StateColors.None;
        Mark = plate;
    }

    public int News
    {
        get => badge?.Counter ?? 0;
        // The badge is made at the first write, even a write of 0, and kept for later ones.
        // Reading makes none and gives 0 until then.
        set => (badge ??= disc.AddBadge("News").CentredAt(15, -9, 15, 15, from: 0.5f, fromDown: 0.5f)).Counter = value;
    }

    protected override void Tick()
    {
        base.Tick();
        if (shown == (State, On))
            return;
        shown = (State, On);
        disc.Line = On ? Palette.Ink : null;
        // An open tab has the bright gold plate behind its ring, a closed one the dark bar.
        Object.Get<FocusRing>()!.OnDark = !On;
        disc.Object.Scale = State == WidgetState.Highlighted ? 1.08f : 1;
        label.Weight = On ? FontWeight.Bold : FontWeight.SemiBold;
        label.Color = (On ? Palette.Text : State == WidgetState.Highlighted ? Palette.Paper : Palette.TextOnBar)
            .Faded(State == WidgetState.Disabled ? 0.4f : 1);
        disc.Color = Color.White.WithAlpha(State == WidgetState.Disabled ? 0.4f : 1);
    }
}
