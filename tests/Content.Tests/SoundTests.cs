namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class SoundTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_packed_sound_hardly_differs_from_the_original(int channels)
    {
        const int block = 1024;
        var original = new short[30_000 / channels * channels];
        for (var i = 0; i < original.Length; i++)
            original[i] = (short)(12_000 * Math.Sin(i / channels * 0.05 * (1 + i % channels)));
        var packed = ImaSamples.Pack(original, channels, block);
        var back = ImaSamples.Unpack(packed, channels, block);
        Assert.True(packed.Length < original.Length * 2 / 3.8);
        Assert.True(back.Length >= original.Length);
        Assert.InRange(original.Zip(back, (one, other) => Math.Abs(one - other)).Average(), 0, 300);
    }
}
