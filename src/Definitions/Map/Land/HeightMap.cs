namespace Kelvarn.Map;

/// <summary>The file with the heights of a whole map as the overview shows them: a byte for each of many small squares.</summary>
public static class HeightMap
{
    /// <summary>What its name has behind that of the map.</summary>
    public const string PostFix = "_heights";

    /// <summary>Squares from edge to edge.</summary>
    public const int Size = 512;

    /// <summary>Where the byte of a square lies, counted from the south-western one: the north comes first.</summary>
    public static int OffsetOf(int column, int row) => (Size - 1 - row) * Size + column;
}
