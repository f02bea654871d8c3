/*
 * Runs web requests on pool threads and brings their outcome back to the game's thread. The public
 * methods build a request and give it to Send with the work to do: Ask reads the answer into
 * memory, Store streams it to disk. Send turns an exception into a missing reply, for which each
 * caller has its own error code. Requests share one client and one abort source; downloads also
 * share the time of the last delivery, which decides when the line of waiting ones is dropped.
 */
namespace Quorvel.Transport;

using System.Buffers;
using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using Kelvarn;
using Kelvarn.Backend;
using Convert = Quorvel.Utils.Convert;

/// <summary>Does the work of <see cref="Http"/> for one game, beside its thread.</summary>
public sealed class HttpsClient
{
    const int FragmentSize = 1024 * 1024;
    /// <summary>
    /// Binds only what Ask reads, as Store doesn't buffer the body; a longer answer throws and so
    /// counts as none.
    /// </summary>
    const int LongestDocument = 64 * 1024 * 1024;

    readonly ThreadQueue queue = ThreadQueue.Instance;
    readonly Errands errands = Game.Current.Errands;
    readonly HttpClient client;
    readonly TimeSpan patience;
    CancellationTokenSource aborted = new();

    /// <summary>When a file last came, or those who waited for theirs were sent away.</summary>
    long lastDelivery = Stopwatch.GetTimestamp();

    public HttpsClient() : this(TimeSpan.FromSeconds(30)) { }

    /// <param name="patience">A server that says nothing for so long won't say anything.</param>
    public HttpsClient(TimeSpan patience)
    {
        this.patience = patience;
        // The handler belongs to ServiceLocation, which uses it for other clients too, so this one
        // must not dispose it.
        client = new HttpClient(ServiceLocation.Current.Line, disposeHandler: false)
        {
            Timeout = patience, MaxResponseContentBufferSize = LongestDocument,
        };
    }

    /// <summary>Ends all requests that are on their way, as if the service had not answered them.</summary>
    public void AbortAll()
    {
        aborted.Cancel();
        // A cancelled source can't be used again; later requests need a new one.
        aborted = new CancellationTokenSource();
    }

    public void Post(string host, int port, string uri, byte[] data, ReqByteDel? del, string? bearer)
    {
        var content = new ByteArrayContent(data);
        content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        var request = new HttpRequestMessage(HttpMethod.Post, AddressOf(host, port, uri)) { Content = content };
        if (bearer is not null)
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", bearer);
        Fetch(request, del);
    }

    public void Get(string host, int port, string uri, ReqByteDel? del) =>
        Fetch(new HttpRequestMessage(HttpMethod.Get, AddressOf(host, port, uri)), del);

    public void Info(string host, int port, string uri, ReqFileInfoDel? del)
    {
        var request = new HttpRequestMessage(HttpMethod.Head, AddressOf(host, port, uri));
        // Codes differ from those of Fetch: a 404 is NET_CONN_FAILED here, but NET_CONN_EXCEPTION
        // there.
        Send(request, Ask, reply => del?.Invoke(
            reply is { IsSuccess: true } ? reply.Describe() : null,
            reply is null ? Error.NET_GENERIC : reply.ErrorWhenRefusedAs(Error.NET_CONN_FAILED)));
    }

