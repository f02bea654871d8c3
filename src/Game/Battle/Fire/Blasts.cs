/*
 * Builds flashes, hits, explosions and smoke out of short-lived pieces. The larger effects, such
 * as Explode and Burst, are put together from Flame, Lump, Spike and Throw, which all add to one
 * pool, while Flash takes its light from a particle system of its own. Smoke that should seem to
 * have begun earlier goes through Add, which moves it on first. Craters are kept apart in a ring
 * of fixed length, and the owner must call ShowCraters again and again for them to be seen.
 */
namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Flashes, hits and explosions. All are lumps that shrink away; only light is soft. What belongs together is spread by the
/// golden angle, because chance leaves holes.
/// </summary>
public sealed class Blasts : Component
{
    /// <summary>
    /// In radians, about 137.5 degrees. Steps of it go to 0, 137.5, 275 and then 52.5 degrees, so
    /// neighbours in number lie far apart and the circle fills without gaps for any count.
    /// </summary>
    const float GoldenAngle = 2.4f;
    const int MostCraters = 16, MostPieces = 1400;

    static readonly Colour earth = Colour.Hex("7A5C3A");

    /// <summary>From the outside to the core, each nearer to the eye.</summary>
    static readonly (int Count, float Wide, float High, float Near, float Size, Colour Colour)[] fires =
    [
        (10, 1.5f, 2.3f, 0, 0.8f, Colour.Hex("D9431A")),
        (10, 1.1f, 1.7f, 0.7f, 0.7f, Colour.Hex("FF7E1E")),
        (8, 0.8f, 1.2f, 1.3f, 0.56f, Colour.Hex("FFB52E")),
        (6, 0.42f, 0.8f, 1.9f, 0.46f, Colour.Hex("FFF0B4")),
    ];

    readonly FireShapes shapes = Game.Current.GetOrCreate<FireShapes>();
    /// <summary>
    /// With a rate of 0 nothing comes by itself; Flash asks for each light.
    /// </summary>
    readonly Particles lights = new()
    {
        Most = 160, Rate = 0, Glows = true, Growth = 0.7f, Speed = (0, 0), Colours = [Colour.White, Colour.Black],
    };
    readonly (Vector3 Place, float Size)[] craters = new (Vector3, float)[MostCraters];
    readonly Random random = new();
    /// <summary>
    /// Not readonly, because Clear puts a new pool in its place.
    /// </summary>
    Pieces pieces = new(MostPieces);
    /// <summary>
    /// Counts the craters since the last Clear, also those overwritten since, so it can exceed
    /// MostCraters.
    /// </summary>
    int craterCount;

    public Blasts() => Children = [pieces, lights];

    internal FireShapes Shapes => shapes;

    /// <summary>Towards the eye from anywhere on the field.</summary>
    internal static Vector3 Near => Camera.Main is { } camera ? -Vector3.Transform(Vector3.UnitZ, camera.Object.Rotation) : Vector3.UnitY;

    public void Place(Mesh mesh, Material material, in Matrix4x4 world, Colour tint) => pieces.Place(mesh, material, world, tint);

    /// <summary>A soft light for a moment.</summary>
    public void Flash(Vector3 at, float size, Colour colour, float time)
    {
        // A new particle is expected at the old length. If the length hasn't grown, there was no
        // room for another and the flash is left out; writing to that index would be out of range.
        var before = lights.Live.Length;
        lights.Emit(1);
        if (lights.Live.Length == before)
            return;
        ref var light = ref lights.Live[before];
        (light.Position, light.Velocity, light.Size, light.Life, light.Colour) = (at, Vector3.Zero, size, time, colour);
    }

    /// <summary>
    /// A delay is a negative age: with 0.04 the lump first has to live through 0.04 seconds before
    /// it reaches age 0.
    /// </summary>
    public void Lump(Vector3 at, float size, Colour first, Colour last, float life, Vector3 speed, float growth = 1.4f,
        float delay = 0) =>
        pieces.Add(new()
        {
            Mesh = Any(shapes.Lumps), Material = shapes.Matter, Position = at, Velocity = speed, Turn = Around(), Age = -delay,
            Life = life, Size = new(size), Growth = growth, Drag = 1.2f, First = first, Last = last, Shrinks = 0.5f,
        });

