/*
 * Checks that a clock which jumps far ahead and comes back neither costs a player his time nor
 * gives him more of it. Play starts a service, logs ann in, lets the test act, reads her shield
 * and ends the service again, so one call hands the world to the next only through the fixture's
 * Folder. The tests move Clock between the calls and not within them.
 */
namespace Kelvarn.Tests;

using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.People;
using Microsoft.Extensions.DependencyInjection;

public class RestitutionTests : ServiceFixture
{
    public RestitutionTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task A_clock_that_was_ahead_at_one_start_takes_nobody_his_shield()
    {
        var noon = Clock.GetUtcNow();
        var left = await Play();
        Clock.Set(noon.AddDays(40));
        Assert.True(await Play() < 0);
        Clock.Set(noon.AddHours(2));
        // Two hours have passed since noon, so about two hours of the shield may be gone; the
        // bound of three leaves some slack.
        Assert.InRange(await Play(), left - 3 * 3_600_000, left);
    }

    [Fact]
    public async Task What_began_while_the_clock_was_ahead_is_no_longer_than_it_was_meant_to_be()
    {
        const long day = 24 * 3_600_000;
        var noon = Clock.GetUtcNow();
        await Play(BecomeVIP);
        Clock.Set(noon.AddDays(300));
        await Play(async (service, ann) =>
        {
            await BecomeVIP(service, ann);
            await service.Give(new Reward("shield_24h", 1, "item"));
            await ann.Run(new ActivateShield("shield_24h"));
        });
        Clock.Set(noon.AddHours(1));
        var end = 0L;
        // At one o'clock the shield has at most 24 hours left and the two VIP days together at
        // most 47, so the difference should be near 23 hours.
        var left = await Play(async (_, ann) => end = (await ann.Look<VIPStatus>()).Expiration - (await ann.Look<Protection>()).Shield!.Expiration);
        Assert.InRange(left, day - 3_600_000, day);
        // The day that the leap took is there beside the new one.
        Assert.InRange(end, day - 3 * 3_600_000, day);

        static async Task BecomeVIP(ServiceHost service, Caller ann)
        {
            await service.Give(new Reward("vip_24h", 1, "item"));
            await ann.Run(new UseItem("vip_24h", false, 1));
        }
    }

    /// <returns>The milliseconds for which the player's base is protected.</returns>
    async Task<long> Play(Func<ServiceHost, Caller, Task>? act = null)
    {
        // The path lies in Folder, so that each start is given the same one.
        using var time = new WorldTime(Clock, Path.Combine(Folder, "time"));
        await using var service = await ServiceHost.Start(Folder, time, Task.FromResult(Rules), parts =>
            parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false)));
        using var ann = await Caller.LogIn(service.Address, "ann");
        if (act is not null)
            await act(service, ann);
        return (await ann.Look<Protection>()).Shield!.Expiration - time.GetUtcNow().ToUnixTimeMilliseconds();
    }
}
