namespace Quorvel.App;

using Kelvarn;
using Quorvel.Example;
using Quorvel.Utils;

/// <summary>
/// The client's session with the service: it proves the account, connects, logs the player in and keeps what belongs to him. It
/// begins with the first use and ends with a shutdown; the next use begins another one, with nothing set.
/// </summary>
public sealed partial class Manager : Notifier<IQuorvelDelegate>
{
    readonly ServerClock clock;
    string serverIP = "", gameID = "", stageID = "", clientBuild = "0", version = "";
    bool autoReconnect = true, autoLogin = true, clockSyncOnConnect = true, enableKeyChain = true, networkProfiling;
    int reconnectTime = 10;
    IDataDriver driver = new MsgPackHandler();

    public Manager()
    {
        Transport = new Transport.Manager();
        // Each message is offered to them in this order.
        ProtoSys = new Protocol.Sys(Transport);
        ProtoPlayer = new Protocol.Player(Transport);
        ProtoGroup = new Protocol.Group(Transport);
        ProtoGame = new Protocol.Game(Transport);
        ProtoMailbox = new Protocol.Mailbox(Transport);
        ProtoAssets = new Protocol.Assets(Transport);
        ProtoChat = new Protocol.Chat(Transport);
        ProtoArea = new Protocol.Area(Transport);
        ProtoLeaderboard = new Protocol.Leaderboard(Transport);
        ProtoPresence = new Protocol.Presence(Transport);
        ProtoSys.Register(this);
        ProtoArea.Register(this);
        ProtoAssets.Register(this);
        clock = new ServerClock(ProtoSys);
        GamehostUtils.SubscribeOnPauseDelayed(this, OnAppPause);
        GamehostUtils.SubscribeOnQuit(this, _ => Stop(null));
    }

    public delegate void StageChangeHandler(ManagerState state, string info);

    public static Manager Instance => Kelvarn.Game.Current.GetOrCreate<Manager>();

    /// <summary>The session, if there is one.</summary>
    public static Manager? RawInstance => Kelvarn.Game.Current.Find<Manager>();

    /// <summary>The host of the service. Its port is that of the <see cref="Kelvarn.Backend.ServiceLocation"/>.</summary>
    public static string ServerIP { get => Instance.serverIP; set => Instance.serverIP = value; }

    /// <summary>Which game the service is asked for.</summary>
    public static string GameID { get => Instance.gameID; set => Instance.gameID = Clean(value); }

    /// <summary>Which stage of it: the one that players have, or one that is being tried out.</summary>
    public static string StageID { get => Instance.stageID; set => Instance.stageID = Clean(value); }

    public static string ClientBuild { get => Instance.clientBuild; set => Instance.clientBuild = Clean(value); }

    public static string Version { get => Instance.version; set => Instance.version = value; }

    /// <summary>Whether a lost session comes back by itself.</summary>
    public static bool AutoReconnect { get => Instance.autoReconnect; set => Instance.autoReconnect = value; }

    /// <summary>After how many seconds it does; below 0 at once.</summary>
    public static int ReconnectTime { get => Instance.reconnectTime; set => Instance.reconnectTime = value; }

    public static bool AutoLogin { get => Instance.autoLogin; set => Instance.autoLogin = value; }

    public static bool EnableKeyChain { get => Instance.enableKeyChain; set => Instance.enableKeyChain = value; }

    /// <summary>Asks for messages that a network profiler can read.</summary>
    public static bool NetworkProfiling { get => Instance.networkProfiling; set => Instance.networkProfiling = value; }

    public static bool ClockSyncOnConnect { get => Instance.clockSyncOnConnect; set => Instance.clockSyncOnConnect = value; }

    /// <summary>Seconds after which a request without a reply fails.</summary>
    public static float TimeOutInterval
    {
        get => Instance.Transport.TimeoutInterval;
        set => Instance.Transport.TimeoutInterval = value;
    }

