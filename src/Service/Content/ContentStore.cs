namespace Kelvarn.Service.Content;

using Quorvel;

/// <summary>
/// The content that players get: what came with the program, unless other content was put into the service's own folder.
/// </summary>
public sealed class ContentStore(string serviceFolder) : IDisposable
{
    readonly string own = Path.Combine(serviceFolder, "packages.zip");
    Lazy<Catalogue?>? opened;

    /// <summary>None when there is no content.</summary>
    public Catalogue? Current => (opened ??= new Lazy<Catalogue?>(Open)).Value;

    /// <summary>Takes up the content as it lies there now. False when this package isn't in it.</summary>
    public bool Renew(string package)
    {
        // What is being read out of the old content comes to its end.
        opened = null;
        return Current?.Has(package) == true;
    }

    public void Dispose() => opened?.Value?.Dispose();

    Catalogue? Open()
    {
        var file = File.Exists(own) ? own : PackageArchive.Shipped;
        try
        {
            return new Catalogue(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[ContentStore] there is no content for players: {error.Message}");
            return null;
        }
    }
}
