namespace Kelvarn.AI.Commands;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;

/// <param name="Spawner">Whose ability called it; nobody's for an army's own.</param>
/// <param name="Slot">Its place in the army's line-up.</param>
public sealed record SpawnPlatoonEntityImmediately(
    AIGuid PlatoonId, AIGuid Spawner, PlatoonData Platoon, int PositionX, int PositionZ, BattleRole Role, string Slot)
    : AICommand(AICommandType.SpawnPlatoonEntityImmediately)
{
    public override string ToString() =>
        $"[SpawnPlatoonEntityImmediately] id={PlatoonId}, positionX={PositionX}, positionZ={PositionZ}, "
        + $"platoon={Platoon.NameInternal}, role={Role}, slot={Slot}";
}

/// <summary>
/// Puts up a building. <c>XPos</c> and <c>ZPos</c> are its lower corner; it shoots only with turret and ammunition.
/// </summary>
public sealed record SpawnBuilding(AIGuid Id, int XPos, int ZPos, int Width, int Length) : AICommand(AICommandType.SpawnBuilding)
{
    public TurretData? TurretData { get; init; }

    public Ammo? Ammo { get; init; }

    public int Layer { get; init; }

    public string Category { get; init; } = "";

    public string ArmorType { get; init; } = "";

    public PlatoonData? Platoon { get; init; }

    public float Health { get; init; }

    /// <summary>One of <see cref="TargetableCategory"/>.</summary>
    public string TargetCategory { get; init; } = "";

    public BattleRole Role { get; init; }

    public override string ToString() =>
        $"[SpawnBuilding] - Id={Id} - XPos={XPos} - ZPos={ZPos} - Width={Width} - Lenght={Length} - Layer={Layer} "
        + $"- Category={Category} - ArmorType={ArmorType} - Role={Role} - TargetCategory={TargetCategory}";
}

/// <summary>Frees the ground of a destroyed building.</summary>
public sealed record RemoveBuilding(AIGuid Id) : AICommand(AICommandType.RemoveBuilding)
{
    public override string ToString() => $"[RemoveBuilding] id={Id}";
}

/// <summary>The player's own shot at an enemy.</summary>
public sealed record SpawnMissilePlayer(
    float Speed,
    Ammo Ammo,
    Vector3 Position,
    Vector3 Direction,
    ITarget Target,
    AIGuid OwnerId,
    IReadOnlyList<string> DamageTags,
    float CriticalDamage,
    float CriticalChance)
    : AICommand(AICommandType.SpawnMissilePlayer);

/// <summary>Cells that nobody can cross.</summary>
public sealed record SpawnObstacles(Blockers.Anchor[] Obstacles) : AICommand(AICommandType.SpawnObstacles);
