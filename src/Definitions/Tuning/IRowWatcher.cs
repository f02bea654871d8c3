namespace Kelvarn.Definitions;

/// <summary>Hears what is read of a row, so that tools find fields that nobody reads and values that don't fit.</summary>
public interface IRowWatcher
{
    /// <param name="fits">Whether the value is of the type that was wanted.</param>
    void Read(string field, MsgPackValue value, bool fits);

    /// <summary>A field is read in parts, or an item of a list.</summary>
    /// <returns>Whoever hears about those.</returns>
    IRowWatcher Enter(string field, MsgPackValue value);
}
