namespace Kelvarn.Tests;

using Kelvarn.Service;

public sealed class WorldTimeTests : IDisposable
{
    static readonly DateTimeOffset noon = new(2026, 5, 1, 12, 0, 0, TimeSpan.Zero);

    readonly string file = Path.GetTempFileName();
    readonly DrivenClock machine = new(noon);

    public void Dispose() => File.Delete(file);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clock_that_is_put_back_a_day_holds_no_work_up(bool meanwhileClosed)
    {
        var time = new WorldTime(machine, file);
        machine.Set(noon.AddDays(1));
        Assert.Equal(noon.AddDays(1), time.GetUtcNow());
        if (meanwhileClosed)
            time.Dispose();
        machine.Set(noon);
        if (meanwhileClosed)
            time = new WorldTime(machine, file);
        using var now = time;
        Assert.Equal(noon.AddDays(1), now.GetUtcNow());
        machine.Set(noon.AddSeconds(17));
        Assert.Equal(noon.AddDays(1).AddSeconds(17), now.GetUtcNow());
    }

    [Fact]
    public void A_clock_that_jumped_is_remembered_before_anybody_acts_by_it()
    {
        using var crashed = new WorldTime(machine, file);
        machine.Set(noon.AddDays(97));
        crashed.GetUtcNow();
        machine.Set(noon);
        using var next = new WorldTime(machine, file);
        Assert.Equal(noon.AddDays(97), next.GetUtcNow());
    }
}
