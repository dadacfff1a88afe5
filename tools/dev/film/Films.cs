/*
 * Scripts, kept by name, that each play a scene on the FilmSet they are given. Each one first
 * calls AtPlacing, which plays up to a placing with the recorder still off and runs the optional
 * preparation before the screen is set up again. Film then sets the area and turns the recorder
 * on, and the chained calls on the actor fill the film. Hands, wines and stars must therefore be
 * changed in the preparation; later changes would miss that new set-up of the screen.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Dev.FilmSet;

namespace Vineyard.Dev;

/// <summary>What is played in each film.</summary>
static class Films
{
    public static readonly (string Name, Action<FilmSet> Play)[] All =
    [
        ("place-mouse", set =>
        {
            set.AtPlacing(Season.Summer);
            // The area is 822 wide from 155, so it ends at 977, just inside Whole (977.8). Another
            // width needs other offsets to stay within the window.
            set.Film(Wide, 155, 40).Appear(470, 470).Wait(0.6).Click(Place(S_GiveATour)).Wait(1.2).Confirm().Wait(1);
        }),
        ("place-keys", set =>
        {
            set.AtPlacing(Season.Summer);
            var actor = set.Film(Whole).TakeKeys(16, 470);
            actor.Wait(0.8).PressByKeys(Place(S_DrawVineCard)).ConfirmByKeys().Wait(1);
        }),
        ("place-pad", set =>
        {
            set.AtPlacing(Season.Summer);
            var actor = set.Film(Whole).TakeKeys(10, 400, pad: true);
            actor.Wait(0.8).PressByKeys(Place(S_GiveATour)).ConfirmByKeys().Wait(1);
        }),
        ("wine-value", set =>
        {
            // The index set here must be the one clicked below as RedGrape5.
            set.AtPlacing(Season.Winter, () => Me.RedGrapes[5] = true);
            set.Film(Whole).Appear(470, 470).Wait(0.6).Click(Place(W_MakeWineTokens)).Wait(1.5)
                .Click("MakeWine/RedGrape5").Wait(2.5).Confirm().Wait(2.5);
        }),
        ("large-worker", set =>
        {
            set.AtPlacing(Season.Summer, () => Fill(S_GiveATour));
            set.Film(Near, 170, 95).Appear(470, 470).Wait(1).Click(Place(S_GiveATour)).Wait(2.5).Confirm().Wait(1.5);
        }),
        ("choose-worker", set =>
        {
            set.AtPlacing(Season.Summer);
            set.Film(Near, 170, 95).Appear(470, 470).Wait(0.6).Click(Place(S_GiveATour), PointerButton.Right).Wait(1).Click("WorkerSelector/Grande").Wait(3);
        }),
        ("pass", set =>
        {
            set.AtPlacing(Season.Summer);
            set.Film(Whole).Appear(470, 470).Wait(0.8).Click(BoardActionController.Instance.PassButton).Wait(0.5).Confirm().Wait(1.5);
            // The rivals' turns are cut out here. The recorder runs again once the person is asked
            // for a worker, and the same actor goes on.
            set.CutToPlacing();
            set.Actor.Wait(1).Click(Place(W_DrawWineOrderCard)).Wait(2);
        }),
        ("plant", set =>
        {
            set.AtPlacing(Season.Summer, () => (Me.CardHand, Me.Buildings[(int)StructureType.Trellis]) = ([V_Pinot, O_4Re_2W_3S_1R], true));
            set.Film(Whole).Appear(470, 470).Wait(0.6).Click(Place(S_PlantVines)).Wait(1.5).Click("Planting/Field1").Wait(1.5).Confirm().Wait(2.5);
        }),
        ("order", set =>
        {
            set.AtPlacing(Season.Winter, () =>
            {
                Me.CardHand = [O_4Re_2W_3S_1R, V_Pinot];
                // One chained assignment sets the cellar and both wines; indices 4 and 2 return in
                // the names of the clicked wines.
                Me.Buildings[(int)StructureType.MediumCellar] = Me.RedWines[4] = Me.WhiteWines[2] = true;
            });
            set.Film(Whole).Appear(470, 470).Wait(0.6).Click(Place(W_WineOrder)).Wait(1.5)
                .Click("FillOrder/RedWine4").Wait(0.7).Click("FillOrder/WhiteWine2").Wait(1).Confirm().Wait(2.5);
        }),
        ("undo", set =>
        {
            set.AtPlacing(Season.Summer);
            set.Film(Wide, 155, 40).Appear(470, 470).Wait(0.6).Click(Place(S_GiveATour)).Wait(2.5).Click("Bar/Undo").Wait(2);
        }),
        ("star", set =>
        {
            // No star is left in hand and two stand in region 3, so the clicks on 3 and then 1
            // move a star instead of placing one.
            set.AtPlacing(Season.Spring, () => (Me.Stars, GameHolder.Game.StarsInRegions[3][Me.Id]) = (0, 2), extended: true);
            set.Film(Whole).Appear(470, 470).Wait(0.6).Click(Place(G_PlaceMoveStar)).Wait(1.5);
            var regions = InfluenceMapManager.Instance.LargeMap.Buttons;
            set.Actor.Click(regions[3]).Wait(0.7).Click(regions[1]).Wait(0.7).Confirm().Wait(2.5);
        }),
    ];

    /// <summary>The others have taken all spots.</summary>
    static void Fill(ActionSpaceType place)
    {
        var spots = Vineyard.Client.Table.Place.Of(place).In(GameHolder.Game)!.WorkerFields;
        // Each rival gets one spot, and Take stops at the last spot. At this table of three, two
        // rivals can take slots 0 and 1.
        foreach (var (slot, rival) in GameHolder.Game.PlayerGuidsSorted.Where(id => id != Me.Id).Take(spots.Length).Index())
            spots[slot] = new() { Owner = rival };
    }
}
