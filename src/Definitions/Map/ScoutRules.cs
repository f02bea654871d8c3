namespace Kelvarn.Definitions;

/// <summary>What research does for a player's scouts.</summary>
public static class ScoutRules
{
    const string BonusType = "FOG";
    const string Slots = "Scout_Slot";

    /// <summary>Those of a player's bonuses that scouts get, by the value they change.</summary>
    public static Dictionary<string, List<ResearchBonus>> GetBonuses(Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.GetBonuses(tables, BonusType, bonuses, new Dictionary<string, string>());

    /// <summary>How many scouts a player can have in the air at once.</summary>
    public static int CountPlanes(Tables tables, IReadOnlyDictionary<string, float> bonuses) => ResearchBonusDefinition.ApplyBuff(
        tables.GameConfig.Get(GameConfigKey.scout_planes, absent: 1), Slots, GetBonuses(tables, bonuses));

    /// <summary>How long a scout takes for one more region, in whole seconds.</summary>
    /// <param name="openRegions">How many lie open on the player's map.</param>
    /// <param name="busyScouts">How many others are on the way.</param>
    /// <param name="heroes">How many the player has: with few of them he waits less.</param>
    public static long GetMilliseconds(
        Tables tables, int openRegions, int busyScouts, int heroes, IReadOnlyDictionary<string, float> bonuses)
    {
        var seconds = tables.Fog.CalculateTimeToDiscoverFogRegion(openRegions, busyScouts, GetBonuses(tables, bonuses));
        var share = HeroRepairRules.GetRosterShare(
            heroes,
            tables.GameConfig.Get(GameConfigKey.hero_limit_for_scouting_time_bonus, absent: 0f),
            tables.GameConfig.Get(GameConfigKey.curve_scalar_for_scouting_time_bonus, absent: 0f));
        return (long)MathF.Ceiling(seconds * share) * 1000;
    }
}
