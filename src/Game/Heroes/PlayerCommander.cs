namespace Kelvarn.Player;

/// <summary>The player's commander and what he wears. It follows the changes of the player by itself.</summary>
public sealed class PlayerCommander;
