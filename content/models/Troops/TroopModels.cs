/*
 * Maps the names of troops to functions that build their models. Soldiers come from Soldier.Build
 * with a colour, a weapon and a pack; vehicles start from a shared model out of Trucks, Tank,
 * Artillery or Aircraft, are painted in their army's colour and then get extras. With adds to the
 * vehicle as a whole, while On adds to a part by its name. WarWagon is the one that needs a method
 * of its own, since it gives a lorry a turret and gun that the lorry doesn't bring.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// What armies are made of. Militia drive what they had in the barn, raiders weld on whatever bites, the Legion is polished,
/// and the Iron Order black.
/// </summary>
static class TroopModels
{
    /// <summary>
    /// One base colour for each army. Extras take lighter or darker shades of it, so a change here
    /// carries through to most of the plates.
    /// </summary>
    static readonly Colour militia = Colour.Hex("6F7A46"), raider = Colour.Hex("94805E"), legion = Colour.Hex("75828E"),
        iron = Colour.Hex("44454C");

    /// <summary>
    /// The dictionary is made once, but a model is built anew on each call of its function. Names
    /// are matched by exact case, and a second entry with the same name would silently replace the
    /// first. Painted comes before With and On, so that extras keep their own colours. Positions
    /// given to On count from the part's own origin: the Thunderer's roll at 1.2 lies on top of a
    /// turret whose origin is already 1.3 above the ground. In rows of tilted plates, Turn comes
    /// before Row, so that each plate tilts by itself and the row stays level.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Sketch>> All { get; } = new Dictionary<string, Func<Sketch>>
    {
        ["Rifleman"] = () =>
            Soldier.Build(
                new(militia)
                {
                    Weapon = Soldier.Rifle, Pack = Soldier.Satchel + Gear.Roll(0.5f, Gear.Canvas).Scale(0.8f).At(-0.2f, 0.32f, 0),
                }),
        ["Gunner"] = () => Soldier.Build(new(militia.Dark(0.12f))
        {
            Weapon = Soldier.MachineGun,
            Pack = Soldier.Satchel + Cylinder(0.022f, 0.12f, Signal, 5).Row(6, x: 0.06f).At(0, 0.44f, -0.05f),
        }),
        // It rolls up behind its plates.
        ["Armadillo"] = () => Trucks.Carrier().Painted(militia).With(
            Box(2.3f, 0.1f, 0.72f, militia.Light(0.1f), 0.04f).Turn(x: -14).Row(5, z: 0.82f).At(0, 1.76f, -1.0f),
            Gear.Plate(0.72f, 0.62f, militia.Light(0.08f)).Turn(y: 90, z: 8).Row(5, z: 0.9f).At(1.18f, 1.0f, -0.1f).Both()),
        ["Marksman"] = () => Soldier.Build(new(Leaf)
        {
            Headgear = Leaf.Dark(0.2f), Weapon = Soldier.Sniper,
            Pack = Box(0.5f, 0.62f, 0.1f, Leaf.Light(0.05f), 0.04f, 0.7f).At(0, -0.1f, 0.06f),
        }),
        ["Fieldgun"] = () =>
            Artillery.FieldGun().Painted(militia).With(
                Site.Crate(0.55f).At(1.5f, 0, -1.2f), Cylinder(0.09f, 0.6f, Signal, 8).Row(3, x: 0.24f).At(1.45f, 0, -0.5f)),

        ["Raider"] = () => Trucks.Jeep().Painted(raider).With(
            Gear.Plough(2.0f).Scale(0.8f).At(0, 0.15f, 2.1f), Gear.Teeth(3, 0.75f).Scale(0.8f).At(0.85f, 0.9f, -0.4f).Both(),
            Gear.Roll(1.1f, Gear.Canvas).At(-0.55f, 1.05f, -1.5f)),
        ["Warwagon"] = WarWagon,
        ["Firebrand"] = () => Soldier.Build(new(raider.Dark(0.1f))
        {
            IsArmoured = false,
            Hat = Ball(0.165f, Rust, 8, 5).At(0, 0.63f, -0.025f) + Box(0.24f, 0.07f, 0.05f, DarkSteel, 0.01f).At(0, 0.76f, 0.14f),
            Weapon = Cylinder(0.03f, 0.75f, Steel.Dark(0.3f), 6).Turn(x: 90).At(0, 0.05f, -0.1f)
                + Cylinder(0.05f, 0.14f, Rust.Light(0.2f), 8, top: 0.07f).Turn(x: 90).At(0, 0.05f, 0.6f)
                + Box(0.05f, 0.2f, 0.08f, DarkSteel, 0).At(0, -0.1f, 0),
            Pack = Cylinder(0.11f, 0.55f, Rust.Light(0.1f), 8, chamfer: 0.04f).At(0.12f, 0, 0).Both()
                + Box(0.4f, 0.06f, 0.1f, DarkSteel, 0).At(0, 0.28f, -0.04f),
        }),
        ["Rockettruck"] = () =>
            Trucks.RocketLauncher().Painted(raider).With(
                Gear.Plough(2.5f).At(0, 0.2f, 3.3f), Gear.Teeth(3, 0.9f).At(1.15f, 1.2f, -1.6f).Both()),
        ["Buzzard"] = () => Aircraft.Drone().Painted(raider).With(
            Cone(0.12f, 0.4f, Signal, 5).Turn(x: 110).At(0, 0.62f, 0.72f),
            Plan(
                0.03f, Rust, 0, 1, new(0.3f, 0.1f), new(0.95f, -0.3f), new(0.8f, -0.75f),
                new(0.3f, -0.5f)).At(0, 0.75f, 0).Both()),

        ["Lancer"] = () =>
            Tank.Light().Painted(legion).With(
                Gear.Plate(0.7f, 0.45f, legion.Light(0.1f)).Turn(x: -28).Row(2, x: 0.8f).At(0, 0.82f, 2.05f))
            .On("Turret", Gear.Roll(1.0f, Gear.Canvas).At(-0.5f, 0.45f, -1.2f))
            .On("Gun", Cone(0.1f, 0.35f, legion.Light(0.2f), 6).Turn(x: 90).At(0, 0.13f, 0.25f)),
        ["Guardian"] = () => Tank.Medium().Painted(legion)
            .With(
                Gear.Cans(3).At(0, 1.33f, -2.25f),
                Gear.Plate(0.95f, 0.62f, legion.Light(0.08f)).Turn(y: 90).Row(4, z: 1.05f).At(1.66f, 0.42f, 0).Both())
            .On("Turret", Gear.Roll(1.2f, Gear.Canvas).At(-0.6f, 0.5f, -1.45f), Gear.Badge(0.34f).At(-0.45f, 0.66f, 0.1f)),
        ["Grenadier"] = () =>
            Soldier.Build(
                new(legion.Dark(0.1f))
                {
                    Headgear = legion, Weapon = Soldier.Launcher,
                    Pack = Soldier.Satchel + Cone(0.05f, 0.2f, Rust, 6).Row(3, x: 0.12f).At(0, 0.42f, 0),
                }),
        ["Thunderer"] = () => Artillery.Howitzer().Painted(legion)
            .With(Gear.Cans(4).At(0, 1.33f, 1.4f)).On(
                "Turret", Gear.Roll(1.6f, Gear.Canvas).At(-0.8f, 1.2f, -1.1f), Gear.Badge(0.36f).At(0.45f, 1.17f, 0.2f)),
        ["Gunship"] = () =>
            Aircraft.Helicopter().Painted(legion).With(
                Gear.RocketBox(DarkSteel.Light(0.14f)).Scale(0.62f).At(1.75f, 1.0f, -0.1f).Both()),

        ["Ironguard"] = () =>
            Soldier.Build(new(iron) { Headgear = iron.Dark(0.3f), Weapon = Soldier.MachineGun, Pack = Soldier.Satchel }),
        ["Irontank"] = () =>
            Tank.Heavy().Painted(iron).With(
                Box(0.8f, 0.06f, 5.3f, DarkSteel, 0).At(1.44f, 1.16f, 0).Both(), Box(0.2f, 0.03f, 5.3f, Colour.Hex("8E2A20"), 0).At(1.7f, 1.21f, 0).Both()),
        ["Irondrone"] = () =>
            Aircraft.Drone().Painted(iron).With(Box(0.4f, 0.05f, 0.4f, Colour.Hex("8E2A20"), 0.01f).At(0, 0.86f, -0.1f)),
        ["Volunteer"] = () => Soldier.Build(new(Wood) { IsArmoured = false, Headgear = militia, Weapon = Soldier.Rifle }),
    };

    /// <summary>A lorry with a cannon on its back.</summary>
    static Sketch WarWagon()
    {
        // Painted first, so that the plough, teeth and boxes keep their own colours. The second
        // box ends at 2.7, which is where the turret is set.
        var wagon = Trucks.Cargo().Painted(raider).With(
            Gear.Plough(2.7f).At(0, 0.2f, 3.3f), Gear.Teeth(4, 0.75f).At(1.2f, 1.5f, -1.2f).Both(),
            Box(2.5f, 0.9f, 4.0f, Gear.Scrap, 0.06f).At(0, 1.15f, -1.2f), Box(2.3f, 0.7f, 2.4f, Side, 0.06f).At(0, 2.0f, -1.5f));
        // Adding a part returns the new part, not the body, so what follows goes into the turret.
        // The wagon itself is changed in place and needs no reassignment.
        var turret = wagon.Body.Add(new Part("Turret", new Vector3(0, 2.7f, -1.3f)));
        // These heights count from the turret's origin, so 0 is the top of the box that carries
        // it.
        turret.Add(
            Cylinder(0.9f, 0.2f, DarkSteel, 12), Box(1.9f, 0.95f, 0.14f, Gear.Scrap.Light(0.15f), 0.04f).At(0, 0.15f, 0.5f),
            Box(1.2f, 0.6f, 1.1f, DarkSteel.Light(0.1f), 0.05f).At(0, 0.15f, -0.2f));
        // The barrel is turned 84 degrees from upright and so points 6 degrees above level; the
        // muzzle's -6 says the same, as negative angles point up. The muzzle isn't moved by those
        // turns and has to be set by hand. The sleeve starts at z 2.6 and is 0.5 long, so it ends
        // near height 0.33 and z 3.1, where the muzzle is. Change the barrel's length or angle and
        // the muzzle must follow.
        turret.Add(new Part("Gun", new Vector3(0, 0.55f, 0.3f))).Add(
            Cylinder(0.2f, 3.0f, DarkSteel.Light(0.08f), 10, top: 0.16f).Turn(x: 84),
                Cylinder(0.28f, 0.5f, Signal.Dark(0.1f), 10).Turn(x: 84).At(0, 0.28f, 2.6f))
            .AddMuzzle(new(0, 0.34f, 3.1f), -6);
        return wagon;
    }
}
