using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Lets the light follow the game's season: the sun, the dusk over the other seasons, and the headings, which turn the compact board.</summary>
public sealed class SeasonsManager : qvSceneSingleton<SeasonsManager>
{
    readonly List<SeasonHeading> buttons = [];
    bool lorvane;
    Season? pretended;

    public required Valley Valley { private get; init; }
    public required SceneObject Headings { private get; init; }

    /// <summary>The season that the light shows.</summary>
    public Season Season { get; private set; }

    /// <summary>The year is over: evening lies over all seasons until the next one begins.</summary>
    public bool Evening { get; private set; }

    Season Played => pretended ?? (Season)Math.Max(0, (int)GameHolder.Game.CurrentSeason());

    /// <summary>The season whose places are in use. The base board has only a summer and a winter side.</summary>
    public static Season SideOf(Season season, bool lorvane) =>
        lorvane ? (Season)Math.Clamp((int)season, 0, 3) : season == Season.Winter ? season : Season.Summer;

    public void Init(bool lorvane)
    {
        (this.lorvane, pretended, Evening) = (lorvane, null, false);
        Valley.Init(lorvane);
        Headings.DestroyAllChildren();
        buttons.Clear();
        Season[] seasons = lorvane ? [Season.Spring, Season.Summer, Season.Fall, Season.Winter] : [Season.Summer, Season.Winter];
        var pitch = BoardLook.Pitch * 4 / seasons.Length;
        foreach (var (i, season) in seasons.Index())
        {
            var heading = SeasonHeading.AddTo(Headings, season, BoardLook.Left - 4 + pitch * (i + 0.5f));
            heading.Clicked += () => BoardActionController.Instance.OnSeasonClicked((int)season);
            buttons.Add(heading);
        }
        SetAll(Played, time: 0);
    }

    /// <summary>For a lesson: the light shows a season that the game isn't in, until the table is set up again.</summary>
    public void Pretend(Season season, bool instant)
    {
        pretended = season;
        if (instant)
            SetAll(season, time: 0);
    }

    public void LetEveningCome()
    {
        if (Evening)
            return;
        Evening = true;
        Valley.Darken(2 * Times.D);
        foreach (var action in BoardActionController.Instance.Actions)
            action.SetDusk(!action.Place.InYard, 2 * Times.D);
    }

    public void LetMorningCome()
    {
        if (!Evening)
            return;
        Evening = false;
        Valley.ForgetYesterday();
        SetAll(Played, Times.SeasonChange);
    }

    protected override void Tick()
    {
        if (buttons.Count == 0 || GameHolder.Instance.GetCurrentGameData() == null)
            return;
        // The rules are ahead of the screen: the light waits for what the old season has left to show.
        if (!Evening && Played != Season && !MessageManager.Instance.GetQueuedDisplays().Exists(later => later is DisplayGamePhaseCommand))
            SetAll(Played, Times.SeasonChange);
        foreach (var heading in buttons)
            heading.Show(Evening ? null : Season, BackgroundManager.Instance.Shown);
    }

    void SetAll(Season season, float time)
    {
        Season = season;
        Valley.Light(season, time);
        foreach (var action in BoardActionController.Instance.Actions)
            action.SetDusk(!action.Place.InYard && action.Place.Season != SideOf(season, lorvane), time);
    }
}
