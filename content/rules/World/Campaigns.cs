namespace Kelvarn.Content.Rules;

using System.Numerics;

/// <summary>The three campaigns, and where on the island their missions wait.</summary>
static class Campaigns
{
    /// <param name="Master">Who stands behind all that happens in it.</param>
    /// <param name="Hero">Whose dog tags its end brings.</param>
    sealed record Campaign(int Number, string Name, int MinLevel, string Master, string Hero, (string Name, Vector2 Place)[] Missions)
    {
        public string Key => $"campaign_{Number}";
    }

    const int NearHome = 3;

    /// <summary>People live so many tiles around the middle, and see at least so many across.</summary>
    const int Inhabited = 120, Apart = 20;

    static readonly Campaign[] all =
    [
        new(1, "UNINVITED_GUESTS", 1, "Jackal", "Jackal",
        [
            ("SMOKE_AT_THE_GATE", new(-12, -53)), ("BREAD_VAN", new(-18, -54)), ("BURNT_TOAST", new(-9, -47)),
            ("BIG_WHEELS", new(-21, -45)), ("LATE_FIREWORKS", new(-22, -23)), ("MISSING_SIGNPOSTS", new(-27, -17)),
            ("FRESH_PAINT", new(-20, -12)), ("HALF_THE_ROAD", new(-25, -7)), ("NOBODY_HERE", new(-15, -3)), ("LOUD_EVENING", new(-19, 8)),
        ]),
        new(2, "IRON_ROAD", 13, "Crow", "Dune",
        [
            ("PAY_HERE", new(5, -55)), ("FORM_ELEVEN", new(4, -62)), ("COUNTED_SHEEP", new(1, -43)), ("NIGHT_TARIFF", new(8, -58)),
            ("FAR_BANK", new(18, -53)), ("LONG_BRIDGE", new(17, -57)), ("DESERT_BUS", new(28, -47)), ("COPPER_MINE", new(23, -14)),
            ("POSTAGE_DUE", new(18, 2)), ("CROWS_COUNTER", new(14, 21)),
        ]),
        new(3, "GENERALS_WORD", 21, "Halberd", "Halberd",
        [
            ("RIGHT_OF_WAY", new(4, 39)), ("POLITE_FIRE", new(-7, 39)), ("PAID_ON_TIME", new(-19, 31)), ("TOO_LOUD", new(-26, 46)),
            ("SOCKS", new(-25, 57)), ("OATHS_TUESDAY", new(-19, 66)), ("THE_LETTER", new(-11, 71)), ("UNDER_THE_ICE", new(-2, 73)),
            ("EVERYBODY_COMES", new(4, 78)), ("CLOSING_TIME", new(12, 73)),
        ]),
    ];

    static IEnumerable<(Campaign Of, int Place, int Number)> Every => all.SelectMany((campaign, before) =>
        campaign.Missions.Select((_, place) => (campaign, place, before * Battlefields.MissionsInCampaign + place + 1)));

    public static object Table() => BaseTables.Table(all, campaign => campaign.Key, campaign => new Rows()
        .With("Type", "Main")
        .With("Enabled", true)
        .With("Player_Min_Level", campaign.MinLevel)
        .With("Prerequisite", campaign.Number > 1 ? $"campaign_{campaign.Number - 1}" : "")
        .With("Localization_Key", $"CAMPAIGN_{campaign.Name}")
        .With("Type_Localization_Key", "CAMPAIGN_TYPE_MAIN")
        .With("Priority", campaign.Number)
        .With("Reward_Recipe", $"{campaign.Key}_reward")
        .With("Header_Template", campaign.Key)
        .With("Icon", $"Hero-{campaign.Master}"));

