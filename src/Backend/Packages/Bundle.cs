namespace Quorvel.App.Asset;

/// <summary>A file to fetch.</summary>
/// <param name="url">Where it lies on its host.</param>
/// <param name="path">Where it is put.</param>
/// <param name="hash">By what the manifest knows its content.</param>
public sealed class Record(string url, string path, string hash)
{
    public string url { get; } = url;

    public string path { get; } = path;

    public string hash { get; } = hash;

    /// <summary>When it began, in milliseconds since 1970; once it is here, how many it took.</summary>
    public long time { get; internal set; }

    /// <summary>Whether it is there as the manifest has it. Another file in its place goes away.</summary>
    internal bool IsHere()
    {
        if (!File.Exists(path))
            return false;
        if (Downloader.VerifyFileHash(path, hash))
            return true;
        File.Delete(path);
        return false;
    }
}

/// <summary>Files of one host that are fetched together, some at a time.</summary>
public sealed class Bundle
{
    /// <summary>The others wait without a connection: only a file that is on its way can take too long.</summary>
    readonly Transport.DownloadLine line = new(5);

    /// <summary>Those that wait for their turn.</summary>
    public List<Record> source { get; } = [];

    public List<Record> active { get; } = [];

    public List<Record> completed { get; } = [];

    public List<Record> failed { get; } = [];

    /// <summary>How often those that failed are tried again.</summary>
    public int retries { get; set; }

    /// <summary>After how many the next ones begin only when all are done.</summary>
    public int concurrents { get; set; } = 100;

    public string proto { get; set; } = "";

    public string host { get; set; } = "";

    public int port { get; set; } = 8080;

    public void Download(ReqDel? callback)
    {
        if (source.Count == 0 && failed.Count > 0 && retries > 0)
        {
            retries--;
            source.AddRange(failed);
            failed.Clear();
        }
        if (source.Count == 0)
        {
            callback?.Invoke(failed.Count == 0 ? Error.NONE : Error.NET_DOWNLOAD_FAILED);
            return;
        }
        active.AddRange(source.Take(Math.Max(concurrents, 1)));
        source.RemoveRange(0, active.Count);
        foreach (var file in active.ToList())
        {
            file.time = Utils.Convert.NetTime();
            Transport.Http.Download(proto + host, port, file.url, file.path, (_, err) => Check(file, err, callback), line: line);
        }
    }

    void Check(Record file, Error err, ReqDel? callback)
    {
        if (err == Error.NONE)
            ThreadQueue.Instance.RunOftenAsync(file.IsHere, (_, isHere) => End(isHere));
        else
            End(false);

        void End(bool isHere)
        {
            active.Remove(file);
            if (isHere)
                file.time = Utils.Convert.NetTime() - file.time;
            (isHere ? completed : failed).Add(file);
            if (active.Count == 0)
                Download(callback);
        }
    }
}
