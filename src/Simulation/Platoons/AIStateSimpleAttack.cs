/*
 * Leads a platoon from its order to its target and on to the next. Enter sets the weapon's target
 * and asks the platoon for a way; once the search has reported back, Update runs Advance, Fight or
 * LookForTarget. Each of these may end in GoTo, which puts the state back to PathPending until
 * onPathSearched is called. The target is kept in weapon.Target, and changes are told to the
 * members through the battlefield's events at the end of a step.
 */
namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.State;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;

/// <summary>Goes to a target, stops within range, aims and fires, and picks the next one.</summary>
public class AIStateSimpleAttack : IState
{
    // Seconds. Whoever would follow every step of its target at once would start and stop all the time.
    const float Patience = 1;

    private protected readonly Battlefield battlefield;
    private protected readonly IWeapon weapon;
    private protected readonly IPathTraverser pathTraverser;

    readonly TargetLocator targetLocator;
    readonly PathFindingInput pathFindingInput;
    readonly BattleRole role;
    readonly int layer;
    readonly bool isStationary;
    readonly Action onPathSearched;
    readonly Func<ITarget, bool>? isInReach;
    readonly List<PlatoonMemberEventType> events = [];

    private protected IPlatoon? platoon;
    private protected bool aimed;

    State state;
    Vector3 lastTargetPosition;
    float outOfReach;

    // What the members' figures were last told.
    bool moving;
    bool hasTarget;
    bool fired;

    /// <param name="isStationary">Its platoon never moves.</param>
    public AIStateSimpleAttack(
        Battlefield battlefield,
        TargetLocator targetLocator,
        IWeapon weapon,
        IPathTraverser pathTraverser,
        PathFindingInput pathFindingInput,
        int layer,
        bool isStationary)
    {
        this.battlefield = battlefield;
        this.targetLocator = targetLocator;
        this.weapon = weapon;
        this.pathTraverser = pathTraverser;
        this.pathFindingInput = pathFindingInput;
        this.layer = layer;
        this.isStationary = isStationary;
        // Who cannot go to its target has to take one that is near.
        isInReach = isStationary ? IsInRange : null;
        role = pathFindingInput.Role;
        // Without a way the platoon stays on its old one, or where it stands.
        onPathSearched = () => state = State.Enroute;
    }

    enum State
    {
        /// <summary>
        /// The first value, so a new object starts here: until an order arrives, Update only moves
        /// the weapon on and does not touch platoon, which is still null.
        /// </summary>
        PathPending,
        Enroute,
        ArrivedWithTarget,
        ArrivedWithoutTarget,
    }

    public void Enter(StateArgs? stateArgs)
    {
        if (stateArgs is not PlatoonCommandArgs order)
            return;
        aimed = false;
        platoon = order.Platoon;
        // The target comes first because GoTo's destination is read back from weapon.Target; when
        // nobody is found, the platoon heads for the ordered position.
        SetTarget(targetLocator.FindTargetById(order.TargetId));
        GoTo(weapon.Target?.Position ?? order.Position);
    }

    public void Update(float deltaTime)
    {
        var mover = pathTraverser.Get();
        weapon.Update(mover.Position, mover.Direction, deltaTime);
        if (state == State.PathPending)
            return;

        if (state == State.Enroute)
            Advance(deltaTime);
        else if (state == State.ArrivedWithTarget && weapon.Target is { Targetable: true } target)
            Fight(target, deltaTime);
        else
            LookForTarget();
        TellMembers();
    }

    public void Exit()
    {
        // A search left running would call back and lay out a new way after this state has ended.
        platoon?.CancelSearchPath();
        pathTraverser.Init([], null);
    }

    void Advance(float deltaTime)
    {
        pathTraverser.Update(deltaTime);
        if (pathTraverser.Get().Done)
            state = weapon.Target is { Targetable: true } ? State.ArrivedWithTarget : State.ArrivedWithoutTarget;
        else if (weapon.Target is { } target)
            Follow(target);
    }

    void Fight(ITarget target, float deltaTime)
    {
        if (IsInRange(target))
        {
            outOfReach = 0;
            Shoot(target, deltaTime);
            return;
        }
        if (isStationary)
        {
            // An ability that holds the gun aims as far as it likes.
            if (!weapon.Disabled)
                LookForTarget();
            return;
        }
        // A target that only stepped out of reach may stay where it is now. Nobody waits for it for the rest of the battle.
        outOfReach += deltaTime;
        // With steps of 0.25 seconds, the fourth in a row out of range starts a new search, and
        // GoTo sets the count back to 0.
        if (outOfReach >= Patience)
            GoTo(target.Position);
        else
            Follow(target);
    }

