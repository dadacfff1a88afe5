using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The game whose cards are on the screen: the running one, or else a made-up one with all options on.</summary>
public static class ShownGame
{
    static readonly Lazy<Game> MadeUp = new(() => new()
    {
        AllCards = GameComponentController.CreateAllCards(structureCards: true),
        LorvaneOptions = [true, true, true, true],
        SpecialWorkerTypes = [],
        PlayerGuidsSorted = [Guid.Empty],
    });

    public static Game? Running { get => RunningGame.Value; set => RunningGame.Value = value; }
    static readonly PerClient<Game?> RunningGame = new(() => null);
    public static Game Current => Running ?? MadeUp.Value;

    /// <summary>What a card is in this game, or null when the game doesn't have it.</summary>
    public static T? Find<T>(SpecificCardType card) where T : CardRecord =>
        Current.AllCards.Find(c => c.SpecificCardType == card) as T;

    /// <summary>Without a computer's level: for narrow places, and inside a sentence.</summary>
    public static string ShortName(this Player player) => player.IsAI ? ParameterHolder.TrimAIName(player.Name) : player.Name;

    public static PlayerColour ColourOf(Guid player) => PlayerColour.Of(Current.PlayerGuidsSorted.IndexOf(player));
}
