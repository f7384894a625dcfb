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
    /// <summary>A loop always has this much ahead of it, should a frame take long.</summary>
    private const float SecondsAhead = 2f;

    private readonly SDL_AudioDeviceID _device;
    private readonly Stack<nint> _free = new();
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

    /// <summary>Null on a computer without sound.</summary>
    public static SdlOutput? TryOpen()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        return device == 0 ? null : new SdlOutput(device);
    }

    public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain)
    {
        if (!_free.TryPop(out var stream))
        {
            var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = 2, freq = 44100 };
            stream = (nint)SDL_CreateAudioStream(&format, &format);
            _all.Add(stream);
        }

        return new Voice(this, (SDL_AudioStream*)stream, data, loops, pitch, gain);
    }

    public void Dispose()
    {
        foreach (var stream in _all) SDL_DestroyAudioStream((SDL_AudioStream*)stream);
        SDL_CloseAudioDevice(_device);
    }

    private sealed class Voice : IAudioVoice
    {
        private readonly SdlOutput _output;
        private readonly SDL_AudioStream* _stream;
        private readonly AudioData _data;
        private readonly bool _loops;
        private readonly int _bytes;

        private float _pitch;
        private float _gain;
        private bool _isPaused;

        public Voice(SdlOutput output, SDL_AudioStream* stream, AudioData data, bool loops, float pitch, float gain)
        {
            _stream = stream;
            (_output, _data, _loops, _pitch, _gain) = (output, data, loops, pitch, gain);
            _bytes = data.Samples.Length * sizeof(short);
            var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = data.Channels, freq = data.Rate };
            SDL_SetAudioStreamFormat(stream, &format, null);
            SDL_SetAudioStreamFrequencyRatio(stream, pitch);
            SDL_SetAudioStreamGain(stream, gain);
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

        public bool IsPlaying => _loops || SDL_GetAudioStreamAvailable(_stream) > 0;

        public bool Paused
        {
            get => _isPaused;
            set
            {
                if (_isPaused == value) return;
                _isPaused = value;
                if (value) SDL_UnbindAudioStream(_stream);
                else SDL_BindAudioStream(_output._device, _stream);
            }
        }

        public void Update(float pitch, float gain)
        {
            if (pitch != _pitch) SDL_SetAudioStreamFrequencyRatio(_stream, _pitch = pitch);
            if (gain != _gain) SDL_SetAudioStreamGain(_stream, _gain = gain);
            if (_loops && !_isPaused) FillLoop();
        }

        public void Stop()
        {
            SDL_UnbindAudioStream(_stream);
            SDL_ClearAudioStream(_stream);
            _output._free.Push((nint)_stream);
        }

        private void FillLoop()
        {
            if (_bytes == 0) return;
            var ahead = SecondsAhead * _pitch * _data.Rate * _data.Channels * sizeof(short);
            while (SDL_GetAudioStreamQueued(_stream) < ahead) Put();
        }

        /// <summary>Without a copy: the samples stay where they are as long as the game runs.</summary>
        private void Put() =>
            SDL_PutAudioStreamDataNoCopy(_stream, Marshal.UnsafeAddrOfPinnedArrayElement(_data.Samples, 0), _bytes, null, 0);
    }
}
