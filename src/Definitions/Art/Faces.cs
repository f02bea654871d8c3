namespace Kelvarn.Definitions;

/// <summary>The faces of all who are known by name only. A name always has the same one.</summary>
public static class Faces
{
    // A prime spreads the names evenly.
    public const int Count = 499;

    public static string PictureOf(int face) => $"Pictures/face_{face}";

    public static int Of(string name)
    {
        // FNV-1a: the same on every machine and in every version.
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)((hash ^ hash >> 15) % Count);
    }
}
