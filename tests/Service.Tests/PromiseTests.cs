/*
 * Checks that a promised reward goes only to the player who got the promise, only once, and in the
 * promised amount.
 */
namespace Kelvarn.Tests;

using Kelvarn.Player;

public sealed class PromiseTests : ServiceFixture
{
    [Fact]
    public async Task A_promised_reward_is_had_once_by_whom_it_was_promised_and_as_it_was_promised()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await service.Give(new Reward("spoils_small", 2, "promise"));
        using var bob = await Caller.LogIn(service.Address, "bob");
        var promise = (await ann.Look<MarketingMessages>()).All.Keys.Single();

        // The wish claims 100 of spoils_large on purpose; ann must end up with the promised 2 of
        // spoils_small. Bob tries first, while the promise is still unused, so his refusal can't
        // come from its being spent.
        var wish = new AddMarketingVoucher(promise, "GrantReward", false, "", "", new Dictionary<string, long> { ["spoils_large"] = 100 });
        Assert.Equal("VoucherDoesNotExist", await bob.WhyNot(wish));
        await ann.Run(wish);
        Assert.Equal("VoucherDoesNotExist", await ann.WhyNot(wish));
        Assert.Equal([KeyValuePair.Create("spoils_small", 2L)], (await ann.Look<Vouchers>()).Counts);
    }
}
