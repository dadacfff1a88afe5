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
        Add("slow pulse", new Pulsate(1.1f, Pulsate.Slow), 150);
        Add("turn", new Rotate(0.1f), 240);
        Add("hover", new Hover(5), 330);

        page.Heading(16, 130, "Pages to flick through");
        var pager = page.AddShape("Pager", Palette.Panel).Grained().At(16, 152, 360, 130);
        pager.Radius = Radius.Sheet;
        pager.Object.Add(new Clip { Radius = Radius.Sheet });
        string[] cards = ["S_TourGuide", "S_Banker", "S_Planter", "W_Queen"];
        var pages = pager.Object.Add("Pages").At(0, 0, 360 * cards.Length, 130);
        for (var i = 0; i < cards.Length; i++) pages.AddImage(cards[i], "cards/" + cards[i]).At(360 * i + 80, 10, 200, 110);
        pager.Object.Add(new ScrollView { Content = pages, Horizontal = true, Vertical = false });
        pager.Object.Add(new ScrollViewSnap { Screens = cards.Length });

        page.Heading(16, 298, "A text that is too long");
        var box = page.AddShape("Box", Palette.Prompt).At(16, 320, 220, 27);
        box.Radius = Radius.Pill;
        var room = box.Object.Add("Room").Fill(8, 0, 8, 0);
        room.Add<Clip>();
        var line = room.Add("Line").Fill();
        var copies = Enumerable.Range(0, 2).Select(i => line.AddText("Copy", "", Lettering.Prompt, Palette.TextOnDark).At(i * 330, 0, 320, 27)).ToArray();
        line.Add(new ScrollText(copies)).SetText("Choose a field in which you uproot one or two vines");

        page.Heading(420, 8, "Pieces fly between places");
        var places = new[] { new Vector2(470, 90), new Vector2(860, 90), new Vector2(660, 250) };
        var colour = PlayerColour.Of(0);
        for (var i = 0; i < places.Length; i++)
        {
            var pad = page.AddShape("Pad", Palette.Paper).CentredAt(places[i].X, places[i].Y + 30, 62, 25);
            (pad.Ellipse, pad.Line, pad.LineWidth) = (true, Palette.Usable, Stroke.Usable);
        }
        var worker = page.AddImage("Worker", "workers/Normal", colour.Slots).CentredAt(places[0].X, places[0].Y, 48, 64);
        var at = 0;
        page.AddGoldPill("Go", "Send the worker", "arrow-right").Middle(660, 330).OnClick(() =>
        {
            at = (at + 1) % places.Length;
            var target = page.Add("Target").CentredAt(places[at].X, places[at].Y, 48, 64);
            AnimationManager.Move(worker.Object, target, Times.Slow, deactivateSource: true).Done(() =>
            {
                worker.CentredAt(places[at].X, places[at].Y, 48, 64).Object.Active = true;
                target.Destroy();
            });
        });

        void Add(string name, Component motion, float x)
        {
            page.AddImage(name, "tokens/coin").CentredAt(x, 70, 40, 40).Object.Add(motion);
            page.Caption(x, 108, name);
        }
    }
}
