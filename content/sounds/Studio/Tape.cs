namespace Kelvarn.Content.Sounds;

/// <summary>Holds sounds beside and over one another. One that goes round joins its own end.</summary>
sealed class Tape(float seconds, bool goesRound = false)
{
    readonly float[] left = new float[(int)(seconds * Wave.Rate)];
    readonly float[] right = new float[(int)(seconds * Wave.Rate)];

    public Stereo Sound => new(new(left), new(right));

    /// <param name="at">Seconds from the beginning.</param>
    /// <param name="side">From -1, left, to 1.</param>
    public Tape Add(Wave sound, float at, float volume = 1, float side = 0)
    {
        var (toLeft, toRight) = (volume * MathF.Sqrt(1 - side), volume * MathF.Sqrt(1 + side));
        var place = (int)(at * Wave.Rate);
        place = goesRound ? place % left.Length : Math.Min(place, left.Length);
        for (var samples = sound.Samples.AsSpan(); samples.Length > 0; place = 0)
        {
            var count = Math.Clamp(left.Length - place, 0, samples.Length);
            Add(samples[..count], left.AsSpan(place, count), toLeft);
            Add(samples[..count], right.AsSpan(place, count), toRight);
            if (!goesRound)
                break;
            samples = samples[count..];
        }
        return this;
    }

    static void Add(ReadOnlySpan<float> samples, Span<float> sum, float volume)
    {
        for (var i = 0; i < samples.Length; i++)
            sum[i] += samples[i] * volume;
    }
}
