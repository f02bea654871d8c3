/*
 * Turns a WAV stream into a Sound. Read checks the header, then walks the chunks in file order,
 * keeps what "fmt " and "fact" say and returns as soon as it meets "data". The format therefore
 * has to come before the samples: otherwise kind is still 0 and the file is refused.
 */
namespace Kelvarn.Engine;

using System.Runtime.InteropServices;
using System.Text;

/// <summary>Reads sounds from WAV files: plain 16-bit samples, or four bits for each in the IMA manner, for long ones.</summary>
public static class SoundFile
{
    const int Plain = 1;
    const int Packed = 0x11;

    public static Sound Read(Stream file)
    {
        using var reader = new BinaryReader(file);
        if (Tag(reader) != "RIFF" || reader.ReadInt32() < 0 || Tag(reader) != "WAVE")
            throw new InvalidDataException("It is no WAV file.");
        var (kind, channels, rate, block, bits) = (0, 0, 0, 0, 0);
        // Without a "fact" chunk this stays the limit, and Sound takes as many frames as its whole
        // blocks hold.
        var samples = int.MaxValue;
        while (true)
        {
            var tag = Tag(reader);
            var length = reader.ReadInt32();
            var part = reader.ReadBytes(length);
            // ReadBytes doesn't throw at the end of the stream but returns fewer bytes, so only
            // the length shows a cut chunk.
            if (part.Length < length || tag.Length < 4)
                throw new InvalidDataException("The WAV file is not whole.");
            if (tag == "fmt ")
            {
                (kind, channels) = (BitConverter.ToInt16(part), BitConverter.ToInt16(part, 2));
                rate = BitConverter.ToInt32(part, 4);
                (block, bits) = (BitConverter.ToInt16(part, 12), BitConverter.ToInt16(part, 14));
            }
            else if (tag == "fact")
            {
                samples = BitConverter.ToInt32(part);
            }
            else if (tag == "data")
            {
                return (kind, channels, bits) switch
                {
                    (Plain, 1 or 2, 16) => new Sound(MemoryMarshal.Cast<byte, short>(part).ToArray(), channels, rate),
                    (Packed, 1 or 2, 4) when block > 4 * channels && samples >= 0 => new Sound(part, block, samples, channels, rate),
                    _ => throw new InvalidDataException("Only WAV files of 16 bits, or of 4 in the IMA manner, can be played."),
                };
            }
            // Chunks start at even places: after one of 5 bytes a sixth is skipped, or the next
            // tag would be read one byte off.
            if (length % 2 == 1)
                reader.ReadByte();
        }
    }

    static string Tag(BinaryReader reader) => Encoding.ASCII.GetString(reader.ReadBytes(4));
}
