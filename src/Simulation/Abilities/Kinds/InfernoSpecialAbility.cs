namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>All heroes of a side are shielded and land more critical hits, each of the two for its own time.</summary>
public sealed class InfernoSpecialAbility : SpecialAbility<InfernoAbilityData>
{
    readonly List<ITarget> heroes = [];
    readonly LastingBuff shield;
    readonly LastingBuff precision;

    float lifeTime;
    float activeTime;
    bool hasBegun;

    public InfernoSpecialAbility(AbilityUse use) : base(use)
    {
        shield = Lasting(BuffType.ProtectionPercent);
        precision = Lasting(BuffType.CriticalChangeAdditive);
    }

    public override void Update(float deltaTime)
    {
        if (heroes.Count == 0)
            Choose();
        if (lifeTime >= Data.DelayAbility)
            Burn(deltaTime);
        lifeTime += deltaTime;
    }

    // The hero finds itself, too: its flames are twice as bright. Smoke may hide it from the search.
    void Choose()
    {
        heroes.Add(Hero);
        foreach (var ally in FindWithin(Allies, Hero.Position))
        {
            if (ally.TargetCategory == TargetableCategory.Hero)
                heroes.Add(ally);
        }
    }

    void Burn(float deltaTime)
    {
        if (!hasBegun)
            Begin();
        var shieldTime = Data.ShieldDuration + Data.ShieldDurationLevelScaling * Level;
        var precisionTime = Data.BuffDuration + Data.BuffDurationLevelScaling * Level;
        // What has burnt down leaves no room for another of its kind until the rest is out.
        if (activeTime >= shieldTime)
            shield.Renew(0);
        if (activeTime >= precisionTime)
            precision.Renew(0);
        if (activeTime >= Math.Max(shieldTime, precisionTime))
            End();
        activeTime += deltaTime;
    }

    void Begin()
    {
        hasBegun = true;
        foreach (var hero in heroes)
        {
            shield.Give(hero, Data.BasePercent + Data.BasePercentLevelScaling * Level);
            precision.Give(hero, Data.BuffValue);
            Mark(hero, DamageCause.FirewallAlly);
        }
    }
}
