namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Takes a share of the health that a few enemies have left. The hero must live to see it.</summary>
public sealed class ChokingFogSpecialAbility(AbilityUse use) : SpecialAbility<ChokingFogSpecialAbilityData>(use)
{
    readonly List<ITarget> enemies = [];

    float time;

    public override void Update(float deltaTime)
    {
        if (enemies.Count == 0)
            Begin();
        if (enemies.Count == 0 || Hero.IsDead)
        {
            End();
            return;
        }
        time += deltaTime;
        if (time >= Data.InactiveTime)
        {
            Weapon.Release();
            Use.Report();
        }
        // While the hero is still busy, the fog bites at every step.
        if (time >= Data.DamageDelay)
            Choke();
        if (time >= Math.Max(Data.DamageDelay, Data.InactiveTime))
            End();
    }

    void Begin()
    {
        foreach (var enemy in FindRanked(Enemies, Data.Targeting))
        {
            if (enemies.Count >= Data.TargetNum)
                break;
            if (!enemy.TargetableBySpecial)
                continue;
            enemies.Add(enemy);
            Mark(enemy, DamageCause.ChokingFog);
        }
        if (enemies.Count > 0)
            Weapon.Take();
    }

    void Choke()
    {
        foreach (var enemy in enemies)
            Strike(enemy, enemy.Health * Data.DamagePercent, DamageCause.ChokingFog);
    }
}
