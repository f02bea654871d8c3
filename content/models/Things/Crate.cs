/*
 * Builds the crate as a tree of parts together with the movements that animate it. Supply and Fine
 * choose colours and pass them to Build, which makes a body, hangs four walls and a lid on it and
 * bundles the movements into the sketch. The movements find parts by path, such as body/Lid, so a
 * part renamed in Build must be renamed there too. Their keys hold a time and then x, y and z, and
 * state a full pose, not an offset: the back wall's turn starts at 180, just as Build places it.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>A chest of planks with iron corners. It falls from the sky, can't hold still, and bursts open.</summary>
static class Crate
{
    const float Wide = 1.9f;
    const float Deep = 1.5f;
    /// <summary>
    /// Also the lid's resting height in the keys of Shake and Open, so lid and walls change
    /// together. The later flight keys in Open are fixed numbers and do not follow it.
    /// </summary>
    const float High = 1.2f;

    static readonly Colour iron = Colour.Hex("56656E");
    static readonly Colour gold = Colour.Hex("DE9420");

    public static Sketch Supply() => Build(Colour.Mix(Wood, Signal, 0.28f), iron);

    public static Sketch Fine() => Build(Own.Dark(0.1f), gold.Dark(0.05f));

    static Sketch Build(Colour wood, Colour metal)
    {
        var body = new Part("body") { OpensUp = true }.Add(
            Box(Wide - 0.1f, 0.08f, Deep - 0.1f, wood.Dark(0.3f), 0),
            // What can be seen of its contents when it is open.
            Bars(3).At(-0.4f, 0.1f, 0), Bars(2).Turn(y: 14).At(0.5f, 0.1f, 0.1f));
        // The second Add goes to the wall, not to the body: z of -0.05 is the outer face of its
        // 0.1 thick planks. So the sign falls with the wall.
        body.Add(Wall("Front", new(0, 0, -Deep / 2), Wide, 0)).Add(
            Cylinder(0.34f, 0.08f, Own, 14, chamfer: 0.02f).Turn(x: -90).At(0, 0.6f, -0.05f),
            Star(0.27f).Turn(x: -90).At(0, 0.6f, -0.14f));
        body.Add(Wall("Back", new(0, 0, Deep / 2), Wide, 180));
        // The inset of 0.05 is half a plank's thickness: the outer face lands at 0.95, level with
        // the ends of the front wall.
        body.Add(Wall("Left", new(-Wide / 2 + 0.05f, 0, 0), Deep, 90));
        body.Add(Wall("Right", new(Wide / 2 - 0.05f, 0, 0), Deep, -90));
        body.Add(new Part("Lid", new(0, High, 0)) { OpensUp = true }).Add(
            Box(Wide + 0.08f, 0.14f, Deep / 3 - 0.01f, wood.Light(0.08f), 0.03f).Row(3, z: Deep / 3),
            Box(0.22f, 0.2f, Deep + 0.14f, metal, 0.03f).Row(2, x: Wide - 0.3f),
            Box(0.34f, 0.3f, 0.1f, gold, 0.03f).At(0, -0.12f, -Deep / 2 - 0.08f),
            Cylinder(0.36f, 0.06f, Own, 14, chamfer: 0.02f).At(0, 0.13f, 0),
            Star(0.29f).At(0, 0.2f, 0));
        // Drop leads into Shake by name and ends in the pose where Shake begins. Neither leads on
        // to OpenCrate.
        return new Sketch(body, Drop(), Shake(), Open());

        // Every wall is built as if it were the front one and then turned, so the same negative
        // turn about x tips each of them outwards in Open.
        Part Wall(string name, Vector3 place, float width, float turned)
        {
            var wall = new Part(name, place) { Turned = turned, OpensUp = true };
            for (var i = 0; i < 3; i++)
            {
                // Planks are 0.38 high in steps of 0.4, which leaves gaps of 0.02. The width seeds
                // the tone: 1.9 gives 17 and 1.5 gives 13, so opposite walls match.
                wall.Add(Box(width - 0.12f, High / 3 - 0.02f, 0.1f, wood.Tone(0.07f * Noise.At(i, (int)(width * 9))), 0.02f)
                    .At(0, i * High / 3 + 0.01f, 0));
            }
            return wall.Add(
                Box(0.2f, High + 0.02f, 0.15f, metal, 0.03f).Row(2, x: width - 0.2f),
                Box(width - 0.1f, 0.13f, 0.13f, metal.Dark(0.12f), 0.02f),
                Box(width - 0.1f, 0.13f, 0.13f, metal.Dark(0.05f), 0.02f).At(0, High - 0.13f, 0));
        }
    }

    /// <summary>It falls, is squeezed by the ground and hops once more.</summary>
    static Movement Drop() => new Movement("Drop", 0.75f, loops: false, next: "Shake")
        .Move("body", (0, 0, 8, 0), (0.12f, 0, 7.2f, 0), (0.24f, 0, 4.7f, 0), (0.36f, 0, 0, 0), (0.48f, 0, 0.45f, 0), (0.6f, 0, 0, 0))
        .Turn("body", (0, 0, 25, 8), (0.36f, 0, 0, 0), (0.48f, 0, 0, -4), (0.6f, 0, 0, 0))
        .Grow("body", (0, 0.94f, 1.1f, 0.94f), (0.34f, 0.94f, 1.1f, 0.94f), (0.4f, 1.12f, 0.8f, 1.12f), (0.5f, 1, 1, 1));

    /// <summary>
    /// The jolts are over by 0.4 and the body rests until 0.9. First and last keys are equal, so a
    /// repeat starts without a jump.
    /// </summary>
    static Movement Shake() => new Movement("Shake", 0.9f)
        .Turn("body", (0, 0, 0, 0), (0.06f, 0, 2, 5), (0.14f, 0, -2, -5), (0.22f, 0, 2, 4), (0.3f, 0, -1, -3), (0.38f, 0, 0, 0), (0.9f, 0, 0, 0))
        .Move("body", (0, 0, 0, 0), (0.12f, 0, 0.16f, 0), (0.24f, 0, 0, 0), (0.32f, 0, 0.08f, 0), (0.4f, 0, 0, 0), (0.9f, 0, 0, 0))
        .Move("body/Lid", (0, 0, High, 0), (0.14f, 0, High + 0.12f, 0), (0.24f, 0, High, 0), (0.32f, 0, High + 0.07f, 0), (0.4f, 0, High, 0));

    /// <summary>The walls fall outwards; the lid tumbles away over them.</summary>
    static Movement Open() => new Movement("OpenCrate", 0.7f, loops: false)
        .Turn("body", (0, 0, 0, 0))
        .Move("body", (0, 0, 0, 0))
        .Turn("body/Front", (0, 0, 0, 0), (0.25f, -30, 0, 0), (0.32f, -26, 0, 0))
        .Turn("body/Back", (0, 0, 180, 0), (0.25f, -22, 180, 0), (0.32f, -19, 180, 0))
        .Turn("body/Left", (0, 0, 90, 0), (0.25f, -34, 90, 0), (0.32f, -30, 90, 0))
        .Turn("body/Right", (0, 0, -90, 0), (0.25f, -34, -90, 0), (0.32f, -30, -90, 0))
        .Move("body/Lid", (0, 0, High, 0), (0.1f, 0.5f, 3.2f, 0.8f), (0.25f, 1.3f, 4.9f, 2.4f), (0.45f, 2.0f, 5.8f, 4), (0.7f, 2.5f, 6.1f, 5.4f))
        .Turn("body/Lid", (0, 0, 0, 0), (0.25f, -22, 14, -18), (0.7f, -42, 28, -34));

    /// <summary>
    /// Each layer has one bar fewer than the one below: 3 layers give 3 + 2 + 1 bars.
    /// </summary>
    static Solid Bars(int layers)
    {
        var pile = Solid.Nothing;
        for (var i = 0; i < layers; i++)
        {
            pile += (Box(0.62f, 0.17f, 0.29f, gold.Light(i * 0.03f), 0.03f, 0.86f, 0.7f))
                .Row(layers - i, z: 0.32f).At(0, i * 0.18f, 0);
        }
        return pile;
    }

    /// <summary>Five points, each a kite of its own.</summary>
    static Solid Star(float radius)
    {
        var side = radius * 0.42f;
        // Half of a point's 72 degrees, so neighbouring kites meet at their inner corners when
        // Around repeats them.
        var (sin, cos) = MathF.SinCos(MathF.PI / 5);
        return Plan(0.06f, Concrete.Light(0.9f), 0, 1, default, new(-sin * side, cos * side), new(0, radius), new(sin * side, cos * side))
            .Around(5);
    }
}
