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
    static readonly Dictionary<string, float> noBonuses = [];

    /// <summary>The sides whose heroes use their abilities as soon as they are charged.</summary>
    public BattleRole Automatic { get; private set; } = BattleRole.All;

    /// <summary>Heroes that are charged already don't wait for the next time.</summary>
    public void SwitchAutomatic(BattleRole side, bool isOn)
    {
        Automatic = isOn ? Automatic | side : Automatic & ~side;
        if (!isOn)
            return;
        foreach (var hero in heroes.Values)
            UseWhenReady(hero.AbilityTimer!);
    }

    /// <summary>A hero uses its ability, if it is charged.</summary>
    public void UseAbility(AIGuid heroId)
    {
        if (standing.ContainsKey(heroId)
            && heroes.TryGetValue(heroId, out var hero)
            && hero.PlatoonData.PlatoonMetaData is BattleHeroMetaData look
            && rules.Tables.SpecialAbilities.Get(look.SpecialAbility) is { } ability)
        {
            battle.QueueCommand(new TriggerSpecialAbility((ITarget)hero.Platoon, hero.PlatoonData, ability));
        }
    }

    /// <summary>The word for an ability that waits for it.</summary>
    public void ActivateAbility(AIGuid heroId)
    {
        if (heroes.TryGetValue(heroId, out var hero))
            battle.QueueCommand(new ActivateSpecialAbility((ITarget)hero.Platoon));
    }

    AbilityTimer? FindTimer(AIGuid id) => heroes.GetValueOrDefault(id)?.AbilityTimer;

    void UseWhenReady(AbilityTimer timer)
    {
        if (timer.Ready && Automatic.HasFlag(timer.Role))
            UseAbility(timer.OwnerId);
    }

    void ChargeAnew(SpecialAbilityUsed used)
    {
        if (!heroes.TryGetValue(used.Owner.Id, out var hero))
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
        var first = (int)platoon.Position.X - call.XOffset / 2 - (call.TroopAmount - 2) * call.XOffset;
        var z = Math.Clamp((int)platoon.Position.Z + call.YOffset, 0, field.Length - 1);
        for (var i = 0; i < call.TroopAmount; i++)
        {
            var troop = PlatoonData.FromTroopName(
                rules, call.TroopKey, data.Level, data.Tier, health: 1, platoon.Layer, noBonuses);
            if (troop is null)
                return;
            var x = Math.Clamp(first + i * call.XOffset, 0, field.Width - 1);
            battle.QueueCommand(new SpawnPlatoonEntityImmediately(
                field.NextId(), platoon.PlatoonId, troop, x, z, platoon.Role, platoon.Slot));
        }
    }
}
