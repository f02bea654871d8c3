/*
 * Checks that each request to the service ends in exactly one callback, either with a response or
 * with a reason, and that errors also reach the driver. The class is the driver: it registers one
 * request type and notes errors in heard, where the callers' outcomes go too, so the order of both
 * can be seen. Some tests run against a served session, one replaces the data driver to dictate
 * the reply, and the rest need no service at all.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;
using XKCore;

public sealed class RequestTests : SessionGame, IRequestSystemDriver
{
    readonly RequestSystem system;
    readonly List<string> heard = [];
    readonly Log.Captured log = Log.Capture();

    public RequestTests()
    {
        system = Stage.Instantiate(() => new RequestSystem());
        system.InitSystem();
        system.SetDriver(this);
        system.StartSystem();
    }

    void IRequestSystemDriver.RegisterRequests(RequestSystem.RequestSystemWrapper initializer) =>
        initializer.RegisterRequest(new Greeting());

    void IRequestSystemDriver.HandleQuorvelError(string requestName, RequestServiceType requestServiceType, Error error) =>
        heard.Add($"{requestServiceType} {requestName} {error}");

    [Fact]
    public void There_is_one_request_of_each_type()
    {
        Assert.NotNull(system.GetRequest<Greeting>());
        // Farewell was not registered, so the answer is null and the log names the type.
        Assert.Null(system.GetRequest<Farewell>());
        Assert.Contains(log.Lines, line => line.Message.Contains("Failed to get request for type") && line.Message.Contains("Farewell"));
    }

    [Fact]
    public void A_script_of_the_service_is_accepted_or_refused_with_its_reason()
    {
        Serve();
        LogIn();
        Ask("announcement_track", new TrackAnnouncement("news"));
        Ask("unheard_of", null);
        // A refusal by the script itself is the caller's business: the reason arrives there, and
        // the driver hears nothing.
        Assert.Equal(["done ok", "not done: unknown_script"], heard);
    }

    /// <summary>
    /// Only a status of true counts as done, so a reply without a status fails and its response
    /// serves as the reason. A refusal without any response becomes REJECTED, and a response the
    /// caller's reader throws on becomes INVALID_DATA. In those two cases the driver is told first
    /// and the caller second.
    /// </summary>
    [Theory]
    [InlineData("status True response 5", "done 5")]
    [InlineData("status True", "done ")]
    [InlineData("status False response full", "not done: full")]
    [InlineData("status False", "Player try REJECTED|not done: REJECTED")]
    [InlineData("response 5", "not done: 5")]
    [InlineData("status True response unfit", "Player try INVALID_DATA|not done: INVALID_DATA")]
    public void What_a_reply_says_reaches_the_caller_once(string reply, string expected)
    {
        Serve();
        LogIn();
        // Replaced only after the login, so that the login's own answers are still read as usual.
        Manager.Driver = new Saying(reply.Split(' '));
        Ask("try", null);
        Assert.Equal(expected, string.Join('|', heard));
    }

    /// <summary>
    /// No frames are run, so the outcomes must come within the calls themselves. Each service tells
    /// the driver before the caller; mail is named by its id, and the group service reports
    /// INVALID_STATE where the others report GAME_SERVER_UNAVAILABLE.
    /// </summary>
    [Fact]
    public void Without_a_session_every_request_fails_at_once()
    {
        var (player, mail) = (system.PlayerRequestService, system.MailRequestService);
        player.SendRequest("a", null, () => heard.Add("done"), Fail);
        player.Lookup(7, "b", _ => 0, _ => heard.Add("done"), Fail);
        mail.ExecuteMail(7, null, _ => heard.Add("done"), Fail);
        system.GroupRequestService.SendRequest("c", "d", null, _ => heard.Add("done"), Fail);
        system.AreaRequestService.SendQuery("e", null, _ => heard.Add("done"), Fail);
        Assert.Equal(
            [
                "Player a GAME_SERVER_UNAVAILABLE", "not done: GAME_SERVER_UNAVAILABLE",
                "Player b GAME_SERVER_UNAVAILABLE", "not done: GAME_SERVER_UNAVAILABLE",
                "Mail 7 GAME_SERVER_UNAVAILABLE", "not done: GAME_SERVER_UNAVAILABLE",
                "Group c INVALID_STATE", "not done: INVALID_STATE",
                "Area e GAME_SERVER_UNAVAILABLE", "not done: GAME_SERVER_UNAVAILABLE",
            ],
            heard);
    }

    [Fact]
    public void Whoever_is_where_he_wants_to_be_sends_nothing()
    {
        Manager.Instance.PlayAlone(new InfoPlayer(7, "1", "Ann", 0));
        // The player is now in wolves and not in bears, so joining the one and leaving the other
        // are already fulfilled. Both succeed at once, without a session to send through.
        Manager.LocalPlayer!.OnPlayerGroupJoined("wolves", 7, "Ann");
        system.GroupRequestService.JoinRequest("wolves", null, _ => heard.Add("in"), Fail);
        system.GroupRequestService.LeaveRequest("bears", null, _ => heard.Add("out"), Fail);
        Assert.Equal(["in", "out"], heard);
    }

    public override void Dispose()
    {
        log.Dispose();
        base.Dispose();
    }

    void Fail(string reason) => heard.Add($"not done: {reason}");

    /// <summary>
    /// Sends a script and waits for whichever callback comes. Outcomes are added to the list and
    /// not overwritten, so a second callback within that time would show up as an extra entry. The
    /// reader throws on the word unfit to stand for a response of the wrong type.
    /// </summary>
    void Ask(string script, IDocument? arguments)
    {
        var ended = false;
        system.PlayerRequestService.SendRequest(
            script,
            arguments,
            response => response is "unfit" ? throw new InvalidCastException() : response,
            response => End($"done {response}"),
            reason => End($"not done: {reason}"));
        Until(() => ended);

        void End(string outcome)
        {
            heard.Add(outcome);
            ended = true;
        }
    }

    sealed class Greeting : Request;

    sealed class Farewell : Request;

    /// <summary>Reads the same reply out of whatever the service says.</summary>
    sealed class Saying(string[] words) : IDataDriver
    {
        readonly Quorvel.Example.MsgPackHandler usual = new();

        public byte[]? Serialize(Category category, string type, IDocument? data) => usual.Serialize(category, type, data);

        public byte[]? Serialize(IDocument? data) => usual.Serialize(data);

        public T? Deserialize<T>(Category category, string type, byte[]? bytes) => (T?)Deserialize(category, type, bytes);

        public object? Deserialize(Category category, string type, byte[]? bytes)
        {
            var reply = new MsgPackMap();
            // Words are taken in pairs of key and value, so their number must be even. For status
            // True response 5 the map holds a boolean true and the text 5; only words that parse
            // as a boolean are converted.
            foreach (var pair in words.Chunk(2))
                reply.SetValue(pair[0], bool.TryParse(pair[1], out var flag) ? flag : pair[1]);
            return reply;
        }
    }
}
