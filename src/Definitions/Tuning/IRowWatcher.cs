namespace Kelvarn.Definitions;

/// <summary>
/// Hears what is read of a row, so that tools find fields that nobody reads, values that don't fit, and names of what doesn't exist.
/// </summary>
public interface IRowWatcher
{
    /// <param name="fits">Whether the value is of the type that was wanted.</param>
    void Read(string field, MsgPackValue value, bool fits);

    /// <summary>A field is read in parts, or an item of a list.</summary>
    /// <returns>Whoever hears about those.</returns>
    IRowWatcher Enter(string field, MsgPackValue value);

    /// <summary>A field says something that nobody understands.</summary>
    void Refuse(string field, string word);

    /// <summary>A field names a thing that has to be there as each of these kinds.</summary>
    void NamesArt(string field, string name, ReadOnlySpan<AssetKind> kinds);

    /// <summary>A field, or the row's own key where none is given, names a row of one of these tables.</summary>
    /// <param name="isFamily">Several rows have the name in common, with numbers behind it.</param>
    void NamesRow(string field, string name, ReadOnlySpan<string> tables, bool isFamily = false);
}