    public void Flame(Vector3 at, float size, Colour colour, float life, Vector3 speed = default) => pieces.Add(new()
    {
        Mesh = Any(shapes.Lumps), Material = shapes.Light, Position = at, Velocity = speed, Turn = Around(), Life = life,
        Size = new(size), Growth = 1.25f, First = colour, Last = Colour.Mix(colour, fires[0].Colour, 0.5f), Shrinks = 0.7f,
    });

    /// <summary>The light of a shot on what is around it, and its smoke, which drifts off to one side.</summary>
    public void Muzzle(Vector3 at, Vector3 way, float size, bool smokes)
    {
        Flash(at + way * 0.5f * size, 4.4f * size, Colour.Hex("FFB050"), 0.14f);
        if (!smokes)
            return;
        // Lies level and square to the way: z gives x. The way must be a unit vector and not point
        // straight up or down, where the cross product would be zero.
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
        var smoke = Colour.Hex("B8AC98");
        for (var i = 0; i < 3; i++)
        {
            // Each puff sits further aside and higher than the last, is smaller and comes later:
            // sizes 0.34, 0.27 and 0.2 at delays of 0, 0.04 and 0.08.
            var puff = at + (way * 0.2f + side * (0.25f + 0.28f * i) + Vector3.UnitY * (0.4f + 0.35f * i)) * size;
            Lump(puff, (0.34f - 0.07f * i) * size, smoke, Colour.Hex("D8CEBC"), Between(0.6f, 0.9f),
                (side * 0.7f + Vector3.UnitY) * size, delay: 0.04f * i);
        }
    }

    /// <summary>A bullet strikes: sparks, and a puff of dust.</summary>
    public void Spark(Vector3 at, float size)
    {
        Flash(at, 1.8f * size, Colour.Hex("FFD890"), 0.12f);
        Flame(at, 0.22f * size, fires[3].Colour, 0.1f);
        for (var i = 0; i < 3; i++)
            Throw(at, 0.1f * size, Between(3, 6), fires[2].Colour, 0.4f, shapes.Light);
        Lump(at, 0.22f * size, Colour.Hex("CDB68C"), Colour.Hex("D9C8A8"), 0.5f, new(0, 0.8f, 0), 1.8f);
    }

    /// <summary>A shell bursts: earth in the air, little fire.</summary>
    public void Burst(Vector3 at, float size)
    {
        Jets(at, 9, size, steep: true);
        // The index runs 1, 2, 3, 1, 2, which leaves out the dark outermost fire. Near moves the
        // flames towards the eye, out of the earth that Jets throws up.
        for (var i = 0; i < 5; i++)
            Flame(at + new Vector3(Between(-0.5f, 0.5f), Between(0.2f, 0.8f), 0) * size + Near * 0.6f * size,
                Between(0.35f, 0.6f) * size, fires[i % 3 + 1].Colour, Between(0.16f, 0.3f));
        Skirt(at, 9, size * 0.7f);
        Flash(at + Near * size, 5.5f * size, Colour.Hex("FFA040"), 0.25f);
        // A column from 0.5 up to 2.3, each lump wider and 0.03 seconds later than the one below,
        // so the smoke seems to climb.
        for (var i = 0; i < 5; i++)
            Lump(at + new Vector3(0, 0.5f + i * 0.45f, 0) * size, (0.3f + 0.08f * i) * size, Colour.Hex("5E4C3C"),
                Colour.Hex("A89C8C"), Between(0.8f, 1.3f), new(0.3f, 1.6f * size, 0.2f), 1.5f, i * 0.03f);
    }

