using System.Runtime.InteropServices;
using NVorbis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Audio;

/// <summary>
/// A sound by its path below the sound folder, without extension. Effects are wave files and are read when they are first
/// played; music is Ogg and takes a moment on a worker thread.
/// </summary>
public sealed class AudioClip : EngineObject
{
    private const string Folder = "sounds/";

    private static readonly Dictionary<string, AudioClip?> s_clips = new(StringComparer.Ordinal);

    private readonly string _file;

    private Task<AudioData>? _data;

    private AudioClip(string path, string file)
    {
        Name = path;
        _file = file;
    }

    /// <summary>The samples are in memory.</summary>
    public bool IsLoaded => _data is { IsCompletedSuccessfully: true };

    internal bool HasFailed => _data is { IsFaulted: true };

    /// <summary>How long it lasts at its own pitch; reads the clip if that has not happened yet.</summary>
    public float Seconds => Data.Seconds;

    /// <summary>The samples, waited for if need be.</summary>
    internal AudioData Data => LoadDataAsync().GetAwaiter().GetResult();

    /// <summary>The clip, or null if there is no such file.</summary>
    public static AudioClip? Find(string? path)
    {
        if (string.IsNullOrEmpty(path)) return null;
        if (s_clips.TryGetValue(path, out var clip)) return clip;
        foreach (var file in (ReadOnlySpan<string>)[$"{Folder}{path}.wav", $"{Folder}{path}.ogg"])
        {
            if (Resources.Exists(file)) return s_clips[path] = new AudioClip(path, file);
        }

        return s_clips[path] = null;
    }

    /// <summary>Reads the clip. Only music needs time. A broken file is logged once and stays silent.</summary>
    public Task LoadAsync() => LoadDataAsync();

    private Task<AudioData> LoadDataAsync()
    {
        if (_data is not null) return _data;
        if (_file.EndsWith(".ogg", StringComparison.Ordinal)) return _data = Task.Run(() => Read(ReadOgg));
        try
        {
            return _data = Task.FromResult(Read(ReadWave));
        }
        catch (Exception e)
        {
            return _data = Task.FromException<AudioData>(e);
        }
    }

    private AudioData Read(Func<string, AudioData> read)
    {
        try
        {
            return read(_file);
        }
        catch (Exception e)
        {
            Log.Exception(new ContentException($"{_file}: {e.Message}", e), this);
            throw;
        }
    }

    private static AudioData ReadWave(string file)
    {
        using var stream = Resources.OpenRead(file);
        using var reader = new BinaryReader(stream);
        if (reader.ReadUInt32() != Mark("RIFF") || reader.ReadUInt32() == 0 || reader.ReadUInt32() != Mark("WAVE")) throw new InvalidDataException("This is no wave file.");
        var (channels, rate) = (0, 0);
        while (true)
        {
            var (kind, length) = (reader.ReadUInt32(), reader.ReadInt32());
            if (kind == Mark("fmt "))
            {
                var form = reader.ReadInt16();
                (channels, rate) = (reader.ReadInt16(), reader.ReadInt32());
                reader.ReadBytes(6);
                if (form != 1 || reader.ReadInt16() != 16) throw new InvalidDataException("Only plain samples of 16 bits are known.");
                stream.Position += length - 16;
            }
            else if (kind == Mark("data"))
            {
                var samples = AudioData.NewSamples((int)Math.Min(length, stream.Length - stream.Position) / sizeof(short));
                stream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
                return new AudioData(samples, channels, rate);
            }
            else
            {
                stream.Position += length + (length & 1);
            }
        }
    }

    private static AudioData ReadOgg(string file)
    {
        using var reader = new VorbisReader(Resources.OpenRead(file), closeOnDispose: true);
        var samples = AudioData.NewSamples((int)reader.TotalSamples * reader.Channels);
        var part = new float[reader.Channels * 4096];
        var filled = 0;
        int count;
        while (filled < samples.Length && (count = reader.ReadSamples(part)) > 0)
        {
            for (var i = 0; i < count && filled < samples.Length; i++) samples[filled++] = (short)(Math.Clamp(part[i], -1f, 1f) * short.MaxValue);
        }

        return new AudioData(samples, reader.Channels, reader.SampleRate);
    }

    private static uint Mark(string text) => MemoryMarshal.Read<uint>(System.Text.Encoding.ASCII.GetBytes(text));
}
