/*
 * Gives each of a file's materials one Material, remembered by its index, so an instance serves
 * one file only. The table has no lock; ModelMeshes asks for materials after its parallel work is
 * done.
 */
namespace Kelvarn.Engine;

using System.Collections.Frozen;
using SharpGLTF.Schema2;

/// <summary>
/// Turns a model file's materials into the game's few: what needs no texture shares one for each kind of shading.
/// </summary>
sealed class ModelMaterials
{
    static readonly FrozenDictionary<Shading, Material> plain = new Dictionary<Shading, Material>
    {
        [Shading.Lit] = Material.Standard,
        [Shading.Unlit] = new Material(Shading.Unlit),
        [Shading.Glow] = new Material(Shading.Glow) { Transparent = true, CastsShadow = false },
        [Shading.Water] = new Material(Shading.Water) { CastsShadow = false },
    }.ToFrozenDictionary();

    readonly Dictionary<int, Material> read = [];

    public Material Read(SharpGLTF.Schema2.Material? source)
    {
        if (source is null)
            return Material.Standard;
        if (read.TryGetValue(source.LogicalIndex, out var material))
            return material;
        // A name that is a shading wins over the file's unlit mark, which decides only for other
        // names.
        if (!Enum.TryParse<Shading>(source.Name, ignoreCase: true, out var shading))
            shading = source.Unlit ? Shading.Unlit : Shading.Lit;
        var texture = ReadTexture(source.FindChannel("BaseColor")?.Texture);
        var transparent = source.Alpha == AlphaMode.BLEND;
        // The base colour needs no material of its own, since ModelMeshes multiplies it into the
        // vertex colours; differently coloured parts can therefore share a plain one.
        material = texture is null && !transparent && !source.DoubleSided
            ? plain[shading]
            : new Material(shading) { Texture = texture, Transparent = transparent, TwoSided = source.DoubleSided };
        return read[source.LogicalIndex] = material;
    }

    /// <summary>
    /// A missing or empty image counts as no texture.
    /// </summary>
    static Texture? ReadTexture(SharpGLTF.Schema2.Texture? source) =>
        source?.PrimaryImage?.Content.Content.ToArray() is { Length: > 0 } file
            ? TextureFile.Read(file, repeats: true)
            : null;
}
