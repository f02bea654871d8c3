namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>One live particle. Whoever reads <see cref="Particles.Live"/> may also write it.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;
    public Colour Colour;

    /// <summary>Moves them on, and closes the gaps of those whose life is over.</summary>
    /// <param name="pull">Added to their speed each second.</param>
    /// <param name="drag">The share of speed lost in a second.</param>
    /// <returns>How many are left.</returns>
    internal static int Step(Span<Particle> live, float delta, Vector3 pull, float drag)
    {
        var (count, keep) = (live.Length, MathF.Max(0, 1 - drag * delta));
        for (var i = 0; i < count;)
        {
            ref var each = ref live[i];
            each.Age += delta;
            if (each.Age >= each.Life)
            {
                each = live[--count];
                continue;
            }
            each.Velocity = (each.Velocity + pull * delta) * keep;
            each.Position += each.Velocity * delta;
            each.Turn += each.Spin * delta;
            i++;
        }
        return count;
    }
}

/// <summary>From where particles set out, and in which direction.</summary>
public enum EmitterShape
{
    /// <summary>A point, upwards within <see cref="Particles.Spread"/> degrees.</summary>
    Cone,

    /// <summary>A ball, outwards.</summary>
    Ball,

    /// <summary>A box, upwards.</summary>
    Box,
}

/// <summary>Smoke, dust, sparks, splashes: many small pictures that face the camera and follow a few simple rules.</summary>
public sealed class Particles : Component
{
    static readonly Colour[] plain = [Colour.White];

    readonly Random random = new();
    Particle[] particles = [];
    Sheet? sheet;
    int count;
    float owed;
    float age;

    public int Most { get; init; } = 64;

    /// <summary>New ones in a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>New ones at once, when it starts.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds for which new ones come; 0 is without end.</summary>
    public float Duration { get; init; }

    public EmitterShape Shape { get; init; }

    public Vector3 Extent { get; init; } = new(0.1f);

    public float Spread { get; init; } = 15;

    public (float Least, float Most) Life { get; init; } = (1, 2);

    public (float Least, float Most) Speed { get; init; } = (1, 2);

    public (float Least, float Most) Size { get; init; } = (0.2f, 0.4f);

    /// <summary>Times its first size at the end of its life.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Added to the speed each second: gravity, or wind and warmth that lift smoke.</summary>
    public Vector3 Pull { get; init; }

    /// <summary>The share of speed lost in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Its colours from the first to the last moment, evenly spaced.</summary>
    public IReadOnlyList<Colour> Colours { get; init; } = plain;

    public bool Glows { get; init; }

    /// <summary>Moves along with its object; else what has set out stays in the world.</summary>
    public bool IsLocal { get; init; }

    public bool IsEmitting { get; set; } = true;

    /// <summary>True until the last one is gone and no more will come.</summary>
    public bool IsAlight => count > 0 || IsEmitting && (Duration <= 0 || age < Duration);

    public Span<Particle> Live => particles.AsSpan(0, count);

    public void Emit(int number)
    {
        if (particles.Length == 0)
            particles = new Particle[Most];
        for (; number > 0 && count < particles.Length; number--)
            particles[count++] = Make();
    }

    protected internal override void Activated() => Game.Current.GetOrCreate<ParticleStage>().Add(this);

    protected internal override void Deactivated() => Game.Current.GetOrCreate<ParticleStage>().Remove(this);

    protected internal override void Started() => Emit(Burst);

    internal void Step(float delta)
    {
        age += delta;
        if (IsEmitting && (Duration <= 0 || age < Duration))
        {
            owed += Rate * delta;
            Emit((int)owed);
            owed -= (int)owed;
        }
        count = Particle.Step(Live, delta, Pull, Drag);
    }

    internal void Draw(Picture picture, Vector3 right, Vector3 up, Material material)
    {
        if (count == 0)
            return;
        sheet ??= new Sheet(Most);
        for (var i = 0; i < count; i++)
        {
            ref var each = ref particles[i];
            var share = each.Age / each.Life;
            var half = each.Size * (1 + (Growth - 1) * share) / 2;
            var center = IsLocal ? Vector3.Transform(each.Position, Object.World) : each.Position;
            var (sin, cos) = MathF.SinCos(each.Turn);
            sheet.Set(i, center, (right * cos + up * sin) * half, (up * cos - right * sin) * half, Tone(share, each.Colour));
        }
        picture.LooseMeshes.Add(new LooseMesh(sheet.Vertices, sheet.Triangles, count * 2, material, Object.Layer));
    }

    Colour Tone(float share, Colour own)
    {
        var place = share * (Colours.Count - 1);
        var first = (int)place;
        var tone = first + 1 < Colours.Count ? Colour.Mix(Colours[first], Colours[first + 1], place - first) : Colours[^1];
        return own == Colour.White
            ? tone
            : new Colour(
                (byte)(tone.R * own.R / 255),
                (byte)(tone.G * own.G / 255),
                (byte)(tone.B * own.B / 255),
                (byte)(tone.A * own.A / 255));
    }

