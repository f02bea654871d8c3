namespace Kelvarn.Service.Base;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>What several scripts of the home base do.</summary>
static class Homes
{
    public static IReadOnlyDictionary<string, int> Levels(this HomeBase home) =>
        home.Buildings.Values
            .GroupBy(building => building.Type)
            .ToDictionary(type => type.Key, type => type.Max(one => one.Level));

    public static int CommandCenterLevel(this HomeBase home) => home.Levels().GetValueOrDefault("CommandCenter");

    /// <summary>Alliances name what they help with by a number, so buildings are numbered.</summary>
    public static string NewId(this HomeBase home) =>
        (home.Buildings.Keys.Select(id => LevelKey.Number(id)).DefaultIfEmpty().Max() + 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>Gives a building its next level, and the player what that brings.</summary>
    public static void Raise(this Turn turn, string instanceId)
    {
        var (player, tables, now) = turn;
        var home = player.Get<HomeBase>();
        var before = home.Buildings[instanceId];
        var after = before with { Level = before.Level + 1 };
        var tuning = tables.Lod1.GetTuningBuildingLevel(after.Type, after.Level)!;
        var generators = new Dictionary<string, Generator>(home.Generators);
        if (tuning.IsResourceGenerator)
            generators[instanceId] = turn.Settle(home, before) ?? new Generator(0, now);
        player.Set(home with
        {
            Buildings = home.Buildings.With(instanceId, after),
            Upgrades = home.Upgrades.Where(upgrade => upgrade.Key != instanceId).ToDictionary(),
            Generators = generators,
        });
        Help.End(player, "construction", instanceId);
        player.Grow(tables, "building", tuning.UpgradePowerValue, tuning.UpgradeVictoryPoints);
        player.Count(Deeds.BuildingsRaised);
        turn.MakeRoom();
    }

    /// <summary>
    /// What a building has produced by now, and from when on more counts; nothing for one that produces nothing.
    /// </summary>
    public static Generator? Settle(this Turn turn, HomeBase home, Building building) =>
        home.Generators.TryGetValue(building.InstanceId, out var generator)
        && turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level) is { } tuning
        && tuning.TryGetGenerationInfo(turn.Tables, turn.GetBonuses(), out var info)
            ? new Generator(
                info.AmountAt(turn.Now, generator.Timestamp, generator.Generated),
                info.CountedUntil(turn.Now, generator.Timestamp, generator.Generated))
            : null;

    /// <summary>Lets the player store as much as his buildings hold.</summary>
    public static void MakeRoom(this Turn turn)
    {
        var levels = turn.Player.Get<HomeBase>().Buildings.Values
            .Select(building => turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level))
            .OfType<TuningBuildingLevel>()
            .ToList();
        foreach (var resource in Protected.Goods)
            turn.Player.Inventory.SetExtraRoom(resource, levels.Sum(level => (long)level.GetStorage(resource)));
    }
}
