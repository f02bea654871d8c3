/*
 * Draws a picture of an open chest with gold in it. Assets pairs the picture's name with a
 * function, so nothing is built or drawn until that function is called; it then builds Chest,
 * places it in a scene and returns the picture's bytes. The chest's front, with the lock, faces
 * -z, and the lid hinges at the back.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>An open chest full of gold: what was earned and not yet taken.</summary>
static class Treasure
{
    static readonly Colour side = Colour.Hex("2A6BC8"), trim = Colour.Hex("F0B840"), pale = Colour.Hex("F7D67A");

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        ("Pictures/chest_open", () => new ModelPicture(Scene.Place([new(Chest, 0, 0)])) { FloatsInAir = true }.Draw(372, 276, 16, 24, ground: false)),
    ];

    static Sketch Chest()
    {
        // Stands on the origin so that it can be placed twice on one side; Both then mirrors the
        // pair to the other.
        var corner = Box(0.34f, 1.2f, 0.34f, trim, 0.04f);
        var box = Box(2.6f, 1.15f, 1.6f, side, 0.05f, 1.03f)
            + (corner.At(1.2f, 0, -0.68f) + corner.At(1.2f, 0, 0.68f)).Both()
            + Box(2.72f, 0.16f, 1.72f, trim, 0.03f).At(0, 1.02f, 0)
            + Box(0.5f, 0.5f, 0.12f, trim.Light(0.1f), 0.03f).At(0, 0.62f, -0.86f);
        var lid = Box(2.66f, 0.3f, 1.68f, side, 0.04f) + Box(2.6f, 0.26f, 1.2f, side.Light(0.06f), 0.1f, 0.9f).At(0, 0.3f, 0)
            + Box(0.34f, 0.34f, 1.76f, trim, 0.04f).At(1.1f, 0, 0).Both() + Box(2.2f, 0.05f, 1.3f, DarkSteel, 0).At(0, -0.03f, 0);
        var loot = Box(2.3f, 0.06f, 1.3f, DarkSteel, 0).At(0, 1.17f, 0);
        for (var i = 0; i < 9; i++)
        {
            // Integer division makes two layers, five bars and then four. Bar 7 lands in column 2
            // of the upper layer, at x -0.01 and height 1.36. Noise varies the turns, but equally
            // on each run of the loop.
            loot += Box(0.9f, 0.34f, 0.42f, i % 2 == 0 ? trim : pale, 0.04f, 0.86f, 0.7f).Scale(0.75f).Turn(y: 70 + 30 * Noise.At(i, 4),
                z: 12 * Noise.At(4, i))
                .At(-0.85f + i % 5 * 0.42f, 1.16f + i / 5 * 0.2f, (i % 3 - 1) * 0.24f);
        }
        for (var i = 0; i < 16; i++)
        {
            // Height uses the same noise value as x, so coins lie lower towards the sides and form
            // a heap.
            loot += Cylinder(0.17f, 0.05f, i % 3 == 0 ? Concrete.Light(0.6f) : pale, 10).Turn(x: 40 * Noise.At(i, 1), z: 40 * Noise.At(1, i))
                .At(Noise.At(i * 3, 7) * 1.05f, 1.5f - 0.16f * MathF.Abs(Noise.At(i * 3, 7)), Noise.At(7, i * 5) * 0.5f - 0.1f);
        }
        // The lid is 1.68 deep, so moving it by -0.84 puts its back edge on the origin, where Turn
        // swings it like a hinge. Only then does it go up to the chest's rim. At 102 degrees it
        // leans back a little, with its dark lining to the front.
        return new(new Part("chest").Add(box, loot, lid.At(0, 0, -0.84f).Turn(x: 102).At(0, 1.22f, 0.9f)));
    }
}
