/*
 * Builds the valley behind the menu back to front, sky, sun and clouds, land, then grain, and
 * hands the moving parts to the MenuScenery that drives them.
 */
using Vineyard.Client.Settings;

namespace Vineyard.Client.Menus;

static class MenuSceneryLayout
{
    public static MenuScenery AddMenuScenery(this IElement parent)
    {
        var root = parent.Object.Add("Scenery").Fill();
        var valley = root.Add("Valley").Fill();
        valley.AddImage("Sky", "scenes/menu-sky").Fill().Fit = PictureFit.Cover;
        // Not filled like its neighbours: MenuScenery.OnSizeChanged scales it by the larger ratio,
        // so a 1300 by 1100 window gives 2.
        var heavens = valley.Add("Heavens");
        var aboveTheHills = heavens.Add("Dawn").At(-410, 0, 441, 225, from: 0.5f);
        aboveTheHills.Add<Clip>();
        var scenery = new MenuScenery
        {
            Heavens = heavens,
            Sun = aboveTheHills.AddImage("Sun", "scenes/sun").At(0, -24.5f, 441, 441).Object,
            Clouds = [AddCloud(heavens, 1, 55, 40, 124, 46), AddCloud(heavens, 2, 609, 12, 158, 60), AddCloud(heavens, 3, 826, 92, 102, 42)],
        };
        valley.AddImage("Land", "scenes/menu-land").Fill().Fit = PictureFit.Cover;
        QualityManager.Instance.Add(valley.AddShape("Grain", Color.Clear).Grained(0.6f).Fill());
        // Sits on the root, not the valley, so that its haze covers the whole picture.
        return root.Add(scenery);
    }

    static CloudScroller AddCloud(SceneObject heavens, int number, float x, float y, float width, float height) =>
        new(heavens.AddImage("Cloud " + number, "tokens/cloud-" + number).At(x, y, width, height).Object);
}
