namespace Kelvarn.Service.Battles;

using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Decides battles that nobody fought to their end: both armies fight them out, and their heroes do what they can. The same battle
/// always ends the same way.
/// </summary>
static class Umpire
{
    const int Side = 50;
    const float Step = 0.02f;

    /// <summary>What is left of an enemy's health and of his blows when everything goes the player's way.</summary>
    const float Favour = 1 / 3f;

    /// <inheritdoc cref="Decide(ArmyRules, string, IReadOnlyDictionary{string, BattleArenaSlot}, IReadOnlyDictionary{string, float}, Target)"/>
    public static (bool Wins, IReadOnlyDictionary<string, float> Heroes) Decide(Turn turn, string id, OpenBattle battle, Target target) =>
        Decide(turn.GetArmyRules(), id, ArmyOf(turn, battle), BonusesOf(turn, target), target);

    /// <summary>
    /// Has a battle fought in which everything goes the player's way: his enemies have a third of their health and force, no building
    /// stands by them, and he never stops shooting at them himself. What he can't win even so, no orders win.
    /// </summary>
    /// <returns>How many seconds it takes him; nothing when he loses.</returns>
    public static float? FindFastestVictory(Turn turn, string id, OpenBattle battle, Target target) => FindFastestVictory(
        turn.GetArmyRules(), id, ArmyOf(turn, battle), BonusesOf(turn, target), target, turn.Player.Get<Progress>().Level);

    /// <param name="level">The player's: his own shots hit the harder.</param>
    public static float? FindFastestVictory(
        ArmyRules rules,
        string id,
        IReadOnlyDictionary<string, BattleArenaSlot> army,
        IReadOnlyDictionary<string, float> bonuses,
        Target target,
        int level)
    {
        var tables = rules.Tables;
        if (tables.BattleArenas.Find(target.Arena) is not { } arena)
            return 0;
        var attacker = LineUp.Place(rules, arena.OffenseSlots, army, bonuses);
        var defender = LineUp.Place(
            rules,
            arena.DefenseSlots,
            target.Defenders.ToDictionary(slot => slot.Key, slot => slot.Value with { Health = slot.Value.Health * Favour }),
            target.Bonuses);
        foreach (var platoon in defender.Heroes.Values.Concat(defender.Platoons.Values))
            platoon.Ammo.UpdateDamageModifier(Favour);
        List<AIGuid> enemies = [];
        var (referee, _) = OpenField(rules, id, Follow);
        referee.Place(attacker, defender, []);
        referee.Begin();
        var config = tables.GameConfig;
        var shot = config.Get(GameConfigKey.battle_tap_max_damage, absent: 0f)
            * (1 + config.Get(GameConfigKey.battle_tap_level_modifier, absent: 0f) * (level - 1));
        var (pause, next) = (config.Get(GameConfigKey.battle_tap_cooldown, absent: 1f), 0f);
        while (referee.Result is null)
        {
            if (referee.Time >= next && enemies.Count > 0)
            {
                referee.Shoot(enemies[0], shot);
                next += pause;
            }
            referee.Step(Step);
        }
        return referee.Result == BattleResult.AttackerWins ? referee.Time : null;

        void Follow(AIEvent happened)
        {
            if (happened is PlatoonSpawned { Platoon: { Role: AI.Platoons.BattleRole.Defender } enemy })
                enemies.Add(enemy.PlatoonId);
            else if (happened is PlatoonDestroyed fallen)
                enemies.Remove(fallen.PlatoonId);
        }
    }

    /// <param name="army">The attacker's, by the places in which they stand.</param>
    /// <returns>Whether the attacker wins, and the health of his heroes by their places.</returns>
    public static (bool Wins, IReadOnlyDictionary<string, float> Heroes) Decide(
        ArmyRules rules,
        string id,
        IReadOnlyDictionary<string, BattleArenaSlot> army,
        IReadOnlyDictionary<string, float> bonuses,
        Target target)
    {
        var tables = rules.Tables;
        if (tables.BattleArenas.Find(target.Arena) is not { } arena)
            return (false, new Dictionary<string, float>());
        var attacker = LineUp.Place(rules, arena.OffenseSlots, army, bonuses);
        var defender = LineUp.Place(rules, arena.DefenseSlots, target.Defenders, target.Bonuses);
        var health = attacker.Heroes.ToDictionary(hero => hero.Key, hero => hero.Value.InitialHealth);
        Dictionary<AIGuid, string> places = [];
        var (referee, battle) = OpenField(rules, id, Follow);
        referee.Place(attacker, defender, Fortifications.RaiseAll(tables, arena, target.Buildings, battle.Battlefield.NextId));
        referee.Begin();
        while (referee.Result is null)
            referee.Step(Step);
        return (
            referee.Result == BattleResult.AttackerWins,
            health.ToDictionary(hero => hero.Key, hero => Math.Clamp(hero.Value / Full(attacker.Heroes[hero.Key]), 0, 1)));

        void Follow(AIEvent happened)
        {
            switch (happened)
            {
                case PlatoonSpawned { Platoon: { Role: AI.Platoons.BattleRole.Attacker } platoon } when health.ContainsKey(platoon.Slot):
                    places.TryAdd(platoon.PlatoonId, platoon.Slot);
                    break;
                case PlatoonDamagedEvent hit when places.TryGetValue(hit.PlatoonId, out var place):
                    health[place] -= hit.Damage;
                    break;
                case PlatoonHealedEvent healed when places.TryGetValue(healed.PlatoonId, out var place):
                    health[place] += healed.Heal;
                    break;
                case PlatoonDestroyed fallen when places.TryGetValue(fallen.PlatoonId, out var place):
                    health[place] = 0;
                    break;
            }
        }

        static float Full(PlatoonData hero) => ((HeroStats)hero.Stats).MaxHeroHitPoints;
    }

    static Dictionary<string, BattleArenaSlot> ArmyOf(Turn turn, OpenBattle battle) =>
        turn.Player.DescribeHeroes(turn.Tables, battle.Heroes).Concat(SquadUnits.DescribeTroops(battle.Platoons)).ToArmy();

    static Dictionary<string, float> BonusesOf(Turn turn, Target target) => BonusTotals.Combine(turn.GetBonuses(), target.FieldBonuses);

    static (Referee Referee, AI.API.Battle Battle) OpenField(ArmyRules rules, string id, Action<AIEvent> watcher)
    {
        var battle = rules.OpenField(Side, Side, Seed(id));
        battle.QueueCommand(new SpawnObstacles(Fortifications.GetObstacles(rules.Tables)));
        var seconds = rules.Tables.GameConfig.Get<int>(GameConfigKey.battle_timer_seconds);
        return (new Referee(battle, rules, seconds) { Watcher = watcher }, battle);
    }

    static int Seed(string id) => BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(id)));
}
