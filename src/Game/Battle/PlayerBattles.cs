namespace Kelvarn.Player;

using Kelvarn.Systems;

/// <summary>A battle that the service still holds open for the player.</summary>
public sealed record PlayerBattleData(string InstanceId, BattleType Type);

/// <summary>The battles that the player hasn't ended.</summary>
public sealed class PlayerBattles
{
    public Dictionary<string, PlayerBattleData> ActiveBattles { get; } = [];

    public void UpdateBattles() { }

    public PlayerBattleData? GetActiveBattle() => ActiveBattles.Values.FirstOrDefault();
}
