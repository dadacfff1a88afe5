using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The regions with their gifts, the own stars and the leaders. The large one adds names and the best rival, and can be chosen from.</summary>
/// <param name="scale">Canvas units for one of the pictures' units.</param>
public sealed class MapView(float scale, bool large) : Component
{
    string? shown;

    /// <summary>As large as the pictures at the view's scale.</summary>
    public required SceneObject Land { private get; init; }
    public required SceneObject Signs { private get; init; }
    /// <summary>Holds the key to the signs, or the count of the stars that are left.</summary>
    public required SceneObject Key { private get; init; }
    public IReadOnlyList<RegionButton> Buttons { get; init; } = [];
    public Button? Arrow { get; init; }

    public Vector2 Middle(int region) => Land.Corner(Region.All[region].Middle.X / Region.MapSize.X, 1 - Region.All[region].Middle.Y / Region.MapSize.Y);

    public void Show(Game game, Guid me)
    {
        var regions = Region.All[..game.StarsInRegions.Length];
        var scores = !game.HasOption(LorvaneOptions.ExcludeRegionScoring);
        var wanted = $"{game.Id} {me} {scores} {game.Players[me].Stars} " + string.Join('/', regions.Select(region => string.Concat(region.Ranking(game))));
        if (shown == wanted)
            return;
        shown = wanted;
        foreach (var (i, picture) in Land.Children.Index())
            picture.Active = i < regions.Length;
        foreach (var (i, button) in Buttons.Index())
            button.Hidden(i >= regions.Length);
        Signs.DestroyAllChildren();
        foreach (var region in regions)
            AddSigns(region, game, me);
        Key.DestroyAllChildren();
        if (large)
            MapLayout.AddKey(Key, ShownGame.ColourOf(me), scores);
        else
            MapLayout.AddStarsLeft(Key, ShownGame.ColourOf(me), game.Players[me].Stars);
    }

    /// <summary>Shows a choice as far as it has come. Without one, nothing can be pressed.</summary>
    public void Offer(StarChoice? choice)
    {
        foreach (var (i, button) in Buttons.Index())
            button.Show(choice == null ? Mark.Plain : i == choice.To ? Mark.Chosen : i == choice.From ? Mark.Coming : Mark.May);
        Arrow!.Hidden(choice is not { From: >= 0, To: >= 0 });
        if (choice is not { From: >= 0, To: >= 0 })
            return;
        var (from, to) = (Region.All[choice.From].Middle * scale, Region.All[choice.To].Middle * scale);
        var middle = (from + to) / 2;
        Arrow!.CentredAt(middle.X, middle.Y, 36, 24).Turned(float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)));
    }

    void AddSigns(Region region, Game game, Guid me)
    {
        var own = region.StarsOf(me, game);
        var bestRival = region.Ranking(game).FirstOrDefault(entry => entry.Player != me).Stars;
        var leader = region.Leader(game);
        var at = region.Middle * scale + new Vector2(0, large ? 7 : 0);
        if (large)
            Signs.AddLine("Name", region.Title, Lettering.SmallName, at.X, at.Y - 18.5f, 70, Align.Middle);

        List<Piece> signs = [row => row.AddGift("Gift", region.Gift, large ? 19 : 16, region.Amount)];
        if (own > 0)
            signs.Add(row => row.AddStar("Own", ShownGame.ColourOf(me), large ? 25 : 22, own));
        // On the small map the flag is enough: it says who is ahead.
        if (bestRival > 0 && (large || leader == null))
            signs.Add(row => row.AddRivalCount(bestRival));
        if (leader is { } first)
            signs.Add(row => row.AddFlag(ShownGame.ColourOf(first), large ? 1.1f : 1));
        Signs.AddPieces(region.Name, at.X, at.Y, Align.Middle, large ? -0.5f : -2, signs);
    }
}
