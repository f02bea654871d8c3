/*
 * Holds the sounds of the game to rules on length, loudness and clean ends, measured on the
 * samples that are read back from their files. The sounds are made once, in parallel, in a lazy
 * dictionary that the tests share and only read. Sides splits an interleaved sound into one array
 * for each channel, the form that Loudness measures. The first two tests use made-up waves
 * instead, to try the file format and the loudness meter themselves.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content.Sounds;
using Kelvarn.Engine;

public sealed class SoundTests
{
    /// <summary>All of them as the game reads them. Music takes seconds, so they are made once.</summary>
    static readonly Lazy<Dictionary<string, Sound>> all = new(() => SoundSet.All.Reverse().AsParallel()
        .Select(sound => (sound.Key, SoundFile.Read(new MemoryStream(sound.Value())))).ToArray().ToDictionary());

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void A_sound_keeps_its_length_and_hardly_changes_in_its_file(int channels, bool isLong)
    {
        // The frame is i / channels and the channel is i % channels, so the second channel swings
        // twice as fast as the first. Channels swapped on the way would differ far too much below.
        var original = new float[30_001 * channels];
        for (var i = 0; i < original.Length; i++)
            original[i] = 0.4f * MathF.Sin(i / channels * 0.05f * (1 + i % channels));
        var file = SoundWriter.Write(original, channels, 32000, isLong);
        var sound = SoundFile.Read(new MemoryStream(file));
        Assert.Equal((original.Length, channels, 32000), (sound.Samples.Length, sound.Channels, sound.Rate));
        Assert.InRange(original.Zip(sound.Samples, (one, other) => Math.Abs(one - other / 32767f)).Average(), 0, 0.01f);
        // Samples of 16 bits take two bytes each. One long channel of 30,001 samples has to fit
        // into less than 60,002 / 3.5, about 17,143 bytes.
        Assert.True(!isLong || file.Length < original.Length * 2 / 3.5f);
    }

    /// <summary>The same power is louder in the treble, and hardly heard in the lowest bass.</summary>
    [Theory]
    [InlineData(997, -23)]
    [InlineData(8000, -19.7f)]
    [InlineData(30, -32)]
    public void Loudness_is_measured_as_people_hear_it(float frequency, float loudness)
    {
        var volume = MathF.Pow(10, -23 / 20f);
        var side = Tones.Tone(20, frequency, volume).Samples;
        Assert.Equal(loudness, Loudness.Mean(side, side), 0.3f);
        Assert.Equal(loudness, Loudness.Loudest(side, side), 0.3f);
    }

    [Theory]
    [InlineData("explosion", -14)]
    [InlineData("reward", -17)]
    [InlineData("cannon", -18)]
    [InlineData("alarm", -18)]
    [InlineData("explosion_small", -19)]
    [InlineData("rocket", -20)]
    [InlineData("machine_gun", -22)]
    [InlineData("rifle", -23)]
    [InlineData("tap", -27)]
    [InlineData("metal_hit", -27)]
    [InlineData("loop/tank", -28)]
    public void Sounds_are_as_loud_as_what_they_stand_for(string name, float loudness) =>
        Assert.Equal(loudness, Loudness.Loudest(Sides(name)), 0.5f);

    [Fact]
    public void All_music_is_equally_loud_and_a_victory_a_little_more()
    {
        foreach (var name in all.Value.Keys.Where(name => name.StartsWith("music/", StringComparison.Ordinal)).Append("defeat"))
            Assert.Equal(-18, Loudness.Mean(Sides(name)), 0.5f);
        Assert.Equal(-16, Loudness.Mean(Sides("victory")), 0.5f);
    }

    public static TheoryData<string> Names => [.. SoundSet.All.Keys];

    /// <summary>Peaks tear small loudspeakers, and a jump at either end or where a loop begins anew is a crack.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_sound_begins_and_ends_without_a_crack_and_leaves_room_for_others(string name)
    {
        var sound = all.Value[name];
        // The cast to int comes first because Math.Abs throws on the short -32768. The upper bound
        // is about 23,264.
        Assert.InRange(sound.Samples.Max(sample => Math.Abs((int)sample)), 1000, 0.71f * short.MaxValue);
        var isLoop = name.Contains('/');
        var steps = sound.Samples.Zip(sound.Samples.Skip(sound.Channels), (one, next) => Math.Abs(next - one)).Max();
        for (var side = 0; side < sound.Channels; side++)
        {
            // In stereo ^2 and ^1 are the last samples of sides 0 and 1. A loop may jump from its
            // last sample to its first by no more than its own largest step. Other sounds must
            // begin and end within 59 of zero, as 59 / 60 is 0.
            int first = sound.Samples[side], last = sound.Samples[^(sound.Channels - side)];
            if (isLoop)
                Assert.InRange(first - last, -steps, steps);
            else
                Assert.Equal((0, 0), (first / 60, last / 60));
        }
    }

    [Fact]
    public void A_fight_of_twelve_is_heard_above_its_music_and_does_not_bury_it()
    {
        const float Seconds = 15;
        var (random, fight) = (new Random(1), new Tape(Seconds));
        foreach (var (shot, hit, each, count) in new[]
        {
            ("rifle", "metal_hit", 1f, 3), ("machine_gun", "metal_hit", 1, 3), ("cannon", "explosion_small", 1.8f, 3),
            ("rocket", "explosion", 2, 2), ("cannon_2", "explosion", 4, 1),
        })
        {
            // Shooters of a kind share one row of shots: three rifles with a second each give a
            // shot every 0.27 to 0.4 seconds. The random start keeps the weapons out of step.
            for (var at = random.NextSingle() * each; at < Seconds; at += each / count * (0.8f + 0.4f * random.NextSingle()))
            {
                fight.Add(new Wave(Sides(shot)[0]), at);
                fight.Add(new Wave(Sides(hit)[0]), at + 0.3f);
            }
        }
        // In its middle the music is as loud as all in all.
        var music = Sides("music/battle")
            .Select(side => side.AsSpan(25 * Wave.Rate, (int)(Seconds * Wave.Rate)).ToArray()).ToArray();
        var together = fight.Sound + new Stereo(new(music[0]), new(music[1]));
        // The fight must lift the mean by 4 to 8 above the music alone. Less would be lost in the
        // music, more would bury it.
        Assert.InRange(Loudness.Mean(together.Left.Samples, together.Right.Samples) - Loudness.Mean(music), 4, 8);
    }

    /// <summary>
    /// Sample i belongs to channel i % Channels. Dividing by 32768 brings the shorts into the range
    /// from -1 to just under 1.
    /// </summary>
    static float[][] Sides(string name)
    {
        var sound = all.Value[name];
        return [.. Enumerable.Range(0, sound.Channels).Select(side =>
            sound.Samples.Where((_, i) => i % sound.Channels == side).Select(sample => sample / 32768f).ToArray())];
    }
}
