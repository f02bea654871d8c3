namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>The price of an offer. What has the name of a product in place of an amount was sold for money, and isn't for sale.</summary>
/// <param name="Type">The item that pays.</param>
/// <param name="SaleSkuAmount">The amount while a sale lowers it.</param>
public sealed record StoreCost(string Type, string SkuId, int SkuAmount, string SaleSkuId, int SaleSkuAmount)
{
    public const string Gold = "gold";
    public const string Silver = "silver";
    public const string Steel = "steel";
    public const string Oil = "oil";
    public const string IAP = "iap";
    public const string Valor = "valor";
    public const string GuildCurrency = "guild_currency";

    public static StoreCost ParseStoreCost(Row row) => row.Find("sku").Value.ToObject() is string product
        ? new(row.Link("type", "inventoryItems"), product, 0, row.Text("sku_sale"), 0)
        : new(row.Link("type", "inventoryItems"), "", row.Int("sku"), "", row.Int("sku_sale"));

    public bool IsGold() => Type == Gold;
}
