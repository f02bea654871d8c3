/*
 * Builds a square of scaffolding with a crane and four workers, and the movements that raise it,
 * keep it busy and lower it. Build first creates the parts, since AddCrane and AddWorker give them
 * the names that the movement paths rely on. Crane and workers share one twelve-second movement,
 * "Building", to which each worker adds its own arm keys. "Intro" names "Building" as its
 * successor, and "Outro" shrinks the whole body again.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// Poles and planks around a building that is being raised, workers on them, and a crane that swings over it all. It is put up,
/// works and is taken down.
/// </summary>
static class Scaffolding
{
    /// <summary>
    /// Half the side of the square, measured to the middle of the planks. Poles, planks, rails and
    /// worker places are derived from it.
    /// </summary>
    const float Half = 5.5f;

    static readonly Engine.Colour pole = Signal.Dark(0.1f);

    public static Sketch Build()
    {
        var body = new Part("body");
        body.Add(new Part("frame")).Add(Frame());
        AddCrane(body, new Vector3(-6.1f, 0, 6.1f));
        // The jib stands still while the hook dips: at 180 degrees from second 3 to 5, then at 85
        // from 8 to 10. Shift the keys of both together, or the load will be lowered during a
        // swing. Hook keys repeat z = 6.4 because they are positions on the jib, not offsets.
        var work = new Movement("Building", 12)
            .Turn(
                "body/crane/jib",
                (0, 0, 115, 0), (3, 0, 180, 0), (5, 0, 180, 0), (8, 0, 85, 0), (10, 0, 85, 0), (12, 0, 115, 0))
            .Move(
                "body/crane/jib/hook",
                (0, 0, 0, 6.4f), (3, 0, 0, 6.4f), (4, 0, -2.4f, 6.4f), (5, 0, 0, 6.4f),
                (8, 0, 0, 6.4f), (9, 0, -3.4f, 6.4f), (10, 0, 0, 6.4f), (12, 0, 0, 6.4f));
        // Heights are plank tops: 1.9 and 3.7 plus the 0.08 thickness. The last worker stands at
        // 0.2, off the scaffolding.
        Vector3[] places = [new(-2.6f, 1.98f, -Half), new(1.8f, 3.78f, -Half), new(Half, 1.98f, 0.4f), new(3.8f, 0.2f, -6.4f)];
        // Workers are numbered from 1, which keeps their paths distinct, and each starts 0.3 later
        // than the one before so that they don't hammer in step.
        for (var i = 0; i < places.Length; i++)
            AddWorker(body, $"worker{i + 1}", places[i], i == 3 ? 200 : i == 2 ? 270 : 0, work, i * 0.3f);
        // Heights are scaled between 0.02 and 1. The intro overshoots to 1.08, dips to 0.97 and
        // settles at 1; the single key given to work holds that full size, and the outro starts
        // from it.
        return new Sketch(
            body,
            new Movement("Intro", 1.4f, loops: false, next: "Building")
                .Grow("body", (0, 1, 0.02f, 1), (0.9f, 1, 1.08f, 1), (1.15f, 1, 0.97f, 1), (1.4f, 1, 1, 1)),
            work.Grow("body", (0, 1, 1, 1)),
            new Movement("Outro", 0.9f, loops: false).Grow("body", (0, 1, 1, 1), (0.2f, 1, 1.04f, 1), (0.9f, 1, 0.02f, 1)));
    }

    static Solid Frame()
    {
        var planks = Box(Half * 2, 0.08f, 0.9f, Wood, 0).At(0, 0, Half).Around(4);
        // Five poles at a pitch of 2.75 span the full side, from -5.5 to 5.5.
        var poles = Beam(new(0, 0.1f, 0), new(0, 5.4f, 0), 0.09f, pole).Row(5, x: Half / 2);
        // The two pole rows stand at 5.1 and 5.9, just within the edges of the 0.9 wide planks.
        // The rails at 2.8 and 4.6 are 0.9 above the plank levels.
        return poles.At(0, 0, Half + 0.4f).Around(4) + poles.At(0, 0, Half - 0.4f).Around(4)
            + planks.At(0, 1.9f, 0) + planks.At(0, 3.7f, 0)
            + Beam(new(-Half, 0.3f, Half + 0.4f), new(-Half / 2, 3.7f, Half + 0.4f), 0.06f, pole).Around(4)
            + Beam(new(-Half, 2.8f, Half + 0.4f), new(Half, 2.8f, Half + 0.4f), 0.06f, pole).Around(4)
            + Beam(new(-Half, 4.6f, Half + 0.4f), new(Half, 4.6f, Half + 0.4f), 0.06f, pole).Around(4)
            + Site.Crate(0.8f).At(4.2f, 0.2f, -6.9f) + Box(1.6f, 0.5f, 0.8f, Concrete, 0.04f).At(1.9f, 0.2f, -6.9f)
            + Site.Barrel(Rust).At(-4.8f, 0.2f, -6.9f);
    }

    static void AddCrane(Part body, Vector3 place)
    {
        const float height = 10.5f;
        var crane = body.Add(new Part("crane", place));
        // Paint picks by each piece's own colour: what is exactly Steel becomes Signal, the rest a
        // darker tone of it.
        crane.Add(
            Box(1.9f, 0.5f, 1.9f, DarkConcrete, 0.08f),
            Site.Mast(height, 0.42f).Paint((_, own) => own == Steel ? Signal : Signal.Dark(0.15f)));
        // The jib's origin is the top of the mast, so it swings there; height sets both. The hook
        // is a child of the jib and is carried round with it.
        var jib = crane.Add(new Part("jib", new Vector3(0, height, 0)) { Turned = 135 });
        jib.Add(
            Box(0.9f, 0.9f, 0.9f, Signal, 0.06f), Box(0.92f, 0.45f, 0.2f, Glass, 0).At(0, 0.25f, 0.4f),
            Beam(new(0.25f, 0.9f, -2.6f), new(0.12f, 0.9f, 9), 0.1f, Signal).Both(),
            Beam(new(0, 1.5f, -1.4f), new(0, 1.15f, 9), 0.09f, Signal),
            Beam(new(0, 0.9f, 0), new(0, 2.4f, 0), 0.12f, Signal),
            Beam(new(0, 2.4f, 0), new(0, 1.2f, 6), 0.04f, DarkSteel), Beam(new(0, 2.4f, 0), new(0, 1, -2.5f), 0.04f, DarkSteel),
            Box(0.9f, 0.9f, 0.8f, DarkConcrete, 0.05f).At(0, 0.3f, -2.4f));
        jib.Add(new Part("hook", new Vector3(0, 0, 6.4f))).Add(
            Beam(new(0, -3.2f, 0), new(0, 0.9f, 0), 0.04f, DarkSteel), Box(1.5f, 0.22f, 0.5f, Rust, 0.03f).At(0, -3.5f, 0));
    }

    static void AddWorker(Part body, string name, Vector3 place, float turned, Movement work, float later)
    {
        var worker = body.Add(new Part(name, place) { Turned = turned });
        worker.Add(
            Box(0.18f, 0.8f, 0.2f, Roof.Dark(0.1f), 0.03f).Row(2, x: 0.22f),
            Box(0.5f, 0.62f, 0.28f, Rust.Light(0.1f), 0.05f).At(0, 0.78f, 0),
            Box(0.52f, 0.12f, 0.3f, Signal.Light(0.3f), 0).At(0, 1.0f, 0), Ball(0.15f, Skin, 8, 5).At(0, 1.4f, 0),
            Dome(0.19f, 0.16f, Signal, 8, 2).At(0, 1.58f, 0));
        // The origin is the shoulder, so turning the part swings arm and hammer from there.
        worker.Add(new Part("arm", new Vector3(0.3f, 1.32f, 0))).Add(
            Box(0.12f, 0.12f, 0.55f, Rust, 0.02f).At(0, 0, 0.24f), Beam(new(0, 0.06f, 0.5f), new(0, 0.5f, 0.56f), 0.04f, Wood),
            Box(0.1f, 0.12f, 0.26f, DarkSteel, 0).At(0, 0.44f, 0.56f));
        // Keys alternate between -35 and 25 every half second. The first stays at 0 and the others
        // are delayed by later, so the last of them falls at 11 + later. With the largest delay,
        // 0.9, that is 11.9, still before the closing key at 12; later must stay below 1 to keep
        // the times in order. Start and end are both -35.
        work.Turn($"body/{name}/arm", [.. Enumerable.Range(0, 23)
            .Select(i => (i * 0.5f + (i == 0 ? 0 : later), i % 2 == 0 ? -35f : 25f, 0f, 0f)), (12, -35, 0, 0)]);
    }
}
