namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>What campaigns have sent the player: a link into the game, and rewards that wait until he has them.</summary>
[Document]
public sealed partial record MarketingMessages([Key("marketing_messages")] IReadOnlyDictionary<string, MarketingMessage> All);

/// <param name="Link">Such as "/store/currency_department/g_oil_items_department"; empty for a reward.</param>
/// <param name="Status">What has become of the reward, by its number.</param>
/// <param name="Rewards">How many of each voucher.</param>
[Document]
public sealed partial record MarketingMessage(
    [Key("link")] string Link, [Key("status")] int Status, [Key("rewards")] IReadOnlyDictionary<string, long> Rewards);
