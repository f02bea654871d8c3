namespace Quorvel.Transport;

using System.Buffers;
using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Wire;
using Quorvel.Utils;

/// <summary>
/// Sends messages in frames and hands out those that arrive. A request that wants an answer gets a number, under which its
/// callback waits for the reply; each ends exactly once, with a reply or with an error, over all connections of a session.
/// </summary>
public sealed class Manager : Notifier<IManagerDelegate>, IConnectionDelegate
{
    readonly Game game = Game.Current;
    readonly ThreadQueue queue = ThreadQueue.Instance;
    readonly ArrayBufferWriter<byte> frame = new();

    // In the order of sending, which numbers that have come round don't tell.
    readonly OrderedDictionary<short, PendingCallback> callbackArgs = [];
    short reqCount;
    Connection? connection;

    public Manager() => GamehostUtils.SubscribeUpdate(this, OnGamehostUpdate);

    public Manager(Connection connection) : this() => Connection = connection;

    /// <summary>Seconds after which a request without a reply fails.</summary>
    public float TimeoutInterval { get; set; } = 60;

    /// <summary>Names the session; zeros as long as the service gives it none.</summary>
    public byte[] Session { get; set; } = new byte[16];

    public bool IsReady { get; private set; }

    /// <summary>Called with the result of opening and again with the error of every later end of a connection.</summary>
    public ReqDel? Del { get; set; }

    /// <summary>The connection in use. The one before it is closed, and what it still reports counts no more.</summary>
    public Connection? Connection
    {
        get => connection;
        set
        {
            if (connection == value)
                return;
            connection?.Unregister(this);
            connection?.Close();
            StopWaiting();
            connection = value;
            connection?.Register(this);
        }
    }

    /// <summary>Whether a service that speaks this version can be understood.</summary>
    public static bool ValidProtocol(sbyte version) => version == Frame.Version;

    public void Launch(ReqDel d)
    {
        if (connection is null)
        {
            queue.QueueOnMainThread(() => d(Error.NET_NO_CONN));
            return;
        }
        Del = d;
        connection.Open();
    }

    /// <summary>Sends a message, or a request when there is a callback for its reply.</summary>
    public void Send(IMessage message, Delegate? callbackArgs = null, bool isCompressed = false)
    {
        if (Begin(message.CommType, callbackArgs, isCompressed, 2) is not { } head)
            return;
        head.Write(message, frame);
        connection!.Send(frame.WrittenSpan.ToArray());
    }

    /// <summary>The same with a message that is written already.</summary>
    public void Send(CommType type, byte[] data, Delegate? callbackArgs = null, bool isCompressed = false)
    {
        if (Begin(type, callbackArgs, isCompressed, 1) is not { } head)
            return;
        head.Write(data, frame);
        connection!.Send(frame.WrittenSpan.ToArray());
    }

    /// <summary>Closes an open connection. What waits for a reply then fails when its time is over.</summary>
    public void Reset()
    {
        if (connection?.IsOpen() != true)
            return;
        connection.Close();
        StopWaiting();
        Session = new byte[16];
        game.Find<HttpsClient>()?.AbortAll();
    }

    /// <summary>Ends it for good. What waits for a reply fails in the next frame, as does what is still sent.</summary>
    public void Shutdown()
    {
        connection?.Close();
        connection?.Unregister(this);
        connection = null;
        IsReady = false;
        Del = null;
        Session = new byte[16];
        GamehostUtils.UnsubscribeUpdate(this);
        var lost = TakePending();
        queue.QueueOnMainThread(() => Fail(lost, Error.NET_CONN_DISCONNECT));
    }

    public void OnOpened(Connection conn, Error err)
    {
        if (conn != connection)
            return;
        IsReady = err == Error.NONE;
        Del?.Invoke(err);
    }

    public void OnClosed(Connection conn, Error err) => End(conn, err);

    public void OnError(Connection conn, Error err) => End(conn, err);

