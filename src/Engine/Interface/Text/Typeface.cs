namespace Kelvarn.Engine;

using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

/// <summary>The outline of one character and how far it moves the next, both for a size of 1.</summary>
sealed class Letter(SKPath? outline, float advance)
{
    public SKPath? Outline { get; } = outline;

    public float Advance { get; } = advance;
}

/// <summary>
/// The game's typeface. Characters it lacks come from the first font file of the system that has them, opened by its path.
/// </summary>
sealed class Typeface
{
    const float EmSize = 256;

    // They only say how the character before them is to look.
    const int FirstVariation = 0xFE00, LastVariation = 0xFE0F;

    readonly Dictionary<int, Letter> letters = [];
    readonly List<SKFont> fonts = [];
    readonly Queue<string> unopened = new();
    bool hasLooked;

    public Typeface()
    {
        using var file = typeof(Typeface).Assembly.GetManifestResourceStream("Typeface.ttf")!;
        // It goes on reading from where it was opened, so it gets a copy that lives as long as it does.
        fonts.Add(FontOf(SKTypeface.FromData(SKData.Create(file))));
    }

    public static Typeface Current => Game.Current.GetOrCreate<Typeface>();

    public Letter this[int character]
    {
        get
        {
            if (!letters.TryGetValue(character, out var letter))
                letters[character] = letter = Find(character);
            return letter;
        }
    }

    Letter Find(int character)
    {
        if (character == Markup.LiteralLess)
            character = '<';
        if (Rune.IsValid(character) && Rune.GetUnicodeCategory(new Rune(character)) is var kind
            && kind is System.Globalization.UnicodeCategory.Format or System.Globalization.UnicodeCategory.Control
            || character is >= FirstVariation and <= LastVariation)
            return new(null, 0);
        var font = FontWith(character) ?? fonts[0];
        var glyph = font.GetGlyph(character);
        var outline = font.GetGlyphPath(glyph);
        outline?.Transform(SKMatrix.CreateScale(1 / EmSize, 1 / EmSize));
        return new(outline is { IsEmpty: false } ? outline : null, font.GetGlyphWidths([glyph])[0] / EmSize);
    }

    SKFont? FontWith(int character)
    {
        foreach (var font in fonts)
        {
            if (font.ContainsGlyph(character))
                return font;
        }
        if (!hasLooked)
        {
            hasLooked = true;
            foreach (var path in SystemFonts())
                unopened.Enqueue(path);
        }
        while (unopened.TryDequeue(out var path))
        {
            if (SKTypeface.FromFile(path) is not { } face)
                continue;
            fonts.Add(FontOf(face));
            if (fonts[^1].ContainsGlyph(character))
                return fonts[^1];
        }
        return null;
    }

    static SKFont FontOf(SKTypeface face) =>
        new(face, EmSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };

    /// <summary>Bold ones first, to match; then by name, so that every start finds the same.</summary>
    static IEnumerable<string> SystemFonts()
    {
        string[] folders = RuntimeInformation.IsOSPlatform(OSPlatform.Windows)
            ? [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)]
            : RuntimeInformation.IsOSPlatform(OSPlatform.OSX)
                ? ["/System/Library/Fonts", "/Library/Fonts"]
                : ["/usr/share/fonts", "/usr/local/share/fonts",
                    Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts")];
        var every = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        return folders.Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*", every))
            .Where(path => Path.GetExtension(path).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .OrderBy(path => Path.GetFileName(path).Contains("Mono"))
            .ThenByDescending(path => Path.GetFileNameWithoutExtension(path).EndsWith("Bold", StringComparison.OrdinalIgnoreCase))
            .ThenBy(path => path, StringComparer.Ordinal);
    }
}
