namespace Kelvarn.Engine;

using System.Buffers;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SharpGLTF.Schema2;

/// <summary>
/// Reads the meshes of a model file. A mesh without normals is shaded flat. The world around a base has hundreds of them, and the
/// player waits for it, so they are read side by side.
/// </summary>
static class ModelMeshes
{
    /// <summary>What there is to draw, by the number of the file's mesh.</summary>
    public static ModelSurface[][] Read(ModelRoot file)
    {
        var parts = file.LogicalMeshes.SelectMany(mesh => mesh.Primitives).ToArray();
        var meshes = new Mesh[parts.Length];
        var tints = file.LogicalMaterials.Select(material => material.FindChannel("BaseColor")?.Color ?? Vector4.One).ToArray();
        Parallel.For(0, parts.Length, i =>
        {
            var tint = parts[i].Material is { } own ? tints[own.LogicalIndex] : Vector4.One;
            meshes[i] = Read(parts[i], tint);
        });
        var materials = new ModelMaterials();
        var next = 0;
        return [.. file.LogicalMeshes.Select(mesh =>
            mesh.Primitives.Select(part => new ModelSurface(meshes[next++], materials.Read(part.Material))).ToArray())];
    }

    static Mesh Read(MeshPrimitive part, Vector4 tint)
    {
        var places = ReadPlaces(part.GetVertexAccessor("POSITION"));
        var colours = ReadColours(part.GetVertexAccessor("COLOR_0"), tint, places.Length);
        var coordinates = part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().ToArray();
        var corners = ReadCorners(part);
        var mesh = new Mesh();
        if (part.GetVertexAccessor("NORMAL") is { } normals)
            mesh.Set(places, ReadPlaces(normals), colours, corners, coordinates);
        else
            ShadeFlat(mesh, places, colours, corners, coordinates);
        return mesh;
    }

    static Vector3[] ReadPlaces(Accessor source)
    {
        Vector3[] places = TryRead<Vector3>(source, DimensionType.VEC3, EncodingType.FLOAT, out var plain)
            ? [.. plain]
            : [.. source.AsVector3Array()];
        foreach (ref var place in places.AsSpan())
            place = ModelFile.Mirror(place);
        return places;
    }

    static Colour[] ReadColours(Accessor? source, Vector4 tint, int count)
    {
        var colours = new Colour[count];
        if (source is null)
        {
            Array.Fill(colours, Colour.FromLight(tint));
        }
        else if (TryRead<ulong>(source, DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, out var plain))
        {
            // Neighbours mostly have the same colour, and to find the seen one for a light takes long.
            var (last, seen) = (0ul, Colour.FromLight(Vector4.Zero));
            for (var i = 0; i < colours.Length; i++)
            {
                if (plain[i] != last)
                {
                    last = plain[i];
                    var light = new Vector4((ushort)last, (ushort)(last >> 16), (ushort)(last >> 32), (ushort)(last >> 48));
                    seen = Colour.FromLight(light / ushort.MaxValue * tint);
                }
                colours[i] = seen;
            }
        }
        else
        {
            var lights = source.AsColorArray(1);
            for (var i = 0; i < colours.Length; i++)
                colours[i] = Colour.FromLight(lights[i] * tint);
        }
        return colours;
    }

    /// <summary>Three for each triangle. To mirror it turns its face away, and to swap two corners turns it back.</summary>
    static int[] ReadCorners(MeshPrimitive part)
    {
        if (part.DrawPrimitiveType != PrimitiveType.TRIANGLES || part.IndexAccessor is not { } source
            || !TryRead<ushort>(source, DimensionType.SCALAR, EncodingType.UNSIGNED_SHORT, out var plain))
        {
            return [.. part.GetTriangleIndices().SelectMany(triangle => new[] { triangle.A, triangle.C, triangle.B })];
        }
        var corners = new int[plain.Length / 3 * 3];
        for (var i = 0; i < corners.Length; i += 3)
            (corners[i], corners[i + 1], corners[i + 2]) = (plain[i], plain[i + 2], plain[i + 1]);
        return corners;
    }

    /// <summary>Values that lie in the file as they are needed, one behind the other.</summary>
    static bool TryRead<T>(Accessor source, DimensionType dimensions, EncodingType encoding, out ReadOnlySpan<T> values)
        where T : unmanaged
    {
        values = default;
        var stride = source.SourceBufferView?.ByteStride ?? -1;
        if (source.IsSparse || source.Dimensions != dimensions || source.Encoding != encoding
            || (stride != 0 && stride != Unsafe.SizeOf<T>()))
            return false;
        var bytes = source.SourceBufferView!.Content.AsSpan(source.ByteOffset, source.Count * Unsafe.SizeOf<T>());
        values = MemoryMarshal.Cast<byte, T>(bytes);
        return true;
    }

    /// <summary>
    /// Flat shading needs corners of its own for every face; the triangles of one face share theirs. What it takes to find them
    /// is borrowed: to get fresh memory for it would take longer than the work.
    /// </summary>
    static void ShadeFlat(Mesh mesh, Vector3[] places, Colour[] colours, int[] corners, Vector2[]? coordinates)
    {
        var count = 0;
        var sources = ArrayPool<int>.Shared.Rent(corners.Length);
        var facings = ArrayPool<Vector3>.Shared.Rent(corners.Length);
        // The corners made of one place: the newest, and for each the one before it.
        var newest = ArrayPool<int>.Shared.Rent(places.Length);
        var before = ArrayPool<int>.Shared.Rent(corners.Length);
        newest.AsSpan(0, places.Length).Fill(-1);
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            var (a, b, c) = (places[corners[i]], places[corners[i + 1]], places[corners[i + 2]]);
            var across = Vector3.Cross(b - a, c - a);
            var facing = across == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(across);
            for (var j = i; j < i + 3; j++)
                corners[j] = CornerOf(corners[j], facing);
        }
        mesh.Set(
            Pick(places),
            facings.AsSpan(0, count).ToArray(),
            Pick(colours),
            corners,
            coordinates is null ? null : Pick(coordinates));
        ArrayPool<int>.Shared.Return(sources);
        ArrayPool<Vector3>.Shared.Return(facings);
        ArrayPool<int>.Shared.Return(newest);
        ArrayPool<int>.Shared.Return(before);

        int CornerOf(int source, Vector3 facing)
        {
            for (var known = newest[source]; known >= 0; known = before[known])
            {
                if (Vector3.DistanceSquared(facings[known], facing) < 4e-6f)
                    return known;
            }
            (sources[count], facings[count], before[count]) = (source, facing, newest[source]);
            return newest[source] = count++;
        }

        T[] Pick<T>(T[] values)
        {
            var picked = GC.AllocateUninitializedArray<T>(count);
            for (var i = 0; i < picked.Length; i++)
                picked[i] = values[sources[i]];
            return picked;
        }
    }
}
