namespace Kelvarn.AI.SpecialAttacks;

using Kelvarn.AI.Events;

/// <summary>The air strikes that may be called, and those that were. A plane flies on after its last bomb.</summary>
public sealed class SpecialAttackCollection
{
    readonly List<SpawnableSpecialAttackData> spawnable = [];
    readonly List<SingleTargetSA> attacks = [];

    public void AddSpawnableSpecialAttack(SpawnableSpecialAttackData attack) => spawnable.Add(attack);

    /// <summary>Calls for an attack: it is no longer there for others.</summary>
    public SpawnableSpecialAttackData? TakeSpawnableSpecialAttack(AIGuid id)
    {
        var index = spawnable.FindIndex(attack => attack.SpecialAttackId == id);
        if (index < 0)
            return null;
        var taken = spawnable[index];
        spawnable.RemoveAt(index);
        return taken;
    }

    public void AddSpecialAttack(SingleTargetSA attack) => attacks.Add(attack);

    public void Update(float deltaTime)
    {
        foreach (var attack in attacks)
            attack.Update(deltaTime);
    }
}
