/*
 * Tests how WorldTime tells the time of the game from a clock that anybody may set, a timestamp
 * that only moves as time passes, and a note in a file that outlasts the program. Machine plays
 * clock and timestamp. A start is a new WorldTime on the same file, an orderly end its Dispose.
 * Time that the world has run ahead shows as Excess, with its beginning and length, until Settle
 * is called.
 */
namespace Kelvarn.Tests;

using Kelvarn.Service;

public sealed class WorldTimeTests : IDisposable
{
    static readonly DateTimeOffset noon = new(2026, 5, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// The file exists and is empty, so the first start finds no time noted. xUnit makes a new
    /// instance for every case, so none sees another's file or clock.
    /// </summary>
    readonly string file = Path.GetTempFileName();
    readonly Machine machine = new() { Clock = noon };

    public void Dispose() => File.Delete(file);

    [Theory]
    [InlineData(-400)]
    [InlineData(-3)]
    [InlineData(40)]
    public void Whoever_sets_the_clock_and_puts_it_right_again_costs_nobody_any_time(int days)
    {
        using (var time = new WorldTime(machine, file))
        {
            machine.Clock += TimeSpan.FromDays(days);
            // While it runs, time follows the timestamp and not the clock. With 40 days the clock
            // says noon plus 40 days, then an hour more, but the world has only had the hour.
            Assert.Equal(noon, time.GetUtcNow());
            machine.Pass(TimeSpan.FromHours(1));
            Assert.Equal(noon.AddHours(1), time.GetUtcNow());
        }
        machine.Clock -= TimeSpan.FromDays(days);
        machine.Pass(TimeSpan.FromHours(8));
        using var next = new WorldTime(machine, file);
        Assert.Equal(noon.AddHours(9), next.GetUtcNow());
    }

    [Fact]
    public void A_clock_that_was_behind_when_the_world_began_counts_from_the_next_start_on_and_what_that_takes_is_owed()
    {
        using (var time = new WorldTime(machine, file))
            machine.Clock += TimeSpan.FromHours(8);
        using var next = new WorldTime(machine, file);
        // The change counts from the next start, when the clock is read again. No time has passed
        // by the timestamp, so all eight hours are owed.
        Assert.Equal(noon.AddHours(8), next.GetUtcNow());
        Assert.Equal((noon, TimeSpan.FromHours(8)), next.Excess);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(72, false)]
    [InlineData(72, true)]
    [InlineData(45 * 365 * 24, false)]
    [InlineData(45 * 365 * 24, true)]
    public void A_clock_that_is_behind_at_every_second_start_makes_no_leap(int hours, bool isPutRightMeanwhile)
    {
        new WorldTime(machine, file).Dispose();
        for (var start = 1; start < 24; start++)
        {
            // Played for an hour, closed for an hour, and every third time for a night.
            machine.Pass(TimeSpan.FromHours(start % 3 == 0 ? 8 : 1));
            // Keeps the true time, from which every check and correction is reckoned. The even
            // starts are the ones that are behind.
            var (right, isBehind) = (machine.Clock, start % 2 == 0);
            if (isBehind)
                machine.Clock -= TimeSpan.FromHours(hours);
            using (var time = new WorldTime(machine, file))
            {
                // A clock that is behind can't tell how long the world was closed, so the time may
                // lack up to the longest pause of eight hours, but must not run ahead.
                if (isBehind)
                    Assert.InRange(time.GetUtcNow(), right.AddHours(-8), right);
                else
                    Assert.Equal(right, time.GetUtcNow());
                time.Settle();
                machine.Pass(TimeSpan.FromHours(1));
                if (isPutRightMeanwhile)
                    machine.Clock = right.AddHours(1);
            }
            machine.Clock = right.AddHours(1);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Time_that_passed_only_for_a_clock_that_was_ahead_at_some_starts_is_owed_to_the_players(int starts)
    {
        new WorldTime(machine, file).Dispose();
        machine.Clock += TimeSpan.FromDays(40);
        for (var start = 0; start < starts; start++)
        {
            using var ahead = new WorldTime(machine, file);
            Assert.Null(ahead.Excess);
            machine.Pass(TimeSpan.FromHours(2));
        }
        machine.Clock -= TimeSpan.FromDays(40);
        machine.Pass(TimeSpan.FromHours(5));
        // After one start the world has reached noon plus 40 days and 2 hours, while the clock is
        // right at noon plus 7 hours: 39 days and 19 hours too far. Hours played count on both
        // sides, so five starts give the same.
        using (var right = new WorldTime(machine, file))
            Assert.Equal((noon, TimeSpan.FromDays(40) - TimeSpan.FromHours(5)), right.Excess);
        // Nobody has given it back yet.
        using (var again = new WorldTime(machine, file))
        {
            Assert.NotNull(again.Excess);
            again.Settle();
        }
        using var settled = new WorldTime(machine, file);
        Assert.Null(settled.Excess);
    }

    [Fact]
    public void Time_never_goes_back_also_when_the_service_crashes()
    {
        // Not disposed before the next one starts, so that one has only what was noted while this
        // one ran.
        using var crashed = new WorldTime(machine, file);
        machine.Pass(TimeSpan.FromDays(97));
        var latest = crashed.GetUtcNow();
        machine.Clock = noon;
        using var next = new WorldTime(machine, file);
        Assert.Equal(latest, next.GetUtcNow());
        machine.Pass(TimeSpan.FromSeconds(17));
        Assert.Equal(latest.AddSeconds(17), next.GetUtcNow());
    }

    [Theory]
    [InlineData("253402300000000")]
    [InlineData("1777636800000 1777636800000 00000000")]
    [InlineData("-5")]
    [InlineData("noon")]
    public void What_is_no_time_of_this_world_is_ignored(string noted)
    {
        using var log = Log.Capture();
        File.WriteAllText(file, noted);
        using var time = new WorldTime(machine, file);
        Assert.Equal(noon, time.GetUtcNow());
    }

    [Theory]
    [InlineData(-8, 0)]
    [InlineData(8, 8)]
    public void A_world_of_an_older_version_goes_on_without_complaint(int hoursAhead, int expected)
    {
        using var log = Log.Capture();
        // A bare number of milliseconds. One behind the clock gives way to it; one ahead of it is
        // kept, as time doesn't go back.
        File.WriteAllText(file, $"{noon.AddHours(hoursAhead).ToUnixTimeMilliseconds()}");
        using var time = new WorldTime(machine, file);
        Assert.Equal(noon.AddHours(expected), time.GetUtcNow());
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void All_of_a_piece_of_work_happens_in_one_moment()
    {
        using var time = new WorldTime(machine, file);
        time.Hold();
        machine.Pass(TimeSpan.FromHours(1));
        Assert.Equal(noon, time.GetUtcNow());
        DateTimeOffset elsewhere = default;
        // A thread of its own, as a task that is waited for may run on the waiting thread, which
        // is the one that holds the time.
        var other = new Thread(() => elsewhere = time.GetUtcNow());
        other.Start();
        other.Join();
        Assert.Equal(noon.AddHours(1), elsewhere);
        time.LetGo();
        Assert.Equal(noon.AddHours(1), time.GetUtcNow());
    }

    /// <summary>Its clock can be set; how much time passes is another matter.</summary>
    sealed class Machine : TimeProvider
    {
        long passed;

        public DateTimeOffset Clock { get; set; }

        /// <summary>
        /// One unit is one tick of TimeSpan, so the ticks in passed serve as timestamps unchanged.
        /// </summary>
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => Clock;

        public override long GetTimestamp() => passed;

        public void Pass(TimeSpan time)
        {
            Clock += time;
            passed += time.Ticks;
        }
    }
}
