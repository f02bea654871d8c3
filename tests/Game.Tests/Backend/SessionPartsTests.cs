/*
 * Tests three parts of a session by themselves: the server clock, the reply to an account request,
 * and the reading and writing of documents. The clock tests go through MakeClock, which puts a
 * Peer at the far end so that the test decides each answer and when it comes. The other two hand
 * their input straight to the code and check the result.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using MessagePack;
using Quorvel;
using Quorvel.App;
using Quorvel.Example;
using AccountReply = Quorvel.App.Account.AccountReply;
using Convert = Quorvel.Utils.Convert;

/// <summary>What a session is made of, without a service.</summary>
public class SessionPartsTests : GameFixture
{
    /// <summary>
    /// Each answer is added to the delta, and asking stops once a correction is at most 100 in size
    /// or three repeats are used up. So 150, 120, 101 and 101 take four questions and add 472,
    /// while -100 is close enough at once. Running out of repeats still ends with NONE.
    /// </summary>
    [Theory]
    [InlineData(new long[] { 150, 120, 101, 101 }, 4, 500 + 472)]
    [InlineData(new long[] { -100 }, 1, 500 - 100)]
    [InlineData(new long[] { 101, 7 }, 2, 500 + 108)]
    public void The_clock_is_asked_again_until_it_is_close(long[] corrections, int asked, long delta)
    {
        var (peer, clock) = MakeClock();
        clock.Set(Convert.NetTime() + 500);
        List<Error> ended = [];
        clock.Synchronise(100, 3, ended.Add);
        foreach (var correction in corrections)
            peer.Say(new RspSysClockSync(correction), peer.Numbers.Last());
        Assert.Equal((asked, delta), (peer.Sent.Count, clock.Delta));
        Assert.Equal([Error.NONE], ended);
    }

    [Fact]
    public void A_first_answer_counts_without_its_way_and_a_failed_one_not_at_all()
    {
        var (peer, clock) = MakeClock();
        List<Error> ended = [];
        clock.Synchronise(100, 0, ended.Add);
        // The question and its answer take 0.4 seconds together. Half of that, 200 milliseconds,
        // counts as the way back and is taken off the 5000.
        Clock.Advance(0.4);
        peer.Say(new RspSysClockSync(5000), 1);
        Assert.Equal(5000 - 200, clock.Delta);

        using var log = Log.Capture();
        clock.Synchronise(100, 3, ended.Add);
        // A request lost after 30 seconds must leave the delta alone, although time has passed,
        // and report its error.
        Clock.Advance(30);
        peer.Break(Error.NONE);
        Assert.Equal(5000 - 200, clock.Delta);
        Assert.Equal([Error.NONE, Error.NET_CONN_DISCONNECT], ended);
    }

    static (Peer, ServerClock) MakeClock()
    {
        var peer = new Peer();
        var transport = new Quorvel.Transport.Manager(peer);
        transport.Launch(_ => { });
        return (peer, new ServerClock(new Quorvel.Protocol.Sys(transport)));
    }

    /// <summary>
    /// A log-in needs the final comma, a 4 in the fifth place and a number in the fourth; 260,
    /// which cut to one byte would be 4, does not pass. Malformed replies still give NONE, so the
    /// result alone does not prove a log-in: IsLogIn has to be asked too. Failure codes must match
    /// in case, and an offline message ends at its first comma.
    /// </summary>
    [Theory]
    [InlineData("token,host,1,77,4,0,", true, Error.NONE)]
    [InlineData("token,host,1,77,4,0", false, Error.NONE)]
    [InlineData("token,host,1,77,3,0,", false, Error.NONE)]
    [InlineData("token,host,1,77,260,0,", false, Error.NONE)]
    [InlineData("token,host,1,ann,4,0,", false, Error.NONE)]
    [InlineData("failed,invalid_auth_inuse", false, Error.ACCOUNT_USERNAME_TAKEN)]
    [InlineData("failed,INVALID_AUTH_INUSE", false, Error.GENERIC)]
    [InlineData("failed", false, Error.GENERIC)]
    [InlineData("down,Back at noon, we hope", false, Error.GAME_SERVER_UNAVAILABLE)]
    public void An_account_reply_opens_a_session_or_says_why_not(string text, bool isLogIn, Error result)
    {
        var reply = new AccountReply(text);
        Assert.Equal((isLogIn, result), (reply.IsLogIn, reply.GetResult()));
        Assert.Equal(text.StartsWith("down", StringComparison.Ordinal) ? "Back at noon" : "server_down", Manager.OfflineMessage);
    }

    [Fact]
    public void Documents_are_read_by_what_they_are_about()
    {
        using var log = Log.Capture();
        var driver = new MsgPackHandler();
        var purse = new Purse(3);
        var place = driver.Serialize(Category.AREA, "location", purse)!;
        // The location of an area is written with a 0 in front of the document, and no location as
        // that 0 alone. The player document below has no such form, and null stays null.
        Assert.Equal([0, .. Document.ToBytes(purse)], place);
        Assert.Equal([0], driver.Serialize(Category.AREA, "location", null));
        Assert.Null(driver.Serialize(Category.PLAYER, "anything", null));

        Assert.Equal(purse, Purse.Read((MsgPackMap)driver.Deserialize(Category.AREA, "location", place)!));
        Assert.Equal(new Point2i(5, 7), driver.Deserialize(Category.AREA, "location", new Point2i(5, 7).Serialize()));
        // This overload knows no category, so it gets the bare document without the leading 0.
        Assert.Equal(3, driver.Deserialize<MsgPackMap>(new MemoryStream(Document.ToBytes(purse)))!.GetValue("coins"));

        var items = MessagePackSerializer.Serialize(new Dictionary<string, object>
        {
            ["fuel"] = new Dictionary<string, object> { ["recharge_rate"] = 0.5, ["max_amount"] = 9 },
        });
        // The recharge rate is scaled by a thousand on reading: 0.5 becomes 500.
        Assert.Equal(
            new ItemTuning(500, Max: 9),
            driver.Deserialize<Dictionary<string, ItemTuning>>(Category.APPLICATION, "inventory", items)!["fuel"]);
        Assert.Empty(log.Lines);

        // Without its first and last byte the document breaks off early, and in the next call a
        // lone 7 is a number where a map is wanted. Both give null and one log line each instead
        // of an exception.
        Assert.Null(driver.Deserialize(Category.PLAYER, "profile", place[1..^1]));
        Assert.Null(driver.Deserialize<MsgPackMap>(Category.GROUP, "guild", [7]));
        Assert.Equal(2, log.Lines.Count(line => line.Message.StartsWith("[Quorvel] Unable to deserialize, category=", StringComparison.Ordinal)));
    }
}
