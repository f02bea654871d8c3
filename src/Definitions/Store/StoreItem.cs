namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>One thing that an offer brings.</summary>
/// <param name="Id">The key of an item, a part, a crate or a gift.</param>
/// <param name="SaleAmount">How many there are while a sale adds some.</param>
public sealed record StoreItem(StoreItem.IAPStoreItemType Type, string Id, long Amount, long SaleAmount = 0)
{
    public enum IAPStoreItemType
    {
        Default = 0,
        Currency = 1,
        Item = 2,
        HeroPart = 3,
        Crate = 4,
        GuildGift = 5,
    }

    /// <summary>What the tables call each type.</summary>
    static readonly Dictionary<string, IAPStoreItemType> types = new()
    {
        ["currency"] = IAPStoreItemType.Currency,
        ["item"] = IAPStoreItemType.Item,
        ["part"] = IAPStoreItemType.HeroPart,
        ["hero_part"] = IAPStoreItemType.HeroPart,
        ["crate"] = IAPStoreItemType.Crate,
        ["guild_gift"] = IAPStoreItemType.GuildGift,
    };

    public StoreItem(string type, string id, long amount, long saleAmount) : this(GetStoreItemType(type), id, amount, saleAmount) { }

    public StoreItem(Row row) : this(row.OneOf("type", types.Keys), "", row.Long("amount"), row.Long("amount_sale")) =>
        Id = row.Link("id", RecipeComponent.TableOf(RewardType));

    public static IAPStoreItemType GetStoreItemType(string type) => types.GetValueOrDefault(type);

    /// <summary>As rewards are shown and given.</summary>
    public RecipeComponent ParseAsRecipeComponent(bool isOnSale = false) => new(Id, RewardType, isOnSale ? SaleAmount : Amount);

    string RewardType => Type switch
    {
        IAPStoreItemType.Currency or IAPStoreItemType.Item => RecipeComponent.Key_type_item,
        IAPStoreItemType.HeroPart => RecipeComponent.Key_type_hero_part,
        IAPStoreItemType.Crate => RecipeComponent.Key_type_crate,
        IAPStoreItemType.GuildGift => RecipeComponent.Key_guild_gift,
        _ => "",
    };
}
