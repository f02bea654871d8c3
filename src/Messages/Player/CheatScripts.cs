namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Gives, takes or finishes something at once, for those who try the game out.</summary>
[Script("handle_cheat_option")]
public sealed partial record Cheat([Key("option")] string Option) : IScript<string>;
