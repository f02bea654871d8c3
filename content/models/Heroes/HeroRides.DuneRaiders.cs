/*
 * Builds the rides and figures of one group of heroes, each from a stock vehicle or soldier with
 * extra solids put on it. The table maps a hero's name to a function, and the shared All list
 * joins it with the other tables under lower-case keys, so "Jackal" is asked for as "ride_jackal".
 * Nothing is modelled until such a function is called, and each call runs the whole chain again.
 * Vehicles are painted first and dressed afterwards with With and On, while the one figure on foot
 * hands its pack, hat and weapon to Soldier.Build. Some trucks pass through Armed, which
 * NewMilitia's entries use too.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

static partial class HeroRides
{
    /// <summary>
    /// These differ only in case from names such as the imported Rust, and both kinds fit wherever
    /// a colour is taken, so a slip of the shift key compiles and merely changes the look. The
    /// lower-case rust colours Scorpion's hat band and the side strips and turret roll of Dune;
    /// dune paints that tank as a whole. C# does not fix the order in which static fields of a
    /// partial class are set when they stand in different files. That does no harm here, because
    /// the colours are read inside the builders, after All has been filled.
    /// </summary>
    static readonly Colour rust = Colour.Hex("9C5530"), dune = Colour.Hex("B08A50");

    /// <summary>
    /// Names must stay unique across all joined tables, even when lower-cased: a repeat within this
    /// table silently replaces the earlier entry, while one in another table makes ToDictionary
    /// throw as All is set up. Compound pieces are put together around the origin, then turned and
    /// placed as one. In Simoom's fan the second and third blades are moved before they are turned,
    /// so their offset swings round the hub with them; each reaches 0.05 + 0.75 = 0.80, the radius
    /// of the dark disc behind. Coyote's cross has bars starting at 1.3 and 1.18, both centred at
    /// 1.35 like their box.
    /// </summary>
    static Dictionary<string, Func<Sketch>> DuneRaiders => new()
    {
        // Spikes like his hair.
        ["Jackal"] = () => Trucks.Jeep().Painted(Colour.Hex("8A4A34"))
            .With(
                Gear.Plough(2.2f).Scale(0.85f).At(0, 0.1f, 2.15f), Gear.Teeth(4, 0.6f).Scale(0.8f).At(0.85f, 1.0f, -0.6f).Both(),
                Box(0.12f, 0.85f, 0.3f, Enemy.Light(0.05f), 0.02f, 0.3f).Row(5, z: 0.36f).At(0, 1.78f, -0.95f),
                Gear.Skull(0.42f).At(0, 1.05f, 1.5f),
                Cylinder(0.09f, 1.3f, Steel, 8).Turn(x: -24).At(0.72f, 0.8f, -1.7f).Both(),
                Gear.Speaker(0.7f, Signal).At(0.55f, 1.15f, 1.7f)),
        ["Scorpion"] = () => Soldier.Build(new(Scrap)
        {
            IsArmoured = false, Weapon = Soldier.Launcher,
            Pack = Cylinder(0.12f, 0.5f, Colour.Hex("8FA82E"), 8, chamfer: 0.03f).At(0.1f, 0, 0).Both()
                + Pipe(0.035f, DarkSteel, 6, new(0, 0.3f, 0), new(0, 0.85f, -0.35f), new(0, 1.25f, -0.15f), new(0, 1.2f, 0.25f))
                + Cone(0.07f, 0.25f, Signal, 6).Turn(x: 115).At(0, 1.2f, 0.24f),
            Hat = Ball(0.15f, DarkSteel.Dark(0.2f), 8, 5).At(0, 0.64f, -0.03f)
                + Cylinder(0.158f, 0.05f, rust, 10).At(0, 0.79f, -0.01f),
        }),
        ["Mirage"] = () => Trucks.Carrier().Painted(Colour.Hex("C2AC84"))
            .With(
                Beam(new(1.1f, 1.7f, 0.6f), new(1.1f, 3.1f, 0.6f), 0.07f, Wood).Both(),
                Beam(new(1.1f, 1.7f, -2.5f), new(1.1f, 2.9f, -2.5f), 0.07f, Wood).Both(),
                House.RoundRoof(2.5f, 3.3f, 0.35f, Colour.Hex("2F8F96")).At(0, 2.95f, -0.95f),
                Gear.Plate(0.8f, 0.75f, Glass.Light(0.4f)).Turn(y: 90).Row(3, z: 1.2f).At(1.16f, 0.85f, -0.4f).Both()),
        // Half a workshop, half a stove.
        ["Ember"] = () => Armed(Trucks.Open().Painted(Colour.Hex("A0603A")), new(0, 2.55f, 1.5f))
            .With(
                Cylinder(0.62f, 1.4f, DarkSteel.Light(0.1f), 12, chamfer: 0.08f).At(0, 1.2f, -0.2f),
                Box(0.6f, 0.5f, 0.06f, Rust.Light(0.35f), 0).Turn(y: 90).At(0.62f, 1.5f, -0.2f).Both(),
                Gear.Chimney(1.5f).At(0, 2.55f, -0.2f),
                (
                    Cylinder(0.2f, 1.15f, Colour.Hex("D9702E"), 10, chamfer: 0.06f)
                        + Cylinder(0.06f, 0.12f, Signal, 6).At(0, 1.15f, 0)).Row(3,
                    x: 0.46f).At(0, 1.85f, -2.7f),
                Gear.Plough(2.5f).At(0, 0.2f, 3.3f)),
        ["Firefly"] = () => Aircraft.Drone().Painted(Colour.Hex("6E4A3E"))
            .With(
                Ball(0.30f, Signal.Light(0.35f), 10, 6).At(0, 0.34f, -0.95f),
                Cylinder(0.22f, 0.12f, Rust, 10).Turn(x: 90).At(0, 0.62f, -0.80f),
                Beam(new(0.12f, 0.8f, 0.6f), new(0.4f, 1.35f, 0.95f), 0.035f, DarkSteel).Both(),
                Ball(0.07f, Signal.Light(0.3f), 6, 4).At(0.4f, 1.3f, 0.95f).Both(),
                Ball(0.13f, Signal.Light(0.2f), 8, 5).At(0.18f, 0.55f, 0.68f).Both()),
        ["Mudlark"] = () => Armed(Trucks.Tanker().Painted(Colour.Hex("7A6A48")), new(0, 2.55f, 1.5f))
            .With(
                Cylinder(
                    1.0f, 3.2f, Colour.Hex("6E6A3E"), 14, chamfer: 0.1f).Turn(x: 90).Scale(1.12f, 0.92f, 1).At(0, 1.86f, -2.8f),
                Ball(0.3f, Colour.Hex("8FA040"), 7, 4).Scale(1.2f, 0.5f, 1.1f).Row(4, z: 0.8f).At(0.5f, 2.62f, -1.3f),
                Pipe(
                    0.11f, DarkSteel, 8, new(-1.1f, 1.6f, -2.6f), new(-1.35f, 2.4f, -1.6f), new(-1.1f, 2.7f, 0.2f),
                    new(-0.6f, 2.9f, 1.9f)),
                Cylinder(0.2f, 0.5f, Rust, 8, top: 0.13f).Turn(x: 84).At(-0.58f, 2.9f, 1.9f)),
        // Signposts, taps, spoons: what shines comes along.
        ["Magpie"] = () => Armed(Trucks.Open().Painted(Colour.Hex("34363C")), new(0, 2.55f, 1.5f))
            .With(
                Box(2.36f, 0.4f, 0.5f, Gear.White, 0.04f).Row(3, z: 1.25f).At(0, 1.25f, -1.2f),
                (
                    Beam(new(0, 0, 0), new(0, 1.9f, 0), 0.08f, Steel)
                        + Profile(
                            0.06f, Signal, 0, new(-0.6f, 1.4f), new(0.5f, 1.4f), new(0.75f, 1.58f), new(0.5f, 1.76f),
                            new(-0.6f, 1.76f))).Turn(y: 90,
                    z: 8).At(0.5f, 1.9f, -2.0f),
                (
                    Beam(new(0, 0, 0), new(0, 1.6f, 0), 0.08f, Steel)
                        + Cylinder(0.36f, 0.06f, Enemy, 8).Turn(x: 90).At(0, 1.5f, 0)).Turn(z: -10).At(-0.6f,
                    1.9f, -1.3f),
                Ball(0.3f, Steel.Light(0.4f), 7, 4).Row(3, x: 0.55f).At(0, 2.0f, -0.3f),
                Ball(0.24f, Signal.Light(0.2f), 7, 4).Row(2, x: 0.7f).At(0, 2.2f, -0.8f)),
        // The desert bus still has its roof rack and its sign.
        ["Dune"] = () => Tank.Heavy().Painted(dune)
            .With(
                Box(2.2f, 0.9f, 0.1f, Colour.Hex("E8DFC8"), 0.02f).At(0, 1.3f, -2.95f),
                Box(0.8f, 0.4f, 0.5f, Rust, 0.05f).At(-0.6f, 1.48f, -2.4f),
                Box(0.6f, 0.35f, 0.5f, Colour.Hex("2F7F86"), 0.05f).At(0.3f, 1.48f, -2.4f),
                Gear.Roll(1.0f, Gear.Canvas).At(-0.1f, 1.86f, -2.4f), Box(0.78f, 0.07f, 5.2f, rust, 0).At(1.46f, 1.15f, 0).Both())
            .On(
                "Turret", Box(1.5f, 0.42f, 0.1f, DarkSteel, 0.02f).At(0, 0.78f, 0.75f),
                Box(1.1f, 0.16f, 0.03f, Signal.Light(0.3f), 0).At(0, 0.91f, 0.81f),
                Gear.Roll(1.6f, rust).At(-0.8f, 0.75f, -1.3f)),
        ["Viper"] = () => Trucks.Jeep().Painted(Colour.Hex("3A564C"))
            .With(
                House.RoundRoof(1.75f, 2.0f, 0.5f, Colour.Hex("2E4640")).At(0, 1.25f, -0.95f),
                Box(1.74f, 0.3f, 2.0f, Colour.Hex("2E4640"), 0.03f).At(0, 1.0f, -0.95f),
                Cone(0.11f, 0.42f, Gear.Bone, 6).Turn(x: 180).At(0.42f, 0.78f, 2.02f).Both(),
                Ball(0.13f, Colour.Hex("6FD05A"), 8, 5).At(0.55f, 0.92f, 1.88f).Both(),
                Box(0.3f, 0.03f, 1.0f, Colour.Hex("6FD05A"), 0).At(0, 1.05f, 1.35f)),
        ["Badger"] = () => Tank.Light().Painted(Colour.Hex("3A3A3C"))
            .With(
                Box(0.62f, 0.06f, 1.5f, Gear.White, 0).Turn(x: 13).At(0, 1.08f, 1.5f), Gear.Plough(2.9f).At(0, 0.1f, 2.9f),
                Gear.Teeth(4, 0.8f).At(1.45f, 0.95f, 0).Both())
            .On(
                "Turret", Box(0.5f, 0.05f, 1.9f, Gear.White, 0).At(0, 0.56f, -0.05f),
                Cone(0.13f, 0.3f, DarkSteel.Light(0.15f), 6).At(0.6f, 0.52f, 0.4f).Both()),
        ["Locust"] = () => Trucks.RocketLauncher().Painted(Colour.Hex("8A8440"))
            .With(
                Ball(0.34f, Colour.Hex("9CCB46"), 10, 6).At(0.62f, 2.1f, 2.35f).Both(),
                Beam(new(0.4f, 2.4f, 2.0f), new(0.9f, 4.0f, 2.8f), 0.05f, DarkSteel).Both(),
                Cylinder(0.14f, 0.62f, Signal, 8).Row(4, z: 0.34f).At(1.25f, 0.95f, 0.3f).Both(),
                Gear.Teeth(3, 0.9f).At(1.15f, 1.2f, -1.6f).Both()),
        ["Snare"] = () => Armed(Trucks.Open().Painted(Colour.Hex("7C6240")), new(0, 2.55f, 1.5f))
            .With(
                // Mines on racks, and rolls of wire.
                (
                    Box(0.08f, 1.0f, 2.6f, DarkSteel, 0)
                        + (
                            Cylinder(0.33f, 0.14f, Olive.Dark(0.2f), 10, chamfer: 0.03f)
                                + Cylinder(0.12f, 0.18f, Enemy, 8)).Turn(z: -90).Row(3,
                            z: 0.8f).At(0.05f, 0.5f, 0)).At(1.15f,
                    1.65f, -1.3f).Both(),
                (
                    Cylinder(0.5f, 0.35f, Steel.Dark(0.2f), 14, chamfer: 0.06f)
                        + Cylinder(0.22f, 0.4f, DarkSteel, 8)).Turn(z: 90).At(0.2f,
                    2.4f, -2.2f),
                (
                    Cylinder(0.5f, 0.35f, Steel, 14, chamfer: 0.06f) + Cylinder(0.22f, 0.4f, DarkSteel, 8)).Turn(z: 90).At(0.2f,
                    2.4f, -0.9f)),
        // It makes its own storm.
        ["Simoom"] = () => Trucks.Carrier().Painted(Colour.Hex("B4783E"))
            .With(
                Cylinder(0.95f, 0.5f, DarkSteel.Light(0.1f), 18, chamfer: 0.06f).Turn(x: 90).At(0, 2.75f, -2.1f),
                Cylinder(0.80f, 0.52f, DarkSteel.Dark(0.2f), 18).Turn(x: 90).At(0, 2.75f, -2.1f),
                (
                    Box(0.28f, 0.75f, 0.05f, Signal, 0).Turn(z: 0).At(0, 0.05f, 0)
                        + Box(0.28f, 0.75f, 0.05f, Signal, 0).At(0, 0.05f, 0).Turn(z: 120)
                        + Box(0.28f, 0.75f, 0.05f, Signal, 0).At(0, 0.05f, 0).Turn(z: 240)).At(0,
                    2.75f, -1.56f),
                Box(0.5f, 0.5f, 0.5f, DarkSteel.Light(0.12f)).At(0, 1.7f, -2.0f),
                (Cylinder(0.2f, 1.7f, Colour.Hex("C9A24A"), 10, chamfer: 0.06f).Turn(x: 90)).At(1.15f, 1.45f, -1.4f).Both()),
        ["Coyote"] = () => Trucks.Jeep().Painted(Colour.Hex("A07A4C"))
            .With(
                Cone(0.2f, 0.6f, Colour.Hex("A88258"), 5).Turn(z: -12).At(0.55f, 1.72f, 0.5f).Both(),
                Cone(0.1f, 0.4f, Rust.Dark(0.3f), 5).Turn(z: -12).At(0.56f, 1.74f, 0.58f).Both(),
                Ball(0.7f, Colour.Hex("8E6C48"), 9, 5).Scale(1.15f, 0.5f, 1.0f).At(0, 1.05f, -1.45f),
                Gear.Roll(1.3f, Gear.Canvas).At(-0.65f, 1.65f, -1.45f),
                Box(0.5f, 0.5f, 0.35f, Gear.White, 0.04f).At(0.55f, 1.1f, -2.05f),
                Box(0.34f, 0.1f, 0.02f, Ally, 0).At(0.55f, 1.3f, -2.24f),
                Box(0.1f, 0.34f, 0.02f, Ally, 0).At(0.55f, 1.18f, -2.24f)),
    };

    /// <summary>
    /// Gives Gear's colour a short name, so that Scorpion's figure can be started with new(Scrap)
    /// just as others are with a palette colour. As a property it stores nothing and asks Gear each
    /// time, which keeps it out of the order in which static fields are set.
    /// </summary>
    static Colour Scrap => Gear.Scrap;
}
