/*
 * Offers muzzle flashes, projectiles and target rings as factories under string keys; a sketch is
 * built only when its factory is called, and anew for each call. Flashes, tracers and bolts are
 * modelled upright along y and pass through Shining, which lays them along z and makes them unlit.
 * Rocket and bomb turn themselves and set no shading, except for the rocket's flame. The rings are
 * flat on the ground from the start, so they skip the turn.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Shapes;

/// <summary>The fire before a barrel and what flies out of it, named like the weapons. All lies along z and shines by itself.</summary>
static class Gunfire
{
    static readonly Colour ember = Colour.Hex("FF7E1E"), flame = Colour.Hex("FFB52E"), core = Colour.Hex("FFF0B4"),
        light = Colour.Hex("FFE9A0"), hot = Colour.Hex("FFC24A"), danger = Colour.Hex("E8402A");

    /// <summary>
    /// The long tongue of a flash measures 2.2 * size * reach: 0.3 and 1 give 0.66 for the flame
    /// wagon, 1.25 and 1 give 2.75 for the mortar jeep.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Sketch>> All { get; } = new Dictionary<string, Func<Sketch>>
    {
        ["flash_Assault"] = () => Flash(0.42f, 1.2f),
        ["flash_GatlingCycle"] = () => Flash(0.46f, 1.5f),
        ["flash_Cruiser"] = () => Flash(0.4f, 1.9f),
        ["flash_Drone"] = () => Flash(0.45f, 1.2f),
        ["flash_FlameWagon"] = () => Flash(0.3f, 1),
        ["flash_RocketJeep"] = () => Flash(0.8f, 0.8f),
        ["flash_APC"] = () => Flash(0.8f, 1.1f),
        ["flash_Destroyer"] = () => Flash(1, 1.2f),
        ["flash_MortarJeep"] = () => Flash(1.25f, 1),

        ["strike_ring_1"] = () => OuterRing(flame),
        ["strike_ring_2"] = () => InnerRing(core),
        ["strike_ring_3"] = () => OuterRing(danger),
        ["strike_ring_4"] = () => InnerRing(danger.Light(0.3f)),

        ["shot_Assault"] = () => Tracers(0.085f, 2.4f, light),
        ["shot_GatlingCycle"] = () => Tracers(0.085f, 2, hot),
        ["shot_Drone"] = () => Tracers(0.1f, 2.2f, hot),
        ["shot_Cruiser"] = () => Shining(Bolt(0.075f, 4.2f, light)),
        ["shot_Destroyer"] = () => Shining(Bolt(0.2f, 2.4f, hot)),
        ["shot_APC"] = () => Shining(Bolt(0.16f, 2, hot)),
        ["shot_FlameWagon"] = () => Shining(Bolt(0.3f, 0.9f, ember)),
        ["shot_RocketJeep"] = Rocket,
        ["shot_MortarJeep"] = Bomb,
    };

    /// <param name="reach">How far it shoots forward, for its size.</param>
    static Sketch Flash(float size, float reach) => Shining((
        Cone(0.36f, 2.2f * reach, flame, 5)
        + Cone(0.17f, 1, ember, 4).Turn(x: 62).Around(6)
        + Ball(0.4f, core, 7, 4).At(0, 0.05f, 0)).Scale(size));

    /// <summary>In pairs: a single line of light looks like a fault of the picture.</summary>
    static Sketch Tracers(float radius, float length, Colour colour)
    {
        var bolt = Bolt(radius, length, colour);
        // Still upright here, so the shift along y becomes a lag along z. With a length of 2 the
        // second line flies 1.2 behind the first.
        return Shining(bolt.At(0.16f, 0, 0) + bolt.At(-0.16f, -0.6f * length, 0));
    }

    /// <summary>Thickest near its head.</summary>
    static Solid Bolt(float radius, float length, Colour colour) =>
        (Cylinder(radius * 0.5f, length * 0.8f, colour, 4, top: radius) + Cone(radius, length * 0.2f, core, 4).At(0, length * 0.8f, 0))
        .At(0, -length / 2, 0);

    static Sketch Rocket()
    {
        var body = new Part("body").Add((
            Cylinder(0.16f, 1.3f, Palette.Concrete.Light(0.6f), 6).At(0, -0.6f, 0)
            + Cylinder(0.165f, 0.3f, Colour.Hex("4C8BD0"), 6).At(0, 0.1f, 0)
            + Cone(0.16f, 0.4f, Palette.Concrete.Light(0.8f), 6).At(0, 0.7f, 0)
            + Box(0.03f, 0.35f, 0.3f, Palette.DarkSteel, 0).At(0, -0.6f, 0.25f).Around(4)).Turn(x: 90));
        // A part of its own, because shading belongs to a whole part and the hull is not unlit.
        // The opposite turn sends the flame backwards from z = -0.6, just where the hull ends.
        body.Add(new Part("fire") { Shading = Shading.Unlit }).Add(Cone(0.2f, 1.5f, flame, 5).At(0, 0.6f, 0).Turn(x: -90));
        return new Sketch(body);
    }

    /// <summary>
    /// Tail, belly and nose meet end to end at -0.2 and 0.2, so the bomb reaches from -0.55 to 0.55
    /// around its origin; only the fins stick out behind.
    /// </summary>
    static Sketch Bomb() => new(new Part("body").Add((
        Cylinder(0.1f, 0.35f, Palette.DarkSteel, 7, top: 0.24f).At(0, -0.55f, 0)
        + Cylinder(0.24f, 0.4f, Palette.DarkSteel.Light(0.15f), 7).At(0, -0.2f, 0)
        + Cone(0.24f, 0.35f, Palette.Signal, 7).At(0, 0.2f, 0)
        + Box(0.04f, 0.3f, 0.22f, Palette.DarkSteel, 0).At(0, -0.75f, 0.14f).Around(4)).Turn(x: 90)));

    /// <summary>Marks on the ground a metre around the place that aircraft attack.</summary>
    static Sketch OuterRing(Colour colour) =>
        new(new Part("body") { Shading = Shading.Unlit }.Add(Box(0.2f, 0.02f, 0.07f, colour, 0).At(0, 0, 0.96f).Around(18)));

    /// <summary>Four wedges that point to its middle.</summary>
    static Sketch InnerRing(Colour colour) => new(new Part("body") { Shading = Shading.Unlit }.Add(
        Plan(0.02f, colour, 0, 1, new(0, 0.28f), new(0.14f, 0.72f), new(-0.14f, 0.72f)).Around(4)));

    /// <summary>
    /// Turns +y into +z, so whatever is passed in must point upwards.
    /// </summary>
    static Sketch Shining(Solid upright) => new(new Part("body") { Shading = Shading.Unlit }.Add(upright.Turn(x: 90)));
}
