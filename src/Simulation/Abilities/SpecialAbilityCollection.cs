namespace Kelvarn.AI.Abilities;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Heroes;

/// <summary>The heroes' abilities at work, one for each hero, and the charge of all.</summary>
public sealed class SpecialAbilityCollection
{
    readonly OrderedDictionary<AIGuid, (ISpecialAbility Ability, AbilityUse Use)> abilities = [];
    readonly OrderedDictionary<AIGuid, AbilityTimer> timers = [];
    readonly List<AIGuid> ended = [];

    /// <summary>Starts an ability. One that its hero still has at work is ended.</summary>
    public void AddSpecialAbility(ISpecialAbility special, AbilityUse use)
    {
        if (abilities.TryGetValue(special.Owner.Id, out var running))
            running.Ability.End();
        abilities[special.Owner.Id] = (special, use);
    }

    /// <summary>Interrupts a hero's ability. Some kinds go on.</summary>
    public void TryToExpireSpecialAbility(AIGuid ownerId)
    {
        if (abilities.TryGetValue(ownerId, out var running))
            running.Ability.SetAsExpired();
    }

    public bool IsAbilityActive(AIGuid id) => abilities.ContainsKey(id);

    /// <summary>The hero's ability is at work and has not spent its charge yet.</summary>
    public bool IsChargeHeld(AIGuid ownerId) => abilities.TryGetValue(ownerId, out var running) && !running.Use.IsReported;

    public bool TryGetActivableAbilityByOwner(AIGuid ownerId, [MaybeNullWhen(false)] out IActivableAbility ability)
    {
        ability = abilities.TryGetValue(ownerId, out var running) ? running.Ability as IActivableAbility : null;
        return ability is not null;
    }

    /// <summary>The charge of a hero's ability; none for troops.</summary>
    public AbilityTimer? AddAbilityTimer(AIGuid ownerId, BattleRole role, IBattleStats stats)
    {
        if (!timers.TryGetValue(ownerId, out var timer) && stats is HeroStats hero)
            timers.Add(ownerId, timer = new AbilityTimer(ownerId, role, hero));
        return timer;
    }

    public bool TryGetAbilityTimer(AIGuid id, [MaybeNullWhen(false)] out AbilityTimer timer) => timers.TryGetValue(id, out timer);

    public void Update(float deltaTime)
    {
        for (var i = 0; i < abilities.Count; i++)
        {
            var (ownerId, (ability, _)) = abilities.GetAt(i);
            if (!ability.Expired)
                ability.Update(deltaTime);
            if (ability.Expired)
                ended.Add(ownerId);
        }
        Drop(abilities);
    }

    public void UpdateTimers(float deltaTime)
    {
        for (var i = 0; i < timers.Count; i++)
        {
            var (ownerId, timer) = timers.GetAt(i);
            timer.Update(deltaTime);
            if (timer.Destroyed)
                ended.Add(ownerId);
        }
        Drop(timers);
    }

    void Drop<T>(OrderedDictionary<AIGuid, T> from)
    {
        foreach (var ownerId in ended)
            from.Remove(ownerId);
        ended.Clear();
    }
}
