using korvo.BaseLogic;

namespace Vineyard.Client.Session;

// SKELETON
partial class MessageManager
{
    public void DisplayStartGame(
        bool local, GameType gameType, Guid[] aiplayers, List<PlayerIdNamePic> playerIdNamePics, Guid[] localplayers, Guid gameid,
        int turntimeminutes, IAdditionalGameData additionalGameData) => CloseDecision();
    public void DisplayReloadGame(IBaseGameBase game, bool local) => CloseDecision();
    public void RequestSurrenderAction(Guid surrenderID, Guid gameid) => CloseDecision();
    public void RequestBackToMenu(bool toRunningGames) => CloseDecision();
    public void RequestChangeGame(Guid chosenGameGuid) => CloseDecision();
}
