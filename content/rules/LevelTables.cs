namespace Kelvarn.Content.Rules;

/// <summary>Experience of the player and of heroes, and the levels of loyal customers.</summary>
static class LevelTables
{
    const int LastPlayerLevel = 60, LastHeroLevel = 50, LastVIPLevel = 12;

    public static object Experience()
    {
        var levels = BaseTables.Table(Enumerable.Range(1, LastPlayerLevel), level => $"Player_{level}", level => new Rows()
            .With("XP", Building.Round(100 * Math.Pow(level, 2.2)))
            .With("PVE_Missions_Scaling", level)
            .With("Mission_Reward_Scaling", 1 + level / 5));
        foreach (var (key, row) in BaseTables.Table(
            Enumerable.Range(1, LastHeroLevel),
            level => $"Hero_{level}",
            level => new Rows()
                .With("XP", Building.Round(60 * Math.Pow(level, 2.4)))
                .With("Cost", Building.Round(40 * Math.Pow(level, 2)))))
        {
            levels.Add(key, row);
        }
        return levels;
    }

    // The last level has no end.
    public static object VIPLevels() => BaseTables.Table(
        Enumerable.Range(0, LastVIPLevel + 1),
        level => $"VIP_{level}",
        level => new Rows()
            .With("VIP_Points", level == LastVIPLevel ? 0 : Building.Round(100 * Math.Pow(level + 1, 2.3)))
            .With("VIP_Time_Seconds", 86_400));

    public static object VIPBonuses() => BaseTables.Table(
        from level in Enumerable.Range(1, LastVIPLevel)
        from bonus in new[]
        {
            ("building_speed", 0.02f), ("oil_production", 0.03f), ("steel_production", 0.03f), ("silver_production", 0.03f),
        }
        select (Level: level, Type: bonus.Item1, Value: bonus.Item2 * level),
        each => $"VIP_{each.Level}_{each.Type}",
        each => new Rows()
            .With("VIP_Level", each.Level)
            .With("Bonus_Type", each.Type)
            .With("Bonus_Min_Value", Math.Round(each.Value, 3))
            .With("Bonus_Max_Value", Math.Round(each.Value, 3)));
}
