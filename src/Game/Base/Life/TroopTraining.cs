/*
 * Runs an endless round of exercises, in which each public method plays the next clip. Started
 * draws the limits and plays PushUpStart; PushUpTracker repeats push-ups until their limit, Rest
 * leads over to the jumps, and StarJumpTracker begins a new round. Both trackers share one count,
 * so their calls must not mix.
 */
namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>A recruit who gets fit: push-ups, a rest, jumps, and all over again. His movements call him when they end.</summary>
public sealed class TroopTraining : Component
{
    Animator? unitAnimator;
    float restTime;
    int count;
    int pushUpCount;
    int starJumpCount;

    public void PushUpTracker()
    {
        if (IsDone(pushUpCount))
            PushUpEnd();
        else
            PushUp();
    }

    public void StarJumpTracker()
    {
        if (IsDone(starJumpCount))
            PhysicalExerciseStart();
        else
            StarJump();
    }

    public void Rest() => StartRoutine(RestAWhile());

    public void PhysicalExerciseStart()
    {
        SetExerciseLimit();
        PushUpStart();
    }

    public void PushUpStart() => unitAnimator?.Play("PushUpStart");

    public void PushUp() => unitAnimator?.Play("PushUp");

    public void PushUpEnd() => unitAnimator?.Play("PushUpEnd");

    public void StarJump() => unitAnimator?.Play("StarJump");

    protected override void Started()
    {
        // Nobody keeps exactly the time of the others.
        unitAnimator = Object.Find<Animator>();
        unitAnimator?.Speed = 0.85f + Random.Shared.NextSingle() * 0.15f;
        PhysicalExerciseStart();
    }

    /// <summary>
    /// The upper bounds are left out by Next: 5 to 14 repeats, and 2 to 4 whole seconds of rest.
    /// </summary>
    void SetExerciseLimit() =>
        (pushUpCount, restTime, starJumpCount) = (Random.Shared.Next(5, 15), Random.Shared.Next(2, 5), Random.Shared.Next(5, 15));

    /// <summary>
    /// Counts the call too, and starts again from 0 once done: with a limit of 5, five calls give
    /// false and the sixth true.
    /// </summary>
    bool IsDone(int limit)
    {
        var isDone = count >= limit;
        count = isDone ? 0 : count + 1;
        return isDone;
    }

    IEnumerator<Wait> RestAWhile()
    {
        unitAnimator?.Play("Idle");
        yield return Wait.For(restTime);
        StarJump();
    }
}
