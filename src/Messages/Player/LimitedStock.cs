namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>The rare goods that the store has for the player, by the names of the shops.</summary>
[Document]
public sealed partial record LimitedStock(
    [Key("limited_department_store")] IReadOnlyDictionary<string, LimitedShelf> Shops);

[Document]
public sealed partial record LimitedShelf(
    // When others come, in milliseconds since 1970.
    [Key("refresh_timestamp")] long RefreshTimestamp,
    // How often he has paid for that since they came by themselves.
    [Key("refresh_lvl")] int RefreshLevel,
    // How many are left of each.
    [Key("bundles")] IReadOnlyList<IReadOnlyDictionary<string, int>> Bundles);
