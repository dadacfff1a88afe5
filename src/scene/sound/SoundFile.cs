using System.Collections.Concurrent;
using NVorbis;

namespace Vineyard.Scene;

/// <summary>A sound file. A short one is decoded once and kept; a long one, such as music, is read while it plays.</summary>
sealed class SoundFile
{
    const double LongestKept = 10;

    static readonly ConcurrentDictionary<string, Task<SoundFile?>> Known = new();

    readonly string file;
    readonly float[]? samples;

    SoundFile(string file)
    {
        this.file = file;
        using var reader = new VorbisReader(file);
        (Channels, Rate, Length) = (reader.Channels, reader.SampleRate, reader.TotalTime.TotalSeconds);
        if (Length > LongestKept)
            return;
        samples = new float[reader.TotalSamples * Channels];
        for (int at = 0, read; at < samples.Length && (read = reader.ReadSamples(samples, at, samples.Length - at)) > 0;)
            at += read;
    }

    public int Channels { get; }
    public int Rate { get; }
    /// <summary>In seconds.</summary>
    public double Length { get; }
    public bool IsKept => samples != null;

    /// <summary>Opens the file of a name on the thread pool. A broken one gives nothing.</summary>
    public static Task<SoundFile?> Load(string name) => Known.GetOrAdd(FileOf(name), static file => Task.Run(() =>
    {
        try
        {
            return new SoundFile(file);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
        {
            Log.Error(e, file);
            return null;
        }
    }));

    public static bool Exists(string name) => File.Exists(FileOf(name));

    static string FileOf(string name) => Path.Combine(Sound.Folder, name + ".ogg");

    public Source Open(double from) => new(this, from);

    /// <summary>Gives the samples of the file one after the other.</summary>
    public sealed class Source : IDisposable
    {
        readonly SoundFile sound;
        readonly VorbisReader? reader;
        int at;

        internal Source(SoundFile sound, double from)
        {
            this.sound = sound;
            var frame = (long)(from * sound.Rate);
            if (sound.samples != null)
            {
                at = (int)Math.Min(frame * sound.Channels, sound.samples.Length);
                return;
            }
            reader = new(sound.file);
            if (frame > 0)
                reader.SeekTo(Math.Min(frame, reader.TotalSamples - 1));
        }

        /// <summary>Fills the buffer as far as the file reaches; 0 at its end.</summary>
        public int Read(float[] buffer)
        {
            if (reader != null)
                return reader.ReadSamples(buffer, 0, buffer.Length);
            var count = Math.Min(buffer.Length, sound.samples!.Length - at);
            Array.Copy(sound.samples, at, buffer, 0, count);
            at += count;
            return count;
        }

        public void Restart()
        {
            at = 0;
            reader?.SeekTo(0);
        }

        public void Dispose() => reader?.Dispose();
    }
}
