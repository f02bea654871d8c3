/*
 * Tests the protocol services against a Peer, a connection whose far end is the test, so no
 * service has to run. The constructor launches one transport over the peer, and each test builds
 * its services on that transport. One theory finds the request methods by reflection and follows
 * each through three endings. The other tests let the peer say messages and compare the lines that
 * recording listeners wrote, or the values a callback received.
 */
namespace Kelvarn.Tests;

using System.Linq.Expressions;
using System.Reflection;
using Kelvarn.Wire;
using Quorvel;
using Quorvel.Protocol;
using Quorvel.Transport;
using Player = Quorvel.Protocol.Player;

public class ProtocolTests : GameFixture
{
    /// <summary>
    /// The theory finds a service again by its short name, so no two types here may share one. Each
    /// also needs a constructor that takes the transport.
    /// </summary>
    static readonly Type[] services =
    [
        typeof(Sys), typeof(Player), typeof(Group), typeof(Quorvel.Protocol.Game), typeof(Mailbox), typeof(Assets), typeof(Chat),
        typeof(Area), typeof(Leaderboard), typeof(Presence),
    ];

    readonly Peer peer = new();
    readonly Manager transport;
    public ProtocolTests()
    {
        transport = new Manager(peer);
        transport.Launch(_ => { });
    }

    /// <summary>
    /// A request is passed on as its full signature, because overloads share a name; the theory
    /// looks the method up again by the same text. Being strings, both values can be shown in the
    /// name of the test case.
    /// </summary>
    public static TheoryData<string, string> Requests() => [.. services.SelectMany(service => service.GetMethods()
        .Where(method => method.Name.StartsWith("Request", StringComparison.Ordinal) && IsAnswered(method))
        .Select(method => (service.Name, method.ToString()!)))];

    /// <summary>
    /// The callback is expected in last place. Indexing from the end needs at least one parameter,
    /// so a Request method without any would throw here.
    /// </summary>
    static bool IsAnswered(MethodInfo method) => method.GetParameters()[^1].ParameterType.IsAssignableTo(typeof(Delegate));

    /// <summary>Whatever becomes of a request, its callback comes once and says so.</summary>
    [Theory]
    [MemberData(nameof(Requests))]
    public void Every_request_ends_once_also_when_it_is_refused_garbled_or_lost(string serviceName, string request)
    {
        using var log = Log.Capture();
        var type = services.Single(each => each.Name == serviceName);
        var service = Activator.CreateInstance(type, transport)!;
        var method = type.GetMethods().Single(each => each.ToString() == request);
        List<Error> results = [];
        var parameters = method.GetParameters();
        var callback = Recorder(parameters[^1].ParameterType, results);
        // Three equal calls, one for each ending: number 1 is refused, number 2 gets a garbled
        // reply and number 3 is still open when the connection breaks.
        for (var i = 0; i < 3; i++)
            method.Invoke(service, [.. parameters[..^1].Select(Something), callback]);
        Assert.Equal([1, 2, 3], peer.Numbers);

        // Relies on the type of a reply being the number right after the type of its request.
        var reply = Frame.Read(peer.Sent[0], out _).Type + 1;
        // The garbled body is the first byte of the refusal alone, so it breaks off before an
        // error can be read.
        byte[] refusal = [0x15, 2 * (int)Error.REJECTED, 0], garbled = [0x15];
        // The two zeros after the first byte are placeholders that Peer.Say overwrites with the
        // reply type. The head ends with the number of the request being answered, 1 here and 2 in
        // the next frame.
        peer.Say([4, 0, 0, 0x80, 0, 1, .. reply == CommType.RSP_SYS_CLOCK_SYNC ? garbled : refusal], reply);
        peer.Say([4, 0, 0, 0x80, 0, 2, .. garbled], reply);
        peer.Break(Error.NONE);

        // The clock's reply was given the garbled body in the first case too, so that ending is
        // INVALID_DATA instead of REJECTED. The break reports NET_CONN_DISCONNECT even though its
        // reason was NONE.
        var refused = reply == CommType.RSP_SYS_CLOCK_SYNC ? Error.INVALID_DATA : Error.REJECTED;
        Assert.Equal([refused, Error.INVALID_DATA, Error.NET_CONN_DISCONNECT], results);
    }

    /// <summary>
    /// The arms are tried in order. Value types get their default, such as 0 or false, a list of
    /// numbers gets one element, and whatever remains is null, so requests must be able to send
    /// null there.
    /// </summary>
    static object? Something(ParameterInfo parameter) => parameter.ParameterType switch
    {
        var type when type == typeof(string) => "name",
        var type when type.IsValueType => Activator.CreateInstance(type),
        var type when type == typeof(IReadOnlyList<long>) => new long[] { 1 },
        _ => null,
    };

    /// <summary>A callback of any kind that keeps the error with which it is called.</summary>
    static Delegate Recorder(Type callback, List<Error> results)
    {
        // Callbacks differ in their parameters, so a fitting lambda is compiled for each type. It
        // takes them all and passes the last to results.Add; for (time, info, err) just err is
        // kept. The last parameter must therefore be an Error.
        var parameters = callback.GetMethod("Invoke")!.GetParameters()
            .Select(parameter => Expression.Parameter(parameter.ParameterType)).ToArray();
        // The constant holds the list itself, not a copy, so the compiled callback fills the list
        // that the test reads.
        var add = Expression.Call(Expression.Constant(results), nameof(List<>.Add), null, parameters[^1]);
        return Expression.Lambda(callback, add, parameters).Compile();
    }

