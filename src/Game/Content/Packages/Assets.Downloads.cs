namespace Quorvel.App;

using Quorvel.Transport;

// A package may have hundreds of files: a few are fetched at a time, the others wait in line.
public sealed partial class Assets
{
    const int maxSimultaneousDownloads = 5;

    Queue<QueuedDownload> downloadQueue = [];
    int currentSimultaneousDownloads;

    /// <summary>Fetches a file from one of the content's hosts into a place of its own.</summary>
    /// <param name="progDel">Told now and then while it arrives.</param>
    public void DownloadAsset(string host, string uri, string path, ReqDel? del, ReqFloatDel? progDel = null)
    {
        if (currentSimultaneousDownloads >= maxSimultaneousDownloads)
            downloadQueue.Enqueue(new QueuedDownload(host, uri, path, del, progDel));
        else
            Start(new QueuedDownload(host, uri, path, del, progDel));
    }

    /// <summary>Fetches a file from where the packages are delivered.</summary>
    public void DownloadAsset(string uri, string path, ReqDel? del, ReqFloatDel? progDel = null) =>
        DownloadAsset(delivery, uri, path, del, progDel);

    void Start(QueuedDownload download)
    {
        currentSimultaneousDownloads++;
        Http.Download(Scheme + download.Host, port, download.Uri, download.Path, (_, err) =>
        {
            currentSimultaneousDownloads--;
            try
            {
                download.Del?.Invoke(err);
            }
            finally
            {
                if (currentSimultaneousDownloads < maxSimultaneousDownloads && downloadQueue.TryDequeue(out var next))
                    Start(next);
            }
        }, download.ProgDel);
    }

    void DropDownloads()
    {
        var dropped = downloadQueue;
        downloadQueue = [];
        foreach (var download in dropped)
            ThreadQueue.Instance.QueueOnMainThread(() => download.Del?.Invoke(Error.NET_DOWNLOAD_FAILED));
    }

    sealed record QueuedDownload(string Host, string Uri, string Path, ReqDel? Del, ReqFloatDel? ProgDel);
}
