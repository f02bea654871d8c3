namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>
/// Freezes one enemy and all around it. Whoever outranks the hero is only slowed down; whoever ranks lower stays frozen for longer. The
/// one in the middle is hurt when the ice comes and when it breaks.
/// </summary>
public sealed class FrostMissileAbility : SpecialAbility<FrostMissileAbilityData>
{
    readonly LastingBuff ice;
    readonly List<ITarget> around = [];

    ITarget? enemy;
    bool isFired;
    float cold;
    float duration;
    float time;

    public FrostMissileAbility(AbilityUse use) : base(use) => ice = Lasting(BuffType.Freezing);

    public override void Update(float deltaTime)
    {
        if (enemy is null)
            Begin();
        if (enemy is null)
            return;
        if (!isFired)
            Aim(enemy);
        else if (time > duration)
            Thaw(enemy);
        time += deltaTime;
    }

    void Begin()
    {
        if (FindBest(Enemies, Data.TargetingType) is not { TargetCategory: not TargetableCategory.Fortification } found)
            return;
        enemy = found;
        around.AddRange(FindHurt(Enemies, enemy.Position, Data.Radius, healthWeight: 1));
        if (enemy is PlatoonEntity platoon)
            (cold, duration) = Compare(platoon.Level - Level);
        Fire();
        Weapon.AimAt(enemy);
    }

    (float Cold, float Duration) Compare(int levelsAbove) => levelsAbove > 0
        ? (Math.Min(1, Data.FailureChance * levelsAbove), Data.Duration)
        : (1, Math.Min(Data.MaxDuration, Data.Duration - Data.IncreasingPercent * levelsAbove));

    // They fly to the one they were meant for, whatever has become of it.
    void Aim(ITarget enemy)
    {
        if (Hero.IsDead)
            End();
        else if (time > Data.DamageDelay && Hero.Weapon.IsAimed())
            Freeze(enemy);
    }

    void Freeze(ITarget enemy)
    {
        isFired = true;
        foreach (var target in around)
        {
            if (target is { Targetable: true, TargetCategory: not TargetableCategory.Fortification })
                ice.Give(target, cold);
        }
        Hurt(enemy);
        Weapon.Release();
        Mark(enemy, DamageCause.Freezing);
    }

    void Thaw(ITarget enemy)
    {
        Hurt(enemy);
        End();
    }

    void Hurt(ITarget enemy) => Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.Freezing);
}
