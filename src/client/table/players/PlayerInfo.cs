using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// One player at the table: a small panel in the row of seats, or the large one of the player whose view is shown. Between two refreshes the
/// displays count its numbers up and down.
/// </summary>
public sealed partial class PlayerInfo : Component
{
    /// <summary>What the player has gained flies so long into the vineyard, piece after piece, and is so much larger when it starts.</summary>
    internal const float Arrives = 0.7f, Apart = 0.12f, SetsOutLarger = 3;

    Tally? tally;
    Marks marks;
    int endingScore;
    Tween? scaling;
    Estate? estate;
    /// <summary>Counts the vineyards that were shown at once: they have overtaken what was still in the air. And how much is.</summary>
    int overtaken, inTheAir;

    internal PlayerInfo(Guid player, PlayerColour colour, PanelParts parts) => (PlayerId, Colour, Parts) = (player, colour, parts);

    public Guid PlayerId { get; }
    public PlayerColour Colour { get; }
    /// <summary>Where the flights of this player's pieces begin and end.</summary>
    public SceneObject AnimationSource => Parts.Source;

    internal PanelParts Parts { get; }
    internal Tally Shown => tally!;
    /// <summary>Another panel of the same player, which counts along.</summary>
    internal PlayerInfo? Twin { get; set; }

    /// <param name="counted">In the middle of a move the panel goes on from these numbers.</param>
    internal void UpdateData(Player player, Game game, Tally? counted = null)
    {
        var shown = counted == null ? game : MainGameScreenManager.Instance.storedData;
        endingScore = game.GameEndingScore;
        marks = marks with { StartPlayer = game.StartPlayer == PlayerId };
        Show(counted ?? Tally.Of(player, game), swell: false);
        ShowStars(player.Stars);
        ShowEstate(shown.Players[PlayerId], shown);
        ShowStructures(player);
        UpdateCurrentplayer(player, game, game.CurrentPlayer);
    }

    /// <summary>Shows what a move has changed in the vineyard, before the next refresh.</summary>
    /// <param name="from">What is new comes flying from there, and is seen in the vineyard when it has landed.</param>
    public void ShowEstate(Player player, Game game, SceneObject? from = null)
    {
        if (Parts.Estate is not { } view)
        {
            Twin?.ShowEstate(player, game, from);
            return;
        }
        var (before, now) = (estate, Estate.Of(player, game));
        estate = now;
        if (before == now && inTheAir > 0 || from != null && before?.Owner == now.Owner && BringHome(view, from, before, now))
            return;
        (overtaken, inTheAir) = (overtaken + 1, 0);
        view.Show(now);
    }

    /// <inheritdoc cref="ShowEstate"/>
    public void ShowStructures(Player player, SceneObject? from = null)
    {
        Parts.Thumbs?.Show(StructureRow.Of(player));
        foreach (var entry in Parts.Structures)
            entry.UpdateView(player, from);
        Twin?.ShowStructures(player, from);
    }

    public void ShowStars(int left) => Parts.Stars?.Show(left);

    public void UpdateCurrentplayer(Player player, Game game, Guid currentPlayer)
    {
        var current = currentPlayer == PlayerId && !game.MetaGameInfos.GameEnded;
        var placing = game.WorkerplacementPlayer == PlayerId && currentPlayer != PlayerId;
        Parts.Glow.Active = current;
        Show(marks with
        {
            Thinking = current && player.IsAI,
            Placing = !placing ? null : game.GamePhase switch { GamePhase.SummerPhase => "summer", GamePhase.WinterPhase => "winter", _ => null },
        });
        HideSelection();
        if (Highlighted)
            _ = StopHighlight();
    }

    public void ClearPlayIcons() => Show(marks with { Placing = null });

    /// <summary>Shows the time that is left at the end of the awning; none takes the clock away.</summary>
    public void ShowClock(Words time, bool own)
    {
        Show(marks with { Clock = !time.IsEmpty });
        (Parts.Clock.Words, Parts.Clock.Color) = (time, own ? Palette.ClockOwn : Palette.ClockOther);
    }

    public void ShowPersonalPlan() => PlantController.Instance.TogglePersonalPlan(GameHolder.Game.PlayerGuidsSorted.IndexOf(PlayerId));

    /// <summary>The parents' wall tells what the special workers do.</summary>
    public static void OnSpecialWorkerClicked() => ParentController.Instance.ShowOwnParents();