    /// <summary>Earth thrown up, a ball of fire in it, smoke that rolls up, a skirt of dust, a hole that stays.</summary>
    public void Explode(Vector3 at, float size)
    {
        Jets(at, 13, size, steep: false);
        foreach (var fire in fires)
        {
            for (var i = 0; i < fire.Count; i++)
            {
                // Adding High starts each layer at another angle, so the layers don't line up.
                var (sin, cos) = MathF.SinCos(i * GoldenAngle + fire.High);
                // The root spreads the flames evenly over the disc instead of crowding them in the
                // middle: of 10, the first lies at 0.22 of the width and the last at 0.97.
                var away = MathF.Sqrt((i + 0.5f) / fire.Count) * fire.Wide;
                // The hotter a layer, the further Near brings it to the eye; otherwise the wide
                // outer flames would hide the core. The depth is halved.
                var place = new Vector3(cos * away, 0.3f + fire.High * (0.5f + 0.5f * sin), sin * away * 0.5f) + Near * fire.Near;
                // The place serves as speed too, so the ball swells from its middle.
                Flame(at + place * size, fire.Size * Between(0.7f, 1) * size, fire.Colour, Between(0.28f, 0.5f),
                    place * size * 0.9f);
            }
        }
        const int smokes = 20;
        for (var i = 0; i < smokes; i++)
        {
            // A stem, then a head that rolls outwards.
            var share = i / (float)smokes;
            // Gives the mushroom its outline: 0.45 at the foot, 1.35 at its widest a little above
            // half height, and about 0.86 at the top, where the curve turns inwards again.
            var reach = 0.45f + 0.9f * MathF.Pow(MathF.Sin(MathF.Min(share * 1.25f, 1) * MathF.PI * 0.72f), 3);
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            var place = new Vector3(cos * reach, 0.6f + 2.2f * share, sin * reach * 0.6f + 0.4f);
            var dark = share < 0.3f ? Colour.Hex("6A4230") : Colour.Hex("3B3230");
            Lump(at + place * size, (0.42f + 0.22f * reach) * Between(0.8f, 1.2f) * size, dark,
                Colour.Mix(Colour.Hex("5E5650"), Colour.Hex("9C948C"), share), Between(1.5f, 2.4f),
                new Vector3(cos * reach * 0.8f + 0.3f, 1.2f + 2.4f * share, sin * reach * 0.5f) * size, 1.5f,
                0.05f + share * 0.12f);
        }
        Skirt(at, 14, size);
        // Both lights stand at least 3 sizes towards the eye, in front of the flames, which come
        // no nearer than 1.9 by Near.
        Flash(at + (Vector3.UnitY + Near * 3) * size, 12 * size, Colour.Hex("FF8A30"), 0.45f);
        Flash(at + (Vector3.UnitY * 0.6f + Near * 3.2f) * size, 6 * size, Colour.Hex("FFD890"), 0.3f);
        // The remainder makes the array a ring: the 17th crater takes the slot of the first. Y is
        // set to 0, so a blast in the air leaves its hole on the ground.
        craters[craterCount++ % MostCraters] = (at with { Y = 0 }, Between(0.9f, 1.15f) * size);
    }

    /// <summary>Nothing burns any more, and the ground is whole.</summary>
    public void Clear()
    {
        // This alone takes the craters away, since ShowCraters reads no slot beyond the count.
        // Lights are not touched; they run out by themselves.
        craterCount = 0;
        pieces.Object.Destroy();
        AddChildren(pieces = new Pieces(MostPieces));
    }

    /// <summary>One breath of a fire that goes on burning.</summary>
    /// <param name="age">Seconds ago.</param>
    public void Smoulder(Vector3 at, float size, float age = 0)
    {
        var aside = new Vector3(Between(-0.4f, 0.4f), 0, Between(-0.4f, 0.4f)) * size;
        // Only the smoke is moved on by the age. The flame below starts fresh whatever the age is.
        Add(age, new()
        {
            Mesh = Any(shapes.Lumps), Material = shapes.Matter, Position = at + aside, Velocity = new(1.4f, 0.6f, 0.6f),
            Turn = Around(), Life = Between(3, 4), Size = new(Between(0.42f, 0.6f) * size), Growth = 3, Lift = 3.4f, Drag = 1.1f,
            First = Colour.Hex("2E2926"), Last = Colour.Hex("9C9286"), Shrinks = 0.35f,
        });
        // One flame in three takes the lighter colour.
        Flame(at + aside * 0.8f, Between(0.2f, 0.36f) * size, random.Next(3) == 0 ? fires[2].Colour : fires[1].Colour, 0.4f,
            new(0, 1.2f, 0));
    }

