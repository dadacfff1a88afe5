using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>The name of a season over its places, in gold while it is played. On the compact board it is the tab that turns to it.</summary>
sealed class SeasonHeading(Season season, float middle) : Button
{
    const float Line = 90.7f;

    (bool Played, bool Tab, bool Open, bool Pointed)? shown;

    public static SeasonHeading AddTo(SceneObject parent, Season season, float middle)
    {
        var root = parent.AddShape(season + "Button", Color.Clear).Object;
        root.Add<FocusRing>();
        return root.Add(new SeasonHeading(season, middle) { Colors = StateColors.None, Interactable = false });
    }

    /// <param name="played">None in the evening of a year.</param>
    /// <param name="open">The season that the compact board shows.</param>
    public void Show(Season? played, Season? open)
    {
        Interactable = open != null;
        var wanted = (Played: played == season, Tab: open != null, Open: open == season, Pointed: State == WidgetState.Highlighted);
        if (shown == wanted)
            return;
        shown = wanted;
        Object.Find("Face")?.Destroy();

        var bright = wanted.Played || wanted.Open || wanted.Pointed;
        var fill = wanted.Played ? Palette.GoldFill : Palette.Paper.WithAlpha(bright ? 1 : 0.66f);
        var height = wanted.Tab ? 18 : 15.5f;
        var face = this.AddBox("Face", fill, line: wanted.Open ? Palette.Ink : null, lineWidth: 1.4f).Fill();
        if (bright)
            face.Shadows = Shadows.Token;
        face.AddIcon("Icon", BoardLook.IconOf(season)).CentredAt(11.5f, height / 2, bright ? 14 : 11.5f, bright ? 14 : 11.5f);
        var letters = wanted.Tab ? (bright ? Lettering.Button : Lettering.Caption) : bright ? Lettering.Season : Lettering.SeasonAway;
        face.AddText("Name", BoardLook.NameOf(season), letters, bright ? Palette.Text : Palette.TextSoft).Fill(17, 0, 3, 0).OneLine().Fitted()
            .InEachLanguage(name => this.CentredAt(middle, Line, wanted.Tab ? 104 : Math.Max(wanted.Played ? 78 : 70, name.PreferredSize.X + 30), height));
    }
}
