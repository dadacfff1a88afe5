/*
 * Checks the components that place and scale things by the shape of the screen, and those that
 * turn, fade or move objects in space. Most tests add a component to a scene object, step the host
 * so that it can do its work, and compare the result with worked numbers. Those numbers hold for
 * the 1920 by 1080 window made here, unless a test sets another size.
 */
namespace Vineyard.Client.Tests;

/// <summary>Calculations in three dimensions, though the canvas is flat.</summary>
public sealed class SpaceTests : IDisposable
{
    readonly Headless host = new(1920, 1080);

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheCameraSeesTheSameWidthOnEveryScreen()
    {
        // The orthographic size is half the visible height, so the width stays when size times
        // aspect does: 9.995 × 16/9 is about 17.77, the size of a square screen. The zoom
        // multiplies this and outlasts the change of window.
        var camera = host.Stage.Root.Add(new OrthographicCameraController());
        Assert.Equal(9.995f, Camera.Main.OrthographicSize, 0.001f);
        camera.Zoom(2);
        Assert.Equal(19.99f, Camera.Main.OrthographicSize, 0.001f);
        host.Stage.Screen.Pixels = new(1080, 1080);
        host.Step();
        Assert.Equal(2 * 17.76846f, Camera.Main.OrthographicSize, 0.001f);

        camera.Zoom(1);
        host.Stage.Screen.Reference = new(550, 550);
        var piece = host.Stage.Content.Add("Piece");
        // Three quarters of the interface height lie halfway between the centre and the upper
        // edge, hence half the orthographic size.
        piece.Add(new AnchorToUIHeight(550 * 0.75f));
        host.Step();
        Assert.Equal(17.76846f / 2, piece.Position.Y, 0.001f);
    }

    [Theory]
    [InlineData(4 / 3f, -238.33333f, -193.5f)]
    [InlineData(1, -255, -258)]
    [InlineData(2.4f, -216.5f, -145.76271f)]
    public void PiecesKeepTheirPlaceBesideTheInterface(float ratio, float y, float z)
    {
        // X passes through. The numbers fit y = 50 × ratio − 305 and z = −258 / ratio, with the
        // ratio held at 1.77 for wider screens: 2.4 gives 88.5 − 305 = −216.5 and −258 / 1.77 =
        // −145.76.
        var place = new ScaleAxisHelper().PlaceFor(7, ratio);
        Assert.Equal((7, y, z), (place.X, place.Y, place.Z));
    }

    [Theory]
    [InlineData(1400, 1000, 700, 0.5f, 1.16388f)]
    [InlineData(2400, 1000, 551.25f, 0.63214f, 1.20719f)]
    public void SheetsAndTheirLayersCoverTheScreen(int width, int height, float sheetHeight, float sheetScale, float layerScale)
    {
        host.Size = (width, height);
        // The height is the width of 980 divided by the aspect, which is capped at 16/9: 980 / 1.4
        // = 700, but 551.25 for 2.4. The scale fits aspect / 2.8 with a cap of 1.77, so 0.5 and
        // 0.63214.
        var sheet = host.Stage.Content.Add("Sheet").Sized(980, 100).Add(new FullScreenUI()).Object;
        var layer = sheet.Add("Layer").Add(new FullScreenUILayer()).Object;
        layer.LocalPosition = new(0, 0, 100);
        host.Step();
        Assert.Equal(sheetHeight, sheet.Height, 0.01f);
        Assert.Equal(sheetScale, sheet.Scale, 0.0001f);
        Assert.Equal(layerScale, layer.Scale, 0.0001f);
    }

    [Fact]
    public void TheOverlaysOfMenuAndGameTakeTurns()
    {
        var (menu, game) = (host.Stage.Content.Add("Menu").Add<CanvasGroup>(), host.Stage.Content.Add("Game").Add<CanvasGroup>());
        var controller = host.Stage.Root.Add(new WideScreenScaleController { MenuOverlay = menu, GameOverlay = game });
        host.Step();
        Assert.Equal((true, false), (menu.Object.Active, game.Object.Active));
        controller.ShowMenuOverlay(false);
        controller.ShowGameOverlay(true);
        host.Run(0.5);
        Assert.Equal((false, true, 1f), (menu.Object.Active, game.Object.Active, game.Opacity));
    }

    [Fact]
    public void CardsAreSeenFromTheirFront()
    {
        var card = host.Stage.Content.Add("Card");
        card.Position = new(10, 0, 5);
        card.Add<OneSidedFadeGroup>();
        host.Step();
        Assert.Equal(1, card.Get<CanvasGroup>()!.Opacity);
        // Half a turn about the vertical axis shows the back, which must be invisible.
        card.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        host.Step();
        Assert.Equal(0, card.Get<CanvasGroup>()!.Opacity);
    }

    [Fact]
    public void PiecesMoveByTheNamesOfTheirStates()
    {
        var ended = new List<string>();
        var piece = host.Stage.Content.Add("Piece").Add<qvTransformTweener>()
            .State(new("Enter", 0.5f, Ease.Linear) { LocalPosition = new(0, 0, 40) })
            .State(new("Exit", 0.5f, Ease.Linear) { LocalPosition = new(100, 0, 0), LocalScale = new(2) })
            .BeginAt("Exit");
        host.Step();
        Assert.False(piece.Object.Active);
        piece.StartTransition("Enter", () => ended.Add("in"));
        host.Run(0.25);
        // Halfway on a linear ease between (100, 0, 0) and (0, 0, 40).
        Assert.Equal(new(50, 0, 20), piece.Object.LocalPosition);
        // Turning back midway calls the callback of the interrupted transition at once, before the
        // new one has moved anything.
        piece.StartTransition("Exit", () => ended.Add("out"));
        Assert.Equal(["in"], ended);
        host.Run(0.5);
        Assert.Equal((false, 2f), (piece.Object.Active, piece.Object.Scale));
        piece.GoToTransition("Enter");
        piece.Object.Active = true;
        // Already at Enter, yet a forced transition takes its full half second before it calls
        // back.
        piece.ForceTransition("Enter", () => ended.Add("again"));
        Assert.Equal(["in", "out"], ended);
        host.Run(0.5);
        Assert.Equal(["in", "out", "again"], ended);

        piece.StartTransition("Exit", () => ended.Add("left"));
        host.Run(0.1);
        // Jumping elsewhere also runs the pending callback. The long run afterwards shows that the
        // abandoned exit doesn't go on, and the scale is 1 because Enter names none.
        piece.GoToTransition("Enter");
        host.Run(1);
        Assert.Equal(("left", true, 1f), (ended[^1], piece.Object.Active, piece.Object.Scale));
    }
}
