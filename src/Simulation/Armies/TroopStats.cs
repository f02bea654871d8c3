namespace Kelvarn.Battle;

/// <summary>The numbers of one troop platoon at a level and tier.</summary>
public sealed record TroopStats : IBattleStats
{
    public string TroopName { get; init; } = "";

    public int TroopLevel { get; init; }

    public int TroopTier { get; init; }

    public string TroopKey => $"{TroopName}_{TroopLevel}_{TroopTier}";

    public int TroopDPS { get; init; }

    public int TroopPower { get; init; }

    /// <summary>Shots a second: the mean of the two bounds.</summary>
    public float TroopFireRate { get; init; }

    public float TroopFireRateMin { get; init; }

    public float TroopFireRateMax { get; init; }

    public float Damage { get; init; }

    public float AttackSpeed { get; init; }

    public float HitPoints { get; init; }

    public float Speed { get; init; }

    public float TurnSpeed { get; init; }

    public float CriticalChance { get; init; }

    public float CriticalDamageModifier { get; init; }

    public float CriticalDamage { get; init; }

    /// <summary>What its ammunition deals.</summary>
    public float BaseDamage { get; init; }

    public float DamageSpread { get; init; }

    public float BonusDamage { get; init; }

    /// <summary>What it enters the battle with.</summary>
    public float TroopHitPoints { get; init; }

    public float MaxTroopHitPoints { get; init; }

    public float TroopHealthPercent { get; init; }

    BattleStatType IBattleStats.Type => BattleStatType.Troop;

    float IBattleStats.Power => TroopPower;

    float IBattleStats.HealthPercent => TroopHealthPercent;
}
