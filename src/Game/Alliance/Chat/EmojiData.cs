namespace Kelvarn.Alliance;

using System.Numerics;
using System.Text;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>The emoji that the game can draw.</summary>
public sealed class EmojiData
{
    readonly List<string> unicodes = [], utf16s = [];
    readonly List<Sprite> sprites = [];
    readonly Dictionary<string, Sprite> utf16Sprites = [], unicodeSprites = [];

    /// <param name="pictures">A row for each emoji, with a tab before its picture.</param>
    public EmojiData(string pictures, string flags = "")
    {
        Read(pictures, EmojiPicture.Extent);
        Read(flags, EmojiPicture.FlagExtent);
    }

    /// <summary>Those that the game ships with.</summary>
    public static EmojiData Shipped =>
        new(Assets.Current.Find<string>("Emoji/pictures") ?? "", Assets.Current.Find<string>("Emoji/flags") ?? "");

    /// <summary>The numbers of their characters without anything between, such as "1f1fa1f1f8".</summary>
    public IReadOnlyList<string> Unicodes => unicodes;

    /// <summary>As they stand in texts.</summary>
    public IReadOnlyList<string> Utf16s => utf16s;

    public IReadOnlyList<Sprite> Sprites => sprites;

    /// <summary>In units of UTF-16.</summary>
    public int LongestEmoji { get; private set; }

    public bool UTF16Exists(string emoji) => utf16Sprites.ContainsKey(emoji);

    public bool UnicodeExists(string code) => unicodeSprites.ContainsKey(code);

    public Sprite? GetSpriteFromUTF16(string emoji) => utf16Sprites.GetValueOrDefault(emoji);

    public Sprite? GetSpriteFromUnicode(string code) => unicodeSprites.GetValueOrDefault(code);

    void Read(string table, float extent)
    {
        foreach (var row in table.Split('\n'))
        {
            // The first rows explain the others.
            if (row.Split('\t') is [{ Length: > 0 } emoji, var layers] && emoji[0] >= EmojiPicture.FirstUnit)
                Add(emoji, new EmojiPicture(layers, extent));
        }
    }

    void Add(string emoji, Sprite sprite)
    {
        var code = new StringBuilder();
        foreach (var character in emoji.EnumerateRunes())
            code.Append($"{character.Value:x}");
        unicodes.Add(code.ToString());
        utf16s.Add(emoji);
        sprites.Add(sprite);
        LongestEmoji = Math.Max(LongestEmoji, emoji.Length);
        utf16Sprites[emoji] = unicodeSprites[unicodes[^1]] = sprite;
    }
}

/// <summary>An emoji from outlines, each with its colour, one upon the other.</summary>
/// <param name="extent">Width and height of the square in which the outlines lie.</param>
sealed class EmojiPicture(string layers, float extent) : DrawnSprite
{
    /// <summary>No character below it is an emoji.</summary>
    public const char FirstUnit = '\u200F';

    public const float Extent = 32;

    /// <summary>Flags are drawn finer, and cut round.</summary>
    public const float FlagExtent = 512;

    const int ColourLength = 6;
    const char WithHoles = 'E';

    public override Vector2 NaturalSize => new(Extent);

    /// <summary>Flags have a mast, and some have words.</summary>
    protected override bool IsAlwaysUpright => true;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Scale(size.X / extent, size.Y / extent);
        if (extent == FlagExtent)
        {
            using var round = SKPath.ParseSvgPathData("M0 256A256 256 0 1 0 512 256A256 256 0 1 0 0 256Z");
            canvas.ClipPath(round, antialias: true);
        }
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var layer in layers.TrimEnd().Split('|'))
        {
            var outline = layer[(ColourLength + 1)..];
            using var path = SKPath.ParseSvgPathData(outline.TrimStart(WithHoles));
            if (outline[0] == WithHoles)
                path.FillType = SKPathFillType.EvenOdd;
            paint.Color = SKColor.Parse(layer[..ColourLength]);
            canvas.DrawPath(path, paint);
        }
    }
}
