namespace Kelvarn.Content.Rules;

using System.Numerics;

/// <summary>
/// The war depots. Small ones full of plain goods lie where players begin; every zone beyond has a rare one of its own, which only
/// alliances can hold for long.
/// </summary>
static class Depots
{
    /// <param name="Goods">What it is known for.</param>
    /// <param name="Needs">The building that opens it to a player.</param>
    /// <param name="Minutes">How long a squad digs there.</param>
    /// <param name="Favours">The faction that is at home there.</param>
    sealed record Kind(string Goods, int Level, int Zone, string Needs, int Minutes, string Favours)
    {
        public string Key => $"{Goods}_depot_{Level}";

        /// <summary>
        /// What a squad digs out in a minute. It would take an hour's work of a base of that level; beginners are soon above the first.
        /// </summary>
        public IEnumerable<(string Field, int PerMinute)> Yield
        {
            get
            {
                var all = Building.HourlyIncome(Math.Max(Level, 4)) / Minutes;
                return Goods == "supply"
                    ? [("Oil", Part(3) + 10), ("Silver", Part(3) + 10), ("Steel", Part(3) + 10), ("Titanium", 1)]
                    : [("Oil", Part(4.5)), ("Silver", Part(4.5)), ("Steel", Part(4.5)), (char.ToUpperInvariant(Goods[0]) + Goods[1..], 1 + Level / 6)];

                int Part(double of) => (int)Math.Ceiling(all / of);
            }
        }
    }

    const int Lanes = 4, Slots = 3, Size = 2;

    /// <summary>So many tiles from the middle of the land newcomers find free ground.</summary>
    const int Settled = 84;

    /// <summary>So many squads can dig until nothing is left.</summary>
    const int Squads = 16;

    static readonly Kind[] all =
    [
        new("supply", 1, 1, "CommandCenter_3", 15, "NM"),
        new("titanium", 6, 1, "CommandCenter_6", 30, "DR"),
        new("chromium", 10, 2, "ExcavationCommand_1", 60, "NM"),
        new("cobalt", 12, 3, "ExcavationCommand_2", 60, "DR"),
        new("uranium", 18, 4, "ExcavationCommand_4", 90, "DR"),
        new("hydrogen", 24, 5, "ExcavationCommand_6", 90, "NM"),
        new("chromium", 28, 6, "ExcavationCommand_8", 120, "AL"),
    ];

    public static object Table() => BaseTables.Table(all, kind => kind.Key, kind => new Rows()
        .With("Localization_Key", $"WAR_DEPOT_{kind.Goods.ToUpperInvariant()}")
        .With("Level", kind.Level)
        .With("Scene_Asset", Battlefields.FieldIn(Zone.All[kind.Zone - 1].Climate, kind.Level))
        .With("Victory_VO", Voices.Won(Voices.Neighbour))
        .With("Defeat_VO", Voices.Lost(Voices.Neighbour))
        .With("Thumbnail_Asset", $"map_depot_{kind.Goods}")
        .With("Tile_Normal_Asset", $"depot_{kind.Goods}")
        .With("Tile_Depleted_Asset", "depot_empty")
        .With("Tile_Width", Size)
        .With("Tile_Height", Size)
        .With("Lane_Type", kind.Goods == "supply" ? "small" : "large")
        .With("Mining_Type", kind.Key)
        .With("Rules_Type", kind.Key));

    /// <summary>Small depots are attacked more often, by fewer.</summary>
    public static object LaneTypes() => BaseTables.Table([("small", 30), ("large", 60)], lanes => lanes.Item1, lanes => new Rows()
        .With("Lanes", Lanes)
        .With("Slots", Slots)
        .With("Reinforcement_Time_Minutes", lanes.Item2));

    public static object MiningTypes() => BaseTables.Table(all, kind => kind.Key, kind =>
    {
        var row = new Rows().With("Replenish_Time_Minutes", kind.Minutes * 2).With("Loot_Time_Minutes", kind.Minutes);
        foreach (var (field, rate) in kind.Yield)
            row.With(field, rate * kind.Minutes * Squads).With($"{field}_Per_Minute", rate).With($"{field}_Bonus_Display", 1f);
        return row;
    });

    public static object Rulesets() => BaseTables.Table(all, kind => kind.Key, kind => new Rows()
        .With("Hero_Min_Level", Math.Max(1, kind.Level / 2))
        .With("Building_Required", kind.Needs)
        .With($"Health_Hero_{kind.Favours}_Percent", 1.2f)
        .With($"Attack_Mercenary_{kind.Favours}_Percent", 1.2f)
        // Nobody is at home everywhere.
        .With($"Attack_Hero_{(kind.Favours == "AL" ? "DR" : "AL")}_Percent", 0.9f));