    /// <summary>
    /// Each call makes a new list, so what one service tells can be checked apart from the others.
    /// </summary>
    List<string> Listen<T>(ProtocolService<T> service) where T : class
    {
        List<string> heard = [];
        service.Register(Ear.Make<T>(heard));
        return heard;
    }

    [Fact]
    public void Each_listener_hears_what_concerns_its_subject()
    {
        var entity = new AreaEntity(1, AreaEntityType.PLAYER);
        var info = new InfoPlayer(7, "1", "Ann", 0);
        var head = new InfoMailHead(42, 7, 8, 0, "Hello");
        var players = Listen(new Player(transport));
        var areas = Listen(new Area(transport));
        var games = Listen(new Quorvel.Protocol.Game(transport));
        var mail = Listen(new Mailbox(transport));
        // Each row gives a message, the list to look at and the line expected there; null means
        // that nothing may be heard. An update type without a meaning, 7, is passed over in
        // silence. A refused deletion is silent as well, while NOT_FOUND counts as deleted because
        // the mail is gone either way.
        foreach (var (message, hearing, expected) in new (IMessage, List<string>, string?)[]
        {
            (new MsgPlayerUpdate(), players, "OnPlayerUpdate - - - - -"),
            (new MsgPlayerReset(7, new PayloadPlayer(info, [1], [2])), players, "OnPlayerReset InfoPlayer 01 02 - -"),
            (new MsgPlayerGroupLeft("wolves", 7), players, "OnPlayerGroupLeft wolves 7 wolves"),
            (new MsgPlayerTimezoneSet(7, "UTC"), players, null),
            (new MsgAreaListenerUpdate("map", new PayloadArea()), areas, "OnAreaUpdate map PayloadArea"),
            (new MsgAreaEntityMove("map", -1, entity, [9]), areas, "OnAreaEntityMove map -1 09 AreaEntity"),
            (new MsgGameUpdate(), games, "OnGameUpdate - - -"),
            (new MsgGameShutdown("new version"), games, "OnGameShuttingDown new version 0"),
            (new MsgMailboxUpdate(42, Head: head), mail, "OnMailReceived InfoMailHead"),
            (new MsgMailboxUpdate(42, MailboxUpdateType.EXPIRED), mail, "OnMailExpired 42"),
            (new MsgMailboxUpdate(42, (MailboxUpdateType)7), mail, null),
            (new RspMailDelete(Error.REJECTED, 42), mail, null),
            (new RspMailDelete(Error.NOT_FOUND, 42), mail, "OnMailDeleted 42"),
        })
        {
            peer.Say(message);
            Assert.Equal(expected is null ? [] : [expected], hearing);
            // Rows share their lists, so a line left behind would spoil the next row for the same
            // service.
            hearing.Clear();
        }
    }

    /// <summary>
    /// Both listeners write into one list, which makes the order between them visible. Two lines
    /// must come as 1, 1, 2, 2; if one listener were told everything first, it would be 1, 2, 1, 2.
    /// The empty private message in between adds nothing.
    /// </summary>
    [Fact]
    public void Everybody_hears_a_line_before_the_next_one()
    {
        var chat = new Chat(transport);
        var first = Listen(chat);
        chat.Register(Ear.Make<IChatDelegate>(first));
        peer.Say(new MsgChatChannelMessages(
        [
            new ChatChannelMessage(PName: "Zoë", Channel: "all", Text: "Привет", Timestamp: 5),
            new ChatChannelMessage(PName: "Ann", Channel: "wolves", IsRoom: true, Text: "hi", Timestamp: 6),
        ]));
        peer.Say(new MsgChatPrivateMessages());
        peer.Say(new MsgChatChannelDestroy("wolves", true));

        string[] lines =
        [
            "OnChatMessage Channel all Zoë: Привет at 5", "OnChatMessage Room wolves Ann: hi at 6",
            "OnChatEvent RoomDestroyed wolves 0 -",
        ];
        Assert.Equal(lines.SelectMany(line => new[] { line, line }), first);
    }

    /// <summary>
    /// The first reply carries a time and a player along with its error, yet the callback gets -1
    /// and neither name nor group. The third succeeds without a player, which keeps the time 5 and
    /// leaves the rest empty.
    /// </summary>
    [Fact]
    public void A_refused_log_in_brings_nothing_whatever_its_reply_holds()
    {
        var player = new Player(transport);
        List<string> answers = [];
        var payload = new PayloadPlayer(new InfoPlayer(7, "1", "Ann", 0), Groups: ["wolves"]);
        foreach (var reply in new[]
        {
            new RspPlayerLogin(Error.PLAYER_BANNED, Time: 5, Player: payload),
            new RspPlayerLogin(Error.NONE, Time: 5, Player: payload),
            new RspPlayerLogin(Error.NONE, Time: 5),
        })
        {
            player.RequestLogin(1, 7, "token", "ann", (time, info, _, _, groups, _, _, err) =>
                answers.Add($"{time} {info?.Name} {groups?[0]} {err}"));
            // Read after the request has gone out, so the last number is that of the log-in just
            // made.
            peer.Say(reply, peer.Numbers.Last());
        }
        Assert.Equal(["-1   PLAYER_BANNED", "5 Ann wolves NONE", "5   NONE"], answers);
    }
}