    /// <summary>Reads and writes the documents inside messages.</summary>
    public static IDataDriver Driver { get => Instance.driver; set => Instance.driver = value; }

    /// <summary>The version of the messages' content that the service must speak.</summary>
    public static sbyte ProtoV { get => Lasting.ProtoV; set => Lasting.ProtoV = value; }

    /// <summary>What the service said when it was closed.</summary>
    public static string OfflineMessage { get => Lasting.OfflineMessage; internal set => Lasting.OfflineMessage = value; }

    /// <summary>The service has newer content: the name of the package.</summary>
    public static Event<string> OnAssetUpdate => Lasting.AssetUpdated;

    /// <summary>None before the first log-in, as the other things that belong to the player.</summary>
    public static LocalPlayer? LocalPlayer => RawInstance?.localPlayer;

    public static Mailbox? LocalMailbox => RawInstance?.localMailbox;

    public static Game? LocalGame => RawInstance?.localGame;

    public static Presence? LocalPresence => RawInstance?.localPresence;

    public static Chat LocalChat => Instance.localChat ??= new Chat(Instance.ProtoChat);

    public static bool IsOnline => RawInstance?.State == States.ONLINE;

    /// <summary>Whether it is known which content there is.</summary>
    public static bool IsAssetsInited => Assets.Instance.isInited;

    /// <summary>The service's time, in milliseconds since 1970: all that takes time in the game is measured by it.</summary>
    public static long ServerNowUtc => Utils.Convert.NetTime() + ServerDelta;

    /// <summary>How far the service's clock is ahead of this machine's, in milliseconds.</summary>
    public static long ServerDelta => RawInstance?.clock.Delta ?? 0;

    public Protocol.Sys ProtoSys { get; }

    public Protocol.Player ProtoPlayer { get; }

    public Protocol.Group ProtoGroup { get; }

    public Protocol.Game ProtoGame { get; }

    public Protocol.Mailbox ProtoMailbox { get; }

    public Protocol.Assets ProtoAssets { get; }

    public Protocol.Chat ProtoChat { get; }

    public Protocol.Area ProtoArea { get; }

    public Protocol.Leaderboard ProtoLeaderboard { get; }

    public Protocol.Presence ProtoPresence { get; }

    /// <summary>Where the player's socket is, by the last proof of the account.</summary>
    public string SocketIP { get; internal set; } = "";

    /// <summary>Lets the player in, once.</summary>
    public string Token { get; internal set; } = "";

    public long PKey { get; internal set; }

    public long GKey { get; internal set; }

    /// <summary>Told of every step on the way in and out.</summary>
    public StageChangeHandler? StateChangeObserver { get; set; }

    internal Transport.Manager Transport { get; }

    static LastingState Lasting => Kelvarn.Game.Current.GetOrCreate<LastingState>();

    public static bool IsIPValid() => !string.IsNullOrEmpty(ServerIP);

    public static bool ValidProtocol(sbyte protoV) => protoV == ProtoV;

    /// <summary>Asks for the service's time. Callers with a session that isn't ready get an error at once.</summary>
    /// <param name="delta">How many milliseconds it may be off.</param>
    /// <param name="maxAttempts">How often it is asked again when it is off by more.</param>
    public static void ClockSync(long delta = 100, int maxAttempts = 3, ReqDel? del = null)
    {
        if (IsOnline)
            Instance.clock.Synchronise(delta, maxAttempts, del);
        else
            del?.Invoke(Error.INVALID_STATE);
    }

    public void OnEvent(ManagerState state, string message) => StateChangeObserver?.Invoke(state, message);

    static string Clean(string value) => string.Concat(value.Split('\t', '\n', '\r')).Trim();

    /// <summary>What outlives a session.</summary>
    sealed class LastingState
    {
        public sbyte ProtoV { get; set; }

        public string OfflineMessage { get; set; } = "server_down";

        public Event<string> AssetUpdated { get; } = new();
    }
}
