namespace Kelvarn.Battle;

using Kelvarn.Definitions;

/// <summary>The bonuses of research and battles that count for one kind of unit.</summary>
readonly struct BattleBonuses(Dictionary<string, List<ResearchBonus>> bonuses)
{
    /// <param name="unitKind">"Troop" or "Hero".</param>
    /// <param name="bonusData">All bonuses of the unit's owner.</param>
    public static BattleBonuses Find(
        Tables tables,
        string unitKind,
        IReadOnlyDictionary<string, string> properties,
        IReadOnlyDictionary<string, float> bonusData)
    {
        var bonuses = ResearchBonusDefinition.GetBonuses(tables, unitKind, bonusData, properties);
        ResearchBonusDefinition.CombineBonuses(
            bonuses, ResearchBonusDefinition.GetBonuses(tables, "Battle", bonusData, properties));
        return new BattleBonuses(bonuses);
    }

    public float Apply(float value, string stat) => ResearchBonusDefinition.ApplyBuff(value, stat, bonuses);
}

/// <summary>How strong a unit is, in the one number that players see.</summary>
static class BattlePower
{
    public static int Of(GameConfigDefinition config, float damagePerSecond, float hitPoints, float factor = 1) => Round(
        factor * (config.Get<float>(GameConfigKey.dps_scalar) * damagePerSecond
            + config.Get<float>(GameConfigKey.health_scalar) * hitPoints));

    /// <summary>To the nearest number, halves to the even one.</summary>
    public static int Round(float value) => (int)Math.Round((double)value);

    /// <summary>What a unit deals on average, critical hits included.</summary>
    public static int DamagePerSecond(IBattleStats stats, float shotsPerSecond) =>
        Round(stats.Damage * shotsPerSecond + shotsPerSecond * (stats.CriticalChance * stats.CriticalDamage));
}