    public void DrawCard(SpecificCardType card) => Count(now => now with { Hand = now.Hand.With(card, 1) }, "DealCard");
    public void DiscardCard(SpecificCardType card) => Count(now => now with { Hand = now.Hand.With(card, -1) }, "DealCard");
    /// <summary>Counts the cards that a player holds anew.</summary>
    public void ShowHand(IEnumerable<SpecificCardType> cards) => Count(now => now with { Hand = HandCounts.Of(cards) });
    public void EarnLira(int amount) => Count(now => now with { Coins = now.Coins + amount }, "AddLira");
    public void EarnResidual(int amount) => Count(now => now with { Income = now.Income + amount }, "AddLira");
    public void EarnVP(int amount) => Count(now => now with { Points = now.Points + amount });
    public void AddWorker(WorkerType type) => Count(now => now with { Crew = now.Crew.Joined(type) });
    public void TrainWorker(WorkerType type, bool usableNow) => Count(now => now with { Crew = now.Crew.Trained(type, usableNow) });
    public void PlaceWorker(WorkerType type) => Count(now => now with { Crew = now.Crew.Left(type) });
    public void Pass(bool passed = true) => Count(now => now with { Passed = passed });

    public StructureInfoController GetStructureInfo(int index) => Parts.Structures[index];

    public Promise PlaceWorker(Guid player, SpecificCardType card, int fromId) =>
        Parts.Structures.First(entry => entry.Card?.SpecificCardType == card).PlaceWorker(player, fromId);

    /// <summary>The panel of the player whose move is shown: a little larger, and over the veil.</summary>
    public bool Highlighted { get; private set; }

    public void HighlightPlayerInfo()
    {
        Highlighted = true;
        PlayerInfoController.Instance.Lift(this, high: Twin == null);      // the own card of a move stands where the row of seats is
        // More would reach into the map or into the stage, and in the parlour into the mama's frame.
        ScaleTo(GameHolder.Game.GamePhase == GamePhase.StartPhase ? 1 : Parts.Estate != null ? 1.02f : 1.05f);
    }

    public Promise StopHighlight()
    {
        Highlighted = false;
        ScaleTo(1).OnEnd(() =>
        {
            if (!Highlighted && !Destroyed)
                PlayerInfoController.InstanceOrNull?.Lift(this, high: false);
        });
        return GameScope.Pause(Times.D / 2);
    }

    /// <summary>Until it lands, the vineyard stays as it was: an interrupted flight leaves nothing out. False if nothing is new.</summary>
    bool BringHome(Redrawn<Estate> view, SceneObject from, Estate before, Estate now)
    {
        var coming = view.Object.Add("Coming").Fill().Hidden();
        coming.DrawEstate(now, PlayerInfoLayout.IsDense(GameHolder.Game));
        // A cellar has no picture of its own once it is there: that of its closed place opens it.
        var news = now.NewSince(before).Select(name => coming.Find(name) ?? view.Object.Find($"No {name}/Icon")).OfType<SceneObject>().ToList();
        if (news.Count == 0)
        {
            coming.Destroy();
            return false;
        }
        var (seen, first) = (overtaken, inTheAir++ * Apart);
        AnimationManager.Animate(flights =>
        {
            foreach (var (i, piece) in news.Index())        // they set out one after another, and land together
                flights.Add(AnimationManager.Move(from, piece, Arrives - i * Apart, first + i * Apart,
                    scale: 1 / SetsOutLarger, fade: AnimationManager.Fade.Target));
        }).Always(() =>
        {
            if (Destroyed || seen != overtaken)
                return;
            inTheAir--;
            view.Show(inTheAir > 0 ? now : estate!);        // "Faster" lets a later flight land first
        });
        return true;
    }

    Tween ScaleTo(float scale)
    {
        scaling?.Stop();
        return scaling = Tween(Times.D / 2).Scale(Parts.Card, scale);
    }

    void Count(Func<Tally, Tally> change, string? sound = null)
    {
        Show(change(tally!), swell: true);
        Twin?.Show(tally!, swell: true);
        if (sound != null)
            Audio.PlaySound(sound);
    }

    void Show(Tally now, bool swell)
    {
        tally = now;
        var ends = now.Points >= endingScore;
        Parts.Coins.Show(now.Coins, swell);
        Parts.Points.Show(now.Points, swell).WithTooltip(ends ? Term("Panel/PointsEnd", now.Points) : Term("Panel/Points")).Alarmed = ends;
        Parts.Income.Show(now.Income, swell);
        Parts.Hand?.Show(now.Hand);
        Parts.Crew.Show(now.Crew);
        Show(marks with { Passed = now.Passed });
    }

    void Show(Marks now) => Parts.Marks.Show(marks = now);
}

/// <summary>The signs at the end of an awning.</summary>
/// <param name="Placing">The icon of the season, while the player's worker waits for somebody else's answer.</param>
readonly record struct Marks(bool StartPlayer, bool Passed, bool Thinking, string? Placing, bool Clock);
