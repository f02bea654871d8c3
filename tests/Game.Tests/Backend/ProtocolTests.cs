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
    static readonly Type[] services =
    [
        typeof(Sys), typeof(Player), typeof(Group), typeof(Quorvel.Protocol.Game), typeof(Mailbox), typeof(Assets), typeof(Chat),
        typeof(Area), typeof(Leaderboard), typeof(Presence),
    ];

    readonly Peer peer = new();
    readonly Manager transport;
    readonly List<string> heard = [];

    public ProtocolTests()
    {
        transport = new Manager(peer);
        transport.Launch(_ => { });
    }

    public static TheoryData<string, string> Requests() => [.. services.SelectMany(service => service.GetMethods()
        .Where(method => method.Name.StartsWith("Request", StringComparison.Ordinal) && IsAnswered(method))
        .Select(method => (service.Name, method.ToString()!)))];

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
        for (var i = 0; i < 3; i++)
            method.Invoke(service, [.. method.GetParameters()[..^1].Select(Something), Recorder(method.GetParameters()[^1].ParameterType, results)]);
        Assert.Equal([1, 2, 3], peer.Numbers);

        var reply = Frame.Read(peer.Sent[0], out _).Type + 1;
        byte[] refusal = [0x15, 2 * (int)Error.REJECTED, 0], garbled = [0x15];
        peer.Say([4, 0, 0, 0x80, 0, 1, .. reply == CommType.RSP_SYS_CLOCK_SYNC ? garbled : refusal], reply);
        peer.Say([4, 0, 0, 0x80, 0, 2, .. garbled], reply);
        peer.Break(Error.NONE);

        var refused = reply == CommType.RSP_SYS_CLOCK_SYNC ? Error.INVALID_DATA : Error.REJECTED;
        Assert.Equal([refused, Error.INVALID_DATA, Error.NET_CONN_DISCONNECT], results);
    }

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
        var parameters = callback.GetMethod("Invoke")!.GetParameters()
            .Select(parameter => Expression.Parameter(parameter.ParameterType)).ToArray();
        var add = Expression.Call(Expression.Constant(results), nameof(List<>.Add), null, parameters[^1]);
        return Expression.Lambda(callback, add, parameters).Compile();
    }
}
