namespace Kelvarn.Definitions;

/// <summary>Reads the assets of the tuning package for one load.</summary>
/// <param name="open">Opens an asset behind its header; nothing when it can't be opened.</param>
public sealed class TuningReader(Func<string, Stream?> open)
{
    readonly MsgPackReader reader = new();

    public object? Read(string asset)
    {
        using var stream = Open(asset);
        reader.Setup(stream);
        return reader.Parse();
    }

    /// <summary>The rows of a table; none when the asset holds anything but a map.</summary>
    public IEnumerable<Row> ReadRows(string asset) =>
        new Row(asset, new MsgPackValue(Read(asset))).EntriesOrNone;

    /// <summary>For the few assets that are no MessagePack.</summary>
    public Stream Open(string asset) =>
        open(asset) ?? throw new FileNotFoundException($"The tuning asset '{asset}' can't be opened.");
}
