namespace Vineyard.Client.Menus;

/// <summary>A place behind the menu bar. Its page is built when it is first opened.</summary>
public sealed record MenuPlace(MenuTab Tab, string Name, string Term, string Icon, Action<SceneObject> Build)
{
    /// <summary>The parental lock asks first.</summary>
    public bool Guarded { get; init; }
    /// <summary>It can't be opened while the device has no network.</summary>
    public bool Online { get; init; }
    /// <summary>Fills the page, each time it is opened.</summary>
    public Action? Opened { get; init; }
    /// <summary>Fills the page of a list with one of its entries in sight.</summary>
    public Action<Guid>? Focused { get; init; }
    /// <summary>What the gamepad's right trigger does there.</summary>
    public Action? Submitted { get; init; }
    /// <summary>A place with nothing behind it is left out of the bar.</summary>
    public Func<bool> Offered { get; init; } = () => true;
}

/// <summary>All places of the menu. Whoever puts the program together hands them in.</summary>
/// <param name="All">In the order of the bar.</param>
/// <param name="Front">What is seen while no place is open.</param>
/// <param name="Seats">The seats of a new game. The bar stays at "New game".</param>
/// <param name="Tournament">The bar keeps the place that has led to it.</param>
public sealed record Places(IReadOnlyList<MenuPlace> All, MenuPlace Front, MenuPlace Seats, MenuPlace Tournament)
{
    public MenuPlace? Of(MenuTab tab) => All.FirstOrDefault(place => place.Tab == tab);
}

/// <summary>A part of a page that is brought up to date whenever the page is opened.</summary>
public interface IRefreshedPart
{
    Promise Refresh();
}
