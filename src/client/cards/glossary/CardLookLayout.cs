/*
 * Builds the look at one card and returns it in its "Exit" state, without entering it.
 * CardLook.Open then calls RiseFrom, which enters the tweener and lets the card grow from the
 * element it was opened from.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

static class CardLookLayout
{
    // Nothing is asked here, so the options stand at the height of the card.
    const float RoomForAnswers = 29;

    public static CardLook AddCardLook(this IElement parent, SpecificCardType card)
    {
        var root = parent.Object.Add("Card look").Fill();
        var area = root.AddCardInLight(card);
        // A card without options stands alone and has no "Options" child; then nothing is moved.
        area.Find("Options")?.AnchoredPosition -= new Vector2(0, RoomForAnswers);
        // RiseFrom reads the place, scale and turn of Large as the end of its flight, so the card
        // must already be laid out here, and must be found under the name card.ToString().
        var look = root.Add(new CardLook
        {
            Large = area.Find(card.ToString())!,
            Tweener = root.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.D).State("Exit", _ => { }, Times.D).BeginAt("Exit"),
        });
        // It fills the whole root and is clear, so a click anywhere ends the look, on the card as
        // well.
        var close = root.AddShape("Close", Color.Clear).Fill().OnClick(look.Close);
        root.Add(new Modal { Cancel = look.Close, Submit = look.Close });
        FocusManager.InstanceOrNull?.RequestFocus(close.Object);
        return look;
    }
}
