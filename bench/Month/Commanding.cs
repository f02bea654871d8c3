namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;

/// <summary>Calls heroes, makes them stronger and has them repaired; trains the best troops that there is room for.</summary>
sealed class Commanding(Visitor me)
{
    const int Squad = 2;

    /// <summary>All heroes, the strongest first.</summary>
    public IReadOnlyList<OwnedHero> Best() =>
    [
        .. me.Seat.Get<HeroCamp>().Heroes.Values
            .OrderByDescending(hero => (1 + 0.12 * (HeroTraining.GetLevel(me.Tables, hero.XP) - 1)) * Math.Pow(1.25, hero.Tier - 1)),
    ];

    public void Do()
    {
        Call();
        Teach();
        Repair();
        Train();
    }

    public void Call()
    {
        var owned = me.Seat.Get<HeroCamp>().Heroes.Values.DistinctBy(hero => hero.Type).ToDictionary(hero => hero.Type);
        var collected = me.Seat.See(turn => me.Tables.Heroes.Collectible.Values.DistinctBy(hero => hero.Key)
            .Where(hero => hero is { DefenseOnly: false, Enabled: true })
            .Select(hero => (hero, turn.Player.Inventory.Count(hero.BlueprintId))).Where(hero => hero.Item2 > 0).ToList());
        foreach (var (hero, tags) in collected)
        {
            if (owned.GetValueOrDefault(hero.Key) is not { } own)
            {
                if (tags >= HeroPromotion.GetBlueprintsNeeded(me.Tables, hero, 0) && me.Do("calling", new UnlockHero(hero.Key)))
                    me.Diary.NoteNew(hero.Key);
            }
            else if (HeroPromotion.IsReady(me.Tables, hero, own.Tier, tags)
                && me.Do("promotion", new PromoteHero(own.InstanceId, HeroPromotion.GetNextTier(me.Tables, hero, own.Tier)!.BlueprintQuantity)))
            {
                me.Diary.NoteNew($"{hero.Key} tier {own.Tier + 1}");
            }
        }
    }

    public void Teach()
    {
        var highest = HeroTraining.GetMaxLevel(me.Tables, me.Seat.Get<Progress>().Level);
        foreach (var hero in Best().Take(Squad).OrderBy(hero => hero.XP))
        {
            foreach (var boost in new[] { "hero_xp_large", "hero_xp_small" })
            {
                while (me.Seat.Count(boost) > 0 && me.Seat.Count("silver") > 2_000
                    && HeroTraining.GetLevel(me.Tables, me.Seat.Get<HeroCamp>().Heroes[hero.InstanceId].XP) < highest
                    && me.Do("hero training", new TrainHero(hero.InstanceId, new Dictionary<string, long> { [boost] = 1 })))
                {
                    // Until he can't learn more.
                }
            }
        }
    }

    public void Repair()
    {
        if (me.Home.Buildings.Values.FirstOrDefault(building => building is { Type: "Garage", Level: > 0 }) is not { InstanceId: var garage })
            return;
        if (me.Seat.Get<RepairBays>().Bays.GetValueOrDefault(garage) is { } bay
            && (bay.EndTime > me.Seat.Milliseconds || !me.Do("hero repair", new CompleteHeroRepair(bay.HeroId, garage))))
            return;
        if (!me.Home.Upgrades.ContainsKey(garage) && Best().FirstOrDefault(hero => hero.Health < 0.95 && hero.State == HeroStates.Idle) is { } hurt)
            me.Do("hero repair", new RepairHero(hurt.InstanceId, garage));
    }

    public void Train()
    {
        var halls = me.Home.Buildings.Values
            .Select(hall => (Hall: hall, Faction: me.Tables.Lod1.GetTuningBuilding(hall.Type)?.Faction ?? ""))
            .Where(each => each.Hall.Level > 0 && each.Faction.Length > 0).OrderByDescending(each => each.Hall.Level).ToList();
        // Each people takes most of another good; without any troops he'd earn nothing more.
        if (me.IsSaving && halls.Count > 1)
            halls = [.. halls.OrderBy(each => ShareOf(me.Wanted!, each.Faction)).SkipLast(1)];
        foreach (var (hall, faction) in halls)
        {
            while (Choose(faction) is var (troop, tier) && me.Do("training", new TrainTroop(troop, tier, hall.InstanceId, false), mayFail: true))
            {
                me.Diary.NoteNew($"troops of tier {tier}");
                me.Seat.Wait(1);
            }
        }
    }

    /// <summary>How much of a troop's price is to be paid with a good.</summary>
    double ShareOf(string good, string faction)
    {
        var price = me.Tables.Recipes.Find(me.Tables.Troops.Values.First(troop => troop.Trainable && troop.Faction == faction).CostRecipe)!.Input;
        return price.Where(part => part.Id == good).Sum(part => part.Count) / (double)price.Sum(part => part.Count);
    }

    /// <summary>Of the highest tier; two in front for one behind them, and of each kind as many.</summary>
    (string Name, int Tier)? Choose(string faction)
    {
        var (stock, bonuses) = (me.Seat.Get<HiredTroops>(), me.Seat.Bonuses);
        var names = stock.Troops.SelectMany(troop => Enumerable.Repeat(TroopKey.Parse(troop.Key).Name, troop.Value))
            .Concat(stock.Queues.Values.SelectMany(queue => queue).Select(troop => TroopKey.Parse(troop.TroopId).Name)).ToList();
        var support = names.Count(name => me.Tables.Troops.Find(name)?.BattleSlotType == PlatoonSlotType.SupportUnit);
        var lacks = 3 * support < names.Count ? PlatoonSlotType.SupportUnit : PlatoonSlotType.FrontUnit;
        return me.Tables.Troops.Values.Where(troop => troop.Trainable && troop.Faction == faction)
            .Select(troop => (Troop: troop, Tier: troop.GetHighestTier(me.Tables, bonuses))).Where(each => each.Tier > 0)
            .OrderByDescending(each => each.Troop.BattleSlotType == lacks).ThenByDescending(each => each.Tier)
            .ThenBy(each => names.Count(name => name == each.Troop.TroopName))
            .Select(each => ((string, int)?)(each.Troop.TroopName, each.Tier)).FirstOrDefault();
    }
}
