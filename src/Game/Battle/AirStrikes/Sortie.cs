namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Engine;

/// <summary>
/// The flight that is seen when a hero calls aircraft. The battle itself only knows whom they hit and when; the plane is over him at
/// that moment.
/// </summary>
sealed class Sortie : Component, ISpecialAttack, IUpdated
{
    /// <summary>Seconds that a bomb falls.</summary>
    const float Falling = 0.35f;

    readonly float speed;
    float untilHit;
    bool hasLaunched;

    /// <param name="seconds">Until the bombs hit.</param>
    /// <param name="isOwn">The player's heroes call theirs from behind him.</param>
    public Sortie(AIGuid id, SpecialAttackDefinition look, Vector3 target, float seconds, bool isOwn)
    {
        (Id, TargetPosition, untilHit, speed) = (id, target, seconds, look.PlaneSpeed);
        var start = isOwn ? look.PlaneStart : new Vector3(50 - look.PlaneStart.X, look.PlaneStart.Y, 50 - look.PlaneStart.Z);
        Direction = Vector3.Normalize((target - start) with { Y = 0 });
        Position = (target - Direction * speed * seconds) with { Y = look.PlaneStart.Y };
    }

    public AIGuid Id { get; }

    public Vector3 Position { get; private set; }

    public Vector3 TargetPosition { get; }

    public Vector3 Direction { get; }

    public float Speed => speed;

    public Event<ISpecialAttack> AttackLaunched { get; } = new();

    public Event<ISpecialAttack> AttackHit { get; } = new();

    public void Update()
    {
        var before = untilHit;
        untilHit -= Stage.Current.Time.Delta;
        Position += Direction * speed * Stage.Current.Time.Delta;
        if (!hasLaunched && untilHit <= Falling)
        {
            hasLaunched = true;
            AttackLaunched.Raise(this);
        }
        if (before > 0 && untilHit <= 0)
            AttackHit.Raise(this);
    }
}
