namespace Kelvarn.Alliance;

using Kelvarn.Documents;

/// <summary>Whose an alliance is, among its properties.</summary>
[Document]
public sealed partial record GuildOwnership(
    [Key("disp")] string DisplayName = "Default",
    // His player key.
    [Key("own")] long Owner = -1,
    // What the owner's role is called.
    [Key("r_own")] string OwnerRole = "Owner");

/// <summary>What an alliance notes about a member, in the property named by his player key.</summary>
[Document]
public sealed partial record GuildMembership([Key("n")] string Name = "Unknown", [Key("r")] string Role = "Unknown");
