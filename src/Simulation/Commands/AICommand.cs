namespace Kelvarn.AI.Commands;

/// <summary>An order to a battle. Orders run at the start of its next step, in the order they were given.</summary>
public abstract record AICommand(AICommandType Type);

public enum AICommandType
{
    AddSpawnablePlatoon,
    AddSpawnableDonation,
    AddSpecialEntity,
    SpawnBuilding,
    SpawnObstacles,
    SpawnPlatoon,
    SpawnPlatoonImmediately,
    SpawnPlatoonEntityImmediately,
    SpawnMissilePlayer,
    AddSpawnableSpecialAttack,
    SpawnSpecialAttack,
    TriggerSpecialAbility,
    ActivateSpecialAbility,
    MovePlatoon,
    AttackWithPlatoon,
    RemoveBuilding,
    SpawnFortifiedPlatoon,
    Retreat,
    FinishBattle,
}
