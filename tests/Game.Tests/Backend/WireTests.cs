namespace Kelvarn.Tests;

using Kelvarn.Backend;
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

    [Fact]
    public void A_service_that_can_not_prove_itself_is_refused()
    {
        using var log = Log.Capture();
        var real = StartService().Address;
        Game.Set(new ServiceLocation(Folder, real with { Fingerprint = new string('A', real.Fingerprint.Length) }));
        Connect();
        Error? posted = null;
        Http.Post($"https://{real.Host}", real.Port, "auth", [], (_, err) => posted = err);
        Until(() => posted is not null);

        Assert.Equal([Error.NET_GENERIC], launched);
        Assert.Equal(Error.NET_CONN_FAILED, posted);
        Assert.False(Game.Errands.AnyUnderway);
    }

    [Fact]
    public void A_line_that_goes_dead_is_noticed_and_one_that_is_cut_ends_every_request()
    {
        using var log = Log.Capture();
        using var cable = new Cable(StartService().Address);
        Error? answer = null;

        // A dead line is only noticed by missing signs of life. A busy machine may miss them as soon as the line is open, so it dies, and is
        // asked, in that moment.
        Open(TimeSpan.FromSeconds(0.5), () =>
        {
            cable.IsDead = true;
            Ask();
        });
        HearTheEnd();

        cable.IsDead = false;
        Open(TimeSpan.FromMinutes(2), () => { });
        Until(() => launched.Count == 1);
        Assert.Equal(0, AskForClock(Clock.GetUtcNow().ToUnixTimeMilliseconds()));
        cable.Cut();
        Ask();
        HearTheEnd();

        void Open(TimeSpan pingInterval, Action opened)
        {
            launched.Clear();
            answer = null;
            ServiceLocation.Current.Find(address =>
            {
                transport.Connection = new SecureWebsocket { Port = cable.Port, PingInterval = pingInterval };
                transport.Launch(err =>
                {
                    launched.Add(err);
                    if (launched.Count == 1)
                        opened();
                });
            });
        }

        void Ask() => transport.Send(new ReqSysClockSync(0), new ReqLongDel((_, err) => answer = err));

        void HearTheEnd()
        {
            Until(() => launched.Count == 2);
            Assert.Equal(Error.NET_CONN_DISCONNECT, answer);
            Assert.False(transport.IsReady);
        }
    }

    [Fact]
    public void Closing_or_opening_twice_is_told_only_where_somebody_waits()
    {
        StartService();
        ServiceLocation.Current.Find(_ => { });
        Until(() => ServiceLocation.Current.Address is not null);
        var connection = new SecureWebsocket { Port = ServiceLocation.Current.Address!.Port };
        transport.Connection = connection;
        transport.Launch(launched.Add);
        connection.Close();
        Assert.Equal([Error.GAME_SERVER_UNAVAILABLE], launched);

        transport.Launch(launched.Add);
        connection.Open();
        Assert.Equal(Error.NET_CONN_ALREADY_OPENED, launched[1]);
        Until(() => launched.Count == 3);
        connection.Close();
        StopService();
        Frames(5);
        Assert.Equal([Error.GAME_SERVER_UNAVAILABLE, Error.NET_CONN_ALREADY_OPENED, Error.NONE], launched);
        Assert.False(Game.Errands.AnyUnderway);
    }
}
