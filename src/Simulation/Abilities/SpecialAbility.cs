namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;
using Kelvarn.Heroes;

/// <summary>
/// What all kinds of abilities share. A kind reads its numbers, acts in its <see cref="Update"/> and calls <see cref="End"/>.
/// However it ends, the hero gets its weapon back, nobody keeps a <see cref="LastingBuff"/>, and the charge was spent once.
/// </summary>
/// <typeparam name="TData">The numbers of the kind.</typeparam>
public abstract class SpecialAbility<TData>(AbilityUse use) : ISpecialAbility
    where TData : ISpecialAbilityData
{
    // An ability that reaches everybody.
    protected const float WholeField = 10000;

    readonly List<LastingBuff> buffs = [];
    readonly List<ITarget> found = [];

    public ITarget Owner => use.Owner;

    public bool Expired { get; private set; }

    protected AbilityUse Use => use;

    protected TData Data { get; } = (TData)use.Definition.Data!;

    protected PlatoonEntity Hero => use.Owner;

    protected WeaponHold Weapon { get; } = new(use.Owner);

    protected int Level => use.OwnerData.Level;

    protected BattleRole Enemies => use.Owner.Role.Enemy();

    protected BattleRole Allies => use.Owner.Role;

    /// <summary>What a usual hit of the hero did at the moment it used the ability.</summary>
    protected float BaseDamage { get; } = use.OwnerData.Ammo.AverageDamage;

    /// <summary>The health of the unhurt hero, from which heals derive theirs.</summary>
    protected float FullHealth => use.OwnerData.Stats is HeroStats hero ? hero.MaxHeroHitPoints : use.OwnerData.InitialHealth;

    public abstract void Update(float deltaTime);

    public virtual void SetAsExpired()
    {
        if (!use.Kind.IsUnstoppable)
            End();
    }

    public void End()
    {
        if (Expired)
            return;
        Expired = true;
        foreach (var buff in buffs)
            buff.Lift();
        Weapon.Release();
        GiveBack();
        use.Report();
    }

    /// <summary>Undoes whatever else the kind has done to others; called once.</summary>
    protected virtual void GiveBack()
    {
    }

    /// <summary>A state that the ability can put on units.</summary>
    protected LastingBuff Lasting(BuffType type)
    {
        var buff = new LastingBuff(type, use.Owner.Id);
        buffs.Add(buff);
        return buff;
    }

    /// <summary>What a hero gains in whole steps as it rises.</summary>
    protected int WholeSteps(float perLevel) => (int)MathF.Floor(perLevel * Level);

    /// <summary>Hits or heals within a time. As the hero rises there are more of them, and the time grows too.</summary>
    protected TickSeries GrowingSeries(float seconds, int count, float perLevel, float lead = 0) =>
        TickSeries.Within(seconds + perLevel * Level, count + WholeSteps(perLevel), lead);

    /// <summary>Whether the hero points at the target that it was turned on. Whoever has lost its target gets its weapon back, for
    /// the ability to choose another; the dead choose nobody.</summary>
    protected bool WaitForAim()
    {
        if (Weapon.IsAimed)
            return true;
        if (Hero.IsDead)
            End();
        else if (!Weapon.HasTarget)
            Weapon.Release();
        return false;
    }

    /// <summary>Shows that the ability takes effect.</summary>
    protected void Fire(IReadOnlyList<ITarget>? targets = null) => Raise(new SpecialAbilityFired(use.Owner, targets));

    /// <summary>Shows a hit, or that somebody is chosen.</summary>
    protected void Mark(ITarget target, DamageCause look, Vector3 offset = default) =>
        Raise(new SpecialAbilityTargetedEvent(target.Id, use.Definition.Key, look, offset));

    /// <param name="protectionModifier">How much of the target's protection counts, 1 for all of it.</param>
    protected void Strike(
        ITarget target,
        float amount,
        DamageCause cause,
        DamageType type = DamageType.SimpleDamage,
        float protectionModifier = 1) =>
        ((IDamageable)target).Damage(new Damage(
            amount, use.Owner.Id, Vector3.UnitY, cause, DamageCategory.SpecialAbility, type, false, protectionModifier));

    protected void Heal(ITarget target, float amount) =>
        ((IDamageable)target).Buff(BuffType.HealFlat, amount, use.Owner.Id);

    protected void Raise(AIEvent happened) => use.Battlefield.Events.Enqueue(happened);

    /// <summary>Whom a targeting type likes best.</summary>
    protected ITarget? FindBest(BattleRole side, string targetingType, TargetType attackType = TargetType.All) =>
        use.TargetLocator.FindTarget(new FindTargetingArgs(side, attackType, targetingType, use.Owner.Layer));

    /// <summary>All of a side, best first. The list is good until the next search, like those of the other searches.</summary>
    protected List<ITarget> FindRanked(BattleRole side, string targetingType, TargetType attackType = TargetType.All)
    {
        use.TargetLocator.FindTargets(new FindTargetingArgs(side, attackType, targetingType, use.Owner.Layer), found);
        return found;
    }

    /// <summary>All of a side around a place, the worst hurt first unless another weight is given.</summary>
    protected List<ITarget> FindHurt(BattleRole side, Vector3 place, float range = WholeField, float healthWeight = 20)
    {
        use.TargetLocator.FindTargets(
            new FindTargetArgs(
                place, Vector3.UnitZ, 360, range, 0, "", TargetType.All, side, 1, healthWeight, DistanceWeight: 1, Layer: 0),
            found);
        return found;
    }

    /// <summary>All of a side whom a ball around a place touches, in the order of the field.</summary>
    protected List<ITarget> FindWithin(BattleRole side, Vector3 place, float radius = WholeField)
    {
        use.TargetLocator.FindTargetsInRadius(place, radius, side, found);
        return found;
    }

    /// <summary>The enemies within a ball that abilities can hit: no buildings.</summary>
    protected List<ITarget> FindExposed(Vector3 place, float radius = WholeField)
    {
        var enemies = FindWithin(Enemies, place, radius);
        enemies.RemoveAll(static enemy => !enemy.TargetableBySpecial);
        return enemies;
    }
}
