namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>The vouchers that the player can turn in: how many of each.</summary>
[Document]
public sealed partial record Vouchers([Key("marketing_vouchers")] IReadOnlyDictionary<string, long> Counts);
