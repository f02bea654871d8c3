namespace Quorvel.Transport;

using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Kelvarn;
using Kelvarn.Backend;
using Kelvarn.Wire;

/// <summary>
/// A WebSocket to the service, which must prove itself by the certificate it is known by. One object serves one attempt: it can't
/// be opened again before it was closed.
/// </summary>
/// <param name="enableProfile">Asks the service for messages that a network profiler can read.</param>
public class SecureWebsocket(bool enableProfile = false) : Connection
{
    const int LongestMessage = 32 * 1024 * 1024;

    // A game that stands still doesn't take in messages without end.
    const int MostUndelivered = 256;

    static readonly TimeSpan connectPatience = TimeSpan.FromSeconds(15);

    readonly ThreadQueue queue = ThreadQueue.Instance;
    readonly ServiceLocation location = ServiceLocation.Current;
    readonly Errands errands = Game.Current.Errands;
    readonly SemaphoreSlim room = new(MostUndelivered);
    ClientWebSocket? socket;
    FrameSocket? line;
    bool isOpening;

    /// <summary>How often the service is asked for a sign of life, and how long it may take to give it.</summary>
    public TimeSpan PingInterval { get; init; } = TimeSpan.FromSeconds(10);

    public override bool IsOpen() => line is not null;

    public override void Open() => Open("fe/game");

    public override void Open(string endpoint)
    {
        if (socket is not null)
        {
            Notify(listener => listener.OnOpened(this, Error.NET_CONN_ALREADY_OPENED));
            return;
        }
        var opened = socket = CreateSocket();
        SetOpening(true);
        var address = new Uri($"wss://{Address}:{Port}/{endpoint}");
        Task.Run(() => Work(opened, address));
    }

    /// <summary>
    /// What was sent before still goes out. The listeners hear nothing more, unless the connection was only on its way to open.
    /// </summary>
    public override void Close()
    {
        var (closed, wasOpening) = (socket, isOpening);
        line?.Close();
        (socket, line) = (null, null);
        if (!wasOpening)
            return;
        closed?.Abort();
        SetOpening(false);
        Notify(listener => listener.OnClosed(this, Error.GAME_SERVER_UNAVAILABLE));
    }

    public override void Send(byte[] data) => line?.Send(data);

    /// <summary>What the reason that the service gave for closing means to the game.</summary>
    protected virtual Error ErrorOf(WebSocketCloseStatus status) =>
        status is WebSocketCloseStatus.NormalClosure ? Error.NONE : Error.GAME_SERVER_UNAVAILABLE;

    protected virtual Error ErrorOf(Exception failure)
    {
        for (Exception? cause = failure; cause is not null; cause = cause.InnerException)
        {
            if (cause is SocketException broken)
                return ErrorOf(broken.SocketErrorCode);
        }
        Log.Warning($"[Quorvel.Transport.SecureWebsocket] Handled Exception: {failure.Message}\n{failure.StackTrace}");
        return Error.NET_GENERIC;
    }

    protected static Error ErrorOf(SocketError code) => code switch
    {
        SocketError.NetworkDown or SocketError.NetworkUnreachable or SocketError.NetworkReset or SocketError.HostUnreachable
            or SocketError.HostNotFound => Error.NET_NO_CONN,
        SocketError.ConnectionAborted or SocketError.ConnectionReset or SocketError.ConnectionRefused or SocketError.HostDown
            => Error.NET_CONN_FAILED,
        _ => Error.NET_GENERIC,
    };

    ClientWebSocket CreateSocket()
    {
        var made = new ClientWebSocket();
        made.Options.Proxy = null;
        made.Options.KeepAliveInterval = PingInterval;
        made.Options.KeepAliveTimeout = PingInterval;
        made.Options.RemoteCertificateValidationCallback = (_, certificate, _, _) => location.Trusts(certificate);
        if (enableProfile)
            made.Options.AddSubProtocol("profile");
        else
            made.Options.DangerousDeflateOptions = new WebSocketDeflateOptions();
        return made;
    }

    /// <summary>The connection's life, beside the game. What happens is told on the game's thread, in its order.</summary>
    async Task Work(ClientWebSocket worked, Uri address)
    {
        try
        {
            using (var limit = new CancellationTokenSource(connectPatience))
                await worked.ConnectAsync(address, limit.Token);
            using var open = new FrameSocket(worked, LongestMessage);
            Tell(worked, () => HandleOpen(open));
            var status = await open.Run(async (data, type) =>
            {
                await room.WaitAsync();
                queue.QueueOnMainThread(() =>
                {
                    room.Release();
                    if (socket == worked)
                        HandleMessage(data, type);
                });
            });
            Tell(worked, () => HandleEnd(listener => listener.OnClosed(this, ErrorOf(status))));
        }
        catch (WebSocketException cut) when (cut.WebSocketErrorCode == WebSocketError.ConnectionClosedPrematurely)
        {
            Tell(worked, () => HandleEnd(listener => listener.OnClosed(this, Error.GAME_SERVER_UNAVAILABLE)));
        }
        catch (Exception failure)
        {
            Tell(worked, () =>
            {
                var err = ErrorOf(failure);
                HandleEnd(listener => listener.OnError(this, err));
            });
        }
        finally
        {
            worked.Dispose();
        }
    }

    /// <summary>Nothing is heard of a socket that the game has closed.</summary>
    void Tell(ClientWebSocket worked, Action happened) => queue.QueueOnMainThread(() =>
    {
        if (socket == worked)
            happened();
    });

    void HandleOpen(FrameSocket open)
    {
        line = open;
        SetOpening(false);
        Notify(listener => listener.OnOpened(this, Error.NONE));
    }

    void HandleMessage(byte[] data, WebSocketMessageType type)
    {
        if (type == WebSocketMessageType.Text)
            data = Encoding.Unicode.GetBytes(Encoding.UTF8.GetString(data));
        try
        {
            Notify(listener => listener.OnData(this, data, Error.NONE));
        }
        catch (Exception error)
        {
            Log.Warning($"[Quorvel.Transport.SecureWebsocket] Failed callback OnBinary: {error.Message}\n{error.StackTrace}");
        }
    }

    void HandleEnd(Utils.Notifier<IConnectionDelegate>.NotifyDel tell)
    {
        line = null;
        SetOpening(false);
        Notify(tell);
    }

    void SetOpening(bool value)
    {
        if (isOpening == value)
            return;
        isOpening = value;
        if (value)
            errands.Leave();
        else
            errands.Return();
    }
}
