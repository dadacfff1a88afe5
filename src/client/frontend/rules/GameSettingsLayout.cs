/*
 * Builds the panel for a new game's rules: a titled sheet with an empty column, which
 * GameSettingsManager fills each time it is shown, and a button that closes it.
 */
namespace Vineyard.Client.Frontend;

static class GameSettingsLayout
{
    public static GameSettingsManager AddGameSettings(this IElement parent)
    {
        var popup = parent.AddPopup("RulesPanel", () => GameSettingsManager.Instance.Hide());
        var (sheet, rows) = popup.AddRulesSheet();
        var manager = popup.Object.Add(new GameSettingsManager { Tweener = popup, Content = rows });
        sheet.AddGoldPill("Done", Term("Generic/Done")).CentredAt(0, -33, 132, 30, 0.5f, 1).OnClick(manager.Hide);
        return manager;
    }

    /// <summary>The sheet without its rows and its button. Lessons show it too.</summary>
    public static (Shape Sheet, SceneObject Rows) AddRulesSheet(this IElement parent)
    {
        var sheet = parent.AddMedalSheet("settings", Term("Settings/Title"), 420, 476);
        // The 60 units left below keep the rows clear of the Done button, whose top is 48 above
        // the bottom.
        var rows = sheet.AddColumn("Rows").Fill(22, 56, 22, 60);
        rows.Stretches = true;
        return (sheet, rows.Object);
    }
}
