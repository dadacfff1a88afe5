namespace Vineyard.Client;

/// <summary>All that the window shows, from back to front.</summary>
public static class Screens
{
    public static void Build(Stage stage)
    {
        Localization.Begin();
        stage.Screen.Reference = Sizes.Canvas;
        var screens = stage.Content.Add("Screens").Fill();
        screens.Add("Start").Fill().Add<StartScreen>();
        screens.AddYesNoPanel();
        screens.AddMessageBox();
    }
}
