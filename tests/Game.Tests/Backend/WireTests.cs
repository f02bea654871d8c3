namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Service;
using Kelvarn.Service.Sessions;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.Transport;

public class WireTests : ServedGame
{
    readonly Clockwork clockwork = new();
    readonly List<Error> launched = [];
    readonly Manager transport;

    public WireTests()
    {
        transport = new Manager();
        transport.Register(clockwork);
    }

    void Connect()
    {
        ServiceLocation.Current.Find(address =>
        {
            transport.Connection = new SecureWebsocket { Address = address!.Host, Port = address.Port };
            transport.Launch(launched.Add);
        });
        var count = launched.Count;
        Until(() => launched.Count > count);
    }

    long? AskForClock(long time)
    {
        (long, Error)? answer = null;
        transport.Send(new ReqSysClockSync(time), new ReqLongDel((delta, err) => answer = (delta, err)));
        Until(() => answer is not null);
        Assert.Equal(Error.NONE, answer!.Value.Item2);
        return answer.Value.Item1;
    }

    [Fact]
    public void The_client_learns_the_time_of_the_service_also_after_both_were_restarted()
    {
        StartService();
        Connect();
        Assert.Equal([Error.NONE], launched);
        var now = Clock.GetUtcNow().ToUnixTimeMilliseconds();
        Assert.Equal(1500, AskForClock(now - 1500));
        Clock.Advance(3 * 3600);
        Assert.Equal(3 * 3600_000, AskForClock(now));

        var address = Service!.Address;
        StopService();
        Until(() => launched.Count == 2);
        Assert.Equal(Error.GAME_SERVER_UNAVAILABLE, launched[1]);
        StartService();
        Assert.Equal(address, Service.Address);
        Connect();
        Assert.Equal(0, AskForClock(now + 3 * 3600_000));
    }
}
