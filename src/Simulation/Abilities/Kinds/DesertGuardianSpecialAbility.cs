namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>The hero is protected in two phases and draws the fire of every enemy.</summary>
public sealed class DesertGuardianSpecialAbility : SpecialAbility<DesertGuardianSpecialAbilityData>
{
    readonly LastingBuff shield;
    readonly List<PlatoonEntity> enemies = [];

    bool hasChosen;
    float delay;
    float time;

    public DesertGuardianSpecialAbility(AbilityUse use) : base(use) => shield = Lasting(BuffType.ProtectionPercent);

    public override void Update(float deltaTime)
    {
        if (!hasChosen)
        {
            hasChosen = true;
            enemies.AddRange(FindWithin(Enemies, Hero.Position).OfType<PlatoonEntity>());
        }
        delay += deltaTime;
        if (delay < Data.Delay)
            return;
        time += deltaTime;
        // Nobody can be drawn to whoever has fallen.
        if (Hero.IsDead || time >= Data.Phase1Duration + Data.Phase2Duration)
        {
            End();
            return;
        }
        Taunt();
        Protect(time < Data.Phase1Duration ? Data.Phase1Shield : Data.Phase2Shield);
    }

    // Everybody chooses anew.
    protected override void GiveBack()
    {
        if (time <= 0)
            return;
        foreach (var enemy in enemies)
        {
            if (IsFree(enemy))
                enemy.AttackTo(AIGuid.Default);
        }
    }

    // Whoever aims for an ability of its own is not distracted.
    static bool IsFree(PlatoonEntity enemy) => !enemy.IsDead && !enemy.Weapon.Disabled;

    void Taunt()
    {
        // Who can't see the hero would turn away from it at once.
        if (!Hero.Targetable)
            return;
        foreach (var enemy in enemies)
        {
            if (IsFree(enemy) && enemy.Weapon.Target?.Id != Hero.Id && CanReach(enemy))
                enemy.AttackTo(Hero.Id);
        }
    }

    bool CanReach(PlatoonEntity enemy) =>
        !enemy.Stationary || Helper.IsWithinRange(enemy.Position, Hero, enemy.Weapon.Range, enemy.Weapon.InnerRange);

    void Protect(float share)
    {
        if (shield.IsActive)
            shield.Renew(share);
        else
            shield.Give(Hero, share);
    }
}
