using Vineyard.Client.Table;

namespace Vineyard.Client.Tutorial;

/// <summary>What all lessons are made of.</summary>
static class LessonLayout
{
    /// <summary>A hidden view that takes all clicks, but for those on what it leaves open, and all keys.</summary>
    public static SceneObject AddLessonView(this SceneObject root, Action clicked, Action submit, Action cancel, Spot? open = null)
    {
        var view = root.Add("View").Fill().Hidden();
        view.Add(new Modal { Submit = submit, Cancel = cancel });
        view.Add("Blocker").Fill().Add(new InputBlocker { Yields = () => false, Up = true, Bares = (open ?? Spot.Nothing).Elements }).Object.Add(new ClickArea(clicked));
        return view;
    }

    /// <summary>The rooster who gives the lessons. He looks to the right.</summary>
    public static SceneObject AddTeacher(this IElement parent, float x, float y, float radius)
    {
        var medal = parent.AddDisc("Teacher", Palette.Paper).CentredAt(x, y, 2 * radius + 6, 2 * radius + 6);
        medal.Shadows = Shadows.Button;
        var room = medal.Object.Add("Room").Fill(3);
        room.Add(new Clip { Radius = Radius.Pill });
        room.AddImage("Rooster", "avatars/qln_std").Fill();
        medal.AddDisc("Ring", Color.Clear, Palette.Ink, 1.4f).Fill(3);
        medal.Object.Add<DrawnOnce>();
        return medal.Object;
    }

    /// <summary>Paper that lets clicks through to the lesson's blocker.</summary>
    public static Shape AddLessonSheet(this IElement parent, string name) =>
        parent.AddSheet(name).With(sheet => (sheet.Shadows, sheet.CatchesPointer) = (Shadows.SheetRaised, false));

    public static Text AddSpeech(this IElement parent) =>
        parent.AddText("Text", default, Lettering.Speech).With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start));
}
