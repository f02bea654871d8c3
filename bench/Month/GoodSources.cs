namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using Kelvarn.Store;

/// <summary>How often players can have something.</summary>
enum Often
{
    /// <summary>Once in a player's life.</summary>
    Once,

    /// <summary>For ever again, by playing.</summary>
    Again,

    /// <summary>Whenever he pays for it.</summary>
    Paid,
}

/// <param name="Count">On average, each time.</param>
record GoodSource(string Good, double Count, string Where, Often Often);

/// <summary>
/// Where every good comes from, by the tables. What the service hands out without a table is written down here too, where a good would
/// otherwise seem to come from nowhere.
/// </summary>
sealed class GoodSources(Tables tables)
{
    readonly List<GoodSource> all = [];

    public static IReadOnlyList<GoodSource> List(Tables tables)
    {
        var sources = new GoodSources(tables);
        sources.AddBeginnings();
        sources.AddMap();
        sources.AddDays();
        sources.AddShops();
        return sources.all;
    }

    /// <summary>Tells of each good from where it comes.</summary>
    public static void Show(Tables tables)
    {
        var sources = List(tables).ToLookup(source => source.Good);
        var goods = tables.InventoryItems.Keys.Concat(tables.HeroParts.Keys).Concat(sources.Select(source => source.Key)).Distinct();
        foreach (var good in goods)
        {
            var ways = sources[good].GroupBy(source => (source.Where, source.Often))
                .Select(way => $"{way.Key.Where} ({way.Key.Often.ToString().ToLowerInvariant()}) {way.Sum(source => source.Count):0.##}");
            Console.WriteLine($"{good,-32}{(sources.Contains(good) ? string.Join("; ", ways) : "FROM NOWHERE")}");
        }
    }

    /// <summary>How many heroes can be called by whoever pays nothing, and how many there are.</summary>
    public static (int Can, int All) CountHeroes(Tables tables)
    {
        var tags = List(tables).Where(source => source.Often != Often.Paid).ToLookup(source => source.Good);
        var heroes = tables.Heroes.Collectible.Values.Where(hero => !hero.DefenseOnly).DistinctBy(hero => hero.Key).ToList();
        return (heroes.Count(hero => tags.Contains(hero.Key) || tags[hero.BlueprintId].Any(source => source.Often == Often.Again)
            || tags[hero.BlueprintId].Sum(source => source.Count) >= HeroPromotion.GetBlueprintsNeeded(tables, hero, 0)), heroes.Count);
    }

    void AddBeginnings()
    {
        foreach (var (good, key) in new[]
        {
            ("oil", GameConfigKey.starting_oil), ("steel", GameConfigKey.starting_steel),
            ("silver", GameConfigKey.starting_silver), ("gold", GameConfigKey.starting_gold),
        })
            all.Add(new(good, tables.GameConfig.Get(key, absent: 0), "start", Often.Once));
        foreach (var hero in tables.Heroes.Values.Where(hero => hero.Default))
        {
            all.Add(hero.Key == tables.GameConfig.Get(GameConfigKey.default_commander_hero, absent: "")
                ? new(hero.Key, 1, "start", Often.Once)
                : new(hero.BlueprintId, HeroPromotion.GetBlueprintsNeeded(tables, hero, 0), "start", Often.Once));
        }
        foreach (var mail in tables.TutorialMails.Values)
            all.Add(new(mail.Gift, mail.GiftCount, "advisers' letters", Often.Once));
        foreach (var objective in tables.Objectives.Values)
            Add(objective.Reward, "objectives", Often.Once);
        foreach (var zone in tables.ObjectiveCategories.Values.Where(category => category.RecipeReward.Length > 0))
            Add(zone.RecipeReward, "zones mastered", Often.Once);
    }

