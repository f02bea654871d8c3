/*
 * Heals one ally at intervals over a duration that grows with the level. Update advances the
 * series, chooses a patient as the first heal draws near, and waits for the aim before Begin
 * fires. From the next update on, Treat heals whenever the series is due, and the ability ends
 * when the series is over.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>The hero aims at one ally and keeps healing it.</summary>
public sealed class TargetingHealSpecialAbility : SpecialAbility<TargetingHealAbilityData>
{
    readonly TickSeries heals;

    ITarget? patient;
    bool isFired;

    public TargetingHealSpecialAbility(AbilityUse use) : base(use)
    {
        // With a Time of 6, a scaling of 0.1 and level 20 this is 8.
        var duration = Data.Time + Data.TimeLevelScaling * Level;
        heals = TickSeries.Within(duration, TickSeries.CountIn(duration, Data.HealInterval), lead: Data.HealDelay);
    }

    public override void Update(float deltaTime)
    {
        if (heals.IsOver)
        {
            End();
            return;
        }
        heals.Pass(deltaTime);
        // Chosen late, so that the ranking reflects the allies' state close to the first heal.
        if (patient is null && heals.IsNear)
            Choose();
        if (patient is null)
            return;
        if (isFired)
            Treat(patient);
        else if (WaitForAim())
            Begin(patient);
        else
            patient = Weapon.Target;
    }

    void Choose()
    {
        foreach (var ally in FindRanked(Allies, Data.TargetingType))
        {
            if (!ally.TargetableBySpecial || (ally.TargetCategory == TargetableCategory.Hero && !Data.CanHealHeroes))
                continue;
            patient = ally;
            Weapon.AimAt(ally);
            return;
        }
    }

    void Begin(ITarget patient)
    {
        isFired = true;
        Fire();
        Mark(patient, DamageCause.TargetingHeal);
    }

    void Treat(ITarget patient)
    {
        if (!heals.IsDue)
            return;
        Heal(patient, Data.HealAmount + Data.HealScaling * Level);
        // Done after a heal and nowhere else, so a heal that falls due during aiming is held back,
        // not lost.
        heals.Next();
    }
}
