namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>How far players' trucks come in a time, what they carry, and what research does for them.</summary>
public static class TruckRules
{
    const string BonusType = "Convoy";

    /// <summary>Those of a player's bonuses that his trucks get, by the value they change.</summary>
    /// <param name="field">What they gather; nothing for those that gather nothing.</param>
    public static Dictionary<string, List<ResearchBonus>> GetBonuses(
        Tables tables, IReadOnlyDictionary<string, float> bonuses, ResourceTileDefinition? field = null) =>
        ResearchBonusDefinition.GetBonuses(
            tables, BonusType, bonuses, field?.Properties ?? new Dictionary<string, string> { ["ResourceType"] = "" });

    public static int CountTrucks(Tables tables, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(tables.Convoys.DefaultConvoys, "Convoy_Slot", bonuses);

    /// <summary>What a truck can carry away from there.</summary>
    public static int GetCapacity(
        Tables tables, ResourceTileDefinition field, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(GetCapacity(tables, field), "Convoy_Capacity", bonuses);

    static int GetCapacity(Tables tables, ResourceTileDefinition field) =>
        field.HoldsCrates ? tables.Convoys.CrateCapacity : tables.Convoys.SoftCurrencyCapacity;

    /// <summary>Milliseconds from one tile to another.</summary>
    public static float GetTravelTime(
        Tables tables, Coord from, Coord to, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(
            GetTravelTime(from, to, tables.GameConfig.Get<int>(GameConfigKey.gather_scaling_time)), "Convoy_Time", bonuses);

    /// <param name="scale">Milliseconds from a tile to the next.</param>
    public static float GetTravelTime(Coord from, Coord to, float scale)
    {
        var (x, y) = ((float)Math.Pow(to.X - (double)from.X, 2), (float)Math.Pow(to.Y - (double)from.Y, 2));
        return MathF.Sqrt(x + y) * scale;
    }

    /// <summary>Milliseconds that a truck loads at a field. A small one is soon empty.</summary>
    /// <param name="amount">What the field held before anybody came.</param>
    /// <param name="fullTime">The time for a full load.</param>
    public static float GetGatherTime(
        Tables tables, ResourceTileDefinition field, int amount, long fullTime, IReadOnlyDictionary<string, List<ResearchBonus>> bonuses)
    {
        var load = GetCapacity(tables, field);
        return ResearchBonusDefinition.ApplyBuff(
            (float)(amount <= load && load > 0 ? fullTime * amount / load : fullTime), "Convoy_Gather_Time", bonuses);
    }
}