    public void Download(
        string host, int port, string uri, string dest, ReqFileInfoDel? del, ReqFloatDel? progDel, DownloadLine? line = null)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, AddressOf(host, port, uri));
        request.Headers.CacheControl = new CacheControlHeaderValue { NoStore = true };
        // Each fragment reports the same 0.5, which tells that bytes came, not how many.
        Action? progress = progDel is null ? null : () => queue.QueueOnMainThread(() => progDel(0.5f, Error.NONE));
        // Joins the line on the caller's thread, so that turns follow the order of the calls;
        // inside the task the thread pool could mix them.
        var turn = line?.Enter() ?? Task.CompletedTask;
        Send(request, StoreInTurn, reply => del?.Invoke(null, reply is null ? Error.NET_DOWNLOAD_FAILED : Error.NONE));

        async Task<Reply?> StoreInTurn(HttpRequestMessage sent, CancellationToken abort)
        {
            // Stays outside the try: a wait that Drop cancels never got a place, and must not give
            // one back.
            await turn;
            try
            {
                return await Store(sent, dest, progress, abort);
            }
            catch (OperationCanceledException) when (HasFallenSilent())
            {
                // Hundreds may stand behind it, and each would wait as long in vain.
                line?.Drop();
                throw;
            }
            finally
            {
                // Comes after Drop, so the freed place doesn't go to one of those just sent away.
                line?.Leave();
            }
        }
    }

    void Fetch(HttpRequestMessage request, ReqByteDel? del) => Send(request, Ask, reply => del?.Invoke(
        reply is { IsSuccess: true } ? reply.Body : null,
        reply is null ? Error.NET_CONN_FAILED : reply.ErrorWhenRefusedAs(Error.NET_CONN_EXCEPTION)));

    static Uri AddressOf(string host, int port, string uri)
    {
        var slash = uri.Length == 0 || uri[0] == '/' ? "" : "/";
        return new Uri(string.Create(CultureInfo.InvariantCulture, $"{host}:{port}{slash}{uri}"));
    }

    /// <summary>Does a request beside the game and brings back how it ended; none when nothing usable came.</summary>
    void Send(HttpRequestMessage request, Func<HttpRequestMessage, CancellationToken, Task<Reply?>> work, Action<Reply?> done)
    {
        var started = Convert.NetTime();
        // Taken before the task starts, so an AbortAll in between still reaches this request.
        var abort = aborted.Token;
        errands.Leave();
        Task.Run(async () =>
        {
            Reply? reply = null;
            string? failure = null;
            try
            {
                reply = await work(request, abort);
            }
            catch (Exception error)
            {
                // Nothing may escape here, or the errand would stay open and the callback would
                // never come.
                failure = $" failed: {error.Message}";
            }
            // Disposes the content as well; method and address can still be read for the log.
            request.Dispose();
            queue.QueueOnMainThread(() =>
            {
                // Goes before the callback, which may throw.
                errands.Return();
                var length = Convert.NetTime() - started;
                Log.Info($"[Quorvel.Transport.Http] {request.Method} {request.RequestUri} {length} ms{failure}");
                done(reply);
            });
        });
    }

    async Task<Reply?> Ask(HttpRequestMessage request, CancellationToken abort)
    {
        // Returns only when the whole body is buffered, so the client's timeout covers all of it.
        using var response = await client.SendAsync(request, abort);
        var tag = response.Headers.NonValidated.TryGetValues("ETag", out var tags) ? tags.First() : "";
        return new Reply(response.StatusCode, tag, await response.Content.ReadAsByteArrayAsync(abort));
    }

    /// <summary>Writes the file beside its place, and puts it there when it is whole.</summary>
    async Task<Reply?> Store(HttpRequestMessage request, string dest, Action? progress, CancellationToken abort)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(abort);
        // The client's timeout ends with the headers here. This one starts again after each
        // fragment, so a slow file may take far longer than patience as long as bytes keep coming.
        silence.CancelAfter(patience);
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        // Throws for 304 too, which Reply counts as success: there would be no file to store.
        response.EnsureSuccessStatusCode();
        // The full path is needed because a bare file name has no directory part to create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(dest))!);
        var fresh = dest + ".download";
        // Opened before the try: if another download is writing the same file, this one fails
        // without deleting it.
        var file = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
        // Most files are small, and there may be hundreds of them.
        var fragment = ArrayPool<byte>.Shared.Rent(FragmentSize);
        try
        {
            await using (file)
            await using (var body = await response.Content.ReadAsStreamAsync(silence.Token))
            {
                while (await body.ReadAsync(fragment, silence.Token) is > 0 and var length)
                {
                    await file.WriteAsync(fragment.AsMemory(0, length), silence.Token);
                    silence.CancelAfter(patience);
                    progress?.Invoke();
                }
            }
            // Only after the block above has closed the file, which is opened without sharing.
            File.Move(fresh, dest, overwrite: true);
            Interlocked.Exchange(ref lastDelivery, Stopwatch.GetTimestamp());
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(fragment);
        }
        return new Reply(response.StatusCode, "", []);
    }

    /// <summary>
    /// Whether nobody got a file for as long as the one who gives up has waited; true for one of those who ask together.
    /// </summary>
    bool HasFallenSilent()
    {
        var last = Interlocked.Read(ref lastDelivery);
        // The exchange lets one caller through: if six time out together, the first sets a new
        // time and the others no longer find the one they read. It also starts a new period, so
        // the next drop is at least patience away.
        return Stopwatch.GetElapsedTime(last) >= patience
            && Interlocked.CompareExchange(ref lastDelivery, Stopwatch.GetTimestamp(), last) == last;
    }

    sealed record Reply(HttpStatusCode Status, string ETag, byte[] Body)
    {
        public bool IsSuccess => (int)Status is >= 200 and < 300 || Status == HttpStatusCode.NotModified;

        /// <summary>
        /// Success is tested first, so 304 gives NONE. Otherwise 404 gives the caller's code, 503
        /// NET_FILE_INVALID, and 302 NET_GENERIC, as the handler follows no redirects.
        /// </summary>
        public Error ErrorWhenRefusedAs(Error refused) => (int)Status switch
        {
            _ when IsSuccess => Error.NONE,
            >= 400 and < 500 => refused,
            >= 500 => Error.NET_FILE_INVALID,
            _ => Error.NET_GENERIC,
        };

        public Dictionary<string, string> Describe() => new()
        {
            ["responsecode"] = ((int)Status).ToString(CultureInfo.InvariantCulture),
            ["etag"] = ETag,
        };
    }
}
