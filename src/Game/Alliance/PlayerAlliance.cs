namespace Kelvarn.Player;

/// <summary>The player in his alliance.</summary>
public sealed class PlayerAlliance
{
    public bool IsPlayerMemberGuild() => false;

    /// <summary>Reads what the player's own properties say about alliances.</summary>
    public void UpdateGuildPlayerData() { }

    /// <summary>Reads the alliance itself, when the player has one.</summary>
    public void UpdateGuildData() { }
}
