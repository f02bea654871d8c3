namespace Kelvarn.Engine;

/// <summary>A sound in memory: 16-bit samples, channels interleaved. A long one stays packed and is unpacked as it is heard.</summary>
public sealed class Sound
{
    readonly short[]? samples;
    readonly byte[] packed = [];
    readonly int block;

    public Sound(short[] samples, int channels, int rate) =>
        (this.samples, Frames, Channels, Rate) = (samples, samples.Length / channels, channels, rate);

    /// <param name="packed">Whole blocks, of so many bytes each, as <see cref="ImaSamples"/> reads them.</param>
    /// <param name="frames">How many there are at most: the last block may be filled up.</param>
    public Sound(byte[] packed, int block, int frames, int channels, int rate)
    {
        (this.packed, this.block, Channels, Rate) = (packed, block, channels, rate);
        Frames = (int)Math.Min(frames, (long)packed.Length / block * ImaSamples.SamplesIn(block, channels));
    }

    /// <summary>All of them, unpacked for whoever asks.</summary>
    public short[] Samples => samples ?? ImaSamples.Unpack(packed, Channels, block)[..(Frames * Channels)];

    /// <summary>Samples of each channel.</summary>
    public int Frames { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>Seconds at normal pitch.</summary>
    public float Length => (float)Frames / Rate;

    /// <summary>Reads a sound here and there, and has in hand what was heard last.</summary>
    internal sealed class Reader(Sound sound)
    {
        readonly int length = sound.samples is null ? ImaSamples.SamplesIn(sound.block, sound.Channels) : 0;

        // Two blocks, as one hears the passage from each to the next.
        readonly short[]?[] near = [null, null];
        readonly int[] numbers = [-1, -1];

        public short this[int frame, int channel]
        {
            get
            {
                if (sound.samples is { } all)
                    return all[frame * sound.Channels + channel];
                var (number, place) = Math.DivRem(frame, length);
                if (numbers[number % 2] != number)
                    Unpack(number);
                return near[number % 2]![place * sound.Channels + channel];
            }
        }

        void Unpack(int number)
        {
            var block = sound.packed.AsSpan(number * sound.block, sound.block);
            ImaSamples.Unpack(block, near[number % 2] ??= new short[length * sound.Channels], sound.Channels);
            numbers[number % 2] = number;
        }
    }
}
