using Tindervale.Engine.Audio;
using Xunit;

namespace Tindervale.Engine.Tests.Audio;

public sealed class OggDecoderTests
{
    [Fact]
    public void Music_is_playable_before_it_is_decoded_to_its_end()
    {
        AudioData? music = null;
        var decodedAtFirst = 0f;

        OggDecoder.Decode(File.OpenRead(Path.Combine(AppContext.BaseDirectory, "content", "sounds", "Boss_Music.ogg")), data =>
        {
            music = data;
            decodedAtFirst = DecodedSeconds(data);
        });

        Assert.InRange(decodedAtFirst, 0.2f, 1f);
        Assert.Equal(music!.Seconds, DecodedSeconds(music), 0.001f);
    }

    private static float DecodedSeconds(AudioData data) => data.Seconds * data.Samples.AsSpan().LastIndexOfAnyExcept((short)0) / data.Samples.Length;
}
