namespace Miravoll.Utility;

/// <summary>
/// A seeded source of random numbers that gives the same sequence for a seed on every machine and in every version of the
/// platform. It belongs to one owner; whoever shares it must keep the order of draws.
/// </summary>
public sealed class QVRandom
{
    const int Largest = int.MaxValue;
    const int TableSize = 56;

    // Entry 0 is unused.
    readonly int[] table = new int[TableSize];
    int next;
    int nextLagged = 21;

    public QVRandom(int seed = 0)
    {
        var value = 161_803_398 - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        table[55] = value;
        var following = 1;
        for (var i = 1; i < 55; i++)
        {
            var place = 21 * i % 55;
            table[place] = following;
            following = value - following;
            if (following < 0)
                following += Largest;
            value = table[place];
        }
        for (var round = 0; round < 4; round++)
        {
            for (var i = 1; i < TableSize; i++)
            {
                table[i] -= table[1 + (i + 30) % 55];
                if (table[i] < 0)
                    table[i] += Largest;
            }
        }
    }

    /// <summary>The next number from 0 to 1. The largest ones round to exactly 1.</summary>
    public float Value => (float)Sample();

    public float Range(float min, float max) => (max - min) * (float)Sample() + min;

    /// <summary>The next whole number from <paramref name="min"/> up to, but not including, <paramref name="max"/>.</summary>
    public int Range(int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        var width = (long)max - min;
        return width <= Largest ? (int)(Sample() * width) + min : (int)((long)(WideSample() * width) + min);
    }

    double Sample() => Draw() * (1.0 / Largest);

    double WideSample()
    {
        var draw = Draw();
        if (Draw() % 2 == 0)
            draw = -draw;
        return (draw + 2_147_483_646.0) / 4_294_967_293.0;
    }

    int Draw()
    {
        if (++next >= TableSize)
            next = 1;
        if (++nextLagged >= TableSize)
            nextLagged = 1;
        var draw = table[next] - table[nextLagged];
        if (draw == Largest)
            draw--;
        if (draw < 0)
            draw += Largest;
        return table[next] = draw;
    }
}
