namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>How far the player has come.</summary>
[Document]
public sealed partial record Progress([Key("player_lvl")] int Level = 1, [Key("player_xp")] int Experience = 0);
