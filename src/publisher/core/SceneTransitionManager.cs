/*
 * Builds the next scene hidden, then exchanges it for the active one, in a timed fade while the
 * curtain is opaque. DisplayScene starts this; Tick then moves the curtain's alpha from frame to
 * frame, calls Activate once it passes 1 and removes the curtain once it falls below 0. The
 * curtain's existence is the transition flag, and while it stands, further requests to load are
 * refused. Scenes needs a builder for a name before that name is displayed or preloaded.
 */
namespace BelmoraNet;

public enum TransitionType { None, FadeOut, FadeIn, FadeOutIn }

/// <summary>Changes from one scene to another behind a fade. A scene is a tree that is built by its name; only the samples have more than one.</summary>
public sealed class SceneTransitionManager : Component
{
    const string Module = nameof(SceneTransitionManager);

    readonly Dictionary<string, SceneObject> preloaded = [];
    SceneObject? active;
    Shape? curtain;
    TransitionType type;
    string next = "";
    float speed;
    /// <summary>
    /// 1 while the curtain darkens, -1 while it clears, 0 while it holds still.
    /// </summary>
    int direction;

    public event Action<string>? SceneWillLoad;
    public event Action<SceneObject>? SceneDidLoad, SceneWillUnload, SceneDidUnload;

    /// <summary>What builds each scene. They stand behind all else on the stage.</summary>
    public Dictionary<string, Action<SceneObject>> Scenes { get; } = [];
    public Color fadingColor { get; set; } = Color.Black;
    public float FadingAlpha { get; private set; }
    /// <summary>
    /// Either a curtain without a fade, or a speed too low for a curtain; the latter also holds
    /// before the first DisplayScene, when speed is 0.
    /// </summary>
    public bool IsInstantTransition => IsTransitioning && type == TransitionType.None || speed < 1e-6f;

    /// <summary>Neither pointer nor keys reach the screens while it is true.</summary>
    public bool IsTransitioning
    {
        get => curtain != null;
        set
        {
            if (value == IsTransitioning)
                return;
            BelmoLogger.Debug(Module, (value ? "Begin" : "End") + " Ignoring Interaction Events");
            curtain?.Object.Destroy();
            curtain = value ? Stage.Root.AddShape("Belmora Scene Transition Fading Texture", fadingColor).Fill().Faded(0) : null;
            curtain?.Object.Add<Modal>();
        }
    }

    public bool IsCurrentScene(string sceneName) => active?.Name == sceneName;

    public void DisplayScene(string sceneName, TransitionType transitionType, float transitionDuration)
    {
        if (!MayLoad(sceneName, "Displaying a scene during a transition is not supported"))
            return;
        // FadeOutIn covers the alpha range twice, hence the 2: 4 seconds give 0.5 per second, 2
        // seconds out and 2 in. A duration of 0 gives an infinite speed, not an exception, and
        // each way then takes one tick.
        var duration = Math.Max(0, transitionDuration);
        (next, type, speed) = (sceneName, transitionType, (transitionType == TransitionType.FadeOutIn ? 2 : 1) / duration);
        // Raised before Load, so that MayLoad turns away a listener or builder that asks for
        // another scene meanwhile.
        IsTransitioning = speed >= 1e-6f;
        var state = IsCurrentScene(next) ? "Already Loaded" : preloaded.ContainsKey(next) ? "Loading" : "Not Loaded";
        BelmoLogger.Debug(Module, $"DisplayScene: {next} [{state}]",
            new Table { ["type"] = type, ["duration"] = duration, ["isInstant"] = IsInstantTransition });
        Load(next);
        if (IsInstantTransition)
            Activate();
        else
            StartFadeOut();
    }

    /// <summary>Builds a scene without showing it.</summary>
    public void PreLoadScene(string sceneName)
    {
        if (MayLoad(sceneName, "Pre loading a scene during a transition is not supported"))
            Load(sceneName);
    }

    public void StartFadeOut() => Fade(type == TransitionType.FadeIn ? 1 : 0, 1);
    /// <summary>
    /// After a plain FadeOut this starts at 0: the curtain clears at once, and the next tick that
    /// moves it ends the transition.
    /// </summary>
    public void StartFadeIn() => Fade(type is TransitionType.FadeIn or TransitionType.FadeOutIn ? 1 : 0, -1);
    public void PauseFade() => Fade(1, 0);
    public void StopFade() => Fade(0, 0);

    protected override void Tick()
    {
        if (!IsTransitioning)
            return;
        // With an infinite speed, a delta of 0 would make alpha NaN, which meets neither limit
        // below.
        if (direction != 0 && Stage.Clock.Delta > 0)
            Fade(FadingAlpha + speed * direction * Stage.Clock.Delta, direction);
        if (direction == 1 && FadingAlpha > 1)
        {
            PauseFade();
            Activate();
        }
        // Reached in the same tick as Activate; a scene that was already current passes too,
        // though Activate did nothing for it.
        if (direction == 0 && IsCurrentScene(next))
            StartFadeIn();
        if (direction == -1 && FadingAlpha < 0)
        {
            StopFade();
            IsTransitioning = false;
        }
    }

    bool MayLoad(string name, string tooEarly)
    {
        if (IsTransitioning)
            BelmoLogger.Warning(Module, tooEarly);
        else if (!Scenes.ContainsKey(name))
            BelmoLogger.Error(Module, "There is no scene " + name);
        else
            return true;
        return false;
    }

    void Load(string name)
    {
        if (IsCurrentScene(name) || preloaded.ContainsKey(name))
            return;
        BelmoLogger.Debug(Module, "Will load scene: " + name);
        SceneWillLoad?.Invoke(name);
        // Entered in preloaded before its builder runs, and kept there until Activate takes it
        // out.
        Scenes[name](preloaded[name] = Stage.Content.Add(name, scene => scene.Fill().Hidden()));
        BelmoLogger.Debug(Module, $"Loading scene: {name} [100%]");
    }

    void Activate()
    {
        if (!preloaded.Remove(next, out var scene))
            return;
        Tell("Finish loading scene: ", null, scene);
        // Listeners get the new scene while it is still hidden and the previous one still active.
        Tell("Did load scene: ", SceneDidLoad, scene);
        Tell("Set scene active: ", null, scene);
        (var previous, active) = (active, scene);
        scene.Hidden(false).SendToBack();
        if (previous == null)
            return;
        Tell("Will unload scene: ", SceneWillUnload, previous);
        previous.Destroy();
        Tell("Did unload scene: ", SceneDidUnload, previous);
    }

    void Fade(float alpha, int way)
    {
        (FadingAlpha, direction) = (alpha, way);
        curtain?.Faded(alpha);
    }

    static void Tell(string message, Action<SceneObject>? listeners, SceneObject scene)
    {
        BelmoLogger.Debug(Module, message + scene.Name);
        listeners?.Invoke(scene);
    }
}
