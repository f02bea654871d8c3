namespace Quorvel.App;

using Quorvel.Transport;

// A package may have hundreds of files: a few are fetched at a time, the others wait in line.
public sealed partial class Assets
{
    const int maxSimultaneousDownloads = 5;

    readonly DownloadLine downloadQueue = new(maxSimultaneousDownloads);

    /// <summary>Fetches a file from one of the content's hosts into a place of its own.</summary>
    /// <param name="progDel">Told now and then while it arrives.</param>
    public void DownloadAsset(string host, string uri, string path, ReqDel? del, ReqFloatDel? progDel = null) =>
        Http.Download(Scheme + host, port, uri, path, (_, err) => del?.Invoke(err), progDel, downloadQueue);

    /// <summary>Fetches a file from where the packages are delivered.</summary>
    public void DownloadAsset(string uri, string path, ReqDel? del, ReqFloatDel? progDel = null) =>
        DownloadAsset(delivery, uri, path, del, progDel);
}
