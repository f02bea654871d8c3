namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

static class Tank
{
    public static Sketch Build()
    {
        var body = new Group("body");
        body.Add(
            Profile(2.1f, Olive, 0.06f, new(2.55f, 0.95f), new(1.55f, 1.3f), new(-2.4f, 1.3f), new(-2.65f, 0.85f), new(-2.2f, 0.45f), new(2.1f, 0.45f)),
            Track().At(1.28f, 0, 0).Both(),
            // Engine deck, exhausts and the tools that every crew straps on.
            Box(1.5f, 0.07f, 1.1f, Olive.Dark(0.18f)).At(0, 1.3f, -1.7f),
            Box(1.3f, 0.05f, 0.1f, DarkSteel, 0).Row(4, z: 0.24f).At(0, 1.36f, -1.7f),
            Box(0.34f, 0.24f, 0.4f, Rust.Dark(0.25f)).At(0.62f, 0.95f, -2.68f).Both(),
            Box(0.1f, 0.08f, 1.3f, Wood).At(1.52f, 1.27f, -0.4f),
            Box(0.22f, 0.16f, 0.12f, Signal.Light(0.3f)).At(0.72f, 1.08f, 2.2f).Both());
        var turret = body.Add(new Group("turret", new Vector3(0, 1.3f, -0.15f)));
        turret.Add(
            Cylinder(0.86f, 0.1f, DarkSteel, 14),
            Plan(0.58f, Olive.Light(0.05f), 0.07f, 0.8f,
                new(0.55f, 1.3f), new(1.12f, 0.55f), new(1.08f, -0.85f), new(0.7f, -1.25f),
                new(-0.7f, -1.25f), new(-1.08f, -0.85f), new(-1.12f, 0.55f), new(-0.55f, 1.3f)).At(0, 0.08f, 0),
            Box(1.35f, 0.34f, 0.5f, Olive.Dark(0.12f)).At(0, 0.16f, -1.38f),
            Cylinder(0.3f, 0.16f, Olive.Dark(0.15f), 12, chamfer: 0.04f).At(0.38f, 0.64f, -0.1f),
            Cylinder(0.23f, 0.08f, DarkSteel, 10, chamfer: 0.03f).At(0.38f, 0.78f, -0.1f),
            Box(0.26f, 0.2f, 0.3f, Steel.Dark(0.35f)).At(-0.42f, 0.64f, 0.35f),
            Box(0.2f, 0.1f, 0.02f, Glass, 0).At(-0.42f, 0.7f, 0.51f),
            Beam(new(-0.72f, 0.6f, -0.85f), new(-0.78f, 2.2f, -1.05f), 0.035f, DarkSteel),
            Box(0.95f, 0.06f, 0.5f, Side).At(0, 0.65f, -0.72f),
            Box(0.05f, 0.24f, 0.8f, Side, 0.01f).Turn(z: 19).At(1.09f, 0.2f, -0.2f).Both());
        turret.Add(new Group("barrel", new Vector3(0, 0.36f, 1.0f))).Add(
            Box(0.66f, 0.4f, 0.4f, Olive.Dark(0.1f), 0.06f).At(0, -0.2f, 0.1f),
            Cylinder(0.105f, 2.5f, Olive.Dark(0.05f), 10, top: 0.085f).Turn(x: 90).At(0, 0, 0.2f),
            Cylinder(0.135f, 0.45f, Olive.Dark(0.2f), 10, chamfer: 0.02f).Turn(x: 90).At(0, 0, 1.3f),
            Cylinder(0.14f, 0.34f, DarkSteel, 10, chamfer: 0.02f).Turn(x: 90).At(0, 0, 2.5f));
        return new Sketch(
            body,
            new Movement("shoot", 0.5f, loops: false)
                .Move("body/turret/barrel", (0, 0, 0.36f, 1.0f), (0.06f, 0, 0.36f, 0.62f), (0.5f, 0, 0.36f, 1.0f))
                .Call(0, "Shot"));
    }

    /// <summary>The right one, in the middle of its own width.</summary>
    static Solid Track() =>
        Profile(0.5f, DarkSteel, 0.05f, new(2.45f, 0.62f), new(2.3f, 0.95f), new(-2.35f, 0.95f), new(-2.55f, 0.62f), new(-1.9f, 0.04f), new(1.8f, 0.04f))
        + Cylinder(0.27f, 0.56f, Steel.Dark(0.45f), 10).Turn(z: -90).At(-0.28f, 0.33f, 0).Row(6, z: 0.68f).At(0, 0, -0.05f)
        + Cylinder(0.1f, 0.6f, Olive, 8).Turn(z: -90).At(-0.3f, 0.33f, 0).Row(6, z: 0.68f).At(0, 0, -0.05f)
        + Box(0.66f, 0.07f, 5.0f, Olive.Dark(0.06f), 0.02f).At(0.02f, 0.98f, -0.05f)
        + Box(0.06f, 0.42f, 0.78f, Olive, 0.015f).Row(6, z: 0.82f).At(0.33f, 0.58f, -0.05f);
}
