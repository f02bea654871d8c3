namespace XKCore;

using Kelvarn.Engine;

/// <summary>The kinds of ground, or of what stands on it, that the colours in a map's pictures mean.</summary>
public sealed class MapPalette
{
    public const int MaxNumFeaturePalettes = Kelvarn.Map.MapPalette.MaxNumFeaturePalettes;
    public const int MaxNumPropPalettes = Kelvarn.Map.MapPalette.MaxNumPropPalettes;

    Dictionary<Colour, MapPaletteEntry>? entryLookup;

    public bool IsFeatures { get; init; } = true;

    /// <summary>The built-in folder with the tiles of all entries.</summary>
    public string RootPath { get; init; } = "AreaTiles";

    public IReadOnlyList<MapPaletteEntry> FeatureEntries { get; init; } = [];

    public IReadOnlyList<MapPaletteEntry> InclineEntries { get; init; } = [];

    public IReadOnlyList<ColorFamily> ColorFamilies { get; init; } = [];

    public bool HasInclines { get; init; }

    public IReadOnlyList<MapPaletteEntry> Entries => field ??= [.. FeatureEntries, .. InclineEntries];

    /// <summary>What a colour means; nothing when it is none of the palette's. Each colour may have one meaning only.</summary>
    public MapPaletteEntry? Find(Colour color) =>
        (entryLookup ??= Entries.ToDictionary(entry => entry.Color)).GetValueOrDefault(color);
}
