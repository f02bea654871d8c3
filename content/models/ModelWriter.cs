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
static class ModelWriter
{
    public static byte[] Write(Sketch sketch)
    {
        var root = ModelRoot.CreateModel();
        var scene = root.UseScene("model");
        var nodes = new Dictionary<string, Node>();
        var materials = new Dictionary<Shading, SharpGLTF.Schema2.Material>();
        AddNode(scene, sketch.Body, "");
        foreach (var movement in sketch.Movements)
            AddClip(movement.Clip);
        root.MergeBuffers();
        return [.. root.WriteGLB()];

        void AddNode(IVisualNodeContainer parent, Part group, string parentPath)
        {
            var path = parentPath + group.Name;
            var node = parent.CreateNode(group.Name);
            nodes.Add(path, node);
            node.LocalTransform = new SharpGLTF.Transforms.AffineTransform(
                Vector3.One,
                Quaternion.CreateFromAxisAngle(Vector3.UnitY, -float.DegreesToRadians(group.Turned)),
                Mirror(group.Place));
            if (group.Solid.Faces.Count > 0)
                node.Mesh = WriteMesh(group);
            foreach (var child in group.Children)
                AddNode(node, child, path + "/");
        }

        SharpGLTF.Schema2.Mesh WriteMesh(Part group)
        {
            var corners = new Dictionary<(Vector3, Colour), int>();
            var triangles = new List<int>();
            foreach (var face in group.Solid.Faces)
            {
                for (var i = 1; i + 1 < face.Corners.Length; i++)
                    triangles.AddRange([Corner(face, 0), Corner(face, i + 1), Corner(face, i)]);
            }
            if (!materials.TryGetValue(group.Shading, out var material))
            {
                material = root.CreateMaterial(group.Shading.ToString());
                material.InitializePBRMetallicRoughness();
                materials.Add(group.Shading, material);
            }
            var mesh = root.CreateMesh(group.Name);
            var part = mesh.CreatePrimitive();
            part.SetVertexAccessor("POSITION", Places([.. corners.Keys.Select(corner => corner.Item1)]));
            part.SetVertexAccessor("COLOR_0", Colours([.. corners.Keys.Select(corner => corner.Item2)]));
            part.SetIndexAccessor(Indices(triangles));
            part.Material = material;
            return mesh;

            int Corner(Face face, int index)
            {
                var key = (Mirror(face.Corners[index]), face.ColourAt(index));
                if (!corners.TryGetValue(key, out var number))
                    corners.Add(key, number = corners.Count);
                return number;
            }
        }

        Accessor Places(Vector3[] places)
        {
            var accessor = root.CreateAccessor();
            accessor.SetVertexData(
                View(MemoryMarshal.AsBytes(places.AsSpan()), 12), 0, places.Length, new AttributeFormat(DimensionType.VEC3));
            return accessor;
        }

        Accessor Colours(Colour[] colours)
        {
            ushort[] steps = [.. colours.Select(colour => colour.ToLight() * ushort.MaxValue).SelectMany(light =>
                new[] { (ushort)light.X, (ushort)light.Y, (ushort)light.Z, (ushort)light.W })];
            var accessor = root.CreateAccessor();
            accessor.SetVertexData(
                View(MemoryMarshal.AsBytes(steps.AsSpan()), 8),
                0,
                colours.Length,
                new AttributeFormat(DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true));
            return accessor;
        }

        Accessor Indices(List<int> triangles)
        {
            ushort[] corners = [.. triangles.Select(corner => checked((ushort)corner))];
            var bytes = MemoryMarshal.AsBytes(corners.AsSpan()).ToArray();
            var accessor = root.CreateAccessor();
            accessor.SetIndexData(
                root.UseBufferView(bytes, 0, bytes.Length, 0, BufferMode.ELEMENT_ARRAY_BUFFER),
                0,
                corners.Length,
                IndexEncodingType.UNSIGNED_SHORT);
            return accessor;
        }

        BufferView View(ReadOnlySpan<byte> bytes, int stride) =>
            root.UseBufferView(bytes.ToArray(), 0, bytes.Length, stride, BufferMode.ARRAY_BUFFER);

        void AddClip(MotionClip clip)
        {
            var animation = root.CreateAnimation(clip.Name);
            foreach (var track in clip.Tracks)
            {
                if (!nodes.TryGetValue(track.Target, out var node))
                    throw new InvalidDataException($"the clip \"{clip.Name}\" moves \"{track.Target}\", which the model lacks");
                var keys = track.Times.Zip(track.Keys);
                if (track.Value == TrackValue.Rotation)
                    animation.CreateRotationChannel(node, keys.ToDictionary(key => key.First, key => Mirror(MotionTrack.ToQuaternion(key.Second))));
                else if (track.Value == TrackValue.Position)
                    animation.CreateTranslationChannel(node, keys.ToDictionary(key => key.First, key => Mirror(key.Second.AsVector3())));
                else
                    animation.CreateScaleChannel(node, keys.ToDictionary(key => key.First, key => key.Second.AsVector3()));
            }
            animation.Extras = new JsonObject
            {
                ["loops"] = clip.Loops,
                ["events"] = new JsonArray([.. clip.Events.Select(each => new JsonObject
                {
                    ["time"] = each.Time,
                    ["method"] = each.Method,
                    ["argument"] = each.Argument,
                })]),
            };
        }
    }

    static Vector3 Mirror(Vector3 place) => place with { X = -place.X };

    static Quaternion Mirror(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);
}
