using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

// The players' panels and the plan, read from what is drawn.
static partial class Checks
{
    public static IEnumerable<string> Panels(Game game) => Panels(game, FactsOfCounts).Concat(Panels(game, FactsAtRest));

    static IEnumerable<string> Panels(Game game, Func<PlayerInfo, Player, Game, IEnumerable<(string What, string Shown, string Real)>> factsOf) =>
        from panel in PlayerInfoController.Instance.Panels
        let player = game.Players[panel.PlayerId]
        from fact in factsOf(panel, player, game)
        where fact.Shown != fact.Real
        select $"{panel.Object.Name}: {fact.What} is \"{fact.Shown}\", not \"{fact.Real}\"";

    /// <summary>What the displays have counted on the panels and written into the vineyards, just before a refresh takes both from the game.</summary>
    internal static IEnumerable<string> Counted(Game game)
    {
        foreach (var difference in Panels(game, FactsOfCounts))
            yield return difference;
        foreach (var (id, player) in game.Players)
            foreach (var (shown, real) in FactsOfVineyard(MainGameScreenManager.Instance.storedData.Players[id]).Zip(FactsOfVineyard(player)))
                if (shown != real)
                    yield return $"Vineyard of {player.Name}: \"{shown}\", not \"{real}\"";

        // A hand that was handed on comes with the refresh.
        var (fan, held) = (HandCardController.Instance.Cards.Select(card => card.SpecificType), Person.Self.CardHand);
        if (GameHolder.Current.LocalPlayers.Count < 2 && Listed(fan) is var seen && seen != Listed(held))
            yield return $"The hand shows {seen} for {Listed(held)}";
    }

    static IEnumerable<string> FactsOfVineyard(Player player) =>
    [
        "grapes and wines " + Listed(Deal.TokensOf(player).Select(token => token.Name)),
        "buildings " + Listed(Enumerable.Range(0, player.Buildings.Length).Where(i => player.Buildings[i]).Select(i => (StructureType)i)),
        .. player.FieldsVine.Zip(player.FieldsAvailable, (vines, owned) => $"field {(owned ? Listed(vines) : "sold")}"),
    ];

    /// <summary>The plan that is open, or else the one of the player to move as it would open.</summary>
    public static IEnumerable<string> Plan(Game game)
    {
        var plan = PlantController.Instance;
        if (!plan.ShowPlan)
            plan.SetCurrentPlayer(game.Players.GetValueOrDefault(game.CurrentPlayer) ?? Person.Self);
        var player = game.Players[plan.CurrentPlayer!.Id];
        return from fact in FactsOfNumbers(plan.Mat, player).Concat(FactsOfEstate(plan.Mat, player, game)).Concat(FactsOfLand(plan.Mat, player, game))
               where fact.Shown != fact.Real
               select $"Plan: {fact.What} is \"{fact.Shown}\", not \"{fact.Real}\"";
    }

    static IEnumerable<(string What, string Shown, string Real)> FactsOfCounts(PlayerInfo panel, Player player, Game game)
    {
        var o = panel.Object;
        foreach (var fact in FactsOfNumbers(o, player))
            yield return fact;
        var crew = o.Find("Crew")!.AllBelow<WorkerController>(includeInactive: true).ToList();
        yield return ("workers at home", Listed(crew.Select(figure => figure.Object.Name).Where(name => !name.Contains(' '))),
            Listed(player.AvailableWorkers.Select(worker => worker.WorkerType)));
        yield return ("workers", $"{crew.Count}", $"{player.WorkersPerTurn + 1 + Math.Max(0, HomeBeyondOwned(player))}");
        var clock = o.Find("Clock") is { Active: true };      // it takes the place of the sign for having passed
        yield return ("passed", $"{o.Find("Marks/pass") != null}", $"{player.HasPassed && !clock}");
        if (game.HasOption(LorvaneOptions.StructureCards))
            yield return ("structures", NamesIn(o, IsStructure), Listed(player.StructureCards.OfType<StructureCard>().Select(card => card.SpecificCardType)));

        if (panel == PlayerInfoController.Instance.GetLargePlayerInfo())
        {
            for (var i = 0; game.HasOption(LorvaneOptions.StructureCards) && i < player.StructureCards.Length; i++)
                yield return ($"worker on structure {i}", $"{panel.GetStructureInfo(i).Object.GetBelow<WorkerController>()?.Type}",
                    $"{player.StructureWorkers[i]?.WorkerType}");
            yield break;
        }
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
            yield return ("stars", NumberIn(o, "Stars"), $"{player.Stars}/6");
        foreach (var (kind, prefix) in new[] { ("Vines", 'V'), ("SummerVisitors", 'S'), ("Orders", 'O'), ("WinterVisitors", 'W'), ("Structures", 'T') })
            yield return (kind, NumberIn(o.Find("Hand")!, kind), $"{player.CardHand.Count(card => $"{card}"[0] == prefix)}");
    }

