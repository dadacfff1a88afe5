using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>A worker's figure, on an object of its own. Its place is where it stands: the middle of its foot.</summary>
public sealed class WorkerController : Component
{
    // Outlines of the letters that tell the two special workers of a game apart.
    const string
        A = "M15.2 0L11.7-13.4L-11.5-13.4L-15.1 0L-36.3 0L-13-71.7L12.7-71.7L36.3 0ZM7.7-29.2L4.6-40.9Q4.1-42.8 3.2-46.4Q2.3-49.9 1.4-53.7"
            + "Q0.5-57.5 0-59.9Q-0.5-57.5-1.3-53.9Q-2.1-50.3-2.9-46.8Q-3.8-43.3-4.4-40.9L-7.5-29.2Z",
        B = "M-26-71.4L-1.1-71.4Q14.4-71.4 21-66.8Q27.6-62.2 27.6-53.6Q27.6-48.9 25.9-45.7Q24.2-42.4 21.7-40.5Q19.1-38.6 16.4-37.9L16.4-37.4"
            + "Q19.3-36.7 22.2-35Q25.1-33.3 27.1-30Q29-26.6 29-20.9Q29-14.4 25.7-9.7Q22.4-5 16.3-2.5Q10.2 0 1.8 0L-26 0ZM-6.7-44L-0.9-44Q3.9-44 5.9-46"
            + "Q7.8-47.9 7.8-50.8Q7.8-53.7 5.6-55.2Q3.4-56.8-1.3-56.8L-6.7-56.8ZM-6.7-29.9L-6.7-14.9L0.1-14.9Q5.1-14.9 7.1-17.1Q9.1-19.2 9.1-22.5"
            + "Q9.1-24.4 8.3-26.1Q7.4-27.8 5.4-28.8Q3.3-29.9-0.3-29.9Z";

    public WorkerController(WorkerType type, Guid owner, PlayerColour colour, bool isSpecialWorkerB, bool isFemale)
    {
        (Type, Owner) = (type, owner);
        var name = type == WorkerType.Normal && isFemale ? "NormalFemale" : type.ToString();
        var picture = Pictures.Get("workers/" + name, [.. colour.Slots, ("letter", isSpecialWorkerB ? B : A)]);
        var figure = new SceneObject(type.ToString()) { Pivot = new(0.5f, 2 / picture.Height) };
        figure.Sized(picture.Width, picture.Height).Add(new Image(picture) { CatchesPointer = false });
        figure.Add(this);
    }

    public WorkerType Type { get; }
    public Guid Owner { get; }

    /// <summary>Puts the figure on its feet at a place that counts from the upper left of its new parent.</summary>
    public WorkerController StandOn(IElement ground, float x, float y, float scale)
    {
        Object.SetParent(ground.Object);
        Object.Scale = scale;
        Object.AnchorMin = Object.AnchorMax = new(0, 1);
        Object.AnchoredPosition = new(x, -y);
        return this;
    }
}
