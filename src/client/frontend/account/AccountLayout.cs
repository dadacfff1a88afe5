/*
 * Builds the account panels: the consent to the legal texts, the account menu, the merging of
 * accounts and the migration notice. Each method adds a popup, lays a sheet with controls into it,
 * and gives the popup and what the panel needs to a manager component, whose methods the buttons
 * call. Nothing is shown here: the manager is returned, and whoever asked for the panel lets it
 * enter, as AccountMerger.Show does after building it on first use.
 */
using Vineyard.Client.Identity;
using Vineyard.Client.Settings;
using static Vineyard.Client.Identity.AccountSheets;

namespace Vineyard.Client.Frontend;

public static class AccountLayout
{
    public static PrivacySignerManager AddConsent(this IElement parent)
    {
        const float top = 92, pitch = 33, foot = 55;
        // The signer is created only further down, so the back action looks it up when it is
        // pressed.
        var popup = parent.AddPopup("Consent", () => PrivacySignerManager.Instance.BackPressed());
        var sheet = popup.AddMedalSheet("edit", default, Width, 246);
        // The signer takes these by index below, so the order License, Terms, Privacy must be
        // kept.
        Toggle[] ticks =
        [
            AddLine("License", "Privacy/AcceptLicense", OptionsManager.EulaButtonClicked),
            AddLine("Terms",   "Privacy/AcceptTerms",   OptionsManager.TermsOfUseButtonClicked),
            AddLine("Privacy", "Privacy/AcceptPrivacy", OptionsManager.PrivacyButtonClicked),
        ];
        // Placed from the sheet's lower edge, so the buttons follow when Arrange changes the
        // height.
        var answers = sheet.Object.Add("Answers").At(0, -44, Width, 30, fromDown: 1);
        var (reject, accept) = answers.AddAnswers(0, ("NotNow", "Privacy/NotNow"), ("Agree", "Privacy/Agree"));
        // Lies on the same strip as the two answers, so showing all three together would stack
        // them. The signer gets all of them to choose from.
        var close = answers.AddFlatPill("Close", Term("Generic/Close")).At(Margin, 0, Inner, 30);
        var signer = popup.Object.Add(new PrivacySignerManager
        {
            Tweener = popup, Head = (sheet.Object.Find<Text>("Title"), sheet.AddRemark(default, 52, 32).Fitted()),
            EulaToggle = ticks[0], TermsOfUseToggle = ticks[1], PrivacyToggle = ticks[2],
            AcceptButton = accept, RejectButton = reject, CloseButton = close,
            Arrange = Arrange,
        });
        foreach (var tick in ticks)
            tick.Changed += _ => signer.ToggleChange();
        accept.Clicked += signer.AcceptClicked;
        reject.Clicked += signer.RejectClicked;
        close.Clicked += signer.Hide;
        return signer;

        // The tick must stay directly below its line, because Arrange reaches the line as the
        // tick's parent. It ends at Inner - 59, which leaves 7 before the button.
        Toggle AddLine(string name, string term, Action read)
        {
            var line = sheet.Object.Add(name + "Line").Sized(Inner, 28);
            var tick = line.AddTickLine(name, Term(term)).At(-3, 1, Inner - 56, 26);
            line.AddFlatPill("Read", Term("Privacy/Read")).At(Inner - 52, 2, 52, 24).Clicked += read;
            return tick;
        }

        // Closes the gaps that hidden lines leave and fits the sheet to the rest. Three lines give
        // 92 + 3 * 33 + 55 = 246, the height the sheet is built with; one line gives 180. It reads
        // which lines are active, so it has to run after they have been switched.
        void Arrange()
        {
            var shown = ticks.Select(tick => tick.Object.Parent!).Where(line => line.Active).ToList();
            foreach (var (row, line) in shown.Index())
                line.At(Margin, top + row * pitch, Inner, 28);
            sheet.CentredAt(0, 4, Width, top + shown.Count * pitch + foot, 0.5f, 0.5f);
        }
    }

