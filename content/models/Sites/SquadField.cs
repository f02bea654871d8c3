namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;

/// <summary>
/// The meadow before a battle, seen from the south: trodden where the two squads stand, woods at its sides, and at its end the wall
/// and the gate of whoever is attacked.
/// </summary>
static class SquadField
{
    /// <summary>The middle of the player's squad, and that of the enemy's, along z.</summary>
    const float Own = 4, Enemies = 25;

    const float Wall = 37.5f, Wood = 13.4f;

    static readonly Land land = Land.All[0];

    public static Sketch Build()
    {
        var blocks = new Blocks(100);
        blocks.Add(FieldGround.Make((-28, 28), (-21, 63), (_, _) => 0, Ground));
        blocks.Add(Finished.Model("gate_18").Scale(1.1f), new(0, 0, Wall));
        foreach (var i in Enumerable.Range(0, 6))
        {
            foreach (var x in new[] { 6.4f + i * 4, -6.4f - i * 4 })
                blocks.Add(Finished.Model("wall_18"), new(x, 0, Wall));
        }
        foreach (var (i, name) in new[] { "tent", "barracks_5", "tent", "watch_tower_9", "tent" }.Index())
            blocks.Add(Finished.Model(name), new(-16 + i * 8, 0, Wall + 8 + i % 2 * 3), i * 25 % 60 - 30);
        Woods(blocks);
        Plants(blocks);
        var field = new Part("");
        field.Add(blocks.Join("Field"));
        return new Sketch(field);
    }

    static Colour Ground(Vector3 at)
    {
        var meadow = Colour.Mix(land.Meadow, Sand, 0.26f + 0.14f * Noise.Waves(new(at.X + 40, at.Z), 12));
        var away = MathF.Min(FromSquad(at, Own), FromSquad(at, Enemies));
        var worn = Math.Clamp(1.5f - away / 5.4f + Noise.Waves(new(at.X, at.Z), 5) * 0.3f, 0, 1);
        var tone = Noise.Waves(new(at.X + 90, at.Z), 7) * 0.06f + Noise.At((int)(at.X * 3), (int)(at.Z * 3)) * 0.03f;
        return Colour.Mix(meadow, Sand.Light(0.08f), worn * 0.85f).Tone(tone);
    }

    static float FromSquad(Vector3 at, float squad) => new Vector2(at.X * 0.62f, at.Z - squad).Length();

    /// <summary>Further out than anybody stands, as far as a wide window reaches.</summary>
    static void Woods(Blocks blocks)
    {
        ReadOnlySpan<string> trees = ["tree_1", "pine_1", "pine_2", "bush_1", "tree_2"];
        for (var i = 0; i < 72; i++)
        {
            var (side, row) = (i % 2 == 0 ? -1 : 1, i / 2);
            var x = Wood + row % 3 * 3.2f + 1.4f * Noise.At(i, 3);
            blocks.Add(Finished.Model(trees[i * 7 % 5]).Scale(0.9f + i % 4 * 0.12f), new(side * x, 0, -13 + row * 1.35f), i * 50);
        }
    }

    /// <summary>Small ones, between the squads and around them.</summary>
    static void Plants(Blocks blocks)
    {
        var green = new Greenery(land);
        var random = new Random(3);
        for (var i = 0; i < 170; i++)
        {
            var place = new Vector3(random.NextSingle() * 28 - 14, 0, random.NextSingle() * 48 - 11);
            var isTrodden = MathF.Min(FromSquad(place, Own), FromSquad(place, Enemies)) < 6.2f;
            // Who aims at whom is shown here.
            var isBetween = place.Z is > 8 and < 21 && MathF.Abs(place.X) < 11;
            if (!isTrodden && !isBetween)
                blocks.Add(i % 6 == 0 ? green.Shrub(i) : i % 9 == 0 ? green.Pebbles(i) : green.Tuft(i).Scale(1.25f), place);
        }
    }
}
