/*
 * Checks which marketing messages a player finds on coming back after some time. Each test is a
 * chain of calls to Visit, which moves the clock on, logs ann in, may run one script, reads her
 * messages and lets her leave. The clock is never set back, so the spans of successive visits add
 * up. Thief and Lift supply the events that the messages react to.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;

[Script("will_be_robbed")]
public sealed partial record WillBeRobbed : IScript<string>;

/// <summary>Somebody takes things from a player a minute later, when he is gone.</summary>
sealed class Thief : IScripts
{
    public Answer<string> Rob(Turn turn, WillBeRobbed order)
    {
        turn.Player.Set(new Protection(null));
        // The time is in milliseconds and lies 60,000 ahead, so that the lost defence falls after
        // the visit in which the script runs.
        turn.Player.Set(new BattleLog([new FoughtBattle(Result: "lose", Entry: FoughtBattle.Defence, Time: turn.Now + 60_000)]));
        return "ok";
    }
}

/// <summary>What players are led to when they come back.</summary>
public class ReminderTests : ServiceFixture
{
    public ReminderTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task Whoever_was_away_for_days_gets_something_once_and_hears_what_is_on()
    {
        await using var service = await Start();
        Assert.Empty(await Visit());
        Assert.Empty(await Visit(TimeSpan.FromDays(1)));
        var messages = await Visit(TimeSpan.FromDays(4));
        // One message carries the reward and has no link, the other has a link; Assert.Single also
        // fails if there are two of a kind.
        Assert.Equal(["spoils_medium"], Assert.Single(messages, message => message.Link.Length == 0).Rewards.Keys);
        Assert.StartsWith("/promotional_popup/", Assert.Single(messages, message => message.Link.Length > 0).Link);
        // Still two an hour later: the reward isn't given a second time.
        Assert.Equal(2, (await Visit(TimeSpan.FromHours(1))).Count);

        // The local function hides the method of the same name, so "this" is needed to reach the
        // method.
        Task<IReadOnlyList<MarketingMessage>> Visit(TimeSpan later = default) => this.Visit(service, later);
    }

    [Fact]
    public async Task Whoever_was_robbed_is_shown_where_shields_are()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Thief>());
        await Visit(service, default, new WillBeRobbed());
        Assert.Equal("/store/shield_department/j_shield_items_department", Assert.Single(await Visit(service, TimeSpan.FromHours(5))).Link);
    }

    [Fact]
    public async Task An_offer_that_ends_soon_is_recalled_until_it_is_over()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Lift>());
        await Visit(service, default, new Rise(10));
        // Counted from Rise, the visits fall at 20, 40 and 60 hours: too early for a reminder, in
        // time for it, and after the end of the offer. The last check looks for this one link and
        // allows other messages.
        Assert.Empty(await Visit(service, TimeSpan.FromHours(20)));
        Assert.Equal("/special_offer/promotion", Assert.Single(await Visit(service, TimeSpan.FromHours(20))).Link);
        Assert.DoesNotContain(await Visit(service, TimeSpan.FromHours(20)), message => message.Link == "/special_offer/promotion");
    }

    async Task<IReadOnlyList<MarketingMessage>> Visit(ServiceHost service, TimeSpan later, IScript<string>? doing = null)
    {
        Clock.Set(Clock.GetUtcNow() + later);
        using var ann = await Caller.LogIn(service.Address, "ann");
        if (doing is not null)
            await ann.Run(doing);
        // The messages are read after the script has run and before ann leaves, so they show what
        // this visit brought.
        var messages = (await ann.Look<MarketingMessages>()).All.Values.ToList();
        using var bob = await Caller.LogIn(service.Address, "bob");
        // Leave takes another caller, which is why bob logs in at all. Ann has to be gone before
        // the next visit for it to count as a return.
        await ann.Leave(bob);
        return messages;
    }
}
