/*
 * Describes orders about platoons and special attacks as records, each passing its own
 * AICommandType to the base so that a receiver can tell them apart. MovePlatoon and
 * AttackWithPlatoon share the platoon id through PlatoonCommand; the others derive from AICommand
 * directly. Places come as separate x and z numbers, and a vector is built from them only for a
 * target position or for the text.
 */
namespace Kelvarn.AI.Commands;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.SpecialAttacks;
using Kelvarn.Battle;

// Armies are placed before the battle and fight by themselves. These orders to them are taken, logged and dropped.

public abstract record PlatoonCommand(AICommandType Type, AIGuid PlatoonId) : AICommand(Type)
{
    /// <summary>
    /// Prints the bare number, because the id's own ToString would wrap it in its "[AIGuid]" label.
    /// </summary>
    public override string ToString() => $"PlatoonCommand [platoon-id={PlatoonId.Value}]";
}

public sealed record MovePlatoon(AIGuid PlatoonId, int XPosition, int ZPosition)
    : PlatoonCommand(AICommandType.MovePlatoon, PlatoonId)
{
    /// <summary>
    /// Worked out at each call with the height at 0: XPosition 3 and ZPosition 7 give (3, 0, 7).
    /// </summary>
    public Vector3 TargetPosition => new(XPosition, 0, ZPosition);

    public override string ToString() => $"MovePlatoon, platoon-id={PlatoonId.Value}, target-position={TargetPosition}";
}

public sealed record AttackWithPlatoon(AIGuid PlatoonId, AIGuid TargetId)
    : PlatoonCommand(AICommandType.AttackWithPlatoon, PlatoonId)
{
    /// <summary>
    /// A record that declares no ToString gets a generated one listing its properties, so this line
    /// is needed to keep the base's text.
    /// </summary>
    public override string ToString() => base.ToString();
}

public sealed record AddSpawnablePlatoon(PlatoonData PlatoonData, int Layer, bool IsTutorial)
    : AICommand(AICommandType.AddSpawnablePlatoon)
{
    public override string ToString() => nameof(AddSpawnablePlatoon);
}

public sealed record AddSpawnableDonation(PlatoonData PlatoonData) : AICommand(AICommandType.AddSpawnableDonation)
{
    public override string ToString() => "";
}

public sealed record SpawnPlatoon(AIGuid PlatoonId, int XPos, int ZPos, bool IsTutorial) : AICommand(AICommandType.SpawnPlatoon)
{
    public override string ToString() => $"SpawnPlatoon [position={new Vector3(XPos, 0, ZPos)}]";
}

/// <summary>
/// Declares no ToString, so its text is the generated listing of its properties, platoon data
/// included.
/// </summary>
public sealed record SpawnPlatoonImmediately(AIGuid PlatoonId, PlatoonData Platoon, int PositionX, int PositionZ, BattleRole Role)
    : AICommand(AICommandType.SpawnPlatoonImmediately);

public sealed record SpawnFortifiedPlatoon(PlatoonData PlatoonData, int XPos, int ZPos, int Layer)
    : AICommand(AICommandType.SpawnFortifiedPlatoon)
{
    public override string ToString() => nameof(SpawnFortifiedPlatoon);
}

public sealed record AddSpawnableSpecialAttack(
    string InstanceId, string NameInternal, Ammo Ammo, BattleRole TargetRole, SpecialAttackData SpecialAttackData)
    : AICommand(AICommandType.AddSpawnableSpecialAttack)
{
    public override string ToString() => $"[AddSpawnableSpecialAttack] name={NameInternal}, ammo={Ammo}";
}

/// <summary>
/// Takes fractions of a cell, unlike the platoon orders, whose places are whole numbers.
/// </summary>
public sealed record SpawnSpecialAttack(AIGuid SpecialAttackId, float XPos, float ZPos)
    : AICommand(AICommandType.SpawnSpecialAttack)
{
    public override string ToString() => $"SpawnSpecialAttack [position={new Vector3(XPos, 0, ZPos)}]";
}
