/*
 * Builds the replay buttons and hands them to ReplayManager, which wires their clicks and decides
 * in each frame which of them show. Pause and Play share the first place, since ToggleControls
 * never shows both, so the root is only two buttons wide.
 */
namespace Vineyard.Client.Table;

static class ReplayLayout
{
    const float Size = 30, Pitch = 35;

    /// <summary>The controls, side by side. The bar gives them their place.</summary>
    public static ReplayManager AddReplayControls(this SceneObject bar)
    {
        var root = bar.Add("Replay").Sized(Size + Pitch, Size);
        return root.Add(new ReplayManager
        {
            PauseButton = Add("Pause", "pause", Palette.Paper, 0),
            PlayButton = Add("Play", "play", Palette.Gold, 0),
            StepButton = Add("Step", "step", Palette.Paper, Pitch),
        });

        // The name also makes the key of the tooltip. Each button starts hidden, until
        // ToggleControls reveals it.
        Button Add(string name, string icon, Color colour, float x)
        {
            var button = root.AddRaised(name, colour, flat: false, out var content).At(x, 0, Size, Size);
            content.AddIcon("Icon", icon).Fill(Size * 0.25f);
            return button.WithTooltip(Term("Replay/" + name)).Hidden();
        }
    }
}
