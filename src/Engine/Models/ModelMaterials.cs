namespace Kelvarn.Engine;

using SharpGLTF.Schema2;
using SkiaSharp;

/// <summary>Turns a model file's materials into the game's few: what needs no texture shares one for each kind of shading.</summary>
sealed class ModelMaterials
{
    static readonly Dictionary<Shading, Material> plain = new()
    {
        [Shading.Lit] = Material.Standard,
        [Shading.Unlit] = new Material(Shading.Unlit),
        [Shading.Glow] = new Material(Shading.Glow) { Transparent = true, CastsShadow = false },
        [Shading.Water] = new Material(Shading.Water) { CastsShadow = false },
    };

    readonly Dictionary<int, Material> read = [];

    public Material Read(SharpGLTF.Schema2.Material? source)
    {
        if (source is null)
            return Material.Standard;
        if (read.TryGetValue(source.LogicalIndex, out var material))
            return material;
        if (!Enum.TryParse<Shading>(source.Name, ignoreCase: true, out var shading))
            shading = source.Unlit ? Shading.Unlit : Shading.Lit;
        var texture = ReadTexture(source.FindChannel("BaseColor")?.Texture);
        var transparent = source.Alpha == AlphaMode.BLEND;
        material = texture is null && !transparent && !source.DoubleSided
            ? plain[shading]
            : new Material(shading) { Texture = texture, Transparent = transparent, TwoSided = source.DoubleSided };
        return read[source.LogicalIndex] = material;
    }

    static Texture? ReadTexture(SharpGLTF.Schema2.Texture? source)
    {
        if (source?.PrimaryImage?.Content.Content.ToArray() is not { Length: > 0 } file)
            return null;
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is null)
            return null;
        using var picture = SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        return picture is null ? null : new Texture(picture.Width, picture.Height, picture.Bytes) { Repeats = true };
    }
}
