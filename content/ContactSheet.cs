namespace Kelvarn.Content;

using Kelvarn.Content.Art;
using SkiaSharp;

/// <summary>Finished pictures side by side, for whoever makes them.</summary>
static class ContactSheet
{
    const int Width = 1600, Gap = 6;

    /// <param name="names">As the game knows them, or how they begin with a "*" behind.</param>
    public static void Write(string[] names, string file)
    {
        var pictures = names
            .SelectMany(name => MadeArt.All.Where(asset => name.EndsWith('*')
                ? asset.Name.StartsWith($"Pictures/{name[..^1]}", StringComparison.Ordinal)
                : asset.Name == $"Pictures/{name}"))
            .AsParallel().AsOrdered().Select(asset => SKBitmap.Decode(asset.Make())).ToArray();
        var largest = new SKSizeI(pictures.Max(picture => picture.Width), pictures.Max(picture => picture.Height));
        var columns = Math.Min(pictures.Length, (int)MathF.Ceiling(MathF.Sqrt(pictures.Length * 1.5f)));
        var cell = Math.Min(largest.Width, Width / columns - Gap);
        var scale = (float)cell / largest.Width;
        var high = (int)(largest.Height * scale);
        using var sheet = new SKBitmap((cell + Gap) * columns, (high + Gap) * ((pictures.Length + columns - 1) / columns));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(new SKColor(0xFF39434A));
            foreach (var (i, picture) in pictures.Index())
            {
                using var image = SKImage.FromBitmap(picture);
                canvas.DrawImage(
                    image,
                    SKRect.Create(
                        i % columns * (cell + Gap), i / columns * (high + Gap), picture.Width * scale, picture.Height * scale),
                    new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        }
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }
}
