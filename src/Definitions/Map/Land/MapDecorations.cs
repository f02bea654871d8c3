namespace Kelvarn.Map;

/// <summary>What flies over the land of a map.</summary>
/// <param name="Path">By which map files name it.</param>
/// <param name="BirdDensity">Of a hundred tiles as many have birds.</param>
/// <param name="CloudDensity">And as many others a cloud.</param>
/// <param name="CloudHeight">Metres above the ground.</param>
public sealed record MapDecorations(string Path, int BirdDensity = 3, int CloudDensity = 3, float CloudHeight = 23)
{
    /// <summary>Few, as players look for other things there.</summary>
    public static MapDecorations Island { get; } = new("MapDecorations/Island", BirdDensity: 2, CloudDensity: 1);

    static readonly MapDecorations none = new("", 0, 0, 0);

    /// <summary>Those that a file names. Nothing flies where it names none.</summary>
    public static MapDecorations Find(string path)
    {
        if (path == Island.Path)
            return Island;
        if (path.Length > 0)
            Log.Error($"Error loading Map Decorations Asset File: {path}");
        return none;
    }
}
