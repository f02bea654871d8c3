namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What an alliance looks like: its people under its sign, and pictures of what they do for each other.</summary>
static class AlliancePictures
{
    static readonly Colour blue = Colour.Hex("2463BE"), gold = Colour.Hex("F0B23A"), wash = Colour.Hex("2F7BE6");

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        ("Pictures/alliance_parade", Parade),
        ("Pictures/alliance_emblem", () => new ModelPicture([Thing(Emblem.Build(blue))]) { FloatsInAir = true }
            .Draw(720, 480, turned: 0, raised: 8, ground: false)),
        ("Pictures/alliance_gifts", () => Still(20, 24, [Thing(Gifts())])),
        ("Pictures/alliance_help", () => Still(20, 22,
        [
            Thing(Works()), Person("worker", 1.35f, -1.7f, 196, 1.75f), Person("pilot", -1.35f, -1.7f, 164, 1.75f),
        ])),
        ("Pictures/alliance_members", () => Still(20, 12,
        [
            Person("soldier", -0.85f, 0.3f, 190), Person("officer", 0, 0, 200, 1.08f), Person("soldier_medic", 0.85f, 0.3f, 210),
        ])),
    ];

    static byte[] Still(float turned, float raised, IEnumerable<Placed> things) =>
        new ModelPicture(things).Draw(600, 420, turned: turned, raised: raised, ground: false);

    static byte[] Parade()
    {
        var noon = new Surroundings
        {
            SunDirection = Vector3.Normalize(new(0.62f, 0.62f, -0.55f)),
            SunColour = new Vector3(1, 0.86f, 0.62f) * 1.75f,
        };
        var eye = new Vector3(-1.2f, 6.6f, -31);
        return new ModelPicture([Thing(Ground() + Yard()), .. People()], noon)
            .Draw(1280, 1200, eye, Vector3.Normalize(new Vector3(0, 3.5f, 0) - eye), 3.49f);
    }

    static IEnumerable<Placed> People()
    {
        string[] kinds =
            ["soldier", "soldier_rocket", "officer", "soldier_medic", "worker", "soldier_radio", "pilot", "soldier_gunner"];
        yield return Person("officer", 0, -2.9f, 184, 1.45f, 0.5f);
        yield return Person("tank", -8.2f, -1.5f, 152, 1.05f);
        yield return Person("rocket_launcher", 8.6f, -1.2f, 208, 1.05f);
        yield return Person("jeep", 12, 4.5f, 214, 1.1f);
        yield return Person("carrier", -12.4f, 4.5f, 150, 1.05f);
        // Two rows that open to the leader.
        for (var i = 0; i < 16; i++)
        {
            var (row, place) = (i / 8, i % 8);
            var side = place % 2 == 0 ? 1 : -1;
            var away = 1.8f + place / 2 * 1.3f + row * 0.65f;
            var deep = -6.2f + row * 1.9f + place / 2 * 0.35f;
            yield return Person(kinds[(i * 5 + row) % kinds.Length], side * away, deep, 180 + side * (6 + away * 4), 1.34f);
        }
    }

    static Solid Yard()
    {
        var stone = Concrete.Light(0.2f);
        var yard = Box(9.6f, 0.5f, 6.2f, stone.Dark(0.16f), 0.08f)
            + Box(7.8f, 0.5f, 4.6f, stone.Dark(0.08f), 0.08f).At(0, 0.5f, 0)
            + Box(5.6f, 1.5f, 2.9f, stone, 0.12f, 0.9f).At(0, 1, 0)
            + Box(5.5f, 0.34f, 2.9f, stone.Light(0.2f), 0.08f).At(0, 2.4f, 0)
            + Emblem.Build(blue).Scale(2.35f).At(0, 5.85f, 0)
            + (Banner().At(7.2f, 0, 3.5f) + Banner().At(11, 0, 8.5f)).Both()
            + Finished.Model("barracks_9").Scale(0.9f).Turn(y: 160).At(-14, 0, 17)
            + Finished.Model("embassy_12").Scale(0.95f).Turn(y: 200).At(14, 0, 18);
        for (var i = 0; i < 48; i++)
        {
            yard += Finished.Model((i * 7 % 4) switch { 0 => "pine_1", 1 => "tree_1", 2 => "pine_2", _ => "pine_1" })
                .Scale(1.5f + i % 4 * 0.2f).Turn(y: i * 50)
                .At(-25 + i * 1.06f + Noise.At(i, 3), 0.4f, 27 + Noise.At(i, 8) * 3 + i % 3 * 3);
        }
        return yard;
    }

    /// <summary>Blue cloth with a star, which ends in a point.</summary>
    static Solid Banner()
    {
        const float high = 11.2f, step = 0.62f;
        const int steps = 9;
        var cloth = new List<Face>();
        for (var i = 0; i < steps; i++)
        {
            var (top, foot) = (high - 0.5f - i * step, high - 0.5f - (i + 1) * step);
            var colour = i == 0 ? gold : blue.Tone(Bend(i + 1) > Bend(i) ? 0.08f : -0.06f);
            Vector3 upperLeft = new(-1.25f, top, Bend(i)), upperRight = new(1.25f, top, Bend(i));
            if (i < steps - 1)
                cloth.Add(new([upperLeft, upperRight, new(1.25f, foot, Bend(i + 1)), new(-1.25f, foot, Bend(i + 1))], colour));
            else
                cloth.Add(new([upperLeft, upperRight, new(0, foot, Bend(i + 1))], colour));
        }
        var pole = DarkSteel.Light(0.15f);
        return new Solid(cloth) + Emblem.Star(0.72f, 0.1f).At(0, high - 3.1f, -0.16f)
            + (Cylinder(0.13f, high, pole, 8) + Beam(new(-1.5f, high - 0.42f, 0), new(1.5f, high - 0.42f, 0), 0.16f, pole)
                + Ball(0.26f, gold, 8, 6).At(0, high, 0)).At(0, 0, 0.3f);

        static float Bend(int i) => MathF.Sin(i * 0.9f) * 0.16f * i / steps;
    }

    static Solid Ground()
    {
        const float cell = 1.5f;
        var ground = new List<Face>();
        for (var x = -27f; x < 27; x += cell)
        {
            for (var z = -16f; z < 42; z += cell)
            {
                var worn = Math.Clamp(1.2f - MathF.Abs(x) / 9, 0, 1) * Math.Clamp((16 - z) / 5, 0, 1);
                var colour = Colour.Mix(Colour.Mix(Grass, Ally, 0.2f), Sand.Light(0.1f), 0.25f + 0.7f * worn)
                    .Tone(Noise.At((int)(x * 3), (int)(z * 3)) * 0.05f);
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + cell), Corner(x + cell, z + cell), Corner(x + cell, z));
                ground.Add(new([a, b, c], colour));
                ground.Add(new([a, c, d], colour.Tone(0.02f)));
            }
        }
        return new Solid(ground);

        static Vector3 Corner(float x, float z) =>
            new(x, Noise.At((int)(x * 9), (int)(z * 9)) * 0.04f - 0.04f + MathF.Max(0, z - 20) * 0.06f, z);
    }

    static Solid Gifts() =>
        Parcel(2, 1.6f, Colour.Hex("2A6BC8"), gold).Turn(y: 14)
        + Parcel(1.3f, 1.1f, Colour.Hex("E4E0D4"), wash).Turn(y: -20).At(-1.75f, 0, 0.75f)
        + Parcel(0.95f, 0.8f, gold, Colour.Hex("F6F0E2")).Turn(y: 30).At(1.5f, 0, 0.95f);

    /// <summary>A box with its lid, a ribbon around both and a bow on top.</summary>
    static Solid Parcel(float wide, float high, Colour paper, Colour ribbon)
    {
        var lid = 0.24f * high;
        var loop = Ball(0.2f * wide, ribbon.Light(0.12f), 9, 7).At(0, -0.2f * wide, 0).Scale(1.25f, 0.78f, 0.62f).Turn(z: 24)
            .At(0.24f * wide, high + 0.17f * wide, 0);
        return Box(wide, high - lid, wide, paper, 0.06f)
            + Box(wide * 1.08f, lid, wide * 1.08f, paper.Light(0.14f), 0.06f).At(0, high - lid, 0)
            + Box(wide * 0.2f, high + 0.03f, wide * 1.1f, ribbon, 0.01f)
            + Box(wide * 1.1f, high + 0.025f, wide * 0.2f, ribbon, 0.01f)
            + loop.Both() + Ball(0.1f * wide, ribbon.Dark(0.12f), 8, 6).At(0, high + 0.02f * wide, 0);
    }

    internal static Sketch WallSite() => new(new Part("site").Add(Works()));

    /// <summary>A wall that grows, and the beam that two carry to it.</summary>
    static Solid Works()
    {
        var works = Box(5.2f, 0.16f, 3.2f, Concrete, 0.05f).At(0, -0.16f, -0.75f);
        for (var row = 0; row < 8; row++)
        {
            for (var i = 0; i < 8 - MathF.Max(0, row - 2) * 1.1f; i++)
            {
                works += Box(0.62f, 0.32f, 0.5f, Colour.Hex("C0714E").Tone(Noise.At(i, row) * 0.18f), 0.04f)
                    .At(-2.45f + i * 0.66f + row % 2 * 0.33f, row * 0.33f, 0.6f);
            }
        }
        return works
            + Beam(new(2.5f, 0, 1.2f), new(2.5f, 3.1f, 1.2f), 0.2f, Signal)
            + Beam(new(0.2f, 0, 1.2f), new(0.2f, 3.1f, 1.2f), 0.2f, Signal)
            + Beam(new(0, 2.7f, 1.2f), new(2.7f, 2.7f, 1.2f), 0.16f, Signal)
            + Beam(new(0.2f, 1.9f, 1.2f), new(2.5f, 2.7f, 1.2f), 0.12f, Signal.Dark(0.2f))
            + Box(2.9f, 0.12f, 0.9f, Wood.Light(0.2f), 0.02f).At(1.35f, 2.75f, 1.2f)
            + Box(4.2f, 0.26f, 0.3f, Steel.Light(0.2f), 0.03f).Turn(z: 3).At(0, 1.72f, -2.15f);
    }

    static Placed Thing(Solid solid) => Read(new Sketch(new Part("body").Add(solid)), Matrix4x4.Identity);

    static Placed Person(string recipe, float x, float z, float turned, float size = 1, float up = 0) => Read(
        Recipes.All[recipe](),
        Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(float.DegreesToRadians(turned))
            * Matrix4x4.CreateTranslation(x, up, z))
        with { Wash = 0.35f };

    static Placed Read(Sketch sketch, Matrix4x4 place)
    {
        Daylight.Finish(sketch);
        return new Placed(ModelFile.Read("alliance", ModelWriter.Write(sketch)), place, wash);
    }
}
