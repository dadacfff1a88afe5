namespace Vineyard.Client.Basics;

/// <summary>
/// Plays all sounds by their names: the theme in the menu, pieces in random order in a game, and effects. Files in assets/sounds are all
/// it needs to know them.
/// </summary>
public sealed class SoundManager : qvSceneSingleton<SoundManager>
{
    /// <summary>What is heard again within less would only be louder: ten coins at the highest speed.</summary>
    const double Burst = 0.1;
    /// <summary>Coins that are counted one by one come sooner than this after each other.</summary>
    const double Row = 0.6;
    const double FadeTime = 0.5;
    const string Theme = "Theme", Credits = "Credits", GamePiece = "Game";

    readonly Dictionary<string, SoundTuple> sounds = [];
    readonly int gameMusicAmount;
    string? currentGameMusic, nextGameMusic, backgroundMusic;
    bool playingGameMusic;
    /// <summary>The frame in which an effect was last asked for.</summary>
    int lastEffect = -1;

    public SoundManager() : this(FromFiles()) { }

    public SoundManager(IEnumerable<SoundTuple> table)
    {
        foreach (var sound in table)
            sounds[sound.Name] = sound;
        gameMusicAmount = sounds.Keys.Count(name => name.StartsWith(GamePiece, StringComparison.Ordinal));
    }

    /// <summary>Raised with each effect that is asked for.</summary>
    public event Action<string>? EffectAsked;

    public static bool PlayMusic => Preferences.PlayMusic.On;
    public static bool PlaySoundFX => Preferences.PlaySoundFX.On;

    /// <param name="checkifplaying">A sound that is heard already doesn't begin again.</param>
    public void Play(string name, bool checkifplaying = false)
    {
        if (Find(name) is not { } sound)
            return;
        sound.IsPlaying = sound.Lasts;
        if (sound.Type != SountType.Music)
        {
            lastEffect = Stage.Clock.Frame;
            EffectAsked?.Invoke(name);
        }
        var pause = Stage.Clock.Time - sound.BegunAt;
        if (!IsOn(sound) || checkifplaying && sound.IsAudible || !sound.Lasts && (pause < Burst || Stage.Sound.IsResting))
            return;
        sound.BegunAt = Stage.Clock.Time;
        sound.Start(Stage.Sound, followsItself: pause < Row);
    }

    /// <summary>Plays an effect unless one has been asked for in this frame: what happens has one sound, its own before a general one.</summary>
    public void PlayIfSilent(string name)
    {
        if (lastEffect != Stage.Clock.Frame)
            Play(name);
    }

    public void PlayIfDone(string name)
    {
        if (sounds.TryGetValue(name, out var sound) && !sound.IsPlaying)
            Play(name);
    }

    public void Stop(string name)
    {
        if (Find(name) is not { } sound)
            return;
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
        if (currentGameMusic is { } piece)
            sounds[piece].FadeTo(volume, FadeTime);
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
        if (!sounds.TryGetValue(Credits, out var credits) || !on && !credits.IsPlaying)
            return;
        Stop(on ? Theme : Credits);
        Play(on ? Credits : Theme);
    }

    public void StopMenuMusic()
    {
        Stop(Theme);
        Stop(Credits);
    }

    /// <summary>Plays pieces in random order until <see cref="StopPlayingGameMusic"/>.</summary>
    public void StartPlayingGameMusic()
    {
        if (gameMusicAmount > 0)
            StartPlayingGameMusic(GamePiece + Random.Shared.Next(gameMusicAmount));
    }

    /// <param name="next">What follows; else the music in the background comes back, or any piece follows.</param>
    /// <param name="continueInBackground">The piece before goes on more softly.</param>
    public void StartPlayingGameMusic(string name, string? next = null, bool continueInBackground = false)
    {
        if (Find(name) is not { } piece || name == currentGameMusic && piece.IsPlaying)
            return;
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
        if (!continueInBackground)
            backgroundMusic = null;
    }

    public void StopPlayingGameMusic()
    {
        if (currentGameMusic is { } piece)
            Stop(piece);
        (currentGameMusic, nextGameMusic, playingGameMusic) = (null, null, false);
    }

    protected override void SetUp()
    {
        Stage.Sound.PausesWithoutFocus = true;
        Stage.Events.WidgetUsed += Click;
    }

    protected override void OnDestroy() => Stage.Events.WidgetUsed -= Click;

    protected override void Tick()
    {
        if (!PlayMusic)
            return;
        if (!playingGameMusic && !IsPlaying(Credits))
            Play(Theme, checkifplaying: true);
        if (currentGameMusic is not { } current || sounds[current].IsAudible)
            return;

        // The mark of the piece that has ended keeps chance from choosing it again, unless there is no other.
        if (gameMusicAmount == 1)
            sounds[current].IsPlaying = false;
        var next = nextGameMusic ?? backgroundMusic;
        if (nextGameMusic == null)
            backgroundMusic = null;
        if (next == null)
            StartPlayingGameMusic();
        else
            StartPlayingGameMusic(next);
    }

    void Click() => PlayIfSilent("Click");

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
                if (onlyOne && resumed)
                    sound.IsPlaying = false;
                else
                    sound.Start(Stage.Sound, followsItself: false);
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
        if (sounds.TryGetValue(name, out var sound))
            return sound;
        Db.LogMissing("Sound not found: " + name);
        return null;
    }

    static IEnumerable<SoundTuple> FromFiles()
    {
        foreach (var name in Names("music"))
            yield return new(name, "music/" + name, SountType.Music, loops: !name.StartsWith(GamePiece, StringComparison.Ordinal));
        foreach (var name in Names("effects"))
            yield return new(name, "effects/" + name, SountType.FX);

        static IEnumerable<string> Names(string folder) =>
            Directory.GetFiles(Path.Combine(Sound.Folder, folder), "*.ogg").Select(file => Path.GetFileNameWithoutExtension(file))
                .Order(StringComparer.Ordinal);
    }
}
