/*
 * Gives the hero's side a damage buff and switches its platoons to the ability's targeting type,
 * and marks the enemy heroes. The first Update picks both groups, Begin applies the effects after
 * DelayTime, and the ability ends when the level-scaled duration has passed. GiveBack then returns
 * the platoons to the targeting type their weapons began with.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>All allies hit harder and turn on whom the hero prefers.</summary>
public sealed class RelentlessSpecialAbility : SpecialAbility<RelentlessSpecialAbilityData>
{
    readonly LastingBuff strength;
    readonly List<PlatoonEntity> allies = [];
    readonly List<ITarget> enemyHeroes = [];

    bool hasChosen;
    bool isActive;
    float delay;
    float time;

    public RelentlessSpecialAbility(AbilityUse use) : base(use) => strength = Lasting(BuffType.DamageModifier);

    public override void Update(float deltaTime)
    {
        if (!hasChosen)
            Choose();
        delay += deltaTime;
        if (delay < Data.DelayTime)
            return;
        if (!isActive)
            Begin();
        if (time >= Data.Duration + Data.DurationLevelScaling * Level)
            End();
        // Reached after the delay alone, so the duration is counted from Begin.
        time += deltaTime;
    }

    protected override void GiveBack()
    {
        // Before Begin nobody's targeting was changed, so there is nothing to restore.
        if (!isActive)
            return;
        foreach (var ally in allies)
            Prefer(ally, ally.Weapon.InitialTargetingType);
    }

    static void Prefer(PlatoonEntity ally, string targetingType)
    {
        if (!ally.IsDead)
            ally.ChangeTargetingType(targetingType);
    }

    void Choose()
    {
        hasChosen = true;
        allies.AddRange(FindWithin(Allies, Hero.Position).OfType<PlatoonEntity>());
        enemyHeroes.AddRange(
            FindRanked(Enemies, Data.TargetingType).Where(enemy => enemy.TargetCategory == TargetableCategory.Hero));
    }

    void Begin()
    {
        isActive = true;
        foreach (var ally in allies)
        {
            // The value is a factor: a multiplier of 0.2, a scaling of 0.01 and level 10 give 1.3.
            strength.Give(ally, 1 + Data.DamageMultiplier + Data.DamageLevelScaling * Level);
            Prefer(ally, Data.TargetingType);
        }
        foreach (var enemy in enemyHeroes)
            Mark(enemy, DamageCause.Relentless);
    }
}
