namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>An ability's hold on the weapon of its hero, which fires no shots of its own meanwhile.</summary>
public sealed class WeaponHold(PlatoonEntity hero)
{
    /// <summary>Whom the hero was turned on; nobody when it only holds its fire.</summary>
    public ITarget? Target { get; private set; }

    public bool IsHeld { get; private set; }

    /// <summary>The hero points at that very target.</summary>
    public bool IsAimed => HasTarget && hero.Weapon.IsAimed();

    /// <summary>The target can still be aimed at, and the hero does so.</summary>
    public bool HasTarget => Target is { Targetable: true } && !hero.IsDead && hero.Weapon.Target?.Id == Target.Id;

    /// <summary>The hero holds its fire.</summary>
    public void Take() => IsHeld = hero.Weapon.Disabled = true;

    /// <summary>The hero holds its fire and turns on a target.</summary>
    public void AimAt(ITarget target)
    {
        Take();
        Target = target;
        Turn(target.Id);
    }

    /// <summary>The hero fights on. Whoever was turned on somebody chooses anew.</summary>
    public void Release()
    {
        if (!IsHeld)
            return;
        IsHeld = hero.Weapon.Disabled = false;
        if (Target is null)
            return;
        Target = null;
        Turn(AIGuid.Default);
    }

    void Turn(AIGuid target)
    {
        if (!hero.IsDead)
            hero.AttackTo(target);
    }
}
