namespace Kelvarn.Systems;

using Kelvarn.Engine;
using Kelvarn.Player;

/// <summary>Knows all that the player has and does.</summary>
public sealed class PlayerSystem : SystemComponent<PlayerSystem>
{
    public PlayerBattles PlayerBattles { get; } = new();
}
