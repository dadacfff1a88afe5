namespace Vineyard.Client.Frontend;

/// <summary>Tells at each entry into the menu that accounts have moved, in a build that says so and until the player has had enough of it.</summary>
static class MigrationNotice
{
    public static void ShowIfDue()
    {
        if (!ParameterHolder.Instance.AccountsHaveMoved || Preferences.HideMigrationNotice.On) return;
        var layer = Layers.Of(Layer.GameMenu);
        (layer.Find("MigrationNotice")?.Get<qvPanelTweener>() ?? Add(layer)).Enter();
    }

    static qvPanelTweener Add(IElement parent)
    {
        var popup = parent.AddPopup("MigrationNotice");
        var sheet = popup.AddMedalSheet("key", Term("MigrationNotice/Title"), 320, 206);
        sheet.AddText("Text", Term("MigrationNotice/Text"), Lettering.Paragraph).At(24, 54, 272, 54).Balanced = true;
        var row = sheet.AddFormRow("Enough", null, Term("MigrationNotice/DoNotShowAgain")).At(24, 114, 272, 40);
        row.AddSwitch("Switch").AtRightEnd().Changed += on => Preferences.HideMigrationNotice.On = on;
        sheet.AddGoldPill("Ok", Term("Generic/Ok")).CentredAt(0, -31, 132, 30, 0.5f, 1).Clicked += () => popup.Exit();
        return popup;
    }
}
