using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>A popup of the showcase. To hide it is to step back; to close it ends the showcase.</summary>
public abstract class CrossPromoPopup : Popup
{
    /// <summary>Its name in the analytics.</summary>
    public required string PopupName { get; init; }

    protected CrossPromoView View => Object.GetAbove<CrossPromoView>()!;

    public override void Show()
    {
        base.Show();
        View.ShowBackground();
    }

    public virtual void Close(string navigationActionName)
    {
        CrossPromoView.Analytics?.SetCurrentScreen(View.ScreenNameForAnalytics, navigationActionName);
        View.EmptyPreviousPopup();
        View.HideBackground();
        base.Hide();
    }

    /// <summary>The popup is about to be opened, not shown on the way back from a game's page.</summary>
    internal virtual void Opening() { }
}

public sealed class MessagePopup : CrossPromoPopup
{
    public void Show(Words message) => Show(default, message);
}
