/*
 * Builds walls, openings, roofs and roof fittings as solids that callers add together. Storeys
 * stacks walls from y = 0, so a roof belongs at floors * storey, and a door goes into the bay
 * whose index was passed in doors, because Storeys merely leaves that bay empty. GableRoof gets
 * its sheeted sides from Slope. The methods keep no state between calls; their results depend on
 * the arguments and the palette colours.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Walls, windows, doors and roofs. Fronts look along -z.</summary>
static class House
{
    public static readonly Colour Wall = Concrete.Light(0.28f);

    /// <summary>Storeys with rows of windows; the front leaves room for a door where asked.</summary>
    public static Solid Storeys(
        float width,
        float depth,
        int floors,
        Colour wall,
        float storey = 2.1f,
        int windows = 4,
        int sideWindows = 3,
        params int[] doors)
    {
        // The base is wider than the walls by 0.15 a side and overlaps the ground floor, which
        // also starts at y = 0. It adds nothing to the height a roof must allow for.
        var house = Box(width + 0.3f, 0.3f, depth + 0.3f, DarkConcrete, 0.05f);
        for (var floor = 0; floor < floors; floor++)
        {
            var y = floor * storey;
            // Walls step in by 0.07 a side per floor, so window positions below come from wide and
            // deep, not from the arguments.
            var (wide, deep) = (width - floor * 0.14f, depth - floor * 0.14f);
            house += Box(wide, storey, deep, wall.Tone(floor % 2 * -0.05f), 0.06f, 0.985f).At(0, y, 0);
            // The band is 0.12 high and starts 0.06 under the floor line, so it covers the joint
            // between two storeys. The ground floor has no joint.
            if (floor > 0)
                house += Box(wide + 0.2f, 0.12f, deep + 0.2f, DarkConcrete, 0.03f).At(0, y - 0.06f, 0);
            // Bays are centred on x = 0. With wide 3.2 and two windows the step is 1.3 and the
            // centres are -0.65 and 0.65, which is where a caller must put the door for index 0 or
            // 1.
            var step = (wide - 0.6f) / windows;
            for (var i = 0; i < windows; i++)
            {
                // Door indices count from -x and matter on the ground floor alone; upper floors
                // keep their full row.
                if (floor > 0 || !doors.Contains(i))
                    house += Window(step * 0.5f, 0.75f).At(
                        (i - (windows - 1) / 2f) * step, y + storey * 0.44f, -deep / 2 + 0.01f);
            }
            // Zero means blank side walls, and the guard also keeps the bay width from being
            // divided by zero.
            if (sideWindows > 0)
            {
                var side = Window((deep - 0.6f) / sideWindows * 0.5f, 0.75f).Turn(y: -90).Row(
                    sideWindows, z: (deep - 0.6f) / sideWindows);
                house += side.At(wide / 2 - 0.01f, y + storey * 0.44f, 0).Both();
            }
        }
        return house;
    }

    /// <summary>A pane in its frame.</summary>
    public static Solid Window(float width, float height) =>
        Box(width + 0.14f, height + 0.14f, 0.08f, Concrete.Dark(0.25f), 0).At(0, -0.07f, 0)
        + Box(width, height, 0.12f, Glass, 0);

    /// <summary>
    /// The three layers get deeper from frame to leaf to middle strip (0.1, 0.16, 0.18), so each
    /// shows in front of the one before instead of sharing its face.
    /// </summary>
    public static Solid Door(float width, float height, Colour colour) =>
        Box(width + 0.2f, height + 0.12f, 0.1f, Roof.Dark(0.2f), 0.02f)
        + Box(width, height, 0.16f, colour, 0)
        + Box(0.05f, height - 0.05f, 0.18f, colour.Dark(0.4f), 0);

    /// <summary>A rolling door of slats, wide enough for a vehicle.</summary>
    public static Solid Gate(float width, float height, Colour colour)
    {
        // Rounds down, then stretches the slats to fill the height: 1.7 gives 5 slats at a pitch
        // of 0.34, each 0.29 high with a 0.05 gap. Height must be at least 0.3, or there are no
        // slats to divide by.
        var slats = (int)(height / 0.3f);
        // Row centres its copies, so the slats are lifted by half the height less half a pitch to
        // start the lowest at y = 0.
        return Box(width + 0.3f, height + 0.2f, 0.12f, DarkConcrete.Dark(0.25f), 0.03f)
            + Box(width, height / slats - 0.05f, 0.18f, colour, 0)
                .Row(slats, y: height / slats).At(0, height / 2 - height / slats / 2, 0);
    }

    /// <summary>A dark deck with a raised edge.</summary>
    public static Solid FlatRoof(float width, float depth) =>
        Box(width, 0.26f, depth, Roof.Dark(0.08f), 0.06f)
        + Site.Plates(width - 0.3f, depth - 0.3f, 1.8f, Roof.Light(0.05f), 0).At(0, 0.27f, 0)
        + Box(width, 0.14f, 0.16f, Roof, 0.03f).Row(2, z: depth - 0.16f).At(0, 0.25f, 0)
        + Box(0.16f, 0.14f, depth - 0.3f, Roof, 0.03f).Row(2, x: width - 0.16f).At(0, 0.25f, 0);

    /// <summary>Two slopes that meet along z.</summary>
    public static Solid GableRoof(float width, float depth, float height, Colour colour) =>
        Profile(depth, colour.Dark(0.25f), 0, new(-width / 2, 0), new(width / 2, 0), new(0, height)).Turn(y: 90)
        + Slope(width, depth, height, colour).Both()
        + Box(0.3f, 0.1f, depth + 0.1f, colour.Dark(0.15f), 0.03f).At(0, height, 0);

    /// <summary>A half barrel along z.</summary>
    public static Solid RoundRoof(float width, float depth, float height, Colour colour)
    {
        const int steps = 8;
        var roof = Solid.Nothing;
        for (var i = 0; i < steps; i++)
        {
            // Eight wedges of 22.5 degrees share the centre point. The first edge lies at x =
            // width / 2, y = 0, and the fifth wedge starts at the top, y = height. Width and
            // height scale apart, so the arch may be flatter than a circle.
            var (from, to) = (MathF.PI * i / steps, MathF.PI * (i + 1) / steps);
            roof += Profile(
                depth, colour.Tone(i % 2 * 0.05f), 0,
                new(MathF.Cos(from) * width / 2, MathF.Sin(from) * height),
                new(MathF.Cos(to) * width / 2, MathF.Sin(to) * height),
                new(0, 0)).Turn(y: 90);
        }
        return roof;
    }

    public static Solid AirUnit() =>
        Box(0.75f, 0.42f, 0.6f, Steel.Light(0.1f), 0.05f) + Cylinder(0.2f, 0.05f, DarkSteel, 8).At(0, 0.42f, 0);

    /// <summary>
    /// The painted bands follow the taper. At 0.84 of the height the stack has narrowed to 0.832 of
    /// its radius and the band starts at 0.86, so it stays just outside. Changing the top radius
    /// means changing the bands too.
    /// </summary>
    public static Solid Chimney(float radius, float height) =>
        Cylinder(radius, height, Concrete.Light(0.1f), 12, top: radius * 0.8f)
        + Cylinder(radius * 0.86f, height * 0.1f, Rust, 12, top: radius * 0.84f).At(0, height * 0.84f, 0)
        + Cylinder(radius * 0.92f, height * 0.1f, Rust, 12, top: radius * 0.89f).At(0, height * 0.58f, 0)
        + Cylinder(radius * 0.6f, 0.02f, DarkSteel, 12).At(0, height, 0);

    /// <summary>
    /// Makes the +x side, which GableRoof doubles. The sheet is laid flat with its inner end at the
    /// origin, tilted there, then lifted to the ridge; turning it after the lift would swing it
    /// away from the ridge.
    /// </summary>
    static Solid Slope(float width, float depth, float height, Colour colour)
    {
        var angle = float.RadiansToDegrees(MathF.Atan2(height, width / 2));
        // The extra 0.25 is the overhang at the eaves. Width 3.4 and height 0.8 give a slope of
        // 1.88 and a sheet of 2.13.
        var length = MathF.Sqrt(width * width / 4 + height * height) + 0.25f;
        // Sheets of metal, laid one over the other.
        var sheets = Math.Max(2, (int)MathF.Round(depth / 1.1f));
        // Seams lie between sheets, hence one fewer. Depth 3 gives 3 sheets and 2 seams 1.13
        // apart; the minimum of two sheets leaves at least one seam.
        var edge = Site.Plates(length - 0.06f, 0.1f, 99, colour.Dark(0.22f), 0)
            .Row(sheets - 1, z: (depth + 0.4f) / sheets).At(0, 0.135f, 0);
        return (Box(length, 0.12f, depth + 0.4f, colour, 0.03f) + edge).At(length / 2, 0, 0).Turn(z: -angle).At(0, height, 0);
    }
}
