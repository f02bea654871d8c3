namespace Kelvarn.Map;

/// <summary>One kind of ground, or of what grows and lies on it.</summary>
/// <param name="AssetBundle">Its name.</param>
/// <param name="IsHabitable">Whether a base can stand there.</param>
public sealed record MapPaletteEntry(string AssetBundle, bool IsHabitable = true, bool IsWater = false);

/// <summary>What the numbers in a map file stand for. New kinds go to the end: files keep the places of the others.</summary>
public sealed record MapPalette(string Path, IReadOnlyList<MapPaletteEntry> Entries)
{
    /// <summary>A file has no more room. The last number of props says that there is none.</summary>
    public const int MaxNumFeaturePalettes = 15, MaxNumPropPalettes = 31;

    public static MapPalette Ground { get; } = new(
        "MapPalettes/Ground",
        [
            new("meadow"), new("steppe"), new("woodland"), new("dunes"), new("copper"), new("snow"),
            new("beach"), new("crops"), new("rock", IsHabitable: false), new("road", IsHabitable: false),
            new("river", IsHabitable: false, IsWater: true), new("sea", IsHabitable: false, IsWater: true),
            new("bridge", IsHabitable: false, IsWater: true),
        ]);

    public static MapPalette Props { get; } = new(
        "MapPalettes/TestPropPalette",
        [new("grove"), new("pines"), new("snowy_pines"), new("cactus"), new("bushes"), new("boulders"), new("ruins")]);

    /// <summary>The palette that a file names; nothing when there is none of that name.</summary>
    public static MapPalette? Find(string path) => new[] { Ground, Props }.FirstOrDefault(palette => palette.Path == path);

    public byte IndexOf(string name)
    {
        for (var i = 0; i < Entries.Count; i++)
        {
            if (Entries[i].AssetBundle == name)
                return (byte)i;
        }
        throw new ArgumentException($"{Path} has no '{name}'.", nameof(name));
    }
}
