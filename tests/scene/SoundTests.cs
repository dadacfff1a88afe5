/*
 * Runs the stage's sound in a headless host and checks which voices play, how loud they are and
 * when they end, as the host lets time pass.
 */
namespace Vineyard.Scene.Tests;

public sealed class SoundTests : IDisposable
{
    readonly Headless host = new();
    Sound Sound => host.Stage.Sound;

    public void Dispose() => host.Dispose();

    [Fact]
    public void VoicesEndWithTheirFileUnlessTheyLoop()
    {
        var (once, again, loop) = (Sound.Play("effects/Click"), Sound.Play("effects/Click"), Sound.Play("effects/Click", loops: true));
        host.Step();
        Assert.Equal([once, again, loop], Sound.Voices);
        host.Run(2);
        Assert.Equal([loop], Sound.Voices);
        loop.Stop();
        host.Step();
        Assert.Empty(Sound.Voices);
    }

    [Fact]
    public void AVoiceFadesOutAndRestsWithTheOthers()
    {
        var voice = Sound.Play("effects/Click", volume: 0.8f, loops: true);
        host.Step();
        // Halfway through the one second, 0.8 has sunk to 0.4. The ten seconds spent paused or
        // without focus must not count, so the last 0.6 bring the fade to 1.1 seconds, past its
        // end.
        voice.FadeOut(1);
        host.Run(0.5);
        Assert.Equal(0.4f, voice.Volume, 2);

        Sound.Paused = true;
        host.Run(5);
        Assert.Equal(0.4f, voice.Volume, 2);
        Sound.Paused = false;
        Sound.PausesWithoutFocus = true;
        host.Focus(false).Run(5);
        Assert.Equal(0.4f, voice.Volume, 2);
        host.Focus(true);
        host.Run(0.6);
        Assert.False(voice.Playing);
    }

    [Fact]
    public void AMissingSoundIsOverAtOnce()
    {
        host.Expect("Sound not found");
        Assert.False(Sound.Play("effects/Nothing").Playing);
    }
}