    public static object MemberBonuses() => BaseTables.Table([(2, 5f), (3, 10f), (4, 20f)], bonus => $"members_{bonus.Item1}", bonus => new Rows()
        .With("Members", bonus.Item1)
        .With("Mining_Bonus_Percent", bonus.Item2));

    /// <summary>How much more of its goods each kind of depot brings during an event.</summary>
    public static Rows Bonus(float factor)
    {
        var row = new Rows();
        foreach (var kind in all)
        {
            var goods = new Rows();
            foreach (var (field, _) in kind.Yield)
                goods.Add(field.ToLowerInvariant(), factor);
            row.Add(kind.Key, new Rows { ["resources_bonus_display"] = goods });
        }
        return row;
    }

    /// <summary>What the rules of a depot do to those who fight there.</summary>
    public static Rows Bonuses()
    {
        var bonuses = new Rows();
        foreach (var (faction, name) in new[] { ("arden_legion", "ArdentLegion"), ("new_militia", "NewMilitia"), ("dune_raider", "DuneRaiders") })
        {
            foreach (var (unit, type) in new[] { ("hero", "Hero"), ("mercenary", "Troop") })
            {
                foreach (var (what, icon) in new[] { ("Health", "study_vest"), ("Damage", "study_rifles") })
                {
                    foreach (var (way, formula) in new[] { ("buff", "percent_multiplier"), ("debuff", "reduction") })
                    {
                        bonuses.Add($"war_depot_{what.ToLowerInvariant()}_{unit}_{faction}_{way}", new Rows()
                            .With("Formula_Type", formula)
                            .With("Type", type)
                            .With("Target_Field", what)
                            .With("Identifier_Field", "Faction")
                            .With("Identifier_Value", name)
                            .With("Localization_Key", $"RESEARCH_FACTION_{what.ToUpperInvariant()}")
                            .With("Icon_Asset", icon));
                    }
                }
            }
        }
        return bonuses;
    }

    /// <summary>
    /// Small ones stand around the land that people have settled, so that each newcomer finds one near his place; four of each other
    /// kind lie in a ring through their zone.
    /// </summary>
    public static object Places()
    {
        var places = new Rows();
        var taken = ((Rows)Campaigns.Places()).Keys.Concat(((Rows)WorldTables.MonumentPlaces()).Keys)
            .Select(tile => Array.ConvertAll(tile.Split('_'), int.Parse)).Select(tile => new Vector2(tile[0], tile[1])).ToList();
        foreach (var kind in all)
        {
            foreach (var wish in kind.Goods == "supply" ? AroundSettlers : AroundMiddle(Zone.All[kind.Zone - 1]))
            {
                var place = FindPlace(wish, kind.Zone, taken);
                taken.Add(place);
                places.Add(WorldTables.Name(((int)place.X, (int)place.Y)), kind.Key);
            }
        }
        return places;
    }

    /// <summary>People settle in a square that grows; four on each side of it.</summary>
    static IEnumerable<Vector2> AroundSettlers =>
        from side in Enumerable.Range(0, 4)
        from step in Enumerable.Range(0, 4)
        let along = (step - 1.5f) * 42
        select new Vector2(Island.Size / 2f) + side switch
        {
            0 => new Vector2(along, -Settled),
            1 => new Vector2(Settled, along),
            2 => new Vector2(along, Settled),
            _ => new Vector2(-Settled, along),
        };

    static IEnumerable<Vector2> AroundMiddle(Zone zone) => Enumerable.Range(0, 4).Select(i => (i + 0.35f) * MathF.Tau / 4)
        .Select((angle, i) => Island.TileOf(zone.Middle) + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (58 + i % 2 * 20));

    /// <summary>The nearest free ground of the zone, with some room around it.</summary>
    static Vector2 FindPlace(Vector2 wish, int zone, IReadOnlyList<Vector2> taken)
    {
        for (var step = 0; ; step++)
        {
            var (sin, cos) = MathF.SinCos(step * 2.4f);
            var (x, y) = Island.Current.FindFree(wish + new Vector2(cos, sin) * MathF.Sqrt(step) * 2, Size);
            var place = new Vector2(x, y);
            if (Island.ZoneAt(x, y).Number == zone && taken.All(other => Vector2.Distance(other, place) > 2 * Size))
                return place;
        }
    }
}
