namespace Vineyard.Client.Network;

/// <summary>Tells the server that the player is there, as long as the connection stands. It never opens one.</summary>
public sealed class ReportOnlineManager : Component
{
    public static readonly TimeSpan Interval = TimeSpan.FromSeconds(30);

    DateTimeOffset lastReportTime = DateTimeOffset.MinValue;

    protected override void Tick()
    {
        if (!SRManager.IsOnline || Net.CoreHub.Time.GetUtcNow() - lastReportTime < Interval)
            return;
        lastReportTime = Net.CoreHub.Time.GetUtcNow();
        Net.Social.ReportOnline(new(ParameterHolder.Instance.Prefix));
    }
}
