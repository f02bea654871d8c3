namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>What is shown in place of a missing asset: plain to see, harmful to nothing.</summary>
sealed class Placeholder
{
    static readonly Colour loud = Colour.Hex("D8409F");

    readonly Icon hole = new("missing", "M3,3H21V21H3ZM5,5V19H19V5Z");
    readonly Model block = MakeBlock();
    readonly Texture squares = MakeTexture();

    public T For<T>() where T : class => (T)(object)(typeof(T) switch
    {
        var kind when kind == typeof(Model) => block,
        var kind when kind == typeof(Template) => AssetReader.ModelTemplate("missing", block),
        var kind when kind == typeof(Texture) => squares,
        var kind when kind == typeof(Icon) => hole,
        var kind when kind == typeof(Sound) => new Sound(new short[1], 1, 44100),
        var kind when kind == typeof(string) => "",
        var kind when kind == typeof(byte[]) => Array.Empty<byte>(),
        _ => throw new InvalidOperationException($"Nothing stands for a missing {typeof(T).Name}."),
    });

    static Texture MakeTexture()
    {
        var texture = new Texture(2, 2) { Smooth = false };
        // Pixels 0 and 3 lie on one diagonal, which makes a chequered pattern; without smoothing
        // its edges stay hard.
        for (var i = 0; i < 4; i++)
        {
            var colour = i is 0 or 3 ? loud : Colour.Black;
            (texture.Pixels[i * 4], texture.Pixels[i * 4 + 1], texture.Pixels[i * 4 + 2], texture.Pixels[i * 4 + 3]) =
                (colour.R, colour.G, colour.B, 255);
        }
        return texture;
    }

    /// <summary>A cube of a metre.</summary>
    static Model MakeBlock()
    {
        List<Vector3> positions = [], normals = [];
        foreach (var (outward, right) in new[]
        {
            (Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitX, -Vector3.UnitZ), (Vector3.UnitZ, -Vector3.UnitX),
            (-Vector3.UnitZ, Vector3.UnitX), (Vector3.UnitY, Vector3.UnitX), (-Vector3.UnitY, -Vector3.UnitX),
        })
        {
            // Derived from the other two, so that the corner order below winds the same way on all
            // six faces.
            var up = Vector3.Cross(outward, right);
            foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (-1, -1), (1, 1), (1, -1) })
            {
                // Halving gives sides of 1, and the lift puts the bottom at height 0. For the
                // first face, corner (-1, -1) becomes (0.5, 1, -0.5).
                positions.Add((outward + right * x + up * y) / 2 + Vector3.UnitY / 2);
                normals.Add(outward);
            }
        }
        var mesh = new Mesh();
        // Corners are not shared, so each face keeps its own flat normal: 6 faces of 6 corners
        // give 36 positions, and the indices simply count from 0 to 35.
        mesh.Set(
            [.. positions],
            [.. normals],
            [.. Enumerable.Repeat(loud, positions.Count)],
            [.. Enumerable.Range(0, positions.Count)]);
        var body = new ModelGroup("body", -1, Vector3.Zero, Quaternion.Identity, Vector3.One, [new(mesh, Material.Standard)]);
        return new Model("missing", [body], []);
    }
}
