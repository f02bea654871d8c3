/*
 * Builds the scenes in which troops are shown, each as one model. Assets pairs each entry of All
 * with a function that runs Build only when it is called. Build then puts five parts together from
 * the entry's settings: the square, the hall at z 33, guards with banners, plants, and a sky in
 * flat layers at the back. A smaller z is nearer to the player, and the sky's layers rely on that
 * order to cover one another.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The square before the hall of a faction, where its troops are shown, or inside a gate: banners, a guard of honour and a sky of its
/// own. Whoever is shown stands in the middle; the player looks along z.
/// </summary>
/// <param name="Name">The faction's, mostly.</param>
/// <param name="Hall">The building at its end.</param>
/// <param name="Guard">Who stands at its sides.</param>
sealed record Forecourt(string Name, string Hall, string Guard)
{
    Colour Land { get; init; } = Colour.Mix(Grass, Ally, 0.3f);

    Colour Floor { get; init; } = Concrete;

    /// <summary>What grows behind the square.</summary>
    string[] Plants { get; init; } = [];

    /// <summary>What lies along its sides.</summary>
    Solid Border { get; init; } = Solid.Nothing;

    /// <summary>What the hall joins at its sides.</summary>
    Solid Beside { get; init; } = Solid.Nothing;

    /// <summary>How much larger than life the hall is.</summary>
    float Size { get; init; } = 1;

    Colour Haze { get; init; } = Colour.Hex("FFE9C0");

    Colour Sky { get; init; } = Colour.Hex("4E9AD6");

    Colour FarHills { get; init; } = Colour.Hex("8FB0C4");

    Colour NearHills { get; init; } = Colour.Hex("7FA070");

    /// <summary>
    /// Made anew at each read, borders and side walls included: reading Assets already asks for
    /// wall_20, while halls, guards and plants wait for Build.
    /// </summary>
    static IEnumerable<Forecourt> All =>
    [
        new("NewMilitia", "militia_complex_20", "soldier")
        {
            Floor = DarkConcrete.Light(0.1f),
            Plants = ["tree_1", "tree_3", "pine_1"],
            Border = Site.Sandbags(5).Turn(y: 90).Row(4, z: 3.6f),
        },
        new("DuneRaiders", "junkyard_20", "soldier_rocket")
        {
            Land = Sand.Light(0.12f),
            Floor = Sand.Dark(0.12f),
            Plants = ["cactus", "rock_sand", "tree_bare", "palm"],
            Border = Site.Barrel(Rust).Row(7, z: 2.1f),
            Haze = Colour.Hex("FFE0A8"),
            Sky = Colour.Hex("6FA3C4"),
            FarHills = Colour.Hex("C9A27C"),
            NearHills = Colour.Hex("B98B5E"),
        },
        new("Gate", "gate_20", "soldier")
        {
            Floor = DarkConcrete.Light(0.1f),
            Plants = ["tree_1", "pine_1", "tree_3"],
            Border = Site.Crate(1.3f).Row(3, z: 3.4f) + Site.Barrel(Rust).Row(4, z: 2.6f).At(0.9f, 0, 1),
            Beside = Finished.Model("wall_20").Row(7, x: 4).At(18, 0, 0).Both(),
            Size = 1.9f,
        },
        new("ArdentLegion", "legion_hall_20", "soldier")
        {
            Plants = ["tree_1", "pine_1", "pine_2"],
            Border = Box(1.6f, 1.1f, 14, Leaf.Light(0.12f), 0.2f),
        },
    ];

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets => All.Select(court => (
        $"Models/Forecourts/{court.Name}", (Func<byte[]>)(() => ModelWriter.Write(court.Build()))));

    Sketch Build()
    {
        var court = new Part("");
        court.Add(new Part("Square")).Add(
            Box(240, 0.2f, 130, Land, 0).At(0, -0.45f, 40),
            Box(13, 0.2f, 60, Floor.Dark(0.22f), 0).At(0, -0.22f, 6),
            Site.Plates(13, 60, 2.2f, Floor.Dark(0.02f), 0.03f).At(0, 0, 6),
            Box(0.5f, 0.5f, 60, Floor.Light(0.2f), 0.05f).At(6.7f, -0.3f, 6).Both(),
            Border.At(9.2f, -0.3f, 12).Both());
        // Scaled before it is moved, so distances inside grow too: the gate's walls go from 18 to
        // 34.2 at the side, while the hall stays at z 33.
        court.Add(new Part("Hall")).Add((Finished.Model(Hall) + Beside).Scale(Size).At(0, 0, 33));
        court.Add(new Part("Guard")).Add(
            Guards(1), Guards(-1), Banner().Turn(y: 14).At(6.1f, 0, 9) + Banner().Turn(y: 14).At(6.5f, 0, 24),
            Banner().Turn(y: -14).At(-6.1f, 0, 9) + Banner().Turn(y: -14).At(-6.5f, 0, 24));
        court.Add(new Part("Plants")).Add([.. Enumerable.Range(0, 30).Select(i =>
        {
            // i - 14.5 is never 0, so each plant has a side and moves 7 further out. The innermost
            // stand at 1.15 + 7 = 8.15, which keeps the middle free for the hall.
            var x = (i - 14.5f) * 2.3f;
            // Plants needs at least one name, or the remainder divides by zero. The depth jumps
            // within 30 to 40, as in 30, 37, 33, 40, so no straight row appears.
            return Finished.Model(Plants[i % Plants.Length]).Scale(0.95f + i % 4 * 0.12f).Turn(y: i * 50)
                .At(x + MathF.Sign(x) * 7, -0.3f, 30 + i * 7 % 11);
        })]);
        // Without lighting, all shade here has to be in the colours themselves. From front to back
        // come the near hills at 55, the far and higher ones at 62, clouds at 64 and air at 66.
        court.Add(new Part("Sky") { Shading = Shading.Unlit }).Add(Air(), Hills(62, 7.2f, FarHills, 4), Hills(55, 3.6f, NearHills, 9), Clouds());
        return new Sketch(court);
    }

    /// <summary>
    /// side is 1 or -1 and sets both place and turn, 220 or 140 degrees, so that the two rows
    /// mirror each other.
    /// </summary>
    Solid Guards(int side) => Enumerable.Range(0, 4).Aggregate(Solid.Nothing, (all, i) =>
        all + Finished.Model(Guard).Scale(1.25f).Turn(y: 180 + side * 40).At(side * 5.3f, 0, 5.5f + i * 3.2f));

    /// <summary>A long cloth with a star, in folds so that each strip takes the light differently.</summary>
    static Solid Banner()
    {
        // Folds alternate between z 0 and 0.13, and the hem drops from 2.02 at the edges to 1.5 in
        // the middle.
        var cloth = Enumerable.Range(0, 4).Select(i => new Face([At(i, 4.9f), At(i + 1, 4.9f), At(i + 1, Hem(i + 1)), At(i, Hem(i))], Side));
        // Five kites around the centre, each with its tip between two inner points. The first
        // begins at step -1, the same place as step 9 where the last ends, so the star closes.
        var star = Enumerable.Range(0, 5).Select(i => new Face(
            [default, Point(i * 2 - 1, 0.42f), Point(i * 2, 1), Point(i * 2 + 1, 0.42f)], Concrete.Light(0.8f)));
        return Cylinder(0.3f, 0.25f, DarkConcrete, 8, chamfer: 0.05f)
            + Cylinder(0.06f, 5.3f, Steel.Light(0.2f), 6).At(0, 0, 0.2f)
            + Ball(0.14f, Signal, 8, 5).At(0, 5.25f, 0.2f)
            + Box(1.5f, 0.14f, 0.08f, Signal, 0).At(0, 4.86f, 0.02f)
            + new Solid([.. cloth]) + new Solid([.. star]).At(0, 3.5f, -0.06f);

        Vector3 At(int fold, float y) => new(-0.62f + fold * 0.31f, y, fold % 2 == 0 ? 0 : 0.13f);
        float Hem(int fold) => 1.5f + 0.26f * MathF.Abs(fold - 2);
        Vector3 Point(int step, float share)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / 10);
            return new Vector3(sin, cos, 0) * 0.42f * share;
        }
    }

    /// <summary>Bands from the haze over the land to the blue above.</summary>
    Solid Air() => new([.. Enumerable.Range(0, 40).Select(i =>
    {
        // Each band begins where the one below it ends: 40 steps of 0.6, from -4 to 20.
        var (low, high) = (i * 0.6f - 4, i * 0.6f - 3.4f);
        return new Face(
            [new(-60, low, 66), new(-60, high, 66), new(60, high, 66), new(60, low, 66)],
            Colour.Mix(Haze, Sky, MathF.Pow(i / 39f, 0.8f)));
    })]);

    /// <summary>A range of hills in two tones.</summary>
    static Solid Hills(float away, float high, Colour colour, int seed)
    {
        // Peak lowers odd points to 0.55, so faces fall and climb by turns and each tone keeps
        // mostly to one kind of slope. The foot at -3 lies below the land.
        return new([.. Enumerable.Range(-14, 28).Select(i => new Face(
            [Peak(i) with { Y = -3 }, Peak(i), Peak(i + 1), Peak(i + 1) with { Y = -3 }],
            colour.Tone(i % 2 == 0 ? 0.05f : -0.06f)))]);

        Vector3 Peak(int at) =>
            new(at * 2.6f, high * (0.62f + 0.38f * Noise.At(at, seed)) * (at % 2 == 0 ? 1 : 0.55f), away);
    }

    static Solid Clouds()
    {
        var clouds = Solid.Nothing;
        foreach (var (x, y, size) in new[] { (-7.2f, 11.2f, 0.7f), (7.6f, 10.1f, 0.85f), (12.6f, 8.2f, 0.55f), (-12.4f, 7.9f, 0.5f) })
        {
            for (var i = 0; i < 4; i++)
            {
                var radius = size * (i % 2 == 0 ? 1 : 0.7f);
                // Paint comes before Scale and At because it measures height against the ball's
                // own radius: the shade is 0.14 up to a fifth of the radius, and fades to 0.028 at
                // the top.
                clouds += Ball(radius, Colour.Hex("FFF4DC"), 8, 5)
                    .Paint((place, own) => own.Dark(0.14f * Math.Clamp(1.2f - place.Y / radius, 0, 1)))
                    .Scale(1.5f, 0.6f, 1).At(x + (i - 1.5f) * size * 1.5f, y + i % 2 * 0.2f, 64);
            }
        }
        return clouds;
    }
}
