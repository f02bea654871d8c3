namespace Kelvarn.Bench;

using System.Diagnostics;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Rewards;

/// <summary>
/// Plays the first months of somebody who comes four times a day for ten minutes, pays nothing and follows the advice of the game, and
/// tells whether they are worth playing: each evening should bring something new and ask for a choice, and no good should lack for ever
/// or lie idle.
/// </summary>
sealed class Month
{
    readonly int[] hours;
    readonly TimeSpan visit;
    readonly Following? following;
    readonly Seat seat;
    readonly Diary diary = new();
    readonly Visitor me;
    readonly Collecting collecting;
    readonly Stocktaking stock;
    readonly Constructing constructing;
    readonly Studying studying;
    readonly Commanding commanding;
    readonly Travelling travelling;
    readonly Fighting fighting;
    readonly Allying allying;

    Month(Seat seat, bool onlyFollows)
    {
        hours = onlyFollows ? [8, 20] : [8, 13, 18, 22];
        visit = TimeSpan.FromMinutes(onlyFollows ? 5 : 10);
        this.seat = seat;
        me = new Visitor(seat, diary);
        (collecting, stock, studying) = (new Collecting(me), new Stocktaking(me), new Studying(me));
        (constructing, commanding, allying) = (new Constructing(me, collecting, stock), new Commanding(me), new Allying(me));
        (travelling, fighting) = (new Travelling(me, commanding), new Fighting(me, commanding));
        following = onlyFollows ? new Following(me, stock, collecting, constructing, studying, commanding, travelling, fighting) : null;
    }

    /// <param name="seed">On another day begins another month: events, daily missions and battles differ.</param>
    /// <param name="onlyFollows">He comes twice a day for five minutes, and does only what the game calls the next step.</param>
    public static async Task Show(int days, int seed, bool onlyFollows)
    {
        var (started, first) = (Stopwatch.GetTimestamp(), new DateTimeOffset(2027, 1, 4, 0, 0, 0, TimeSpan.Zero).AddDays(17 * seed).AddSeconds(seed));
        Claims.Chance = new Random(seed);
        await using var seat = await Seat.Open(first.AddHours(8));
        var month = new Month(seat, onlyFollows);
        for (var day = 0; day < days; day++)
            month.PlayDay(first.AddDays(day));
        seat.Come();
        month.diary.ShowFlows(seat.Count);
        month.StayAway();
        MonthGoals.Show(seat, month.diary, onlyFollows);
        Console.WriteLine($"\n{days} days in {Stopwatch.GetElapsedTime(started).TotalSeconds:0} s");
    }

    /// <summary>How he is attacked when he is away for longer, ten times. So few attacks don't tell how many succeed, so he stays away more often.</summary>
    void StayAway()
    {
        for (var i = 0; i < 30; i++)
        {
            seat.Go();
            var left = seat.Milliseconds;
            seat.Wait(30 * 3600);
            seat.Come();
            // What happened meanwhile is looked back on now.
            for (var look = 0; look < 20; look++)
            {
                seat.Wait(1);
                seat.See(_ => true);
            }
            if (i < 10)
                diary.Absences.Add(AttacksSince(left));
            collecting.Do();
            commanding.Do();
        }
    }

