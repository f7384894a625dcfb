using System.Runtime.InteropServices;
using SDL;
using Tindervale.Engine.Audio;
using Xunit;
using static SDL.SDL3;

namespace Tindervale.Desktop.Tests;

/// <summary>Plays through the system's real mixer, into a file instead of the loudspeakers.</summary>
[Collection("SDL")]
public sealed class SdlOutputTests : IDisposable
{
    private const int Rate = 44100;

    private readonly string _file = Path.GetTempFileName();

    public void Dispose() => File.Delete(_file);

    [Theory]
    [InlineData(1, 0.49f, 0.51f)]
    [InlineData(2, 0.85f, 0.93f)]
    [InlineData(6, 0.94f, 0.96f)]
    public void A_quiet_mix_passes_unchanged_and_a_loud_one_is_rounded_off(int voices, float least, float most)
    {
        var samples = GC.AllocateArray<short>(Rate / 10, pinned: true);
        for (var i = 0; i < samples.Length; i++) samples[i] = (short)(short.MaxValue * Math.Sin(i * Math.Tau / 100));

        var mix = Play(new AudioData(samples, 1, Rate), voices, gain: 0.5f);

        Assert.InRange(mix.Max() / (float)short.MaxValue, least, most);
    }

    private short[] Play(AudioData data, int voices, float gain)
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, _file, SDL_HintPriority.SDL_HINT_OVERRIDE);
        using (var output = SdlOutput.TryOpen()!)
        {
            // Paused, so that all voices begin with the same sample.
            output.Paused = true;
            var playing = Enumerable.Range(0, voices).Select(_ => output.Start(data, loops: false, pitch: 1f, gain)).ToList();
            output.Paused = false;
            Assert.True(SpinWait.SpinUntil(() => !playing.Exists(voice => voice.IsPlaying), TimeSpan.FromMinutes(1)));
        }

        return MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(_file)).ToArray();
    }
}
