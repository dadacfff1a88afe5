using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>A place of the crush pad or the cellar, or the grape or wine that lies there.</summary>
/// <param name="Type">The number of its colour or kind, as answers carry it.</param>
public readonly record struct Token(bool IsWine, int Type, int Value)
{
    static readonly string[] Kinds = ["Red", "White", "Blush", "Sparkling"];

    /// <summary>All places of crush pad and cellar.</summary>
    public static IEnumerable<Token> All =>
        from wine in (bool[])[false, true] from type in Enumerable.Range(0, wine ? 4 : 2) from value in Enumerable.Range(1, 9)
        select new Token(wine, type, value);

    public static Token Grape(CrushedType colour, int value) => new(false, (int)colour, value);
    public static Token Wine(WineType kind, int value) => new(true, (int)kind, value);

    /// <summary>The name of its element: "RedGrape4", "BlushWine6".</summary>
    public string Name => $"{Kinds[Type]}{(IsWine ? "Wine" : "Grape")}{Value}";
    public string Icon => (IsWine ? "wine-" : "grape-") + Kinds[Type].ToLowerInvariant();
    public Words Title => Term(IsWine ? $"Cellar/{Kinds[Type]}Wine" : $"Choice/{Kinds[Type]}Grape");
    public Piece Bead => Pieces.Bead(Icon, Value);
    public Piece Thing => Pieces.Thing(Bead, Title);

    /// <summary>For a deal. From three on they go without names.</summary>
    public static IEnumerable<Piece> Things(IReadOnlyCollection<Token> tokens) => tokens.Select(token => tokens.Count < 3 ? token.Thing : token.Bead);

    /// <summary>The lowest wines that will do: red, white, blush and sparkling, each in the card's order. The rules read an answer so.</summary>
    public static List<Token> WantedBy(OrderRecord order) =>
        [.. new[] { order.Red, order.White, order.Blush, order.Sparkling }
            .SelectMany((values, kind) => values.Select(value => Wine((WineType)kind, value)))];

    /// <summary>Kind and value of each, as the rules read them.</summary>
    public static IEnumerable<int> Pairs(IEnumerable<Token> tokens) => tokens.SelectMany(token => (int[])[token.Type, token.Value]);

    public bool IsWith(Player player) => Track(player)[Value];
    public void Put(Player player, bool there) => Track(player)[Value] = there;

    bool[] Track(Player player) => IsWine ? player.Wines((WineType)Type) : ActionController.Grapes(player, (CrushedType)Type);
}