    Particle Make()
    {
        var direction = Shape == EmitterShape.Ball ? InBall() : Vector3.UnitY;
        var start = Shape switch
        {
            EmitterShape.Ball => direction * Extent,
            EmitterShape.Box => new Vector3(Between((-1, 1)), Between((-1, 1)), Between((-1, 1))) * Extent,
            _ => Vector3.Zero,
        };
        if (Shape == EmitterShape.Cone)
        {
            var (lean, around) = (Between((0, Spread)) * MathF.PI / 180, Between((0, MathF.Tau)));
            direction = new(MathF.Sin(lean) * MathF.Cos(around), MathF.Cos(lean), MathF.Sin(lean) * MathF.Sin(around));
        }
        if (!IsLocal)
        {
            start = Vector3.Transform(start, Object.World);
            direction = Vector3.Normalize(Vector3.TransformNormal(direction, Object.World));
        }
        return new Particle
        {
            Position = start,
            Velocity = direction * Between(Speed),
            Life = Between(Life),
            Size = Between(Size),
            Turn = Between((0, MathF.Tau)),
            Spin = Between((-0.6f, 0.6f)),
            Colour = Colour.White,
        };
    }

    Vector3 InBall()
    {
        Vector3 point;
        do
            point = new(Between((-1, 1)), Between((-1, 1)), Between((-1, 1)));
        while (point.LengthSquared() is > 1 or < 0.0001f);
        return Vector3.Normalize(point);
    }

    float Between((float Least, float Most) range) => range.Least + (range.Most - range.Least) * random.NextSingle();

    /// <summary>Room for a rectangle each, kept from frame to frame.</summary>
    sealed class Sheet
    {
        public Sheet(int most)
        {
            Vertices = new LooseVertex[most * 4];
            Triangles = new int[most * 6];
            for (var i = 0; i < most; i++)
            {
                ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
                for (var corner = 0; corner < 6; corner++)
                    Triangles[i * 6 + corner] = i * 4 + corners[corner];
            }
        }

        public LooseVertex[] Vertices { get; }

        public int[] Triangles { get; }

        public void Set(int index, Vector3 center, Vector3 right, Vector3 up, Colour colour)
        {
            var vertices = Vertices.AsSpan(index * 4, 4);
            vertices[0] = new LooseVertex(center - right - up, new(0, 1), colour);
            vertices[1] = new LooseVertex(center - right + up, new(0, 0), colour);
            vertices[2] = new LooseVertex(center + right + up, new(1, 0), colour);
            vertices[3] = new LooseVertex(center + right - up, new(1, 1), colour);
        }
    }
}

/// <summary>Steps and draws all particles of a game.</summary>
sealed class ParticleStage
{
    const int DotSize = 64;

    readonly StepList<Particles> members = new();
    readonly Stage stage = Stage.Current;
    readonly Material smoke;
    readonly Material glow;
    Vector3 right = Vector3.UnitX;
    Vector3 up = Vector3.UnitY;

    public ParticleStage()
    {
        var dot = SoftDot();
        smoke = new Material(Shading.Unlit) { Texture = dot, Transparent = true, CastsShadow = false, TwoSided = true };
        glow = new Material(Shading.Glow) { Texture = dot, Transparent = true, CastsShadow = false, TwoSided = true };
        stage.OnEach(Phase.Particles, Step);
        stage.OnEach(Phase.Drawing, Draw);
    }

    public void Add(Particles particles) => members.Add(particles);

    public void Remove(Particles particles) => members.Remove(particles);

    void Step()
    {
        foreach (var particles in members)
            particles.Step(stage.Time.Delta);
    }

    void Draw()
    {
        // They turn towards the eye that fills the window.
        if (stage.Scenery.MainCamera is { } camera)
        {
            var look = camera.Look;
            right = new(look.M11, look.M21, look.M31);
            up = new(look.M12, look.M22, look.M32);
        }
        foreach (var particles in members)
            particles.Draw(stage.Picture, right, up, particles.Glows ? glow : smoke);
    }

    static Texture SoftDot()
    {
        var dot = new Texture(DotSize, DotSize);
        for (var i = 0; i < DotSize * DotSize; i++)
        {
            var place = new Vector2(i % DotSize, i / DotSize) - new Vector2((DotSize - 1) / 2f);
            var level = Math.Clamp(1 - place.Length() / (DotSize / 2f), 0, 1);
            dot.Pixels.AsSpan(i * 4, 4).Fill((byte)(255 * level * level * (3 - 2 * level)));
        }
        dot.MarkChanged();
        return dot;
    }
}
