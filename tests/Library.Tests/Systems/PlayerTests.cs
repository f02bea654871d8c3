/*
 * Checks how player properties reach the elements registered for them and how timed entries, the
 * tickables, end. The class is the driver and registers Troops and Gold under their root keys; the
 * system then hands each property to the element whose root matches. Troops, the update event and
 * the ending timers all write into heard, so the order of data, update and timer callbacks can be
 * compared. Time comes from the fixture's hand-set clock, which the tests move themselves.
 */
namespace Kelvarn.Tests;

using MessagePack;
using Quorvel;
using Quorvel.App;
using XKCore;

public sealed class PlayerTests : GameFixture, IPlayerSystemDriver
{
    readonly PlayerSystem system;
    readonly List<string> heard = [];

    public PlayerTests()
    {
        system = Stage.Instantiate(() => new PlayerSystem());
        system.InitSystem();
        system.SetDriver(this);
        system.StartSystem();
        system.PlayerUpdatedEvent.Subscribe(this, _ => heard.Add("updated"));
    }

    void IPlayerSystemDriver.RegisterPlayerData(PlayerSystem.PlayerSystemInitializer initializer)
    {
        initializer.RegisterNewElement(new Troops(heard), new("troops"));
        initializer.RegisterNewElement(new Gold(), new("gold"));
    }

    [Theory]
    [InlineData("troops", "troops", "")]
    [InlineData("troops/", "troops", "")]
    [InlineData("troops/7/level", "troops", "7/level")]
    public void A_property_belongs_to_who_reads_its_root(string name, string root, string rest)
    {
        var key = new PlayerDataPropertyKey(name);
        Assert.Equal((name, root, rest), (key, key.RootKey, key.SubKey));
        // Equality looks at the root alone: troops/7/level equals troops/9. That is how an element
        // registered as troops gets every property below that root.
        Assert.Equal(new PlayerDataPropertyKey("troops/9"), key);
    }

    [Fact]
    public void Everything_is_read_at_first_one_property_a_frame()
    {
        Manager.Instance.PlayAlone(new InfoPlayer(7, "1", "Ann", 0));
        // Nobody is registered for weather, so it is left out of the count. The total of 5 is
        // three properties plus the two closing steps, UpdateTickables and PlayerUpdate.
        Manager.LocalPlayer!.SetProps(Map(("troops/1", 3), ("weather", 1), ("troops/2", 4), ("gold", 50)));
        List<string> tasks = [];
        system.FetchPlayerData((task, done, total, error) => tasks.Add($"{task} {done}/{total} {error}"));
        // Two frames give two tasks, which shows that the work is spread out and not done in one
        // go.
        Frames(2);
        Assert.Equal(2, tasks.Count);
        Frames(10);
        Assert.Equal(
            ["troops/1 1/5 NONE", "troops/2 2/5 NONE", "gold 3/5 NONE", "UpdateTickables 4/5 NONE", "PlayerUpdate 5/5 NONE"], tasks);
        Assert.Equal(["1: 3", "2: 4", "updated"], heard);
        Assert.Equal(50, system.Get<Gold>()!);
    }

    [Fact]
    public void One_that_cannot_be_read_does_not_keep_the_others_old()
    {
        using var log = Log.Capture();
        // The text many cannot be unboxed to int, so Troops throws. The system logs the key and
        // goes on, and gold still becomes 60.
        system.OnPlayerUpdatedRaw(new() { ["troops/1"] = "many", ["gold"] = 60 });
        Assert.Equal(60, system.Get<Gold>()!);
        Assert.Contains(log.Lines, line => line.Message.Contains("troops/1"));
        // An element type that was not registered gives null.
        Assert.Null(system.Get<Stranger>());
    }

    [Fact]
    public void What_ends_first_is_told_first_however_the_clock_is_set()
    {
        var troops = system.Get<Troops>()!;
        // Added out of order on purpose: 10 seconds, 5 seconds and one that ended 5 seconds ago.
        // The scouts must come first, and the veterans, already over when the tickables are
        // gathered, are not told at all.
        troops.Train("tanks", Clock, 10);
        troops.Train("scouts", Clock, 5);
        troops.Train("veterans", Clock, -5);
        system.UpdateTickables();
        Frames(4, 1);
        Assert.Empty(heard);
        Frames(2, 1);
        Assert.Equal(["updated", "scouts"], heard);
        // The machine slept.
        Clock.Advance(3600);
        // The frame itself lasts no time, so the tanks can only end because the remaining time is
        // read from the clock and not summed up from frames.
        Frames(1, 0);
        Assert.Equal(["updated", "scouts", "updated", "tanks"], heard);
    }

    static byte[] Map(params (string Key, object? Value)[] entries) =>
        MessagePackSerializer.Serialize(entries.ToDictionary(entry => entry.Key, entry => entry.Value));

    sealed class Gold : SingleValueElement<int>
    {
        public override void UpdateData(PlayerDataPropertyKey propertyKey, object? propertyRawData) => Value = (int)propertyRawData!;
    }

    sealed class Stranger : SingleValueElement<int>
    {
        public override void UpdateData(PlayerDataPropertyKey propertyKey, object? propertyRawData) { }
    }

    /// <summary>
    /// Shares the test's own list, so what it reads stands in line with the update events.
    /// </summary>
    sealed class Troops(List<string> heard) : PlayerSystemElement
    {
        public override void UpdateData(PlayerDataPropertyKey propertyKey, object? propertyRawData) =>
            heard.Add($"{propertyKey.SubKey}: {(int)propertyRawData!}");

        public void Train(string name, HandClock clock, int seconds) =>
            Tickables.Add(new Tickable("training", new Training(clock, seconds), () => heard.Add(name)));
    }

    /// <summary>
    /// Counts in milliseconds from the moment it is made: 5 seconds give a duration of 5000, and it
    /// is expired as soon as the remaining time is 0 or less. A negative number of seconds makes it
    /// expired from the start.
    /// </summary>
    sealed class Training(HandClock clock, int seconds) : ITimer
    {
        public long InitialTime { get; } = clock.GetUtcNow().ToUnixTimeMilliseconds();

        public long FinalTime => InitialTime + Duration;

        public long Duration => 1000 * seconds;

        public bool ValidTimer() => true;

        public long GetRemainingTime() => FinalTime - clock.GetUtcNow().ToUnixTimeMilliseconds();

        public float Progress() => 0;

        public bool IsExpired() => GetRemainingTime() <= 0;
    }
}
