/*
 * Plays short sounds through a Mixer and checks the samples that come out, with no sound device.
 * Level makes a sound of one constant value, so an output sample is simply the sum of value times
 * volume. Mix takes the next stretch of output, and calls follow on from one another because the
 * mixer keeps its voices between them.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class MixerTests
{
    /// <summary>
    /// At this rate a frame is one millisecond, and a sound at pitch 1 gives one frame of output
    /// for each of its own.
    /// </summary>
    const int Rate = 1000;

    readonly Mixer mixer = new(Rate);

    [Fact]
    public void Voices_add_up_at_their_volume_on_both_sides()
    {
        mixer.Play(1, Level(1000, 200), 1, 1, false);
        mixer.Play(2, Level(2000, 200), 0.5f, 1, false);
        // 1000 * 1 + 2000 * 0.5 = 2000, with a little room for rounding.
        Assert.All(Mix(100), value => Assert.InRange(value, 1995, 2001));
        mixer.Change(1, 0, 1);
        // Only the last sample is checked, so the change of volume may take some frames to arrive.
        // Voice 2 alone leaves 1000.
        Assert.InRange(Mix(50)[^1], 995, 1001);
    }

    [Fact]
    public void A_loop_goes_on_until_it_is_stopped()
    {
        mixer.Play(1, Level(1000, 30), 1, 1, true);
        // 500 frames pass the end of the 30 frame loop sixteen times, and no dip may be heard
        // there.
        Assert.All(Mix(500), value => Assert.InRange(value, 995, 1001));
        mixer.Stop(1);
        Assert.Equal(0, Mix(100)[^1]);
        Assert.True(mixer.IsSilent);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0.7f)]
    [InlineData(2, 1.9f)]
    public void A_packed_sound_is_heard_as_if_it_were_unpacked(int channels, float pitch)
    {
        const int block = 64;
        var wave = Enumerable.Range(0, 500 * channels).Select(i => (short)(9000 * Math.Sin(i * 0.07))).ToArray();
        var packed = new Sound(ImaSamples.Pack(wave, channels, block), block, 500, channels, Rate);
        var plain = new Mixer(Rate);
        // The comparison plays the samples unpacked from the same sound, not the wave itself. What
        // packing loses is then missing on both sides, and the outputs can be equal to the last
        // bit.
        plain.Play(1, new Sound(packed.Samples, channels, Rate), 1, pitch, loop: true);
        mixer.Play(1, packed, 1, pitch, loop: true);
        var expected = new short[3000];
        plain.Mix(expected);
        Assert.Equal(500, packed.Frames);
        Assert.Equal(expected, Mix(1500));
    }

    /// <summary>The game's clock is ahead of the loudspeaker by the device's delay.</summary>
    [Fact]
    public void A_sound_stopped_shortly_before_its_end_rings_out_and_one_stopped_earlier_does_not()
    {
        mixer.Play(1, Level(1000, 1000), 1, 1, false);
        Mix(800);
        mixer.Stop(1);
        // 200 of the 1000 frames were left at the stop, and 190 frames later the voice is still at
        // full level.
        Assert.InRange(Mix(190)[^1], 995, 1001);
        mixer.Play(2, Level(1000, 1000), 1, 1, false);
        mixer.Stop(2);
        Assert.Equal(0, Mix(100)[^1]);
    }

    [Fact]
    public void Twice_the_pitch_takes_half_the_time()
    {
        mixer.Play(1, Level(1000, 400), 1, 2, false);
        Assert.InRange(Mix(190)[^1], 995, 1001);
        // 400 frames at double pitch last 200: the sound is there at 190 and over by 210.
        Assert.Equal(0, Mix(20)[^1]);
    }

    [Fact]
    public void Too_many_loud_voices_stay_within_what_the_device_can_play()
    {
        for (var i = 0; i < 8; i++)
            mixer.Play(i, Level(30_000, 100), 1, 1, false);
        // The sum would be 240,000, far beyond a short. It has to be held at the limit; if it
        // wrapped round, values could even turn negative.
        Assert.All(Mix(50), value => Assert.InRange(value, 30_000, short.MaxValue));
    }

    short[] Mix(int frames)
    {
        // Two samples for a frame, one for each side.
        var output = new short[frames * 2];
        mixer.Mix(output);
        return output;
    }

    static Sound Level(short value, int frames) => new([.. Enumerable.Repeat(value, frames)], 1, Rate);
}
