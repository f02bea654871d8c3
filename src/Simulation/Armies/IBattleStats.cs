namespace Kelvarn.Battle;

public enum BattleStatType
{
    Troop,
    Hero,
}

/// <summary>The numbers with which a unit fights, bonuses included.</summary>
public interface IBattleStats
{
    BattleStatType Type { get; }

    float Damage { get; }

    float AttackSpeed { get; }

    float HitPoints { get; }

    float TurnSpeed { get; }

    float Speed { get; }

    float CriticalChance { get; }

    float CriticalDamageModifier { get; }

    float CriticalDamage { get; }

    float Power { get; }

    /// <summary>The health it enters the battle with, 0 to 1.</summary>
    float HealthPercent { get; }
}
