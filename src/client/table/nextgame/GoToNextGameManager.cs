using korvo.BaseLogic;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The way to another online game in which it is the player's turn. The server says which one is next.</summary>
public sealed class GoToNextGameManager : qvSceneSingleton<GoToNextGameManager>
{
    int refreshes;

    public required Button Button { get; init; }
    public required Image ProfilePic { private get; init; }
    public required Text Title { private get; init; }
    /// <summary>They have the same place in the bar, and come first.</summary>
    public IReadOnlyList<ViewBoardButton> Others { private get; set; } = [];

    /// <summary>Empty while no other game waits.</summary>
    public Guid ChosenGameGuid { get; private set; }

    /// <summary>Asks the server anew. While it can't be reached, the offer stays as it is.</summary>
    public async Promise UpdateData()
    {
        var (refresh, current, next) = (++refreshes, GameHolder.Instance.CurrentGameGuid, default(CompactGame));
        try
        {
            if (SRManager.IsOnline && current != Guid.Empty)
                next = (await Net.GameBase.GetNextGame(new(current))).CompactGame;
        }
        catch (ServerException)
        {
            return;        // the call has logged why
        }
        if (refresh != refreshes || next?.Id == current)
            return;
        ChosenGameGuid = next?.Id ?? Guid.Empty;
        if (next?.Players?.FindAll(seat => seat.Id != korvoIdentityManager.Instance.korvoId) is not [var first, ..] others)
            return;
        ProfilePic.ShowAvatar(first.ImageUrl);
        Title.Words = Literal(string.Join(", ", others.Select(seat => seat.Name)));
    }

    public void Clicked()
    {
        if (GameHolder.Current is { IsLocal: false, Data: { MetaGameInfos.GameEnded: true } ended })
            Net.GameBase.ArchiveGame(new(ended.Id));
        MessageManager.Instance.RequestChangeGame(ChosenGameGuid);
    }

    protected override void SetUp() => Button.Clicked += Clicked;

    protected override void Tick() => Button.Hidden(
        ChosenGameGuid == Guid.Empty || ChosenGameGuid == GameHolder.Instance.CurrentGameGuid || !SRManager.IsOnline
        || MainGameScreenManager.Instance.InTutorial || Others.Any(other => other.Live));
}
