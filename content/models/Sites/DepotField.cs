/*
 * Builds the ground before a war depot and the marks laid on it in play. Build joins three parts:
 * a FieldGround mesh shaped by Height and coloured by Ground, the solid things at the rock face,
 * and unlit lamps. MiddleOf places the galleries and lamps, and FromLane measures from those same
 * middles, so the recesses in the rock, the worn paths and the gaps among the crystals stay in
 * line with them. Things takes its footing from the same Height. Each mark is a sketch of its own.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The ground before a war depot, on which squads stand in lanes: four galleries in a rock face, and a lane from each. What is put
/// on it while one plays lies around its own origin.
/// </summary>
static class DepotField
{
    /// <summary>
    /// Galleries, paths and crystals follow this number, but the ground's width in Build and the
    /// places in Things do not. Things puts cover at -Apart, 0 and Apart, which lies between lanes
    /// only while the number is even.
    /// </summary>
    const int Lanes = 4;

    /// <summary>From lane to lane.</summary>
    const float Apart = 6.5f;

    public static Sketch Build()
    {
        var body = new Part("body");
        // Add with a Part returns that new part, so the mesh goes into "ground" and not into the
        // body.
        body.Add(new Part("ground")).Add(FieldGround.Make((-36, 36), (-18, 44), Height, Ground));
        // The lamps below repeat the 15.2, and Sign hangs at 14.5 just before the lintel, so the
        // three must move together. Of the 15 crystal groups only those at least 1.7 from a lane's
        // middle remain: -8.2 is 1.55 from -9.75 and drops out, -6.1 is 2.85 from -3.25 and stays.
        body.Add(new Part("rock")).Add(
            [.. Enumerable.Range(0, Lanes).Select(lane => Gallery().At(MiddleOf(lane), 0, 15.2f)), .. Crystals(), .. Things()]);
        body.Add(new Part("light") { Shading = Shading.Unlit })
            .Add([.. Enumerable.Range(0, Lanes).Select(lane => Lamps().At(MiddleOf(lane), 0, 15.2f))]);
        return new Sketch(body);
    }

    /// <summary>Where a squad stands, with a rim in the colour of its side.</summary>
    public static Sketch Taken() => new(new Part("body").Add(
        Cylinder(2.6f, 0.14f, Side, 8).Turn(y: 22.5f), Cylinder(2.25f, 0.18f, Concrete.Dark(0.05f), 8).Turn(y: 22.5f)));

    /// <summary>The sign over a gallery, in the colour of whoever digs there.</summary>
    public static Sketch Sign() => new(new Part("body") { Shading = Shading.Unlit }.Add(Box(2.8f, 0.5f, 0.16f, Side, 0).At(0, 3.68f, 14.5f)));

    public static Sketch Free() => new(new Part("body") { Shading = Shading.Unlit }.Add(
        Ring(2.1f, 0.2f, Concrete.Light(0.8f)), Box(1.7f, 0.05f, 0.42f, Concrete.Light(0.9f), 0) + Box(0.42f, 0.05f, 1.7f, Concrete.Light(0.9f), 0)));

    /// <summary>Around a place that the player looks at.</summary>
    public static Sketch ChosenPlace() => new(new Part("body") { Shading = Shading.Unlit }.Add(Ring(2.75f, 0.3f, Colour.Hex("FFC13A"))));

    /// <summary>Along a lane that the player looks at.</summary>
    public static Sketch ChosenLane()
    {
        var amber = Colour.Hex("FFC13A");
        var body = new Part("body") { Shading = Shading.Unlit }.Add(Box(0.2f, 0.04f, 23, amber, 0).At(3.0f, 0.3f, 2.6f).Both());
        // The further from the rock, the darker: by 0, 0.108 and 0.216.
        foreach (var z in new[] { -7.6f, -9.4f, -11.2f })
            body.Add(Chevron(amber.Dark((-7.6f - z) * 0.06f)).At(0, 0.34f, z));
        return new Sketch(body);
    }

    /// <summary>
    /// Centres the lanes on x = 0: -9.75, -3.25, 3.25 and 9.75.
    /// </summary>
    static float MiddleOf(int lane) => (lane - (Lanes - 1) / 2f) * Apart;

    /// <summary>
    /// Distance to the nearest lane's middle, never negative; halfway between two lanes it is 3.25.
    /// </summary>
    static float FromLane(float x) => Enumerable.Range(0, Lanes).Min(lane => MathF.Abs(x - MiddleOf(lane)));

    static float Height(float x, float z)
    {
        // The rock stands back where a gallery leads into it.
        var edge = 15.4f + (FromLane(x) < 1.9f ? 1.2f : 0) + Noise.At((int)(x * 1.3f), 4) * 0.5f;
        // Hills behind the rock. Max keeps them at zero up to z = 19; at z = 44 they reach 25 *
        // 0.22 = 5.5 before the waves change that.
        var far = MathF.Max(0, z - 19) * 0.22f * (1 + 0.4f * Noise.Waves(new(x + 30, z), 7));
        return Noise.Smooth((z - edge) / 1.6f) * (6.6f + Noise.Waves(new(x, z), 5) * 1.2f) + far + Noise.Waves(new(x, z), 9) * 0.1f;
    }

    static Colour Ground(Vector3 at)
    {
        var grain = Noise.At((int)(at.X * 3), (int)(at.Z * 3));
        // Height alone tells rock from meadow here, so a change to Height also moves this border.
        if (at.Y > 1.2f)
        {
            var rock = Colour.Mix(Colour.Hex("8C7A6B"), Colour.Hex("A8937C"), 0.5f + 0.5f * Noise.Waves(new(at.X, at.Z), 4));
            return Colour.Mix(rock, Colour.Hex("7F9A48"), Noise.Smooth((at.Z - 18) / 2.5f) * 0.8f).Tone(grain * 0.09f);
        }
        var meadow = Colour.Mix(Colour.Hex("87A04C"), Sand, 0.22f + 0.2f * Noise.Waves(new(at.X + 40, at.Z), 10));
        // The stronger of two kinds of wear wins. Along a lane the first value is 1.75 in the
        // middle, 1 at 1.28 away and 0 at 2.98, before noise. The second goes from 0 at z = 11 to
        // 1 at z = 14, which joins the lanes into one bare strip before the rock.
        var worn = MathF.Max(Noise.Smooth(1.75f - FromLane(at.X) / 1.7f + Noise.Waves(new(at.X, at.Z), 4) * 0.3f), Noise.Smooth((at.Z - 11) / 3));
        return Colour.Mix(meadow, Colour.Hex("BDA27A"), worn).Tone(Noise.Waves(new(at.X + 90, at.Z), 7) * 0.05f + grain * 0.035f);
    }

    /// <summary>A dark mouth in a frame, and rails out of it.</summary>
    static Solid Gallery()
    {
        var frame = DarkConcrete.Dark(0.12f);
        return Box(3.5f, 3.5f, 1.6f, Colour.Hex("17120F"), 0).At(0, 0, 0.7f)
            + Box(0.7f, 3.7f, 1.1f, frame, 0.08f).At(1.85f, 0, 0).Both()
            + Box(4.9f, 0.85f, 1.3f, frame.Light(0.12f), 0.1f).At(0, 3.5f, 0)
            + Box(0.12f, 0.1f, 5.2f, Steel, 0).At(0.55f, 0.14f, -2.4f).Both()
            + Box(1.7f, 0.09f, 0.28f, Wood.Dark(0.2f), 0).Row(8, z: 0.66f).At(0, 0.06f, -2.4f);
    }

    /// <summary>Light from deep inside.</summary>
    static Solid Lamps() => Enumerable.Range(0, 4).Aggregate(Solid.Nothing, (all, i) => all
        + Cylinder(1.45f - i * 0.36f, 0.02f, Colour.Mix(Colour.Hex("4A2A12"), Colour.Hex("FFC765"), i / 3f), 10).Turn(x: -90).At(0, 1.5f, -0.12f - i * 0.02f));

    /// <summary>They have the colour of what is dug out there, so one field does for all depots.</summary>
    static IEnumerable<Solid> Crystals() => Enumerable.Range(0, 15).Select(i => (Number: i, X: -14.5f + i * 2.1f))
        .Where(group => FromLane(group.X) >= 1.7f)
        .Select(group => Crystal(1.8f + 0.8f * MathF.Abs(Noise.At(group.Number, 2)), group.Number).Turn(x: -38)
            .At(group.X, 1.5f + 2.2f * MathF.Abs(Noise.At(group.Number, 9)), 15.9f + Noise.At(group.Number, 6) * 0.5f));

    /// <summary>
    /// One upright crystal with four shorter ones leaning around it. Min(i, 1) keeps the first in
    /// the centre and sets the rest 0.3 * high away. 1.41 radians is about 81 degrees, so place and
    /// lean advance by the same step. The cone starts with the radius at which the shaft ends, 0.26
    /// * tall.
    /// </summary>
    static Solid Crystal(float high, int seed) => Enumerable.Range(0, 5).Aggregate(Solid.Nothing, (all, i) =>
    {
        var tall = high * (1 - 0.13f * i + 0.12f * Noise.At(i, seed));
        var (sin, cos) = MathF.SinCos(i * 1.41f);
        var away = 0.3f * high * MathF.Min(i, 1);
        return all + (Cylinder(0.22f * tall, 0.68f * tall, Side, 6, top: 0.26f * tall) + Cone(0.26f * tall, 0.34f * tall, Side, 6).At(0, 0.68f * tall, 0))
            .Turn(x: i == 0 ? 0 : 32, y: i * 81 + seed * 30).At(sin * away, 0, cos * away);
    });

    static IEnumerable<Solid> Things()
    {
        // A belt of pines on top of the rock, in four staggered rows from z = 24 to 30.9.
        for (var i = 0; i < 26; i++)
        {
            var (x, z) = (-25 + i * 2 + Noise.At(i, 2), 24 + i % 4 * 2.3f);
            yield return Stand(i % 3 == 0 ? "pine_2" : "pine_1", x, z, i * 40, 1.1f + i % 3 * 0.16f);
        }
        foreach (var (name, x, z, size) in new[]
        {
            ("rock_1", -14.5f, 8f, 1.7f), ("rock_2", 14.8f, 1f, 1.6f), ("pine_1", -15.2f, 1f, 1.2f), ("pine_2", 15.6f, 8f, 1.2f),
            ("tree_1", -14.6f, -6f, 1.1f), ("tree_3", 17.5f, -5f, 1.1f), ("tree_1", -19f, 5f, 1.2f), ("tree_3", 20f, 4f, 1.2f),
            ("bush_1", -Apart, 5.5f, 0.9f), ("sandbags", 0, 5.5f, 0.9f), ("bush_1", Apart, 5.5f, 0.9f),
            ("sandbags", -Apart, -2f, 0.8f), ("rock_1", 0, -2f, 0.8f), ("sandbags", Apart, -2f, 0.8f),
        })
        {
            yield return Stand(name, x, z, name == "sandbags" ? 90 : x * 20, size);
        }

        static Solid Stand(string name, float x, float z, float turn, float size) =>
            Finished.Model(name).Scale(size).Turn(y: turn).At(x, Height(x, z), z);
    }

    /// <summary>
    /// Eight flat quads around the origin. The half step in At turns them by 22.5 degrees, as Taken
    /// turns its plates. Corners run inner, outer, next outer, next inner, so the face normal
    /// points up; Chevron and FieldGround keep the same sense.
    /// </summary>
    static Solid Ring(float radius, float width, Colour colour)
    {
        const int sides = 8;
        return new Solid([.. Enumerable.Range(0, sides).Select(i => new Face(
            [At(i, radius - width), At(i, radius), At(i + 1, radius), At(i + 1, radius - width)], colour))]);

        static Vector3 At(int side, float radius)
        {
            var (sin, cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
            return new Vector3(sin * radius, 0.03f, cos * radius);
        }
    }

    static Solid Chevron(Colour colour) => new Solid(
        [new Face([new(-1.7f, 0, 0), new(-1.7f, 0, 0.85f), new(0, 0, 2), new(0, 0, 1.15f)], colour),
        new Face([new(0, 0, 1.15f), new(0, 0, 2), new(1.7f, 0, 0.85f), new(1.7f, 0, 0)], colour)]);
}
