/*
 * Checks that the service goes on answering while one happening is due without end and another
 * throws when asked for its time. Both are registered beside the service's own, and their counts
 * show what was run.
 */
namespace Kelvarn.Tests;

using Kelvarn.Service;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class WorldTests : ServiceFixture
{
    sealed class Rumour(Func<long> due) : IHappening
    {
        public int Count { get; private set; }

        public long Due => due();

        public void Happen(long now) => Count++;
    }

    [Fact]
    public async Task What_happens_by_itself_keeps_nobody_from_playing_whatever_is_wrong_with_it()
    {
        using var log = Log.Capture();
        var endless = new Rumour(() => 0);
        var broken = new Rumour(() => throw new InvalidOperationException("a bug"));
        await using var service = await Start(parts => parts.AddSingleton<IHappening>(endless).AddSingleton<IHappening>(broken));
        using var ann = await Caller.LogIn(service.Address, "ann");
        var count = endless.Count;
        await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        // The clock stands still, so a further request doesn't run the endless one again. The
        // broken one throws in Due, before Happen can count.
        Assert.Equal((count, 0), (endless.Count, broken.Count));

        // It gets another chance.
        Clock.Set(Clock.GetUtcNow().AddMinutes(1));
        await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        Assert.True(endless.Count > count);
    }
}
