namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Folded flakes that fly over the interface: sparks, splinters, confetti. They set out from inside their box and fly on
/// beyond it.
/// </summary>
public sealed class Flakes : Graphic, IUpdated
{
    static readonly Colour[] plain = [Colour.White];

    readonly Random random = new();
    Particle[] flakes = [];
    int count;
    float owed;
    float age;

    public Flakes() => TakesPointer = false;

    public int Most { get; init; } = 64;

    /// <summary>New ones at once, when they begin.</summary>
    public int Burst { get; init; }

    /// <summary>New ones in a second.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds before the first sets out.</summary>
    public float Delay { get; init; }

    /// <summary>Seconds for which new ones come; 0 is without end.</summary>
    public float Duration { get; init; }

    /// <summary>Degrees to both sides of straight up within which they set out.</summary>
    public float Spread { get; init; } = 180;

    public (float Least, float Most) Life { get; init; } = (0.6f, 1.2f);

    public (float Least, float Most) Speed { get; init; } = (200, 500);

    public (float Least, float Most) Pieces { get; init; } = (8, 18);

    /// <summary>Added to the speed each second.</summary>
    public Vector2 Pull { get; init; }

    /// <summary>The share of speed lost in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Each takes one of them.</summary>
    public IReadOnlyList<Colour> Colours { get; init; } = plain;

    public void Update()
    {
        var delta = Math.Min(Stage.Current.Time.RealDelta, 0.1f);
        age += delta;
        var now = age - Delay;
        if (now < 0)
            return;
        if (flakes.Length == 0)
        {
            flakes = new Particle[Most];
            Emit(Burst);
        }
        if (Duration <= 0 || now < Duration)
        {
            owed += Rate * delta;
            Emit((int)owed);
            owed -= (int)owed;
        }
        if (count == 0)
            return;
        count = Particle.Step(flakes.AsSpan(0, count), delta, new(Pull, 0), Drag);
        MarkLook();
    }

    protected internal override void Build(Shape shape)
    {
        foreach (ref readonly var flake in flakes.AsSpan(0, count))
        {
            // They are born and die small, and show their edge as they turn over.
            var share = flake.Age / flake.Life;
            var size = flake.Size * MathF.Min(1, MathF.Min(share * 8, (1 - share) * 2.5f));
            var (sin, cos) = MathF.SinCos(flake.Turn);
            var open = MathF.Cos(flake.Turn * 1.7f);
            var along = new Vector2(-sin, cos) * (size / 2);
            var aside = new Vector2(cos, sin) * (size * 0.38f * open);
            var (light, dark) = (Colour.Mix(flake.Colour, Colour.White, 0.25f), Colour.Mix(flake.Colour, Colour.Black, 0.22f));
            var place = new Vector2(flake.Position.X, flake.Position.Y);
            var (high, low) = (place + along, place - along);
            Atlas.Current.DrawTriangle(shape, low, place - aside, high, open > 0 ? light : dark);
            Atlas.Current.DrawTriangle(shape, high, place + aside, low, open > 0 ? dark : light);
        }
    }

    void Emit(int number)
    {
        var area = Box.Area;
        for (; number > 0 && count < flakes.Length; number--)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Between((-Spread, Spread))));
            flakes[count++] = new Particle
            {
                Position = new(Between((area.Left, area.Right)), Between((area.Bottom, area.Top)), 0),
                Velocity = new Vector3(sin, cos, 0) * Between(Speed),
                Life = Between(Life),
                Size = Between(Pieces),
                Turn = Between((0, MathF.Tau)),
                Spin = Between((-9, 9)),
                Colour = Colours[random.Next(Colours.Count)],
            };
        }
    }

    float Between((float Least, float Most) range) => range.Least + (range.Most - range.Least) * random.NextSingle();
}
