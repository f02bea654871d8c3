namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>
/// A state that comes over one side of the field after a while and lasts for some time. Whoever appears later is spared.
/// </summary>
public abstract class WideEffectAbility<TData> : SpecialAbility<TData>
    where TData : ISpecialAbilityData
{
    readonly LastingBuff effect;

    float time;
    bool hasBegun;

    protected WideEffectAbility(AbilityUse use, BuffType type) : base(use) => effect = Lasting(type);

    /// <summary>Seconds before it begins.</summary>
    protected abstract float Delay { get; }

    protected abstract float Duration { get; }

    protected abstract float Amount { get; }

    public override void Update(float deltaTime)
    {
        time += deltaTime;
        if (time < Delay)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
        }
        effect.Renew(Amount);
        if (time > Delay + Duration)
            End();
    }

    /// <summary>Chooses those who get it.</summary>
    protected abstract void Begin();

    protected void Give(ITarget target) => effect.Give(target, Amount);

    /// <summary>Chooses the hero and all its allies.</summary>
    protected void GiveToAllies(DamageCause look)
    {
        // Smoke hides the hero from its own search.
        GiveToAlly(Hero, look);
        foreach (var ally in FindHurt(Allies, Hero.Position))
        {
            if (ally is PlatoonEntity { TargetableBySpecial: true } && ally.Id != Hero.Id)
                GiveToAlly(ally, look);
        }
    }

    void GiveToAlly(ITarget ally, DamageCause look)
    {
        Give(ally);
        Mark(ally, look);
    }
}
