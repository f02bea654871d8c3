namespace Kelvarn.Content.Sounds;

/// <summary>
/// The last step of every sound: warmth, its loudness among the others, and no peak that a loudspeaker can't follow.
/// </summary>
static class Master
{
    const float Ceiling = 0.68f;

    /// <summary>What is this much weaker than the peak.</summary>
    const float Silence = 0.0016f;

    const int Step = 64;

    public static Stereo Music(Stereo sound, float loudness, bool loops) => Finish(sound, loudness, Loudness.Mean, loops);

    public static Stereo Effect(Stereo sound, float loudness) =>
        Finish(sound.Each(Trim(sound)), loudness, Loudness.Loudest, loops: false);

    public static Stereo Loop(Stereo sound, float loudness) => Finish(sound, loudness, Loudness.Loudest, loops: true);

    static Stereo Finish(Stereo sound, float loudness, Func<float[][], float> measure, bool loops)
    {
        float[] left = [.. sound.Left.Samples], right = [.. sound.Right.Samples];
        Turn(left, right, loudness - measure([left, right]));
        for (var i = 0; i < left.Length; i++)
            (left[i], right[i]) = (Warm(left[i]), Warm(right[i]));
        // Peaks that are held down take loudness with them.
        for (var round = 0; round < 2; round++)
        {
            Turn(left, right, loudness - measure([left, right]));
            Limit(left, right, loops);
        }
        var finished = new Stereo(new(left), new(right));
        return loops ? finished : finished.Each(side => side.Shape(time => MathF.Min(1, time * 4000)).Fade(0.03f));
    }

    /// <summary>Cuts off the end that nobody hears.</summary>
    static Func<Wave, Wave> Trim(Stereo sound)
    {
        var silence = Silence * MathF.Max(sound.Left.Samples.Max(MathF.Abs), sound.Right.Samples.Max(MathF.Abs));
        var end = 1 + Math.Max(
            Array.FindLastIndex(sound.Left.Samples, sample => MathF.Abs(sample) > silence),
            Array.FindLastIndex(sound.Right.Samples, sample => MathF.Abs(sample) > silence));
        return side => new Wave(side.Samples[..end]);
    }

    static void Turn(float[] left, float[] right, float decibels)
    {
        var volume = MathF.Pow(10, decibels / 20);
        for (var i = 0; i < left.Length; i++)
            (left[i], right[i]) = (left[i] * volume, right[i] * volume);
    }

    /// <summary>Rounds what is loud, as tape does.</summary>
    static float Warm(float sample) => MathF.Tanh(sample * 1.1f) / 1.1f;

    /// <summary>Turns down around every peak, softly and before it comes.</summary>
    static void Limit(float[] left, float[] right, bool loops)
    {
        var steps = (left.Length + Step - 1) / Step;
        var needed = new float[steps];
        for (var step = 0; step < steps; step++)
        {
            var peak = 0f;
            for (var i = step * Step; i < Math.Min(left.Length, (step + 1) * Step); i++)
                peak = MathF.Max(peak, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
            needed[step] = MathF.Min(1, Ceiling / (peak + 1e-9f));
        }
        int At(int step) => loops ? (step % steps + steps) % steps : Math.Clamp(step, 0, steps - 1);
        var lowest = Enumerable.Range(0, steps).Select(step =>
            Enumerable.Range(step - 5, 11).Min(near => needed[At(near)])).ToArray();
        var smooth = Enumerable.Range(0, steps).Select(step =>
            Enumerable.Range(step - 4, 9).Average(near => lowest[At(near)])).ToArray();
        for (var i = 0; i < left.Length; i++)
        {
            var place = (i - Step / 2f) / Step;
            var step = (int)MathF.Floor(place);
            var volume = float.Lerp(smooth[At(step)], smooth[At(step + 1)], place - step);
            (left[i], right[i]) = (left[i] * volume, right[i] * volume);
        }
    }
}
