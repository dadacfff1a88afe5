using SDL;
using static SDL.SDL3;

namespace Vineyard.Scene;

/// <summary>The sound device.</summary>
sealed unsafe class SoundOutput : IDisposable
{
    SoundOutput(SDL_AudioDeviceID device) => Device = device;

    public SDL_AudioDeviceID Device { get; }

    public bool Paused
    {
        set
        {
            if (value)
                SDL_PauseAudioDevice(Device);
            else
                SDL_ResumeAudioDevice(Device);
        }
    }

    public float Volume { set => SDL_SetAudioDeviceGain(Device, value); }

    /// <summary>Finds a driver, which must be done on the main thread. A machine without sound has none.</summary>
    public static bool TryStart()
    {
        // Without a sound card the last of the drivers would fill the console with its complaints.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd"))
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>On any thread, once a driver is found.</summary>
    public static SoundOutput? TryOpen()
    {
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        return device == 0 ? null : new(device);
    }

    public void Dispose() => SDL_CloseAudioDevice(Device);
}

/// <summary>What one voice sends to the device, which mixes all of them. Files are read on the thread pool, a second ahead.</summary>
sealed unsafe class SoundStream : IDisposable
{
    const double Ahead = 1, Portion = 0.5;

    readonly SoundFile.Source source;
    readonly bool loops;
    readonly int bytesAhead;
    readonly float[] buffer;
    readonly Lock gate = new();
    SDL_AudioStream* stream;
    volatile bool reading, ended;

    public SoundStream(SoundOutput output, SoundFile file, double from, bool loops, float volume)
    {
        this.loops = loops;
        source = file.Open(from);
        buffer = new float[(int)(file.Rate * Portion) * file.Channels];
        bytesAhead = (int)(file.Rate * Ahead) * file.Channels * sizeof(float);
        var spec = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = file.Channels, freq = file.Rate };
        stream = SDL_CreateAudioStream(&spec, null);
        SetVolume(volume);
        SDL_BindAudioStream(output.Device, stream);       // it takes no samples before it knows the device's format
        if (file.IsKept)
            Read();
    }

    public void SetVolume(float volume) => SDL_SetAudioStreamGain(stream, volume);

    public void Feed()
    {
        if (reading || ended || SDL_GetAudioStreamQueued(stream) >= bytesAhead)
            return;
        reading = true;
        Task.Run(() =>
        {
            try
            {
                Read();
            }
            catch (Exception e)
            {
                ended = true;
                Log.Error(e);
            }
            finally
            {
                reading = false;
            }
        });
    }

    public void Dispose()
    {
        lock (gate)
        {
            if (stream == null)
                return;
            SDL_DestroyAudioStream(stream);
            stream = null;
            source.Dispose();
        }
    }

    void Read()
    {
        lock (gate)
        {
            if (stream == null)
                return;
            var count = source.Read(buffer);
            if (count == 0 && loops)
            {
                source.Restart();
                count = source.Read(buffer);
            }
            if (count == 0)
            {
                ended = true;
                SDL_FlushAudioStream(stream);
                return;
            }
            fixed (float* samples = buffer)
                ended = !SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
            if (ended)
                Log.Failure($"A sound was refused: {SDL_GetError()}");
        }
    }
}