    public void OnData(Connection conn, byte[] data, Error err)
    {
        if (conn != connection)
            return;
        if (err != Error.NONE)
        {
            Log.Error($"[Quorvel.Transport.Manager] OnData Error: {err.Name()}");
            return;
        }
        if (data.Length > 0 && (sbyte)data[0] is var version && !ValidProtocol(version))
        {
            Log.Error("[Quorvel.Transport.Manager] OnData protocol version mismatch.  "
                + $"client = {Frame.Version}, server = {version}");
            return;
        }
        try
        {
            var head = Frame.Read(data, out var message);
            Receive(head, head.IsWrapped ? data[message] : data, head.IsWrapped ? 0 : message.Start.Value);
        }
        catch (MessageException fault)
        {
            Log.Error($"[Quorvel.Transport.Manager] OnData Error: {fault.Message}");
        }
    }

    void Receive(Frame head, byte[] raw, int offset)
    {
        var answered = head.Request is { } number ? TakeAnswered(number, head.Type) : null;
        var isKnown = false;
        try
        {
            Notify(listener => isKnown |= listener.OnReceive(head.Type, raw, offset, answered?.Args));
        }
        finally
        {
            answered?.Return();
        }
        if (answered is not null && !isKnown)
            Fail([answered], Error.INVALID_DATA);
    }

    /// <summary>
    /// The request that a reply belongs to. The number alone doesn't tell: a reply that comes twice may meet a later request that
    /// was given the same one.
    /// </summary>
    PendingCallback? TakeAnswered(short number, CommType reply)
    {
        if (!callbackArgs.TryGetValue(number, out var pending) || pending.Type + 1 != reply)
            return null;
        callbackArgs.Remove(number);
        return pending;
    }

    /// <summary>Begins a frame, unless there is nobody to send it to.</summary>
    Frame? Begin(CommType type, Delegate? args, bool isCompressed, int form)
    {
        var pending = args is null ? null : new PendingCallback(type, args, game);
        if (!IsReady || callbackArgs.Count > ushort.MaxValue)
        {
            Log.Error($"[Quorvel.Transport.Manager] Sending data on a non-ready manager.  Send will fail {form}");
            if (pending is not null)
                queue.QueueOnMainThread(() => Fail([pending], Error.NET_NO_CONN));
            return null;
        }
        frame.ResetWrittenCount();
        if (pending is null)
            return new Frame(type, null, isCompressed);
        do
            reqCount++;
        while (!callbackArgs.TryAdd(reqCount, pending));
        return new Frame(type, reqCount, isCompressed);
    }

    void End(Connection conn, Error err)
    {
        if (conn != connection)
            return;
        // A callback may send anew or end the session: everything must be settled before the first is told.
        IsReady = false;
        Fail(TakePending(), Error.NET_CONN_DISCONNECT);
        if (conn == connection)
            Del?.Invoke(err);
    }

    void OnGamehostUpdate(GameTime time)
    {
        if (callbackArgs.Count == 0)
            return;
        var oldest = callbackArgs.GetAt(0).Value;
        if (game.Time.GetElapsedTime(oldest.StartTime).TotalSeconds <= TimeoutInterval)
            return;
        callbackArgs.RemoveAt(0);
        Fail([oldest], Error.REQ_TIMEOUT);
    }

    /// <summary>What was asked so far won't be answered any more, though nobody is told before its time is over.</summary>
    void StopWaiting()
    {
        IsReady = false;
        foreach (var pending in callbackArgs.Values)
            pending.Return();
    }

    PendingCallback[] TakePending()
    {
        PendingCallback[] pending = [.. callbackArgs.Values];
        callbackArgs.Clear();
        return pending;
    }

    void Fail(PendingCallback[] lost, Error err)
    {
        foreach (var pending in lost)
        {
            try
            {
                Notify(listener => listener.OnError(pending.Type, pending.Args, err));
            }
            catch (Exception error)
            {
                Log.Error($"[Quorvel.Transport.Manager] the callback of {NumberNames<CommType>.Of(pending.Type)} failed", error);
            }
            pending.Return();
        }
    }

    /// <summary>A request whose reply has not come.</summary>
    sealed class PendingCallback
    {
        readonly Errands errands;
        bool isUnderway = true;

        public PendingCallback(CommType type, Delegate args, Game game)
        {
            (Type, Args, StartTime, errands) = (type, args, game.Time.GetTimestamp(), game.Errands);
            errands.Leave();
        }

        public CommType Type { get; }

        public Delegate Args { get; }

        public long StartTime { get; }

        /// <summary>Nobody needs to wait for it any more.</summary>
        public void Return()
        {
            if (isUnderway)
                errands.Return();
            isUnderway = false;
        }
    }
}
