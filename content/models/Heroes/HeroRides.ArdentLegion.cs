/*
 * Pairs names with recipes that build a whole model when they are called. A vehicle starts as a
 * stock machine, gets its coat from Painted, and then With fixes solids to the body and On to a
 * named part; each of these changes the sketch it is given and hands the same one on. Painted has
 * to come first: it recolours whatever looks like olive or sand at that moment, so things added
 * later keep the colours written here. Soldiers take another way, through one set of options
 * handed to Soldier.Build.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

static partial class HeroRides
{
    /// <summary>
    /// Shared by coats, trim and uniforms, so a change to one shows on several models. Used on a
    /// solid, a colour appears as it is written; used as a coat, it is made lighter or darker by
    /// how bright the old paint was next to Olive, and 12 percent of that paint is mixed in. None
    /// of the four passes for a coat itself: legion is 74, 110, 152, and its green would have to be
    /// above 152 * 1.12, about 170.
    /// </summary>
    static readonly Colour legion = Colour.Hex("4A6E98"), navy = Colour.Hex("2C4468"), iron = Colour.Hex("33343A"),
        blood = Colour.Hex("9A2A20");

    /// <summary>
    /// Every read makes a new dictionary, but a sketch is built only when its function is called. A
    /// key written twice would not fail: the later recipe would replace the earlier. The names
    /// given to On must match a part of the base machine exactly, and offsets there count from that
    /// part's own origin, not from the ground. Offsets in With are fitted to the hull: stripes lie
    /// at 1.16 on the heavy tank, 1.03 on the medium and 0.90 on the light, so another base needs
    /// other numbers. In Meteor, rust and Rust are two separate names.
    /// </summary>
    static Dictionary<string, Func<Sketch>> ArdentLegion => new()
    {
        // Polished every morning, the standard of the northern pass behind.
        ["Halberd"] = () => Tank.Heavy().Painted(navy)
            .With(
                Box(0.8f, 0.06f, 5.3f, blood, 0).At(1.44f, 1.16f, 0).Both(),
                Box(0.06f, 0.06f, 5.3f, Gear.Gold, 0).At(1.84f, 1.18f, 0).Both(),
                Cylinder(0.07f, 2.6f, Wood, 6).At(-1.1f, 1.3f, -2.7f),
                    Profile(
                        0.05f, Steel.Light(0.2f), 0, new(0, 0), new(0.55f, 0.3f), new(0.5f, 0.8f),
                        new(0, 0.6f)).At(-1.1f, 3.0f, -2.7f),
                    Cone(0.1f, 0.6f, Steel.Light(0.2f), 4).At(-1.1f, 3.8f, -2.7f))
            .On(
                "Turret", Gear.Badge(0.5f).At(0, 0.76f, 0.1f),
                Box(0.12f, 0.12f, 1.9f, Gear.Gold, 0.02f).At(1.12f, 0.42f, -0.2f).Both())
            .On("Gun", Cylinder(0.22f, 0.16f, Gear.Gold, 10).Turn(x: 90).Row(3, z: 0.7f).At(0, 0, 1.6f)),
        ["Vesper"] = () => Aircraft.Bomber().Painted(Colour.Hex("4A5068"))
            .With(
                Plan(
                    0.05f, Colour.Hex("6A5AA8"), 0, 1, new(0.7f, 1.2f), new(5.7f, -1.85f), new(5.7f, -2.1f),
                    new(0.7f, 0.6f)).At(0, 1.55f, 0).Both(),
                Box(0.7f, 0.5f, 0.9f, Gear.White, 0.06f).At(0, 0.6f, 0.2f), Box(0.4f, 0.02f, 0.12f, Ally, 0).At(0, 0.59f, 0.2f),
                Ball(0.13f, Gear.Gold, 8, 5).At(0, 1.28f, 4.6f)),
        ["Oath"] = () => Tank.Medium().Painted(Colour.Hex("6E7C88"))
            .With(
                Gear.Plate(0.9f, 0.6f, legion).Turn(x: -24).At(0.52f, 1.0f, 2.35f).Both(),
                Box(0.8f, 0.05f, 4.6f, legion, 0).At(1.3f, 1.03f, 0).Both())
            .On("Turret", Gear.Badge(0.4f).At(-0.4f, 0.67f, 0.1f),
                (
                    Cylinder(0.2f, 0.9f, DarkSteel, 8, top: 0.1f)
                        + Cylinder(0.24f, 0.07f, Colour.Hex("7FC4FF"), 12).Row(4, y: 0.2f).At(0, 0.45f, 0)
                        + Ball(0.17f, Colour.Hex("BFE4FF"), 8, 5).At(0, 0.88f, 0)).At(0.55f,
                    0.6f, -0.95f).Both()),
        ["Lantern"] = () => Tank.Light().Painted(Colour.Hex("7E90A0"))
            .On(
                "Turret", Gear.Lamp(0.5f, Colour.Hex("BFE8FF")).At(0, 0.95f, 0.2f),
                Box(0.3f, 0.5f, 0.3f, DarkSteel, 0.03f).At(0, 0.5f, 0.2f),
                Cylinder(0.24f, 1.0f, Gear.Gold, 10, chamfer: 0.04f).Turn(x: 90).At(0.75f, 0.75f, -0.9f).Both())
            .On(
                "Gun", Cylinder(0.22f, 0.35f, Gear.Gold, 12, top: 0.3f).Turn(x: 90).At(0, 0, 2.15f),
                Cylinder(0.25f, 0.03f, Colour.Hex("8CD8FF"), 12).Turn(x: 90).At(0, 0, 2.5f)),
        ["Tempest"] = () => Aircraft.Helicopter().Painted(Colour.Hex("4E6078"))
            .With(
                Profile(
                    0.05f, Signal.Light(0.25f), 0, new(0.9f, 1.35f), new(0.1f, 1.75f), new(0.2f, 1.45f), new(-0.7f, 1.75f),
                    new(0.1f, 1.2f), new(0, 1.45f)).At(0.69f, 0, 0).Both(),
                (
                    Cylinder(0.16f, 0.7f, DarkSteel, 8)
                        + Cylinder(0.2f, 0.06f, Colour.Hex("7FC4FF"), 10).Row(3, y: 0.2f).At(0, 0.35f, 0)
                        + Ball(0.13f, Colour.Hex("DDF0FF"), 8, 5).At(0, 0.68f, 0)).Turn(x: 180).At(1.55f,
                    1.35f, 0).Both()),
        // Walls that drive.
        ["Rampart"] = () => Tank.Heavy().Painted(Colour.Hex("77848E"))
            .With(
                Gear.Plate(1.05f, 1.7f, Steel.Dark(0.05f)).Row(3, x: 1.12f).Turn(x: -8).At(0, 0.35f, 3.25f),
                Box(0.9f, 0.3f, 0.03f, Side, 0).Row(3, x: 1.12f).Turn(x: -8).At(0, 1.2f, 3.28f),
                Gear.Plate(1.3f, 1.2f, Steel.Dark(0.1f)).Turn(y: 90).Row(3, z: 1.4f).At(2.0f, 0.4f, -0.4f).Both())
            .On(
                "Turret", Box(0.14f, 0.4f, 0.24f, legion, 0.02f).Row(6, z: 0.28f).At(0, 0.74f, -0.1f),
                Gear.Plate(0.8f, 0.7f, Steel).Turn(y: 28).At(0.85f, 0.1f, 1.35f).Both()),
        ["Gavel"] = () => Tank.Medium().Painted(Colour.Hex("5C5060"))
            .With(Box(0.8f, 0.05f, 4.6f, blood, 0).At(1.3f, 1.03f, 0).Both(), Gear.Roll(1.2f, Gear.White).At(-0.6f, 1.34f, -2.3f))
            .On(
                "Turret", Gear.Badge(0.42f).At(-0.35f, 0.67f, 0.1f),
                Ball(0.2f, Gear.White, 7, 4).Row(4, z: 0.42f).At(1.05f, 0.35f, -0.3f).Both())
            .On(
                "Gun",
                (
                    Cylinder(0.36f, 1.1f, Wood, 12, chamfer: 0.05f)
                        + Cylinder(0.39f, 0.12f, Gear.Gold, 12).Row(2, y: 0.7f).At(0, 0.49f, 0)).At(0,
                    -0.55f, 2.55f)),
        ["Mirror"] = () => Tank.Medium().Painted(Colour.Hex("9AA8B2"))
            .With(
                Gear.Plate(0.78f, 0.62f, Colour.Hex("CFE8F6")).Turn(y: 90).Row(5, z: 0.9f).At(1.66f, 0.42f, 0).Both(),
                Gear.Plate(1.7f, 0.75f, Colour.Hex("CFE8F6")).Turn(x: -56).At(0, 0.98f, 2.45f))
            .On(
                "Turret", Gear.Plate(0.85f, 0.85f, Colour.Hex("DDF0FA")).Turn(x: -28, y: 35).At(1.0f, 0.15f, 1.0f).Both(),
                Gear.Plate(1.1f, 1.0f, Colour.Hex("DDF0FA")).Turn(x: -50).At(0, 0.68f, 0.3f)),
        ["Verdict"] = () => Tank.Light().Painted(navy)
            .With(Box(0.68f, 0.05f, 4.0f, Gear.Gold, 0).At(1.12f, 0.90f, 0).Both())
            .On(
                "Turret", Gear.Plate(0.75f, 0.9f, legion).Turn(y: 70).At(1.15f, 0.2f, -0.2f).Both(),
                Gear.Plate(0.75f, 0.9f, legion).Turn(y: 20).At(0.7f, 0.2f, -1.35f).Both())
            .On(
                "Gun",
                (Barrel.Row(2, x: 0.32f) + Barrel.Row(2, y: 0.32f)).At(0, 0, 0.4f),
                Cylinder(0.27f, 0.1f, Gear.Gold, 12).Turn(x: 90).Row(2, z: 1.1f).At(0, 0, 1.6f)),
        // Snow on the roof, wool on the bonnet.
        ["Winter"] = () => Trucks.RocketLauncher().Painted(Colour.Hex("A8BCCC"))
            .With(
                Box(2.2f, 0.16f, 1.25f, Concrete.Light(0.85f), 0.07f).At(0, 2.38f, 1.55f),
                Box(1.9f, 0.1f, 0.5f, Concrete.Light(0.85f), 0.04f).At(0, 1.5f, 2.8f),
                (
                    Ball(0.28f, Enemy.Light(0.1f), 8, 6) + Beam(new(-0.3f, 0.05f, 0), new(0.35f, 0.6f, 0.1f), 0.04f, Wood)
                        + Beam(new(0.3f, 0.05f, 0), new(-0.35f, 0.6f, 0.1f), 0.04f, Wood)).At(0.55f,
                    2.52f, 1.5f),
                Box(0.16f, 0.05f, 2.6f, Wood.Light(0.1f), 0).Turn(x: 4).Row(2, x: 0.26f).At(1.3f, 1.0f, -0.3f))
            .On("Gun", Box(2.1f, 0.16f, 2.8f, Concrete.Light(0.85f), 0.07f).Turn(x: -14).At(0, 0.98f, 1.1f)),
        ["Keystone"] = () => Trucks.Carrier().Painted(Colour.Hex("56687A"))
            .With(
                Box(1.2f, 1.0f, 0.7f, Gear.Gold, 0.1f).At(0, 1.75f, -1.8f),
                Pipe(
                    0.13f, Steel, 8, new(-0.38f, 2.7f, -1.8f), new(-0.36f, 3.2f, -1.8f), new(0, 3.45f, -1.8f),
                    new(0.36f, 3.2f, -1.8f), new(0.38f, 2.7f, -1.8f)),
                Cylinder(0.13f, 0.04f, DarkSteel, 10).Turn(x: 90).At(0, 2.35f, -1.46f),
                Box(0.1f, 0.3f, 0.04f, DarkSteel, 0).At(0, 2.02f, -1.44f),
                Cylinder(0.14f, 0.07f, Steel.Dark(0.2f), 8).Turn(z: 90).Row(9, z: 0.3f).At(1.14f, 1.35f, 0).Both()),
        // Stones from the sky, and the smoke to match.
        ["Meteor"] = () => Artillery.Howitzer().Painted(Colour.Hex("56606E"))
            .With(
                (
                    Ball(0.33f, DarkSteel.Light(0.1f), 7, 5) + Ball(0.18f, Rust.Light(0.3f), 6, 4).At(0.14f, 0.32f, 0.12f)).Row(3,
                    x: 0.72f).At(0, 0.85f, -3.0f),
                Box(0.6f, 0.05f, 5.0f, rust.Light(0.1f), 0).At(1.32f, 1.03f, 0).Both())
            .On(
                "Gun", Cylinder(0.30f, 0.7f, Rust.Light(0.1f), 12, top: 0.36f).Turn(x: 74).At(0, 1.12f, 4.0f),
                Cylinder(0.30f, 0.03f, Signal.Light(0.3f), 12).Turn(x: 74).At(0, 1.31f, 4.66f)),
        ["Tide"] = () => Tank.Light().Painted(Colour.Hex("D4DCE2"))
            .With(
                // The bow of a boat, with its wave.
                Profile(2.0f, legion, 0.05f, new(3.3f, 1.25f), new(2.0f, 1.35f), new(1.9f, 0.35f), new(2.5f, 0.3f)),
                Box(2.04f, 0.14f, 0.1f, Gear.White, 0.02f).At(0, 1.2f, 3.2f),
                Cylinder(0.34f, 0.16f, Rust.Light(0.1f), 14, chamfer: 0.05f).Turn(z: -90).At(1.45f, 0.9f, -0.8f).Both(),
                    Cylinder(0.1f, 1.6f, DarkSteel, 8).At(-0.7f, 1.1f, -1.9f),
                    Cylinder(0.1f, 0.3f, DarkSteel, 8).Turn(x: 90).At(-0.7f, 2.65f, -1.9f))
            .On("Turret", Gear.Badge(0.36f).At(-0.3f, 0.58f, 0.1f), Box(1.6f, 0.09f, 0.3f, legion, 0.02f).At(0, 0.56f, -0.65f)),
        ["Eclipse"] = () => Aircraft.Helicopter().Painted(Colour.Hex("30323E"))
            .With(
                Cylinder(1.5f, 0.16f, DarkSteel.Dark(0.2f), 24, chamfer: 0.05f).Turn(x: -10).At(0, 3.5f, -0.4f),
                Cylinder(1.6f, 0.06f, Colour.Hex("8CC8FF"), 24).Turn(x: -10).At(0, 3.54f, -0.4f),
                Cylinder(0.12f, 0.6f, DarkSteel, 8).At(0, 3.0f, -0.4f),
                Box(0.05f, 0.14f, 2.6f, Colour.Hex("8CC8FF"), 0).At(0.67f, 1.75f, -0.2f).Both()),
        // A trumpet that is heard in the next valley.
        ["Crescendo"] = () => Artillery.Howitzer().Painted(Colour.Hex("3C4660"))
            .With(
                Gear.Speaker(1.5f, Gear.Gold).At(0.6f, 1.55f, 1.3f).Both(),
                Box(0.6f, 0.05f, 5.0f, Gear.Gold, 0).At(1.32f, 1.03f, 0).Both())
            .On(
                "Gun",
                (
                    Cylinder(0.15f, 0.5f, Gear.Gold, 14, top: 0.26f)
                        + Cylinder(0.26f, 0.5f, Gear.Gold, 14, top: 0.72f).At(0, 0.5f, 0)
                        + Cylinder(0.64f, 0.02f, DarkSteel, 14).At(0, 0.99f, 0)).Turn(x: 74).At(0,
                    1.08f, 3.75f)),
    };

    /// <summary>
    /// One tube, 1.9 long, tipped from upright to lie along z, and built anew at each read. Verdict
    /// takes it twice, as a pair side by side and a pair one above the other, which gives four
    /// tubes in a diamond, each 0.16 from the axis. Their outer sides reach 0.16 + 0.065 = 0.225,
    /// so the gold rings with a radius of 0.27 close around them. Moved on by 0.4, the tubes run
    /// from 0.4 to 2.3, and the front ring ends just before that, at 2.25. A thicker or longer tube
    /// needs the rings changed with it.
    /// </summary>
    static Solid Barrel => Cylinder(0.065f, 1.9f, DarkSteel.Light(0.1f), 6).Turn(x: 90);

    /// <summary>Those whom no player can gather.</summary>
    static Dictionary<string, Func<Sketch>> Others => new()
    {
        ["Crow"] = () => Tank.Heavy().Painted(iron)
            .With(
                Box(0.8f, 0.06f, 5.3f, DarkSteel, 0).At(1.44f, 1.16f, 0).Both(), Box(0.2f, 0.03f, 5.3f, blood, 0).At(1.7f, 1.21f, 0).Both(),
                Box(0.6f, 0.5f, 0.5f, Gear.White, 0.02f).Row(3, x: 0.66f).At(0, 1.48f, -2.4f),
                Gear.Plate(1.2f, 0.7f, iron.Light(0.1f)).Turn(x: -30).At(0.66f, 1.2f, 2.45f).Both())
            .On(
                "Turret", Site.Dish(0.66f).Turn(x: -35).At(-0.85f, 1.65f, -0.8f),
                Beam(new(-0.85f, 0.5f, -0.9f), new(-0.85f, 1.6f, -0.9f), 0.08f, DarkSteel),
                Cylinder(0.5f, 0.05f, blood, 16).At(0.1f, 0.76f, 0.1f), Gear.Star(0.4f, Gear.White).At(0.1f, 0.82f, 0.1f)),
        ["IronOrderSoldier"] = () =>
            Soldier.Build(new(iron) { Headgear = iron.Dark(0.3f), Weapon = Soldier.MachineGun, Pack = Soldier.Satchel }),
        ["NewMilitiaSoldier"] = () =>
            Soldier.Build(new(Olive) { Headgear = militia, Weapon = Soldier.Rifle, Pack = Soldier.Satchel }),
        ["DuneRaiderSoldier"] = () =>
            Soldier.Build(
                new(dune)
                {
                    IsArmoured = false, Hat = Ball(0.165f, rust, 8, 5).At(0, 0.63f, -0.02f), Weapon = Soldier.Launcher,
                    Pack = Soldier.Satchel,
                }),
        ["ArdentLegionSoldier"] = () =>
            Soldier.Build(new(navy) { Headgear = legion, Weapon = Soldier.Rifle, Pack = Soldier.Satchel }),
        ["Porter"] = () =>
            Soldier.Build(
                new(Olive) { IsArmoured = false, Headgear = militia, Weapon = Soldier.MachineGun, Pack = Soldier.Satchel }),
        ["Lookout"] = () =>
            Soldier.Build(
                new(Leaf)
                {
                    IsArmoured = false, Hat = Ball(0.165f, Leaf.Dark(0.1f), 8, 5).At(0, 0.63f, -0.02f), Weapon = Soldier.Sniper,
                }),
    };
}