    /// <summary>The first player is known with a refresh, and what flies into the own vineyard is seen there when it lands.</summary>
    static IEnumerable<(string What, string Shown, string Real)> FactsAtRest(PlayerInfo panel, Player player, Game game) =>
    [
        ("first player", $"{panel.Object.Find("Marks")!.Find("first-player") != null}", $"{game.StartPlayer == player.Id}"),
        .. panel == PlayerInfoController.Instance.GetLargePlayerInfo() ? FactsOfEstate(panel.Object.Find("Estate")!, player, game) : [],
    ];

    static IEnumerable<(string What, string Shown, string Real)> FactsOfNumbers(SceneObject o, Player player) =>
    [
        ("coins",  NumberIn(o, "Coins"),  $"{player.Lira}"),
        ("points", NumberIn(o, "Points"), $"{player.Score}"),
        ("income", NumberIn(o, "Income"), $"{player.ResidualPayment}"),
    ];

    static IEnumerable<(string What, string Shown, string Real)> FactsOfEstate(SceneObject o, Player player, Game game)
    {
        (string Kind, bool[] Track)[] tracks =
        [
            ("grape-red", player.RedGrapes), ("grape-white", player.WhiteGrapes),
            ("wine-red", player.RedWines), ("wine-white", player.WhiteWines), ("wine-blush", player.BlushWines), ("wine-sparkling", player.SparklingWines),
        ];
        foreach (var (kind, track) in tracks)
            yield return (kind, Listed(o.Below().Where(bead => bead.Name.StartsWith(kind + " ", StringComparison.Ordinal))
                .Select(bead => bead.GetBelow<Text>()!.Content)),
                Listed(Enumerable.Range(0, track.Length).Where(value => track[value])));
        yield return ("missing buildings", NamesIn(o, name => name.StartsWith("No ", StringComparison.Ordinal)),
            Listed(Enumerable.Range(0, player.Buildings.Length).Where(i => !player.Buildings[i]).Select(i => $"No {(StructureType)i}")));

        for (var i = 0; i < player.FieldsAvailable.Length; i++)
        {
            var (field, owned) = (o.Find($"Field{i}")!, player.FieldsAvailable[i]);
            yield return ($"field {i} sold", $"{field.AllBelow<Text>(includeInactive: true).Any(text => text.Words.TermName == "Mat/Sold")}", $"{!owned}");
            foreach (var colour in new[] { CrushedType.Red, CrushedType.White })
                yield return ($"field {i} {colour}", NumberIn(field, $"{colour}"), $"{(owned ? player.TotalFieldColorValue(game, i, colour) : 0)}");
        }
    }

    static IEnumerable<(string What, string Shown, string Real)> FactsOfLand(SceneObject mat, Player player, Game game)
    {
        for (var i = 0; i < player.FieldsVine.Length; i++)
            yield return ($"vines of field {i}", NamesIn(mat.Find($"Field{i}")!, name => name.StartsWith("V_", StringComparison.Ordinal)),
                Listed(player.FieldsVine[i]));
        if (game.HasOption(LorvaneOptions.StructureCards))
            yield return ("structures", NamesIn(mat, IsStructure),
                Listed(player.StructureCards.OfType<StructureCard>().Select(card => card.SpecificCardType)));
    }

    /// <summary>The temporary worker has no place of its own in the row.</summary>
    static int HomeBeyondOwned(Player player) =>
        player.AvailableWorkers.Count(worker =>
            worker.WorkerType == WorkerType.Normal) - player.WorkersPerTurn + (player.SpecialWorkers?.Count(owned => owned) ?? 0);

    static bool IsStructure(string name) => name.StartsWith("T_", StringComparison.Ordinal);
    static string NumberIn(SceneObject o, string name) => o.Find(name)?.Find<Text>("Number").Content ?? "0";
    static string NamesIn(SceneObject o, Func<string, bool> counts) => Listed(o.Below().Select(part => part.Name).Where(counts));
    static string Listed<T>(IEnumerable<T> things) => string.Join(", ", things.Select(thing => $"{thing}").Order());
}
