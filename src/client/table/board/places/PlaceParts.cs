using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>What of a place changes its look or its position while the game goes on.</summary>
sealed class PlaceParts
{
    const int InARow = 3;
    const float BesideRoom = 49, WorkerWidth = 44, SecondRow = 11, CornerButton = 19;

    public required PlaceShape Shape { get; init; }
    public required SeasonLight? Light { get; init; }
    public required IReadOnlyList<Shape> Grounds { get; init; }
    public required CanvasGroup Dusk { get; init; }
    /// <summary>Lies over a place that the season opens and the player can't use.</summary>
    public required CanvasGroup Pallor { get; init; }
    /// <summary>The gold line around the place.</summary>
    public required SceneObject Frame { get; init; }
    public required SceneObject DetailsSign { get; init; }
    public required SceneObject TutorialHighlight { get; init; }
    /// <summary>Holds those who stand beside the spots.</summary>
    public required SceneObject Crowd { get; init; }
    public required Standing GhostBeside { get; init; }
    public required SceneObject Badges { get; init; }
    /// <summary>How many own workers the one figure in the yard stands for.</summary>
    public required Shape Count { get; init; }
    /// <summary>The name of a wide place in the yard. It makes way for the figure.</summary>
    public required Text? YardTitle { get; init; }

    bool open, framed;

    /// <summary>Three pads stand closer than two.</summary>
    public void Arrange(IReadOnlyList<Pad> pads)
    {
        var (first, pitch) = pads[^1].Object.Active ? (18, 31) : (22, 37);
        for (var i = 0; i < pads.Count; i++)
            pads[i].At(first + pitch * i, Shape.Foot, 0, 0);
    }

    public Standing AddBeside(int index)
    {
        var spot = Crowd.Add($"Beside{index}").Add(new Standing(Shape.BesideScale));
        spot.Object.SendToBack();
        return spot;
    }

    /// <summary>Has those beside the spots stand closer, and at last in two rows, so that they hide neither the last spot nor the place's icon.</summary>
    public void ArrangeBeside(IReadOnlyList<Standing> spots, int count)
    {
        for (var i = 0; i < spots.Count; i++)
            PutBeside(spots[i], i, Math.Max(count, i + 1), 0);
    }

    /// <summary>
    /// Shows who of the others is here, and with how many where there is room for that. A number without its emblem would be a coin on yellow.
    /// </summary>
    public void ShowBadges(IReadOnlyList<(PlayerColour Colour, int Count)> badges)
    {
        const float size = 12, number = 6.5f;
        Badges.DestroyAllChildren();
        var room = Shape.Size.X - 4;
        var counted = badges.Sum(badge => badge.Count > 1 ? size + number : size) <= room;
        var pitch = Math.Min(size + 0.3f, (room - size) / Math.Max(1, badges.Count - 1));
        var x = 2f;
        foreach (var (colour, count) in badges)
        {
            var more = counted && count > 1 ? number : 0;
            var badge = Badges.AddBox("Badge", colour.Base, line: Palette.Ink, lineWidth: 0.9f).At(x, Shape.Size.Y - 13.5f, size + more, size);
            badge.AddEmblem(colour).At(2, 2, size - 4, size - 4);
            if (more > 0)
                badge.AddText("Count", count, Lettering.PlaceBadge, colour.TextOn).Fill(size - 2, 0, 1, 0).Wraps = false;
            x += pitch + more;
        }
    }

    public void ShadePads(bool dusk)
    {
        if (Light == null)
            return;
        var shade = dusk ? Palette.Dusk.A : 0;
        foreach (var ground in Grounds)
        {
            ground.Fill = Light.Ground.Mix(Color.White, 0.5f).Mix(Palette.Dusk.WithAlpha(1), shade);
            ground.Line = Light.Ground.Mix(Light.Deep, 0.35f).Mix(Palette.Dusk.WithAlpha(1), shade);
        }
    }

    /// <param name="onlyBeside">No pad tells that the place takes a worker, so its frame does.</param>
    public void ShowOpen(Button details, bool value, bool onlyBeside)
    {
        (open, framed) = (value, onlyBeside || value && Light == null);
        if (open)
            details.At(-CornerButton, 0, CornerButton, CornerButton, from: 1);
        else
            details.Fill();
    }

    public void ShowPointed(bool pointed, bool atDetails, Worker? comesBeside, IReadOnlyList<Standing> beside)
    {
        Frame.Active = pointed || framed;
        DetailsSign.Active = pointed || atDetails;
        YardTitle?.Faded(DetailsSign.Active ? 0 : 1);       // the sign and the worker who may come need its room
        GhostBeside.Show(comesBeside);
        var there = beside.Count(spot => spot.Figure != null);
        ArrangeBeside(beside, comesBeside == null ? there : there + 1);
        if (comesBeside != null)
            PutBeside(GhostBeside, there, there + 1, BoardLook.Floats);
    }

    void PutBeside(Standing spot, int index, int of, float lift)
    {
        var (rows, size) = of < InARow ? (1, 1) : of == InARow ? (1, 0.88f) : (2, 0.74f);
        var inFront = (of + rows - 1) / rows;
        var (row, column) = Math.DivRem(index, inFront);
        var width = WorkerWidth * Shape.BesideScale * size;
        var pitch = rows == 1 ? 14.5f : (BesideRoom - width) / (inFront - 0.5f);       // who stands behind looks out between those in front
        var foot = Shape.Foot + (rows == 1 ? 5 : 8);
        spot.At(Shape.Size.X - 2 - width / 2 - pitch * (column + row / 2f), foot - SecondRow * row - lift, 0, 0).Scaled(size);
    }
}

/// <summary>The measures of a kind of place.</summary>
/// <param name="Foot">The height at which the pads lie.</param>
public sealed record PlaceShape(Vector2 Size, float Foot, float WorkerScale, float BesideScale = 0, float BonusHeight = 0)
{
    public static readonly PlaceShape
        Base     = new(new(147.3f, 100), Foot: 85, WorkerScale: 0.56f, BesideScale: 0.54f, BonusHeight: 16),
        Extended = new(new(147.3f, 75),  Foot: 64, WorkerScale: 0.54f, BesideScale: 0.46f, BonusHeight: 14);

    public static PlaceShape InYard(float width) => new(new(width, 46), Foot: 26.5f, WorkerScale: 0.4f);
}
