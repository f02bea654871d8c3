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
        Assert.InRange(await Play(), left - 3 * 3_600_000, left);
    }

    /// <returns>The milliseconds for which the player's base is protected.</returns>
    async Task<long> Play()
    {
        using var time = new WorldTime(Clock, Path.Combine(Folder, "time"));
        await using var service = await ServiceHost.Start(Folder, time, Task.FromResult(Rules), parts =>
            parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false)));
        using var ann = await Caller.LogIn(service.Address, "ann");
        return (await ann.Look<Protection>()).Shield!.Expiration - time.GetUtcNow().ToUnixTimeMilliseconds();
    }
}
