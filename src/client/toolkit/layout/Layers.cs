namespace Vineyard.Client.Toolkit;

/// <summary>All that can lie over each other in the window, from back to front.</summary>
public enum Layer
{
    /// <summary>The board, or the menu.</summary>
    Screen,
    BoardCurtain,
    /// <summary>A player's mat, the map, the end screen.</summary>
    Plan,
    Decisions,
    /// <summary>What stays in sight during a decision: the bar, the hand, the own column.</summary>
    Table,
    Warnings,
    Chat,
    GameMenu,
    /// <summary>One card, looked at closely.</summary>
    CardLook,
    /// <summary>The stage's overlay: pieces in flight, what is dragged, the open list of a drop-down.</summary>
    Flights,
    Tutorial,
    Tooltip,
    InputBlocker,
    HandOver,
    Consent,
    LoadingBlocker,
    /// <summary>Whatever waits for a sign-in lies behind its panels.</summary>
    SignIn,
    YesNo,
    Toasts,
    Developer,
}

public static class Layers
{
    /// <summary>The parent for what stays in a layer as long as the client runs. It fills the window.</summary>
    public static SceneObject Of(Layer layer)
    {
        var stage = Stage.Current;
        return (stage.Root.Get<Made>() ?? stage.Root.Add(new Made(stage))).All[(int)layer];
    }

    /// <summary>A screen's own share of a layer. It fills the window, and is shown, faded and destroyed together with the screen.</summary>
    public static SceneObject In(this IElement screen, Layer layer) => screen.Object.GetOrAdd<Shares>().Of(layer);

    sealed class Made(Stage stage) : Component
    {
        public SceneObject[] All { get; } = [.. Enum.GetValues<Layer>().Select(layer =>
            layer == Layer.Flights ? stage.Overlay : (layer < Layer.Flights ? stage.Content : stage.Root).Add($"{layer} layer").Fill())];
    }

    sealed class Shares : Component
    {
        readonly Dictionary<Layer, SceneObject> shares = [];

        public SceneObject Of(Layer layer) => shares.TryGetValue(layer, out var share) ? share
            : shares[layer] = Layers.Of(layer).Add(Object.Name, o => o.Fill().Hidden(!Live).Add(new Share(Object)));

        protected override void OnEnable() => Show(true);
        protected override void OnDisable() => Show(false);

        protected override void OnDestroy()
        {
            foreach (var share in shares.Values.ToArray())
                share.Destroy();
        }

        void Show(bool shown)
        {
            foreach (var share in shares.Values.ToArray())
                share.Active = shown;
        }
    }

    sealed class Share(SceneObject screen) : Component
    {
        protected override void EndOfFrame()
        {
            var opacity = CanvasGroup.OpacityOf(screen);
            if (opacity < 1 || Object.Get<CanvasGroup>() != null)
                Object.Faded(opacity);
        }
    }
}
