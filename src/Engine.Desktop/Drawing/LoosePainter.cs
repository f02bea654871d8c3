/*
 * Writes the loose meshes of a frame into one buffer and draws them with the programs made for
 * meshes. Begin comes first, once the meshes are known, and uploads all of them; Draw can then run
 * for several views. Draw finds a mesh's vertices by counting through the same list, so the list
 * must not change in between. Prepare supplies constants for the attributes that a LooseVertex
 * lacks.
 */
namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>Draws what is new in every frame: smoke, sparks, lines. All of it lies in one buffer, triangle by triangle.</summary>
sealed unsafe class LoosePainter : IDisposable
{
    /// <summary>What meshes get from their instances: an upright normal, no shift or turn, no colour of its own.</summary>
    static readonly (int Place, Vector4 Value)[] plain =
    [
        (1, Vector4.UnitY),
        (4, Vector4.UnitX), (5, Vector4.UnitY), (6, Vector4.UnitZ),
        (7, Vector4.One), (8, Vector4.One), (9, Vector4.Zero),
    ];

    readonly FrameBuffer<LooseVertex> vertices = new();
    readonly List<LooseVertex> listed = [];
    readonly uint array = Rlgl.LoadVertexArray();

    public void Begin(List<LooseMesh> meshes)
    {
        listed.Clear();
        foreach (ref readonly var mesh in CollectionsMarshal.AsSpan(meshes))
        {
            var start = listed.Count;
            CollectionsMarshal.SetCount(listed, start + mesh.TriangleCount * 3);
            // Taken after SetCount, since a list that grows may move to another array.
            var target = CollectionsMarshal.AsSpan(listed)[start..];
            // TriangleCount decides how many corners are read; whatever lies behind them in the
            // mesh's arrays is left out.
            for (var i = 0; i < target.Length; i++)
                target[i] = mesh.Vertices[mesh.Triangles[i]];
        }
        if (listed.Count > 0)
            vertices.Write(CollectionsMarshal.AsSpan(listed));
    }

    public void Draw(Picture picture, in View view, in Matrix4x4 toPicture, MeshShaders shaders)
    {
        if (picture.LooseMeshes.Count == 0)
            return;
        // Begin moves on to another of the three buffers, so the attributes must be pointed at the
        // current one again.
        Prepare();
        var first = 0;
        foreach (ref readonly var mesh in CollectionsMarshal.AsSpan(picture.LooseMeshes))
        {
            if ((view.Layers >> mesh.Layer & 1) != 0 && mesh.TriangleCount > 0)
            {
                shaders.Use(mesh.Material, view, toPicture);
                Rlgl.DrawVertexArray(first, mesh.TriangleCount * 3);
            }
            // Hidden meshes count as well, because Begin lists them all: after a hidden mesh of 2
            // triangles the next begins at vertex 6.
            first += mesh.TriangleCount * 3;
        }
    }

    void Prepare()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBuffer(vertices.Id);
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(LooseVertex), 0);
        Rlgl.SetVertexAttribute(3, 2, Rlgl.FLOAT, false, sizeof(LooseVertex), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(LooseVertex), 20);
        foreach (var place in (ReadOnlySpan<uint>)[0, 2, 3])
            Rlgl.EnableVertexAttribute(place);
        // A default counts where no array is enabled for the place, as here for 1 and 4 to 9. It
        // belongs to the card's state and not to the vertex array, so it is set again before
        // drawing.
        foreach (var (place, value) in plain)
            Rlgl.SetVertexAttributeDefault(place, &value, (int)ShaderAttributeDataType.Vec4, 4);
    }

    public void Dispose()
    {
        vertices.Dispose();
        Rlgl.UnloadVertexArray(array);
    }
}
