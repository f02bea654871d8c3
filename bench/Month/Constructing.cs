namespace Kelvarn.Bench;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;

/// <summary>Keeps the builder at work, with what the game advises first.</summary>
sealed class Constructing(Visitor me, Collecting collecting, Stocktaking stock)
{
    DateTimeOffset began;

    /// <summary>How long the builder is still at work, in seconds.</summary>
    public double SecondsLeft => me.Home.Upgrades.Values.Select(upgrade => (upgrade.State.FinalTime - me.Seat.Milliseconds) / 1000.0).FirstOrDefault();

    /// <param name="isLeaving">He begins what lasts until he is back.</param>
    public void Do(bool isLeaving = false)
    {
        while (Finish() && Choose(isLeaving) is { } work && Begin(work) && !(isLeaving && work.Milliseconds > 600_000))
        {
            // One after the other.
        }
        me.Wanted = FindWish()?.Good;
    }

    /// <summary>The first work that the game advises and that lacks nothing but goods, and the good that he is furthest from.</summary>
    public (string Work, string Good)? FindWish()
    {
        var advised = Advised().ToHashSet();
        return (from work in List()
                where advised.Contains(work.Type) && !me.Home.Upgrades.ContainsKey(work.Building ?? "")
                let share = work.Cost.Where(cost => cost.Count > 0).Select(cost => (stock.Count(cost.ItemName) / (double)cost.Count, cost.ItemName)).Min()
                where share.Item1 < 1
                select ((string, string)?)($"{work.Type} {work.Level + 1}", share.ItemName)).FirstOrDefault();
    }

    /// <summary>Has the builder do what a step asks for, if he is free and it can be paid.</summary>
    public bool Raise(ObjectiveDefinition step) =>
        Find(step) is { } next && Finish()
        && next.Cost.All(cost => cost.Count <= stock.Count(cost.ItemName)) && (next.Type == FindWish()?.Work.Split(' ')[0] || me.Spares(next.Cost))
        && Begin(next);

    /// <summary>Whether nothing but goods keeps him from what a step asks for.</summary>
    public bool LacksGoodsFor(ObjectiveDefinition step) =>
        Find(step) is { } next && me.Home.Upgrades.Count == 0
        && next.Cost.FirstOrDefault(cost => cost.Count > stock.Count(cost.ItemName)) is { ItemName: var good }
        // What he saves for already comes first.
        && (me.Wanted ??= good) is not null;

    /// <summary>Whether the builder is free again, with the help of speed-ups where he wouldn't be.</summary>
    public bool Finish()
    {
        if (me.Home.Upgrades is not { Count: > 0 } upgrades)
            return true;
        var (id, free) = (upgrades.Keys.First(), HomeRules.GetFreeCompletionSeconds(me.Tables, me.Seat.Bonuses) * 1000L);
        if (Left() > free)
            stock.Hurry(Left(), "building", items => new SpeedUpBuilding("", id, items, false));
        var left = Left();
        if (left > free || !me.Do("buildings", left <= 0 ? new CompleteBuilding(id) : (IScript<string>)new FreeInstantCompleteBuilding(id)))
            return false;
        me.Diary.Today.BuilderHours += (me.Seat.Now.AddMilliseconds(Math.Min(left, 0)) - began).TotalHours;
        var done = me.Home.Buildings[id];
        me.Diary.NoteNew(done.Type);
        return true;

        long Left() => me.Home.Upgrades[id].State.FinalTime - me.Seat.Milliseconds;
    }

    bool Begin(Work work)
    {
        stock.Unpack(work.Cost);
        if (!me.Do("buildings", work.Building is null ? new BuildBuilding(work.Plot) : (IScript<string>)new UpgradeBuilding(work.Building)))
            return false;
        began = me.Seat.Now;
        me.Seat.Wait(8);
        return true;
    }

