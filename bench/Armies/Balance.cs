namespace Kelvarn.Bench;

using System.Diagnostics;
using Kelvarn.Definitions;
using static Report;

/// <summary>
/// Fights thousands of battles and says whether strength decides them, whether each class beats the one it should, and what each
/// unit is worth.
/// </summary>
static class Balance
{
    public const int Level = 10;

    static readonly string[] classes = ["Vanguard", "Tactician", "Enforcer"];

    /// <param name="Power">The attacker's by the defender's.</param>
    sealed record Outcome(Army Attacker, Army Defender, double Power, bool AttackerWins, float Seconds, BattleFlow Flow)
    {
        /// <summary>How much stronger one side is, whichever.</summary>
        public double Gap => Math.Max(Power, 1 / Power);

        public bool StrongerWins => AttackerWins == Power >= 1;
    }

    public static void Show(Field field, int battles)
    {
        var start = Stopwatch.GetTimestamp();
        var equal = Fight(field, battles / 2, random => (
            Army.Draw(field.Tables, random, Level, tier: 1), Army.Draw(field.Tables, random, Level, tier: 1)));
        var unequal = Fight(field, battles / 4, random => (
            Army.Draw(field.Tables, random, random.Next(5, 16), tier: 1),
            Army.Draw(field.Tables, random, random.Next(5, 16), tier: 1)));
        var byClass = Fight(field, battles / 4, random =>
        {
            var (one, other) = (classes[random.Next(3)], classes[random.Next(3)]);
            return (
                Army.Draw(field.Tables, random, Level, tier: 1, unit => unit.ClassInternal == one),
                Army.Draw(field.Tables, random, Level, tier: 1, unit => unit.ClassInternal == other));
        });

        Write($"{battles} battles in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s; half of them last "
            + $"{Quantile(equal, 0.25):0} to {Quantile(equal, 0.75):0} s, "
            + $"{Share(equal, each => each.Seconds >= 180):0}% run out of time");
        Write($"attackers win {Share(equal, each => each.AttackerWins):0}% against equals");
        ShowFlow(equal);
        Write("\nStronger by   wins");
        foreach (var (from, to) in new[] { (1, 1.1), (1.1, 1.25), (1.25, 1.5), (1.5, 2), (2, 99) })
        {
            var some = unequal.Concat(equal).Where(each => each.Gap >= from && each.Gap < to).ToList();
            if (some.Count > 0)
                Write($"{from * 100 - 100,3:0}% and more {Share(some, each => each.StrongerWins),4:0}%  of {some.Count}");
        }
        Write($"\nWins against  {string.Join("  ", classes)}");
        foreach (var one in classes)
        {
            var shares = classes.Select(other => $"{Share(byClass.SelectMany(Sides).Where(side =>
                ClassOf(field, side.Own) == one && ClassOf(field, side.Enemy) == other), side => side.Wins),8:0}%");
            Write($"{one,-12}{string.Join("  ", shares)}");
        }
        Write("\nMission  power  falls to armies of level");
        var missions = field.Tables.CampaignMissions.Values.ToList();
        foreach (var number in Enumerable.Range(1, missions.Count).Where(number => number is 1 or 3 or 8 || number % 5 == 0))
        {
            var defence = field.Tables.Battles.Get(missions[number - 1].Layout)!;
            Write($"{number,7}{field.Defender(defence).Power,7}  {LevelNeeded(field, defence)}");
        }
        AbilityWorth.Show(field, battles / 20);
        Write("\nWins with");
        var sides = equal.SelectMany(Sides).ToList();
        foreach (var (unit, wins) in field.Tables.Heroes.Collectible.Keys
            .Concat(field.Tables.Troops.Values.Where(troop => troop.Trainable).Select(troop => troop.TroopName))
            .Select(unit => (unit, Share(sides.Where(side => side.Own.Units.Contains(unit)), side => side.Wins)))
            .OrderByDescending(each => each.Item2))
        {
            Write($"{unit,-20}{wins,4:0}%");
        }
    }

    static void ShowFlow(List<Outcome> battles)
    {
        Write("\nQuarter  somebody moves  abilities  losses");
        var quarters = battles.Select(battle => battle.Flow.Quarters(battle.Seconds)).ToList();
        for (var i = 0; i < 4; i++)
        {
            var some = quarters.ConvertAll(battle => battle[i]);
            Write($"{i + 1,7}{some.Average(quarter => quarter.Movement) * 100,15:0}%"
                + $"{some.Average(quarter => quarter.Abilities),11:0.0}{some.Average(quarter => quarter.Deaths),8:0.0}");
        }
        var seconds = battles.Average(battle => battle.Flow.Abilities.Select(time => (int)time).Distinct().Count());
        Write($"abilities are used in {seconds:0.0} different seconds of a battle");
    }

    /// <summary>The first level at which most armies of the defenders' tier win.</summary>
    static string LevelNeeded(Field field, BattleDefinition defence)
    {
        const int last = 50, tries = 21;
        var tier = defence.DefenseSlots.Values.First().Tier;
        for (var level = 1; level <= last; level++)
        {
            var wins = Enumerable.Range(0, tries).AsParallel().Count(seed =>
            {
                var attacker = field.Attacker(Army.Draw(field.Tables, new Random(seed), level, tier));
                return field.Fight(attacker, field.Defender(defence), seed, defence).AttackerWins;
            });
            if (wins > tries / 2)
                return $"{level}, tier {tier}";
        }
        return "none";
    }

    static List<Outcome> Fight(Field field, int battles, Func<Random, (Army, Army)> draw) =>
        [.. Enumerable.Range(0, battles).AsParallel().Select(seed =>
        {
            var (one, other) = draw(new Random(seed));
            var (attacker, defender) = (field.Attacker(one), field.Defender(other));
            var flow = new BattleFlow();
            var (attackerWins, seconds) = field.Fight(attacker, defender, seed, watcher: flow.Follow);
            return new Outcome(one, other, (double)attacker.Power / defender.Power, attackerWins, seconds, flow);
        })];

    static IEnumerable<(Army Own, Army Enemy, bool Wins)> Sides(Outcome battle) =>
        [(battle.Attacker, battle.Defender, battle.AttackerWins), (battle.Defender, battle.Attacker, !battle.AttackerWins)];

    static string ClassOf(Field field, Army army) => field.Tables.Heroes.Get(army.Units[0])!.ClassInternal;

    static float Quantile(List<Outcome> battles, double share) =>
        battles.Select(each => each.Seconds).Order().ElementAt((int)(battles.Count * share));
}
