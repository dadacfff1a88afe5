/*
 * Plays sounds through a SoundManager on a Headless stage and checks which voices are heard, and
 * how loudly. xUnit builds a new instance of the class for each test, so every test starts with a
 * fresh host and manager, and the theme already playing. Time passes only when the host steps or
 * runs, which is why tests run a while before they expect a sound to have ended. The expected
 * words are names of sound files, not of sounds: "Rain" is heard as "Harvest".
 */
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests.Basics;

public sealed class SoundManagerTests : IDisposable
{
    readonly Headless host = new();
    readonly SoundManager sounds;

    public SoundManagerTests()
    {
        // Short effects stand in for the pieces, so that they end soon.
        sounds = host.Stage.Content.Add(new SoundManager(
        [
            new("Theme", "effects/Paper", SountType.Music, loops: true),
            new("Credits", "effects/Chat", SountType.Music, loops: true),
            new("Game0", "effects/MakeWine", SountType.Music),
            new("Game1", "effects/AgingBottleWine", SountType.Music),
            new("Click", "effects/Click", SountType.FX),
            new("Rain", "effects/Harvest", SountType.FX, loops: true),
            new("Birds", "effects/Tour", SountType.NoMusic_FX, loops: true),
        ]));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Reading this runs a frame, so what was just asked for can begin. The first 8 characters,
    /// "effects/", are cut off, and the names are sorted so that the order of the voices doesn't
    /// matter.
    /// </summary>
    string Heard => string.Join(' ', host.Step().Stage.Sound.Voices.Select(voice => voice.Name[8..]).Order());

    [Fact]
    public void AButtonPlaysTheSoundThatItWasGivenLast()
    {
        // Without music only the button can be heard. A default click that remained beside the
        // given sound would show up as "Click Harvest".
        sounds.TogglePlayMusic(false);
        var button = host.Stage.Content.AddShape("Button").OnClick(() => { });
        button.Object.Add(new SoundOnClick()).SetSound("Rain");
        host.Step();
        button.Click();
        Assert.Equal("Harvest", Heard);
    }

    [Fact]
    public void MusicThatWasAskedForInSilenceBeginsWhenItIsSwitchedOn()
    {
        Assert.Equal("Paper", Heard);           // the theme plays whenever no game does
        sounds.TogglePlayMusic(false);
        Assert.Equal("", Heard);
        sounds.Play("Theme");
        // "Birds" is of the kind that sounds only while music is off, so switching music on
        // replaces it with the theme.
        sounds.Play("Birds");
        Assert.Equal("Tour", Heard);
        sounds.TogglePlayMusic(true);
        Assert.Equal("Paper", Heard);
    }

    [Fact]
    public void WhatIsPressedClicksUnlessItHasASoundOfItsOwn()
    {
        host.Stage.Content.AddSwitch("Switch").At(0, 0, 40, 20).With(_ => host.Step()).Submit();
        Assert.Equal("Click Paper", Heard);
        // Lets the first click end, or it would still be heard in the next check.
        host.Run(1);
        host.Stage.Content.AddPill("Weather", Literal("a")).At(0, 40, 80, 27).OnClick(() => Audio.PlaySound("Rain")).With(_ => host.Step()).Click();
        Assert.Equal("Harvest Paper", Heard);
    }

    [Fact]
    public void WhatHappensWhileThePlayerIsAwayIsNotHeardAtOnceWhenTheyReturn()
    {
        // The eight clicks are a second apart, so they aren't merged as a burst. If they were
        // saved up while the window has no focus, "Click" would be heard beside "Paper" on return.
        host.Focus(false);
        for (var line = 0; line < 8; line++)
        {
            sounds.Play("Click");
            host.Run(1);
        }
        host.Focus(true);
        Assert.Equal("Paper", Heard);
    }

    [Fact]
    public void ABurstOfOneSoundIsHeardOnce()
    {
        // All eight requests fall between two frames and yield one voice.
        for (var coin = 0; coin < 8; coin++)
            sounds.Play("Click");
        Assert.Equal("Click Paper", Heard);
    }

    [Fact]
    public void ARowOfOneSoundGrowsSofter()
    {
        // Each repeat has 0.8 of the volume before: 1, then 0.8, then 0.8 × 0.8 = 0.64. After a
        // longer pause the row starts again at 1.
        Assert.Equal([1, 0.8f, 0.64f], Enumerable.Range(0, 3).Select(_ => Volume()));
        host.Run(1);
        Assert.Equal(1, Volume());

        float Volume()
        {
            // The pause comes before the sound, so that each call is a repeat and not part of a
            // burst, and the volume is read while the new voice is the last one.
            host.Run(0.35);
            sounds.Play("Click");
            return MathF.Round(host.Stage.Sound.Voices[^1].Volume, 2);
        }
    }

    [Fact]
    public void EffectsThatLastComeBackAndShortOnesDont()
    {
        // While effects are off, the looping "Rain" is remembered and the short "Click" is
        // dropped.
        sounds.TogglePlaySoundFX(false);
        sounds.Play("Rain");
        sounds.Play("Click");
        sounds.TogglePlaySoundFX(true);
        Assert.Equal("Harvest Paper", Heard);
        sounds.Stop("Rain");
        host.Run(0.6);
        Assert.Equal("Paper", Heard);
    }

    [Fact]
    public void OnePieceFollowsAnotherUntilTheGameEnds()
    {
        sounds.Stop("Theme");
        sounds.StartPlayingGameMusic("Game0", next: "Game1");
        host.Run(0.6);
        Assert.Equal("MakeWine", Heard);
        // "Game1" was named as the next piece, so it follows for certain. After it only "Game0" is
        // left to be chosen, which makes the third piece certain too.
        host.Until(() => Heard == "AgingBottleWine");
        host.Until(() => Heard == "MakeWine");      // chance never takes the one that has just ended
        sounds.StopPlayingGameMusic();
        host.Run(0.6);
        Assert.Equal("Paper", Heard);
    }

    [Fact]
    public void TheGameSilencesTheCreditsToo()
    {
        sounds.ToggleCreditsSound(true);
        // Has to end the theme and the credits alike, or one of them would be heard beside
        // "MakeWine".
        sounds.StopMenuMusic();
        sounds.StartPlayingGameMusic("Game0");
        host.Run(0.6);
        Assert.Equal("MakeWine", Heard);
    }

    [Fact]
    public void APieceWaitsInTheBackgroundWhileAnotherPlays()
    {
        sounds.Stop("Theme");
        sounds.StartPlayingGameMusic("Credits");
        // The piece in the background goes on at half volume. When "Game0" ends, it returns to
        // full volume as the only voice.
        sounds.StartPlayingGameMusic("Game0", continueInBackground: true);
        host.Run(0.6);
        Assert.Equal(0.5f, host.Stage.Sound.Voices.Single(voice => voice.Name == "effects/Chat").Volume);
        host.Until(() => Heard == "Chat").Run(0.6);
        Assert.Equal(1, host.Stage.Sound.Voices.Single().Volume);
    }

    [Fact]
    public void AnUnknownSoundIsReportedAndNothingElseHappens()
    {
        host.Expect("Sound not found: Trumpet");
        sounds.Play("Trumpet");
        Assert.Single(host.Errors);
    }
}
