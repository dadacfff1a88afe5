/*
 * Builds the menu over a running game: a veil across the screen, and on it a sheet with a column
 * of buttons and switches. AddInGameMenu hands the parts to InGameMenuManager, whose static
 * handlers the buttons call and whose SetUp listens to the switches. The veil, the first row and
 * the cancelling of the modal all lead to OnCloseClicked. AddStep and AddSetting make rows of one
 * size, and both take their icon and label from AddCaption.
 */
using static Vineyard.Client.Table.InGameMenuManager;

namespace Vineyard.Client.Table;

public static class InGameMenuLayout
{
    const float Width = 250, Margin = 10, RowHeight = 37;

    public static InGameMenuManager AddInGameMenu(this IElement parent)
    {
        var root = parent.Object.Add("InGameMenu").Fill();
        var veil = root.AddVeil("Veil").Shape;
        // This flag is the open state of the menu: Show and Hide set it, Shown and the modal below
        // read it. It starts off, so that the menu starts closed and the veil takes no presses
        // meant for the table.
        veil.CatchesPointer = false;
        veil.Object.Add(new ClickArea(OnCloseClicked));
        var panel = root.Add("Panel").Fill();
        // The height stays 0 here, since the stack fits it to the rows.
        var sheet = panel.AddSheet("Sheet").Centred(Width, 0);
        sheet.Object.Add(new Stack(down: true) { Spacing = 6, Margin = Margin, FitsHeight = true, Align = Align.Middle });

        sheet.AddStep("Back", "play", "GameMenu/Back", OnCloseClicked, gold: true);
        var sounds = sheet.AddSetting("Effects", "sound", "GameMenu/Effects");
        var music = sheet.AddSetting("Music", "music", "GameMenu/Music");
        var (auto, note) = sheet.AddAutoConfirm();
        var queue = sheet.AddStep("RankedQueue", "search", "GameMenu/RankedQueue", OnRankedQueueClicked);
        sheet.AddStep("Report", "help", "GameMenu/ReportProblem", OnBugReportClicked);
        var surrender = sheet.AddStep("Surrender", "give-up", "GameMenu/Surrender", OnSurrenderClicked);
        sheet.AddStep("Leave", "exit", "GameMenu/Leave", OnBackToMenuClicked);

        panel.Add<KeyboardPanel>();
        panel.Add(new Modal { Cancel = OnCloseClicked, IsOpen = () => veil.CatchesPointer });
        return root.Add(new InGameMenuManager
        {
            Tweener = panel.AddRise(Times.Fast),
            Blocker = veil,
            Music = music,
            Sounds = sounds,
            AutoConfirm = auto,
            AutoConfirmNote = note,
            RankedQueue = queue,
            Surrender = surrender,
        });
    }

    /// <summary>The row that lets turns end by themselves. A lesson shows it too.</summary>
    public static (Switch Switch, Text Note) AddAutoConfirm(this Shape sheet)
    {
        var auto = sheet.AddSetting("AutoConfirm", "confirm", "GameMenu/EndTurnByItself");
        // AddSetting returns only the switch, which lies directly on the plate, so its parent is
        // the row with the label.
        var row = auto.Object.Parent!;
        // The label gives up part of the row to the note: 37 - 3 - 15 leaves it 19, and 37 - 20 -
        // 4 leaves the note 13. Both end 56 before the right edge, where the switch begins.
        row.Find<Text>("Label").Fill(38, 3, 56, 15);
        var note = row.AddText("Note", default, Lettering.Label with { Weight = FontWeight.Medium }, Palette.TextSoft);
        return (auto, note.Fill(38, 20, 56, 4).OneLine(Align.Start));
    }

    static Button AddStep(this Shape sheet, string name, string icon, string term, Action pressed, bool gold = false)
    {
        var button = sheet.AddRaised(name, gold ? Palette.Gold : Palette.Plate, flat: true, out var content, Radius.Plate)
            .Sized(Width - 2 * Margin, RowHeight);
        content.AddCaption(icon, term, gold ? Palette.Ink : Palette.ClayDeep, right: Margin).Weight = gold ? FontWeight.Bold : Lettering.OptionLong.Weight;
        // Shown is asked at each press, as the rows are built once, while the menu is closed.
        return button.OnClick(() =>
        {
            if (InGameMenuManager.Instance.Shown)
                pressed();       // not while the menu fades away
        });
    }

    static Switch AddSetting(this Shape sheet, string name, string icon, string term)
    {
        var plate = sheet.AddPlate(name).Sized(Width - 2 * Margin, RowHeight);
        plate.AddCaption(icon, term, Palette.ClayDeep, right: 56);
        // Its middle lies 30 in from the right edge, within the 56 that the caption leaves free.
        return plate.AddSwitch("Switch").CentredAt(-30, 0, Sizes.Switch.X, Sizes.Switch.Y, 1, 0.5f);
    }

    static Text AddCaption(this IElement row, string icon, string term, Color color, float right)
    {
        row.AddIcon("Icon", icon, color).CentredAt(20, 0, 16, 16, fromDown: 0.5f);
        return row.AddText("Label", Term(term), Lettering.OptionLong).Fill(38, 0, right, 0).OneLine(Align.Start).Fitted();
    }
}
