namespace Kelvarn.Bench;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Service.Content;
using Quorvel;

/// <summary>Battles by the tables that the game ships with.</summary>
sealed class Field
{
    const int Side = 50;
    const float Step = 0.02f, SecondsBetweenTaps = 0.5f;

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
    /// <param name="defence">Whose buildings stand on the field.</param>
    /// <param name="watcher">Hears what happens, and when.</param>
    /// <param name="idle">The attacker's hero that never uses its ability.</param>
    /// <param name="tapping">The level of a player who joins in with two taps a second; 0 for one who only watches.</param>
    public (bool AttackerWins, float Seconds) Fight(
        LineUp attacker,
        LineUp defender,
        int seed,
        BattleDefinition? defence = null,
        Action<float, AIEvent>? watcher = null,
        string idle = "",
        int tapping = 0)
    {
        var time = 0f;
        List<AIGuid> enemies = [];
        var battle = rules.OpenField(Side, Side, seed);
        Referee referee = null!;
        referee = new Referee(battle, rules, Tables.GameConfig.Get<int>(GameConfigKey.battle_timer_seconds))
        {
            Watcher = happened =>
            {
                if (idle.Length > 0)
                    UseOthers(happened);
                if (tapping > 0)
                    FollowEnemies(happened);
                watcher?.Invoke(time, happened);
            },
        };
        if (idle.Length > 0)
            referee.SwitchAutomatic(BattleRole.Attacker, isOn: false);
        battle.QueueCommand(new SpawnObstacles(Fortifications.GetObstacles(Tables)));
        referee.Place(attacker, defender, defence is null ? [] : Fortifications.RaiseAll(
            Tables, Tables.BattleArenas.Get(defence.Arena)!, defence.DefenseBuildings, battle.Battlefield.NextId));
        referee.Begin();
        for (var (shot, next) = (MeanShot(tapping), 0f); referee.Result is null;)
        {
            if (enemies.Count > 0 && referee.Time >= next)
            {
                referee.Shoot(enemies[0], shot);
                next += SecondsBetweenTaps;
            }
            referee.Step(Step);
            time = referee.Time;
        }
        return (referee.Result == BattleResult.AttackerWins, referee.Time);

        void FollowEnemies(AIEvent happened)
        {
            if (happened is PlatoonSpawned { Platoon: { Role: BattleRole.Defender } enemy })
                enemies.Add(enemy.PlatoonId);
            else if (happened is PlatoonDestroyed fallen)
                enemies.Remove(fallen.PlatoonId);
        }

        void UseOthers(AIEvent happened)
        {
            if (happened is PlatoonSpawned { AbilityTimer: { Role: BattleRole.Attacker } charge } hero
                && hero.PlatoonData.Name != idle)
            {
                charge.Updated += _ => UseWhenReady(charge);
            }
        }

        void UseWhenReady(AbilityTimer charge)
        {
            if (charge.Ready)
                referee.UseAbility(charge.OwnerId);
        }
    }

    float MeanShot(int level)
    {
        var config = Tables.GameConfig;
        return (config.Get<float>(GameConfigKey.battle_tap_min_damage) + config.Get<float>(GameConfigKey.battle_tap_max_damage)) / 2
            * (1 + config.Get<float>(GameConfigKey.battle_tap_level_modifier) * (level - 1));
    }
}
