using korvo.Logic.QLN;
using SkiaSharp;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>A table of three that is prepared for a film, the camera before it, and the one who plays.</summary>
sealed class FilmSet : IDisposable
{
    /// <summary>The board alone, or with the own vineyard beside it; in canvas units.</summary>
    public const float Near = 652, Wide = 822, Whole = 977.8f;

    readonly PlayedTable table = new(1920, 1080);

    public FilmSet()
    {
        Recorder = new(Host);
        Actor = new(Host);
    }

    public Headless Host => table.Host;
    public Actor Actor { get; }
    public Recorder Recorder { get; }

    public static Player Me => MainGameScreenManager.Instance.ActiveLocalPlayer;

    /// <summary>Plays until the person may place a worker, and gives them what the film needs.</summary>
    public void AtPlacing(Season season, Action? prepare = null, bool extended = false)
    {
        Host.FrameTime = 0.1f;
        table.Start(3, extended, structureCards: false);
        table.PlayUntilAsked<InteractionPlaceWorkerCommand>(season: season);
        if (prepare != null)
        {
            prepare();
            _ = MainGameScreenManager.Instance.InitGameScreen(reloading: false, tutorial: false);
            _ = MainGameScreenManager.Instance.UpdateHUDInfos();
            PlayedTable.Messages.TryDisplay(PlayedTable.Messages.OpenDecision!);
        }
        Host.Run(3);
        OptionsManager.Instance.ChooseSpeed(0);
        Host.FrameTime = 1 / 30f;
    }

    /// <summary>From now on a part of the window is filmed, counted from its upper left.</summary>
    public Actor Film(float width, float right = 0, float down = 0)
    {
        Recorder.Area = SKRect.Create(right, down, width, width * 9 / 16);
        Recorder.On = true;
        return Actor;
    }

    /// <summary>Lets the others play, unseen.</summary>
    public void CutToPlacing()
    {
        Recorder.On = false;
        table.PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Host.Run(1);
        Recorder.On = true;
    }

    public static Selectable Place(ActionSpaceType place) => BoardActionController.Instance.GetAction(place)!.GrandeArea;

    public void Dispose()
    {
        Recorder.Dispose();
        table.Dispose();
    }
}
