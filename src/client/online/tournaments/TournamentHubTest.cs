using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>For developers, on the tournament's page of a debug build: letting go of T makes one call to the server, whose answer is ignored.</summary>
public sealed class TournamentHubTest : Component
{
    bool held;

    protected override void Tick()
    {
        var before = held;
        held = Stage.Input.IsHeld(Key.T) || Stage.Input.WentDown(Key.T);
        if (before && !held)
            _ = Net.Social.IsAdminAccount();
    }
}
