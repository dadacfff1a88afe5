using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Frontend;
using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.Show;

namespace Vineyard.Client.Tutorial;

/// <summary>What lessons lay on the table to be looked at. All of it is made of the game's own views, and none of it can be pressed.</summary>
static class Props
{
    const float CardScale = 1.55f, PlaceScale = 1.8f, BesideScale = 1.2f, CardX = 712;

    /// <summary>Cards side by side, large, on a veil over the open plan.</summary>
    public static Action<SceneObject> Cards(params SpecificCardType[] ids) => canvas =>
    {
        var stage = canvas.AddProp("Cards").CentredAt(Sizes.Canvas.X / 2, PlanLayout.LessonMiddle, 620, 364);
        stage.AddShape("Veil", Palette.Veil).Fill().Radius = Radius.Plate;
        stage.Add(new Hiding(PlantController.Instance.Mat.Find("Head")!));      // the awning would stick out
        foreach (var (i, id) in ids.Index())
        {
            var card = TemplateHolder.GetCard(id).CentredAt((i - (ids.Length - 1) / 2f) * 250, 0, Sizes.Card.X, Sizes.Card.Y, 0.5f, 0.5f).Scaled(CardScale);
            card.Object.SetParent(stage);
        }
    };

    /// <summary>A card over the right half of the open plan, so that the fields are seen beside it.</summary>
    public static Action<SceneObject> CardBesideTheFields(SpecificCardType id) => canvas =>
        TemplateHolder.GetCard(id).CentredAt(CardX, PlanLayout.LessonMiddle, Sizes.Card.X, Sizes.Card.Y).Scaled(BesideScale).Object.SetParent(canvas.AddProp("Card").Fill());

    /// <summary>One place twice, as a large game has it: open, and full with the learner's large worker beside the spots.</summary>
    public static void PlacesAndSpots(SceneObject canvas)
    {
        var place = Place.Of(ActionSpaceType.S_GiveATour);
        Guid[] seats = [Learner.Id, Rival.Id, Guid.NewGuid(), Guid.NewGuid(), Guid.NewGuid()];
        var game = LessonGames.Create(Guid.NewGuid(), [.. seats.Select(id => new PlayerIdNamePic { Id = id, Name = "" })]);
        var sheet = canvas.AddProp("Places").AddSheet("Sheet").CentredAt(Sizes.Canvas.X / 2, 258, 600, 250);
        sheet.Object.Parent!.Fill();
        Add("Open place", -146, "Tutorial/OpenPlace");

        var space = place.In(game)!;
        for (var slot = 0; slot < space.WorkerFields.Length; slot++)
            space.WorkerFields[slot] = new() { Owner = Rival.Id };
        space.ExtraWorkers.Add(new() { Owner = Learner.Id, WorkerType = WorkerType.Grande });
        Add("Full place", 146, "Tutorial/FullPlace").Figures.Last().Object.Name = "Grande";

        BoardAction Add(string name, float x, string caption)
        {
            var view = sheet.AddPlace(place, PlaceShape.Base).CentredAt(x, 110, PlaceShape.Base.Size.X, PlaceShape.Base.Size.Y, from: 0.5f).Scaled(PlaceScale);
            view.Setup(interactable: false, game, planner: false);
            view.Object.Name = name;
            sheet.AddText("Caption", Term(caption), Lettering.Subheading).CentredAt(x, 224, 270, 20, from: 0.5f).OneLine();
            return view;
        }
    }

    /// <summary>The button that opens the plan, bright over the veil that the open plan has laid on it.</summary>
    public static void PlanButton(SceneObject canvas)
    {
        var button = canvas.AddProp("Button").AddRoundButton("Lesson plan button", "field");
        button.Object.Position = new(Spots.PlanButton.Elements().First()!.Centre, 0);
    }

    /// <summary>A rooster leaves his post on the large chart and visits the gifts of his time, season by season.</summary>
    public static void WalkingRooster(SceneObject canvas)
    {
        var own = Spot.Find("Chart/Row4/Rooster").Elements().First()!;
        var rooster = canvas.AddProp("Walk").AddImage("Walking rooster", own.Get<Image>()!.Picture).Centred(34, 34).Object;
        rooster.Add(new Hiding(own));
        rooster.Add(new Visiting(Spot.Find("Chart/Row4/Post") + Spot.Find("Chart/Row4/Gift")));
    }

    /// <summary>The row of the game's menu that lets turns end by themselves.</summary>
    public static void AutoConfirm(SceneObject canvas)
    {
        var sheet = canvas.AddProp("Menu").CentredAt(Sizes.Canvas.X / 2, 190, 250, 57).Scaled(1.3f).AddSheet("Sheet").Fill();
        var (toggle, note) = sheet.AddAutoConfirm();
        toggle.Object.Parent!.Fill(10);
        toggle.SetWithoutEvent(true);
        note.Words = Term("EndTurnToggleOFF");
    }

    /// <summary>The rules of a new game with an option turned on. The player's own choice stays as it is.</summary>
    public static Action<SceneObject> Rules(LorvaneOptions option) => canvas =>
    {
        var rows = canvas.AddProp("Lesson rules").Fill().AddRulesSheet().Rows;
        _ = new CustomGameSettingsManager(rows);
        foreach (var other in Enumerable.Range(0, (int)LorvaneOptions.COUNT).Cast<LorvaneOptions>())
            rows.Find<Toggle>($"Option {(int)other}/Switch").SetWithoutEvent(other == option || other == LorvaneOptions.ExtendedBoard);
        foreach (var row in rows.AllBelow<GameSettingsRow>().Where(row => row is GameSettingsDropdown || !row.Needs.IsEmpty))
            row.Interactable = row is GameSettingsToggle || option == LorvaneOptions.SpecialWorkers;
    };

    /// <summary>One of the learner's structures, large.</summary>
    public static Action<SceneObject> Structure(SpecificCardType id) => canvas =>
        new StructureCardController(id, StructureSpace.Of(Learner, id)).CentredAt(340, 180, Sizes.Card.X, Sizes.Card.Y).Scaled(CardScale)
            .Object.SetParent(canvas.AddProp("Lesson card").Fill());

    static SceneObject AddProp(this SceneObject canvas, string name)
    {
        var prop = canvas.Add(name);
        var group = prop.Add(new CanvasGroup { BlocksPointer = false, Opacity = 0 });
        group.Tween(Times.Message).Opacity(group, 1);
        return prop;
    }

    /// <summary>Goes from one element to the next, and rests at the shoulder of each.</summary>
    sealed class Visiting(Spot stops) : Component
    {
        const float Stay = 1.2f, Way = 0.35f;
        static readonly Vector2 Shoulder = new(-22, 6);

        float time;

        protected override void Tick()
        {
            if (stops.Elements().OfType<SceneObject>().ToList() is not [_, ..] all)
                return;
            time += Stage.Clock.Delta / Stay;
            var (from, to) = (all[(int)time % all.Count], all[((int)time + 1) % all.Count]);
            var share = Ease.QuadInOut.Between(time % 1, 1 - Way, 1);
            Object.Position = new(Vector2.Lerp(from.Centre, to.Centre, share) + Shoulder, 0);
        }
    }

    sealed class Hiding(SceneObject other) : Component
    {
        protected override void OnEnable() => other.Hidden();

        protected override void OnDisable() => other.Hidden(false);
    }
}
