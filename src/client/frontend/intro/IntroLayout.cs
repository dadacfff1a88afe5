/*
 * Builds two screens as scene trees and hands their parts to the components that run them. AddBoot
 * makes the loading screen, where LoadingSceneManager grows the vine as the tasks complete and
 * then calls the given action. AddIntro makes the layers that IntroManager fades one after
 * another, and returns that manager so that its caller can steer it.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The night with the loading vine, and the intro that follows it.</summary>
public static class IntroLayout
{
    public static void AddBoot(this IElement parent, IReadOnlyList<Task> loads, Action activate) => parent.Object.Add("Boot", root =>
    {
        root.Fill().AddShape("Dark", Palette.NightSky).Fill();
        // Unseen until LoadingSceneManager has read the pictures ahead. The dark shape and the
        // percent text stay outside this group, so they don't wait for it.
        var pictures = root.Add("Pictures").Fill().Faded(0);
        pictures.AddNight();
        var vine = pictures.AddVineSlider("Progress").Centred(270, 25).Scaled(1.35f);
        vine.Object.Get<CanvasGroup>()!.BlocksPointer = false;
        var percent = root.AddText("Percent", default, Lettering.Loading, Palette.TextOnDark).CentredAt(0, 51, 800, 30, 0.5f, 0.5f).Fitted();
        root.Add(new LoadingSceneManager { Pictures = pictures, ProgressBar = vine, ProgressText = percent, Loads = loads, Activate = activate });
    });

    public static IntroManager AddIntro(this IElement parent)
    {
        var root = parent.AddShape("Intro", Color.Clear).Fill().Object;
        var logo = root.Add("Logo").Fill().Faded(0);
        // Exit shifts the fence by 110, its unscaled height, and it begins there; IntroManager
        // plays Enter just before the name fades in.
        var fence = logo.AddFence(25).Object.Add<qvPanelTweener>()
            .State("Enter", _ => { }, 1, Ease.QuadOut)
            .State("Exit", o => o.AnchoredPosition -= new Vector2(0, 110))
            .BeginAt("Exit");
        logo.AddLogo();
        logo.AddTooltip("Continue", Term("Intro/Continue")).Scaled(1.4f).With(tip => tip.CentredAt(0, 105, tip.Object.Width, tip.Object.Height, 0.5f, 0.5f));

        // The maker starts at opacity 1 and the publisher at 0, because the manager rests on the
        // maker's name first and only then fades from one to the other.
        var intro = root.Add(new IntroManager
        {
            ProductLogo = logo.Get<CanvasGroup>()!,
            Fence = fence,
            Background = root.AddNight().Object.Add<CanvasGroup>(),
            QuilLogo = AddName(root, "Maker", "Intro/MakerLine", "Intro/Maker", opacity: 1),
            FarroweLogo = AddName(root, "Publisher", "Intro/PublisherLine", "Intro/Publisher", opacity: 0),
        });
        // Clicks and the Submit and Cancel keys share one handler: it skips a step while the intro
        // runs, and enters the menu once the name has come.
        root.Add(new Button(intro.ContinueClicked) { Colors = StateColors.None });
        root.Add(new Modal { Submit = intro.ContinueClicked, Cancel = intro.ContinueClicked });
        return intro;
    }

    /// <summary>
    /// The group on the mark covers both texts and both pictures, so a single fade moves them
    /// together.
    /// </summary>
    static CanvasGroup AddName(SceneObject root, string name, string line, string term, float opacity)
    {
        var mark = root.Add(name).Centred(600, Sizes.Canvas.Y);
        mark.AddText("Line", Term(line), Lettering.IntroLine, Palette.TextOnBar).CentredAt(300, 190, 600, 30);
        mark.AddText("Name", Term(term), Lettering.IntroName, Palette.TextOnDark).CentredAt(300, 250, 600, 100);
        mark.AddImage("Left", "ranks/Rank04-left").At(180, 290, 120, 60).Fit = PictureFit.Inside;
        mark.AddImage("Right", "ranks/Rank04-right").At(300, 290, 120, 60).Fit = PictureFit.Inside;
        return mark.Add(new CanvasGroup { Opacity = opacity });
    }
}
