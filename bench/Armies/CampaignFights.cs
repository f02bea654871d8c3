namespace Kelvarn.Bench;

using System.Globalization;
using Kelvarn.Definitions;

/// <summary>
/// Fights every mission of the campaigns with the army that a player has by then who follows the objectives and heeds the advice, and
/// tells how strong the defenders may be for him to win nine times out of ten.
/// </summary>
static class CampaignFights
{
    const int Battles = 60, HighestLevel = 30;

    /// <summary>Before that, players have only the troops with which they began.</summary>
    const int FirstWithChoice = 5;

    public static void Show(Field field)
    {
        Console.WriteLine("Mission  own level, tier  wins  seconds  defenders' level, the highest for 90%");
        foreach (var (index, mission) in field.Tables.CampaignMissions.Values.Index())
        {
            var defence = field.Tables.Battles.Get(mission.Layout)!;
            var attacker = ArmyFor(field.Tables, index + 1, defence);
            var (level, tier) = (defence.DefenseSlots.Values.First().Level, defence.DefenseSlots.Values.First().Tier);
            var (wins, seconds) = Fight(field, attacker, defence, level, tier);
            var highest = Enumerable.Range(1, HighestLevel).TakeWhile(at => Fight(field, attacker, defence, at, tier).Wins >= 0.9).LastOrDefault();
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{mission.CampaignMissionId,-14}{attacker.Level,4}, {attacker.Tier}{wins * 100,12:0}%{seconds,9:0}{level,6}, {tier}{highest,8}   "
                    + $"{string.Join(' ', attacker.Units)}"));
        }
    }

    static (double Wins, double Seconds) Fight(Field field, Army attacker, BattleDefinition defence, int level, int tier)
    {
        var defender = new Army(
            [.. Enumerable.Range(0, Army.SlotTypes.Length).Select(place => defence.DefenseSlots.GetValueOrDefault($"slot_{place}")?.Type ?? "")],
            level,
            tier);
        var battles = Enumerable.Range(0, Battles).AsParallel()
            .Select(seed => field.Fight(field.Attacker(attacker), field.Defender(defender), seed, defence))
            .ToList();
        return (battles.Average(battle => battle.AttackerWins ? 1.0 : 0), battles.Average(battle => battle.Seconds));
    }

    static Army ArmyFor(Tables tables, int number, BattleDefinition defence)
    {
        return new Army(
            ["Hero-Anvil", "Hero-Sparrow", Against("slot_2"), Against("slot_3"), "Marksman"], 1 + (number - 1) * 2 / 5, number > 20 ? 2 : 1);

        string Against(string place) => number < FirstWithChoice ? "Rifleman"
            : tables.Troops.Find(defence.DefenseSlots.GetValueOrDefault(place)?.Type ?? "")?.ClassInternal switch
            {
                "Enforcer" => "Armadillo",
                "Vanguard" => "Gunner",
                _ => "Rifleman",
            };
    }
}
