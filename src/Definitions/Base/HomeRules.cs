namespace Kelvarn.Definitions;

/// <summary>Rules of the home base that belong to no single building.</summary>
public static class HomeRules
{
    /// <summary>
    /// How many seconds a building or a research may have left for a player with these bonuses to finish it at once for nothing.
    /// </summary>
    public static int GetFreeCompletionSeconds(Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            tables.GameConfig.Get<int>(GameConfigKey.free_instant_complete_time) * 60,
            ResearchBonusDefinition.TargetFieldFreeTime,
            ResearchBonusDefinition.GetBonuses(tables, "Building", bonuses));

    /// <summary>How much of a resource buildings of this level let the player store.</summary>
    public static int GetStorage(this TuningBuildingLevel level, string resource) => resource switch
    {
        "oil" => level.OilCapacity,
        "steel" => level.SteelCapacity,
        "silver" => level.SilverCapacity,
        _ => 0,
    };
}
