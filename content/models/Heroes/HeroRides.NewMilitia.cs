/*
 * Builds the rides and figures of a second group of heroes and holds two helpers. As with the
 * raiders, the table holds functions rather than finished models, and All adds the prefix and
 * lower-cases the names when it joins the tables. PostJeep is a method of its own because it
 * reuses solids that it first keeps in locals. Armed is shared with the raiders' table: it takes a
 * painted truck, puts a gun on its body and hands the same sketch back, so that With can follow in
 * the chain.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

static partial class HeroRides
{
    /// <summary>
    /// The group's own green, used for flags, crosses, plates and strips, for Drummer's whole
    /// truck, and in darker shades for Needle and Vigil. The builders read it when they run, not
    /// when the table is made, so it need not be set before All.
    /// </summary>
    static readonly Colour militia = Colour.Hex("5C8A34");

    /// <summary>
    /// On names the part that takes its solids, so "Turret" and "Gun" must match the names used by
    /// the base model. Flat marks are stacked by small steps. On Stitch the white box ends at 1.74
    /// + 0.7 = 2.44; one bar of the roof cross starts there and the other at 2.45, so their tops
    /// lie at 2.47 and 2.48 and do not share a plane where they cross. Bars of unlike height are
    /// centred by hand: on its sides 0.85 + 0.9 / 2 and 1.17 + 0.26 / 2 both give 1.30. Change a
    /// bar's height and its start has to move too.
    /// </summary>
    static Dictionary<string, Func<Sketch>> NewMilitia => new()
    {
        // An oven on tracks.
        ["Anvil"] = () => Tank.Medium().Painted(Colour.Hex("6F7A44"))
            .With(
                Gear.Roll(1.2f, Gear.Canvas).At(-0.6f, 1.34f, -2.3f),
                Box(0.8f, 0.05f, 4.6f, militia, 0).At(1.3f, 1.03f, 0).Both())
            .On(
                "Turret",
                Box(1.3f, 0.75f, 0.95f, Rust.Light(0.05f), 0.12f, 0.85f).At(0, 0.1f, -1.65f),
                Box(0.6f, 0.34f, 0.04f, DarkSteel, 0).At(0, 0.3f, -2.12f),
                Gear.Chimney(1.3f).At(0.4f, 0.8f, -1.6f), Gear.Badge(0.42f).At(-0.35f, 0.67f, 0.2f),
                Ball(0.17f, Signal.Dark(0.15f), 7, 4).Scale(1.5f, 0.8f, 0.8f).Row(3, x: 0.42f).At(0, 0.84f, -1.65f)),
        ["Mercy"] = () => Soldier.Build(new(Gear.White)
        {
            IsArmoured = false, Skin = Colour.Hex("8A5638"), Pack = Soldier.MedicPack,
            Hat = Ball(0.155f, DarkSteel.Dark(0.3f), 8, 5).At(0, 0.645f, -0.03f)
                + Ball(0.085f, DarkSteel.Dark(0.3f), 8, 5).At(0, 0.90f, -0.06f)
                + Cylinder(0.162f, 0.04f, Gear.White, 10).At(0, 0.80f, -0.01f),
            Weapon = Box(0.3f, 0.22f, 0.12f, Gear.White, 0.02f) + Box(0.12f, 0.04f, 0.13f, Ally, 0).At(0, 0.09f, 0)
                + Box(0.04f, 0.12f, 0.13f, Ally, 0).At(0, 0.05f, 0),
        }),
        ["Sparrow"] = PostJeep,
        ["Rally"] = () => Soldier.Build(new(Olive)
        {
            IsArmoured = false, Pack = Soldier.Satchel + Gear.Flag(1.0f, militia, 0.42f).At(0.1f, 0.3f, 0),
            Hat = Ball(0.15f, Concrete.Light(0.5f), 8, 5).At(0, 0.63f, -0.03f)
                + Cylinder(0.2f, 0.07f, militia, 10, top: 0.16f).At(0.03f, 0.85f, 0),
            Weapon = Gear.Speaker(0.42f, Gear.White),
        }),
        // The forester's hut looks out over his turret.
        ["Warden"] = () => Tank.Heavy().Painted(Colour.Hex("5A6638"))
            .With(
                Cylinder(0.2f, 2.6f, Wood, 8).Turn(z: 90).Row(3, y: 0.02f, z: 0.42f).At(1.3f, 1.72f, -2.0f),
                Gear.Plate(1.0f, 0.7f, militia).Turn(x: -30).At(0.62f, 1.2f, 2.35f).Both())
            .On("Turret", Gear.Badge(0.5f).At(0, 0.76f, 0.1f), Gear.Roll(1.5f, militia).At(-0.75f, 0.75f, -1.35f),
                Beam(new(0.35f, 0.7f, 1.0f), new(0.95f, 1.5f, 0.9f), 0.08f, Gear.Bone).Both(),
                Beam(new(0.65f, 1.1f, 0.95f), new(0.55f, 1.65f, 0.9f), 0.06f, Gear.Bone).Both()),
        // The only radio station of the island.
        ["Drummer"] = () => Armed(Trucks.Open().Painted(militia), new(0, 2.55f, 1.5f))
            .With(
                Box(1.6f, 1.1f, 1.3f, DarkSteel.Light(0.12f), 0.06f).At(0, 1.2f, -2.2f),
                Gear.Speaker(1.5f, Rust.Light(0.15f)).At(0.5f, 2.75f, -1.9f).Both(),
                Gear.Speaker(1.1f, Gear.White).Turn(y: 90).At(1.0f, 2.0f, -0.4f).Both(),
                Site.Mast(2.0f, 0.3f).At(0, 2.3f, -2.5f), Ball(0.14f, Rust, 8, 5).At(0, 4.2f, -2.5f)),
        ["Fogbank"] = () => Trucks.Jeep().Painted(Colour.Hex("5C7068"))
            .With(
                (Site.Barrel(Concrete) + Gear.Chimney(0.5f).At(0, 0.85f, 0)).Scale(0.85f).Row(3, x: 0.56f).At(0, 1.05f, -1.5f),
                Gear.Lamp(0.2f, Signal.Light(0.5f)).Row(2, x: 0.9f).At(0, 1.15f, 1.85f),
                Gear.Lamp(0.3f, Signal.Light(0.6f)).At(0, 1.75f, 0.65f)),
        ["Needle"] = () => Soldier.Build(new(militia.Dark(0.2f))
        {
            IsArmoured = false, Weapon = Soldier.Sniper + Cylinder(0.014f, 0.5f, Steel, 5).Turn(x: 90).At(0, 0.06f, 0.9f),
            Pack = Gear.Roll(0.5f, Gear.Canvas).Scale(0.9f).At(-0.22f, 0.2f, 0),
            Hat = Ball(0.15f, Wood.Dark(0.25f), 8, 5).At(0, 0.64f, -0.03f)
                + Ball(0.08f, Wood.Dark(0.25f), 8, 5).At(0, 0.88f, -0.05f)
                + Beam(new(-0.18f, 0.98f, -0.05f), new(0.18f, 0.92f, -0.05f), 0.02f, Steel)
                + Beam(new(-0.18f, 0.90f, -0.05f), new(0.18f, 1.0f, -0.05f), 0.02f, Steel),
        }),
        ["Stitch"] = () => Trucks.Carrier().Painted(Concrete.Light(0.35f))
            .With(
                Box(0.05f, 0.9f, 0.26f, militia, 0).At(1.09f, 0.85f, 0.35f).Both(),
                Box(0.05f, 0.26f, 0.9f, militia, 0).At(1.09f, 1.17f, 0.35f).Both(),
                Box(1.5f, 0.7f, 1.7f, Gear.White, 0.08f, 0.92f).At(0, 1.74f, -1.6f),
                Box(0.95f, 0.03f, 0.28f, militia, 0).At(0, 2.44f, -1.6f),
                Box(0.28f, 0.03f, 0.95f, militia, 0).At(0, 2.45f, -1.6f),
                Cylinder(0.12f, 0.16f, Enemy.Light(0.2f), 8).At(0.5f, 2.44f, -0.95f).Both()),
        ["Vigil"] = () => Soldier.Build(new(Olive.Dark(0.2f))
        {
            Headgear = militia.Dark(0.15f), Weapon = Soldier.MachineGun,
            Pack = Soldier.Satchel + Beam(new(0.12f, 0.4f, 0), new(0.2f, 1.0f, 0.2f), 0.03f, DarkSteel)
                + Cylinder(0.07f, 0.15f, Signal.Light(0.5f), 8).At(0.2f, 0.82f, 0.22f),
        }),
        ["Banner"] = () => Tank.Light().Painted(Colour.Hex("748A48"))
            .With(Gear.Flag(2.5f, militia, 1.35f).At(0.75f, 1.05f, -2.0f), Gear.Flag(2.5f, Side, 1.35f).At(-0.75f, 1.05f, -2.0f))
            .On("Turret", Gear.Badge(0.4f).At(-0.3f, 0.58f, 0.1f), Gear.Roll(1.1f, Gear.Canvas).At(-0.55f, 0.5f, -1.2f)),
        ["Falcon"] = () => Aircraft.Helicopter().Painted(Colour.Hex("7C7A4E"))
            .With(
                // A beak and two eyes.
                Profile(0.7f, Signal, 0.05f, new(3.3f, 0.75f), new(2.5f, 1.18f), new(2.3f, 0.95f), new(2.4f, 0.78f)),
                Ball(0.17f, Gear.White, 8, 5).At(0.56f, 1.25f, 2.1f).Both(),
                Ball(0.09f, DarkSteel, 6, 4).At(0.64f, 1.33f, 2.24f).Both(),
                Plan(
                    0.05f, militia, 0.01f, 0.95f, new(0.6f, 0.7f), new(2.1f, 0.1f), new(2.3f, -0.6f), new(1.4f, -0.4f),
                    new(0.6f, -0.6f)).At(0, 1.5f, 0).Both()),
        ["Wrench"] = () => Armed(Trucks.Open().Painted(Colour.Hex("60788A")), new(0, 2.55f, 1.5f))
            .With(
                Gear.Crane(2.2f).Turn(y: 180).At(0, 1.2f, -0.6f), Box(2.36f, 0.45f, 1.2f, militia, 0.05f).At(0, 1.2f, 0.05f),
                (
                    Box(0.16f, 1.5f, 0.08f, Steel, 0.02f)
                        + Cylinder(0.26f, 0.1f, Steel, 6).Turn(x: 90).At(0, 1.6f, 0)).Turn(x: 90).At(1.0f,
                    2.5f, 1.0f),
                Cylinder(0.5f, 0.28f, DarkSteel, 12, chamfer: 0.06f).Turn(z: 90).At(1.35f, 1.0f, 0.35f)),
        ["Hammer"] = () => Artillery.FieldGun().Painted(Colour.Hex("6A6A4A"))
            .With(
                Gear.Plate(1.2f, 1.25f, militia).Turn(x: -10).At(0.75f, 0.55f, 0.5f).Both(),
                Cylinder(0.07f, 1.9f, Wood, 6).Turn(x: -62).At(0.55f, 0.5f, -0.6f),
                Box(0.75f, 0.42f, 0.42f, DarkSteel.Light(0.15f), 0.06f).Turn(x: 28).At(0.55f, 1.3f, -2.3f))
            .On("Gun", Cylinder(0.2f, 0.55f, Signal.Dark(0.1f), 10, chamfer: 0.03f).Turn(x: 78).At(0, 0.38f, 1.9f)),
    };

    /// <summary>Sacks of letters from before the war, and a long gun for whoever stops the mail.</summary>
    static Sketch PostJeep()
    {
        // The local steel is a quarter darker than the imported Steel and differs from it only in
        // case. It serves the bar across the front, the side steps and the sleeve above the gun
        // barrel; dark is for the front panel alone.
        var (dark, steel) = (Olive.Dark(0.25f), Steel.Dark(0.25f));
        // An arch of three boxes: a flat top and two ends that slope down at 42 degrees. A sloping
        // box covers 0.38 * cos 42, about 0.28, along z, so it begins near 0.40 - 0.14 = 0.26,
        // just under the top's edge at 0.275, and no gap shows. It is built around z = 0 so that
        // one solid can be placed at 1.25 and again at -1.25, each time mirrored with Both. This
        // relies on At leaving guard itself unmoved.
        var guard = Box(0.42f, 0.06f, 0.55f, Olive.Light(0.04f), 0.02f).At(0, 0.94f, 0)
            + Box(0.42f, 0.06f, 0.38f, Olive, 0.02f).Turn(x: 42).At(0, 0.80f, 0.40f)
            + Box(0.42f, 0.06f, 0.38f, Olive, 0.02f).Turn(x: -42).At(0, 0.80f, -0.40f);
        // The handle starts at 0.45 while the can is 0.46 high, so it sinks in by 0.01 and does
        // not float. The two cans stand at different z on the left and right, which is why they
        // are placed one by one instead of with Both.
        var can = Box(0.20f, 0.46f, 0.36f, Rust.Dark(0.1f), 0.04f) + Box(0.07f, 0.07f, 0.16f, DarkSteel, 0.02f).At(0, 0.45f, 0);
        // The jeep is painted before anything is added, so the paint step meets only the bare
        // vehicle. The seven upright bars span 6 * 0.155 + 0.07 = 1.00 and so fit the panel of
        // 1.15; their fronts at 1.995 stand 0.02 before its face at 1.975. The third sack is
        // smaller and starts at 1.5, on top of the two that start at 1.05. The long barrel goes to
        // the "Gun" part, not the body, and its place is given for that part.
        return Trucks.Jeep().Painted(Colour.Hex("78923E")).With(
            Box(1.15f, 0.42f, 0.05f, dark, 0.02f).At(0, 0.50f, 1.95f),
            Box(0.07f, 0.32f, 0.06f, Olive.Light(0.12f), 0.01f).Row(7, x: 0.155f).At(0, 0.55f, 1.965f),
            Gear.Lamp(0.15f, Signal.Light(0.75f)).At(0.66f, 0.74f, 1.90f).Both(),
            Box(2.0f, 0.15f, 0.14f, steel, 0.03f).At(0, 0.36f, 2.12f),
            guard.At(0.98f, 0, 1.25f).Both(), guard.At(0.98f, 0, -1.25f).Both(),
            Box(0.22f, 0.05f, 0.85f, steel, 0.01f).At(0.98f, 0.36f, 0).Both(),
            can.At(0.96f, 0.98f, -1.42f), can.At(-0.96f, 0.98f, -1.25f),
            Gear.Sack(Gear.Canvas).At(-0.4f, 1.05f, -1.5f),
            Gear.Sack(Gear.Canvas.Dark(0.08f)).Turn(y: 50).At(0.36f, 1.05f, -1.55f),
            Gear.Sack(Gear.Canvas.Light(0.1f)).Scale(0.85f).At(0, 1.5f, -1.55f),
            Gear.Flag(1.5f, militia, 0.6f).At(-0.78f, 1.0f, -1.75f))
            .On(
                "Gun", Cylinder(0.045f, 2.3f, DarkSteel, 8, top: 0.035f).Turn(x: 88).At(0, 0.05f, 0.3f),
                Cylinder(0.07f, 0.5f, steel, 8).Turn(x: 90).At(0, 0.22f, 0.1f));
    }

    /// <summary>Trucks have no gun of their own: one on the roof.</summary>
    static Sketch Armed(Sketch truck, Vector3 place)
    {
        // Adds the gun to the body it is given, as no result comes back. The truck passed in is
        // therefore changed, so it should be one made for this ride alone. Callers paint first and
        // arm afterwards; with Painted outside Armed, the paint step would meet the gun as well.
        Trucks.AddMachineGun(truck.Body, place);
        // The same sketch, not a copy, returned only to keep the chain going.
        return truck;
    }
}
