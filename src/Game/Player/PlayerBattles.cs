namespace Kelvarn.Player;

using Kelvarn.Systems;

/// <summary>A battle that the service still holds open for the player.</summary>
public sealed record PlayerBattleData(string InstanceId, BattleType Type);

public sealed class PlayerBattles
{
    public Dictionary<string, PlayerBattleData> ActiveBattles { get; } = [];

    public PlayerBattleData? GetActiveBattle() => ActiveBattles.Values.FirstOrDefault();
}
