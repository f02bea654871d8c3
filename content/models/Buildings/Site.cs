namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What stands on and around every building.</summary>
static class Site
{
    /// <summary>A concrete slab of plates, so that its tone varies and shadows at walls find corners to lie on.</summary>
    public static Solid Pad(float width, float depth, float plate = 2)
    {
        var (columns, rows) = ((int)MathF.Round(width / plate), (int)MathF.Round(depth / plate));
        var pad = Box(width, 0.14f, depth, DarkConcrete, 0.05f);
        for (var x = 0; x < columns; x++)
        {
            for (var z = 0; z < rows; z++)
            {
                var tone = Noise(x, z) * 0.09f;
                pad += Box(plate - 0.05f, 0.07f, plate - 0.05f, DarkConcrete.Light(0.06f + tone), 0.02f)
                    .At((x - (columns - 1) / 2f) * plate, 0.13f, (z - (rows - 1) / 2f) * plate);
            }
        }
        return pad;
    }

    /// <summary>A pane in its frame, looking along -z.</summary>
    public static Solid Window(float width, float height) =>
        Box(width + 0.14f, height + 0.14f, 0.08f, Concrete.Dark(0.25f), 0.02f).At(0, -0.07f, 0)
        + Box(width, height, 0.1f, Glass, 0).At(0, 0, -0.02f);

    public static Solid Ladder(float height)
    {
        var ladder = Beam(new(0.2f, 0, 0), new(0.2f, height, 0), 0.05f, Steel.Dark(0.4f)).Both();
        for (var y = 0.3f; y < height; y += 0.45f)
            ladder += Beam(new(-0.2f, y, 0), new(0.2f, y, 0), 0.04f, Steel.Dark(0.4f));
        return ladder;
    }

    /// <summary>A round one.</summary>
    public static Solid Railing(float radius) =>
        Beam(new(radius, 0, 0), new(radius, 0.5f, 0), 0.04f, Signal).Around(8)
        + Beam(new(radius, 0.5f, 0), new(radius * MathF.Sqrt(0.5f), 0.5f, radius * MathF.Sqrt(0.5f)), 0.04f, Signal).Around(8);

    /// <summary>Two layers, along x.</summary>
    public static Solid Sandbags(int count) =>
        Box(0.62f, 0.26f, 0.4f, Sand.Light(0.25f), 0.1f).Row(count, x: 0.64f)
        + Box(0.62f, 0.26f, 0.4f, Sand.Light(0.32f), 0.1f).Row(count - 1, x: 0.64f).At(0, 0.24f, 0);

    public static Solid LampPost() =>
        Cylinder(0.16f, 0.3f, DarkConcrete, 8)
        + Cylinder(0.07f, 4.2f, Steel.Dark(0.35f), 8, top: 0.05f)
        + Beam(new(0, 4.1f, 0), new(0, 4.35f, -0.9f), 0.07f, Steel.Dark(0.35f))
        + Box(0.34f, 0.12f, 0.55f, Steel.Dark(0.2f)).At(0, 4.3f, -1.0f)
        + Box(0.26f, 0.04f, 0.45f, Signal.Light(0.6f), 0).At(0, 4.27f, -1.0f);

    /// <summary>Always the same value between -1 and 1 for the same place.</summary>
    public static float Noise(int x, int z)
    {
        var mixed = (uint)(x * 374761393 + z * 668265263);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return ((mixed ^ mixed >> 16) & 0xFFFF) / 32767.5f - 1;
    }
}
