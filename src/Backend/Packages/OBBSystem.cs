namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>Fetches the large file that some stores deliver beside the program. A platform without such files has none.</summary>
public interface IExpansionFileDownloader
{
    /// <summary>Where the file lies; empty while it isn't here.</summary>
    string? MainFile { get; }

    void Fetch();
}

/// <summary>Sees to it that all content is here that a store delivers by itself.</summary>
public sealed class OBBSystem : SystemComponent<OBBSystem>
{
    public static new OBBSystem Instance =>
        Existing ?? throw new InvalidOperationException("OBBSystem does not exist in the current scene.");

    /// <summary>Whoever builds the game has everything.</summary>
    public IExpansionFileDownloader? Downloader =>
#if DEBUG
        null;
#else
        Game.Current.Find<IExpansionFileDownloader>();
#endif

    public bool IsDownloadRequired() => Downloader is { } downloader && string.IsNullOrEmpty(downloader.MainFile);

    public void FetchOBB() => Downloader?.Fetch();
}