    public static object Missions() => BaseTables.Table(Every, each => Battlefields.CampaignMission(each.Number), each =>
    {
        var (campaign, place, number) = each;
        var (name, at) = campaign.Missions[place];
        var tile = TileOf(at);
        var enemies = MissionDefence.All[number - 1].Enemies;
        var isLast = place == campaign.Missions.Length - 1;
        var site = Camps.Site(enemies, isLast);
        var speaker = isLast ? Voices.Everybody : enemies;
        var mission = new Rows()
            .With("Level", number)
            .With("Priority", place + 1)
            .With("Activity_Points", 5 + number)
            .With("Layout", Battlefields.Mission(number))
            .With("Localization_Key", $"MISSION_{name}")
            .With("Description_Localization_Key", $"MISSION_{name}_DESCRIPTION")
            .With("Display_Text_Localization_Key", $"FACTION_{enemies.ToUpperInvariant()}")
            .With("Asset_Name", site)
            .With("Scene_Asset", Battlefields.FieldIn(Island.Climates[Island.Current[tile.X, tile.Y].FeatureZone], number))
            .With("Thumbnail_Sprite", $"map_{site}")
            .With("Destroyed_Asset_Name", $"{site}_ruin")
            .With("Victory_VO", Voices.Won(speaker))
            .With("Defeat_VO", Voices.Lost(speaker))
            .With("Type", isLast ? "last" : "regular")
            // One has to break through the long bridge three times.
            .With("Required_Win_Count", name == "LONG_BRIDGE" ? 3 : 1)
            .With("Mission_Reward", $"{Battlefields.CampaignMission(number)}_reward")
            .With("Battle_Reward", $"{Battlefields.CampaignMission(number)}_loot")
            .With("Prerequisite", place > 0 ? Battlefields.CampaignMission(number - 1) : "")
            .With("End_Battle_Scene", "LOD2Scene");
        Dialogues.Mark(mission, number, Battlefields.LeaderOf(number));
        return mission;
    });

    public static object MissionTypes() => BaseTables.Table(["regular", "last"], type => type, _ => new Rows()
        .With("HUD_Pin_Visible", true)
        .With("UI_Missions_Visible_Before_Unlock", true)
        .With("LOD2_Tile_Visible_Before_Unlock", true));

    /// <summary>
    /// The missions on each tile. Raiders begin at every gate: the first missions wait near each home, in land that is open from the
    /// start. All others have one place, and no two share it.
    /// </summary>
    public static object Places()
    {
        var places = new Rows();
        string[] first = [.. Enumerable.Range(1, NearHome).Select(Battlefields.CampaignMission)];
        for (var x = -Inhabited; x <= Inhabited; x += Apart)
        {
            for (var y = -Inhabited; y <= Inhabited; y += Apart)
                places.TryAdd(WorldTables.Name(Island.Current.FindFree(new(Island.Size / 2 + x, Island.Size / 2 + y))), first);
        }
        foreach (var (campaign, place, number) in Every.Skip(NearHome))
            places.Add(WorldTables.Name(TileOf(campaign.Missions[place].Place)), new[] { Battlefields.CampaignMission(number) });
        return places;
    }

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards => Every.SelectMany(each =>
    {
        // The first ones leave room in the stores of a base that has just begun.
        var goods = Building.Round(Math.Min(400 + Building.HourlyIncome(1 + each.Number * 0.8), 900 * Math.Pow(each.Number, 2.2)));
        var key = Battlefields.CampaignMission(each.Number);
        return new (string, (string, long)[])[]
        {
            (
                $"{key}_reward",
                [
                    ("oil", goods), ("steel", goods), Experience(each.Number),
                    .. TagsFor(each.Number), .. HeroParts.BroughtBy(each.Number),
                ]),
            ($"{key}_loot", [("silver", goods / 2)]),
        };
    }).Concat(all.Select(campaign => (
        $"{campaign.Key}_reward", ((string, long)[])[("gold", 100L * campaign.Number), (Heroes.BlueprintOf(campaign.Hero), 10)])));

    /// <summary>What a hero who fights in this mission needs for his next level: they learn fast at first.</summary>
    static (string, long) Experience(int mission)
    {
        var level = (int)Math.Min(1 + 1.4 * (mission - 1), 9 + 0.5 * mission);
        var needed = LevelTables.HeroExperience(level + 1) - LevelTables.HeroExperience(level);
        return needed < 1_000 ? ("hero_xp_small", needed / 100) : ("hero_xp_large", (needed + 500) / 1_000);
    }

    /// <summary>Whoever was met can be won over. Two missions bring a hero who helps with the next one.</summary>
    static IEnumerable<(string, long)> TagsFor(int mission) => mission switch
    {
        6 => [(Heroes.BlueprintOf("Mercy"), 10)],
        23 => [(Heroes.BlueprintOf("Needle"), 10)],
        _ => MissionDefence.All[mission - 1].Fighters
            .Select(fighter => Heroes.All.FirstOrDefault(hero => hero.Key == fighter.Type))
            .Where(hero => hero is { IsCollectible: true })
            .Select(hero => (hero!.Blueprint, 10L)),
    };

    static (int X, int Y) TileOf(Vector2 place) => Island.Current.FindFree(Island.TileOf(place));
}