    Work? Choose(bool isLeaving)
    {
        var all = List();
        if (all.Count == 0)
            return null;
        var (first, has, packed) = (all[0], Visitor.Goods.ToDictionary(good => good, me.Seat.Count), Visitor.Goods.ToDictionary(good => good, stock.Count));
        var can = all.FindAll(work => work.Cost.All(cost => cost.Count <= packed[cost.ItemName]));
        if (can.Count == 0 || can[0] != first)
        {
            me.Diary.Today.Lacks =
                $"{first.Cost.First(cost => cost.Count > packed[cost.ItemName]).ItemName} for {first.Type} {first.Level + 1}";
            // What has to be saved for isn't eaten up by what is worth less.
            can.RemoveAll(work => !me.Spares(work.Cost) || work.Cost.Any(cost =>
                first.Cost.FirstOrDefault(other => other.ItemName == cost.ItemName) is { } wanted
                && cost.Count > Math.Max(has[cost.ItemName] - wanted.Count, 0.2 * has[cost.ItemName])));
        }
        if (can.Count == 0)
            return null;
        if (isLeaving)
            return can.Take(10).MaxBy(work => 2.0 * Math.Min(work.Milliseconds, me.Absence) / me.Absence + work.Worth / 150);
        // Short works first; speed-ups make long ones short.
        var free = HomeRules.GetFreeCompletionSeconds(me.Tables, me.Seat.Bonuses) * 1000L;
        return can.Find(work => work.Milliseconds < free) ?? (can[0] == first ? first
            : can.Find(work => work.Milliseconds < free + me.SecondsLeft * 1000 + 0.8 * stock.Hours("building") * 3_600_000));
    }

    /// <summary>The types of buildings whose level or number a step asks for.</summary>
    IEnumerable<string> Advised() => collecting.Steps(areDone: false)
        .Where(step => step.Action is "Upgrade" or "Build").Select(TypeOf);

    static string TypeOf(ObjectiveDefinition step) => step.TrackingKey.Split('_')[1];

    /// <summary>The game leads him to an empty plot, or to the lowest building of its kind.</summary>
    Work? Find(ObjectiveDefinition step) =>
        List().Where(work => work.Type == TypeOf(step) && work.Building is null == step.Action is "Build").MinBy(work => work.Level);

    /// <summary>All that could be begun if the goods were there, the worthiest first.</summary>
    List<Work> List()
    {
        var (home, levels, bonuses, player) = (me.Home, me.Levels, me.Seat.Bonuses, me.Seat.Get<Progress>().Level);
        HashSet<string> busy =
            [.. me.Seat.Get<Studies>().Queue.Keys, .. me.Seat.Get<HiredTroops>().Queues.Keys, .. me.Seat.Get<RepairBays>().Bays.Keys];
        // What the game advises comes first, then what the next level of the command center waits for, then what is lowest.
        var advised = Advised().Distinct().ToList();
        var center = levels["CommandCenter"];
        var needed = me.Tables.Lod1.GetTuningBuildingLevel("CommandCenter", center + 1)?.BuildingRequired ?? "";
        return
        [
            .. from plot in me.Tables.Lod1.TuningBaseProgression.Values
               let building = home.Buildings.Values.FirstOrDefault(building => building.PlotId == plot.PlotInstanceId)
               let level = building?.Level ?? 0
               where building is null || !busy.Contains(building.InstanceId)
               where me.Tables.Lod1.IsUpgradable(plot.BuildingType, level, plot.PlotInstanceId, levels, player)
               let next = me.Tables.Lod1.GetTuningBuildingLevel(plot.BuildingType, level + 1)
               let work = new Work(
                   plot.BuildingType,
                   level,
                   plot.PlotInstanceId,
                   building?.InstanceId,
                   next.GetUpgradeMilliSeconds(me.Tables, bonuses),
                   next.GetCostUpgrade(me.Tables, bonuses),
                   Worth(plot.BuildingType, level))
               orderby work.Worth descending
               select work,
        ];

        double Worth(string type, int level) =>
            (advised.IndexOf(type) is >= 0 and var place ? 60 - place : 0)
            + (type == "CommandCenter" ? 60 : 0)
            + (level == 0 ? 80 : 0)
            + (needed.StartsWith(type, StringComparison.Ordinal) ? 55 : 0)
            + (me.Tables.Lod1.GetTuningBuilding(type)?.Category == "Resource" ? 10 : 0)
            + 12 * (center - level);
    }

    sealed record Work(
        string Type, int Level, string Plot, string? Building, long Milliseconds, IReadOnlyList<InventoryItem> Cost, double Worth);
}
