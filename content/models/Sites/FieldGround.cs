/*
 * Makes a ground mesh by stepping over a grid, splitting each square into two triangles and
 * colouring each triangle by its centre.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Ground in small uneven facets, on which squads stand.</summary>
static class FieldGround
{
    const float Cell = 1.4f, Unevenness = 0.3f;

    /// <param name="height">How high it is at a place.</param>
    /// <param name="colour">Of the facet around a place.</param>
    public static Solid Make(
        (float From, float To) across, (float From, float To) along, Func<float, float, float> height, Func<Vector3, Colour> colour)
    {
        var faces = new List<Face>();
        // The last column may pass the end: from -36 to 36 it takes 52 steps and reaches 36.8.
        for (var x = across.From; x < across.To; x += Cell)
        {
            for (var z = along.From; z < along.To; z += Cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                faces.Add(new Face([a, b, c], colour((a + b + c) / 3)));
                faces.Add(new Face([a, c, d], colour((a + c + d) / 3)));
            }
        }
        return new Solid(faces);

        Vector3 Corner(float x, float z)
        {
            // Squares that share a corner get the same noise for it, so no gap opens. Rounding
            // keeps grid lines apart: -0.71 and 0.29 become -1 and 0, where a cast would make both
            // 0.
            var (column, row) = ((int)MathF.Round(x / Cell), (int)MathF.Round(z / Cell));
            var (left, near) = (x + Noise.At(column, row) * Unevenness, z + Noise.At(row, column + 7) * Unevenness);
            return new Vector3(left, height(left, near), near);
        }
    }
}
