namespace Kelvarn.Bench;

using Kelvarn.AI.Events;

/// <summary>What goes on in a battle, quarter by quarter: a good one is still alive in the last.</summary>
sealed class BattleFlow
{
    readonly HashSet<AIGuid> walkers = [];
    readonly List<(float From, float To)> walks = [];
    readonly List<float> abilities = [];
    readonly List<float> deaths = [];
    float walkStart;

    /// <param name="Movement">The share of the time in which somebody moves.</param>
    /// <param name="Abilities">How many are used.</param>
    /// <param name="Deaths">How many fall.</param>
    public sealed record Quarter(double Movement, int Abilities, int Deaths);

    /// <summary>Seconds at which heroes used their abilities.</summary>
    public IReadOnlyList<float> Abilities => abilities;

    public void Follow(float time, AIEvent happened)
    {
        switch (happened)
        {
            case PlatoonMemberEvent { EventType: PlatoonMemberEventType.OnMoveBegun } moves:
                if (walkers.Count == 0)
                    walkStart = time;
                walkers.Add(moves.OwnerId);
                break;
            case PlatoonMemberEvent { EventType: PlatoonMemberEventType.OnMoveEnded } stands:
                Stop(time, stands.OwnerId);
                break;
            case PlatoonMemberDestroyed fallen:
                Stop(time, fallen.MemberId);
                deaths.Add(time);
                break;
            case SpecialAbilityUsed { NeedsActivation: false }:
                abilities.Add(time);
                break;
        }
    }

    public IReadOnlyList<Quarter> Quarters(float seconds)
    {
        var movement = walkers.Count > 0 ? [.. walks, (walkStart, seconds)] : walks;
        return [.. Enumerable.Range(0, 4).Select(number =>
        {
            var (from, to) = (number * seconds / 4, (number + 1) * seconds / 4);
            return new Quarter(
                movement.Sum(walk => Math.Max(0, Math.Min(walk.To, to) - Math.Max(walk.From, from))) / (to - from),
                abilities.Count(IsIn),
                deaths.Count(IsIn));

            bool IsIn(float time) => time >= from && time < to;
        })];
    }

    void Stop(float time, AIGuid walker)
    {
        if (walkers.Remove(walker) && walkers.Count == 0)
            walks.Add((walkStart, time));
    }
}
