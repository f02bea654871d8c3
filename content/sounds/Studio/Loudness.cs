namespace Kelvarn.Content.Sounds;

/// <summary>How loud people find a sound, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    /// <summary>A moment is 0.4 s, and the next one begins after a quarter of it.</summary>
    const int Quarter = Wave.Rate / 10;

    /// <summary>The mean of all that isn't silence: for music.</summary>
    public static float Mean(params float[][] channels)
    {
        var moments = Moments(channels).Where(power => Level(power) > -70).DefaultIfEmpty(0).ToArray();
        var gate = Level(moments.Average()) - 10;
        return Level(moments.Where(power => Level(power) >= gate).Average());
    }

    /// <summary>The loudest moment: for effects, however long their tails are.</summary>
    public static float Loudest(params float[][] channels) => Level(Moments(channels).Max());

    static float Level(double power) => (float)(-0.691 + 10 * Math.Log10(power + 1e-12));

    /// <summary>The power of each moment. Before and after the sound is silence.</summary>
    static double[] Moments(float[][] channels)
    {
        var quarters = new double[channels[0].Length / Quarter + 7];
        foreach (var channel in channels)
            AddPower(channel, quarters.AsSpan(3));
        return [.. Enumerable.Range(0, quarters.Length - 3).Select(i =>
            (quarters[i] + quarters[i + 1] + quarters[i + 2] + quarters[i + 3]) / (4 * Quarter))];
    }

    /// <summary>Adds up a channel as it is heard: the head throws treble back, and nobody hears the lowest bass.</summary>
    static void AddPower(float[] samples, Span<double> quarters)
    {
        var k = Math.Tan(Math.PI * 1681.97 / Wave.Rate);
        var (high, middle) = (Math.Pow(10, 3.99984 / 20), Math.Pow(10, 3.99984 / 20 * 0.499667) * k / 0.7071752);
        var head = new Filter(k, 0.7071752, high + middle + k * k, 2 * (k * k - high), high - middle + k * k);
        k = Math.Tan(Math.PI * 38.1355 / Wave.Rate);
        var whole = 1 + k / 0.500327 + k * k;
        var bass = new Filter(k, 0.500327, whole, -2 * whole, whole);
        for (var i = 0; i < samples.Length; i++)
        {
            var heard = bass.Next(head.Next(samples[i]));
            quarters[i / Quarter] += heard * heard;
        }
    }

    /// <param name="k">The tangent of half its frequency.</param>
    struct Filter(double k, double width, double now, double last, double beforeLast)
    {
        readonly double whole = 1 + k / width + k * k;
        double first;
        double second;

        public double Next(double sample)
        {
            var heard = now / whole * sample + first;
            first = last / whole * sample - 2 * (k * k - 1) / whole * heard + second;
            second = beforeLast / whole * sample - (1 - k / width + k * k) / whole * heard;
            return heard;
        }
    }
}
