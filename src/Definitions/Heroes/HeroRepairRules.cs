namespace Kelvarn.Definitions;

/// <summary>What it takes to repair a hero. Single precision and the order of the steps are part of the rules.</summary>
public static class HeroRepairRules
{
    /// <summary>The resources for a hero of this level and health. Heroes of some factions cost nothing.</summary>
    /// <param name="bonuses">What the player's research brings; nothing for everybody's price.</param>
    /// <param name="buffs">What helps him for a time.</param>
    public static List<InventoryItem> GetCost(
        Tables tables,
        HeroDefinition hero,
        int level,
        float health,
        IReadOnlyDictionary<string, float> bonuses,
        IReadOnlyDictionary<string, int> buffs)
    {
        if (FindRecipe(hero.Faction) is not { } key || tables.Recipes.Get(key) is not { } recipe)
            return [];
        var factor = (1 - health) * (tables.GameConfig.Get<float>(GameConfigKey.hero_level_repair_cost_multiplier) * level);
        var cost = recipe.Input
            .Select(input => new InventoryItem(input.Id, (long)MathF.Round(factor * input.Count), 0))
            .ToList();
        foreach (var item in cost.Where(item => item.Count > 0))
        {
            item.Count = (long)MathF.Round(BuffRules.Apply(
                tables, buffs, "gameconfig", "repair_travel_damage_rate", hero.Key, item.Count, isAlly: true));
        }
        return ResearchBonusDefinition.ApplyBuff(
            cost, "repair_cost", ResearchBonusDefinition.GetBonuses(tables, "Hero", bonuses, hero.Properties));
    }

    /// <summary>The seconds that a repair takes everybody with so many heroes: the fewer they are, the less they wait.</summary>
    /// <param name="missingHitPoints">What the hero lacks.</param>
    /// <param name="healthPerSecond">What the building repairs; nothing gets repaired where that is 0.</param>
    public static long GetSeconds(Tables tables, int heroes, float health, float missingHitPoints, int healthPerSecond)
    {
        if (healthPerSecond <= 0 || HeroDamageStateDefinition.GetByPercent(tables, health) is not { } state)
            return 0;
        return (long)MathF.Round(GetRosterShare(tables, heroes) * (state.RepairTimeMultiplier * (missingHitPoints / healthPerSecond)));
    }

    /// <summary>
    /// The health that a building gives back each second to heroes of a player who has so many. Whoever is badly damaged takes longer, by
    /// <see cref="HeroDamageStateDefinition.RepairTimeMultiplier"/>.
    /// </summary>
    public static float GetRate(Tables tables, int heroes, int healthPerSecond, IReadOnlyDictionary<string, float> bonuses) =>
        healthPerSecond / ResearchBonusDefinition.ApplyBuff(
            GetRosterShare(tables, Math.Max(heroes, 1)), "repair_speed", ResearchBonusDefinition.GetBonuses(tables, "Hero", bonuses));

    /// <summary>The milliseconds that those seconds take a player with these bonuses.</summary>
    public static long GetMilliseconds(
        Tables tables, HeroDefinition hero, long seconds, IReadOnlyDictionary<string, float> bonuses) =>
        (long)ResearchBonusDefinition.ApplyBuff(
            seconds * 1000f, "repair_speed", ResearchBonusDefinition.GetBonuses(tables, "Hero", bonuses, hero.Properties));

    /// <summary>The share of a time that somebody with few heroes has to wait, from 0 to 1.</summary>
    /// <param name="limit">From how many heroes on it is all of it.</param>
    public static float GetRosterShare(int heroes, float limit, float curve) =>
        limit <= 0 ? 1 : (float)Math.Min(1, Math.Pow(heroes / (double)limit, curve));

    static float GetRosterShare(Tables tables, int heroes) => GetRosterShare(
        heroes,
        tables.GameConfig.Get<float>(GameConfigKey.hero_limit_for_repair_time_bonus),
        tables.GameConfig.Get<float>(GameConfigKey.curve_scalar_for_repair_time_bonus));

    static string? FindRecipe(string faction) => faction switch
    {
        "DuneRaiders" => "hero_dr_base_repair_cost",
        "NewMilitia" => "hero_nm_base_repair_cost",
        "ArdentLegion" => "hero_al_base_repair_cost",
        _ => null,
    };
}
