namespace Vineyard.Client.Basics;

/// <summary>Which switch of the options a sound obeys. NoMusic_FX is an effect that is heard only while there is no music.</summary>
public enum SountType { FX, Music, NoMusic_FX }

/// <summary>A sound that is known by its name.</summary>
public sealed class SoundTuple(string name, string file, SountType type, bool loops = false, float volume = 1)
{
    const float Softer = 0.8f, Softest = 0.4f;

    Voice? voice;
    float share = 1;

    public string Name => name;
    public SountType Type => type;
    public bool Loops => loops;
    /// <summary>How loud it normally is.</summary>
    public float Volume => volume;

    /// <summary>The sound is meant to play. It stays so while the options keep it silent.</summary>
    public bool IsPlaying { get; set; }
    public bool IsAudible => voice is { Playing: true };

    /// <summary>When it was last started, by the scene's clock.</summary>
    internal double BegunAt { get; set; } = double.NegativeInfinity;

    /// <summary>It goes on until it is stopped. Other sounds are over soon, and may overlap.</summary>
    public bool Lasts => loops || type == SountType.Music;

    /// <summary>Begins to sound, or comes back when it is fading out.</summary>
    /// <param name="followsItself">One of a row. A short sound grows softer with each, down to a limit.</param>
    public void Start(Sound sound, bool followsItself)
    {
        share = followsItself && !Lasts ? Math.Max(Softest, share * Softer) : 1;
        if (Lasts && IsAudible)
            FadeToShare(1, 0.5);
        else
            voice = sound.Play(file, volume * share, loops);
    }

    public void Stop() => voice?.Stop();
    public void FadeOut(double seconds) => voice?.FadeOut(seconds);
    public void FadeTo(float target, double seconds) => voice?.FadeTo(target, seconds);
    /// <summary>Fades to a share of the normal volume.</summary>
    public void FadeToShare(float share, double seconds) => FadeTo(share * volume, seconds);
}