    void Follow(ITarget target)
    {
        // Measured from the last destination, so small moves keep the old way: with a range of 10,
        // a target 8 away from it starts no search, one 11 away does.
        if (Vector3.Distance(target.Position, lastTargetPosition) > weapon.Range)
            GoTo(target.Position);
        // Who cannot move never reaches the place of a target that is gone, and must look for another where it stands.
        if (IsInRange(target) || (isStationary && !target.Targetable))
            platoon!.ForceAttack();
    }

    void LookForTarget()
    {
        // After a fight the old target is gone or out of reach, so it is let go even when no other
        // is found. The state then stays ArrivedWithoutTarget, and the next step looks again.
        if (state == State.ArrivedWithTarget)
            weapon.Target = null;
        state = State.ArrivedWithoutTarget;
        var wanted = new FindTargetingArgs(role.Enemy(), weapon.AttackType, weapon.TargetingType, layer);
        if (targetLocator.FindTarget(wanted, isInReach) is not { Targetable: true } target)
            return;
        SetTarget(target);
        if (IsInRange(target))
            state = State.ArrivedWithTarget;
        else
            GoTo(target.Position);
    }

    void Shoot(ITarget target, float deltaTime)
    {
        // Aiming and firing take separate steps: the step that finds the gun aimed only sets the
        // flag, and a shot needs the check to hold again in a later one. A gun that has slipped
        // off spends a step on clearing the flag before it turns again.
        if (!aimed)
        {
            pathTraverser.RotateTowards(deltaTime, target.Position);
            aimed = weapon.IsAimed();
        }
        else if (!weapon.IsAimed())
        {
            aimed = false;
        }
        else if (weapon.IsReloaded())
        {
            // A target on the very spot of the gun gives no direction, so the mover's own is used.
            weapon.Direction = Vector3Utility.NormalizeOr(
                target.Position - weapon.Position, pathTraverser.Get().Direction);
            fired = weapon.Fire();
        }
    }

    void SetTarget(ITarget? target)
    {
        if (target is not null && weapon.Target is { } current && target.Id != current.Id)
            aimed = false;
        weapon.Target = target;
    }

    void GoTo(Vector3 destination)
    {
        // Set before the search is asked for, so that a callback which comes at once and sets
        // Enroute is not overwritten.
        state = State.PathPending;
        outOfReach = 0;
        lastTargetPosition = destination;
        var mover = pathTraverser.Get();
        pathFindingInput.StartPosition = mover.Position;
        pathFindingInput.TargetPosition = destination;
        if (pathFindingInput is PathFindingInputSteered steered)
        {
            steered.InitialDirection = Helper.GetDirectionFromXZ(
                (int)MathF.Round(mover.Direction.X), (int)MathF.Round(mover.Direction.Z));
        }
        platoon!.SearchPath(pathFindingInput, onPathSearched);
    }

    /// <summary>
    /// The traverser's error widens the ring on both sides: range 10, inner range 2 and error 0.5
    /// give 1.5 to 10.5. An inner range smaller than the error becomes 0.
    /// </summary>
    bool IsInRange(ITarget target) => Helper.IsWithinRange(
        pathTraverser.Get().Position,
        target,
        weapon.Range + pathTraverser.MaxError,
        Math.Max(weapon.InnerRange - pathTraverser.MaxError, 0));

    void TellMembers()
    {
        events.Clear();
        var mover = pathTraverser.Get();
        // Equal means outdated: moving is true though the mover is done or blocked, or false
        // though it is under way. Flipping the flag puts either right, so one change gives one
        // event.
        if (moving == (mover.Done || mover.Blocked))
        {
            moving = !moving;
            events.Add(moving ? PlatoonMemberEventType.OnMoveBegun : PlatoonMemberEventType.OnMoveEnded);
        }
        if (hasTarget != weapon.Target is not null)
        {
            hasTarget = !hasTarget;
            events.Add(hasTarget ? PlatoonMemberEventType.OnTargetAcquired : PlatoonMemberEventType.OnTargetLost);
        }
        if (fired)
        {
            fired = false;
            events.Add(PlatoonMemberEventType.OnWeaponFired);
        }
        if (events.Count == 0)
            return;
        foreach (var member in platoon!.Members)
        {
            foreach (var happened in events)
                battlefield.Events.Enqueue(new PlatoonMemberEvent(member.Id, happened));
        }
    }
}
