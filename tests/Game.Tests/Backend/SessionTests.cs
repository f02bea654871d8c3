/*
 * Runs whole sessions against a service in the same process, from the first account to lost,
 * replaced and ended sessions. A test starts the service with Serve, logs in, and usually
 * registers an Ear, whose list shows which news came and in what order. Manager.Stop clears the
 * server's address, so SetUp has to run before the next start. Await lets frames run until a
 * request ends and fails if it ends more than once.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;

[Document]
public sealed partial record Purse([Key("coins")] int Coins);

[Script("earn_coins")]
public sealed partial record EarnCoins([Key("count")] int Count) : IScript<string>;

public class SessionTests : SessionGame
{
    readonly Ear ear = new();

    /// <summary>Notes what the session and the player tell their listeners.</summary>
    sealed class Ear : IQuorvelDelegate, IPlayerDelegate
    {
        public List<string> Heard { get; } = [];

        public void OnQuorvelReady() => Heard.Add("ready");

        public void OnQuorvelDisconnect(Error err) => Heard.Add($"disconnect {err}");

        public void OnQuorvelShutdown(Error err) => Heard.Add($"shutdown {err}");

        public void OnQuorvelError(Error err) => Heard.Add($"error {err}");

        public void OnPlayerUpdated() => Heard.Add("updated");

        /// <summary>
        /// The indexer throws when coins are missing, so a raw update that reaches this listener
        /// must carry them.
        /// </summary>
        public void OnPlayerUpdatedRaw(Dictionary<string, object> properties) => Heard.Add($"coins {properties["coins"]}");

        public void OnPlayerReset() => Heard.Add("reset");

        public void OnPlayerDispatch(string type, object? data) => Heard.Add($"dispatch {type}");

        public void OnGroupUpdated(string name) => Heard.Add($"group {name}");

        public void OnGroupDispatch(string name, string type, object? data) => Heard.Add($"group {name} dispatch {type}");
    }

    sealed class Mint : IScripts
    {
        public Answer<string> Earn(Turn turn, EarnCoins order)
        {
            // The purse is changed before the refusal is decided. The test below relies on a
            // Refused answer discarding what the turn has set: after -5 the player still has 5
            // coins.
            turn.Player.Set(new Purse(turn.Player.Get<Purse>().Coins + order.Count));
            return order.Count < 0 ? new Refused("no_credit") : "paid";
        }
    }

    [Fact]
    public void A_new_player_gets_an_account_unasked_and_is_the_same_player_after_a_restart()
    {
        Serve();
        // With false, no account may be made, so a machine without credentials gets ACCOUNT_EMPTY.
        // LogIn starts without that limit and creates one.
        Assert.Equal(Error.ACCOUNT_EMPTY, Await(done => Manager.Start(false, done)));
        var player = LogIn();
        Assert.False(player.IsNameSet);
        Assert.Equal((player.Key, true), (Manager.Instance.PKey, Manager.IsOnline));
        Assert.Equal(Error.INVALID_STATE, Await(Manager.Start));

        Assert.Equal(Error.NONE, Await(Manager.Stop));
        Assert.Equal((null, ""), (Manager.LocalPlayer, Manager.ServerIP));
        // Stopping has emptied ServerIP along with the player; the stored credentials remain and
        // lead back to the same key.
        SetUp();
        Assert.Equal(player.Key, LogIn().Key);
        Assert.False(Game.Errands.AnyUnderway);
    }

    [Fact]
    public void A_refused_log_in_leaves_the_credentials_as_they_are_and_nobody_reads_them()
    {
        using var log = Log.Capture();
        Serve();
        var player = LogIn().Key;
        Await(Manager.Stop);
        SetUp();
        // Picks up the name and password that the first log-in stored on this machine.
        var guest = new Quorvel.App.Account.Quorvel();
        // The same wrong password gives two errors: when an account may be created, the name is
        // taken; when not, the credentials are invalid. Neither attempt touches what is stored, so
        // LogIn works right after.
        Assert.Equal(Error.ACCOUNT_USERNAME_TAKEN, Await(done => Manager.StartQuorvel(guest.Name, "wrong", true, done)));
        Assert.Equal(Error.INVALID_AUTH_DATA, Await(done => Manager.StartQuorvel(guest.Name, "wrong", false, done)));
        Assert.Equal(player, LogIn().Key);

        StopService();
        // Written out now, so that the search below also covers what the session left in the
        // preferences.
        Preferences.Current.Save();
        foreach (var secret in new[] { guest.Name!, guest.Pass! })
        {
            Assert.DoesNotContain(log.Lines, line => line.Message.Contains(secret));
            Assert.All(Directory.GetFiles(Folder), file => Assert.DoesNotContain(secret, File.ReadAllText(file)));
        }
    }

    [Fact]
    public void On_a_full_disk_nobody_begins_a_base_that_he_could_not_return_to_but_who_has_one_plays_on()
    {
        using var log = Log.Capture();
        Serve();
        // Where the credentials would be written.
        var inTheWay = Path.Combine(Folder, "vault.new");
        // A directory bearing the name of the file makes writing fail as a full disk would.
        Directory.CreateDirectory(inTheWay);
        Assert.Equal(Error.DEVICE_UNABLE_TO_WRITE_DATA, Await(Manager.Start));
        Directory.Delete(inTheWay);
        SetUp();
        var player = LogIn().Key;
        Await(Manager.Stop);
        SetUp();
        // The way is blocked again, but credentials already exist, so this log-in has nothing it
        // must write first.
        Directory.CreateDirectory(inTheWay);
        Assert.Equal(player, LogIn().Key);
    }

    /// <summary>
    /// Makes a log-in fail inside the service, when a new player is being set up. The test
    /// registers this very instance, so it can unlock it while the service runs.
    /// </summary>
    sealed class Cellar : IBeginning
    {
        public bool IsLocked { get; set; } = true;

        public void Begin(Turn turn)
        {
            if (IsLocked)
                throw new InvalidOperationException("locked");
        }
    }

    [Fact]
    public void A_log_in_that_fails_half_way_is_told_once_and_tried_again_later()
    {
        using var log = Log.Capture();
        var cellar = new Cellar();
        Serve(parts => parts.AddSingleton<IBeginning>(cellar));
        Manager.Instance.Register(ear);
        // SetUp has switched this off for the other tests; here the retry after a failure is what
        // is tested.
        Manager.AutoReconnect = true;
        Assert.Equal(Error.EXCEPTION, Await(Manager.Start));
        Assert.Null(Manager.LocalPlayer);
        cellar.IsLocked = false;
        // The next attempt is due 10 seconds after the failure: at 9.9 the session is still
        // offline, and 0.2 later it is connecting.
        Frames(1, 9.9);
        Assert.Equal(Manager.States.OFFLINE, Manager.Instance.State);

        Frames(1, 0.2);
        Assert.Equal(Manager.States.CONNECTING, Manager.Instance.State);
        // While an attempt is running, Start is turned away, whereas Reconnect joins it and is
        // answered when it ends.
        Assert.Equal(Error.NET_CONN_ALREADY_OPENED, Await(Manager.Start));
        Assert.Equal(Error.NONE, Await(Manager.Reconnect));
        Assert.Equal(["disconnect EXCEPTION", "ready"], ear.Heard);
    }

    [Fact]
    public void A_lost_session_comes_back_by_itself_and_whoever_asked_for_it_is_told_once()
    {
        using var log = Log.Capture();
        Serve();
        var player = LogIn();
        Manager.Instance.Register(ear);
        Manager.AutoReconnect = true;
        StopService();
        Until(() => !Manager.IsOnline);
        Assert.Equal(["disconnect GAME_SERVER_UNAVAILABLE"], ear.Heard);
        // With no service running, an attempt made by hand fails and reports it to the caller; the
        // automatic retry goes on afterwards.
        Assert.Equal(Error.NET_CONN_FAILED, Await(Manager.Reconnect));

        Serve();
        // Goes past the 10 seconds between attempts, so the session returns without being asked.
        Frames(1, 10.1);
        Until(() => Manager.IsOnline);
        Assert.Equal("ready", ear.Heard[^1]);
        // Coming back keeps the player object, so references and listeners held by the game stay
        // valid.
        Assert.Same(player, Manager.LocalPlayer);
    }

    [Fact]
    public void A_session_that_breaks_off_while_it_ends_ends_once()
    {
        Serve();
        LogIn();
        Manager.Instance.Register(ear);
        Assert.Equal(Error.NONE, Await(done =>
        {
            // The connection is broken by Pause before any frame could finish the stop. Await
            // accepts a single answer, and the empty list shows that the break was not told as a
            // disconnect.
            Manager.Stop(done);
            Manager.Pause();
        }));
        Assert.Empty(ear.Heard);
    }

    [Fact]
    public void Whoever_logs_in_elsewhere_ends_the_session_here()
    {
        Serve();
        var player = LogIn();
        Manager.Instance.Register(ear);
        // While this fixture lives, Manager stands for the other game; at the end of the block it
        // means the first one again.
        using (var other = new GameFixture())
        {
            // The same folder holds the same credentials, so the second game logs in as the same
            // player, though with a player object of its own.
            Furnish(other.Game, Folder);
            var isIn = false;
            Manager.Start(err => isIn = err == Error.NONE);
            // Just the other game's frames run here, so the first game learns of its loss later,
            // in the Until below.
            Assert.True(SpinWait.SpinUntil(() =>
            {
                other.Frames(1, 0);
                return isIn;
            }, TimeSpan.FromMinutes(2)));
            Assert.Equal(player.Key, Manager.LocalPlayer!.Key);
            Assert.NotSame(player, Manager.LocalPlayer);
        }
        Until(() => !Manager.IsOnline);
        Assert.Equal(["error NET_DISCONNECT_OTHER_DEVICE", "disconnect NET_DISCONNECT_OTHER_DEVICE"], ear.Heard);
    }

    [Fact]
    public void An_action_changes_the_player_then_answers_then_tells_the_listeners()
    {
        Serve(parts => parts.AddSingleton<IScripts, Mint>());
        var player = LogIn();
        player.Register(ear);
        Await(done => player.ScriptRequest<MsgPackMap>("earn_coins", new EarnCoins(5), (type, reply, err) =>
        {
            ear.Heard.Add($"{type} {reply!.GetValue("response")}");
            done(err);
        }));
        Await(done => player.ScriptRequest<MsgPackMap>("earn_coins", new EarnCoins(-5), (type, reply, err) =>
        {
            ear.Heard.Add($"{type} {reply!.GetValue("response")}");
            done(err);
        }));
        // The raw change comes before the answer and the general update after it. The refused
        // order adds its answer and no update.
        Assert.Equal(["coins 5", "earn_coins paid", "updated", "earn_coins no_credit"], ear.Heard);
        Await(done => player.SetNameRequest("Zoë", done));
        Assert.Equal("updated", ear.Heard[4]);
        // Without a default the value comes as stored, an int; with 0L it is converted to the type
        // of the default.
        Assert.Equal((5, 5L, "Zoë"), (player.Property("coins"), player.Property("coins", 0L), player.Name));

        // The player object outlives its session, and requests made on it still call back, with an
        // error.
        Await(Manager.Stop);
        var refused = Await(done => player.ScriptRequest<MsgPackMap>("earn_coins", (_, _, err) => done(err)));
        Assert.Equal(Error.GAME_SERVER_UNAVAILABLE, refused);
        Assert.Equal(Error.GAME_SERVER_UNAVAILABLE, Await(done => player.SetNameRequest("Ann", done)));
    }
}
