/*
 * Fires hero abilities once they are charged and handles what follows. UseWhenReady checks the
 * timer and whether the hero's side is automatic, and Use then queues the trigger command. When
 * the use is reported, ChargeAnew restarts the timer and, for a summoning ability, has CallTroops
 * queue the new platoons.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Who uses an ability when, and what comes of it.</summary>
public sealed partial class Referee
{
    /// <summary>
    /// Summoned troops get no owner's bonuses; the instance is shared, so it must stay empty.
    /// </summary>
    static readonly Dictionary<string, float> noBonuses = [];

    /// <summary>The sides whose heroes use their abilities as soon as they are charged.</summary>
    public BattleRole Automatic { get; private set; } = BattleRole.All;

    AbilityTimer? FindTimer(AIGuid id) => platoons.GetValueOrDefault(id)?.AbilityTimer;

    void UseWhenReady(PlatoonSpawned platoon)
    {
        if (platoon.AbilityTimer is { Ready: true } && Automatic.HasFlag(platoon.Platoon.Role))
            Use(platoon);
    }

    void Use(PlatoonSpawned platoon)
    {
        // Troops carry other metadata, so they end here, as does a hero whose ability the table
        // lacks.
        if (platoon.PlatoonData.PlatoonMetaData is BattleHeroMetaData look
            && rules.Tables.SpecialAbilities.Get(look.SpecialAbility) is { } ability)
        {
            battle.QueueCommand(new TriggerSpecialAbility((ITarget)platoon.Platoon, platoon.PlatoonData, ability));
        }
    }

    void ChargeAnew(SpecialAbilityUsed used)
    {
        if (!platoons.TryGetValue(used.Owner.Id, out var hero))
            return;
        hero.AbilityTimer!.ResetTimer();
        hero.AbilityTimer.StartTimer();
        if (used.SpecialAbility.Data is TroopSpawnSpecialAbilityData call)
            CallTroops(hero, call);
    }

    // They come in a row beside their hero, and never from outside the field.
    void CallTroops(PlatoonSpawned hero, TroopSpawnSpecialAbilityData call)
    {
        var (platoon, data, field) = (hero.Platoon, hero.PlatoonData, battle.Battlefield);
        // At X 20, three troops with an offset of 4 start at 20 - 2 - 4 = 14 and stand at 14, 18
        // and 22.
        var first = (int)platoon.Position.X - call.XOffset / 2 - (call.TroopAmount - 2) * call.XOffset;
        // Heroes rise to higher tiers than troops.
        var tier = Math.Min(data.Tier, rules.Tables.TroopTiers.Values.Select(each => each.TierLevel).DefaultIfEmpty().Max());
        var z = Math.Clamp((int)platoon.Position.Z + call.YOffset, 0, field.Length - 1);
        for (var i = 0; i < call.TroopAmount; i++)
        {
            var troop = PlatoonData.FromTroopName(
                rules, call.TroopKey, data.Level, tier, health: 1, platoon.Layer, noBonuses);
            // Key, level and tier are the same on each pass, so one failure means all would fail.
            if (troop is null)
                return;
            var x = Math.Clamp(first + i * call.XOffset, 0, field.Width - 1);
            battle.QueueCommand(new SpawnPlatoonEntityImmediately(
                field.NextId(), platoon.PlatoonId, troop, x, z, platoon.Role, platoon.Slot));
        }
    }
}
