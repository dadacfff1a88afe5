using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A point on which one worker may stand. His figure is made anew only when another comes.</summary>
public sealed class Standing(float scale) : Component
{
    (WorkerType, Guid, Guid, PlayerColour)? shown;

    public WorkerController? Figure { get; private set; }
    /// <summary>How large a figure is here, on the canvas.</summary>
    public float FigureScale => scale * Object.WorldScale.X;

    public void Show(Worker? worker)
    {
        var wanted = worker == null ? default((WorkerType, Guid, Guid, PlayerColour)?)
            : (worker.WorkerType, worker.Owner, ShownGame.Current.Id, ShownGame.ColourOf(worker.Owner));
        if (wanted == shown) return;
        shown = wanted;
        Figure?.Object.Destroy();
        Figure = worker == null ? null : TemplateHolder.GetWorker(worker).StandOn(Object, 0, 0, scale);
    }
}
