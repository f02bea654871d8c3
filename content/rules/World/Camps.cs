namespace Kelvarn.Content.Rules;

/// <summary>The camps on the map that the computer holds, one kind for each level.</summary>
static class Camps
{
    const int LastLevel = 30, FindLevels = 10;

    static readonly (string Faction, string Climate)[] owners =
        [("DuneRaiders", "grasslands"), ("IronOrder", "desert"), ("ArdentLegion", "arctic")];

    static string Key(int level) => $"PVEGeneric_{level}";

    static string Layout(int level) => $"camp_{level}";

    static string Loot(int level) => $"camp_loot_{level}";

    static string First(int level) => $"camp_first_{level}";

    /// <summary>
    /// Raiders live where players begin, between farms that the militia defends against everybody; the Iron Order holds the desert, and the
    /// north belongs to the Legion.
    /// </summary>
    static (string Faction, string Climate) Owner(int level) => level is 4 or 7 or 10 ? ("NewMilitia", "grasslands") : owners[Math.Min((level - 1) / 11, 2)];

    /// <summary>What stands on the map where a faction lives. Its models, pictures and the voices after a battle are named alike.</summary>
    public static string Site(string faction, bool isFortress = false) => $"{(isFortress ? "fortress" : "camp")}_{faction.ToLowerInvariant()}";

    public static object Table() => BaseTables.Table(Enumerable.Range(1, LastLevel), Key, level => new Rows()
        .With("Level", level)
        .With("Layout", Layout(level))
        .With("Localization_Key", $"CAMP_{Owner(level).Faction.ToUpperInvariant()}")
        .With("Asset_Name", Site(Owner(level).Faction))
        .With("Scene_Asset", Battlefields.FieldIn(Owner(level).Climate, level))
        .With("Destroyed_Asset_Name", $"{Site(Owner(level).Faction)}_ruin")
        .With("Loot_Reward", Loot(level))
        .With("First_Reward_Bundle", First(level))
        .With("Reward_Bundle", Finds((level - 1) / FindLevels))
        .With("Max_Attack", 1)
        .With("Thumbnail_Sprite", $"map_{Site(Owner(level).Faction)}")
        .With("Victory_VO", Voices.Won(Owner(level).Faction))
        .With("Defeat_VO", Voices.Lost(Owner(level).Faction))
        .With("Faction", Owner(level).Faction)
        .With("Activity_Points", 2 + level / 3));

    /// <summary>Who may stand in the places of a camp: the service chooses, so that no two camps fight alike.</summary>
    public static object Layouts() => BaseTables.Table(Enumerable.Range(1, LastLevel), Layout, level => new Rows
    {
        ["arena"] = Battlefields.ArenaOf(level),
        ["battle_slot_capacity"] = 1,
        ["defense_buildings"] = Battlefields.Guards(level),
        ["defense_slots"] = Battlefields.Choices(level, Owner(level).Faction),
    });

    /// <summary>The weakest camp in which parts of heroes can be of this rarity.</summary>
    public static string FirstWithParts(int rarity) => Key(1 + Math.Max(rarity - 2, 0) * FindLevels);

    static string Finds(int step) => $"camp_find_{step + 1}";

    /// <summary>
    /// What a camp holds: most of it is one good, and the camps of the next levels are full of the others. So whoever lacks a good
    /// knows whom to attack.
    /// </summary>
    static (string, long)[] Goods(int level)
    {
        // A base of its level works two hours for that: a battle is worth more than waiting.
        var all = 3.3 * Math.Min(150 + Building.HourlyIncome(level) * 0.66, 400 * Math.Pow(level, 2.2));
        string[] goods = ["oil", "steel", "silver"];
        return Array.ConvertAll(goods, good => (good, Building.Round(all * (good == goods[level % 3] ? 0.7 : 0.15))));
    }

    /// <summary>All that can be won in camps.</summary>
    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        .. finds.Index().Select(find => (
            Finds(find.Index), ((string, long)[])[.. find.Item, .. HeroParts.FoundUpTo(Math.Min(find.Index + 2, 3))])),
        // Whoever tries the next level is rewarded for it, once.
        .. Enumerable.Range(1, LastLevel).Select(level => (First(level), ((string, long)[])
            [("gold", level % 5 == 0 ? 20 : 5)])),
        .. Enumerable.Range(1, LastLevel).Select(level => (Loot(level), ((string, long)[])[.. Goods(level), ("hero_xp_small", 1 + level / 6)])),
    ];

    /// <summary>In each camp lies one of these besides, the better the stronger it is, or a part of heroes.</summary>
    static readonly (string, long)[][] finds =
    [
        [("speedup_5m", 1), ("scrap", 8), ("hero_xp_small", 2), ("hero_xp_small", 3)],
        [("speedup_5m", 2), ("scrap", 15), ("hero_xp_small", 6), ("shield_8h", 1)],
        [("speedup_5m", 2), ("scrap", 40), ("gold", 5), ("hero_xp_large", 1)],
    ];
}
