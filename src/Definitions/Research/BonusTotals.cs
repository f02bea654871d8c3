namespace Kelvarn.Definitions;

/// <summary>Adds up what a player has earned: sums by the kind of bonus.</summary>
public sealed class BonusTotals(Tables tables)
{
    readonly Dictionary<string, float> all = [];
    readonly Dictionary<string, float> alliance = [];

    public IReadOnlyDictionary<string, float> All => all;

    /// <summary>What the research of his alliance gives, whatever his standing in it.</summary>
    public IReadOnlyDictionary<string, float> Alliance => alliance;

    /// <param name="isUnderway">Being researched now, so the level before still counts.</param>
    /// <param name="allianceShare">For research of his alliance: how much of it reaches him.</param>
    public void AddResearch(string researchKey, bool isUnderway, float? allianceShare = null)
    {
        var research = tables.Research.Find(researchKey);
        if (isUnderway)
            research = research?.GetPreviousLevelDefinition(tables);
        if (research is null)
            return;
        Add(all, research.BonusType, research.BonusValue * (allianceShare ?? 1));
        if (allianceShare is not null)
            Add(alliance, research.BonusType, research.BonusValue);
    }

    public void AddVIPLevel(int level)
    {
        foreach (var bonus in tables.VIPBonuses.ByLevel.Find(level) ?? [])
            Add(all, bonus.BonusType, bonus.BonusMinValue);
    }

    /// <summary>Adds other sums to a copy of these.</summary>
    public static Dictionary<string, float> Combine(
        IReadOnlyDictionary<string, float> sums, IReadOnlyDictionary<string, float> more)
    {
        var combined = new Dictionary<string, float>(sums);
        foreach (var (type, value) in more)
            Add(combined, type, value);
        return combined;
    }

    static void Add(Dictionary<string, float> sums, string type, float value) =>
        sums[type] = sums.GetValueOrDefault(type) + value;
}
