namespace Kelvarn.AI.Platoons;

/// <summary>The sides of a battle.</summary>
[Flags]
public enum BattleRole
{
    None = 0,
    Attacker = 1,
    Defender = 2,
    All = 3,
}

public static class BattleRoles
{
    /// <summary>The side that this one fights. Whoever does not attack is fought by the attacker.</summary>
    public static BattleRole Enemy(this BattleRole role) =>
        role == BattleRole.Attacker ? BattleRole.Defender : BattleRole.Attacker;
}