    /// <summary>Fuel that burns on somebody or on the ground: flames, and too little smoke to hide who stands in it.</summary>
    public void Burn(Vector3 at, float size)
    {
        for (var i = 0; i < 3; i++)
        {
            // The three flames start at heights of 0, 0.2 and 0.4 times the size, each at a random
            // spot around the middle.
            var aside = new Vector3(Between(-0.6f, 0.6f), 0.2f * i, Between(-0.6f, 0.6f)) * size;
            Flame(at + aside, Between(0.24f, 0.42f) * size, fires[1 + random.Next(2)].Colour, Between(0.35f, 0.55f), new(0, 1.6f, 0));
        }
        Lump(at + new Vector3(0.1f, 1, 0) * size, 0.2f * size, Colour.Hex("4A423C"), Colour.Hex("9C9286"), 0.9f, new(0.6f, 1.8f, 0.3f), 1.8f);
    }

    /// <summary>One breath of coloured smoke, which rises, widens, and fades as it grows pale.</summary>
    /// <param name="age">Seconds ago.</param>
    public void Signal(Vector3 at, Colour colour, float age = 0) => Add(age, new()
    {
        Mesh = Any(shapes.Lumps), Material = shapes.Haze, Position = at,
        Velocity = new(Between(0.3f, 0.9f), Between(2, 2.6f), Between(0, 0.5f)), Turn = Around(),
        Life = Between(3.2f, 4.2f), Size = new(Between(0.3f, 0.4f)), Growth = 4.6f, Lift = 0.5f, Drag = 0.35f,
        First = colour, Last = Colour.Mix(colour, Colour.White, 0.7f) with { A = 0 }, Shrinks = 0.1f,
    });

    /// <summary>
    /// The way gives both direction and length: (0, 4, 0) with a width of 0.6 makes a spike 4 long.
    /// It has no speed and stays where it is put.
    /// </summary>
    public void Spike(Vector3 at, Vector3 way, float width, Colour colour, float life, bool isLight = false) => pieces.Add(new()
    {
        Mesh = shapes.Spike, Material = isLight ? shapes.Light : shapes.Matter, Position = at, Turn = Upright(way), Life = life,
        Size = new(width, way.Length(), width), First = colour, Last = colour, Shrinks = 0.6f,
    });

    /// <summary>A bullet that one sees fly.</summary>
    /// <param name="delay">Seconds until it leaves.</param>
    public void Tracer(Vector3 from, Vector3 to, Colour colour, float delay)
    {
        const float speed = 32;
        var way = to - from;
        // Life is distance over speed, so the bullet is gone just when it arrives: 16 metres take
        // half a second. From and to must differ, as the way is normalized.
        pieces.Add(new()
        {
            Mesh = shapes.Spike, Material = shapes.Light, Position = from, Velocity = Vector3.Normalize(way) * speed, Turn = Upright(way),
            Age = -delay, Life = way.Length() / speed, Size = new(0.2f, 2.8f, 0.2f), Growth = 1, First = colour, Last = colour, Shrinks = 0.05f,
        });
    }

