namespace Quorvel.Transport;

using Kelvarn;

/// <summary>
/// The service's web pages: accounts, documents, files. A host comes with its scheme, "https://localhost". Every callback comes
/// once, on the game's thread.
/// </summary>
public static class Http
{
    static HttpsClient Client => Game.Current.GetOrCreate<HttpsClient>();

    /// <param name="bearer">Whoever may ask for it proves himself by this, when not everybody may.</param>
    public static void Post(string host, int port, string uri, byte[] data, ReqByteDel? del, string? bearer = null) =>
        Client.Post(host, port, uri, data, del, bearer);

    public static void Get(string host, int port, string uri, ReqByteDel? del) => Client.Get(host, port, uri, del);

    /// <summary>Fetches a file. Whatever was at its place is replaced only by a whole one.</summary>
    /// <param name="line">Where it waits for its turn; without one it begins at once.</param>
    public static void Download(
        string host,
        int port,
        string uri,
        string dest,
        ReqFileInfoDel? del,
        ReqFloatDel? progDel = null,
        DownloadLine? line = null) =>
        Client.Download(host, port, uri, dest, del, progDel, line);

    /// <summary>Asks about a file without fetching it: "etag" and "responsecode".</summary>
    public static void Info(string host, int port, string uri, ReqFileInfoDel? del) => Client.Info(host, port, uri, del);
}
