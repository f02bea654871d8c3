namespace Kelvarn.Engine;

using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

/// <summary>
/// Reads a model from a binary glTF file. Those files are right-handed, the game is left-handed: x changes its sign on the way in.
/// A file without normals is shaded flat. A material's name says how it answers the light, as in <see cref="Shading"/>.
/// </summary>
public static class ModelFile
{
    public static Model Read(string name, Stream file)
    {
        var root = ModelRoot.ReadGLB(file, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var materials = new ModelMaterials();
        var surfaces = root.LogicalMeshes.Select(mesh => ReadSurfaces(mesh, materials)).ToArray();
        var groups = new List<ModelGroup>();
        var paths = new Dictionary<Node, string>();
        foreach (var node in root.DefaultScene.VisualChildren)
            Add(node, -1, "");
        return new Model(name, groups, [.. root.LogicalAnimations.Select(animation => ReadClip(animation, paths))]);

        void Add(Node node, int parent, string parentPath)
        {
            var place = node.LocalTransform.GetDecomposed();
            var path = parentPath + node.Name;
            paths[node] = path;
            groups.Add(new ModelGroup(
                node.Name ?? "",
                parent,
                Mirror(place.Translation),
                Mirror(place.Rotation),
                place.Scale,
                node.Mesh is { } mesh ? surfaces[mesh.LogicalIndex] : []));
            var index = groups.Count - 1;
            foreach (var child in node.VisualChildren)
                Add(child, index, path + "/");
        }
    }

    static Vector3 Mirror(Vector3 place) => place with { X = -place.X };

    static Quaternion Mirror(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    static ModelSurface[] ReadSurfaces(SharpGLTF.Schema2.Mesh source, ModelMaterials materials) =>
        [.. source.Primitives.Select(part => new ModelSurface(ReadMesh(part), materials.Read(part.Material)))];

    static Mesh ReadMesh(MeshPrimitive part)
    {
        var corners = part.GetTriangleIndices().SelectMany(triangle => new[] { triangle.A, triangle.C, triangle.B }).ToArray();
        var positions = part.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror).ToArray();
        var tint = part.Material?.FindChannel("BaseColor")?.Color ?? Vector4.One;
        var colours = part.GetVertexAccessor("COLOR_0")?.AsColorArray(1).Select(colour => Colour.FromLight(colour * tint)).ToArray()
            ?? [.. Enumerable.Repeat(Colour.FromLight(tint), positions.Length)];
        var coordinates = part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().ToArray();
        var mesh = new Mesh();
        if (part.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror).ToArray() is { } normals)
        {
            mesh.Set(positions, normals, colours, corners, coordinates);
            return mesh;
        }
        // Flat shading needs corners of its own for every face; the triangles of one face share theirs.
        var flat = new Dictionary<long, int>(corners.Length / 2);
        var sources = new List<int>(corners.Length / 2);
        var facings = new List<Vector3>(corners.Length / 2);
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            var (a, b, c) = (positions[corners[i]], positions[corners[i + 1]], positions[corners[i + 2]]);
            var across = Vector3.Cross(b - a, c - a);
            var facing = across == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(across);
            for (var j = i; j < i + 3; j++)
                corners[j] = CornerOf(corners[j], facing);
        }
        mesh.Set(
            [.. sources.Select(source => positions[source])],
            [.. facings],
            [.. sources.Select(source => colours[source])],
            corners,
            coordinates is null ? null : [.. sources.Select(source => coordinates[source])]);
        return mesh;

        int CornerOf(int source, Vector3 facing)
        {
            // All in one number, ten bits for each axis: this is asked for every corner of every face.
            var key = (((((long)source << 10) + Step(facing.X)) << 10) + Step(facing.Y) << 10) + Step(facing.Z);
            if (!flat.TryGetValue(key, out var number))
            {
                flat.Add(key, number = flat.Count);
                sources.Add(source);
                facings.Add(facing);
            }
            return number;

            static int Step(float value) => (int)MathF.Round(value * 500) + 500;
        }
    }

    static MotionClip ReadClip(Animation source, Dictionary<Node, string> paths)
    {
        var tracks = new List<MotionTrack>();
        foreach (var channel in source.Channels)
        {
            if (channel.TargetNode is not { } node || !paths.TryGetValue(node, out var target))
                continue;
            var track = channel.TargetNodePath switch
            {
                PropertyPath.translation => Track(
                    TrackValue.Position, channel.GetTranslationSampler(), value => new Vector4(Mirror(value), 0)),
                PropertyPath.scale => Track(TrackValue.Scale, channel.GetScaleSampler(), value => new Vector4(value, 0)),
                PropertyPath.rotation => Track(TrackValue.Rotation, channel.GetRotationSampler(), value =>
                {
                    var turn = Mirror(value);
                    return new Vector4(turn.X, turn.Y, turn.Z, turn.W);
                }),
                _ => null,
            };
            if (track is not null)
                tracks.Add(track);

            MotionTrack Track<T>(TrackValue value, IAnimationSampler<T> sampler, Func<T, Vector4> convert)
            {
                var curved = sampler.InterpolationMode == AnimationInterpolationMode.CUBICSPLINE;
                var keys = curved
                    ? sampler.GetCubicKeys().Select(key => (key.Key, key.Value.Value)).ToArray()
                    : sampler.GetLinearKeys().ToArray();
                return new MotionTrack(
                    target,
                    value,
                    [.. keys.Select(key => key.Item1)],
                    [.. keys.Select(key => convert(key.Item2))],
                    sampler.InterpolationMode == AnimationInterpolationMode.STEP);
            }
        }
        return new MotionClip(source.Name ?? "", source.Duration)
        {
            Loops = source.Extras?["loops"]?.GetValue<bool>() ?? false,
            Next = source.Extras?["next"]?.ToString(),
            Tracks = tracks,
            Events = [.. (source.Extras?["events"] as JsonArray ?? []).Select(ReadEvent)],
        };
    }

    static ClipEvent ReadEvent(JsonNode? source) => new(
        Convert.ToSingle(source!["time"]!.ToString(), CultureInfo.InvariantCulture),
        source["method"]!.ToString(),
        source["argument"]?.ToString() ?? "");
}
