namespace Vineyard.Client.Table;

public static class BoardLayout
{
    /// <summary>The valley with all that stands in it, and what opens from there.</summary>
    /// <param name="board">As large as the window, and a child of the game screen's root.</param>
    /// <param name="column">Takes the small map.</param>
    /// <param name="bar">Takes "Pass".</param>
    public static BoardActionController AddBoard(this SceneObject board, IElement column, IElement bar)
    {
        var valley = board.AddValley();
        var table = board.Add("Places").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        table.Add(new KeyboardPanel { Open = true, Priority = -1, LeadsBack = true });
        var seasons = table.Add("Seasons").Fill();
        var headings = table.Add("Headings").Fill();
        var root = board.Add("Actions");
        var pass = bar.AddPill("Pass", Term("Board/Pass"), "pass").IconBesideWords();
        pass.InEachLanguage(pill => pill.CentredAt(634, ActionBar.Line, Math.Max(62, pill.Object.Find<Text>("Label").PreferredSize.X + 34), 26));
        var controller = root.Add(new BoardActionController { PassButton = pass, PassTween = pass.AddRise(Times.Hover) });
        pass.Clicked += controller.PassSeason;
        bar.Object.Get<KeyboardPanel>()!.Others.Add(pass);
        // Hidden places stay active, and so keep their pictures.
        var places = table.Add(new qvPanelTweener { Fades = true, DontDisableOnHide = true }).State("Exit", _ => { }, Times.Fast)
            .State("Enter", _ => { }, Times.Fast);
        root.Add(new BackgroundManager { Seasons = seasons, Places = places.BeginAt("Enter") });
        root.Add(new SeasonsManager { Valley = valley, Headings = headings });

        var screen = board.Parent!;
        board.AddWakeUpChart(table, bar);
        board.AddRegionMap(column, bar, screen.In(Layer.Decisions));
        board.AddHistory();
        screen.In(Layer.Warnings).AddActionDetails();
        screen.In(Layer.Warnings).AddWorkerSelector();
        return controller;
    }
}
