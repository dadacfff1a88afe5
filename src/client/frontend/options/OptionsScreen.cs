namespace Vineyard.Client.Frontend;

/// <summary>The options: two sheets of rows, each with a picture, a name and something to set.</summary>
sealed class OptionsScreen : Component
{
    const float SheetWidth = 398, SheetHeight = 334, SheetTop = 66, Gap = 16, Edge = 20, FirstRow = 33, RowHeight = 54;

    static OptionsManager Options => OptionsManager.Instance;

    /// <summary>Brings what is shown in line with what is set.</summary>
    readonly List<Action> follow = [];

    public static qvPanelTweener AddTo(IElement parent)
    {
        var panel = parent.Object.Add("Options").Fill();
        panel.Add<OptionsScreen>();
        return panel.AddRise();
    }

    SceneObject content = null!;
    Vector2 shownFor;

    protected override void Wake()
    {
        content = Object.Add("Content").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        content.AddHeadline("Title", Term("Options/Title")).CentredAt(0, 36, 400, 50, from: 0.5f);

        var sheet = AddSheet("Play", -SheetWidth - Gap / 2);
        AddSlider(AddRow(sheet, "Volume", "sound"));
        AddChoice(AddRow(sheet, "Speed", "speed"), 216, [Term("Options/SpeedCalm"), Term("Options/SpeedNormal"), Term("Options/SpeedQuick")], () => Math.Min(OptionsManager.ChosenSpeed.Value, 2), Options.ChooseSpeed);
        AddSwitch(AddRow(sheet, "Effects", "sound"), () => SoundManager.PlaySoundFX, Options.ToggleSoundFX);
        AddSwitch(AddRow(sheet, "Music", "music"), () => SoundManager.PlayMusic, Options.ToggleMusic);
        AddSwitch(AddRow(sheet, "EndTurnByItself", "confirm", hasInfo: true), () => Preferences.AutoConfirm.On, Options.ToggleAutoConfirm);
        AddSwitch(AddRow(sheet, "QuickPanels", "view", hasInfo: true), () => Preferences.FastPanelSwitching.On, Options.ToggleQuality);

        sheet = AddSheet("Show", Gap / 2);
        AddSwitch(AddRow(sheet, "FullScreen", "screen"), () => Stage.Window.FullScreen, Options.ToggleFullscreen);
        AddSizes(AddRow(sheet, "WindowSize", "screen"));
        AddSwitch(AddRow(sheet, "FineLight", "summer"), () => QualityManager.Instance.QualitySetting, Options.ToggleHD);
        AddChoice(AddRow(sheet, "BoardLayout", "field"), 180, [Term("Options/LayoutWide"), Term("Options/LayoutCompact")], () => DesktopViewManagerX.DesktopViewEnabled ? 0 : 1, layout => Options.ToggleDesktop(layout == 0))
            .Interactable = GameParameterHolder.Instance.AllowToggleDeviceView;
        AddLanguages(AddRow(sheet, "Language", "language"));
        var reset = AddRow(sheet, "Defaults", "undo").AddFlatPill("Reset", Term("Options/Reset"));
        reset.CentredAt(-Edge - 42, 0, 84, 28, from: 1, fromDown: 0.5f).Clicked += () => YesNoActionPanelManager.Instance.Init(Term("Options/ResetConfirmation"), yes: Options.Reset);

        AddDocuments();
    }

    protected override void OnEnable()
    {
        Options.Changed += Follow;
        Follow();
    }

    protected override void OnDisable() => Options.Changed -= Follow;

    // The window takes its new size only after a while.
    protected override void Tick()
    {
        if (shownFor != Stage.Screen.Pixels) Follow();
    }

    void Follow()
    {
        shownFor = Stage.Screen.Pixels;
        foreach (var part in follow) part();
    }

    Shape AddSheet(string name, float x) => content.AddSheet(name).At(x, SheetTop, SheetWidth, SheetHeight, from: 0.5f);

