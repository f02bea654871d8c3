namespace Kelvarn.AI.Commands;

/// <summary>The attacker gives up.</summary>
public sealed record Retreat() : AICommand(AICommandType.Retreat)
{
    protected override string Text => "Retreat";
}

/// <summary>The battle is decided.</summary>
public sealed record FinishBattle(bool AttackerWins) : AICommand(AICommandType.FinishBattle)
{
    protected override string Text => "Finish Battle";
}
