/*
 * Turns the bytes of a GLB file into a Model. Meshes are read first, then the node tree of the
 * default scene is flattened into groups, and last the animations become clips. The walk through
 * the nodes also fills a table of name paths, which the clips need to say what their tracks move,
 * so it has to be finished before they are read.
 */
namespace Kelvarn.Engine;

using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

/// <summary>
/// Reads a model from a binary glTF file. Those files are right-handed, the game is left-handed: x changes its sign on the way
/// in. A material's name says how it answers the light, as in <see cref="Shading"/>.
/// </summary>
public static class ModelFile
{
    public static Model Read(string name, byte[] file)
    {
        var root = ModelRoot.ParseGLB(file, new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var surfaces = ModelMeshes.Read(root);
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
            // A group is added before its children, so a parent's index is lower than theirs.
            // Model.Measure and ModelView.Build rely on this when they look up the parent on their
            // way forward.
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

    public static Vector3 Mirror(Vector3 place) => place with { X = -place.X };

    /// <summary>
    /// Mirroring x reverses turns about y and z and keeps those about x. A quarter turn about y,
    /// (0, 0.71, 0, 0.71), becomes (0, -0.71, 0, 0.71).
    /// </summary>
    static Quaternion Mirror(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    static MotionClip ReadClip(Animation source, Dictionary<Node, string> paths)
    {
        var tracks = new List<MotionTrack>();
        foreach (var channel in source.Channels)
        {
            // Nodes outside the default scene have no path, so their channels are left out.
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
                // Of a cubic key only the value is kept, not its tangents; MotionTrack.At then
                // glides between the keys as if they were linear.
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
        // Looping, the following clip and the events come from the animation's extras; without
        // them it plays once and tells nobody.
        return new MotionClip(source.Name ?? "", source.Duration)
        {
            Loops = source.Extras?["loops"]?.GetValue<bool>() ?? false,
            Next = source.Extras?["next"]?.ToString(),
            Tracks = tracks,
            Events = [.. (source.Extras?["events"] as JsonArray ?? []).Select(ReadEvent)],
        };
    }

    /// <summary>
    /// Time and method must be there, or reading fails; a missing argument becomes empty. Going
    /// through text lets the time be a number or a string, with a point for decimals in any
    /// culture.
    /// </summary>
    static ClipEvent ReadEvent(JsonNode? source) => new(
        Convert.ToSingle(source!["time"]!.ToString(), CultureInfo.InvariantCulture),
        source["method"]!.ToString(),
        source["argument"]?.ToString() ?? "");
}
