using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>Each seat has a card of its own, filled when the table is set up.</summary>
public sealed class AllSmallProfilesManager : qvSceneSingleton<AllSmallProfilesManager>
{
    readonly List<SmallProfileIndependent> smallProfiles = [];

    public void UpdateData()
    {
        Hide();
        foreach (var (index, player) in GameHolder.Game.Players.Values.Index())
            SeatFacts.Describe(player, PanelAt(index).Init);
    }

    /// <summary>Fills the seat's card again, as the friendship may have changed since, and opens it.</summary>
    public void Open(korvo.Logic.QLN.Player player)
    {
        var panel = PanelAt(GameHolder.Game.Players.Keys.ToList().IndexOf(player.Id));
        SeatFacts.Describe(player, panel.Init, then: () => panel.Card.Tweener.Enter());
    }

    protected override void SetUp() => GameRoads.Instance.GameLeft += Hide;

    void Hide() => smallProfiles.ForEach(panel => panel.Card.Hide());

    SmallProfileIndependent PanelAt(int index)
    {
        while (smallProfiles.Count <= index)
            smallProfiles.Add(new(Layers.Of(Layer.GameMenu).AddProfileCard($"SeatProfile {smallProfiles.Count}", showsRank: true)));
        return smallProfiles[index];
    }
}