    static SceneObject AddRow(Shape sheet, string name, string icon, bool hasInfo = false)
    {
        var index = sheet.Object.Children.Count;
        var row = sheet.Object.Add(name).At(0, FirstRow - RowHeight / 2 + index * RowHeight, SheetWidth, RowHeight);
        if (index > 0) row.AddShape("Line", Palette.SheetLine).Fill(Edge, -0.6f, Edge, RowHeight - 0.6f);
        row.AddIcon("Icon", icon, Palette.ClayDeep).CentredAt(33, 0, 20, 20, fromDown: 0.5f);
        row.AddText("Name", Term("Options/" + name), Lettering.Body).Fill(54, 0, 0, hasInfo ? 10 : 0).Align = Align.Start;
        if (hasInfo) row.AddText("Info", Term($"Options/{name}Info"), Lettering.Note, Palette.TextSoft).Fill(54, 17, 0, 0).Align = Align.Start;
        return row;
    }

    void AddSwitch(SceneObject row, Func<bool> get, Action<bool> set)
    {
        var toggle = row.AddSwitch("Switch", get());
        toggle.At(-Edge - Sizes.Switch.X, -Sizes.Switch.Y / 2, Sizes.Switch.X, Sizes.Switch.Y, from: 1, fromDown: 0.5f).Changed += set;
        follow.Add(() => toggle.SetWithoutEvent(get()));
    }

    Choice AddChoice(SceneObject row, float width, IReadOnlyList<Words> terms, Func<int> get, Action<int> set)
    {
        var choice = row.AddChoice("Choice", terms, get());
        choice.At(-Edge - width, -Sizes.Button / 2, width, Sizes.Button, from: 1, fromDown: 0.5f).Changed += set;
        follow.Add(() => choice.SetWithoutEvent(get()));
        return choice;
    }

    void AddSlider(SceneObject row)
    {
        var slider = row.AddVineSlider("Slider", 0, OptionsManager.VolumeSteps, wholeNumbers: true);
        slider.At(150, -12.5f, 215.5f, 25, fromDown: 0.5f).Changed += Options.SetVolume;
        follow.Add(() => slider.SetWithoutEvent(Preferences.Volume.Value * OptionsManager.VolumeSteps));
    }

    void AddSizes(SceneObject row)
    {
        IReadOnlyList<(int Width, int Height)> sizes = [];
        var list = row.AddDropdown("List", []);
        list.At(-Edge - 166, -14, 166, 28, from: 1, fromDown: 0.5f).Changed += index => Options.ChangeResolution(sizes[index]);
        follow.Add(() =>
        {
            // The player may have pulled the window to any size.
            var now = Stage.Window.Size;
            sizes = [.. Stage.Window.Sizes.Append(now).Distinct().OrderDescending()];
            list.Options = [.. sizes.Select(size => Literal($"{size.Width} x {size.Height}"))];
            list.SetWithoutEvent(sizes.ToList().IndexOf(now));
            list.Interactable = !Stage.Window.FullScreen;
        });
    }

    void AddLanguages(SceneObject row)
    {
        var languages = Localization.Languages;
        AddChoice(row, 100 * languages.Count, [.. languages.Select(language => Literal(language.Name))],
            () => languages.ToList().FindIndex(language => language.Code == Localization.Language), index => Options.ToggleLanguage(languages[index].Code));
    }

    void AddDocuments()
    {
        var parameters = ParameterHolder.Instance;
        var row = content.AddRow("Documents", 12).CentredAt(0, SheetTop + SheetHeight + 29, 900, 30, from: 0.5f);
        row.Align = Align.Middle;
        Add("License", 84, () => Options.ShowDocument(parameters.LicenseAddress));
        Add("Privacy", 84, () => Options.ShowDocument(parameters.PrivacyAddresses.GetValueOrDefault(Localization.Language) ?? parameters.PrivacyAddresses.GetValueOrDefault("en", "")));
        Add("Terms", 74, () => Options.ShowDocument(parameters.TermsAddress));
        Add("ReportProblem", 150, OptionsManager.SendBugReport);

        void Add(string name, float width, Action open) => row.AddPill(name, Term("Options/" + name)).Sized(width, 30).Clicked += open;
    }
}
