/*
 * Writes the header and then the samples in one pass, since every size follows from the sample
 * count.
 */
using System.Text;

namespace Tindervale.Sounds.Files;

/// <summary>Writes mono sounds with 16 bits a sample.</summary>
public static class WavFile
{
    /// <summary>
    /// Header bytes after the first eight, which the RIFF size leaves out: ten samples give 56.
    /// </summary>
    private const int HeaderLength = 36;

    public static void Write(string path, float[] samples, int rate)
    {
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write(Encoding.ASCII.GetBytes("RIFF"));
        writer.Write(HeaderLength + samples.Length * 2);
        writer.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(rate);
        writer.Write(rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write(Encoding.ASCII.GetBytes("data"));
        writer.Write(samples.Length * 2);
        // Clamping comes before scaling, so a peak of 1.5 becomes 32767 and cannot overflow the
        // short.
        foreach (var sample in samples)
            writer.Write((short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
