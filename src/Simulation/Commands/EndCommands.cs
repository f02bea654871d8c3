namespace Kelvarn.AI.Commands;

/// <summary>The attacker gives up.</summary>
public sealed record Retreat() : AICommand(AICommandType.Retreat)
{
    public override string ToString() => "Retreat";
}

/// <summary>The battle is decided.</summary>
public sealed record FinishBattle(bool AttackerWins) : AICommand(AICommandType.FinishBattle)
{
    public override string ToString() => "Finish Battle";
}
