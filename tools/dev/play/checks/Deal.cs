using System.Globalization;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>What the foot of a stage promises for the answer given there.</summary>
/// <param name="Tokens">The values of the grapes and wines; none where the stage doesn't tell of them.</param>
sealed record Deal(string Stage, Purse Purse, string? Tokens)
{
    /// <summary>The deal on a stage about the player's vineyard, or that of a card that has one.</summary>
    public static Deal? Offered
    {
        get
        {
            var view = SelectCardController.InstanceOrNull?.Room.AllBelow<DecisionStage>().FirstOrDefault(view => view.Shown);
            if (view?.Object.Find("Deal") is not { } foot || view.Object.Name is "Choice" or "Offer" && foot.Find("Gain") == null)
                return null;
            var (gain, give) = (foot.Find("Gain"), foot.Find("Give"));
            var income = gain?.AllBelow<Text>().Select(text => text.Content).Where(text => text.StartsWith('+')).Sum(Number) ?? 0;
            return new(view.Object.Name, new(Numbers(gain, "Coin").Sum() - Numbers(give, "Coin").Sum(), Numbers(gain, "Points").Sum(), income),
                view.Object.Name is "Harvest" or "MakeWine" ? Listed(Numbers(gain, "Bead")) : null);
        }
    }

    /// <summary>How something else came than was promised, if it did.</summary>
    public string? Compare(Player player, (Purse Purse, List<Token> Tokens) before)
    {
        var (change, tokens) = (Purse.Of(player) - before.Purse, Listed(TokensOf(player).Except(before.Tokens).Select(token => token.Value)));
        return change == Purse && (Tokens ?? tokens) == tokens ? null : $"{Stage} promises {Purse} {Tokens}, and {change} {tokens} comes";
    }

    public static List<Token> TokensOf(Player player) => [.. Token.All.Where(token => token.IsWith(player))];

    static string Listed(IEnumerable<int> values) => string.Join(' ', values.Order());
    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    static IEnumerable<int> Numbers(SceneObject? row, string name) =>
        row?.Below().Where(part => part.Name == name).Select(part => Number(part.GetBelow<Text>()!.Content)) ?? [];
}
