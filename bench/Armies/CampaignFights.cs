namespace Kelvarn.Bench;

using Kelvarn.Definitions;

/// <summary>
/// Fights every mission of the campaigns with the army that a player has on its day: once with the troops that the game advises, and
/// once with those that lose to the enemy's. Whoever heeds the advice should win nine times out of ten, and the other clearly less.
/// </summary>
static class CampaignFights
{
    const int Battles = 60, HighestLevel = 60;

    sealed record Outcome(bool Wins, float Seconds, BattleTally Tally);

    /// <summary>Before that, players have only the troops with which they began.</summary>
    const int FirstWithChoice = 5;

    /// <summary>
    /// What the player of the month has from a mission on: level and tier of his two best heroes and of his troops. He is on the level
    /// of his best heroes, who can't rise above him.
    /// </summary>
    static readonly (int Mission, (int Level, int Tier) Heroes, (int Level, int Tier) Troops)[] armies =
    [
        (1, (1, 1), (1, 1)), (2, (3, 1), (2, 1)), (4, (5, 1), (3, 1)), (5, (7, 1), (4, 1)), (6, (8, 2), (4, 2)), (8, (11, 2), (7, 2)),
        (9, (14, 2), (7, 2)), (10, (13, 2), (7, 3)), (13, (15, 3), (10, 3)), (15, (16, 3), (10, 3)), (17, (17, 3), (12, 3)),
        (19, (18, 3), (12, 3)), (21, (21, 3), (12, 3)), (23, (22, 3), (13, 3)), (25, (23, 3), (14, 3)), (27, (23, 3), (14, 4)),
        (29, (24, 4), (15, 4)),
    ];

    public static void Show(Field field)
    {
        Console.WriteLine(
            "Mission        heroes troops  right  wrong  and taps  taps deal  seconds  after the last  abilities  defenders' level, the highest for 90%");
        foreach (var (index, mission) in field.Tables.CampaignMissions.Values.Index())
        {
            var defence = field.Tables.Battles.Get(mission.Layout)!;
            var (right, wrong) = (ArmyFor(field.Tables, index + 1, defence, isRight: true), ArmyFor(field.Tables, index + 1, defence, isRight: false));
            var (level, tier) = (defence.DefenseSlots.Values.First().Level, defence.DefenseSlots.Values.First().Tier);
            var player = right.Leaders.Level;
            var (fights, tapping) = (Fight(field, right, defence, level), Fight(field, right, defence, level, player));
            var won = fights.Where(fight => fight.Wins).Select(fight => fight.Seconds - fight.Tally.LastFell).DefaultIfEmpty().ToList();
            var (least, most) = (1, HighestLevel);
            while (least < most)
            {
                var middle = (least + most + 1) / 2;
                (least, most) = Wins(Fight(field, right, defence, middle)) >= 90 ? (middle, most) : (least, middle - 1);
            }
            Report.Write(
                $"{mission.CampaignMissionId,-14}{right.Leaders.Level,3} t{right.Leaders.Tier}{right.Level,4} t{right.Tier}{Wins(fights),6:0}%"
                + $"{Wins(Fight(field, wrong, defence, level)),6:0}%{Wins(Fight(field, wrong, defence, level, player)),9:0}%"
                + $"{100 * tapping.Sum(fight => fight.Tally.Taps) / tapping.Sum(fight => fight.Tally.Squad),10:0.0}%{fights.Average(fight => fight.Seconds),9:0}"
                + $"{won.Average(),9:0.0} to {won.Max(),2:0}{Report.Share(fights, fight => fight.Tally.UsedAllAbilities),10:0}%{level,6} t{tier}{least,6}");
        }
    }

    static double Wins(List<Outcome> fights) => Report.Share(fights, fight => fight.Wins);

    /// <param name="tapping">The level of a player who taps.</param>
    static List<Outcome> Fight(Field field, Army attacker, BattleDefinition defence, int level, int tapping = 0)
    {
        var defender = new Army(
            [.. Enumerable.Range(0, Army.SlotTypes.Length).Select(place => defence.DefenseSlots.GetValueOrDefault($"slot_{place}")?.Type ?? "")],
            level,
            defence.DefenseSlots.Values.First().Tier);
        return [.. Enumerable.Range(0, Battles).AsParallel().Select(seed =>
        {
            var tally = new BattleTally();
            var (wins, seconds) = field.Fight(
                field.Attacker(attacker), field.Defender(defender), seed, defence, watcher: tally.Follow, tapping: tapping);
            return new Outcome(wins, seconds, tally);
        })];
    }

    /// <param name="isRight">Its troops beat those that stand against them; otherwise they lose to them.</param>
    static Army ArmyFor(Tables tables, int number, BattleDefinition defence, bool isRight)
    {
        var (_, heroes, troops) = armies.Last(army => army.Mission <= number);
        return new Army(["Hero-Anvil", "Hero-Sparrow", Against("slot_2"), Against("slot_3"), "Marksman"], troops.Level, troops.Tier)
        {
            Leaders = heroes,
        };

        string Against(string place) => number < FirstWithChoice ? "Rifleman"
            : (tables.Troops.Find(defence.DefenseSlots.GetValueOrDefault(place)?.Type ?? "")?.ClassInternal, isRight) switch
            {
                ("Enforcer", true) or ("Vanguard", false) => "Armadillo",
                ("Vanguard", true) or ("Tactician", false) => "Gunner",
                _ => "Rifleman",
            };
    }
}
