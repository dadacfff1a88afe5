namespace Vineyard.Client.Table;

/// <summary>A banner that slides in from the edge of the window and says what stands in the way.</summary>
public sealed record WarningBanner(qvPanelTweener Panel, Text Text, SceneObject Alert, SceneObject Note);

/// <summary>The two warning banners. They stay until the next refresh.</summary>
public sealed class WarningController : qvSceneSingleton<WarningController>
{
    public required WarningBanner Left { get; init; }
    public required WarningBanner Right { get; init; }

    /// <summary>Sends both banners out.</summary>
    public void Init()
    {
        Left.Panel.Exit();
        Right.Panel.Exit();
    }

    protected override void SetUp() => OverTable.Instance.Enter(this, Init, bears: ~Arrival.Refresh);

    /// <param name="reason">The exact reason, where it is known. It stands in bold above the warning.</param>
    public void ShowWarning(bool isLeft, string warning, Words reason = default)
    {
        var banner = isLeft ? Left : Right;
        banner.Text.Words = reason.IsEmpty ? Term(warning) : Markup("<b>") + reason + Markup("</b>\n<size=10>") + Term(warning) + Markup("</size>");
        banner.Note.Active = warning == "Warning_SecondChoice";      // news, and no obstacle
        banner.Alert.Active = !banner.Note.Active;
        banner.Panel.Enter();
    }
}
