namespace Kelvarn.Content.Sounds;

/// <summary>The orchestra.</summary>
static class Instruments
{
    const int Rate = Score.Rate;

    /// <summary>Round when soft, brighter as it swells.</summary>
    public static float[] Horn(float frequency, float seconds)
    {
        var (soft, bright) = (new Timbre(1, 0.45f, 0.16f, 0.05f), new Timbre(1, 0.8f, 0.6f, 0.4f, 0.25f, 0.15f, 0.08f, 0.04f));
        var phase = 0f;
        return Make(seconds + 0.35f, time =>
        {
            var swell = 0.82f + 0.18f * MathF.Sin(MathF.Min(time / seconds, 1) * MathF.PI);
            var loudness = MathF.Min(1, time / 0.09f) * swell * Release(time, seconds, 0.32f);
            phase += frequency * (1 + 0.0035f * MathF.Sin(31 * time) * Math.Clamp(time - 0.35f, 0, 1)) / Rate;
            var swelling = loudness * loudness * 0.6f;
            return (soft[phase] * (1 - swelling) + bright[phase] * swelling) * loudness;
        });
    }

    /// <summary>Three players who never agree quite.</summary>
    public static float[] Strings(float frequency, float seconds)
    {
        var timbre = new Timbre(1, 0.6f, 0.42f, 0.3f, 0.2f, 0.14f, 0.09f, 0.06f, 0.04f);
        var phases = new[] { 0f, 0.3f, 0.7f };
        float[] tuning = [0.9972f, 1, 1.0031f];
        return Make(seconds + 0.9f, time =>
        {
            var sum = 0f;
            for (var i = 0; i < 3; i++)
            {
                phases[i] += frequency * tuning[i] * (1 + 0.0025f * MathF.Sin((28 + i * 3) * time + i)) / Rate;
                sum += timbre[phases[i]];
            }
            return sum * 0.4f * MathF.Min(1, time / 0.35f) * Release(time, seconds, 0.85f);
        });
    }

    public static float[] Bass(float frequency, float seconds)
    {
        var timbre = new Timbre(1, 0.5f, 0.25f, 0.12f, 0.05f);
        return Make(seconds + 0.4f, time =>
        {
            var loudness = MathF.Min(1, time / 0.06f) * (0.6f + 0.4f * MathF.Exp(-time * 2));
            return timbre[frequency * time] * loudness * Release(time, seconds, 0.4f);
        });
    }

    public static float[] Harp(float frequency, float seconds)
    {
        var (soft, bright) = (new Timbre(1, 0.3f, 0.08f), new Timbre(1, 0.6f, 0.5f, 0.3f, 0.25f, 0.12f));
        return Make(seconds + 0.5f, time =>
        {
            var fresh = MathF.Exp(-time * 9);
            var tone = soft[frequency * time] * (1 - fresh) + bright[frequency * time] * fresh;
            return tone * Tones.Hit(2.2f, 0.003f)(time) * Release(time, seconds, 0.5f);
        });
    }

    public static float[] Timpani(float frequency, float seconds)
    {
        var wave = Tones.Struck(
            seconds, frequency * Wave.Rate / Rate, (1, 1, 3), (1.504f, 0.6f, 4), (1.742f, 0.3f, 6), (2, 0.3f, 6),
            (2.245f, 0.15f, 8));
        return (wave + Tones.Noise(0.06f, 31).Below(300).Shape(Tones.Hit(50)) * 1.5f).Finish(1).Samples;
    }

    public static float[] Snare(float frequency, float seconds) =>
        (Tones.Noise(seconds, 32).Band(_ => 3400, 1.6f).Shape(Tones.Hit(26))
        + Tones.Struck(0.1f, 230, (1, 0.7f, 40), (1.6f, 0.4f, 50))).Finish(1).Samples;

    static float Release(float time, float held, float fading) => time < held ? 1 : MathF.Pow(
        MathF.Max(0, 1 - (time - held) / fading),
        2);

    static float[] Make(float seconds, Func<float, float> sample)
    {
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = sample((float)i / Rate);
        return samples;
    }

    /// <summary>One round of a tone, looked up instead of computed.</summary>
    sealed class Timbre
    {
        const int Steps = 2048;

        readonly float[] round = new float[Steps + 1];

        public Timbre(params float[] partials)
        {
            for (var i = 0; i <= Steps; i++)
            {
                var sum = partials.Select((partial, j) => partial * MathF.Sin(MathF.Tau * i * (j + 1) / Steps)).Sum();
                round[i] = sum / partials.Sum();
            }
        }

        public float this[float phase]
        {
            get
            {
                var place = (phase - MathF.Floor(phase)) * Steps;
                var step = (int)place;
                return round[step] + (round[step + 1] - round[step]) * (place - step);
            }
        }
    }
}
