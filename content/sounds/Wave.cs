namespace Kelvarn.Content.Sounds;

/// <summary>Sound while it is made: one channel of samples around zero. Every step gives a new one.</summary>
sealed class Wave(float[] samples)
{
    public const int Rate = 44100;

    public float[] Samples { get; } = samples;

    public float Length => (float)Samples.Length / Rate;

    public static Wave operator +(Wave one, Wave other)
    {
        var (longer, shorter) = one.Samples.Length >= other.Samples.Length ? (one, other) : (other, one);
        var sum = longer.Samples.ToArray();
        for (var i = 0; i < shorter.Samples.Length; i++)
            sum[i] += shorter.Samples[i];
        return new Wave(sum);
    }

    public static Wave operator *(Wave wave, float volume) => new([.. wave.Samples.Select(sample => sample * volume)]);

    /// <summary>Makes each sample from its second.</summary>
    public static Wave Make(float seconds, Func<float, float> sample)
    {
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = sample((float)i / Rate);
        return new Wave(samples);
    }

    public Wave After(float seconds) => new([.. new float[(int)(seconds * Rate)], .. Samples]);

    /// <summary>Turned up and down over time.</summary>
    public Wave Shape(Func<float, float> loudness) => new([.. Samples.Select((sample, i) => sample * loudness((float)i / Rate))]);

    /// <summary>Lets through what lies around a frequency; the width is a share of it. Both may change over time.</summary>
    public Wave Band(Func<float, float> frequency, float width = 1)
    {
        var (low, band) = (0f, 0f);
        return new Wave([.. Samples.Select((sample, i) =>
        {
            // Twice a sample, so that high frequencies stay calm.
            var pitch = 2 * MathF.Sin(MathF.PI * MathF.Min(frequency((float)i / Rate), Rate / 6f) / (Rate * 2));
            for (var step = 0; step < 2; step++)
            {
                low += pitch * band;
                band += pitch * (sample - low - width * band);
            }
            return band * width;
        })]);
    }

    public Wave Below(float frequency)
    {
        var (last, share) = (0f, 1 - MathF.Exp(-MathF.Tau * frequency / Rate));
        return new Wave([.. Samples.Select(sample => last += (sample - last) * share)]);
    }

    public Wave Above(float frequency)
    {
        var below = Below(frequency).Samples;
        return new Wave([.. Samples.Select((sample, i) => sample - below[i])]);
    }

    /// <summary>Bends loud passages instead of cutting them off: grit for engines and shots.</summary>
    public Wave Drive(float amount) => new([.. Samples.Select(sample => MathF.Tanh(sample * amount))]);

    /// <summary>A copy whose end runs into its own beginning, for sounds that go on and on.</summary>
    public Wave Loop(float overlap)
    {
        var shared = (int)(overlap * Rate);
        var length = Samples.Length - shared;
        return new Wave([.. Enumerable.Range(0, length).Select(i => i < shared
            ? Samples[i] * MathF.Sqrt((float)i / shared) + Samples[length + i] * MathF.Sqrt(1 - (float)i / shared)
            : Samples[i])]);
    }

    /// <summary>As loud as it may be, with soft ends.</summary>
    public Wave Finish(float peak = 0.8f, bool softEnds = true)
    {
        var highest = Samples.Max(MathF.Abs);
        var edge = Math.Min(Samples.Length / 4, Rate / 400);
        return new Wave([.. Samples.Select((sample, i) => sample * peak / highest
            * (softEnds ? MathF.Min(1, MathF.Min((i + 1f) / (edge / 4f + 1), (float)(Samples.Length - i) / edge)) : 1))]);
    }
}