    /// <summary>How many attacks there were, how many of them succeeded, and how long his base works for what the worst of them cost.</summary>
    (int All, int Lost, double Hours) AttacksSince(long time)
    {
        var attacks = seat.Get<BattleLog>().Battles.Where(battle => battle.Entry == FoughtBattle.Defence && battle.Time > time).ToList();
        var perHour = me.Home.Buildings.Values
            .Select(building => seat.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level)).OfType<TuningBuildingLevel>()
            .Sum(level => level.OilPerHour + level.SteelPerHour + level.SilverPerHour);
        return (
            attacks.Count, attacks.Count(attack => attack.Result == SettledBattle.Lose),
            attacks.Select(attack => (attack.Loot?.Values.Sum() ?? 0) / perHour).DefaultIfEmpty().Max());
    }

    void PlayDay(DateTimeOffset midnight)
    {
        diary.Days.Add(new Day());
        foreach (var (index, hour) in hours.Index())
        {
            seat.WaitUntil(midnight.AddHours(hour));
            me.Leaves = seat.Now + visit;
            me.NextVisit = midnight.AddHours(index + 1 < hours.Length ? hours[index + 1] : 24 + hours[0]);
            seat.Come();
            if (diary.Days.Count == 1 && index == 0)
                Begin();
            Visit();
            seat.Go();
        }
        Close(diary.Today);
    }

    void Begin()
    {
        // The land is furnished while the game loads.
        for (var i = 0; i < 400; i++)
        {
            seat.Wait(0.05);
            seat.See(_ => true);
        }
        me.Do("lessons", new CompleteTutorials());
        foreach (var built in me.Home.Buildings.Values)
            diary.Know(built.Type);
    }

    void Visit()
    {
        if (following is not null)
        {
            following.Do();
            return;
        }
        collecting.Do();
        travelling.LookAround();
        constructing.Do();
        studying.Do();
        commanding.Do();
        allying.Do();
        travelling.HoldLookouts();
        travelling.Do();
        while (me.SecondsLeft > Fighting.BattleSeconds + 30 && fighting.Do())
        {
            commanding.Do();
            constructing.Do();
        }
        collecting.Do();
        commanding.Do();
        stock.Shop();
        travelling.Do();
        // What time is left passes with looking around; short works end meanwhile.
        for (; me.SecondsLeft > 20; seat.Wait(Math.Max(20, Math.Min(constructing.SecondsLeft, me.SecondsLeft))))
            constructing.Do();
        studying.Do(isLeaving: true);
        constructing.Do(isLeaving: true);
        allying.AskForHelp();
        travelling.Dig();
    }

    void Close(Day day)
    {
        var (heroes, troops) = (commanding.Best(), seat.Get<HiredTroops>().Troops);
        day.Center = me.Levels["CommandCenter"];
        day.Heroes = heroes.Count;
        day.Wish = constructing.FindWish();
        var map = seat.Tables.Areas.Find("map_0")!;
        day.Land = me.OpenRegions().Count * Math.Pow(seat.Tables.Fog.fogSquareSize, 2) / (map.Width * map.Height);
        day.AttacksSoFar = seat.Done("successful_pvp_defense") + seat.Done("failed_pvp_defense");
        day.LostHours = AttacksSince(seat.Milliseconds - 86_400_000).Hours;
        var best = troops.Keys.Select(TroopKey.Parse).OrderByDescending(troop => troop.Tier).ThenByDescending(troop => troop.Level).FirstOrDefault();
        Console.WriteLine(string.Join(" | ",
            $"day {diary.Days.Count,2}: center {day.Center}, player {seat.Get<Progress>().Level}",
            $"built {day.BuilderHours:0.0} h, hurried {day.HurriedHours:0.0} h",
            string.Join(' ', Visitor.Goods.Select(good => $"{good} {Short(seat.Count(good))} of {Short(seat.RoomFor(good))}")) + $" gold {seat.Count("gold")}",
            $"{heroes.Count} heroes to {HeroTraining.GetLevel(seat.Tables, heroes[0].XP)} t{heroes[0].Tier}",
            $"{troops.Values.Sum()} troops to {best.Level} t{best.Tier}",
            string.Join(' ', day.Deeds.Select(deed => $"{deed.Key} {deed.Value}")),
            string.Join(' ', collecting.MissionsLeft().Select(mission => $"{mission} undone")),
            day.Lacks.Length > 0 ? $"lacks {day.Lacks}" : "lacks nothing",
            day.Wish is var (work, good) ? $"saves {good} for {work}" : "saves for nothing",
            day.LostHours > 0 ? $"lost {day.LostHours:0.0} h" : "",
            string.Join(", ", day.News)));
    }

    static string Short(long count) => count >= 1_000_000 ? $"{count / 1e6:0.#}M" : count >= 1000 ? $"{count / 1000}k" : $"{count}";
}
