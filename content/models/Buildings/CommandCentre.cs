/*
 * Builds the command centre as a tree of groups for a given level, drawing its own house, roof,
 * mast, flag and radar from basic shapes. Build fixes the floors and the roof height first, then
 * adds each feature once its level is reached, resting roof features on that height and the flag
 * and radar on the tower's top. The flag and the radar are groups inside "body", and the movements
 * reach them by path, so group names and paths must change together. Waving is returned at every
 * level, the radar's movement only when the radar has been added.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The heart of a base. It begins as a single floor with a flag and grows a tower, a radome, storeys, wings, masts and a landing
/// deck, so that its level can be told from afar.
/// </summary>
static class CommandCentre
{
    const float Storey = 2.1f;

    static readonly Colour wall = Concrete.Light(0.28f);

    public static Sketch Build(int level)
    {
        var body = new Group("body");
        var floors = level switch { < 8 => 1, < 18 => 2, _ => 3 };
        // House stands at 0.2, and its roof deck starts 0.05 above the last storey; the remaining
        // 0.25 is the height at which FlatRoof lays its lighter inner deck. One floor gives 2.6,
        // three give 6.8.
        var roof = 0.2f + Storey * floors + 0.3f;
        body.Add(Site.Pad(14, 12), House(floors).At(0, 0.2f, 0), Entrance().At(-0.6f, 0.2f, -3.2f));
        body.Add(Box(9.1f, 0.22f, 0.08f, Side, 0.01f).At(0, roof - 0.62f, -2.98f));

        var towerTop = roof;
        if (level >= 4)
        {
            var height = 2.3f + 0.1f * level;
            body.Add(Tower(height).At(-2.6f, roof, 0.9f));
            // The 0.25 is the thickness of the cap that Tower lays on its walls; a thicker cap
            // would swallow the foot of the flagpole.
            towerTop += height + 0.25f;
        }
        AddFlag(body, new Vector3(-3.9f, towerTop, 1.9f));
        AddRoof(body, level, roof);
        if (level >= 10)
            body.Add(Wing(level >= 22 ? 2 : 1).At(5.5f, 0.2f, 0.8f));
        if (level >= 13)
            body.Add(FuelTanks().At(-5.8f, 0.2f, 1.5f));
        if (level >= 16)
            body.Add(Mast(7 + (level - 16) * 0.25f).At(3.4f, roof, 2.1f));
        if (level >= 5)
            body.Add(Site.LampPost().Turn(y: 40).At(-6.3f, 0.2f, -5.3f));
        if (level >= 11)
            body.Add(Site.LampPost().Turn(y: -40).At(6.3f, 0.2f, -5.3f));
        if (level >= 3)
            body.Add(Site.Sandbags(4).At(-4.2f, 0.2f, -4.9f), Site.Sandbags(4).At(3.2f, 0.2f, -4.9f));
        List<Movement> movements = [Waving()];
        if (level >= 20)
            movements.Add(AddRadar(body, new Vector3(-2.6f, towerTop, 0.6f)));
        return new Sketch(body, [.. movements]);
    }

    static Solid House(int floors)
    {
        var main = Box(9.4f, 0.35f, 6.2f, DarkConcrete, 0.05f);
        for (var floor = 0; floor < floors; floor++)
        {
            var y = floor * Storey;
            // Each storey steps in by 0.08 on every side. The windows below move in by the same
            // half of this value, or they would float before the upper walls.
            var narrower = floor * 0.16f;
            main += Box(9 - narrower, Storey, 5.8f - narrower, floor % 2 == 0 ? wall : wall.Dark(0.05f), 0.07f, 0.985f).At(0, y + 0.05f, 0);
            main += Box(9.12f - narrower, 0.12f, 5.92f - narrower, DarkConcrete, 0.03f).At(0, y + Storey - 0.08f, 0);
            for (var i = 0; i < 5; i++)
            {
                // On the ground floor the windows at x -1.75 and 0 are left out, because the
                // entrance, 2.3 wide and centred on -0.6, covers that stretch of wall.
                if (floor > 0 || i != 1 && i != 2)
                    main += Site.Window(0.85f, 0.75f).At(-3.5f + i * 1.75f, y + 0.95f, -2.9f + narrower / 2);
            }
            // Turned before it is repeated, so the spacing of 1.7 runs along the side of the house
            // and not along its front.
            main += Site.Window(0.85f, 0.75f).Turn(y: -90).Row(3, z: 1.7f).At(4.48f - narrower / 2, y + 0.95f, 0);
            main += Site.Window(0.85f, 0.75f).Turn(y: 90).Row(3, z: 1.7f).At(-4.48f + narrower / 2, y + 0.95f, 0);
            main += Site.Window(0.85f, 0.75f).Turn(y: 180).Row(4, x: 2).At(0, y + 0.95f, 2.9f - narrower / 2);
        }
        return main + FlatRoof(9.5f, 6.3f).At(0, floors * Storey + 0.05f, 0);
    }

    /// <summary>A dark deck with a raised edge.</summary>
    static Solid FlatRoof(float width, float depth) =>
        Box(width, 0.26f, depth, Roof.Dark(0.08f), 0.07f)
        + Box(width - 0.5f, 0.04f, depth - 0.5f, Roof.Light(0.06f), 0).At(0, 0.25f, 0)
        + Box(width, 0.14f, 0.16f, Roof, 0.03f).At(0, 0.24f, depth / 2 - 0.08f)
        + Box(width, 0.14f, 0.16f, Roof, 0.03f).At(0, 0.24f, -depth / 2 + 0.08f)
        + Box(0.16f, 0.14f, depth - 0.3f, Roof, 0.03f).At(width / 2 - 0.08f, 0.24f, 0).Both();

    static Solid Entrance() =>
        Box(2.3f, 1.75f, 1.0f, Roof.Light(0.05f), 0.06f, 0.96f)
        + Box(2.6f, 0.16f, 1.4f, Roof.Dark(0.15f), 0.04f).At(0, 1.72f, -0.1f)
        + Box(1.45f, 1.35f, 0.1f, Signal, 0.02f).At(0, 0.05f, -0.5f)
        + Box(0.05f, 1.3f, 0.12f, Signal.Dark(0.4f), 0).At(0, 0.05f, -0.51f)
        + Box(2.2f, 0.16f, 0.7f, Concrete, 0.03f).At(0, 0, -0.95f)
        + Box(2.4f, 0.08f, 0.7f, Concrete.Dark(0.08f), 0.02f).At(0, 0, -1.4f);

    /// <summary>
    /// The windows are measured down from the top, so a higher tower gains bare wall beneath them.
    /// </summary>
    static Solid Tower(float height) =>
        Box(3.4f, height, 3.2f, wall.Dark(0.03f), 0.08f, 0.94f)
        + Box(2.5f, 0.62f, 0.1f, Glass, 0.02f).At(0, height - 1.05f, -1.53f)
        + Box(0.07f, 0.62f, 0.12f, DarkSteel, 0).Row(3, x: 0.65f).At(0, height - 1.05f, -1.54f)
        + Box(0.1f, 0.62f, 2.3f, Glass, 0.02f).At(1.63f, height - 1.05f, 0).Both()
        + Box(3.9f, 0.25f, 3.7f, Roof, 0.07f).At(0, height, 0);

    static void AddRoof(Group body, int level, float roof)
    {
        // One unit at first, another at levels 3, 6 and 9, then no more than four.
        var units = Math.Min(1 + level / 3, 4);
        body.Add((Box(0.75f, 0.42f, 0.6f, Steel.Light(0.1f), 0.05f) + Cylinder(0.2f, 0.05f, DarkSteel, 10).At(0, 0.42f, 0))
            .Row(units, x: 1.0f).At(1.4f, roof, -1.9f));
        if (level >= 6)
        {
            // 1.13 at level 6 and 1.55 from level 20 on. The collar beneath takes three quarters
            // of it and so keeps its proportion.
            var radius = 0.95f + Math.Min(level, 20) * 0.03f;
            body.Add(
                Cylinder(radius * 0.75f, 0.4f, Steel.Dark(0.25f), 14).At(2.0f, roof, 0.9f),
                Ball(radius, Concrete.Light(0.75f), 14, 9).At(2.0f, roof + 0.12f, 0.9f));
        }
        // One aerial for every four levels, up to five at level 20 and none below 4. Heights
        // alternate between 1.3 and 2.0, since i % 2 is multiplied before it is added.
        for (var i = 0; i < Math.Min(level / 4, 5); i++)
            body.Add(Beam(new(-4.3f + i * 0.5f, roof, -2.5f), new(-4.3f + i * 0.5f, roof + 1.3f + i % 2 * 0.7f, -2.5f), 0.045f, DarkSteel));
    }

    /// <summary>
    /// Row spreads its copies evenly about the middle, so the windows are raised by half a storey
    /// for each further floor: with two floors the middle is at 1.72 and the rows at about 0.85 and
    /// 2.6.
    /// </summary>
    static Solid Wing(int floors) =>
        Box(2.2f, 1.75f * floors, 4.2f, wall.Dark(0.06f), 0.07f, 0.97f)
        + Site.Window(0.7f, 0.6f).Row(floors, y: 1.75f).At(0, 0.85f + (floors - 1) * 0.87f, -2.1f)
        + Site.Window(0.7f, 0.6f).Turn(y: -90).Row(2, z: 1.7f).Row(floors, y: 1.75f).At(1.08f, 0.85f + (floors - 1) * 0.87f, 0)
        + FlatRoof(2.5f, 4.5f).At(0, 1.75f * floors, 0);

    /// <summary>
    /// Each tank is laid along z and shifted by half its length to centre it. The scale comes last
    /// and shortens the gaps too: two tanks of 2.03, their middles 2.38 apart.
    /// </summary>
    static Solid FuelTanks() =>
        (Cylinder(0.55f, 2.9f, Steel.Light(0.15f), 14, chamfer: 0.12f).Turn(x: 90).At(0, 0.8f, -1.45f)
        + Cylinder(0.58f, 0.14f, Rust, 14).Turn(x: 90).Row(2, z: 1.7f).At(0, 0.8f, 0)
        + Box(0.9f, 0.5f, 0.25f, DarkConcrete).Row(2, z: 1.7f)).Row(2, z: 3.4f).Scale(0.9f, 0.9f, 0.7f);

    /// <summary>A lattice mast with dishes.</summary>
    static Solid Mast(float height)
    {
        var mast = Solid.Nothing;
        // One leg, leaning from 0.45 at the foot to 0.12 at the top, turned to each of the four
        // corners.
        for (var corner = 0; corner < 4; corner++)
            mast += Beam(new(0.45f, 0, 0.45f), new(0.12f, height, 0.12f), 0.07f, Steel).Turn(y: 90 * corner);
        for (var y = 0.9f; y < height - 0.4f; y += 0.9f)
        {
            // How far the legs stand from the axis at the brace's lower end and one step higher,
            // by the same lean as the legs. At height 7 and y 0.9 that is about 0.41 and 0.37, so
            // the brace meets the legs as they close in.
            var (low, high) = (0.45f - 0.33f * y / height, 0.45f - 0.33f * (y + 0.9f) / height);
            mast += Beam(new(low, y, low), new(-high, y + 0.8f, high), 0.04f, Steel.Dark(0.1f)).Around(4);
        }
        return mast
            + Dish(0.5f).Turn(y: 200).At(0, height * 0.62f, -0.3f)
            + Dish(0.38f).Turn(y: 120).At(0.2f, height * 0.78f, 0)
            + Beam(new(0, height, 0), new(0, height + 1.4f, 0), 0.05f, Rust);
    }

    /// <summary>Looking along z.</summary>
    static Solid Dish(float radius) =>
        Cylinder(radius * 0.3f, radius * 0.35f, Concrete.Light(0.55f), 12, top: radius).Turn(x: 90);

    static void AddFlag(Group body, Vector3 place)
    {
        body.Add(
            Cylinder(0.06f, 3.4f, Steel.Light(0.2f), 8, top: 0.04f).At(place),
            Ball(0.09f, Signal, 8, 4).At(place + new Vector3(0, 3.4f, 0)));
        // Its origin lies beside the pole, so turning the group swings the cloth about the pole
        // and not about its own middle.
        var flag = body.Add(new Group("flag", place + new Vector3(0.05f, 2.75f, 0)));
        flag.Add(Box(0.6f, 0.75f, 0.04f, Side, 0).At(0.3f, -0.38f, 0));
        // Hangs inside "flag" at the end of the first half, so it follows that half and adds its
        // own turn at the seam.
        flag.Add(new Group("tip", new Vector3(0.6f, 0, 0))).Add(Box(0.6f, 0.75f, 0.04f, Side, 0).At(0.3f, -0.38f, 0));
    }

    /// <summary>
    /// Keys are a time and three angles. The tip turns against the first half at each key, which
    /// bends the cloth, and the last key repeats the first so that the loop closes without a jump.
    /// </summary>
    static Movement Waving() => new Movement("idle", 3)
        .Turn("body/flag", (0, 0, -14, 0), (0.8f, 0, 10, 0), (1.5f, 0, -8, 0), (2.2f, 0, 12, 0), (3, 0, -14, 0))
        .Turn("body/flag/tip", (0, 0, 24, 0), (0.8f, 0, -18, 0), (1.5f, 0, 20, 0), (2.2f, 0, -22, 0), (3, 0, 24, 0));

    static Movement AddRadar(Group body, Vector3 place)
    {
        body.Add(Cylinder(0.22f, 0.7f, Steel.Dark(0.3f), 10).At(place));
        body.Add(new Group("radar", place + new Vector3(0, 0.7f, 0))).Add(
            Box(2.2f, 0.75f, 0.12f, Steel.Light(0.1f), 0.03f).Turn(x: -10).At(0, 0.05f, 0),
            Box(0.12f, 0.12f, 0.7f, DarkSteel, 0).At(0, 0.2f, -0.35f));
        // Equal quarter turns, one a second; 360 is the same heading as 0, so the next round
        // follows on smoothly.
        return new Movement("scan", 4).Turn("body/radar", (0, 0, 0, 0), (1, 0, 90, 0), (2, 0, 180, 0), (3, 0, 270, 0), (4, 0, 360, 0));
    }
}
