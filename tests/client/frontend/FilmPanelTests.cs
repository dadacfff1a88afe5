/*
 * Plays films in a headless client, from a question on the FAQs screen or straight through
 * VideoPlayerManager.Show, and checks that panel and playback start and end together.
 */
using Vineyard.Client.Frontend;

namespace Vineyard.Client.Tests.Frontend;

public sealed class FilmPanelTests : IDisposable
{
    readonly Visit visit = new();

    public void Dispose() => visit.Dispose();

    Headless Host => visit.Host;
    static VideoPlayerManager Player => VideoPlayerManager.Instance;
    bool Open => Host.FindAll("Film/Panel").Count > 0;

    [Fact]
    public void AQuestionPlaysItsFilmUntilItIsClosed()
    {
        visit.Click("Bar/Learn", "FAQs");
        Host.Click("Question 1/Play").Until(() => Player.View.TimesPlayed > 0, seconds: 10_000);
        Assert.True(Player.View.Playing);
        Host.Type(Key.Escape).Run(1);
        // Escape, the gamepad's East button, a click beside the film and the close button each get
        // a film opened anew, so every way must close the panel by itself.
        foreach (var close in (Action[])
            [() => Host.Type(Key.Escape), () => Host.Type(GamepadButton.East), () => Host.Click(new Vector2(3, 300)), () => Host.Click("Film/Close")])
        {
            Host.Click("Question 1/Play").Run(1);
            var view = Player.View.Object;
            Assert.Equal(16 / 9f, view.Width / view.Height, 0.01f);
            // A click on the film itself must not count as one beside it, which would close the
            // panel.
            Host.Click(view);
            Assert.True(Open && Player.View.Playing);
            close();
            Host.Run(1);
            Assert.False(Open || Player.View.Playing);
        }
    }

    [Fact]
    public void AWebAddressOpensTheBrowserAndAMissingFilmIsTold()
    {
        VideoPlayerManager.Show("https://example.org/film.mp4", loop: false);
        Assert.Equal(["https://example.org/film.mp4"], Host.OpenedAddresses);
        VideoPlayerManager.Show("none.webp", loop: false);
        Host.Run(1);
        Assert.False(Open);
        Assert.NotEmpty(Host.FindAll("MessageBox"));
    }
}
