/*
 * Shows motions that run by themselves and others that wait for the user. On the left, components
 * are attached to coins, a pager, a running line and a list of credits. On the right, a button
 * sends a worker round three places, with the current place kept in a local variable that the
 * click handler captures.
 */
using System.Numerics;
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class MotionPage
{
    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "What moves by itself");
        Add("pulse", new Pulsate(), 60);
        Add("slow pulse", new PulseButton(), 150);
        Add("turn", new Rotate(0.1f), 240);
        Add("hover", new Hover(5), 330);

        page.Heading(16, 130, "Pages to flick through");
        var pager = page.AddShape("Pager", Palette.Panel).Grained().At(16, 152, 360, 130);
        pager.Radius = Radius.Sheet;
        // Cuts off the neighbouring cards, as the strip of pages is four times as wide as the
        // pager.
        pager.Object.Add(new Clip { Radius = Radius.Sheet });
        string[] cards = ["S_TourGuide", "S_Banker", "S_Planter", "W_Queen"];
        var pages = pager.Object.Add("Pages").At(0, 0, 360 * cards.Length, 130);
        // Each card is 200 wide in a page of 360, so 80 on the left centres it; the second starts
        // at 440.
        for (var i = 0; i < cards.Length; i++)
            pages.AddImage(cards[i], "cards/" + cards[i]).At(360 * i + 80, 10, 200, 110);
        pager.Object.Add(new ScrollView { Content = pages, Horizontal = true, Vertical = false });
        // Must match the number of cards, since the strip's width is counted from the same array.
        pager.Object.Add(new ScrollViewSnap { Screens = cards.Length });

        page.Heading(16, 298, "A text that is too long");
        var room = page.AddShape("Box", Palette.Prompt).At(16, 320, 220, 27).With(box => box.Radius = Radius.Pill).Object.Add("Room").Fill(8, 0, 8, 0);
        room.Add<Clip>();
        var line = room.Add("Line").Fill();
        // Two copies, 330 apart and 320 wide, leave a gap of 10, so the second can follow the
        // first through a room only 204 wide. ScrollText receives both and sets their words.
        var copies = Enumerable.Range(0, 2).Select(i => line.AddText("Copy", default, Lettering.Prompt, Palette.TextOnDark).At(i * 330, 0, 320, 27)).ToArray();
        line.Add(new ScrollText(copies)).SetText(Literal("Choose a field in which you uproot one or two vines"));

        page.Heading(16, 362, "Credits run by");
        var credits = page.AddSheet("Credits").At(16, 384, 360, 96).AddScrollArea("Names", spacing: 0).Fill(10, 4, 10, 4);
        // Skips the first key name and takes the next 26, just to have enough different lines to
        // scroll.
        foreach (var name in Enum.GetNames<Key>()[1..27])
            credits.Content.AddText(name, Literal($"Somebody {name}."), Lettering.Body).Sized(200, 20);
        credits.Object.Add(new AutoScroll { CycleTime = 20 }).StartScrolling();

        page.Heading(420, 8, "Pieces fly between places");
        var valley = page.AddValley("Valley", 420, 30, 542, 450);
        // The pads, the worker and the target of each flight all take their positions from here.
        var places = new[] { new Vector2(90, 330), new Vector2(270, 250), new Vector2(450, 330) };
        foreach (var place in places)
        {
            var pad = valley.AddShape("Pad", Palette.Paper).CentredAt(place.X, place.Y + 30, 62, 25);
            (pad.Ellipse, pad.Line, pad.LineWidth, pad.Shadows) = (true, Palette.Usable, Stroke.Usable, Shadows.GlowUsable);
        }
        var worker = valley.AddImage("Worker", "workers/Normal", PlayerColour.Of(0).Slots).CentredAt(places[0].X, places[0].Y, 48, 64);
        // Lives on between clicks and wraps round: 0, 1, 2, 0.
        var at = 0;
        valley.AddGoldPill("Go", Literal("Send the worker"), "arrow-right").Middle(270, 410).OnClick(() =>
        {
            // The worker is inactive while it flies, so a click during the flight is dropped.
            // Otherwise the index would move on before the landing code below reads it.
            if (!worker.Object.Active)
                return;
            at = (at + 1) % places.Length;
            // An empty object of the worker's size that only marks where the flight ends; it is
            // destroyed on landing, when the worker itself is put there and shown again.
            var target = valley.Add("Target").CentredAt(places[at].X, places[at].Y, 48, 64);
            AnimationManager.Move(worker.Object, target, Times.Slow, deactivateSource: true).Done(() =>
            {
                worker.CentredAt(places[at].X, places[at].Y, 48, 64).Object.Active = true;
                target.Destroy();
            });
        });

        // Gives each motion a coin of its own, so that the samples differ in nothing but the
        // component.
        void Add(string name, Component motion, float x)
        {
            page.AddImage(name, "tokens/coin").CentredAt(x, 70, 40, 40).Object.Add(motion);
            page.Caption(x, 108, name);
        }
    }
}
