namespace Kelvarn.Content.Rules;

/// <summary>Experience of the player and of heroes, and the levels of loyal customers.</summary>
static class LevelTables
{
    const int LastPlayerLevel = 60, LastHeroLevel = 50, LastVIPLevel = 12;

    /// <summary>How many times a player of a level gets what missions bring.</summary>
    public static int RewardScaling(int level) => 1 + level / 5;

    /// <summary>What a hero has learnt altogether when he leaves a level.</summary>
    public static long HeroExperience(int level) => Building.Round(60 * Math.Pow(level, 2.4));

    public static object Experience()
    {
        var levels = BaseTables.Table(Enumerable.Range(1, LastPlayerLevel), level => $"Player_{level}", level => new Rows()
            .With("XP", Building.Round(100 * Math.Pow(level, 2.67)))
            .With("PVE_Missions_Scaling", level)
            .With("Mission_Reward_Scaling", RewardScaling(level)));
        foreach (var (key, row) in BaseTables.Table(
            Enumerable.Range(1, LastHeroLevel),
            level => $"Hero_{level}",
            level => new Rows()
                .With("XP", HeroExperience(level))
                .With("Cost", Building.Round(40 * Math.Pow(level, 2)))))
        {
            levels.Add(key, row);
        }
        return levels;
    }

    /// <summary>What a VIP has, from which level on, how much of it at first and with each further level.</summary>
    static readonly (string Bonus, int From, double First, double More)[] vipBonuses =
    [
        ("oil_production", 1, 0.1, 0.05), ("steel_production", 1, 0.1, 0.05), ("silver_production", 1, 0.1, 0.05),
        ("building_speed", 1, 0.05, 0.02), ("free_time", 2, 60, 60), ("research_speed", 3, 0.05, 0.02),
        ("convoy_speed", 4, 0.05, 0.03), ("hero_repair", 5, 0.1, 0.03), ("troop_health", 7, 0.03, 0.02), ("troop_damage", 9, 0.03, 0.02),
    ];

    /// <summary>Everybody begins with the first. Whoever reaches the next is a VIP for a day.</summary>
    public static object VIPLevels() => BaseTables.Table(
        Enumerable.Range(1, LastVIPLevel),
        level => $"VIP_{level}",
        level => new Rows()
            .With("VIP_Points", Building.Round(100 * Math.Pow(level, 2.3)))
            .With("VIP_Time_Seconds", 86_400));

    public static object VIPBonuses() => BaseTables.Table(
        from level in Enumerable.Range(1, LastVIPLevel)
        from bonus in vipBonuses
        where level >= bonus.From
        select (Level: level, Type: bonus.Bonus, Value: Math.Round(bonus.First + bonus.More * (level - bonus.From), 3)),
        each => $"VIP_{each.Level}_{each.Type}",
        each => new Rows()
            .With("VIP_Level", each.Level)
            .With("Bonus_Type", each.Type)
            .With("Bonus_Min_Value", each.Value)
            .With("Bonus_Max_Value", each.Value));
}
