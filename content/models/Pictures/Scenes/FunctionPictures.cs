/*
 * Shows what a building is for as a small group of things without ground or sky. Show turns a
 * name, two viewing angles and some props into a picture name and a delegate. Unlike the scenes,
 * these bypass Scene.Paint and return the bytes of ModelPicture directly, though Scene.Place still
 * supplies the models and shares them with other pictures.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;
using static Shapes;

/// <summary>What buildings are there for, as things that stand before rays.</summary>
static class FunctionPictures
{
    /// <summary>
    /// The tank under repair has Y 1.55 to rest just above the rails of Lift, whose top is at 1.3 +
    /// 0.22 = 1.52. Change the two together.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        Show("shells", 8, 12, Of("study_shells")),
        Show("microscope", 20, 16, Of("study_microscope")),
        Show("defense", 10, 15, Of("gate_12", 0, 1), Ours("turret_cannon_8", -3.3f, -2.4f, 0.95f, 200), Ours("turret_gun_8", 3.2f, -2.4f, 0.95f, 170)),
        Show("repair", 20, 14, new Prop(Lift, 0, 0), Ours("tank", 0, 0, 1, 140) with { Y = 1.55f }, Of("worker", -2.6f, -3.6f, 1.5f, 150)),
        Show("events", 16, 14, Of("medal", 0, 0)),
        Show("alliance", 0, 8, new Prop(Sign, 0, 0)),
        Show("troops", 8, 12, Ours("tank", 0.6f, 2.4f, 1, 140), Ours("soldier", -2, -1.6f, 1.7f, 170),
            Ours("soldier_rocket", 0, -2.2f, 1.7f, 178), Ours("soldier_medic", 2, -1.6f, 1.7f, 190)),
        Show("agents", 6, 8, Ours("soldier_sniper", -0.75f, 0, 1, 160), Ours("soldier_radio", 0.75f, 0.2f, 1, 200)),
        Show("depots", 18, 18, Of("study_drill_head", 0, 0.6f, 1, 20), Of("cobalt_bars", -1.1f, -0.8f, 0.9f), Of("titanium_bars", 1.2f, -0.9f, 0.9f)),
    ];

    /// <summary>
    /// The props are made before this is called, so recipes are looked up as the list is read;
    /// placing and rendering wait for the delegate.
    /// </summary>
    static (string, Func<byte[]>) Show(string name, float turned, float raised, params Prop[] things) =>
        ($"Pictures/function_{name}", () => new ModelPicture(Scene.Place(things)).Draw(604, 416, turned, raised, ground: false));

    static Sketch Sign() => new(new Part("sign").Add(Emblem.Build(Colour.Hex("2463BE"))));

    /// <summary>Of a garage: four posts, and rails between them for what is to be repaired.</summary>
    static Sketch Lift() => new(new Part("lift").Add(
        Box(0.4f, 3.3f, 0.4f, Signal, 0.04f).Row(2, x: 4.6f).Row(2, z: 5.4f),
        Box(0.9f, 0.12f, 0.9f, DarkSteel, 0.03f).Row(2, x: 4.6f).Row(2, z: 5.4f),
        Box(1.2f, 0.22f, 6.4f, Steel, 0.03f).Row(2, x: 2.2f).At(0, 1.3f, 0),
        Box(5, 0.26f, 0.4f, Signal.Dark(0.12f), 0.03f).Row(2, z: 5.4f).At(0, 1.1f, 0)));
}
