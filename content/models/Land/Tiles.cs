namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;

/// <summary>
/// Squares of land from which maps are laid out, row by row from the north along the z axis. They lie higher than the shore, to
/// which they fall where their ground ends: in the south, or at the southwestern corner.
/// </summary>
static class Tiles
{
    const float Size = 8, Height = 1.2f, Slope = 5;
    const int Steps = 6;

    static readonly (string Name, Colour Colour)[] grounds =
        [("meadow", Grass), ("dunes", Sand.Light(0.05f)), ("snow", Concrete.Light(0.7f))];

    /// <summary>How far a place is from where the ground ends; both are measured from the southwestern corner.</summary>
    static readonly (string Name, Func<float, float, float> Room)[] ends =
    [
        ("center", (_, _) => Slope),
        ("straight", (_, north) => north),
        ("corner_inner", (east, north) => MathF.Sqrt(east * east + north * north)),
        ("corner_outer", Math.Min),
    ];

    public static Dictionary<string, Func<Sketch>> All { get; } = (
        from ground in grounds
        from end in ends
        select KeyValuePair.Create<string, Func<Sketch>>(
            $"tile_{ground.Name}_{end.Name}", () => Build(ground.Colour, end.Room))).ToDictionary();

    static Sketch Build(Colour colour, Func<float, float, float> room)
    {
        List<Face> faces = [];
        for (var x = 0; x < Steps; x++)
        {
            for (var z = 0; z < Steps; z++)
            {
                Vector3 a = At(x + 1, z), b = At(x, z), c = At(x, z + 1), d = At(x + 1, z + 1);
                var isShore = a.Y + b.Y + c.Y + d.Y < 1.6f * Height;
                var tone = (isShore ? Sand.Dark(0.05f) : colour).Tone(0.04f * Noise.At(x, z));
                faces.Add(new Face([a, b, c], tone));
                faces.Add(new Face([a, c, d], tone));
            }
        }
        return new Sketch(new Part("body").Add(new Solid(faces)));

        Vector3 At(int x, int z)
        {
            var (east, south) = (x * Size / Steps, z * Size / Steps);
            var share = Math.Clamp(room(east, Size - south) / Slope, 0, 1);
            // Level where it meets the next tile.
            var isInside = x % Steps != 0 && z % Steps != 0;
            var height = Height * share * share * (3 - 2 * share) + (isInside ? 0.08f * Noise.At(x, z) : 0);
            return new(east - Size / 2, height, south - Size / 2);
        }
    }
}
