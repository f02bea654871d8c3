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

    /// <inheritdoc cref="Decide(Tables, string, IReadOnlyDictionary{string, BattleArenaSlot}, IReadOnlyDictionary{string, float}, Target)"/>
    public static (bool Wins, IReadOnlyDictionary<string, float> Heroes) Decide(Turn turn, string id, OpenBattle battle, Target target) =>
        Decide(
            turn.Tables,
            id,
            turn.Player.DescribeHeroes(turn.Tables, battle.Heroes).Concat(SquadUnits.DescribeTroops(battle.Platoons)).ToArmy(),
            BonusTotals.Combine(turn.GetBonuses(), target.FieldBonuses),
            target);

    /// <param name="army">The attacker's, by the places in which they stand.</param>
    /// <returns>Whether the attacker wins, and the health of his heroes by their places.</returns>
    public static (bool Wins, IReadOnlyDictionary<string, float> Heroes) Decide(
        Tables tables,
        string id,
        IReadOnlyDictionary<string, BattleArenaSlot> army,
        IReadOnlyDictionary<string, float> bonuses,
        Target target)
    {
        var rules = new ArmyRules(tables);
        if (tables.BattleArenas.Find(target.Arena) is not { } arena)
            return (false, new Dictionary<string, float>());
        var attacker = LineUp.Place(rules, arena.OffenseSlots, army, bonuses);
        var defender = LineUp.Place(rules, arena.DefenseSlots, target.Defenders, target.Bonuses);
        var health = attacker.Heroes.ToDictionary(hero => hero.Key, hero => hero.Value.InitialHealth);
        Dictionary<AIGuid, string> places = [];
        var battle = rules.OpenField(Side, Side, Seed(id));
        battle.QueueCommand(new SpawnObstacles(Fortifications.GetObstacles(tables)));
        var referee = new Referee(
            battle, rules, tables.GameConfig.Get<int>(GameConfigKey.battle_timer_seconds))
        {
            Watcher = Follow,
        };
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

    static int Seed(string id) => BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(id)));
}
