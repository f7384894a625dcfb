using System.Text;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Engine.Tests.Audio;

[Collection("host")]
public sealed class AudioSourceTests : IDisposable
{
    private readonly string _content = Resources.Folder;
    private readonly string _folder = Directory.CreateTempSubdirectory("tindervale-sounds-").FullName;
    private readonly HeadlessHost _game = new(new EmptyGame());
    private readonly AudioSource _source;

    public AudioSourceTests()
    {
        Resources.Folder = _folder;
        Directory.CreateDirectory(Path.Combine(_folder, "sounds"));
        _source = new SceneObject("voice").Add<AudioSource>();
        Scenes.Boot.Add(_source.Object);
    }

    public void Dispose()
    {
        _game.Dispose();
        Resources.Folder = _content;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_sound_plays_to_its_end_and_then_stops()
    {
        _source.Clip = WriteClip("half-a-second", 0.5f);
        Assert.False(_source.IsPlaying);

        _source.Play();
        Assert.True(_source.IsPlaying);
        _game.Step(28);
        Assert.True(_source.IsPlaying);
        _game.Step(4);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Pitch_shortens_pauses_hold_and_loops_never_end()
    {
        _source.Clip = WriteClip("one-second", 1f);
        _source.Pitch = 2f;
        _source.Play();
        _game.Step(20);
        _source.Pause();
        Assert.False(_source.IsPlaying);
        _game.Step(100);
        _source.Unpause();
        Assert.True(_source.IsPlaying);
        _game.Step(15);
        Assert.False(_source.IsPlaying);

        _source.Loop = true;
        _source.Play();
        _game.Step(200);
        Assert.True(_source.IsPlaying);
        _source.Stop();
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void The_master_pause_holds_every_sound()
    {
        _source.Clip = WriteClip("short", 0.2f);
        _source.Play();
        MasterOutput.Paused = true;
        _game.Step(60);
        Assert.True(_source.IsPlaying);

        MasterOutput.Paused = false;
        _game.Step(20);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Loudness_is_source_times_bus_times_master()
    {
        var output = new Recorder();
        MasterOutput.Device = output;
        _source.Clip = WriteClip("tone", 1f);
        _source.Bus = AudioBus.Find("Sfx");
        _source.Volume = 0.5f;
        _source.Play();
        Assert.Equal(0.5f, output.Gain);

        Assert.True(AudioBus.SetVolume("SfxVolume", -20f));
        _game.Step();
        Assert.Equal(0.05f, output.Gain, 0.0001f);
        Assert.True(AudioBus.SetVolume("MasterVolume", -80f));
        _game.Step();
        Assert.Equal(0f, output.Gain);
        Assert.False(AudioBus.SetVolume("WindVolume", 0f));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void On_another_output_loops_go_on_and_other_sounds_end(bool loops)
    {
        _source.Clip = WriteClip("tone", 1f);
        _source.Loop = loops;
        _source.Play();
        var output = new Recorder();
        MasterOutput.Device = output;
        _game.Step();

        Assert.Equal(loops, _source.IsPlaying);
        Assert.Equal(loops ? 1f : 0f, output.Gain);
    }

    [Fact]
    public void A_broken_file_is_logged_and_stays_silent()
    {
        File.WriteAllText(Path.Combine(_folder, "sounds", "broken.wav"), "no sound at all, only words");
        _game.Expect("sounds/broken.wav");
        _source.Clip = AudioClip.Find("broken");

        _source.Play();

        Assert.False(_source.IsPlaying);
        Assert.Null(AudioClip.Find("missing"));
    }

    private AudioClip WriteClip(string name, float seconds)
    {
        const int rate = 8000;
        var bytes = (int)(seconds * rate) * 2;
        using (var writer = new BinaryWriter(File.Create(Path.Combine(_folder, "sounds", name + ".wav"))))
        {
            writer.Write(Encoding.ASCII.GetBytes("RIFF"));
            writer.Write(36 + bytes);
            writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
            writer.Write(16);
            writer.Write((short)1);
            writer.Write((short)1);
            writer.Write(rate);
            writer.Write(rate * 2);
            writer.Write((short)2);
            writer.Write((short)16);
            writer.Write(Encoding.ASCII.GetBytes("data"));
            writer.Write(bytes);
            writer.Write(new byte[bytes]);
        }

        return AudioClip.Find(name)!;
    }

    private sealed class Recorder : IAudioOutput, IAudioVoice
    {
        public float Gain { get; private set; }

        public bool Paused { get; set; }

        public bool IsPlaying => true;

        public IAudioVoice Start(AudioData data, bool loops, float pitch, float gain)
        {
            Gain = gain;
            return this;
        }

        public void Update(float pitch, float gain) => Gain = gain;

        public void Stop()
        {
        }
    }
}