    public static AccountManagementManager AddAccountMenu(this IElement parent)
    {
        var popup = parent.AddPopup("AccountMenu");
        // Created before the rows, since their actions are its methods.
        var menu = popup.Object.Add(new AccountManagementManager { Tweener = popup });
        List<(string Name, string Icon, string Term, Action Clicked)> rows =
        [
            ("Merge",   "key",  "Account/MergeTitle",    menu.MergeAccountsClicked),
            ("Privacy", "view", "Account/PrivacyNotice", menu.PrivacyNoticeClicked),
            ("Logout",  "exit", "Account/LogOut",        menu.LogoutClicked),
            ("Delete",  "bin",  "Account/Delete",        menu.DeleteAccountClicked),
        ];
        // Taken out before the sheet is measured and the rows are numbered, so no gap remains:
        // four rows make it 66 + 160 = 226 high, three make it 186.
        if (!ParameterHolder.Instance.HasPrivacy)
            rows.RemoveAll(row => row.Name == "Privacy");
        var sheet = popup.AddMedalSheet("settings", Term("Account/Menu"), Width, 66 + 40 * rows.Count);
        foreach (var (at, row) in rows.Index())
        {
            // Deleting is set apart from the other rows by the error colour on icon and label.
            var grave = row.Name == "Delete";
            var plate = sheet.AddPlate(row.Name).At(14, 56 + 40 * at, Width - 28, 35);
            plate.AddIcon("Icon", row.Icon, grave ? Palette.Error : Palette.ClayDeep).CentredAt(20, 0, 16, 16, fromDown: 0.5f);
            plate.AddText("Label", Term(row.Term), Lettering.Typed, grave ? Palette.Error : Palette.Text).Fill(40, 0, 8, 0).OneLine(Align.Start);
            plate.Pressable().Clicked += row.Clicked;
        }
        sheet.AddCorner(menu.Hide);
        return menu;
    }

    public static AccountMerger AddAccountMerger(this IElement parent)
    {
        var popup = parent.AddPopup("Merge");
        var sheet = popup.AddMedalSheet("friend", Term("Account/MergeTitle"), Width, 230);
        sheet.AddRemark(Term("Account/MergeInfo"), 50, 30).In(Lettering.Note).Fitted();
        var own = sheet.AddPlate("Own").At(Margin, 85, Inner, 55);
        own.AddText("Caption", Term("Account/MergeKey"), Lettering.Button).At(11, 7, 160, 20).OneLine(Align.Start);
        var show = own.AddRoundButton("Show", "view").CentredAt(-46, 17, 23, 23, from: 1);
        var copy = own.AddRoundButton("Copy", "copy").CentredAt(-18, 17, 23, 23, from: 1);
        var other = sheet.AddEntry("Other", "Account/OtherKey", 148);
        var (cancel, join) = sheet.AddAnswers(186, ("Cancel", "Generic/Cancel"), ("Join", "Account/MergeButton"));
        // The key's text is created empty; the merger fills it with dots, the key or a message, so
        // it shrinks to fit and stays on one line.
        var merger = popup.Object.Add(new AccountMerger
        {
            Tweener = popup,
            KeyText = own.AddText("Key", default, Lettering.Body).At(11, 32, Inner - 22, 18).Fitted()
                .With(text => (text.Align, text.Wraps) = (Align.Start, false)),
            OtherKey = other,
            MergeButton = join,
            CopyButton = copy,
        });
        show.WithTooltip(Term("Account/ShowKey")).Clicked += () => _ = merger.Clicked();
        copy.WithTooltip(Term("Generic/Copy")).Clicked += merger.CopyToClipboard;
        // Submitting from the field goes past the button and its disabled state, but Merge checks
        // the key itself, so an unfit one does nothing.
        other.Submitted += _ => merger.Merge();
        join.Object.Add<Errorbutton>();
        join.Clicked += merger.Merge;
        cancel.Clicked += merger.Hide;
        return merger;
    }

    public static MigrationNoticeManager AddMigrationNotice(this IElement parent)
    {
        // As with the consent, the manager doesn't exist yet, so it is looked up when the player
        // goes back.
        var popup = parent.AddPopup("MigrationNotice", () => MigrationNoticeManager.Instance.Hide());
        var sheet = popup.AddMedalSheet("key", Term("MigrationNotice/Title"), 320, 206);
        sheet.AddText("Text", Term("MigrationNotice/Text"), Lettering.Paragraph).At(24, 54, 272, 54).Balanced = true;
        var row = sheet.AddFormRow("Enough", null, Term("MigrationNotice/DoNotShowAgain")).At(24, 114, 272, 40);
        // The switch has no handler here. Both Ok and the back action end in Hide, and the manager
        // holds the switch to read its state.
        var notice = popup.Object.Add(new MigrationNoticeManager { Tweener = popup, Enough = row.AddSwitch("Switch").AtRightEnd() });
        sheet.AddGoldPill("Ok", Term("Generic/Ok")).CentredAt(0, -31, 132, 30, 0.5f, 1).Clicked += notice.Hide;
        return notice;
    }
}
