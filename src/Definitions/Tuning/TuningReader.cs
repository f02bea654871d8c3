namespace Kelvarn.Definitions;

/// <summary>Reads the assets of the tuning package for one load.</summary>
/// <param name="open">Opens an asset behind its header; nothing when it can't be opened.</param>
/// <param name="watch">Makes whoever hears what is read of an asset; nobody while the game runs.</param>
public sealed class TuningReader(Func<string, Stream?> open, Func<string, MsgPackValue, IRowWatcher>? watch = null)
{
    readonly MsgPackReader reader = new();

    /// <summary>The whole asset.</summary>
    public Row Read(string asset)
    {
        using var stream = Open(asset);
        reader.Setup(stream);
        var content = new MsgPackValue(reader.Parse());
        return new Row(asset, content, watch?.Invoke(asset, content));
    }

    /// <summary>The rows of a table; none when the asset holds anything but a map.</summary>
    public Row[] ReadRows(string asset) => Read(asset).EntriesOrNone;

    /// <summary>For the few assets that are no MessagePack.</summary>
    public Stream Open(string asset) =>
        open(asset) ?? throw new FileNotFoundException($"The tuning asset '{asset}' can't be opened.");
}
