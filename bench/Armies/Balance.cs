namespace Kelvarn.Bench;

using System.Diagnostics;
using System.Globalization;
using Kelvarn.Definitions;

/// <summary>
/// Fights thousands of battles and says whether strength decides them, whether each class beats the one it should, and what each
/// unit is worth.
/// </summary>
static class Balance
{
    const int Level = 10;

    static readonly string[] classes = ["Vanguard", "Tactician", "Enforcer"];

    /// <param name="Power">The attacker's by the defender's.</param>
    sealed record Outcome(Army Attacker, Army Defender, double Power, bool AttackerWins, float Seconds)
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
        foreach (var number in new[] { 1, 3, 5, 8, 10, 15, 20, 25, 30, 35, 40 })
        {
            var defence = field.Tables.Battles.Get($"mission_{number}")!;
            Write($"{number,7}{field.Defender(defence).Power,7}  {LevelNeeded(field, defence)}");
        }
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
            var (attackerWins, seconds) = field.Fight(attacker, defender, seed);
            return new Outcome(one, other, (double)attacker.Power / defender.Power, attackerWins, seconds);
        })];

    static IEnumerable<(Army Own, Army Enemy, bool Wins)> Sides(Outcome battle) =>
        [(battle.Attacker, battle.Defender, battle.AttackerWins), (battle.Defender, battle.Attacker, !battle.AttackerWins)];

    static string ClassOf(Field field, Army army) => field.Tables.Heroes.Get(army.Units[0])!.ClassInternal;

    /// <summary>In percent.</summary>
    static double Share<T>(IEnumerable<T> all, Func<T, bool> part) =>
        all.Select(each => part(each) ? 100.0 : 0).DefaultIfEmpty().Average();

    static float Quantile(List<Outcome> battles, double share) =>
        battles.Select(each => each.Seconds).Order().ElementAt((int)(battles.Count * share));

    static void Write(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    static void Write(string line) => Console.WriteLine(line);
}
