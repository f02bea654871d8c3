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
        tables.GameConfig.Get<int>(GameConfigKey.scout_planes), Slots, GetBonuses(tables, bonuses));
}
