namespace Kelvarn.Player;

/// <summary>The player in his alliance.</summary>
public sealed class PlayerAlliance
{
    public bool IsPlayerMemberGuild() => false;

    /// <summary>How much of a tree's bonuses reaches the player, by his standing; none for a tree that isn't the alliance's.</summary>
    public float? GetShareOfResearch(string treeKey) => null;

    /// <summary>Reads what the player's own properties say about alliances.</summary>
    public void UpdateGuildPlayerData() { }

    /// <summary>Reads the alliance itself, when the player has one.</summary>
    public void UpdateGuildData() { }
}
