namespace Kelvarn.Tests;

using System.Text.Json;
using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Player;
using Tools.Telemetry;

public sealed class AnalyticsTests : HomeGame
{
    readonly string journalFile;
    readonly EventJournal journal;
    readonly AnalyticsSystem analytics;

    public AnalyticsTests()
    {
        journalFile = Path.Combine(Folder, "events.jsonl");
        Game.Set(journal = new EventJournal(journalFile, Clock));
        Stage.Instantiate(() => new TelemetrySystem());
        analytics = Stage.Instantiate(() => new AnalyticsSystem());
        Frames(1);
    }

    public override void Dispose()
    {
        journal.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_full_disk_costs_the_journal_and_not_the_end_of_the_game()
    {
        const string full = "/dev/full";
        Assert.SkipUnless(File.Exists(full), "only Linux has a disk that is always full");
        using var log = Log.Capture();
        var hopeless = new EventJournal(full, Clock);
        hopeless.Write(new GameEvent("clientDevice"));
        hopeless.Dispose();
        Assert.Equal(2, log.Lines.Count);
    }

    [Fact]
    public void What_the_player_does_stands_in_his_journal()
    {
        analytics.BuildingUpgraded("OilRefinery", 2, 10, 0, 30, 60);
        analytics.BattleConvoyReturn(5, true, 2500);

        var events = Events();
        Assert.Equal(["clientDevice", "buildingUpgrade", "instantReturn"], events.Select(line => Value(line, "event")));
        Assert.Equal("OilRefinery", Value(events[1], "building_name"));
        Assert.Equal("30", Value(events[1], "oil_cost"));
        Assert.Equal("2", Value(events[2], "instantReturnTimeCost"));
    }

    [Fact]
    public void A_crates_resources_are_told_by_their_colours_and_the_rest_as_rewards()
    {
        var inner = CrateRewards.Decode(new Crate
        {
            Name = "inner",
            Rewards = [new("oil", 50, "item"), new("minutes", 2, "item")],
        });
        var outer = CrateRewards.Decode(new Crate
        {
            Name = "outer",
            Rewards = [new("oil", 100, "item"), new("minutes", 1, "item")],
        });
        var crate = CrateRewards.UnifyCrates([outer, inner]);

        analytics.CampaignClaimed("spring", crate);
        analytics.InboxRewardClaim("Daily login", crate, "solo", activityPoints: 7, medals: -1);

        var events = Events();
        Assert.Equal("150", Value(events[1], "oil_earned"));
        Assert.Equal("3", Value(events[1], "reward_speedup_300"));
        Assert.Equal("7", Value(events[2], "Reward.ActivityPoints"));
        Assert.False(events[2].TryGetProperty("Reward.MedalsEarned", out _));
    }

    [Fact]
    public void What_a_depot_yields_is_told_apart_by_who_gets_it()
    {
        var crate = CrateRewards.Decode(new Crate
        {
            Name = "depot",
            Rewards = [new("ore", 5, "item"), new("oil", 7, "item"), new("unknown", 1, "item")],
        });
        analytics.WarDepotResourcesClaim("north", 3, 0, crate, new Dictionary<string, long> { ["ore"] = 100 });
        var attributes = analytics.StringifyAttributes().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(
            ["north", "3", "1", "ore:5;", "oil:7;", "ore:105;"],
            attributes.Select(line => line.Split("Value: ")[1].Trim()));
    }

    [Fact]
    public void A_long_journal_drops_its_older_half()
    {
        var happened = new GameEvent("long");
        happened.AddParam("text", new string('x', 500_000));
        for (var i = 0; i < 12; i++)
            journal.Write(happened);

        Assert.InRange(new FileInfo(journalFile).Length + new FileInfo(journalFile + ".old").Length, 1_000_000, 5_000_000);
    }

    static string? Value(JsonElement line, string key) => line.GetProperty(key).ToString();

    List<JsonElement> Events()
    {
        journal.Dispose();
        return [.. File.ReadLines(journalFile).Select(line => JsonDocument.Parse(line).RootElement)];
    }
}
