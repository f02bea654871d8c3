/*
 * Turns text grids into flat arrays of tile codes, which the indexer reads by row and column. The
 * stamps are static and built once by the private constructor. Their other codes are ones that
 * AdjacencyUtil.Serialize reads, but "---" and "XXX" are not in its table, so a caller has to
 * handle these two first.
 */
namespace XKCore;

/// <summary>Codes for a square of tiles that are set together. "---" leaves a tile alone, "XXX" is outside.</summary>
public sealed class TileStamp
{
    /// <summary>
    /// Each grid needs 7 rows of 7 codes, since one left out would shift all that follow.
    /// </summary>
    public const int Size = 7;

    /// <summary>
    /// Row after row: Mask0[1, 2] is codes[1 * 7 + 2], the tenth entry, "NWI".
    /// </summary>
    readonly string[] codes;

    /// <summary>
    /// A null separator splits at any whitespace, line breaks included; the cast selects the char[]
    /// overload.
    /// </summary>
    TileStamp(string rows) => codes = rows.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A hill.</summary>
    public static TileStamp Mask0 { get; } = new("""
        --- --- --- --- --- --- ---
        --- --- NWI -N- NEI --- ---
        --- NWI NWO -C- NEO NEI ---
        --- -W- -C- -C- -C- -E- ---
        --- SWI SWO -C- SEO SEI ---
        --- --- SWI -S- SEI --- ---
        --- --- --- --- --- --- ---
        """);

    public static TileStamp Mask0Inv { get; } = new("""
        XXX XXX XXX XXX XXX XXX XXX
        XXX SEI --- --- --- SWI XXX
        XXX --- --- --- --- --- XXX
        XXX --- --- --- --- --- XXX
        XXX --- --- --- --- --- XXX
        XXX NEI --- --- --- NWI XXX
        XXX XXX XXX XXX XXX XXX XXX
        """);

    /// <summary>
    /// Mask1 with its middle tile left alone.
    /// </summary>
    public static TileStamp Mask_donut { get; } = new("""
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        --- --- NWI -N- NEI --- ---
        --- --- -W- --- -E- --- ---
        --- --- SWI -S- SEI --- ---
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        """);

    public static TileStamp Mask1 { get; } = new("""
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        --- --- NWI -N- NEI --- ---
        --- --- -W- -C- -E- --- ---
        --- --- SWI -S- SEI --- ---
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        """);

    /// <summary>
    /// Edges face inwards around an untouched 3 by 3 middle, so the northern row holds "-S-".
    /// </summary>
    public static TileStamp Mask1Inv { get; } = new("""
        XXX XXX XXX XXX XXX XXX XXX
        XXX SEO -S- -S- -S- SWO XXX
        XXX -E- --- --- --- -W- XXX
        XXX -E- --- --- --- -W- XXX
        XXX -E- --- --- --- -W- XXX
        XXX NEO -N- -N- -N- NWO XXX
        XXX XXX XXX XXX XXX XXX XXX
        """);

    /// <summary>
    /// Four corners suffice for 2 by 2 tiles, at rows and columns 2 and 3.
    /// </summary>
    public static TileStamp Mask2 { get; } = new("""
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        --- --- NWI NEI --- --- ---
        --- --- SWI SEI --- --- ---
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        --- --- --- --- --- --- ---
        """);

    /// <summary>
    /// The untouched hole matches the tiles of Mask2; "-C-" fills row 5 and column 5, which the
    /// ring doesn't reach.
    /// </summary>
    public static TileStamp Mask2Inv { get; } = new("""
        XXX XXX XXX XXX XXX XXX XXX
        XXX SEO -S- -S- SWO -C- XXX
        XXX -E- --- --- -W- -C- XXX
        XXX -E- --- --- -W- -C- XXX
        XXX NEO -N- -N- NWO -C- XXX
        XXX -C- -C- -C- -C- -C- XXX
        XXX XXX XXX XXX XXX XXX XXX
        """);

    /// <summary>The first row is the northern one.</summary>
    public string this[int row, int column] => codes[row * Size + column];
}
