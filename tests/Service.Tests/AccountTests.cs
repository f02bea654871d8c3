/*
 * Checks how accounts are made, opened, linked and turned into a login to the game. Each test
 * starts its own service and sends operations by name through Caller.Ask, which gives back the
 * words of the answer; a refusal is "failed" and a reason. After "create" the first word is the
 * token for the game and the fourth the player's key, and the tests carry both on into
 * ReqPlayerLogin. Time passes where a test sets Clock.
 */
namespace Kelvarn.Tests;

using System.Text;
using Kelvarn.Service.Accounts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class AccountTests : ServiceFixture
{
    static object Account(string name, string pass = "right", string code = "") => new { type = 0, name, pass, code };

    [Fact]
    public async Task An_account_opens_to_its_password_only()
    {
        await using var service = await Start();
        Task<string[]> Ask(string operation, object body) => Caller.Ask(service.Address, operation, body);

        var made = await Ask("create", Account("ann"));
        // The first word, the token, is left out, and made[3] is compared with itself because the
        // key is not known beforehand.
        Assert.Equal(["127.0.0.1", "1", made[3], "4", "0", ""], made[1..]);
        // Creating an account again with the same password is no error but opens it, with the same
        // player.
        Assert.Equal(made[1..], (await Ask("create", Account("ann")))[1..]);
        Assert.Equal(made[1..], (await Ask("validate", Account("ann")))[1..]);
        Assert.Equal(["ok", made[3]], await Ask("lookup", Account("ann")));
        Assert.NotEqual(made[3], (await Ask("create", Account("bob")))[3]);

        // Only the invitation is wrong here. The account must not come into being either, which
        // the "invalid_user" for "stranger" below shows.
        Assert.Equal(
            ["failed", "invalid_token"],
            await Caller.Ask(service.Address with { Invitation = "guessed" }, "create", Account("stranger")));

        foreach (var (operation, body, word) in new (string, object, string)[]
        {
            ("create", Account("ann", "wrong"), "invalid_auth_inuse"),
            ("validate", Account("ann", "wrong"), "invalid_auth_data"),
            ("lookup", Account("ann", "wrong"), "invalid_auth_data"),
            ("genLinkToken", Account("ann", "wrong"), "invalid_auth_data"),
            ("validate", Account("nobody"), "invalid_user"),
            ("validate", Account("stranger"), "invalid_user"),
            ("create", Account(""), "invalid_auth_format"),
            ("create", new { type = 1, name = "ann", pass = "right" }, "invalid_auth_type"),
            ("create", "{\"type\":0,", "bad_json"),
            ("link", "{\"src\":,\"force\":true,\"dst\":}", "bad_json"),
            ("link", "{\"force\":true}", "bad_json"),
        })
            Assert.Equal(["failed", word], await Ask(operation, body));
    }

    [Fact]
    public async Task A_second_account_leads_to_the_same_player_by_a_link_or_a_code()
    {
        await using var service = await Start();
        Task<string[]> Ask(string operation, object body) => Caller.Ask(service.Address, operation, body);
        async Task<string> PlayerOf(string name) => (await Ask("lookup", Account(name)))[1];
        var player = (await Ask("create", Account("phone")))[3];
        await Ask("create", Account("tablet"));

        // The phone is the source throughout, so its player is the one that the other account
        // should lead to.
        object Link(string to, bool force) => new { src = Account("phone"), force, dst = Account(to) };
        Assert.Equal(player, (await Ask("link", Link("laptop", false)))[3]);
        // The tablet has a player of its own, and without force the link is refused and changes
        // nothing; with force the tablet goes over to the phone's player.
        Assert.Equal(["failed", "account_already_assigned"], await Ask("link", Link("tablet", false)));
        Assert.NotEqual(player, await PlayerOf("tablet"));
        Assert.Equal(player, (await Ask("link", Link("tablet", true)))[3]);
        Assert.Equal((player, player), (await PlayerOf("laptop"), await PlayerOf("tablet")));

        await Ask("create", Account("desktop"));
        var code = (await Ask("genLinkToken", Account("phone")))[1];
        // A wrong code must not use up the right one, which works in the next step, and then only
        // once.
        Assert.Equal(["failed", "invalid_token"], await Ask("useLinkToken", Account("desktop", code: "WRONG")));
        Assert.Equal(["ok"], await Ask("useLinkToken", Account("desktop", code: code)));
        Assert.Equal(player, await PlayerOf("desktop"));
        Assert.Equal(["failed", "invalid_token"], await Ask("useLinkToken", Account("desktop", code: code)));
    }

    [Fact]
    public async Task A_token_opens_the_game_once_and_not_for_long_and_only_for_its_player()
    {
        await using var service = await Start();
        // Fetches a new token with each call, lets the given time pass and only then logs in, so
        // the token is as old as "later" says.
        async Task<Error> LogIn(Func<string[], ReqPlayerLogin> request, TimeSpan later = default)
        {
            var account = await Caller.Ask(service.Address, "create", Account("ann"));
            Clock.Set(Clock.GetUtcNow() + later);
            using var caller = await Caller.Connect(service.Address);
            return (await caller.Ask<RspPlayerLogin>(request(account))).Results;
        }

        var used = "";
        // The request stores its token in "used" while it is built. The next call gets a new token
        // too but sends this old one, so only the reuse can be the reason for the refusal.
        Assert.Equal(Error.NONE, await LogIn(account => new(1, long.Parse(account[3]), used = account[0])));
        Assert.Equal(Error.INVALID_TOKEN, await LogIn(account => new(1, long.Parse(account[3]), used)));
        // A fresh token, but with the key of another player, one higher than its own.
        Assert.Equal(Error.INVALID_TOKEN, await LogIn(account => new(1, long.Parse(account[3]) + 1, account[0])));
        Assert.Equal(
            Error.INVALID_TOKEN,
            await LogIn(account => new(1, long.Parse(account[3]), account[0]), TimeSpan.FromMinutes(5)));
    }

    [Fact]
    public async Task Whoever_guesses_passwords_holds_up_only_others_like_him()
    {
        // A mistake costs endless time here, so guesses that are let in stay pending for the whole
        // test.
        await using var service = await Start(parts => parts.AddSingleton(new PasswordCost(1) { OfMistake = Timeout.InfiniteTimeSpan }));
        using (await Caller.LogIn(service.Address, "ann"))
        {
        }
        var stranger = service.Address with { Invitation = "guessed" };
        // Some wait, and the others are told to come back later.
        var guesses = Enumerable.Range(0, 40).Select(_ => Caller.Ask(stranger, "validate", Account("ann"))).ToList();
        // WhenAny itself does not fail when a guess does; Unwrap brings out the exception of the
        // first guess that ended.
        await Assert.ThrowsAsync<HttpRequestException>(() => Task.WhenAny(guesses.ToArray()).Unwrap());
        // Ann comes with the service's own invitation and must get in while guesses still hang,
        // which the next check confirms.
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Contains(guesses, guess => !guess.IsCompleted);
        // Reads the exceptions of the guesses once all have ended, so that none is left
        // unobserved.
        _ = Task.WhenAll(guesses).ContinueWith(all => all.Exception, TaskScheduler.Default);
    }

    [Fact]
    public async Task No_secret_is_kept_in_the_clear_or_logged()
    {
        using var log = Log.Capture();
        string[] secrets;
        // The service is disposed at the end of this block, before its files are read below.
        await using (var service = await Start())
        {
            var account = await Caller.Ask(service.Address, "create", Account("ann", "correct horse"));
            var code = await Caller.Ask(service.Address, "genLinkToken", Account("ann", "correct horse"));
            secrets = ["correct horse", account[0], code[1]];
            using var caller = await Caller.Connect(service.Address);
            // Sends a real token with a player key picked at random, so that the token also passes
            // through a login before the log is searched.
            await caller.Send(new ReqPlayerLogin(1, 99, account[0]), 1);
        }
        var kept = Directory.GetFiles(Path.Combine(Folder, "service"), "world.db*").Select(File.ReadAllBytes).ToList();
        // Without files the search below would find nothing and pass.
        Assert.NotEmpty(kept);
        foreach (var secret in secrets)
        {
            // The files are not text, so the secret is looked for as UTF-8 bytes.
            Assert.DoesNotContain(kept, file => file.AsSpan().IndexOf(Encoding.UTF8.GetBytes(secret)) >= 0);
            Assert.DoesNotContain(log.Lines, line => line.Message.Contains(secret));
        }
    }
}
