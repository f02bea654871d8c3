namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>Reinforcements fight beside the hero for a while. Whoever runs the battle calls them; here they fall.</summary>
public sealed class TroopSpawnSpecialAbility(AbilityUse use) : SpecialAbility<TroopSpawnSpecialAbilityData>(use)
{
    // Less, and the ability would be over before they have come.
    const float ShortestStay = 1;

    float lifeTime;

    public override void Update(float deltaTime)
    {
        lifeTime += deltaTime;
        if (lifeTime >= Math.Max(Data.MaxTime, ShortestStay))
            End();
    }

    // Nothing protects them from it.
    protected override void GiveBack()
    {
        foreach (var platoon in Use.Battalion.GetPlatoons())
        {
            if (platoon.Spawner != Hero.Id)
                continue;
            platoon.Buff(BuffType.Invincible, 0, Hero.Id);
            platoon.Damage(new Damage(
                platoon.Health * 2,
                platoon.Id,
                Vector3.Zero,
                DamageCause.Bullet,
                DamageCategory.Missile,
                DamageType.SimpleDamage,
                BoostedDamage: false,
                ProtectionModifier: 0));
        }
    }
}
