/*
 * Builds the curtain for passing the screen to another player, and draws the card on it.
 * AddHandOver sets up the wall, the button, the keys and an empty card, and gives them to the
 * PlayerSwitchController it returns. DrawHandOver fills a card with face, name and text, as a full
 * screen or as a small sign.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

public static class HandOverLayout
{
    public static PlayerSwitchController AddHandOver(this IElement curtain)
    {
        var root = curtain.Object.Add("HandOver").Fill();
        var wall = root.Add("Wall").Fill();
        wall.AddParlour();
        var next = root.AddGoldPill("Next", default).CentredAt(0, 100, 200, 42, 0.5f, 0.5f).Hidden();
        next.Object.Find<Text>("Label").Fill(16, 0, 16, 0).OneLine().Fitted(11).FontSize = Lettering.Heading.Size;
        next.OnClick(() => PlayerSwitchController.Instance.PressNextButton());
        root.Add<KeyboardPanel>();
        // Submit and Cancel count only while the button is live, so a key press does the same as a
        // click on it.
        root.Add(new Modal { IsOpen = () => next.Live, Submit = next.Click, Cancel = () => TopPanelManager.Instance.BackPressed() });
        var card = root.Add("Card").Centred(0, 0);
        card.Add<DrawnOnce>();
        return root.Add(new PlayerSwitchController { Wall = wall, Card = card, NextButton = next });
    }

    /// <param name="onWall">The screen changes hands. Else it is a small sign over the board.</param>
    internal static void DrawHandOver(this SceneObject card, Player player, PlayerColour colour, bool onWall)
    {
        // The sign shrinks as a whole: its face of 156 comes out at about 109.
        card.Scale = onWall ? 1 : 0.7f;
        card.AddFace("Face", player.ImageUrl, colour, 156).CentredAt(0, -98, 156, 156);
        card.AddAwning("Awning", colour, hang: 15).At(-130, -27, 260, 37).AddName(Literal(player.Name), colour, 23, align: Align.Middle);
        if (onWall)
        {
            card.AddText("Text", Term("HandOver/Text"), Lettering.Heading with { Weight = FontWeight.SemiBold }).CentredAt(0, 52, 500, 24);
            return;
        }
        var pill = card.AddShape("Pill", Palette.Prompt).CentredAt(0, 54, 170, 40);
        (pill.Radius, pill.CatchesPointer) = (Radius.Pill, false);
        pill.AddText("Text", Term("Panel/YourTurn"), Lettering.YourTurn, Palette.TextOnDark).Fill(10, 0, 10, 0).OneLine().Fitted();
    }
}
