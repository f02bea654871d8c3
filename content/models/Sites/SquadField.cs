namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Meadow before a battle: trodden where the two squads stand, along x, and green between them.</summary>
static class SquadField
{
    /// <summary>From the middle to each of the squads.</summary>
    const float ToSquad = 5.5f;

    public static Sketch Build() => new(new Part("body").Add([FieldGround.Make((-26, 26), (-14, 20), (_, _) => 0, Ground), .. Plants()]));

    /// <summary>A place in a squad: a plate with cut corners, with a rim in the colour of its side.</summary>
    public static Sketch Place() => new(new Part("body").Add(
        Cylinder(2.55f, 0.06f, Side, 8).Turn(y: 22.5f), Cylinder(2.3f, 0.09f, Colour.Mix(Colour.Hex("6F8C3E"), Sand, 0.5f), 8).Turn(y: 22.5f)));

    static Colour Ground(Vector3 at)
    {
        var meadow = Colour.Mix(Colour.Hex("6F8C3E"), Sand, 0.1f + 0.18f * Terrain.Waves(at.X + 40, at.Z, 10));
        var away = MathF.Abs(MathF.Abs(at.Z) - ToSquad);
        var worn = Math.Clamp(1.35f - away / 2.4f + Terrain.Waves(at.X, at.Z, 5) * 0.35f, 0, 1);
        var tone = Terrain.Waves(at.X + 90, at.Z, 7) * 0.06f + Site.Noise((int)(at.X * 3), (int)(at.Z * 3)) * 0.035f;
        return Colour.Mix(meadow, Sand.Light(0.06f), worn * 0.8f).Tone(tone);
    }

    /// <summary>Between the squads, where nobody stands.</summary>
    static IEnumerable<Solid> Plants()
    {
        for (var i = 0; i < 26; i++)
        {
            var (x, z) = (-17 + i * 1.36f, 0.6f + Site.Noise(i, 3) * 2.2f);
            yield return Finished.Model(i % 5 == 2 ? "rock_1" : "bush_1").Scale(0.42f + 0.16f * MathF.Abs(Site.Noise(i, 8))).Turn(y: i * 50).At(x, 0, z);
        }
    }
}
