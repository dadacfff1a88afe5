/*
 * Builds the options on a page or in a popup. Each row gets a control whose change calls
 * OptionsManager, and hands back an action that shows the value in force. AddOptions gathers these
 * actions in an OptionsScreen, which runs them when it is enabled, after OptionsManager.Changed
 * and when the screen's pixel size differs. They use SetWithoutEvent, since an event there would
 * call the setter and could raise Changed again, in a circle.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Settings;

/// <summary>The options: two sheets of rows, each with a picture, a name and something to set. What adds a value returns what shows it.</summary>
public static class OptionsLayout
{
    const int RowsOnASheet = 6;
    /// <summary>
    /// RowHeight comes to (334 - 10) / 6 = 54, the 10 being the 6 and 4 that AddSheet leaves free
    /// at the rows' ends. Six rows fill a sheet, so a seventh needs a larger RowsOnASheet.
    /// </summary>
    const float SheetWidth = 398, SheetHeight = 334, SheetTop = 66, Gap = 16, Edge = 20, RowHeight = (SheetHeight - 10) / RowsOnASheet;

    static OptionsManager Options => OptionsManager.Instance;

    public static OptionsScreen AddOptions(this IElement page)
    {
        var content = page.Object.Add("Content").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        content.AddHeadline("Title", Term("Options/Title")).CentredAt(0, 36, 400, 50, from: 0.5f);
        var play = AddSheet(content, "Play", -SheetWidth - Gap / 2);
        var show = AddSheet(content, "Show", Gap / 2);
        Words[] speeds = [Term("Options/SpeedCalm"), Term("Options/SpeedNormal"), Term("Options/SpeedQuick")];
        // Building the list also adds the rows, so its order is that on the sheets. OptionsManager
        // knows more speeds than the three named here: Math.Min shows a stored 3 as the last one,
        // and it stays stored until the player picks another.
        Action[] rows =
        [
            play.Row("Volume",          "sound")             .Volume(),
            play.Row("Speed",           "speed")             .Choice(216, speeds, () => Math.Min(Options.ChosenSpeed.Value, 2), Options.ChooseSpeed),
            play.Row("Effects",         "sound")             .Switch(() => SoundManager.PlaySoundFX, Options.ToggleSoundFX),
            play.Row("Music",           "music")             .Switch(() => SoundManager.PlayMusic, Options.ToggleMusic),
            play.Row("EndTurnByItself", "confirm", info: true).Switch(() => Preferences.AutoConfirm.On, Options.ToggleAutoConfirm),
            play.Row("QuickPanels",     "view",    info: true).Switch(() => Preferences.FastPanelSwitching.On, Options.ToggleQuality),

            show.Row("FullScreen",      "screen")            .Switch(() => Stage.Current.Window.FullScreen, Options.ToggleFullscreen),
            show.Row("WindowSize",      "screen")            .WindowSizes(),
            show.Row("FineLight",       "summer")            .Switch(() => QualityManager.Instance.QualitySetting, Options.ToggleHD),
            show.Row("BoardLayout",     "field")             .Layouts(),
            show.Row("Language",        "language")          .Languages(),
        ];
        // Added after the list to be the sheet's last row, and without an action because it shows
        // no value. Once confirmed, Reset raises Changed, which brings the other rows up to date.
        show.Row("Defaults", "undo").AddFlatPill("Reset", Term("Options/Reset")).Sized(104, 28).AtRightEnd().Clicked +=
            () => YesNoActionPanelManager.Instance.Init(Term("Options/ResetConfirmation"), yes: Options.Reset);
        AddDocuments(content);
        return content.Add(new OptionsScreen { Rows = rows });
    }

    public static qvPanelTweener AddOptionsPopup(this IElement parent, string name)
    {
        var popup = parent.AddPopup(name);
        // The close button's height counts in the same half of the menu bar, so the two must
        // change together.
        popup.AddOptions().Object.AnchoredPosition -= new Vector2(0, Sizes.MenuBar / 2);
        // On the sheet's corner: in the window's corner it would lie over the table's sound button, where a second click mutes the game.
        popup.AddCloseButton().CentredAt(SheetWidth + Gap / 2, SheetTop + (Sizes.MenuBar - Sizes.Canvas.Y) / 2, Sizes.RoundButton, Sizes.RoundButton, 0.5f, 0.5f);
        return popup;
    }

    static Stack AddSheet(SceneObject content, string name, float x) =>
        content.AddSheet(name).At(x, SheetTop, SheetWidth, SheetHeight, from: 0.5f).AddColumn("Rows").Fill(Edge, 6, Edge, 4)
            .With(rows => rows.Stretches = true);

    static SceneObject Row(this Stack sheet, string name, string icon, bool info = false)
    {
        // The name also finds the texts: "QuickPanels" needs the term Options/QuickPanels and,
        // with info, Options/QuickPanelsInfo. The children are counted before the row is added, so
        // the first row finds none.
        var row = sheet.AddFormRow(name, icon, Term("Options/" + name), RowHeight, first: sheet.Object.Children.Count == 0);
        if (info)
            row.AddRowNote(Term($"Options/{name}Info"));
        return row;
    }

    internal static Action Switch(this SceneObject row, Func<bool> get, Action<bool> set)
    {
        var toggle = row.AddSwitch("Switch", get()).AtRightEnd();
        toggle.Changed += set;
        return () => toggle.SetWithoutEvent(get());
    }

    static Action Choice(this SceneObject row, float width, IReadOnlyList<Words> words, Func<int> get, Action<int> set, bool open = true)
    {
        var choice = row.AddChoice("Choice", words, get()).Sized(width, Sizes.Button).AtRightEnd();
        choice.Changed += set;
        choice.Interactable = open;
        // Asks for the value instead of trusting the index picked: if ToggleDesktop doesn't allow
        // a change, the refresh that follows puts the choice back.
        return () => choice.SetWithoutEvent(get());
    }

    static Action Volume(this SceneObject row)
    {
        var slider = row.AddVineSlider("Slider", 0, OptionsManager.VolumeSteps, wholeNumbers: true).Sized(215.5f, 25).AtRightEnd(12.5f);
        slider.Changed += Options.SetVolume;
        // The slider counts steps while the preference holds a fraction: step 15 of 20 is stored
        // as 0.75 and read back as 15. SetVolume doesn't raise Changed, so dragging refreshes no
        // rows.
        return () => slider.SetWithoutEvent(Preferences.Volume.Value * OptionsManager.VolumeSteps);
    }

    static Action WindowSizes(this SceneObject row)
    {
        // Both closures share this variable, so an index from the dropdown is looked up in the
        // sizes last shown. It is empty until the first refresh.
        List<(int Width, int Height)> sizes = [];
        var list = row.AddDropdown("List", []).AtRightEnd();
        list.Changed += index => Options.ChangeResolution(sizes[index]);
        return () =>
        {
            // The player may have pulled the window to any size.
            var window = list.Stage.Window;
            // The current size is added so that IndexOf finds it, and Distinct drops it if it was
            // there already. Pairs are ordered by width, then height: 1280 x 800 comes before 1280
            // x 720.
            sizes = [.. window.Sizes.Append(window.Size).Distinct().OrderDescending()];
            list.Options = [.. sizes.Select(size => Literal($"{size.Width} x {size.Height}"))];
            list.SetWithoutEvent(sizes.IndexOf(window.Size));
            list.Interactable = !window.FullScreen;
        };
    }

    internal static Action Layouts(this SceneObject row) => row.Choice(180, [Term("Options/LayoutWide"), Term("Options/LayoutCompact")],
        () => DesktopViewManagerX.DesktopViewEnabled ? 0 : 1, layout => Options.ToggleDesktop(layout == 0), GameParameterHolder.Instance.AllowToggleDeviceView);

    // Two names have room side by side.
    internal static Action Languages(this SceneObject row)
    {
        var languages = Localization.Languages.ToList();
        var names = languages.ConvertAll(language => Literal(language.Name));
        if (languages.Count <= 2)
            return row.Choice(100 * languages.Count, names, Chosen, Choose);

        var list = row.AddDropdown("List", names).AtRightEnd();
        list.Changed += Choose;
        return () => list.SetWithoutEvent(Chosen());

        int Chosen() => languages.FindIndex(language => language.Code == Localization.Language);
        void Choose(int index) => Options.ToggleLanguage(languages[index].Code);
    }

    internal static void AddDocuments(SceneObject content)
    {
        var documents = ParameterHolder.Instance;
        var row = content.AddRow("Documents", 12).CentredAt(0, SheetTop + SheetHeight + 29, 900, 30, from: 0.5f);
        row.Align = Align.Middle;
        if (documents.HasLicense)
            Add("License", 84, OptionsManager.EulaButtonClicked);
        if (documents.HasPrivacy)
            Add("Privacy", 84, OptionsManager.PrivacyButtonClicked);
        if (documents.HasTerms)
            Add("Terms", 74, OptionsManager.TermsOfUseButtonClicked);
        // Needs no document and is there in any case, but a click does nothing while ReportProblem
        // is unset.
        Add("ReportProblem", 150, OptionsManager.SendBugReport);

        void Add(string name, float width, Action open) => row.AddPill(name, Term("Options/" + name)).Sized(width, 30).Clicked += open;
    }
}
