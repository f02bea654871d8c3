namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>
/// Lightning strikes one enemy after another, several times over. The first time it may stun them, and the storm doesn't end
/// before the last of them has come round.
/// </summary>
public sealed class ThunderStormSpecialAbility : SpecialAbility<ThunderStormSpecialAbilityData>
{
    readonly List<ITarget> targets = [];
    readonly LastingBuff stuns;

    int struck;
    int rounds;
    float sinceStrike;
    float pause;

    public ThunderStormSpecialAbility(AbilityUse use) : base(use) => stuns = Lasting(BuffType.Stun);

    public override void Update(float deltaTime)
    {
        if (targets.Count == 0)
            targets.AddRange(FindExposed(Hero.Position));
        stuns.Update(deltaTime);
        if (targets.Count > 0)
            Rage(deltaTime);
        if (rounds >= Data.Ticks && !stuns.IsActive)
            End();
    }

    // The storm can't be stopped, but nobody stays stunned.
    public override void SetAsExpired() => stuns.Lift();

    void Rage(float deltaTime)
    {
        sinceStrike += deltaTime;
        if (sinceStrike >= Data.DamageDelay && struck < targets.Count)
        {
            Hit(targets[struck]);
            sinceStrike = 0;
            struck++;
        }
        if (struck < targets.Count || rounds >= Data.Ticks)
            return;
        if (pause > Data.TickTime)
        {
            rounds++;
            struck = 0;
            pause = 0;
        }
        pause += deltaTime;
    }

    void Hit(ITarget target)
    {
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.ThunderStorm);
        var stunned = Use.Battlefield.Random.Value <= Data.BaseStunChance + Data.StunLevelScale * Level;
        if (rounds > 0)
            return;
        if (stunned)
        {
            Mark(target, DamageCause.ThunderStormStun);
            stuns.Give(target, 1, Data.StunSeconds);
        }
        Mark(target, DamageCause.ThunderStorm);
    }
}
