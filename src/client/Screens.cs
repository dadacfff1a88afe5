using Vineyard.Client.Cards;
using Vineyard.Client.Frontend;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client;

/// <summary>All that the window shows, from back to front.</summary>
public static class Screens
{
    public static void Build(Stage stage)
    {
        Localization.Begin(Palette.Text);
        stage.Screen.Reference = Sizes.Canvas;
        var screens = Layers.Of(Layer.Screen).Add("Screens").Fill();
        screens.Add<DesktopViewManagerX>();
        screens.Add<TabSelect>();
        screens.Add<qvTransitionQueueManager>();
        screens.Add<SoundManager>();
        screens.Add<QualityManager>();
        screens.Add<OptionsManager>();
        screens.AddSession();
        GameRoads.Instance.BuildScreen = () => Layers.Of(Layer.Screen).AddGameScreen();
        screens.Add("Start", start => start.Fill().Add<KeyboardPanel>().Object.Add<StartScreen>());
        Layers.Of(Layer.Tooltip).Add("Zoom").Fill().Add<CardZoom>();
        Layers.Of(Layer.HandOver).AddLoadingScreen();
        Layers.Of(Layer.Tooltip).AddTooltips();
        Layers.Of(Layer.YesNo).AddYesNoPanel();
        Layers.Of(Layer.LoadingBlocker).AddMessageBox();
        screens.Add("Focus").Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();      // nothing is selected until a key asks for it
        stage.After(0.5, () =>
        {
            TemplateHolder.Prepare();
            Task.Run(() => Configuration.Instance);
        });
    }
}
