namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Buys items for gold.</summary>
[Script("inventory_buy_item")]
public sealed partial record BuyItem([Key("item_key")] string ItemKey, [Key("quantity")] int Quantity) : IScript<string>;

/// <summary>Uses items for what they are there for.</summary>
[Script("inventory_apply_item")]
public sealed partial record UseItem(
    [Key("item_key")] string ItemKey,
    // Whether to pay for those that the player lacks.
    [Key("try_buy")] bool Buy,
    [Key("quantity")] int Quantity) : IScript<string>;

/// <summary>Throws an item away.</summary>
[Script("inventory_delete_item")]
public sealed partial record DeleteItem([Key("item_key")] string ItemKey) : IScript<string>;

/// <summary>Puts the player's base under a shield.</summary>
[Script("shield_activate")]
public sealed partial record ActivateShield([Key("item_key")] string ItemKey) : IScript<string>;

/// <summary>Makes something out of other things.</summary>
[Script("exchange_recipe")]
public sealed partial record ExchangeRecipe([Key("recipe_id")] string RecipeKey) : IScript<string>;

/// <summary>Pays gold for goods.</summary>
[Script("buy_soft_currencies")]
public sealed partial record BuyGoods([OtherKeys] IReadOnlyDictionary<string, long>? Goods) : IScript<string>;
