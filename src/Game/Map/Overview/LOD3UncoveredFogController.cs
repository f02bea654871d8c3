namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;

/// <summary>What the player doesn't know of the land: it is grey there, and here and there lies a cloud. Any thread may ask.</summary>
sealed class LOD3UncoveredFogController
{
    const float Cell = 8.4f, Space = 33, Lowest = 27;

    static readonly Colour haze = Colour.Hex("56686F"), light = Colour.Hex("C3CED6"), shade = Colour.Hex("71869A");

    readonly float[,] depths;
    readonly int region, columns, rows;

    /// <param name="open">The regions that lie open.</param>
    /// <param name="region">Their side in tiles.</param>
    /// <param name="width">Tiles of the map from west to east.</param>
    public LOD3UncoveredFogController(IReadOnlySet<Coord> open, int region, int width, int height)
    {
        (this.region, columns, rows) = (region, width / region, height / region);
        depths = DistanceField.To(columns, rows, (x, y) => open.Contains(new Coord(x, y)));
    }

    public Colour Veil(Colour colour, Vector2 tile) => DepthAt(tile) > 0 ? Colour.Mix(colour, haze, 0.3f) : colour;

    /// <param name="heightAt">The height of the land, 0 at sea.</param>
    /// <returns>The clouds, and softer ones around them.</returns>
    public (Mesh Thick, Mesh Thin) BuildClouds(Func<Vector2, float> heightAt)
    {
        List<(Vector2 Middle, float Radius)> balls = [];
        for (var i = 0; i < columns * region / Space; i++)
        {
            for (var j = 0; j < rows * region / Space; j++)
            {
                var middle = new Vector2(i + 0.5f + Noise.At(i, j) * 0.32f, j + 0.5f + Noise.At(j, i + 3) * 0.32f) * Space;
                if (DepthAt(middle) > 5.5f && heightAt(middle) > 0 && Noise.Waves(middle, 62) + Noise.At(i, j + 40) * 0.3f > 0.6f)
                    balls.Add((middle, 20 + Noise.At(i + 7, j) * 5));
            }
        }
        return (Build(balls, 0), Build(balls, 4.8f));
    }

    /// <summary>Regions from here to the nearest that is known.</summary>
    float DepthAt(Vector2 tile) =>
        depths[Math.Clamp((int)tile.X / region, 0, columns - 1), Math.Clamp((int)tile.Y / region, 0, rows - 1)];

    /// <summary>A cloud is a heap of balls with flat facets.</summary>
    static Mesh Build(List<(Vector2 Middle, float Radius)> balls, float wider)
    {
        var sheet = new MeshSheet();
        HashSet<(int, int)> covered = [];
        foreach (var (middle, radius) in balls)
        {
            var reach = (int)((radius + wider) / Cell) + 2;
            var (column, row) = ((int)(middle.X / Cell), (int)(middle.Y / Cell));
            for (var i = column - reach; i <= column + reach; i++)
            {
                for (var j = row - reach; j <= row + reach; j++)
                {
                    if (covered.Add((i, j)))
                        AddCell(i, j);
                }
            }
        }
        return sheet.ToMesh();

        void AddCell(int i, int j)
        {
            var (a, b, c, d) = (Corner(i, j), Corner(i, j + 1), Corner(i + 1, j + 1), Corner(i + 1, j));
            var isEven = (i + j) % 2 == 0;
            AddFacet(a, b, isEven ? c : d);
            AddFacet(isEven ? a : b, c, d);
        }

        void AddFacet(Vector3 a, Vector3 b, Vector3 c)
        {
            if (a.Y <= Lowest && b.Y <= Lowest && c.Y <= Lowest)
                return;
            sheet.Add(a, b, c, Colour.Mix(shade, light, Noise.Smooth(((a.Y + b.Y + c.Y) / 3 - Lowest) / 12)));
        }

        Vector3 Corner(int i, int j)
        {
            var at = new Vector2(i + Noise.At(i, j) * 0.25f, j + Noise.At(j, i + 9) * 0.25f) * Cell;
            var high = Lowest;
            foreach (var (middle, radius) in balls)
            {
                var left = (radius + wider) * (radius + wider) - Vector2.DistanceSquared(at, middle);
                if (left > 0)
                    high = MathF.Max(high, Lowest + MathF.Sqrt(left) * 0.8f);
            }
            return new Vector3(at.X, high, at.Y);
        }
    }
}