    /// <summary>Turns what looks along z into a direction, its back up.</summary>
    public static Quaternion Ahead(Vector3 way) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(way.X, way.Z), -MathF.Atan2(way.Y, MathF.Sqrt(way.X * way.X + way.Z * way.Z)), 0);

    /// <summary>Turns what points up into a direction.</summary>
    public static Quaternion Upright(Vector3 way)
    {
        way = Vector3.Normalize(way);
        var axis = Vector3.Cross(Vector3.UnitY, way);
        // Straight up or down the axis vanishes and can't be normalized: up needs no turn, down a
        // half turn about x. Otherwise the angle is the arc cosine of Y, a quarter turn for a
        // level way. The clamp catches rounding just past 1, for which Acos gives NaN.
        return axis.LengthSquared() < 1e-6f
            ? way.Y > 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI)
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(way.Y, -1, 1)));
    }

    /// <summary>Shows the holes that are left.</summary>
    public void ShowCraters()
    {
        // Until the ring is full only the slots in use are shown, then all 16.
        for (var i = 0; i < Math.Min(craterCount, MostCraters); i++)
        {
            // Only width and depth grow with the size; the height of the mesh stays the same.
            var world = Matrix4x4.CreateScale(craters[i].Size, 1, craters[i].Size);
            world.Translation = craters[i].Place;
            pieces.Place(shapes.Crater, shapes.Matter, world, Colour.Hex("A08660"));
        }
    }

    /// <summary>Adds what began a while ago, where it has got to.</summary>
    void Add(float age, Piece piece)
    {
        const float step = 0.1f;
        // Goes in whole steps and drops the rest: an age of 0.25 makes two steps and leaves the
        // piece at 0.2. An age of 0 adds it unchanged. Speed changes before place in each step.
        for (; piece.Age + step <= age; piece.Age += step)
        {
            piece.Velocity = (piece.Velocity + new Vector3(0, piece.Lift * step, 0)) * (1 - piece.Drag * step);
            piece.Position += piece.Velocity * step;
        }
        pieces.Add(piece);
    }

    void Jets(Vector3 at, int count, float size, bool steep)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            // Steep jets open from 0.1 at the first to below 0.7 at the last, in order. The others
            // lean by chance, 0.55 to 1.25, and so fly much flatter.
            var lean = steep ? 0.1f + 0.6f * MathF.Sqrt(i / (float)count) : Between(0.55f, 1.25f);
            var way = Vector3.Normalize(new Vector3(cos * lean, Between(0.75f, 1), sin * lean));
            var length = Between(2.4f, 4) * size;
            Spike(at, way * length, 0.6f * size, earth, Between(0.4f, 0.6f));
            // A clod leaves from halfway along each spike and goes on in its direction. Its speed
            // grows with the root of the size: four times the size throws twice as fast.
            Throw(at + way * length * 0.5f, Between(0.16f, 0.34f) * size, Between(6, 11) * MathF.Sqrt(size),
                Colour.Hex("4E3B28"), Between(0.9f, 1.4f), shapes.Matter, way);
        }
    }

    void Skirt(Vector3 at, int count, float size)
    {
        for (var i = 0; i < count; i++)
        {
            // Here the whole circle is shared out evenly, since a ring has no inside to fill: 9
            // lumps stand 40 degrees apart.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var away = new Vector3(cos, 0.05f, sin);
            Lump(at + away * 1.3f * size, Between(0.4f, 0.62f) * size, Colour.Hex("C9AE82"), Colour.Hex("DCC8A2"),
                Between(0.7f, 1.1f), away * 3.4f * size, 1.3f);
        }
    }

    /// <summary>
    /// Without a way the clod flies off in a random direction, but upwards at first, as Y is at
    /// least 0.5. The negative Lift then pulls it down.
    /// </summary>
    void Throw(Vector3 at, float size, float speed, Colour colour, float life, Material material, Vector3? way = null) =>
        pieces.Add(new()
    {
        Mesh = shapes.Clod, Material = material, Position = at, Turn = Around(), Spin = Between(-9, 9), Life = life,
        Velocity = (way ?? new Vector3(Between(-1, 1), Between(0.5f, 1.2f), Between(-1, 1))) * speed, Lift = -18,
            Size = new(size),
        First = colour, Last = colour, Shrinks = 0.2f,
    });

    Mesh Any(Mesh[] meshes) => meshes[random.Next(meshes.Length)];

    /// <summary>
    /// Faces anywhere but tilts by no more than half a radian, so that repeated meshes don't look
    /// alike.
    /// </summary>
    Quaternion Around() => Quaternion.CreateFromYawPitchRoll(Between(0, MathF.Tau), Between(-0.5f, 0.5f), 0);

    /// <summary>
    /// NextSingle stays below 1, so the result starts at the first bound and runs up towards the
    /// second.
    /// </summary>
    float Between(float least, float most) => least + (most - least) * random.NextSingle();
}
