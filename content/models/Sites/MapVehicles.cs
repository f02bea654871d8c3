/*
 * Builds the small vehicles that move over the map, a tank and a truck, with their main bodies in
 * Side. Neither has moving parts; each is one body, facing positive z. The truck always gets the
 * same chassis and cab, and a load name then decides what goes on the back.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What is on its way over the map: toys, short, high, and all in the colour of their owner.</summary>
static class MapVehicles
{
    /// <summary>Vehicles of the map are toys: short, high, and all in the colour of their owner.</summary>
    public static Sketch Tank() => new(new Part("body").Add(
        Box(0.55f, 0.72f, 2.7f, DarkSteel.Light(0.12f), 0.14f).At(0.72f, 0, 0).Both(),
        Profile(1.25f, Side, 0.06f, new(-1.25f, 0.3f), new(1.1f, 0.3f), new(1.35f, 0.62f), new(0.8f, 0.95f), new(-1.25f, 0.95f)),
        Plan(
            0.55f, Side, 0.1f, 0.8f, new(-0.62f, -0.6f), new(-0.62f, 0.35f), new(-0.3f, 0.75f), new(0.3f, 0.75f),
            new(0.62f, 0.35f), new(0.62f, -0.6f)).At(0, 0.95f, -0.15f),
        Cylinder(0.13f, 1.7f, DarkSteel.Light(0.2f), 6).Turn(x: 90).At(0, 1.2f, 0.5f), Cylinder(0.19f, 0.34f, DarkSteel, 6).Turn(x: 90).At(0, 1.2f, 2.0f),
        Cylinder(0.26f, 0.12f, Concrete.Light(0.6f), 8).At(0.05f, 1.5f, -0.25f)));

    /// <summary>What it carries lies open.</summary>
    public static Sketch Truck(string load)
    {
        // Turned so that the axle runs along x. Its centre goes to y = 0.34, the radius, so it
        // just touches the ground; three on one side are mirrored to make six.
        var wheel = Cylinder(0.34f, 0.3f, DarkSteel, 8).Turn(z: 90);
        var body = new Part("body").Add(
            Box(1.25f, 0.3f, 3.6f, DarkSteel.Light(0.18f), 0.04f).At(0, 0.35f, 0),
            Box(1.35f, 1.1f, 0.95f, Side, 0.14f, 0.9f).At(0, 0.5f, 1.35f), Box(1.1f, 0.36f, 0.1f, Glass, 0).At(0, 1.02f, 1.78f),
            Box(1.0f, 0.05f, 0.5f, Concrete.Light(0.6f), 0).At(0, 1.6f, 1.3f),
            (wheel.At(0.75f, 0.34f, 1.2f) + wheel.At(0.75f, 0.34f, -0.5f) + wheel.At(0.75f, 0.34f, -1.25f)).Both());
        var bed = Box(1.4f, 0.16f, 2.5f, Side, 0.03f).At(0, 0.62f, -0.55f) + (Box(0.1f, 0.45f, 2.5f, Side, 0.02f).At(0.66f, 0.7f, -0.55f)).Both()
            + Box(1.4f, 0.45f, 0.1f, Side, 0.02f).At(0, 0.7f, -1.75f);
        // Names must match exactly. "oil" puts a tank where the others have the open bed, and a
        // name not listed, or null, gets the bed with rust-coloured rocks.
        body.Add(load switch
        {
            "oil" => Cylinder(0.66f, 2.4f, Concrete.Light(0.55f), 10, chamfer: 0.14f).Turn(x: 90).At(0, 1.2f, -1.75f)
                + Cylinder(0.69f, 0.5f, Side, 10).Turn(x: 90).At(0, 1.2f, -0.8f),
            "empty" => bed,
            "silver" => bed + Rocks(Concrete.Light(0.8f)),
            "scrap" => bed + Site.Crate(0.78f).At(-0.1f, 0.76f, 0.1f) + Site.Crate(0.72f).Turn(y: 9).At(0.1f, 0.76f, -0.75f)
                + Site.Crate(0.6f).Turn(y: -14).At(-0.08f, 0.76f, -1.4f) + Site.Crate(0.55f).Turn(y: 24).At(0, 1.52f, -0.3f),
            _ => bed + Rocks(Colour.Mix(Rust, DarkSteel, 0.2f)),
        });
        return new Sketch(body);

        // Five blocks that alternate between x = -0.25 and 0.25 while z steps back from 0.3 to
        // -1.46, which keeps their middles within the bed. The height goes 0.75, 0.89, 1.03 and
        // starts again, so the heap looks uneven.
        static Solid Rocks(Colour colour) => Enumerable.Range(0, 5).Aggregate(Solid.Nothing, (all, i) =>
            all + Box(0.62f, 0.5f, 0.6f, colour.Tone(Noise.At(i, 4) * 0.12f), 0.14f, 0.75f).Turn(y: i * 50)
                .At(i % 2 * 0.5f - 0.25f, 0.75f + i % 3 * 0.14f, 0.3f - i * 0.44f));
    }
}
