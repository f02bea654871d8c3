namespace Kelvarn.AI.Gamehost.Components;

/// <summary>The battle that is being fought.</summary>
public class BattleInstance
{
    public virtual void PauseBattle() => Log.Warning("[BattleInstance] can't pause yet");

    public virtual void ResumeBattleSimulation() => Log.Warning("[BattleInstance] can't go on yet");

    /// <summary>The attacker gives up.</summary>
    public virtual void Retreat() => Log.Warning("[BattleInstance] can't retreat yet");
}
