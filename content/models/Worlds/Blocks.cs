namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Still things, joined where they stand side by side: a few meshes in place of hundreds, and yet what is out
/// of sight isn't drawn.
/// </summary>
sealed class Blocks(float side = 16)
{
    readonly SortedDictionary<(int, int), List<Face>> blocks = [];

    /// <summary>Water shows it from below as well.</summary>
    public bool IsMirrored { get; init; }

    /// <summary>A thing that stays in one piece.</summary>
    public void Add(Solid solid, Vector3 place, float turned = 0) =>
        BlockAt(place).AddRange(solid.Turn(y: turned).At(place).Faces.Where(face => IsMirrored || !IsHidden(face)));

    /// <summary>A surface that may be cut anywhere.</summary>
    public void Add(Solid surface)
    {
        foreach (var face in surface.Faces)
            BlockAt(face.Corners[0]).Add(face);
    }

    /// <summary>Lamps light all that is there already, and doesn't shine itself.</summary>
    public void Light(Func<Vector3, float> lamplight)
    {
        foreach (var block in blocks.Values)
        {
            for (var i = 0; i < block.Count; i++)
                block[i] = block[i].Lamplight is null && block[i].Colour != Palette.Glass ? block[i].Lit(lamplight) : block[i];
        }
    }

    public IEnumerable<Face> Faces => blocks.Values.SelectMany(block => block);

    public Part Join(string name, Shading shading = Shading.Lit)
    {
        var all = new Part(name);
        foreach (var ((x, z), faces) in blocks)
            all.Add(new Part($"{x}_{z}") { Shading = shading }).Add(new Solid(faces));
        return all;
    }

    /// <summary>Nobody sees it: it looks down, or upright to the north. The player always looks north, from above.</summary>
    static bool IsHidden(Face face)
    {
        var normal = Vector3.Normalize(Vector3.Cross(face.Corners[1] - face.Corners[0], face.Corners[2] - face.Corners[0]));
        return normal.Y < -0.8f || normal.Y < 0.02f && normal.Z > 0 && normal.X / normal.Z is > -0.8f and < 0.1f;
    }

    List<Face> BlockAt(Vector3 place)
    {
        var key = ((int)MathF.Floor(place.X / side), (int)MathF.Floor(place.Z / side));
        if (!blocks.TryGetValue(key, out var block))
            blocks.Add(key, block = []);
        return block;
    }
}
