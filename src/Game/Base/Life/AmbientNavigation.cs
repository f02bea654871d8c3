namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Somebody who does his round: at each of his places he has a look, and goes on to the next.</summary>
public sealed class AmbientNavigation(IReadOnlyList<Vector3> destination) : Component
{
    readonly Walker feet = new();
    int location;

    /// <summary>He begins with a look round.</summary>
    public bool Idle { get; init; }

    protected override void Started()
    {
        Object.Add(feet);
        feet.StandAt(destination[^1]);
        StartRoutine(GoRound(Object.Find<Animator>()?.Length ?? 0));
    }

    /// <param name="look">Seconds that it takes him to look once about him.</param>
    IEnumerator<Wait> GoRound(float look)
    {
        if (Idle)
            yield return LookRound();
        while (true)
        {
            feet.Send(destination[location]);
            while (!feet.HasArrived)
                yield return Wait.Frame;
            location = (location + 1) % destination.Count;
            yield return LookRound();
        }

        Wait LookRound() => Wait.For(look * Random.Shared.Next(2, 5));
    }
}
