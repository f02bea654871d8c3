namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>All that is struck. The key of a note tunes them.</summary>
static class Drums
{
    /// <summary>A drum as high as a man: the skin gives way, the stick cracks, the body booms.</summary>
    public static Wave War(float frequency, float seconds, int take)
    {
        var tuning = frequency * (1 + take * 0.012f);
        var tone = Tone(1.1f, time => tuning * (1 + 0.9f * MathF.Exp(-time * 38)), 1, 0.16f);
        var skin = tone.Shape(Hit(5, 0.002f)).Fade(0.3f) * 0.8f
            + Struck(0.5f, tuning, (1.59f, 0.6f, 9), (2.14f, 0.5f, 11), (2.65f, 0.35f, 14), (3.5f, 0.28f, 19));
        var stick = Noise(0.12f, 70 + take).Band(950 + take * 60, 1.1f).Shape(Hit(38)) * 1.9f
            + Noise(0.03f, 80 + take).Band(3600, 1).Shape(Hit(130)) * 1.1f;
        return (skin + stick).Drive(1.3f);
    }

    /// <summary>Smaller, for quick figures.</summary>
    public static Wave Hand(float frequency, float seconds, int take) =>
        (Tone(0.4f, time => frequency * (1 + 0.5f * MathF.Exp(-time * 50)), 1, 0.2f).Shape(Hit(11, 0.001f))
        + Struck(0.25f, frequency, (1.6f, 0.5f, 18), (2.3f, 0.3f, 24))
        + Noise(0.06f, 90 + take).Band(1900 + take * 150, 1).Shape(Hit(75)) * 0.9f).Drive(1.2f) * 0.9f;

    /// <summary>Skin above, wires below.</summary>
    public static Wave Snare(float frequency, float seconds, int take) =>
        Struck(0.2f, 196 + take * 3, (1, 0.8f, 26), (1.58f, 0.5f, 34), (2.4f, 0.2f, 45))
        + Noise(0.28f, 100 + take).Band(3600, 1.7f).Shape(Hit(17)) * 1.1f
        + Noise(0.04f, 110 + take).Band(6000, 1).Shape(Hit(110)) * 0.7f;

    public static Wave Shaker(float frequency, float seconds, int take) =>
        Noise(0.09f, 120 + take).Band(6200 + take * 300, 0.6f).Below(9000).Shape(Hit(45, 0.009f));

    /// <summary>Rails and plates.</summary>
    public static Wave Anvil(float frequency, float seconds, int take) =>
        Struck(
            0.9f, 430 + take * 9,
            (1, 0.5f, 9), (1.72f, 0.7f, 8), (2.76f, 0.8f, 10), (4.07f, 0.6f, 13), (5.43f, 0.5f, 17), (8.1f, 0.3f, 26)) * 0.5f
        + Noise(0.03f, 130 + take).Band(4200, 1).Shape(Hit(120)) * 0.9f;

    public static Wave Cymbal(float frequency, float seconds, int take) =>
        Metal(2.6f, 140 + take).Shape(time =>
            MathF.Min(1, time / 0.002f) * (0.6f * MathF.Exp(-time * 9) + 0.4f * MathF.Exp(-time * 1.8f)));

    /// <summary>Grows until its note is over, and stops for what comes.</summary>
    public static Wave Swell(float frequency, float seconds, int take) =>
        Metal(seconds + 0.1f, 150 + take).Shape(time => time < seconds
            ? MathF.Pow(time / seconds, 3)
            : MathF.Max(0, 1 - (time - seconds) / 0.1f));

    /// <summary>The ground gives way under a new part.</summary>
    public static Wave Fall(float frequency, float seconds, int take) =>
        (Tone(2.2f, Glide(92, 36, 0.9f), 1, 0.25f, 0.08f).Shape(Hit(1.9f, 0.004f)).Fade(0.8f)
            + Noise(0.7f, 160).Below(240).Shape(Hit(7)) * 1.4f).Drive(1.2f);

    /// <summary>Many partials that belong to no tone, in a mist of noise.</summary>
    static Wave Metal(float seconds, int seed)
    {
        var random = new Random(seed);
        var partials = Enumerable.Range(0, 26).Select(_ =>
            new Swing(2200 * MathF.Pow(5, random.NextSingle()), random.NextSingle() * 6)).ToArray();
        var rings = Wave.Make(seconds, _ =>
        {
            var sum = 0.0;
            foreach (var partial in partials)
                sum += partial.Next();
            return (float)sum * 0.06f;
        });
        return rings + Noise(seconds, seed).Band(6200, 1.2f) * 1.1f;
    }

    /// <summary>A sine that makes each sample from the last two: a cymbal needs millions of them.</summary>
    sealed class Swing(float frequency, float start)
    {
        readonly double pull = 2 * Math.Cos(Math.Tau * frequency / Wave.Rate);
        double last = Math.Sin(start - Math.Tau * frequency / Wave.Rate);
        double now = Math.Sin(start);

        public double Next()
        {
            var sample = now;
            (last, now) = (now, pull * now - last);
            return sample;
        }
    }
}
