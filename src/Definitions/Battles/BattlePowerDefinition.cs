namespace Kelvarn.Definitions;

/// <summary>The losses of an attacker who is at least so strong.</summary>
/// <param name="PowerThreshold">The attacker's power, measured by the defender's.</param>
/// <param name="TroopLosses">The share of the troops that are lost.</param>
public sealed record BattlePowerLevel(string PowerLevel, float PowerThreshold, float TroopLosses);

/// <summary>What a victory costs: the stronger the attacker, the less.</summary>
public sealed class BattlePowerDefinition : ITuningTable
{
    public IReadOnlyList<BattlePowerLevel> PowerLevels { get; private set; } = [];

    public void Load(TuningReader tuning, Tables tables) => PowerLevels =
    [
        .. tuning.ReadRows("battle_power_level")
            .Select(row => new BattlePowerLevel(row.Key, row.Float("Power_Threshold"), row.Float("Troop_Losses")))
            .OrderBy(level => level.PowerThreshold),
    ];

    /// <summary>The losses at a power between two levels lie between theirs.</summary>
    public float CalculateTroopLosses(float attackerPowerRate)
    {
        BattlePowerLevel? below = null;
        foreach (var level in PowerLevels)
        {
            if (level.PowerThreshold >= attackerPowerRate)
            {
                return below is null
                    ? level.TroopLosses
                    : float.Lerp(
                        below.TroopLosses,
                        level.TroopLosses,
                        (attackerPowerRate - below.PowerThreshold) / (level.PowerThreshold - below.PowerThreshold));
            }
            below = level;
        }
        return below?.TroopLosses ?? 0;
    }
}
