namespace Kelvarn.Definitions;

using Kelvarn.Systems;

/// <summary>
/// The tables as they lay on this machine when the program started, read while it still looks for the service. Mostly nothing has
/// changed since the last time, and then they are ready when their turn comes.
/// </summary>
public sealed class TablesAhead
{
    readonly IPackageStore store;
    readonly Dictionary<(string Package, string Asset), byte[]?> sources = [];
    readonly Task<Tables?> tables;

    public TablesAhead(IPackageStore store)
    {
        this.store = store;
        tables = Task.Run(Load);
    }

    /// <summary>Waits for them, away from the main thread; nothing when they are broken or were read from something else.</summary>
    public Tables? Take() =>
        tables.Result is { } all && sources.All(source => Read(source.Key).AsSpan().SequenceEqual(source.Value)) ? all : null;

    Tables? Load()
    {
        try
        {
            var all = Tables.Load(Reader(DefinitionSystem.PackageName));
            all.Guild.Load(Reader(GuildDefinitions.TuningGuildPackage));
            return all;
        }
        catch (Exception)
        {
            // Whoever reads them in their turn tells what is wrong, if it still is.
            return null;
        }
    }

    TuningReader Reader(string package) => new(asset => (sources[(package, asset)] = Read((package, asset))) is { } content
        ? new MemoryStream(content)
        : null);

    byte[]? Read((string Package, string Asset) source)
    {
        using var stream = store.ReadStream(source.Package, source.Asset, 0);
        if (stream is null)
            return null;
        var content = new MemoryStream();
        stream.CopyTo(content);
        return content.ToArray();
    }
}
