namespace Kelvarn.Systems;

using Kelvarn.Engine;

public enum BattleType
{
    None,
    PVECampaign,
    PlayerBase,
    PVEGenericBattle,
    WarDepot,
}

public sealed record InstantBattleResult(bool Victory);

/// <summary>Begins battles and brings them to an end.</summary>
public sealed class BattleSystem : SystemComponent<BattleSystem>
{
    /// <summary>Holds the battle that is being fought, if there is one.</summary>
    public void PauseCurrentBattle() { }

    public void ResumeCurrentBattle() { }

    /// <summary>Has the service decide a battle that nobody fought to its end. Without an answer nothing is called.</summary>
    public void ResolveBattle(string battleId, BattleType type, Action<InstantBattleResult> completed) =>
        Log.Error($"[BattleSystem] can't resolve {type} {battleId} yet");
}
