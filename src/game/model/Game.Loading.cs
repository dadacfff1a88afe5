namespace korvo.Logic.QLN;

partial class Game
{
    /// <summary>Gives a game that was read from a file or a message its card table back.</summary>
    public void RepopulateGameAfterLoading(bool structureCards)
    {
        AllCards = GameComponentController.CreateAllCards(structureCards);
        GameComponentController.CheckOldSharecropperLogic(this);
    }
}
