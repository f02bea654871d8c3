/*
 * Decodes a picture file to RGBA pixels with premultiplied alpha, and gives Texture both these and
 * a function that decodes the same bytes again, for which the file's array stays referenced and
 * must not be changed.
 */
namespace Kelvarn.Engine;

using SkiaSharp;

/// <summary>Reads a picture from the file of an artist: PNG, JPEG or WebP.</summary>
static class TextureFile
{
    public static Texture Read(byte[] file, bool repeats = false)
    {
        using var picture = Decode(file);
        return new Texture(picture.Width, picture.Height, picture.Bytes, () => ReadPoints(file)) { Repeats = repeats };
    }

    static byte[] ReadPoints(byte[] file)
    {
        using var picture = Decode(file);
        return picture.Bytes;
    }

    static SKBitmap Decode(byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file)) ?? throw new InvalidDataException("It is no picture.");
        // Set here, so that the pixels have four bytes each whatever the file holds.
        var form = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return SKBitmap.Decode(codec, form) ?? throw new InvalidDataException("The picture is broken.");
    }
}
