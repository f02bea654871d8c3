namespace Kelvarn.Content.Rules;

/// <summary>
/// Parts of heroes. Each faction has six kinds in five rarities; the six of one rarity make a set, which fits all
/// heroes of the faction.
/// </summary>
static class HeroParts
{
    static readonly string[] rarities = ["Common", "Uncommon", "Rare", "Epic", "Legendary"];

    /// <param name="Brings">What the first rarity adds, by fields.</param>
    sealed record Kind(string Name, params (string Field, float Value)[] Brings);

    /// <summary>Better ones are only made of others.</summary>
    const int BestFound = 3;

    static readonly Lazy<HashSet<string>> keys = new(() => [.. Every.Select(part => Key(part.Of.Code, part.Kind, part.Rarity))]);

    static readonly Kind[] kinds =
    [
        new("barrel", ("Damage", 2)),
        new("plating", ("Hit_Points", 120)),
        new("engine", ("Speed", 0.06f), ("Turn_Speed", 4)),
        new("sight", ("Critical_Chance", 0.01f)),
        new("loader", ("Attack_Speed", 15)),
        new("charge", ("Critical_Damage", 0.06f)),
    ];

    static readonly (string Faction, string Code)[] factions =
        [("NewMilitia", "nm"), ("DuneRaiders", "dr"), ("ArdentLegion", "al")];

    static IEnumerable<((string Faction, string Code) Of, Kind Kind, int Rarity)> Every =>
        from faction in factions
        from rarity in Enumerable.Range(1, rarities.Length)
        from kind in kinds
        select (faction, kind, rarity);

    public static object Table() => BaseTables.Table(Every, part => Key(part.Of.Code, part.Kind, part.Rarity), part =>
    {
        var (of, kind, rarity) = part;
        var row = new Rows
        {
            ["Locations"] = rarity > BestFound ? [] : new[]
            {
                new Rows().With("Location_Type", "PVE").With("Location", Camps.FirstWithParts(rarity)),
                new Rows().With("Location_Type", "Campaign").With("Location", Battlefields.CampaignMission(MissionFor(kind, rarity))),
            },
        };
        foreach (var (field, value) in kind.Brings)
            row.Add(field, MathF.Round(value * (field is "Hit_Points" or "Damage" ? MathF.Pow(2, rarity - 1) : rarity), 2));
        return row
            .With("Hero_Level_Required", 1 + (rarity - 1) * 8)
            .With("Localization_key", $"PART_{kind.Name.ToUpperInvariant()}")
            .With("Recipe", rarity > 1 ? Recipe(of.Code, kind, rarity) : "")
            .With("Asset_Name", $"part_{kind.Name}")
            .With("Faction", of.Faction)
            .With("Rarity", rarities[rarity - 1]);
    });

    /// <summary>What lies in camps where parts are at best of this rarity, the common ones first.</summary>
    public static IEnumerable<(string Part, long Count)> FoundUpTo(int rarity) =>
        Every.Where(part => part.Rarity <= rarity).OrderBy(part => part.Rarity).Select(part => (Key(part.Of.Code, part.Kind, part.Rarity), 1L));

    /// <summary>One for the heroes of each faction, from missions that bring any.</summary>
    public static IEnumerable<(string Part, long Count)> BroughtBy(int mission) =>
        Every.Where(part => part.Rarity <= BestFound && MissionFor(part.Kind, part.Rarity) == mission)
            .Select(part => (Key(part.Of.Code, part.Kind, part.Rarity), 1L));

    public static bool Contains(string item) => keys.Value.Contains(item);

    /// <summary>Three of one rarity make one of the next, with the more scrap the rarer it is.</summary>
    public static IEnumerable<(string Key, string From, string To, long Scrap)> Crafts =>
        from part in Every
        where part.Rarity > 1
        let made = Key(part.Of.Code, part.Kind, part.Rarity)
        select (Recipe(part.Of.Code, part.Kind, part.Rarity), Key(part.Of.Code, part.Kind, part.Rarity - 1), made, part.Rarity * part.Rarity * 4L);

    /// <summary>A level for each rarity. The computer's heroes may have none, which is level 0.</summary>
    public static object Collections() => BaseTables.Table(
        from faction in Heroes.All.Select(hero => hero.Faction).Distinct()
        from level in Enumerable.Range(0, rarities.Length + 1)
        select (Faction: faction, Level: level),
        each => $"{each.Faction}_{each.Level}",
        each =>
        {
            var row = Heroes.Factors(1 + 0.08f * Math.Max(0, each.Level - 1))
                .With("Collection_Rarity", each.Level switch { < 3 => "bronze", < 5 => "silver", _ => "gold" })
                .With("Localization_key", "HERO_COLLECTION");
            if (each.Level > 0 && Array.Find(factions, faction => faction.Faction == each.Faction).Code is { } code)
            {
                foreach (var (place, kind) in kinds.Index())
                    row.Add($"Part_{place + 1}", Key(code, kind, each.Level));
            }
            return row;
        });

    /// <summary>The better a part, the later the mission that brings it.</summary>
    static int MissionFor(Kind kind, int rarity) =>
        Math.Min(Array.IndexOf(kinds, kind) + 1 + (rarity - 1) * 12, MissionDefence.All.Count);

    static string Key(string faction, Kind kind, int rarity) => $"{kind.Name}_{faction}_{rarity}";

    static string Recipe(string faction, Kind kind, int rarity) => $"craft_{Key(faction, kind, rarity)}";
}
