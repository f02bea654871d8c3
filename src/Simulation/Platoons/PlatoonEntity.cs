/*
 * Ties a platoon's weapon, path and state machine together and answers for it towards those who
 * aim at it. Initialize has to come before Update: it adds the unit, fixes the place that drawing
 * starts from and enters the Attack state. Update hands the current modifiers to the weapon,
 * retries a blocked path, and then lets the state machine act unless the platoon is stunned. Place
 * and speed are read from the path traverser at each access, while RememberPlace keeps a copy for
 * PositionAt and DirectionAt to blend from.
 */
namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.State;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;
using Kelvarn.Heroes;

/// <summary>A hero or a troop platoon on the field: what weapons and abilities aim at, hurt, heal and change.</summary>
public sealed partial class PlatoonEntity : IPlatoon, ITarget, IDamageable
{
    readonly Battlefield battlefield;
    readonly PlatoonMetaData data;
    readonly IPathTraverser pathTraverser;
    readonly StateMachine stateMachine;
    readonly AbilityTimer? abilityTimer;
    readonly List<PlatoonEntityMember> members = [];

    (Vector3 Position, Vector3 Direction) before;

    /// <summary>
    /// The weapon must still have its base values, since its critical chance and turn speed are
    /// kept as the initial ones. The blocked callback reads lastPathInput when it is called, not
    /// here.
    /// </summary>
    public PlatoonEntity(
        SpawnPlatoonEntityImmediately spawn,
        Battlefield battlefield,
        IWeapon weapon,
        IPathTraverser pathTraverser,
        StateMachine stateMachine,
        AbilityTimer? abilityTimer,
        AStarScheduler pathSearches,
        CostMap costMap)
    {
        (Spawner, PlatoonId, Role, Slot) = (spawn.Spawner, spawn.PlatoonId, spawn.Role, spawn.Slot);
        (Layer, data) = (spawn.Platoon.Layer, spawn.Platoon.PlatoonMetaData);
        (this.battlefield, Weapon, this.pathTraverser) = (battlefield, weapon, pathTraverser);
        (this.stateMachine, this.abilityTimer) = (stateMachine, abilityTimer);
        (this.pathSearches, this.costMap) = (pathSearches, costMap);
        (initialCriticalChance, initialTurnSpeed) = (weapon.CriticalChance, weapon.TurnSpeed);
        (onPathSearched, onBlocked) = (OnPathSearched, () => OnBlockedPlatoon(lastPathInput!));

        // Heroes and troops start with at least 0.01 health, so 0 hit points become 0.01 while the
        // maximum stays as given. Stats of another kind give level, health and maximum 0.
        Power = spawn.Platoon.Stats.Power;
        (Level, Health, maxHealth) = spawn.Platoon.Stats switch
        {
            // A hero without health still takes the field.
            HeroStats hero => (hero.HeroLevel, Math.Max(0.01f, hero.HeroHitPoints), hero.MaxHeroHitPoints),
            TroopStats troop => (troop.TroopLevel, Math.Max(0.01f, troop.TroopHitPoints), troop.MaxTroopHitPoints),
            _ => (0, 0, 0),
        };
    }

    public AIGuid Spawner { get; }

    public AIGuid PlatoonId { get; }

    public AIGuid Id => PlatoonId;

    public BattleRole Role { get; }

    public string Slot { get; }

    public int Layer { get; }

    public int Level { get; }

    public float Power { get; }

    public float Radius => 1;

    public IWeapon Weapon { get; }

    public IReadOnlyList<IPlatoonMember> Members => members;

    public Vector3 Position => pathTraverser.Get().Position;

    public Vector3 Direction => pathTraverser.Get().Direction;

    /// <summary>
    /// A fraction of 0 gives the remembered place and 1 the present one: from X 2 to X 6, 0.25
    /// gives 3.
    /// </summary>
    public Vector3 PositionAt(float fraction) => Vector3Utility.Lerp(before.Position, Position, fraction);

    public Vector3 DirectionAt(float fraction) => Vector3Utility.Lerp(before.Direction, Direction, fraction);

    public float Speed => pathTraverser.Get().Speed;

    public string TargetCategory => data.TargetCategory;

    public IReadOnlyList<string> TargetTags => data.TargetTags;

    public string MovementType => data.MovementType;

    public bool Stationary => data.StationaryTroop;

    public TargetType OwnType => pathTraverser is PathTraverserFlying ? TargetType.Air : TargetType.Ground;

    public bool TargetableBySpecial => TargetableCategory.IsTargetableBySpecial(TargetCategory);

    public float ChargePercentage => abilityTimer?.Progress ?? 0;

    /// <summary>Starts the attack. Without room to stand there are no members, and the platoon is lost.</summary>
    public void Initialize(bool hasRoom)
    {
        if (hasRoom)
            members.Add(new PlatoonEntityMember(battlefield.NextId(), this));
        // Without this, before would still be zero and PositionAt would blend from the origin.
        RememberPlace();
        Attack(Position, AIGuid.Default);
    }

    /// <summary>What is shown now begins here.</summary>
    public void RememberPlace() => before = (Position, Direction);

    public void Update(float delta)
    {
        // Written even while stunned, and before the state machine runs, so an attack in this step
        // uses the new values. Mobility 0.5 and a fire rate modifier of 1.2 give a buff of 0.6.
        Weapon.FireRateBuff = mobility * fireRateModifier;
        Weapon.TurnSpeedModifier = mobility;
        RetryBlockedPath(delta);
        if (!Stunned)
            stateMachine.Update(delta);
    }

    /// <summary>Changes what the platoon prefers to shoot at, and lets it choose anew.</summary>
    public void ChangeTargetingType(string targetingType)
    {
        Weapon.UpdateTargetingType(targetingType);
        if (!Weapon.Disabled)
            Attack(Position, AIGuid.Default);
    }

    /// <summary>Turns on this target; nobody leaves the choice to the platoon.</summary>
    public void AttackTo(AIGuid target) => Attack(Position, target);

    /// <summary>
    /// AIGuid.Default means that no target was ordered. A dying or dead platoon stays as it is,
    /// because the state machine refuses the change and logs a warning.
    /// </summary>
    void Attack(Vector3 position, AIGuid target) =>
        stateMachine.ChangeState(StateMachine.StateId.Attack, new PlatoonCommandArgs(this, position, target));
}
