namespace Kelvarn.Definitions;

/// <summary>How experience makes heroes rise, and what that costs.</summary>
public static class HeroTraining
{
    /// <summary>The level of a hero with so much experience.</summary>
    public static int GetLevel(Tables tables, long experience) =>
        tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(
            ExperienceLevelDefinition.Hero, experience, GetHighestLevel(tables))?.Level
        ?? Math.Max(GetHighestLevel(tables), 1);

    /// <summary>The level that no hero rises above; 0 without a table.</summary>
    public static int GetHighestLevel(Tables tables) =>
        tables.ExperienceLevels.Highest.Find(ExperienceLevelDefinition.Hero)?.Level ?? 0;

    /// <summary>A hero rises as high as the player himself, and no higher than heroes can.</summary>
    public static int GetMaxLevel(Tables tables, int playerLevel) => Math.Min(playerLevel, GetHighestLevel(tables));

    /// <summary>The level that a hero would reach with more experience.</summary>
    public static int GetMaxPossibleLevel(Tables tables, int level, long experience, long extra, int maxLevel)
    {
        var total = experience + extra;
        while (level < maxLevel && EndOf(tables, level) is > 0 and var end && end <= total && EndOf(tables, level + 1) > 0)
            level++;
        return level;
    }

    /// <summary>The experience that a hero has after training. What would lift it above the highest level is lost.</summary>
    public static int GetExperienceAfter(Tables tables, int experience, long extra, int maxLevel)
    {
        var end = EndOf(tables, maxLevel);
        return (int)Math.Max(experience, Math.Min(experience + extra, end > 0 ? end - 1 : int.MaxValue));
    }

    /// <summary>
    /// What it costs to turn experience into levels: of each level's price the share that the hero goes through.
    /// </summary>
    /// <param name="reachedLevel">The level that the hero has afterwards.</param>
    public static long GetCost(
        Tables tables, IReadOnlyDictionary<string, float> bonuses, int level, long experience, long extra, int reachedLevel)
    {
        var price = 0d;
        for (; level <= reachedLevel; level++)
        {
            var (begin, end) = (EndOf(tables, level - 1), EndOf(tables, level));
            var used = Math.Min(end - experience, extra);
            if (end <= begin || used <= 0)
                continue;
            price += (double)used / (end - begin) * (tables.ExperienceLevels.Find(Key(level))?.CostValue ?? 0);
            (experience, extra) = (experience + used, extra - used);
        }
        return ResearchBonusDefinition.ApplyBuff(
            (long)Math.Round(price), "Experience_Cost", ResearchBonusDefinition.GetBonuses(tables, "Experience", bonuses));
    }

    /// <summary>The experience at which heroes leave a level; 0 for a level that there isn't.</summary>
    static long EndOf(Tables tables, int level) => tables.ExperienceLevels.Find(Key(level))?.XP ?? 0;

    static string Key(int level) => $"{ExperienceLevelDefinition.Hero}{level}";
}
