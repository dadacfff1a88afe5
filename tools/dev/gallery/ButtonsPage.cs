using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class ButtonsPage
{
    public static readonly (WidgetState State, string Caption)[] States =
    [
        (WidgetState.Normal, "at rest"), (WidgetState.Highlighted, "pointer over it"), (WidgetState.Pressed, "pressed"),
        (WidgetState.Disabled, "not now"), (WidgetState.Selected, "keyboard focus"),
    ];

    public static void Build(SceneObject page)
    {
        page.Heading(16, 10, "Buttons");
        for (var i = 0; i < States.Length; i++)
        {
            var (state, caption) = States[i];
            var x = 60 + i * 92;
            page.AddPill("Pass", "Pass", "pass").Posed(state).Show(x, 50, caption);
            page.AddGoldPill("Leave", "Leave").Posed(state).Show(x, 110, caption);
            page.AddFlatPill("Reset", "Reset").Posed(state).Show(x, 170, caption);
            page.AddRoundButton("Undo", "undo").Posed(state).Show(x, 230, caption);
            page.AddSunButton("Confirm").Posed(state).Show(x, 300, caption, below: 40);
            page.AddSwitch("Off").Posed(state).Show(x, 380, caption);
            page.AddSwitch("On", on: true).Posed(state).Show(x, 440, caption);
            page.AddVineSlider("Volume", 0.25f * i).Posed(state).Show(700, 50 + i * 60, caption);
        }
    }
}
