namespace Kelvarn.Content.Sounds;

/// <summary>A large quiet room around the music.</summary>
static class Hall
{
    const float Share = 0.3f;

    /// <summary>Echoes run round the piece once before they are heard, so that the beginning has those of the end.</summary>
    public static void Fill(float[] left, float[] right) => Parallel.Invoke(
        () => Fill(left, [1617, 1693, 1781, 1867, 1949, 2027]),
        () => Fill(right, [1637, 1709, 1801, 1889, 1973, 2053]));

    static void Fill(float[] sound, int[] ways)
    {
        var echoes = ways.Select(way => new float[way]).ToArray();
        var dull = new float[ways.Length];
        var (first, second) = (new float[353], new float[127]);
        var rounds = new[] { sound.Length - Score.Rate * 3, 0 };
        foreach (var start in rounds)
        {
            for (var i = start; i < sound.Length; i++)
            {
                var sum = 0f;
                for (var j = 0; j < ways.Length; j++)
                {
                    ref var echo = ref echoes[j][(i - start) % ways[j]];
                    sum += echo;
                    dull[j] += (echo - dull[j]) * 0.45f;
                    echo = sound[i] + dull[j] * 0.84f;
                }
                var spread = Spread(second, i - start, Spread(first, i - start, sum / ways.Length));
                if (start == 0)
                    sound[i] = sound[i] * (1 - Share) + spread * Share;
            }
        }
    }

    static float Spread(float[] line, int time, float input)
    {
        ref var held = ref line[time % line.Length];
        var output = held - input * 0.5f;
        held = input + output * 0.5f;
        return output;
    }
}
