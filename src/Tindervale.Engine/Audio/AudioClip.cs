using System.Runtime.InteropServices;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Audio;

/// <summary>
/// A sound by its path below the sound folder, without extension. Effects are wave files and are read when they are first
/// played; music is Ogg and is decoded on a worker thread while its beginning already plays.
/// </summary>
public sealed class AudioClip : EngineObject
{
    private const string Folder = "sounds/";

    private static readonly Dictionary<string, AudioClip?> s_clips = new(StringComparer.Ordinal);

    private readonly string _file;

    private Task? _loading;
    private volatile AudioData? _playable;

    private AudioClip(string path, string file)
    {
        Name = path;
        _file = file;
    }

    /// <summary>The samples, as soon as playback can begin; null before that.</summary>
    public AudioData? Playable => _playable;

    internal bool HasFailed => _loading is { IsFaulted: true };

    /// <summary>Returns the clip at the path, or null if there is no such file.</summary>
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

    /// <summary>Reads the whole clip. Only music needs time. A broken file is logged once and stays silent.</summary>
    public Task LoadAsync()
    {
        if (_loading is not null) return _loading;

        // On a thread of its own: at the start the pool's threads are busy with drawings.
        if (_file.EndsWith(".ogg", StringComparison.Ordinal))
            return _loading = Task.Factory.StartNew(() => Read(DecodeMusic), TaskCreationOptions.LongRunning);
        try
        {
            Read(() => _playable = ReadWave(_file));
            return _loading = Task.CompletedTask;
        }
        catch (Exception e)
        {
            return _loading = Task.FromException(e);
        }
    }

    private void DecodeMusic() => OggDecoder.Decode(Resources.OpenRead(_file), data => _playable = data);

    private void Read(Action read)
    {
        try
        {
            read();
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

    private static uint Mark(string text) => MemoryMarshal.Read<uint>(System.Text.Encoding.ASCII.GetBytes(text));
}
