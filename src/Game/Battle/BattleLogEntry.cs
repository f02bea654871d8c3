namespace Kelvarn.Battle;

using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>A battle that the player fought, or that came to his base.</summary>
public abstract class BattleLogEntry(FoughtBattle battle, BattleType type)
{
    public string BattleResult { get; } = battle.Result;

    public BattleType BattleType { get; } = type;

    /// <summary>"defense" for one that came to his base.</summary>
    public string EntryType { get; } = battle.Entry;

    /// <summary>The levels of the heroes that fought, by their keys.</summary>
    public IReadOnlyDictionary<string, int> Heroes { get; } = battle.Heroes ?? new Dictionary<string, int>();

    public IReadOnlyList<string> PlatoonsKeys { get; } = battle.Platoons ?? [];

    public int AttackerPower { get; } = battle.AttackerPower;

    public int DefenderPower { get; } = battle.DefenderPower;

    /// <summary>In milliseconds since 1970, by the service's clock.</summary>
    public long Timestamp { get; } = battle.Time ?? 0;

    public int X { get; } = battle.X;

    public int Y { get; } = battle.Y;
}

/// <summary>Against the computer.</summary>
public sealed class PveBattleLogEntry(FoughtBattle battle, BattleType type) : BattleLogEntry(battle, type)
{
    /// <summary>The mission or the kind of camp.</summary>
    public string TuningId { get; } = battle.Target;
}

/// <summary>Against another player.</summary>
public sealed class PvpBattleLogEntry(FoughtBattle battle) : BattleLogEntry(battle, BattleType.PlayerBase)
{
    public string EnemyGuild { get; } = battle.EnemyAlliance;

    public string EnemyGuildTag { get; } = battle.EnemyAllianceTag;

    public long EnemyKey { get; } = battle.EnemyKey;

    public int EnemyLevel { get; } = battle.EnemyLevel;

    public string EnemyName { get; } = battle.EnemyName;

    public string EnemyCommanderKey { get; } = battle.EnemyCommander;

    public IReadOnlyDictionary<string, int> Loot { get; } = battle.Loot ?? new Dictionary<string, int>();
}
