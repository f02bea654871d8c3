namespace Kelvarn.Engine;

using System.Runtime.CompilerServices;

/// <summary>
/// Sound samples in four bits each: the step from the last one, in a measure that grows with loud passages and shrinks in quiet
/// ones. Blocks begin afresh, so that an error never lasts.
/// </summary>
public static class ImaSamples
{
    /// <summary>How a step changes the measure for the next.</summary>
    static ReadOnlySpan<sbyte> Changes => [-1, -1, -1, -1, 2, 4, 6, 8];

    static ReadOnlySpan<short> Measures =>
    [
        7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107, 118,
        130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796, 876, 963, 1060, 1166,
        1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894, 6484, 7132, 7845,
        8630, 9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767,
    ];

    /// <summary>Samples of each channel in a block of so many bytes.</summary>
    public static int SamplesIn(int block, int channels) => (block - 4 * channels) * 2 / channels + 1;

    public static short[] Unpack(ReadOnlySpan<byte> packed, int channels, int block)
    {
        var length = SamplesIn(block, channels) * channels;
        var samples = new short[packed.Length / block * length];
        for (var number = 0; number < packed.Length / block; number++)
            Unpack(packed.Slice(number * block, block), samples.AsSpan(number * length, length), channels);
        return samples;
    }

    /// <summary>Unpacks a single block.</summary>
    // The device waits for it, long before the compiler would notice that it matters.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Unpack(ReadOnlySpan<byte> block, Span<short> samples, int channels)
    {
        for (var channel = 0; channel < channels; channel++)
        {
            var head = block[(channel * 4)..];
            var state = new State { Value = BitConverter.ToInt16(head), Measure = Math.Min((int)head[2], 88) };
            samples[channel] = (short)state.Value;
            for (var i = 0; i < samples.Length / channels - 1; i++)
            {
                // Channels take turns of eight samples, four bytes.
                var at = 4 * channels + (i / 8 * channels + channel) * 4 + i % 8 / 2;
                samples[(i + 1) * channels + channel] = state.Step(block[at] >> i % 2 * 4 & 15);
            }
        }
    }

    /// <summary>Whole blocks; the last one is filled up with silence.</summary>
    public static byte[] Pack(ReadOnlySpan<short> samples, int channels, int block)
    {
        var inBlock = SamplesIn(block, channels);
        var count = samples.Length / channels;
        var packed = new byte[(count + inBlock - 1) / inBlock * block];
        Span<int> measures = stackalloc int[channels];
        measures.Clear();
        for (var number = 0; number < packed.Length / block; number++)
        {
            var target = packed.AsSpan(number * block, block);
            for (var channel = 0; channel < channels; channel++)
            {
                var first = number * inBlock;
                var state = new State { Value = samples[first * channels + channel], Measure = measures[channel] };
                BitConverter.TryWriteBytes(target[(channel * 4)..], (short)state.Value);
                target[channel * 4 + 2] = (byte)state.Measure;
                for (var i = 0; i < inBlock - 1; i++)
                {
                    var sample = first + i + 1 < count ? samples[(first + i + 1) * channels + channel] : (short)0;
                    var at = 4 * channels + (i / 8 * channels + channel) * 4 + i % 8 / 2;
                    target[at] |= (byte)(state.Towards(sample) << i % 2 * 4);
                }
                measures[channel] = state.Measure;
            }
        }
        return packed;
    }

    struct State
    {
        public int Value;
        public int Measure;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public short Step(int code)
        {
            var measure = Measures[Measure];
            var change = measure >> 3;
            if ((code & 4) != 0)
                change += measure;
            if ((code & 2) != 0)
                change += measure >> 1;
            if ((code & 1) != 0)
                change += measure >> 2;
            Value = Math.Clamp((code & 8) != 0 ? Value - change : Value + change, short.MinValue, short.MaxValue);
            Measure = Math.Clamp(Measure + Changes[code & 7], 0, 88);
            return (short)Value;
        }

        /// <summary>Takes the step that comes nearest to a sample and tells its code.</summary>
        public int Towards(short sample)
        {
            var away = sample - Value;
            var code = away < 0 ? 8 : 0;
            code |= Math.Min(7, Math.Abs(away) * 4 / Measures[Measure]);
            Step(code);
            return code;
        }
    }
}
