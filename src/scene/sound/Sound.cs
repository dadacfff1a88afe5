namespace Vineyard.Scene;

/// <summary>Plays sounds, any number together. Without a device all goes on in silence: voices still end when they should.</summary>
public sealed class Sound
{
    readonly Clock clock;
    readonly List<Voice> voices = [];
    Task<SoundOutput?> output = Task.FromResult<SoundOutput?>(null);
    bool hasDevice, paused, focused = true;
    float volume = 1;

    internal Sound(Clock clock) => this.clock = clock;

    /// <summary>The folder of the sounds.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets", "sounds");

    /// <summary>All sound rests while the window isn't in use.</summary>
    public bool PausesWithoutFocus { get; set; }

    public bool Paused
    {
        get => paused;
        set
        {
            paused = value;
            Follow();
        }
    }

    /// <summary>Nothing goes on now. What is played meanwhile is heard afterwards, all at once.</summary>
    public bool IsResting => paused || PausesWithoutFocus && !focused;

    /// <summary>How loud everything together is, 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            Follow();
        }
    }

    /// <summary>What plays now.</summary>
    public IReadOnlyList<Voice> Voices => voices;

    /// <summary>Plays a file such as "effects/Click". A missing one is logged, and its voice is over at once.</summary>
    public Voice Play(string name, float volume = 1, bool loops = false)
    {
        if (!SoundFile.Exists(name))
        {
            Log.Missing($"Sound not found: {name}");
            return new(name, null);
        }
        var file = SoundFile.Load(name);
        if (!hasDevice)
            file.Wait();        // a clock stepped by hand doesn't wait for other threads
        var voice = new Voice(name, file) { Volume = volume, Loops = loops };
        voices.Add(voice);
        return voice;
    }

    /// <summary>Opens the sound device, which takes a while, without keeping anybody waiting.</summary>
    internal void OpenDevice()
    {
        hasDevice = true;
        if (SoundOutput.TryStart())
            output = Task.Run(SoundOutput.TryOpen);
        output.ContinueWith(_ => Follow(), TaskScheduler.FromCurrentSynchronizationContext());
    }

    internal void Step()
    {
        if (IsResting)
            return;
        var device = output.IsCompletedSuccessfully ? output.Result : null;
        for (var i = 0; i < voices.Count; i++)
            voices[i].Step(clock.Delta, device);
        voices.RemoveAll(v => !v.Playing);
    }

    internal void SetFocus(bool value)
    {
        focused = value;
        Follow();
    }

    internal void Close()
    {
        foreach (var voice in voices)
            voice.Stop();
        voices.Clear();
        output.ContinueWith(static o => o.Result?.Dispose(), TaskScheduler.Default).Wait();
    }

    /// <summary>Tells the device what is wanted, when it is there.</summary>
    void Follow()
    {
        if (output.IsCompletedSuccessfully && output.Result is { } device)
            (device.Paused, device.Volume) = (IsResting, volume);
    }
}

/// <summary>One playing of a sound.</summary>
public sealed class Voice : IDisposable
{
    readonly Task<SoundFile?>? loading;
    SoundStream? stream;
    float volume = 1;
    (float From, float To, double Start, double Length, bool Stops)? fade;
    double heard;

    internal Voice(string name, Task<SoundFile?>? loading) => (Name, this.loading, Playing) = (name, loading, loading != null);

    public string Name { get; }
    public bool Playing { get; private set; }
    public bool Loops { get; init; }

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            stream?.SetVolume(volume);
        }
    }

    /// <summary>Changes the volume over some seconds.</summary>
    public void FadeTo(float target, double seconds) => fade = (volume, target, heard, seconds, false);

    /// <summary>Fades out and stops.</summary>
    public void FadeOut(double seconds) => fade = (volume, 0, heard, seconds, true);

    public void Stop()
    {
        Playing = false;
        stream?.Dispose();
        stream = null;
    }

    public void Dispose() => Stop();

    internal void Step(float delta, SoundOutput? device)
    {
        if (!Playing || !loading!.IsCompleted)
            return;
        if (loading.Result is not { } file)
        {
            Stop();
            return;
        }
        if (stream == null && device != null)
            stream = new(device, file, heard % file.Length, Loops, volume);
        stream?.Feed();
        heard += delta;
        if (fade is { } f)
        {
            var done = f.Length <= 0 ? 1 : Math.Min(1, (heard - f.Start) / f.Length);
            Volume = float.Lerp(f.From, f.To, (float)done);
            if (done >= 1)
                fade = null;
            if (done >= 1 && f.Stops)
                Stop();
        }
        // The device plays a little behind the clock.
        if (!Loops && heard >= file.Length + (stream == null ? 0 : 0.25))
            Stop();
    }
}
