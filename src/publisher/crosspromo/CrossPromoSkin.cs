/*
 * Holds pictures, colours, sizes and text styles as plain values that are set once, at creation.
 * CrossPromoView carries one skin and its RefreshSkin passes it to the popup with the list of
 * games. Because these are records, a variant is made with a "with" expression, which leaves the
 * first skin as it was.
 */
namespace BelmoraDigital.CrossPromo.Plugin.Domain.Data;

/// <summary>
/// With no arguments it has no font, no gradient and letters of size 20.
/// </summary>
public sealed record TextSkin(Face? Font = null, int FontSize = 20, Fill? Gradient = null);

/// <summary>A look for the showcase, for whoever lays it out. The popups themselves read only the size of the header's letters.</summary>
public sealed record CrossPromoSkin
{
    public Picture? PopupShadow { get; init; }
    public int PopupShadowSize { get; init; }
    public Picture? PopupWindow { get; init; }
    public Picture? PopupHeaderBackground { get; init; }
    /// <summary>
    /// Starts as a real object, so the header's FontSize can be read without a null check, and is
    /// 20 unless a skin says otherwise.
    /// </summary>
    public TextSkin PopupHeaderText { get; init; } = new();

    public Picture? PopupCloseButtonBackground { get; init; }
    public Picture? PopupCloseButtonForeground { get; init; }
    public Color PopupCloseButtonNormalColor { get; init; }
    public Color PopupCloseButtonHighlightedColor { get; init; }
    public Color PopupCloseButtonPressedColor { get; init; }
    public Color PopupCloseButtonDisabledColor { get; init; }

    public Picture? ScrollbarLine { get; init; }
    public Picture? ScrollbarButton { get; init; }
    public Picture? ScrollbarButtonGrip { get; init; }
    public Color ScrollbarNormalColor { get; init; }
    public Color ScrollbarHighlightedColor { get; init; }
    public Color ScrollbarPressedColor { get; init; }
    public Color ScrollbarDisabledColor { get; init; }

    public Picture? FilterHighlighted { get; init; }
    public Picture? FilterPressed { get; init; }
    public Picture? FilterDisabled { get; init; }
    public Color FilterHighlightedTextColor { get; init; }
    public Color FilterNormalTextColor { get; init; }

    /// <summary>
    /// A skin that sets nothing still has a white border of 2; the pictures, by contrast, start as
    /// null.
    /// </summary>
    public int TileBorderSize { get; init; } = 2;
    public Color TileBorderColor { get; init; } = Color.White;
    public Picture? TileDetailButton { get; init; }
    public Color TileDetailButtonNormalColor { get; init; }
    public Color TileDetailButtonHighlightedColor { get; init; }
    public Color TileDetailButtonPressedColor { get; init; }
    public Color TileDetailButtonDisabledColor { get; init; }
    public Picture? TileLoading { get; init; }
    public Color TileLoadingColor { get; init; }
    public float TileLoadingSpeed { get; init; }
    public Color TileButtonColor { get; init; }
    public Picture? TileButton { get; init; }
    /// <summary>
    /// Nothing gives this a starting value, so it is 0 until a skin sets it.
    /// </summary>
    public float TileButtonAlpha { get; init; }
    public TextSkin TileButtonText { get; init; } = new();
}
