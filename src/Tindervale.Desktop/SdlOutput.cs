using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Tindervale.Engine.Audio;
using static SDL.SDL3;

namespace Tindervale.Desktop;

/// <summary>
/// The computer's loudspeakers. Each sound is a stream of its own that the system mixes; streams are made once and used
/// again.
/// </summary>
internal sealed unsafe class SdlOutput : IAudioOutput, IDisposable
{
    /// <summary>Seconds of a looping clip that stay queued, in case a frame takes long.</summary>
    private const float SecondsAhead = 2f;

    /// <summary>The system cuts the sum at full scale while it mixes, so voices are mixed this much quieter and raised afterwards.</summary>
    private const float Headroom = 8f;

    private readonly SDL_AudioDeviceID _device;
    private readonly Stack<Voice> _free = new();
    private readonly List<nint> _all = [];

    private bool _isPaused;

    private SdlOutput(SDL_AudioDeviceID device) => _device = device;

    public bool Paused
    {
        get => _isPaused;
        set
        {
            if (_isPaused == value) return;
            _isPaused = value;
            if (value) SDL_PauseAudioDevice(_device);
            else SDL_ResumeAudioDevice(_device);
        }
    }

    /// <summary>False once the last device is gone. The system moves to another by itself as long as there is one.</summary>
    public bool IsConnected
    {
        get
        {
            int count;
            SDL_free(SDL_GetAudioPlaybackDevices(&count));
            return count > 0;
        }
    }

    /// <summary>Returns null on a computer without sound.</summary>
    public static SdlOutput? TryOpen()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (device == 0)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }

        SDL_SetAudioPostmixCallback(device, &FinishMix, 0);
        return new SdlOutput(device);
    }

    public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain)
    {
        if (!_free.TryPop(out var voice))
        {
            var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = 2, freq = 44100 };
            var stream = SDL_CreateAudioStream(&format, &format);
            _all.Add((nint)stream);
            voice = new Voice(this, stream);
        }

        voice.Start(data, loops, pitch, gain);
        return voice;
    }

    public void Dispose()
    {
        foreach (var stream in _all) SDL_DestroyAudioStream((SDL_AudioStream*)stream);
        SDL_CloseAudioDevice(_device);

        // A sound server that has gone is found again only by a new start.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Runs on the system's audio thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void FinishMix(nint state, SDL_AudioSpec* format, float* samples, int bytes)
    {
        foreach (ref var sample in new Span<float>(samples, bytes / sizeof(float))) sample = SoftClipper.Apply(sample * Headroom);
    }

    private sealed class Voice(SdlOutput output, SDL_AudioStream* stream) : IAudioVoice
    {
        private AudioData _data = null!;
        private bool _loops;
        private float _pitch;
        private float _gain;
        private bool _isPaused;

        public bool IsPlaying => _loops || SDL_GetAudioStreamAvailable(stream) > 0;

        public bool Paused
        {
            get => _isPaused;
            set
            {
                if (_isPaused == value) return;
                _isPaused = value;
                if (value) SDL_UnbindAudioStream(stream);
                else SDL_BindAudioStream(output._device, stream);
            }
        }

        private int Bytes => _data.Samples.Length * sizeof(short);

        public void Start(AudioData data, bool loops, float pitch, float gain)
        {
            (_data, _loops, _pitch, _gain, _isPaused) = (data, loops, pitch, gain, false);
            var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = data.Channels, freq = data.Rate };
            SDL_SetAudioStreamFormat(stream, &format, null);
            SDL_SetAudioStreamFrequencyRatio(stream, pitch);
            SDL_SetAudioStreamGain(stream, gain / Headroom);
            if (loops)
            {
                FillLoop();
            }
            else
            {
                Put();

                // Otherwise the last moment waits for more to come.
                SDL_FlushAudioStream(stream);
            }

            SDL_BindAudioStream(output._device, stream);
        }

        public void Update(float pitch, float gain)
        {
            if (pitch != _pitch) SDL_SetAudioStreamFrequencyRatio(stream, _pitch = pitch);
            if (gain != _gain) SDL_SetAudioStreamGain(stream, (_gain = gain) / Headroom);
            if (_loops && !_isPaused) FillLoop();
        }

        public void Stop()
        {
            SDL_UnbindAudioStream(stream);
            SDL_ClearAudioStream(stream);
            output._free.Push(this);
        }

        private void FillLoop()
        {
            if (Bytes == 0) return;
            var ahead = SecondsAhead * _pitch * _data.Rate * _data.Channels * sizeof(short);
            while (SDL_GetAudioStreamQueued(stream) < ahead) Put();
        }

        /// <summary>Queues the samples without copying them: they stay pinned as long as the game runs.</summary>
        private void Put() =>
            SDL_PutAudioStreamDataNoCopy(stream, Marshal.UnsafeAddrOfPinnedArrayElement(_data.Samples, 0), Bytes, null, 0);
    }
}
