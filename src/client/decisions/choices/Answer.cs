using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>One answer of a list.</summary>
/// <param name="Value">What the rules are told.</param>
/// <param name="Art">Fills the upper part of its plate.</param>
public sealed record Answer(int Value, Words Label, Action<SceneObject> Art)
{
    /// <summary>A few lines below the label.</summary>
    public Words Detail { get; init; }
    /// <summary>A row at the foot of the plate.</summary>
    public Piece? Price { get; init; }
    /// <summary>Why it can't be chosen; empty if it can.</summary>
    public Words Obstacle { get; init; }
    /// <summary>What of its gain would be lost; empty if nothing. It can be chosen all the same.</summary>
    public Words Loss { get; init; }
    /// <summary>It turns an offer down. It lies in the foot, where no stage has anything to press: a click too many refuses nothing.</summary>
    public bool Refuses { get; init; }
    /// <summary>A second name for the plate, by which a lesson points at it.</summary>
    public string? Landmark { get; init; }

    /// <summary>A step of the game, told in its signs.</summary>
    public static Answer Of(int value, QLNActionBase step, Words label) =>
        new(value, label, area => area.AddStepArt(step)) { Obstacle = Obstacles.Of(step), Loss = Obstacles.LossOf(step) };

    public static Answer No => Of(1, Term("Generic/No"), "close") with { Refuses = true };

    public static Answer Of(int value, Words label, string icon) => new(value, label, area => area.AddIconArt(icon));

    /// <summary>The top card of a deck.</summary>
    public static Answer Of(int value, CardType deck) => new(value, Term("CardTypes/" + deck), area => area.AddBackArt(deck));

    /// <summary>White is the first answer, and yes.</summary>
    public static Answer[] Grapes => [Of(0, Term("Choice/WhiteGrape"), "grape-white"), Of(1, Term("Choice/RedGrape"), "grape-red")];
}
