namespace Vineyard.Client.Basics;

/// <summary>
/// Plays all sounds by their names: the theme in the menu, pieces in random order in a game, and effects. Files in assets/sounds are all
/// it needs to know them.
/// </summary>
public sealed class SoundManager : qvSceneSingleton<SoundManager>
{
    const double FadeTime = 0.5;
    const string Theme = "Theme", Credits = "Credits", GamePiece = "Game";

    readonly Dictionary<string, SoundTuple> sounds = [];
    readonly int gameMusicAmount;
    string? currentGameMusic, nextGameMusic, backgroundMusic;
    bool playingGameMusic;

    public SoundManager() : this(FromFiles()) { }

    public SoundManager(IEnumerable<SoundTuple> table)
    {
        foreach (var sound in table) sounds[sound.Name] = sound;
        gameMusicAmount = sounds.Keys.Count(name => name.StartsWith(GamePiece, StringComparison.Ordinal));
    }

    public static bool PlayMusic => Preferences.PlayMusic.On;
    public static bool PlaySoundFX => Preferences.PlaySoundFX.On;

    /// <param name="checkifplaying">A sound that is heard already doesn't begin again.</param>
    public void Play(string name, bool checkifplaying = false)
    {
        if (Find(name) is not { } sound) return;
        if (!sound.Lasts && sound.AskedIn == Stage.Clock.Frame) return;     // a button and its handler may both ask: that would only be twice as loud
        (sound.IsPlaying, sound.AskedIn) = (sound.Lasts, Stage.Clock.Frame);
        if (IsOn(sound) && !(checkifplaying && sound.IsAudible)) sound.Start(Stage.Sound);
    }

    public void PlayIfDone(string name)
    {
        if (sounds.TryGetValue(name, out var sound) && !sound.IsPlaying) Play(name);
    }

    public void Stop(string name)
    {
        if (Find(name) is not { } sound) return;
        sound.FadeOut(FadeTime);
        sound.IsPlaying = false;
    }

    public void StopAllSounds()
    {
        foreach (var sound in sounds.Values)
        {
            sound.Stop();
            sound.IsPlaying = false;
        }
    }

    public void FadeToBackground(string name) => Find(name)?.FadeToShare(0.5f, FadeTime);
    public void FadeFromBackground(string name) => Find(name)?.FadeToShare(1, FadeTime);

    public void FadeMusicToVolume(float volume)
    {
        if (currentGameMusic is { } piece) sounds[piece].FadeTo(volume, FadeTime);
    }

    public void TogglePlayMusic(bool value)
    {
        Preferences.PlayMusic.On = value;
        Follow(SountType.Music, onlyOne: true);
        Follow(SountType.NoMusic_FX);
    }

    public void TogglePlaySoundFX(bool value)
    {
        Preferences.PlaySoundFX.On = value;
        Follow(SountType.FX);
        Follow(SountType.NoMusic_FX);
    }

    /// <summary>Plays the credits in place of the theme.</summary>
    public void ToggleCreditsSound(bool on)
    {
        if (!sounds.TryGetValue(Credits, out var credits) || !on && !credits.IsPlaying) return;
        Stop(on ? Theme : Credits);
        Play(on ? Credits : Theme);
    }

    /// <summary>Plays pieces in random order until <see cref="StopPlayingGameMusic"/>.</summary>
    public void StartPlayingGameMusic()
    {
        if (gameMusicAmount > 0) StartPlayingGameMusic(GamePiece + Random.Shared.Next(gameMusicAmount));
    }

    /// <param name="next">What follows; else the music in the background comes back, or any piece follows.</param>
    /// <param name="continueInBackground">The piece before goes on more softly.</param>
    public void StartPlayingGameMusic(string name, string? next = null, bool continueInBackground = false)
    {
        if (Find(name) is not { } piece || name == currentGameMusic && piece.IsPlaying) return;
        var returns = name == backgroundMusic && piece.IsAudible;
        playingGameMusic = true;
        if (currentGameMusic is { } before)
        {
            if (continueInBackground && backgroundMusic == null)
            {
                backgroundMusic = before;
                FadeToBackground(before);
            }
            else
            {
                Stop(before);
            }
        }
        (currentGameMusic, nextGameMusic) = (name, next);
        if (!returns)
        {
            Play(name);
            return;
        }
        FadeFromBackground(name);
        if (!continueInBackground) backgroundMusic = null;
    }

    public void StopPlayingGameMusic()
    {
        if (currentGameMusic is { } piece) Stop(piece);
        (currentGameMusic, nextGameMusic, playingGameMusic) = (null, null, false);
    }

    protected override void SetUp() => Stage.Sound.PausesWithoutFocus = true;

    protected override void Tick()
    {
        if (!PlayMusic) return;
        if (!playingGameMusic && !IsPlaying(Credits)) Play(Theme, checkifplaying: true);
        if (currentGameMusic is not { } current || sounds[current].IsAudible) return;

        // The mark of the piece that has ended keeps chance from choosing it again, unless there is no other.
        if (gameMusicAmount == 1) sounds[current].IsPlaying = false;
        var next = nextGameMusic ?? backgroundMusic;
        if (nextGameMusic == null) backgroundMusic = null;
        if (next == null) StartPlayingGameMusic();
        else StartPlayingGameMusic(next);
    }

    bool IsPlaying(string name) => sounds.TryGetValue(name, out var sound) && sound.IsPlaying;

    /// <summary>Brings the sounds of a type in line with the options.</summary>
    void Follow(SountType type, bool onlyOne = false)
    {
        var resumed = false;
        foreach (var sound in sounds.Values.Where(sound => sound.Type == type))
        {
            if (!IsOn(sound))
            {
                sound.Stop();
            }
            else if (sound.IsPlaying && !sound.IsAudible)
            {
                if (onlyOne && resumed) sound.IsPlaying = false;
                else sound.Start(Stage.Sound);
                resumed = true;
            }
        }
    }

    static bool IsOn(SoundTuple sound) => sound.Type switch
    {
        SountType.Music => PlayMusic,
        SountType.NoMusic_FX => PlaySoundFX && !PlayMusic,
        _ => PlaySoundFX,
    };

    SoundTuple? Find(string name)
    {
        if (sounds.TryGetValue(name, out var sound)) return sound;
        Db.LogMissing("Sound not found: " + name);
        return null;
    }

    static IEnumerable<SoundTuple> FromFiles()
    {
        foreach (var name in Names("music"))
            yield return new(name, "music/" + name, SountType.Music, loops: !name.StartsWith(GamePiece, StringComparison.Ordinal));
        foreach (var name in Names("effects")) yield return new(name, "effects/" + name, SountType.FX);

        static IEnumerable<string> Names(string folder) =>
            Directory.GetFiles(Path.Combine(Sound.Folder, folder), "*.ogg").Select(file => Path.GetFileNameWithoutExtension(file))
                .Order(StringComparer.Ordinal);
    }
}
