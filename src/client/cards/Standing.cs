using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

/// <summary>A point on which one worker may stand. A new figure is made only when another worker comes.</summary>
public sealed class Standing(float scale) : Component
{
    const float Arc = 0.16f, SetsOutLarger = 1.6f;

    (WorkerType, Guid, Guid, PlayerColour)? shown;

    public WorkerController? Figure { get; private set; }

    public void Show(Worker? worker)
    {
        var wanted = worker == null ? default((WorkerType, Guid, Guid, PlayerColour)?)
            : (worker.WorkerType, worker.Owner, ShownGame.Current.Id, ShownGame.ColourOf(worker.Owner));
        if (wanted == shown)
            return;
        shown = wanted;
        Figure?.Object.Destroy();
        Figure = worker == null ? null : TemplateHolder.GetWorker(worker).StandOn(Object, 0, 0, scale);
    }

    /// <summary>Lets a worker fly here from a point of the canvas. The flying figure goes as it lands: <see cref="Show"/> stands the worker here.</summary>
    public Promise Fly(Worker worker, Vector2 from)
    {
        var figure = TemplateHolder.GetWorker(worker).StandOn(Stage.Overlay, 0, 0, scale).Object;
        Move(0);
        return GameScope.Tween(Times.D).Each(Move).OnEnd(figure.Destroy).Finished();

        void Move(float share)
        {
            if (Destroyed)
                return;
            var to = Object.Centre;
            figure.Position = new(Vector2.Lerp(from, to, share) + new Vector2(0, Arc * Vector2.Distance(from, to) * MathF.Sin(share * MathF.PI)), 0);
            figure.Scale = scale * Object.WorldScale.X * float.Lerp(SetsOutLarger, 1, share);
        }
    }
}