    void AddMap()
    {
        foreach (var mission in tables.CampaignMissions.Values)
        {
            Add(mission.MissionReward, "missions", Often.Once);
            Add(mission.BattleReward, "missions", Often.Once, Math.Max(mission.RequiredWinCount, 1));
        }
        foreach (var campaign in tables.Campaigns.Values)
            Add(campaign.RewardRecipe, "campaigns", Often.Once);
        foreach (var camp in tables.PveGeneric.Values)
        {
            Add(camp.LootReward, "camps", Often.Again, 1.0 / tables.PveGeneric.Count);
            // One of what lies in the crate.
            var finds = tables.GetContents(camp.RewardBundle);
            all.AddRange(finds.Select(find => new GoodSource(find.Id, (double)find.Count / finds.Count / tables.PveGeneric.Count, "camps", Often.Again)));
        }
        foreach (var crate in new[] { "spoils_small", "spoils_medium", "spoils_large" })
            Add(crate, "raids", Often.Again);
        foreach (var mining in tables.WarDepots.MiningTypeDefinitions.Values)
        {
            foreach (var (good, rate) in mining.ResourcesPerMinute.Where(rate => rate.Value > 0))
                all.Add(new(good, rate * mining.LootTimeMinutes, "war depots", Often.Again));
        }
        foreach (var field in tables.ResourceTiles.Values)
            all.Add(new(field.Type, field.Amount, "fields", Often.Again));
        Add("alliance_gift", "alliance gifts", Often.Again);
        all.Add(new("guild_currency", tables.Guild.TuningGuildHelp!.HonorReward, "helping allies", Often.Again));
    }

    void AddDays()
    {
        foreach (var mission in tables.Missions.Values)
            Add(mission.Reward, "daily missions", Often.Again);
        foreach (var day in tables.MissionSets.All)
            Add(day.CompletionReward, "whole daily sets", Often.Again);
        foreach (var (week, often) in new[] { ("first_week", Often.Once), ("every_week", Often.Again) })
        {
            foreach (var reward in tables.DailyLogins.Find(week)!.Rewards)
                Add(reward.RecipeId, "days in a row", often, reward.StreakMultiplier);
        }
        foreach (var milestone in tables.EventMilestones.Values)
            Add(milestone.ActivityReward, "events", Often.Again);
        foreach (var tier in tables.LeaderboardsTiers.Values.SelectMany(tiers => tiers.Tiers))
            Add(tier.Reward, "ranks", Often.Again);
    }

    void AddShops()
    {
        foreach (var bundle in tables.StoreBundles.Values)
            AddItems(bundle.Items, $"store for {bundle.Cost.Type}");
        foreach (var pack in tables.StorePacks.Values)
            AddItems(pack.AllItems, "offers");
        foreach (var item in tables.InventoryItems.Values.Where(item => tables.Recipes.Find(item.Cost) is { Input.Count: > 0 }))
            all.Add(new(item.ItemKey, 1, "bought where it lacks", Often.Paid));
        foreach (var (key, recipe) in tables.Recipes.Where(recipe => recipe.Value is { Input.Count: > 0, Output.Count: > 0 }))
            all.AddRange(recipe.Output.Select(part => new GoodSource(part.Id, part.Count, "crafting", Often.Paid)));

        void AddItems(IEnumerable<StoreItem> items, string where)
        {
            foreach (var part in items.Select(item => item.ParseAsRecipeComponent()))
            {
                if (part.IsCrate)
                    Add(part.Id, where, Often.Paid, part.Count);
                else
                    all.Add(new(part.Id, part.Count, where, Often.Paid));
            }
        }
    }

    void Add(string recipe, string where, Often often, double times = 1) =>
        all.AddRange(Open(recipe, times).Select(part => new GoodSource(part.Good, part.Count, where, often)));

    /// <summary>What a recipe brings on average, with all crates opened.</summary>
    IEnumerable<(string Good, double Count)> Open(string recipe, double times) => tables.BundleDropRates.Find(recipe) is { } odds
        ? odds.ItemDropRates.Select(rate => (rate.Item.Id, times * rate.DropRate * (rate.Min + rate.Max) / 2))
        : tables.GetContents(recipe).SelectMany(part =>
            part.IsCrate && part.Id != recipe ? Open(part.Id, part.Count * times) : [(part.Id, part.Count * times)]);
}
