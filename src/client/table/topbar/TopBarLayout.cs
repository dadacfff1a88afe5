/*
 * Builds the strip at the top of the table: a pill with three status lights and a gold kick
 * button, both hidden at first. They are handed to a TopPanelManager on the same root, which from
 * then on decides when each is seen. That manager sets the properties of Lights in its Tick, and
 * Lights turns them into colours and tooltips in its own.
 */
namespace Vineyard.Client.Table;

public static class TopBarLayout
{
    public static TopPanelManager AddTopBar(this IElement parent)
    {
        var root = parent.Object.Add("TopBar").Fill();
        root.Add(new KeyboardPanel { Open = true, Priority = -2 });
        var pill = root.AddShape("Lights", Palette.Prompt).At(178, 9, 68, 22).Hidden();
        (pill.Radius, pill.Shadows) = (Radius.Pill, Shadows.Token);
        var lights = pill.Object.Add(new Lights(Light("Mail", "mail", 14), Light("Queue", "search", 34), Light("Connection", "connection", 54)));
        // The name must match the one passed to Light above, since this sign is looked up by it.
        pill.Object.Find("Queue")!.With(queue => queue.Add<FocusRing>()).OnClick(TopPanelManager.MatchMakerClicked);

        var kick = root.AddGoldPill("Kick", default).Sized(PlayerInfoLayout.Width - 8, 27).Hidden();
        // Added after the label, so it has to go to the back or it would cover the text.
        kick.AddShape("Cover", Palette.Panel).Fill(-2).With(cover => cover.Radius = Radius.Inset).Object.SendToBack();
        kick.Object.Find<Text>("Label").Fill(8, 0, 8, 0).OneLine().Fitted();
        return root.Add(new TopPanelManager { Lights = lights, VictoryButton = kick });

        Image Light(string name, string icon, float x) =>
            pill.AddIcon(name, icon, Color.White).CentredAt(x, 11, 13.5f, 13.5f).With(light => light.CatchesPointer = true);
    }
}

public enum Connectivity { Connected, Connecting, Offline }

/// <summary>Three small signs: new messages, the queue for a game, the connection.</summary>
sealed class Lights(Image mail, Image queue, Image connection) : Component
{
    public bool Mail { get; set; }
    public bool Queue { get; set; }
    public Connectivity Connectivity { get; set; }

    /// <summary>
    /// While connecting, the colour blinks once a second: at 12.3 the alpha is 1, at 12.7 it is
    /// 0.4. TopPanelManager gives the same colour to the commit button, so both blink together.
    /// </summary>
    public (Color Color, string Term) ConnectionLook => Connectivity switch
    {
        Connectivity.Connected  => (Palette.ClockOther, "Panel/Connected"),
        Connectivity.Connecting => (Palette.ClockOwn.WithAlpha(Stage.Clock.Time % 1 < 0.5 ? 1 : 0.4f), "Panel/Connecting"),
        _                       => (Palette.ErrorOnDark, "Panel/Offline"),
    };

    protected override void Tick()
    {
        Show(mail, Mail ? Palette.ClockOther : Palette.Paper, Mail ? "Panel/NewMessages" : null);
        Show(queue, Queue ? Palette.ClockOther : Palette.Paper, Queue ? "Panel/Queue" : "GameMenu/RankedQueue");
        Show(connection, ConnectionLook.Color, ConnectionLook.Term);
    }

    static void Show(Image light, Color color, string? tooltip)
    {
        // The tooltip is written only along with a new colour, so two states of one light need
        // different colours to get their own words.
        if (light.Color != color)
            light.WithTooltip(tooltip == null ? default : Term(tooltip)).Color = color;
    }
}
