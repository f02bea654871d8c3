namespace Kelvarn.Convoys;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>What a convoy has with it.</summary>
public interface IConvoyPayload;

/// <summary>A squad on its way home from a battle.</summary>
public sealed class BattleConvoyPayload(BattleCargo cargo) : IConvoyPayload
{
    public string BattleId { get; } = cargo.BattleId;
    public string BattleType { get; } = cargo.BattleType;

    /// <summary>As the player typed it: no markup.</summary>
    public string EnemyName { get; } = cargo.EnemyName;

    public string EnemyGuild { get; } = cargo.EnemyAlliance;
    public string EnemyCommanderKey { get; } = cargo.EnemyCommander;
    public int EnemyLevel { get; } = cargo.EnemyLevel;

    /// <summary>By their places in the battle.</summary>
    public IReadOnlyDictionary<string, BattleArenaSlot> HeroSlots { get; } = Squad.Read(cargo.Heroes);

    public IReadOnlyDictionary<string, BattleArenaSlot> PlatoonSlots { get; } = Squad.Read(cargo.Platoons);

    public CrateRewards BattleReward { get; init; } = CrateRewards.Decode(cargo.Reward);

    public IReadOnlyList<RecipeComponent> LootItems { get; } = Squad.Read(cargo.Loot);

    /// <summary>The hero whose tank is seen on the map.</summary>
    public string CommanderHero { get; } = Squad.FindCommander(cargo.Heroes);
}

/// <summary>A truck that gathers.</summary>
public sealed class ResourceGatherConvoyPayload(TruckCargo cargo) : IConvoyPayload
{
    public int Capacity { get; } = cargo.Capacity;

    /// <summary>The row of its field in the table of fields.</summary>
    public string TargetTileKey { get; } = cargo.Field;

    /// <summary>What it loads in a millisecond.</summary>
    public float Rate { get; } = cargo.Rate;
}

/// <summary>A squad on its way home from a war depot.</summary>
public sealed class WarDepotConvoyPayload(WarDepotCargo cargo) : IConvoyPayload
{
    /// <summary>Whether the player was told how it went.</summary>
    public bool HasSentMail { get; } = cargo.HasSentMail;

    public IReadOnlyDictionary<string, BattleArenaSlot> HeroSlots { get; } = Squad.Read(cargo.Heroes);

    public IReadOnlyDictionary<string, BattleArenaSlot> TroopSlots { get; } = Squad.Read(cargo.Troops);

    public IReadOnlyList<RecipeComponent> LootItems { get; } = [.. Squad.Read(cargo.Loot), .. Squad.Read(cargo.Gathered)];

    /// <inheritdoc cref="BattleConvoyPayload.CommanderHero"/>
    public string CommanderHero { get; } = Squad.FindCommander(cargo.Heroes);

    public string WarDepotTuningKey { get; } = cargo.TuningId;
    public string WarDepotSlot { get; } = cargo.Slot;
    public string WarDepotId { get; } = cargo.DepotId;
}

/// <summary>Reads who travels and what they bring.</summary>
static class Squad
{
    public static IReadOnlyDictionary<string, BattleArenaSlot> Read(IReadOnlyDictionary<string, SquadUnit>? units) =>
        (units ?? new Dictionary<string, SquadUnit>()).ToDictionary(unit => unit.Key, unit =>
            new BattleArenaSlot(unit.Key, unit.Value.Type, unit.Value.Level)
            {
                Count = unit.Value.Count,
                Health = unit.Value.Health,
                Tier = unit.Value.Tier,
                CollectionLevel = unit.Value.Collection?.Level ?? 0,
                Parts = unit.Value.Collection?.Parts,
            });

    public static IReadOnlyList<RecipeComponent> Read(IReadOnlyList<Reward>? items) =>
        [.. (items ?? []).Select(item => new RecipeComponent(item.Id, item.Type, item.Count))];

    /// <summary>The first of the heroes, or the one that everybody begins with.</summary>
    public static string FindCommander(IReadOnlyDictionary<string, SquadUnit>? heroes) =>
        heroes?.Values.FirstOrDefault() is { Type.Length: > 0 } first ? first.Type : PlayerSystem.Instance.PlayerHeroes.DefaultCommanderHero;
}
