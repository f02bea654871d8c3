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

    public static Sketch Build() => new(new Part("body").Add([Land(), .. Plants()]));

    /// <summary>A place in a squad: a plate with cut corners, with a rim in the colour of its side.</summary>
    public static Sketch Place() => new(new Part("body").Add(
        Cylinder(2.55f, 0.06f, Side, 8).Turn(y: 22.5f), Cylinder(2.3f, 0.09f, Colour.Mix(Colour.Hex("6F8C3E"), Sand, 0.5f), 8).Turn(y: 22.5f)));

    static Solid Land()
    {
        const float cell = 1.3f;
        var faces = new List<Face>();
        for (var x = -26f; x < 26; x += cell)
        {
            for (var z = -14f; z < 20; z += cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + cell), Corner(x + cell, z + cell), Corner(x + cell, z));
                faces.Add(Facet(a, b, c));
                faces.Add(Facet(a, c, d));
            }
        }
        return new Solid(faces);

        static Vector3 Corner(float x, float z)
        {
            var (column, row) = ((int)MathF.Round(x / cell), (int)MathF.Round(z / cell));
            return new Vector3(x + Site.Noise(column, row) * 0.35f, 0, z + Site.Noise(row, column + 7) * 0.35f);
        }
    }

    static Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var meadow = Colour.Mix(Colour.Hex("6F8C3E"), Sand, 0.1f + 0.18f * Terrain.Waves(middle.X + 40, middle.Z, 10));
        var away = MathF.Abs(MathF.Abs(middle.Z) - ToSquad);
        var worn = Math.Clamp(1.35f - away / 2.4f + Terrain.Waves(middle.X, middle.Z, 5) * 0.35f, 0, 1);
        var tone = Terrain.Waves(middle.X + 90, middle.Z, 7) * 0.06f + Site.Noise((int)(middle.X * 3), (int)(middle.Z * 3)) * 0.035f;
        return new Face([a, b, c], Colour.Mix(meadow, Sand.Light(0.06f), worn * 0.8f).Tone(tone));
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
