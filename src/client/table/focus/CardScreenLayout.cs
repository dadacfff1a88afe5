/*
 * Builds the card screen in its closed state and connects it with the table. The light, the room
 * for the stages and the sliding card area are laid over each other in that order; CardStand moves
 * the card and its light, and SelectCardController opens and closes the whole.
 */
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

public static class CardScreenLayout
{
    /// <param name="bar">Gets "View board", which stays when all else is put aside.</param>
    public static SelectCardController AddCardScreen(this IElement parent, IElement bar)
    {
        var root = parent.Object.Add("Card screen").Fill();
        root.Add(new KeyboardPanel { Open = true });
        // The light has its own canvas, because SetProgress fades it apart from the card area and
        // doesn't move it up with the card.
        var light = root.AddCanvas("Behind").AddImage("Light", "scenes/card-light");
        var room = root.Add("Room").Fill();
        var slide = root.AddCanvas("Card area");

        var place = slide.AddChoiceFrame("Shown card", Radius.Card).WithRingOnDark();
        var arrows = slide.Add("Arrows").Fill();
        var next = arrows.AddRoundButton("Next", "arrow-right").WithRingOnDark().WithTooltip(Term("CardScreen/Next"));       // the keys begin with it
        var stand = root.Add(new CardStand
        {
            Light = light.Object,
            Slide = slide,
            Place = place,
            Line = slide.AddText("Caption", default, Lettering.Prompt, Palette.TextOnDark).OneLine(),
            Head = slide.AddText("Question", default, Lettering.DecisionTitle, Palette.TextOnDark).OneLine(),
            Arrows = (arrows,
                arrows.AddRoundButton("Previous", "arrow-left").WithRingOnDark().WithTooltip(Term("CardScreen/Previous")),
                next,
                arrows.AddText("Count", default, Lettering.PanelName, Palette.TextOnDark)),
        });

        var view = ViewBoardButton.AddTo(bar, "ViewBoard");
        var screen = root.Add(new SelectCardController { Room = room, Stand = stand, ViewButton = view });
        root.Add(new Modal { IsOpen = () => screen.Shown, PassesKeys = true });
        view.Changed += _ => screen.ToggleVisibility();
        // Each entry bears all arrivals but one. A sheet puts an open decision aside, so that it
        // can be resumed; a restart closes the screen for good.
        OverTable.Instance.Enter(screen, screen.PutAside, bears: ~Arrival.Sheet);
        OverTable.Instance.Enter(screen, () => screen.Clear(instant: true), bears: ~Arrival.Restart);
        // This hides card, light and arrows before the first setup, and needs the stand and the
        // view button in place.
        _ = screen.Clear(instant: true);
        return screen;
    }

    /// <summary>As large as the window at 16:9, and in its middle.</summary>
    public static SceneObject AddCanvas(this IElement parent, string name) => parent.Object.Add(name).Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
}
