namespace Kelvarn.Content.Portraits;

using SkiaSharp;

/// <summary>
/// Takes everybody's pictures. Heroes have three: cut out, to stand on a stage or to speak, the same after a defeat, and on a card before
/// the wall of their faction. All others are known by a number, and the game puts them before whatever wall fits.
/// </summary>
static class Photographer
{
    const int CutWidth = 640, CutHeight = 600;
    const int CardWidth = 360, CardHeight = 368;
    const int FaceWidth = 240, FaceHeight = 246;

    static readonly string[] factions = ["NewMilitia", "DuneRaiders", "ArdentLegion"];

    public static IEnumerable<(string Name, Func<byte[]> Make)> TakeHero(string key, string name, string faction)
    {
        // Two of them come from one sitting.
        var sitting = new Lazy<SKBitmap>(() => Sit(HeroPeople.Find(name, faction), faction, CutWidth, CutHeight));
        yield return ($"Pictures/{key}_bust", () => Fade(sitting.Value));
        yield return ($"Pictures/{key}_beaten", () =>
        {
            var person = HeroPeople.Find(name, faction) with { Nod = 13, Tilt = 5, Laughs = false, Smile = -0.9f, Smirk = 0, BrowTilt = 0.5f, Open = 0.55f };
            using var beaten = Sit(person, faction, CutWidth, CutHeight);
            return Fade(Pale(beaten));
        });
        yield return ($"Pictures/{key}", () => Hang(sitting.Value, Backdrop.Of(faction)));
    }

    public static byte[] TakeStranger(int number)
    {
        using var face = Sit(
            new Strangers($"face {number}", factions[number % factions.Length]).Meet(), "", FaceWidth, FaceHeight);
        return Develop(face);
    }

    static SKBitmap Sit(Person person, string faction, int width, int height) =>
        new BustPicture(Bust.Make(person)).Draw(width, height, Backdrop.Of(faction).Light);

    /// <summary>More than half of the colour has gone out of it.</summary>
    static SKBitmap Pale(SKBitmap person)
    {
        const float kept = 0.4f, light = 0.84f;
        var (red, green, blue) = (0.30f * (1 - kept) * light, 0.59f * (1 - kept) * light, 0.11f * (1 - kept) * light);
        var picture = new SKBitmap(person.Info);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix(
            [
                red + kept * light, green, blue, 0, 0,
                red, green + kept * light, blue, 0, 0,
                red, green, blue + kept * light, 0, 0,
                0, 0, 0, 1, 0,
            ]),
        };
        using var image = SKImage.FromBitmap(person);
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, paint);
        return picture;
    }

    /// <summary>Ends below in nothing: whoever stands on a stage isn't cut off there.</summary>
    static byte[] Fade(SKBitmap person)
    {
        using var picture = new SKBitmap(person.Info);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.DrawBitmap(person, 0, 0, SKSamplingOptions.Default);
            using var paint = new SKPaint
            {
                BlendMode = SKBlendMode.DstIn,
                Shader = SKShader.CreateLinearGradient(
                    new(0, person.Height * 0.84f), new(0, person.Height), [SKColors.White, SKColors.Transparent],
                    SKShaderTileMode.Clamp),
            };
            canvas.DrawPaint(paint);
        }
        return Develop(picture);
    }

    static byte[] Hang(SKBitmap person, Backdrop wall)
    {
        using var picture = new SKBitmap(CardWidth, CardHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(picture))
        {
            wall.PaintOn(canvas, CardWidth, CardHeight);
            using var image = SKImage.FromBitmap(person);
            var width = (float)person.Width * CardHeight / person.Height;
            canvas.DrawImage(
                image,
                SKRect.Create((CardWidth - width) / 2, 0, width, CardHeight),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        return Develop(picture);
    }

    static byte[] Develop(SKBitmap picture)
    {
        using var file = picture.Encode(SKEncodedImageFormat.Webp, 88);
        return file.ToArray();
    }
}
