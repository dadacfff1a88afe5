/*
 * Builds the places of the board and the yard and positions those of the board. Init is the way
 * in: it calls Build only when the variant changes, then Arrange, which looks up the actions that
 * Build handed to the BoardActionController, and at last TurnTo, which on the compact board leaves
 * one season's area in view. Switching between the wide and the compact layout therefore moves the
 * existing places and keeps their objects. Cover works apart from this, on the transition of all
 * places together.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Sets the places out for a variant of the board: base or extended, all seasons side by side or one at a time and larger.</summary>
public sealed class BackgroundManager : qvSceneSingleton<BackgroundManager>
{
    const float Gap = 11, CompactTop = 105, CompactHeight = 301;

    readonly Dictionary<Season, qvPanelTweener> areas = [];
    readonly HashSet<object> covers = [];
    (bool Lorvane, bool StructureCards)? variant;
    bool desktop;

    public required SceneObject Seasons { private get; init; }
    /// <summary>Places, headings and fence.</summary>
    public required qvPanelTweener Places { private get; init; }

    /// <summary>The season that the compact board shows. The wide one shows all.</summary>
    public Season? Shown { get; private set; }

    static BoardActionController Board => BoardActionController.Instance;

    public void Init(bool desktop, bool lorvane, bool structureCards)
    {
        this.desktop = desktop;
        // The variant is null before the first call, so that one builds too.
        if (variant != (lorvane, structureCards))
            Build(lorvane, structureCards);
        variant = (lorvane, structureCards);
        Arrange(lorvane);
        Shown = null;
        foreach (var area in areas.Values)
            area.GoToTransition("Enter");
        TurnTo(GameHolder.Game.CurrentSeason(), instant: true);
    }

    public void ShowBaseMobile()     => Init(desktop: false, lorvane: false, structureCards: false);
    public void ShowBaseDesktop()    => Init(desktop: true,  lorvane: false, structureCards: false);
    public void ShowLorvaneMobile()  => Init(desktop: false, lorvane: true,  structureCards: true);
    public void ShowLorvaneDesktop() => Init(desktop: true,  lorvane: true,  structureCards: true);

    /// <summary>The places go away as long as any sheet lies in their room.</summary>
    public void Cover(object sheet, bool covers)
    {
        // Add and Remove return false when nothing changes, so a sheet that reports twice counts
        // once. With two sheets, the places come back only when the second has gone.
        if (covers ? this.covers.Add(sheet) : this.covers.Remove(sheet))
            Places.StartTransition(this.covers.Count > 0 ? "Exit" : "Enter");
    }

    internal Promise TurnTo(Season season, bool instant)
    {
        // The wide board has nothing to turn, so Shown stays null there, as Init left it.
        if (desktop || variant is not var (lorvane, _))
            return Deferred.Resolved;
        // The areas are keyed by the seasons of the places, so the season must first become one
        // that the board has: on the base board, spring turns to summer.
        Shown = season = SeasonsManager.SideOf(season, lorvane);
        foreach (var (own, area) in areas)
        {
            if (instant)
                area.GoToTransition(own == season ? "Enter" : "Exit");
            else if (own != season)
                area.Exit();
        }
        return areas[season].Entered();
    }

    protected override void SetUp() => DesktopViewManagerX.Instance.StateChangedEvent += DesktopViewChanged;

    // The layout may be changed in the options over a running game.
    void DesktopViewChanged(bool wanted)
    {
        // Init reads the game's current season, so without a loaded game the change is left alone.
        if (wanted != desktop && variant is var (lorvane, cards) && GameHolder.Instance.GetCurrentGameData() != null)
            Init(wanted, lorvane, cards);
    }

    void Build(bool lorvane, bool structureCards)
    {
        // The board lets go of the old actions before their objects are destroyed, and gets the
        // new ones only when all are built.
        Board.Adopt([]);
        Seasons.DestroyAllChildren();
        areas.Clear();
        var actions = new List<BoardAction>();
        foreach (var (place, _, row) in Place.OnBoard(lorvane))
        {
            if (!areas.TryGetValue(place.Season, out var area))
                areas[place.Season] = area = Seasons.Add(place.Season.ToString()).Fill().AddRise(Times.Fast);
            actions.Add(area.AddPlace(place, lorvane ? PlaceShape.Extended : PlaceShape.Base).With(action => action.Order = 2 * row));
        }

        var (yard, x) = (PlayerInfoController.Instance.Yard, 0f);
        foreach (var place in Place.OfYard(lorvane, structureCards))
        {
            // With structure cards the first place is wider: widths of 61 and 41 with gaps of 3
            // put the places at 0, 64 and 108. Here x is 0 only for the first.
            var shape = PlaceShape.InYard(!structureCards ? 73 : x == 0 ? 61 : 41);
            actions.Add(yard.AddPlace(place, shape).At(x, 0, shape.Size.X, shape.Size.Y));
            x += shape.Size.X + 3;
        }
        Board.Adopt(actions);
    }

    void Arrange(bool lorvane)
    {
        var size = (lorvane ? PlaceShape.Extended : PlaceShape.Base).Size;
        // The room is one gap larger than the area itself, because each cell, the last included,
        // brings a gap of its own.
        var (cells, room) = (new Vector2(lorvane ? 2 : 3, 2), new Vector2(BoardLook.Width + Gap, CompactHeight + Gap));
        var fits = (room / cells - new Vector2(Gap)) / size;
        // The tighter direction decides, so that the places keep their proportions. By height, an
        // extended place could grow to (312 / 2 - 11) / 75, about 1.93.
        var scale = desktop ? 1 : Math.Min(fits.X, fits.Y);
        var pitch = desktop ? new(BoardLook.Pitch, lorvane ? 81 : 107) : size * scale + new Vector2(Gap);
        var corner = desktop ? new(BoardLook.Left, BoardLook.Top) : new Vector2(BoardLook.Left, CompactTop) + (room - cells * pitch) / 2;
        foreach (var (place, column, row) in Place.OnBoard(lorvane))
        {
            // The compact board folds a season into two lines. Extended rows 0 to 3 go to (0,0),
            // (1,0), (0,1) and (1,1); on the base board the rows run across, and odd columns form
            // the lower line. Seasons share these cells, as one area shows at a time.
            var cell = desktop ? new Vector2(column, row) : lorvane ? new(row % 2, row / 2) : new(row, column % 2);
            var middle = corner + cell * pitch + size * scale / 2;
            // The size goes in unscaled, since Scaled enlarges the place afterwards; only the
            // middle is reckoned with the scale.
            Board.GetAction(place.Type)!.CentredAt(middle.X, middle.Y, size.X, size.Y).Scaled(scale);
        }
    }
}
