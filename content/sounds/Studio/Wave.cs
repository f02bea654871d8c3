namespace Kelvarn.Content.Sounds;

/// <summary>Sound while it is made: one channel of samples around zero. Every step gives a new one.</summary>
sealed class Wave(float[] samples)
{
    public const int Rate = 44100;

    /// <summary>Samples for which a filter keeps its tuning: nobody hears it, and sines cost more than all the rest.</summary>
    const int Tuning = 8;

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

    public static Wave operator *(Wave wave, float volume) => wave.Each((sample, _) => sample * volume);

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
    public Wave Shape(Func<float, float> loudness) => Each((sample, i) => sample * loudness((float)i / Rate));

    /// <summary>Lets through what lies around a frequency; the width is a share of it.</summary>
    public Wave Band(float frequency, float width = 1) => Band(_ => frequency, width);

    public Wave Band(Func<float, float> frequency, float width = 1) =>
        Resonate(frequency, width, (_, around) => around * width);

    /// <summary>A steep edge that may move: what is far away or dying loses its treble.</summary>
    public Wave Under(Func<float, float> frequency) => Resonate(frequency, 1.3f, (below, _) => below);

    public Wave Below(float frequency)
    {
        var (last, share) = (0f, 1 - MathF.Exp(-MathF.Tau * frequency / Rate));
        return Each((sample, _) => last += (sample - last) * share);
    }

    public Wave Above(float frequency)
    {
        var below = Below(frequency).Samples;
        return Each((sample, i) => sample - below[i]);
    }

    /// <summary>Bends loud passages instead of cutting them off: grit for engines and shots.</summary>
    public Wave Drive(float amount) => Each((sample, _) => MathF.Tanh(sample * amount));

    /// <summary>Heard in a room.</summary>
    /// <param name="share">How loud its echoes are.</param>
    public Stereo In(Room room, float share) => new Stereo(this, this).In(room, share);

    /// <summary>Going from side to side: -1 is left, 1 right.</summary>
    public Stereo Across(Func<float, float> side) =>
        new(Shape(time => MathF.Sqrt(1 - side(time))), Shape(time => MathF.Sqrt(1 + side(time))));

    /// <summary>Softly to nothing at its end: a tone that breaks off clicks.</summary>
    public Wave Fade(float seconds) => Shape(time => MathF.Min(1, (Length - time) / seconds));

    /// <summary>
    /// The wave as it sounds when it has gone round once: what a filter remembers of the end is in the beginning.
    /// </summary>
    public Wave Round(Func<Wave, Wave> change) => new(change(new Wave([.. Samples, .. Samples])).Samples[Samples.Length..]);

    /// <summary>A copy whose end runs into its own beginning, for sounds that go on and on.</summary>
    public Wave Loop(float overlap)
    {
        var shared = (int)(overlap * Rate);
        var rest = Samples.Length - shared;
        return new Wave(Each((sample, i) => i < shared
            ? sample * MathF.Sqrt((float)i / shared) + Samples[rest + i] * MathF.Sqrt(1 - (float)i / shared)
            : sample).Samples[..rest]);
    }

    /// <param name="heard">Makes a sample of what lies below the frequency and what lies around it.</param>
    Wave Resonate(Func<float, float> frequency, float width, Func<float, float, float> heard)
    {
        var (below, around, pitch) = (0f, 0f, 0f);
        return Each((sample, i) =>
        {
            if (i % Tuning == 0)
                pitch = 2 * MathF.Sin(MathF.PI * MathF.Min(frequency((float)i / Rate), Rate / 6f) / (Rate * 2));
            // Twice a sample, so that high frequencies stay calm.
            for (var step = 0; step < 2; step++)
            {
                below += pitch * around;
                around += pitch * (sample - below - width * around);
            }
            return heard(below, around);
        });
    }

    /// <summary>Makes each sample anew, one after another.</summary>
    Wave Each(Func<float, int, float> change)
    {
        var changed = new float[Samples.Length];
        for (var i = 0; i < changed.Length; i++)
            changed[i] = change(Samples[i], i);
        return new Wave(changed);
    }
}
