/*
 * Freezes the charge timer of the enemy hero within reach whose charge is furthest along, and sets
 * it going again when the hold runs out. The first Update picks that hero, aims and fires, or ends
 * the ability if there is none. Later updates follow one clock that includes the wind-up: Stop
 * freezes the timer, Restart releases it, and the ability ends once the hold is over and the use
 * is reported. GiveBack goes through Restart too, and isOver keeps the timer from being started
 * twice.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Stops the charge of the enemy hero that has most of it. Against higher levels it holds for less long.</summary>
public sealed class LockdownAbility(AbilityUse use) : SpecialAbility<LockdownSpecialAbilityData>(use)
{
    const float Reach = 100;

    AbilityTimer? charge;
    PlatoonEntity? enemy;
    float duration;
    float time;
    bool isStopped;
    bool isOver;

    public override void Update(float deltaTime)
    {
        if (enemy is null)
        {
            Begin();
            return;
        }
        // Counted from the end of the wind-up.
        var active = time - Data.WinupDelay;
        if (active > 0)
        {
            // Asked again on later updates, so a timer that was idle when the wind-up ended is
            // still frozen if it starts charging during the hold.
            if (!isStopped && !isOver && charge!.Charging)
                Stop(enemy);
            if (active >= duration)
                Restart();
            if (active >= Data.InactiveDuration)
            {
                Weapon.Release();
                Use.Report();
            }
            if (isOver && Use.IsReported)
                End();
        }
        time += deltaTime;
    }

    protected override void GiveBack() => Restart();

    void Begin()
    {
        foreach (var candidate in FindWithin(Enemies, Hero.Position, Reach))
        {
            if (candidate is PlatoonEntity { TargetCategory: TargetableCategory.Hero } hero
                && Use.Abilities.TryGetAbilityTimer(hero.Id, out var timer)
                && (charge is null || timer.Progress >= charge.Progress))
            {
                (enemy, charge) = (hero, timer);
            }
        }
        if (enemy is null)
        {
            End();
            return;
        }
        var levelsBelow = Hero.Level - enemy.Level;
        var step = levelsBelow > 0 ? Data.DurationStepUp : Data.DurationStepDown;
        // With Duration 10, steps of 1 up and 2 down and MinDuration 3, a hero two levels above
        // the enemy holds for 12, and one four levels below gets 10 - 8 = 2, raised to 3.
        duration = Math.Max(Data.MinDuration, Data.Duration + levelsBelow * step);
        Weapon.AimAt(enemy);
        Fire();
    }

    void Stop(ITarget enemy)
    {
        isStopped = true;
        charge!.StopTimer();
        Mark(enemy, DamageCause.Lockdown);
    }

    // Who did not charge anyway is left alone.
    void Restart()
    {
        if (isStopped && !isOver)
            charge!.StartTimer();
        isOver = true;
    }
}
