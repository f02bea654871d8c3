namespace Kelvarn.Definitions;

/// <summary>Reads the assets of the tuning package for one load.</summary>
/// <param name="open">Opens an asset behind its header; nothing when it can't be opened.</param>
public sealed class TuningReader(Func<string, Stream?> open)
{
    readonly MsgPackReader reader = new();

    /// <summary>The whole asset.</summary>
    public Row Read(string asset)
    {
        using var stream = Open(asset);
        reader.Setup(stream);
        return new Row(asset, new MsgPackValue(reader.Parse()));
    }

    /// <summary>The rows of a table; none when the asset holds anything but a map.</summary>
    public Row[] ReadRows(string asset) => Read(asset).EntriesOrNone;

    /// <summary>For the few assets that are no MessagePack.</summary>
    public Stream Open(string asset) =>
        open(asset) ?? throw new FileNotFoundException($"The tuning asset '{asset}' can't be opened.");
}
