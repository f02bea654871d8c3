namespace Kelvarn.Content.Sounds;

/// <summary>Eight walls that throw sound to one another until it has died.</summary>
/// <param name="Seconds">Until it is a thousandth.</param>
/// <param name="Size">1 is a hall.</param>
/// <param name="Brightness">How much treble a wall gives back, to 1.</param>
sealed record Room(float Seconds, float Size, float Brightness)
{
    public static Room Hall { get; } = new(2.4f, 1, 0.42f);

    /// <summary>Open land with hills: long ways and little treble.</summary>
    public static Room Field { get; } = new(1.6f, 1.7f, 0.25f);

    public static Room Chamber { get; } = new(0.7f, 0.45f, 0.5f);

    static readonly int[] ways = [1547, 1777, 1993, 2221, 2467, 2687, 2939, 3229];

    /// <summary>What comes back of a sound. Of a loop the echoes of the end are in the beginning.</summary>
    public Stereo Answer(Stereo sound, bool loops = false)
    {
        var (left, right) = (sound.Left.Samples, sound.Right.Samples);
        var (toLeft, toRight) = (new float[left.Length], new float[left.Length]);
        var walls = new Walls(this);
        if (loops)
        {
            for (var i = Math.Max(0, left.Length - (int)(Seconds * 1.5f * Wave.Rate)); i < left.Length; i++)
                walls.Next(left[i], right[i]);
        }
        for (var i = 0; i < left.Length; i++)
            (toLeft[i], toRight[i]) = walls.Next(left[i], right[i]);
        return new(new(toLeft), new(toRight));
    }

    sealed class Walls(Room room)
    {
        readonly float[][] lines = [.. ways.Select(way => new float[(int)(way * room.Size)])];
        readonly float[] kept =
            [.. ways.Select(way => MathF.Pow(10, -3 * (int)(way * room.Size) / (room.Seconds * Wave.Rate)))];
        readonly int[] places = new int[ways.Length];
        readonly float[] dull = new float[ways.Length];
        readonly float[] back = new float[ways.Length];
        readonly Spread[] spreads = [new(241), new(557), new(271), new(593)];

        public (float Left, float Right) Next(float left, float right)
        {
            var one = spreads[1].Next(spreads[0].Next(left));
            var other = spreads[3].Next(spreads[2].Next(right));
            var sum = 0f;
            for (var i = 0; i < lines.Length; i++)
            {
                dull[i] += (lines[i][places[i]] - dull[i]) * room.Brightness;
                back[i] = dull[i] * kept[i];
                sum += back[i];
            }
            for (var i = 0; i < lines.Length; i++)
            {
                lines[i][places[i]] = back[i] - sum / 4 + (i % 2 == 0 ? one : other);
                if (++places[i] == lines[i].Length)
                    places[i] = 0;
            }
            return ((back[0] - back[2] + back[4] - back[6]) * 0.3f, (back[1] - back[3] + back[5] - back[7]) * 0.3f);
        }
    }

    /// <summary>Makes many small echoes of one.</summary>
    sealed class Spread(int way)
    {
        readonly float[] line = new float[way];
        int place;

        public float Next(float input)
        {
            var output = line[place] - input * 0.6f;
            line[place] = input + output * 0.6f;
            place = place + 1 == way ? 0 : place + 1;
            return output;
        }
    }
}
