/*
 * Builds the options as one sheet of rows. Row places a line on the sheet, and Languages, Volume,
 * Speeds, Toggle or Layouts puts the control on it. What they return goes to the OptionsScreen as
 * its rows; for those written here it is an action that brings the control in line with the stored
 * setting. Changes by the player go the other way, through the OptionsManager.
 */
namespace Vineyard.Client.Settings;

/// <summary>The options of the older menus: one sheet, and nothing about the window.</summary>
public static class OlderOptions
{
    const float Width = 480, Line = 40;

    static OptionsManager Options => OptionsManager.Instance;

    public static void AddTo(SceneObject page)
    {
        var content = page.Add("Content").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        content.AddHeadline("Title", Term("Options/Title")).CentredAt(0, 36, 400, 50, from: 0.5f);
        // Eight lines of 40 and a margin of 7 above and below make 334. A further row needs the 8
        // raised.
        var sheet = content.AddSheet("Rows").At(-Width / 2, 66, Width, 8 * Line + 14, from: 0.5f);
        content.Add(new OptionsScreen
        {
            Rows =
            [
                Row("Language", "language").Languages(),
                Row("Volume", "sound").Volume(),
                Row("Speed", "speed").Speeds(),
                Row("Effects", "sound").Toggle(() => SoundManager.PlaySoundFX, Options.ToggleSoundFX),
                Row("Music", "music").Toggle(() => SoundManager.PlayMusic, Options.ToggleMusic),
                Row("QuickPanels", "view").Toggle(() => Preferences.FastPanelSwitching.On, Options.ToggleQuality),
                Row("EndTurnByItself", "confirm").Toggle(() => Preferences.AutoConfirm.On, Options.ToggleAutoConfirm),
                Row("BoardLayout", "field").Layouts(),
            ],
        });
        OptionsLayout.AddDocuments(content);

        SceneObject Row(string name, string icon)
        {
            // Counted before the row is added, so the rows stand in the order of the list above:
            // the first at 7, the third at 7 + 2 * 40 = 87.
            var above = sheet.Object.Children.Count;
            return sheet.AddFormRow(name, icon, Term("Options/" + name), Line, first: above == 0).At(20, 7 + above * Line, Width - 40, Line);
        }
    }

    static Action Volume(this SceneObject row)
    {
        var slider = row.AddVineSlider("Slider").Sized(215.5f, 25).AtRightEnd(12.5f);
        slider.Changed += volume => Options.SetVolume(volume * OptionsManager.VolumeSteps);
        // Set without an event, or showing the stored volume would set it again.
        return () => slider.SetWithoutEvent(Preferences.Volume.Value);
    }

    /// <summary>The next game begins with the chosen one.</summary>
    static Action Speeds(this SceneObject row)
    {
        var group = new ToggleGroup();
        List<Toggle> speeds = [Add(0, "SpeedCalm"), Add(1, "SpeedNormal"), Add(2, "SpeedQuick")];
        // A stored step above 2 is shown as the quickest, since there are only three ticks.
        return () => speeds[Math.Min(Options.ChosenSpeed.Value, 2)].SetWithoutEvent(true);

        Toggle Add(int step, string name)
        {
            // Measured from the right edge: the steps begin at -264, -176 and -88, so the last one
            // ends at the edge.
            var toggle = row.AddTickLine(name, Term("Options/" + name)).At(88 * step - 264, 7, 88, 26, from: 1);
            toggle.Group = group;
            toggle.Changed += on =>
            {
                // A toggle that goes off is passed over, and only the one that goes on stores its
                // step.
                if (on)
                    Options.ChosenSpeed.Value = step;
            };
            return toggle;
        }
    }

    /// <summary>A switch whose sign is pale while it is off.</summary>
    static Action Toggle(this SceneObject row, Func<bool> get, Action<bool> set)
    {
        var show = row.Switch(get, set);
        // The sign is brought up to date together with the switch, and both follow what get
        // returns at that moment.
        return () =>
        {
            show();
            row.Find("Icon")!.Faded(get() ? 1 : 0.3f);
        };
    }
}
