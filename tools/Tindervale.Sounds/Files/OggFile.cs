using OggVorbisEncoder;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Files;

/// <summary>Writes stereo music that loops without a click.</summary>
public static class OggFile
{
    // The first samples only warm the encoder up: no decoder returns them or counts them.
    private const int Lost = 1024;

    // The encoder looks this far ahead.
    private const int Ahead = 4096;

    private const int Block = 1024;

    public static void Write(string path, float[] left, float[] right, float quality)
    {
        // What is skipped is the loop's own end, and what follows its end is its start: so the encoder, too, sees a loop.
        float[][] channels = [[.. left[^Lost..], .. left, .. left[..Ahead]], [.. right[^Lost..], .. right, .. right[..Ahead]]];
        var info = VorbisInfo.InitVariableBitRate(channels.Length, Sound.Rate, quality);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));

        using var file = File.Create(path);
        WritePages(stream, file, true);
        var coder = ProcessingState.Create(info);
        for (var at = 0; !stream.Finished; at += Block)
        {
            coder.WriteData(channels, Math.Min(Block, channels[0].Length - at), at);
            while (!stream.Finished && coder.PacketOut(out var packet))
            {
                // The packet that reaches the end is the last one, and its position tells the decoder where to stop in it.
                stream.PacketIn(packet.GranulePosition < left.Length ? packet : new OggPacket(packet.PacketData, true, left.Length, packet.PacketNumber));
                WritePages(stream, file, false);
            }
        }

        WritePages(stream, file, true);
    }

    private static void WritePages(OggStream stream, Stream file, bool all)
    {
        while (stream.PageOut(out var page, all))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
