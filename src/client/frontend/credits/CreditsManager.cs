/*
 * Moves the credits up by a little in each Tick, starting from Restart, and stops for good at the
 * end or when the player scrolls.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The credits. Where they are longer than their roll they move upwards, until they end or the player takes over.</summary>
public sealed class CreditsManager : qvSceneSingleton<CreditsManager>
{
    const float UnitsASecond = 20;

    /// <summary>
    /// Units moved so far; null means that nothing rolls.
    /// </summary>
    float? rolled;

    public required ScrollView View { private get; init; }
    public required SceneObject EULAContent { private get; init; }

    public static void ShowEula()
    {
        MenuManager.Instance.CreditsClicked();
        Instance.Restart(withLicense: true);
    }

    public void Restart(bool withLicense = false) => (EULAContent.Active, View.VerticalPosition, rolled) = (withLicense, 1, 0);

    protected override void Tick()
    {
        var hidden = View.Content.Height - View.Object.Height;
        if (rolled is not { } before || hidden <= 0)
            return;
        // A position more than one unit from the last one set here means that the player has
        // scrolled.
        if (Math.Abs((1 - View.VerticalPosition) * hidden - before) > 1 || before >= hidden)
            rolled = null;
        else
            View.VerticalPosition = 1 - (float)(rolled = Math.Min(hidden, before + UnitsASecond * Stage.Clock.Delta)) / hidden;
    }
}
