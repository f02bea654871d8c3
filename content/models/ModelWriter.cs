/*
 * Turns a sketch into the bytes of a GLB file: it walks the tree of parts, makes a node for each
 * and a mesh where there are faces, then adds the movements as animations. Parts have to come
 * before clips, because AddPart fills the dictionary of paths in which AddClip looks up what to
 * move. Root, nodes and materials belong to one private instance for each call of Write, so two
 * calls share nothing here. The model is mirrored along x on its way out: places, turns and the
 * order of triangle corners change together, and leaving one of them out would turn surfaces
 * inside out or send joints the wrong way.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using Kelvarn.Engine;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

/// <summary>
/// Writes a sketch as a binary glTF file. That format is right-handed and holds light instead of screen colours; normals are left
/// out, which means flat shading there.
/// </summary>
sealed class ModelWriter
{
    readonly ModelRoot root = ModelRoot.CreateModel();
    /// <summary>
    /// Keys are paths such as "body/torso/arms". If two parts have the same path, TryAdd keeps the
    /// first, and clips move that one.
    /// </summary>
    readonly Dictionary<string, Node> nodes = [];
    /// <summary>
    /// Parts of the same shading share one material.
    /// </summary>
    readonly Dictionary<Shading, SharpGLTF.Schema2.Material> materials = [];

    public static byte[] Write(Sketch sketch)
    {
        var writer = new ModelWriter();
        var scene = writer.root.UseScene("model");
        // A world has no body of its own, only parts side by side.
        foreach (var part in sketch.Body.Name.Length > 0 ? [sketch.Body] : sketch.Body.Children)
            writer.AddPart(scene, part, "");
        // Movements need the finished dictionary of nodes, so this loop can't go before the one
        // above.
        foreach (var movement in sketch.Movements)
            writer.AddClip(movement.Clip);
        // AddView gives each array a buffer of its own, while a GLB carries its data in a single
        // binary chunk.
        writer.root.MergeBuffers();
        return [.. writer.root.WriteGLB()];
    }

    void AddPart(IVisualNodeContainer parent, Part part, string parentPath)
    {
        // Children of a nameless world start from an empty parent path, so their paths have no
        // leading slash and a clip still finds "body/torso".
        var path = parentPath + part.Name;
        var node = parent.CreateNode(part.Name);
        nodes.TryAdd(path, node);
        var turn = part.Turn;
        // The transform is relative to the parent. Size needs no mirroring, since scaling along
        // the axes comes out the same in a mirror.
        node.LocalTransform = new SharpGLTF.Transforms.AffineTransform(new Vector3(part.Size), Mirror(turn), Mirror(part.Place));
        // A part without faces still becomes a node, which can mark a spot or carry children.
        if (part.Solid.Faces.Count > 0)
            node.Mesh = AddMesh(part);
        foreach (var child in part.Children)
            AddPart(node, child, path + "/");
    }

    SharpGLTF.Schema2.Mesh AddMesh(Part part)
    {
        // Corners that agree in place, colour and traits share one number. Nothing is removed from
        // this dictionary, so its keys come out in the order of their numbers, and the vertex
        // arrays below rely on that.
        var corners = new Dictionary<(Vector3 Place, Colour Colour, Vector2 Traits), int>();
        var triangles = new List<ushort>();
        foreach (var face in part.Solid.Faces)
        {
            // A fan around corner 0, which suits convex faces: a quad gives (0, 2, 1) and (0, 3,
            // 2). The last two corners are swapped because mirroring reverses the winding.
            for (var i = 1; i + 1 < face.Corners.Length; i++)
                triangles.AddRange([Corner(face, 0), Corner(face, i + 1), Corner(face, i)]);
        }
        var mesh = root.CreateMesh(part.Name);
        var primitive = mesh.CreatePrimitive();
        primitive.SetVertexAccessor("POSITION", AddPlaces([.. corners.Keys.Select(corner => corner.Place)]));
        primitive.SetVertexAccessor("COLOR_0", AddColours([.. corners.Keys.Select(corner => corner.Colour)]));
        // Models that neither sway nor shine go without this array, which saves four bytes a
        // corner.
        if (corners.Keys.Any(corner => corner.Traits != Vector2.Zero))
            primitive.SetVertexAccessor("TEXCOORD_0", AddTraits([.. corners.Keys.Select(corner => corner.Traits)]));
        primitive.SetIndexAccessor(AddTriangles([.. triangles]));
        primitive.Material = MaterialFor(part.Shading);
        return mesh;

        ushort Corner(Face face, int index)
        {
            var key = (Mirror(face.Corners[index]), face.ColourAt(index), TraitsOf(face, index));
            if (!corners.TryGetValue(key, out var number))
                corners.Add(key, number = corners.Count);
            // Indices have 16 bits: a mesh may have 65,536 different corners, and one more throws
            // an OverflowException instead of wrapping round to corner 0.
            return checked((ushort)number);
        }
    }

    SharpGLTF.Schema2.Material MaterialFor(Shading shading)
    {
        if (!materials.TryGetValue(shading, out var material))
        {
            material = root.CreateMaterial(shading.ToString());
            material.InitializePBRMetallicRoughness();
            materials.Add(shading, material);
        }
        return material;
    }

    Accessor AddPlaces(Vector3[] places)
    {
        var accessor = root.CreateAccessor();
        var view = AddView(MemoryMarshal.AsBytes(places.AsSpan()), 12, BufferMode.ARRAY_BUFFER);
        accessor.SetVertexData(view, 0, places.Length, new AttributeFormat(DimensionType.VEC3));
        return accessor;
    }

    Accessor AddColours(Colour[] colours)
    {
        // Shares of light from 0 to 1 become 0 to 65,535, with the fraction cut off: 0.5 is stored
        // as 32,767. Four of these make the stride of 8 bytes.
        ushort[] steps = [.. colours.Select(colour => colour.ToLight() * ushort.MaxValue).SelectMany(light =>
            new[] { (ushort)light.X, (ushort)light.Y, (ushort)light.Z, (ushort)light.W })];
        var accessor = root.CreateAccessor();
        var view = AddView(MemoryMarshal.AsBytes(steps.AsSpan()), 8, BufferMode.ARRAY_BUFFER);
        var format = new AttributeFormat(DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true);
        accessor.SetVertexData(view, 0, colours.Length, format);
        return accessor;
    }

    /// <summary>What isn't painted with a picture has room for two numbers where others say which point of it a corner shows.</summary>
    static Vector2 TraitsOf(Face face, int corner) =>
        new(face.Sway?[corner] ?? 0, face.Lamplight?[corner] ?? (face.Colour == Palette.Glass ? BehindWindow(face) : 0));

    /// <summary>Not everybody is up at night.</summary>
    static float BehindWindow(Face face) =>
        Noise.At((int)(face.Corners[0].X * 7), (int)(face.Corners[0].Y * 7 + face.Corners[0].Z * 5)) > -0.3f ? 1 : 0.1f;

    /// <summary>
    /// X holds the sway and Y the lamplight, both from 0 to 1. A window with 0.1 of light is stored
    /// as 6,554.
    /// </summary>
    Accessor AddTraits(Vector2[] traits)
    {
        ushort[] steps = [.. traits.SelectMany(each => new[] { Step(each.X), Step(each.Y) })];
        var accessor = root.CreateAccessor();
        var view = AddView(MemoryMarshal.AsBytes(steps.AsSpan()), 4, BufferMode.ARRAY_BUFFER);
        accessor.SetVertexData(view, 0, traits.Length, new AttributeFormat(DimensionType.VEC2, EncodingType.UNSIGNED_SHORT, true));
        return accessor;

        static ushort Step(float share) => (ushort)MathF.Round(share * ushort.MaxValue);
    }

    Accessor AddTriangles(ushort[] corners)
    {
        var accessor = root.CreateAccessor();
        // Indices lie close together; glTF allows a stride just for vertex data, hence the 0.
        var view = AddView(MemoryMarshal.AsBytes(corners.AsSpan()), 0, BufferMode.ELEMENT_ARRAY_BUFFER);
        accessor.SetIndexData(view, 0, corners.Length, IndexEncodingType.UNSIGNED_SHORT);
        return accessor;
    }

    BufferView AddView(ReadOnlySpan<byte> bytes, int stride, BufferMode mode) =>
        root.UseBufferView(bytes.ToArray(), 0, bytes.Length, stride, mode);

    void AddClip(MotionClip clip)
    {
        var animation = root.CreateAnimation(clip.Name);
        foreach (var track in clip.Tracks)
        {
            // A misspelt path stops the writing here, rather than leaving a clip that moves
            // nothing.
            if (!nodes.TryGetValue(track.Target, out var node))
                throw new InvalidDataException($"the clip \"{clip.Name}\" moves \"{track.Target}\", which the model lacks");
            if (track.Value == TrackValue.Rotation)
                animation.CreateRotationChannel(node, Keys(track, key => Mirror(MotionTrack.ToQuaternion(key))));
            else if (track.Value == TrackValue.Position)
                animation.CreateTranslationChannel(node, Keys(track, key => Mirror(key.AsVector3())));
            else
                animation.CreateScaleChannel(node, Keys(track, key => key.AsVector3()));
        }
        // A glTF animation has no fields for looping, for the clip that follows or for calls at a
        // given time, so they travel as extras.
        animation.Extras = new JsonObject
        {
            ["loops"] = clip.Loops,
            ["next"] = clip.Next,
            ["events"] = new JsonArray([.. clip.Events.Select(each => new JsonObject
            {
                ["time"] = each.Time,
                ["method"] = each.Method,
                ["argument"] = each.Argument,
            })]),
        };
    }

    /// <summary>
    /// Pairs times with keys up to the end of the shorter list; two keys at the same time in one
    /// track throw an ArgumentException.
    /// </summary>
    static Dictionary<float, T> Keys<T>(MotionTrack track, Func<Vector4, T> convert) =>
        track.Times.Zip(track.Keys).ToDictionary(key => key.First, key => convert(key.Second));

    static Vector3 Mirror(Vector3 place) => place with { X = -place.X };

    /// <summary>
    /// Mirroring along x keeps turns about x and reverses those about y and z: 30 degrees about y
    /// become -30.
    /// </summary>
    static Quaternion Mirror(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);
}
