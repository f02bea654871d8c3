/*
 * Builds a one-triangle glTF model in memory with SharpGLTF, writes it as GLB and reads it back
 * through ModelFile. Write and View turn arrays into accessors and buffer views of the model. The
 * mesh that comes out is compared by position, normal, winding and colour.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using System.Runtime.InteropServices;
using Kelvarn.Engine;
using SharpGLTF.Schema2;

public sealed class ModelFileTests
{
    /// <summary>Other programs write wider numbers than ours does, and bring normals.</summary>
    [Fact]
    public void A_model_that_an_artist_made_looks_as_he_made_it()
    {
        var root = ModelRoot.CreateModel();
        var part = root.CreateMesh("triangle").CreatePrimitive();
        Vector3[] places = [new(0, 0, 0), new(1, 0, 0), new(0, 1, 0)];
        part.SetVertexAccessor("POSITION", Write(places, DimensionType.VEC3));
        part.SetVertexAccessor("NORMAL", Write([Vector3.UnitX, Vector3.UnitX, Vector3.UnitZ], DimensionType.VEC3));
        part.SetVertexAccessor("COLOR_0", Write([Vector4.One, Vector4.One, new Vector4(1, 0, 0, 1)], DimensionType.VEC4));
        var corners = root.CreateAccessor();
        // The indices are 32 bits wide, and the reader must bring them to the same triangle list
        // as narrower ones.
        corners.SetIndexData(View<uint>([0, 1, 2]), 0, 3, IndexEncodingType.UNSIGNED_INT);
        part.SetIndexAccessor(corners);
        part.Material = root.CreateMaterial("paint");
        part.Material.InitializePBRMetallicRoughness();
        var paint = part.Material.FindChannel("BaseColor")!.Value;
        // The paint is multiplied into the colours of the corners: white becomes (0, 255, 255),
        // and red times this paint leaves nothing, hence black.
        paint.Color = new Vector4(0, 1, 1, 1);
        root.UseScene("model").CreateNode("triangle").Mesh = part.LogicalParent;
        // A GLB file carries one binary buffer, while the views above were made from separate
        // arrays, so these are joined before writing.
        root.MergeBuffers();

        var mesh = Assert.Single(Assert.Single(ModelFile.Read("model", [.. root.WriteGLB()]).Groups).Surfaces).Mesh;

        // The game's space is the other way round, so x changes its sign and faces their direction.
        Assert.Equal([new(0, 0, 0), new(-1, 0, 0), new(0, 1, 0)], mesh.Positions);
        // Normals are mirrored like places: one along x is reversed, one along z stays.
        Assert.Equal([-Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ], mesh.Normals);
        Assert.Equal([0, 2, 1], mesh.Triangles);
        Assert.Equal([new Colour(0, 255, 255), new Colour(0, 255, 255), Colour.Black], mesh.Colours);

        Accessor Write<T>(T[] values, DimensionType dimensions) where T : unmanaged
        {
            var accessor = root.CreateAccessor();
            accessor.SetVertexData(View(values), 0, values.Length, new SharpGLTF.Memory.AttributeFormat(dimensions));
            return accessor;
        }

        // The values are laid down as raw bytes without gaps, which is why T has to be unmanaged.
        BufferView View<T>(T[] values) where T : unmanaged =>
            root.UseBufferView(MemoryMarshal.AsBytes(values.AsSpan()).ToArray());
    }
}
