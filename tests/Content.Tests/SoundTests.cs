namespace Kelvarn.Tests;

using Kelvarn.Content.Sounds;
using Kelvarn.Engine;

public sealed class SoundTests
{
    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void A_sound_keeps_its_length_and_hardly_changes_in_its_file(int channels, bool isLong)
    {
        var original = new float[30_001 * channels];
        for (var i = 0; i < original.Length; i++)
            original[i] = 0.4f * MathF.Sin(i / channels * 0.05f * (1 + i % channels));
        var file = SoundWriter.Write(original, channels, 32000, isLong);
        var sound = SoundFile.Read(new MemoryStream(file));
        Assert.Equal((original.Length, channels, 32000), (sound.Samples.Length, sound.Channels, sound.Rate));
        Assert.InRange(original.Zip(sound.Samples, (one, other) => Math.Abs(one - other / 32767f)).Average(), 0, 0.01f);
        Assert.True(!isLong || file.Length < original.Length * 2 / 3.5f);
    }

    public static TheoryData<string> Names => [.. SoundSet.All.Keys];

    /// <summary>Too quiet is as bad as torn, and a jump at either end is a crack.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sound_is_loud_enough_and_begins_and_ends_without_a_crack(string name)
    {
        var samples = SoundFile.Read(new MemoryStream(SoundSet.All[name]())).Samples;
        Assert.InRange(samples.Max(sample => Math.Abs((int)sample)), 20_000, 32_000);
        var isLoop = name.Contains('/');
        var (before, after) = isLoop ? (samples[^1], samples[0]) : (0, 0);
        Assert.InRange(Math.Abs(samples[0] - before), 0, 6000);
        Assert.InRange(Math.Abs(samples[^1] - after), 0, 6000);
    }
}
