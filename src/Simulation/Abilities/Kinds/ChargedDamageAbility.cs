/*
 * Moves through three states: it lists its enemies and aims at a main target, gathers force, then
 * strikes after a delay. The player's word and an overlong wait both lead through Activate, which
 * spends the ability's charge. The enemies are listed once at the start, so whoever comes into
 * reach later is not hit.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>
/// The hero gathers force until the player lets it go, or until it lets go by itself, and strikes every enemy around.
/// </summary>
public sealed class ChargedDamageAbility(AbilityUse use) : SpecialAbility<ChargedDamageAbilityData>(use), IActivableAbility
{
    const float Reach = 100;

    readonly List<ITarget> targets = [];

    ChargingState state;
    float chargingTime;
    float firingTime;

    enum ChargingState
    {
        Init,
        Charging,
        Fire,
    }

    public bool Activated => state == ChargingState.Fire;

    public override void Update(float deltaTime)
    {
        switch (state)
        {
            case ChargingState.Init:
                Begin();
                break;
            case ChargingState.Charging:
                if (chargingTime >= Data.MaxChargeDuration + Data.OverChargeDuration)
                    Activate();
                chargingTime += deltaTime;
                break;
            case ChargingState.Fire:
                // Checked before time is added, so even with a DamageDelay of 0 the blow falls on
                // the step after the release.
                if (firingTime >= Data.DamageDelay)
                    Burst();
                firingTime += deltaTime;
                break;
        }
    }

    public void Activate()
    {
        // Before it has begun there is nobody to strike.
        if (state != ChargingState.Charging)
            return;
        state = ChargingState.Fire;
        Fire();
        Use.Report();
        Mark(Weapon.Target!, DamageCause.ChargedDamage);
    }

    void Begin()
    {
        targets.AddRange(FindExposed(Hero.Position, Reach));
        var current = Hero.Weapon.Target;
        // The weapon's present target is preferred, else the first enemy found; with neither the
        // ability ends before the player is asked.
        var mainTarget = current is { TargetableBySpecial: true, Targetable: true } ? current : targets.FirstOrDefault();
        if (mainTarget is null)
        {
            End();
            return;
        }
        Weapon.AimAt(mainTarget);
        Use.ReportWaiting();
        state = ChargingState.Charging;
    }

    void Burst()
    {
        // With MaxChargeDuration 4, letting go at 3 gives 0.75 of BaseDamage; the overcharge time
        // adds nothing beyond 1.
        var force = Data.MaxChargeDuration > 0 ? Math.Min(1, chargingTime / Data.MaxChargeDuration) : 1;
        foreach (var target in targets)
            Strike(target, force * BaseDamage, DamageCause.ChargedDamage);
        End();
    }
}
