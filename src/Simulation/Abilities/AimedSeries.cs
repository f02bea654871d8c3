namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>
/// The hero strikes one enemy after another with its own weapon. Each is chosen shortly before its turn and aimed at; when the
/// shot is out, the hit lands at its time.
/// </summary>
public abstract class AimedSeries<TData>(AbilityUse use) : SpecialAbility<TData>(use)
    where TData : ISpecialAbilityData
{
    ITarget? target;
    bool isFired;

    protected abstract TickSeries Shots { get; }

    /// <summary>Without anybody to aim at it ends, instead of waiting for the next turn or choosing again.</summary>
    protected virtual bool NeedsTarget => false;

    public override void Update(float deltaTime)
    {
        if (Shots.IsOver)
        {
            End();
            return;
        }
        Shots.Pass(deltaTime);
        if (target is null && Shots.IsNear && !Choose())
        {
            End();
            return;
        }
        if (isFired)
            Land();
        else if (target is not null)
            Aim(target);
        else if (NeedsTarget)
            End();
    }

    /// <summary>Whom to strike next; nobody ends the ability.</summary>
    protected abstract ITarget? ChooseTarget();

    /// <summary>The hero aims, and the shot is out.</summary>
    protected abstract void Launch(ITarget target);

    protected abstract void Hit(ITarget target);

    bool Choose()
    {
        target = ChooseTarget();
        if (target is null)
            return false;
        Weapon.AimAt(target);
        return true;
    }

    void Aim(ITarget target)
    {
        if (WaitForAim())
        {
            isFired = true;
            Launch(target);
            return;
        }
        this.target = Weapon.Target;
        if (this.target is null && NeedsTarget)
            End();
    }

    void Land()
    {
        if (!Shots.IsDue)
            return;
        Hit(target!);
        target = null;
        isFired = false;
        Shots.Next();
    }
}
