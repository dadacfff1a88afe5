/*
 * Builds the scene of the plan and draws its head, its six buildings in the yard row and the
 * description of the chosen one. AddPlan makes the tree and passes the changing areas as PlanParts
 * to PlantController, whose UpdatePersonalPlan later gives them new values through Show. Clicks
 * run the other way, from the buttons to PlantController.Instance, which turns the page, closes
 * the plan or shows another description. Pose has to follow the drawing, because it adjusts the
 * texts that exist at that moment; ShowDescription calls it last.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// Land and Picks are bare objects that PlantController empties and fills itself; the Redrawn areas
/// are given a value to draw. Description takes the building together with the estate, since its
/// state line depends on both.
/// </summary>
sealed record PlanParts(
    ViewOverTable View, qvPanelTweener Tweener, Redrawn<PlanParts.Owner> Head, Redrawn<Estate> Buildings,
    Redrawn<(StructureType? Building, Estate Estate)> Description, SceneObject Land, Redrawn<Estate> Underground, SceneObject Picks)
{
    /// <summary>
    /// Game is not read by DrawHead, but it makes the values of two games unequal even if player,
    /// tally and cards agree.
    /// </summary>
    public readonly record struct Owner(Guid Game, Guid Player, Tally Tally, int Cards);
}

/// <summary>The plan is one picture of an estate: buildings on the hills, fields on the land, crush pad and cellar under the ground.</summary>
public static partial class PlanLayout
{
    /// <summary>How far down the middle of the plan lies in a lesson.</summary>
    public const float LessonMiddle = 228;
    /// <summary>
    /// The description starts at Aside and is 818 - 596 - 18 = 204 wide. The row of buildings ends
    /// at 573, so the two stay apart.
    /// </summary>
    const float Width = 818, Height = 476, Side = 18, Aside = 596, LessonScale = 0.75f;

    public static PlantController AddPlan(this IElement parent)
    {
        var root = parent.Object.Add("Plan").Fill();
        var view = new ViewOverTable(root);
        var shown = view.Content;
        shown.AddShape("Outside", Color.Clear).Fill(-20).Object.Add(new ClickArea(Close));
        var mat = shown.Add("Mat").CentredAt(0, -3, Width, Height, 0.5f, 0.5f);
        mat.AddGround();
        // Named arguments are evaluated as written here, not in the order of the record, so this
        // list decides the order in which the areas join the mat. Picks comes after Land and
        // Underground, whose elements its frames surround.
        var parts = new PlanParts(
            View: view,
            Buildings: new(mat.Add("Buildings").Fill(), DrawBuildings),
            Description: new(mat.Add("Description").At(Aside, 46, Width - Aside - Side, 96), (area, about) =>
                area.DrawDescription(about.Building, about.Estate)),
            Land: mat.Add("Land").Fill(),
            Underground: new(mat.Add("Underground").Fill(), DrawUnderground),
            Picks: mat.Add("Picks").Fill(),
            Head: new(mat.Add("Head").Fill(), DrawHead),
            Tweener: shown.AddRise(Times.Fast));

        var close = mat.AddRoundButton("Close", "close").CentredAt(-6, 4, 28, 28, from: 1).WithTooltip(Term("End/Close")).OnClick(Close);
        // Leaf wraps round the table: of three seats, -1 from seat 0 leads to (0 - 1 + 3) % 3 = 2.
        mat.AddRoundButton("Previous", "arrow-left").CentredAt(-30, 0, 30, 30, fromDown: 0.5f).WithTooltip(Term("Mat/Previous"))
            .OnClick(() => PlantController.Instance.Leaf(-1));
        mat.AddRoundButton("Following", "arrow-right").CentredAt(30, 0, 30, 30, 1, 0.5f).WithTooltip(Term("Mat/Following"))
            .OnClick(() => PlantController.Instance.Leaf(1));
        shown.Add(new KeyboardPanel { First = close });
        shown.Add(new Modal { Cancel = Close, PassesKeys = true, IsOpen = () => PlantController.Instance.ShowPlan });
        // The controller is added last, which is why the handlers above look up its Instance when
        // they run instead of holding it. The card list hangs on the root and not in the view, so
        // it can open without the plan.
        return root.Add(new PlantController { Parts = parts, List = root.In(Layer.Warnings).AddCardList() });

        static void Close() => PlantController.Instance.Close();
    }

    /// <summary>In a lesson the plan has the place and size of a stage, letters that can still be read, and no buttons.</summary>
    internal static void Pose(SceneObject shown, bool inLesson)
    {
        var mat = shown.Find("Mat")!;
        // LessonMiddle counts from the top of the canvas while the mat is anchored at the middle,
        // hence half the canvas height is taken off. Outside a lesson the same mat gets its offset
        // and full scale back.
        mat.CentredAt(0, inLesson ? LessonMiddle - Sizes.Canvas.Y / 2 : -3, Width, Height, 0.5f, 0.5f).Scaled(inLesson ? LessonScale : 1);
        // Looks at direct children of the mat, which are the round buttons. Building buttons lie
        // deeper and can still be clicked in a lesson.
        foreach (var button in mat.Children.Where(child => child.Get<Button>() != null))
            button.Active = !inLesson;
        // Dividing by the scale makes such a text appear at exactly Lettering.Smallest once the
        // mat is shrunk. Fitted receives the earlier minimum, or the former size if there was
        // none, so that a text may shrink again where the larger letters have no room.
        foreach (var text in inLesson ? mat.AllBelow<Text>(includeInactive: true).Where(text => text.FontSize * LessonScale < Lettering.Smallest) : [])
            text.Fitted(text.SmallestSize > 0 ? text.SmallestSize : text.FontSize).FontSize = Lettering.Smallest / LessonScale;
    }

    static void AddGround(this SceneObject mat)
    {
        var ground = mat.Add("Ground").Fill();
        ground.Add<DrawnOnce>();
        // The frame reaches 4 beyond the ground and hangs beside Inside, so the rounded clip cuts
        // picture and grain but not the frame or its shadow.
        ground.AddSheet("Frame").Fill(-4).Shadows = Shadows.SheetRaised;
        var inside = ground.Add("Inside").Fill();
        inside.Add(new Clip { Radius = Radius.Plate });
        inside.AddImage("Picture", "scenes/mat").Fill();
        inside.AddShape("Grain", Color.Clear).Grained().Fill();
    }

    static void DrawHead(SceneObject area, PlanParts.Owner owner)
    {
        // Name, picture and colour are looked up by id at drawing time; they are not part of the
        // Owner value.
        var player = GameHolder.Game.Players[owner.Player];
        var colour = ShownGame.ColourOf(owner.Player);
        var title = MainGameScreenManager.Instance.InTutorial ? Term("Tutorial/YourVineyard") : Term("Mat/Title", player.ShortName());
        area.AddAwning("Awning", colour, scallops: 11, hang: 10).At(14, -14, 230, 26).AddName(title, colour, 13.5f, left: 54);
        area.AddFace("Face", player.ImageUrl, colour, 47).CentredAt(38, 4, 47, 47);

        var pill = area.AddPanel("Numbers").At(258, 6, 212, 25);
        pill.Radius = Radius.Pill;
        Stat.Add(pill, "Coins", "coin", 17, 12.5f, 17, 14, Term("Panel/Coins")).Show(owner.Tally.Coins);
        Stat.Add(pill, "Points", "victory-point", 68, 12.5f, 18, 14, Term("Panel/Points")).Show(owner.Tally.Points);
        Stat.Add(pill, "Income", "income", 122, 12.5f, 17, 14, Term("Panel/Income")).Show(owner.Tally.Income);
        Stat.Add(pill, "Cards", "any-card", 175, 12.5f, 17, 14, Term("Panel/Cards")).Show(owner.Cards);
    }

    static void DrawBuildings(SceneObject area, Estate estate)
    {
        const float pitch = 93;
        // Leaves out the last two entries, the cellars, which AddBlock draws as blocks. Reordering
        // AllBuildings would therefore change what stands in this row.
        foreach (var (i, type) in Estate.AllBuildings[..6].Index())
        {
            var built = estate.Has(type);
            // Built and unbuilt differ in name, and Estate.NewSince returns the plain one for a
            // building that has just come.
            var button = area.AddBuildingButton(built ? $"{type}" : $"No {type}", type).At(Side + i * pitch + 3, 43, pitch - 6, 96);
            button.AddImage("Picture", "buildings/" + type).CentredAt(0, 40, 86, 66.3f, from: 0.5f).Color = Color.White.WithAlpha(built ? 1 : 0.34f);
            button.AddText("Name", Term(type + "_Title"), Lettering.PlanCaption).At(0, 74, pitch - 6, 14).Fitted().WithHalo();
            if (!built)
                button.AddCoin("Price", GameComponentController.GetStructureCost(type), 20).CentredAt(28, 15, 20, 20, from: 0.5f);
            // Used has three answers. A built windmill gives true or false, and so a mark or a
            // rosette; a trellis or anything unbuilt gives null and gets neither. Mark and rosette
            // can share the place of the price, which is drawn for unbuilt ones.
            if (estate.Used(type) == true)
                button.AddUsedMark().CentredAt(28, 15, 15, 15, from: 0.5f).WithTooltip(Term("Mat/UsedThisYear"));
            if (estate.Used(type) == false)
                button.AddRosette("Ready", 1, 25).CentredAt(28, 16, 25, 25, from: 0.5f).WithTooltip(Term($"Panel/{type}Ready"));
        }
    }

    static void DrawDescription(this SceneObject area, StructureType? building, Estate estate)
    {
        if (building is not { } type)
            return;
        var sheet = area.AddPanel("Sheet").Fill();
        sheet.AddIcon("Icon", Icons.NameOf(type)).CentredAt(26, 26, 36, 36);
        sheet.AddText("Title", Term(type + "_Title"), Lettering.Subheading).At(49, 8, 148, 18).OneLine(Align.Start);
        // Used is asked first because a used building is also a built one and would otherwise read
        // as merely built.
        var state = estate.Used(type) == true ? Term("Mat/UsedThisYear")
            : estate.Has(type) ? Term("Mat/Built")
            : Term("Mat/ToBuild", Markup(TextIcons.Replace($"({GameComponentController.GetStructureCost(type)}L)")));
        sheet.AddText("State", state, Lettering.Tooltip, Palette.TextSoft).At(49, 27, 148, 16).OneLine(Align.Start);
        sheet.AddText("Text", Term(type + "_Info"), Lettering.PlanText).Fill(12, 49, 10, 5).Fitted()
            .With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start));
    }

    /// <summary>
    /// Serves the yard row and the cellar blocks; the caller sets place and size. The button
    /// receives the plate it sits on, to paint it. A second click on the same building leaves it
    /// chosen.
    /// </summary>
    static BuildingButton AddBuildingButton(this IElement parent, string name, StructureType type)
    {
        var plate = parent.AddShape(name, Color.Clear);
        plate.Radius = Radius.Panel;
        plate.Object.Add(new FocusRing { Radius = Radius.Panel });
        var button = plate.Object.Add(new BuildingButton(type, plate));
        button.Clicked += () => PlantController.Instance.SelectBuilding(type);
        return button;
    }

    /// <summary>Makes letters readable on the land.</summary>
    static Text WithHalo(this Text text) => text.With(_ => (text.Edge, text.EdgeWidth) = (Palette.Halo, 0.13f));
}

/// <summary>A building of the plan. The one whose text is shown stands on a pale plate.</summary>
sealed class BuildingButton : Button
{
    readonly Shape plate;

    public BuildingButton(StructureType type, Shape plate)
    {
        (Type, this.plate, Colors) = (type, plate, StateColors.None);
        StateChanged += _ => Show();
    }

    public StructureType Type { get; }
    /// <summary>
    /// Set by ShowDescription on all building buttons of the mat, so choosing one releases the
    /// former. Setting it repaints the plate at once.
    /// </summary>
    public bool Chosen
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    void Show()
    {
        // Being chosen outranks the pointer: 0.92 when chosen, 0.45 when highlighted or pressed,
        // otherwise fully transparent.
        plate.Fill = Palette.CardGround.WithAlpha(Chosen ? 0.92f : State is WidgetState.Highlighted or WidgetState.Pressed ? 0.45f : 0);
        (plate.Line, plate.LineWidth) = (Chosen ? Palette.Chosen : (Fill?)null, 2);
    }
}
