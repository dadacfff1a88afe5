/*
 * Builds the rows of a rules form: toggle, dropdown, button and label. Each public method lets
 * AddSettingsRow make the common frame, then puts its control into it or, for a label, restyles
 * the name, and returns a component added to that row. The caller's handlers are attached here,
 * and no state is kept between calls.
 */
namespace Vineyard.Client.Frontend;

/// <summary>The rows of rules. Each shows its value before its action is attached, so building one changes nothing.</summary>
public static class GameSettingsRowsLayout
{
    const float InfoPlace = -68;

    public static GameSettingsToggle AddSettingsToggle(
        this IElement form, string name, string? icon, Words words, bool on, Action<bool> changed, Action? info = null, bool first = false)
    {
        var row = form.AddSettingsRow(name, icon, words, info, first);
        var toggle = row.AddSwitch("Switch", on).AtRightEnd();
        toggle.Changed += changed;
        return row.Add(new GameSettingsToggle(toggle));
    }

    public static GameSettingsDropdown AddSettingsDropdown(
        this IElement form, string name, Words words, IReadOnlyList<Words> entries, int value, Action<int> changed, float width = 164)
    {
        var row = form.AddSettingsRow(name, null, words, null, first: true);
        // An index out of range goes to the nearest entry: with three entries, 7 shows entry 2 and
        // -1 shows entry 0. The list must hold at least one entry, since Math.Clamp throws when
        // its maximum is -1.
        var list = row.AddDropdown("List", entries, Math.Clamp(value, 0, entries.Count - 1)).Sized(width, 30).AtRightEnd();
        list.Changed += changed;
        return row.Add(new GameSettingsDropdown(list));
    }

    public static GameSettingsButton AddSettingsButton(this IElement form, string name, Words words, Action onClick)
    {
        var row = form.AddSettingsRow(name, null, default, null, first: true);
        return row.Add(new GameSettingsButton(row.AddFlatPill("Button", words).Fill(0, 5, 0, 5).OnClick(onClick)));
    }

    public static GameSettingsLabel AddSettingsLabel(this IElement form, string name, Words words, Action? info = null)
    {
        var row = form.AddSettingsRow(name, null, words, info, first: true);
        // Relies on the form row having a text called "Name"; the lookup must follow if that name
        // changes.
        row.Find<Text>("Name").In(Lettering.Subheading).Color = Palette.WineRed;
        return row.Add<GameSettingsLabel>();
    }

    static SceneObject AddSettingsRow(this IElement form, string name, string? icon, Words words, Action? info, bool first)
    {
        var row = form.AddFormRow(name, icon, words, first: first);
        // Starts without words. With an icon the first inset grows from 0 to 32, to keep the note
        // clear of it.
        row.AddText("Needs", default, Lettering.Note, Palette.TextSoft).Fill(icon == null ? 0 : 32, 16, 0, 0).Align = Align.Start;
        if (info != null)
            row.AddRoundButton("Info", "info", flat: true).CentredAt(InfoPlace, 0, 22, 22, 1, 0.5f).Clicked += info;
        return row;
    }
}
