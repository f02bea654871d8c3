namespace Kelvarn.Bench;

using Kelvarn.AI.Events;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Service.Content;
using Quorvel;

/// <summary>Battles by the tables that the game ships with.</summary>
sealed class Field
{
    const int Side = 50;
    const float Step = 0.02f;

    readonly ArmyRules rules;
    readonly BattleArenaDefinition arena;

    public Field()
    {
        using var content = new Catalogue(PackageArchive.Shipped);
        Tables = Tables.Load(content.OpenTables("tuning"));
        rules = new ArmyRules(Tables);
        arena = Tables.BattleArenas.Get("arena_0")!;
    }

    public Tables Tables { get; }

    public LineUp Attacker(Army army) => army.Place(rules, arena.OffenseSlots);

    public LineUp Defender(Army army) => army.Place(rules, arena.DefenseSlots);

    /// <summary>One of the computer's defences.</summary>
    public LineUp Defender(BattleDefinition defence) =>
        LineUp.Place(rules, arena.DefenseSlots, defence.DefenseSlots, defence.DefenseBonuses);

    /// <summary>Fights it out.</summary>
    /// <param name="watcher">Hears what happens, and when.</param>
    public (bool AttackerWins, float Seconds) Fight(LineUp attacker, LineUp defender, int seed, Action<float, AIEvent>? watcher = null)
    {
        var time = 0f;
        var referee = new Referee(
            rules.OpenField(Side, Side, seed),
            Tables.GameConfig.Get<int>(GameConfigKey.battle_timer_seconds),
            Tables.SpecialAbilities.Get)
        {
            Watcher = happened => watcher?.Invoke(time, happened),
        };
        referee.Begin(attacker, defender, []);
        while (referee.Result is null)
        {
            referee.Step(Step);
            time = referee.Time;
        }
        return (referee.Result == BattleResult.AttackerWins, referee.Time);
    }
}
