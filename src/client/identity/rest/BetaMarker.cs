using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>A line in the window's corner while the client talks to a test server.</summary>
sealed class BetaMarker : Component
{
    Text? label;

    static bool IsDue => ParameterHolder.Instance.ForceBetaMarker || !ParameterHolder.Instance.DisableBetaMarker
        && Net.Options.Value.IdentitySettings.AccountApi is var api
        && (api.Contains("dev", StringComparison.Ordinal) || api.Contains("localhost", StringComparison.Ordinal));

    protected override void Tick()
    {
        if (IsDue)
            label ??= Write();
        label?.Object.Active = IsDue;
    }

    static Text Write()
    {
        var machine = Environment.MachineName;
        var line = $"BETA V {LPManager.CurrentBundleVersion} / {ParameterHolder.BuildTime:s} sysID {machine[..Math.Min(6, machine.Length)]}";
        return Layers.Of(Layer.Developer).AddText("Beta", Literal(line), Lettering.PanelName, Palette.Gain)
            .At(0, -20, 300, 20, fromDown: 1).OneLine(Align.Start);
    }
}
