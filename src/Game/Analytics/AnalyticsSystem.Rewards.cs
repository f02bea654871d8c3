/*
 * Translates game items into the names and counts that events use. A crate is first flattened into
 * one count per item; AddEarned then takes out the named currencies, and CreateRewards gives the
 * remainder keys from GetRewardsKey, dropping items that have none. The static methods write into
 * a map given by the caller, while the AddRewards family writes into the map shared by all events
 * and returns it, so the caller must have run Fill before. Counts that land on the same key are
 * summed by AddCount.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;
using Counts = System.Collections.Generic.OrderedDictionary<string, long>;

// How crates, items, prices and shop departments are told in events.
public sealed partial class AnalyticsSystem
{
    const string Oil = PlayerInventory.Oil;
    const string Steel = PlayerInventory.Steel;
    const string Silver = PlayerInventory.Silver;
    const string Gold = PlayerInventory.Gold;
    /// <summary>
    /// The colour names used in event keys stand for the guild currency here and the PvP currency
    /// below.
    /// </summary>
    const string Purple = PlayerInventory.GuildCurrency;
    const string Blue = PlayerInventory.PvpCurrency;

    /// <summary>
    /// Department ids on the left, their names in events on the right. The close action maps to
    /// itself so that closing a shop isn't told as "Sales", the answer GetStorefrontActionKey gives
    /// for ids missing here.
    /// </summary>
    static readonly Dictionary<string, string> departments = new()
    {
        ["a_iap_gold_department"] = StoreFrontActionTakenIAPGoldDepartment,
        ["b_iap_packs_department"] = StoreFrontActionTakenIAPPackDepartment,
        ["c_guild_store_department"] = StoreFrontActionTakenGuildDepartment,
        ["d_combat_store_department"] = StoreFrontActionTakenValorDepartment,
        ["e_gold_items_department"] = StoreFrontActionTakenGoldDepartment,
        ["g_oil_items_department"] = StoreFrontActionTakenOilDepartment,
        ["h_silver_items_department"] = StoreFrontActionTakenSilverDepartment,
        ["i_steel_items_department"] = StoreFrontActionTakenSteelDepartment,
        ["bundle_department"] = StoreFrontActionTakenBundleDepartment,
        ["crates_department"] = StoreFrontActionTakenCrateDepartment,
        ["currency_department"] = StoreFrontActionTakenCurrencyDepartment,
        ["lto_department"] = StoreFrontActionTakenLtoDepartment,
        ["special_ops"] = StoreFrontActionTakenSpecialOps,
        [UICloseAction] = UICloseAction,
    };

    /// <summary>Counts every item of a crate and of the crates inside it.</summary>
    public static void FlattenCrateRewards(CrateRewards rewards, Counts items)
    {
        // Adds to what the map already holds, which is how nested crates end up in one total: 5
        // steel outside and 3 in an inner crate give 8.
        foreach (var reward in rewards.RewardItems)
            items[reward.RewardItem] = items.GetValueOrDefault(reward.RewardItem) + reward.Quantity;
        foreach (var crate in rewards.Crates)
            FlattenCrateRewards(crate, items);
    }

    /// <summary>What a rewarded item is called in events; none for what isn't told one by one.</summary>
    public static string? GetRewardsKey(string itemKey)
    {
        // Inventory items are looked up first, and hero parts only when no inventory item has the
        // key. The kinds are then tested in order and the first match names the item, so moving a
        // test can change the name of an item that fits two kinds.
        var tables = DefinitionSystem.Instance.Tables;
        if (tables.InventoryItems.Find(itemKey) is not { } item)
            return tables.HeroParts.Find(itemKey) is { } part ? $"HeroParts.{part.Key}" : null;
        // A speedup bound to one activity gets that activity as a prefix; a general one starts
        // directly with its item type.
        if (item.IsSpeedUp())
            return GetSpeedupTypeKey(item) is { Length: > 0 } type
                ? $"{type}.{item.ItemType}.{item.Value}"
                : $"{item.ItemType}.{item.Value}";
        if (item.IsPack())
            return $"{item.ValueType}{item.ItemType}.{item.Value}";
        if (item.IsXpBoost())
            return $"HeroXp.{item.Value}";
        // A blueprint is named after the hero it belongs to, found through the index by blueprint;
        // without such a hero it has no name and isn't told.
        if (item.IsBlueprint())
            return tables.Heroes.ByBlueprint.All.TryGetValue(item.ItemKey, out var hero) ? $"DogTags.{hero.Key}" : null;
        if (item.IsBaseTeleporter())
            return "Relocation";
        return item.IsShield() ? $"Shields.{item.Value}" : null;
    }

    /// <summary>
    /// The empty answer for other types is what makes GetRewardsKey leave out the prefix.
    /// </summary>
    public static string GetSpeedupTypeKey(InventoryItemDefinition definition) => definition.Type switch
    {
        InventoryItemDefinition.Repair => SpeedupTypeRepair,
        InventoryItemDefinition.Research => SpeedupTypeResearch,
        InventoryItemDefinition.Training => SpeedupTypeTraining,
        InventoryItemDefinition.Building => SpeedupTypeBuilding,
        _ => "",
    };

    public static void CreateRewards(IEnumerable<KeyValuePair<string, long>> items, Attributes rewards)
    {
        foreach (var (itemKey, count) in items)
            CreateRewards(itemKey, count, rewards);
    }

    public static void CreateRewards(string itemKey, long count, Attributes rewards)
    {
        // Different items can share a key, and their counts are then added together.
        if (GetRewardsKey(itemKey) is { } key)
            AddCount(rewards, $"Reward.{key}", count);
    }

    /// <summary>A purchase tells its items as one; it bears the name of the first.</summary>
    public static void CreateRewardsStorePurchase(IEnumerable<KeyValuePair<string, long>> items, Attributes rewards)
    {
        foreach (var (itemKey, count) in items)
            CreateRewardsStorePurchase(itemKey, count, rewards);
    }

    public static void CreateRewardsStorePurchase(string itemKey, long count, Attributes rewards)
    {
        if (GetRewardsKey(itemKey) is not { } key)
            return;
        // TryAdd keeps the first name while the amount goes on growing: 2 of A and then 3 of B are
        // told as A with 5. Items without a key affect neither. The map must not hold a RewardName
        // from an earlier event, or that one would stay.
        rewards.TryAdd(RewardName, key);
        AddCount(rewards, RewardAmount, count);
    }

    /// <summary>A price in the currencies that aren't dug out of the ground.</summary>
    public static void MapSoftCurrencies(string currencyCost, int cost, out int goldCost, out int blueCost, out int purpleCost)
    {
        // Each result gets the full cost or 0: a cost of 50 in gold gives 50, 0, 0, and a cost of
        // 50 in oil gives 0, 0, 0.
        goldCost = currencyCost == Gold ? cost : 0;
        blueCost = currencyCost == Blue ? cost : 0;
        purpleCost = currencyCost == Purple ? cost : 0;
    }

    /// <summary>
    /// A dictionary throws on a null key, so null is looked up as an empty text.
    /// </summary>
    public static string GetStorefrontActionKey(string? departmentId) =>
        departments.GetValueOrDefault(departmentId ?? "", "Sales");

    /// <summary>
    /// Every entry ends in "; ", the last one too; no rewards give an empty text.
    /// </summary>
    public static string RewardsToString(IEnumerable<KeyValuePair<string, long>> rewards) =>
        string.Concat(rewards.Select(reward => $"{reward.Key}:{reward.Value}; "));

    /// <summary>What the player has of each resource.</summary>
    public Attributes GetPlayerResourcesResources() => Fill(
        (OilResourceTotal, Inventory.GetItemCount(Oil)),
        (SilverResourceTotal, Inventory.GetItemCount(Silver)),
        (SteelResourceTotal, Inventory.GetItemCount(Steel)),
        (PurpleResourceTotal, Inventory.GetItemCount(Purple)),
        (BlueResourceTotal, Inventory.GetItemCount(Blue)));

    /// <summary>
    /// Sums only when the present value is a long; a missing one, or one of another type such as
    /// int, is replaced. Counts must therefore be stored as long to add up: 2 and then 3 give 5.
    /// </summary>
    static void AddCount(Attributes attributes, string key, long count) =>
        attributes[key] = attributes.TryGetValue(key, out var sum) && sum is long before ? before + count : count;

    static Counts Flatten(CrateRewards rewards)
    {
        // A fresh map lets AddEarned remove entries without changing the crate itself.
        var items = new Counts();
        FlattenCrateRewards(rewards, items);
        return items;
    }

    /// <summary>Adds what a crate holds of these resources, each under its own name, and gives back the rest.</summary>
    Counts AddEarned(CrateRewards crate, params ReadOnlySpan<(string Key, string Item)> resources)
    {
        var items = Flatten(crate);
        foreach (var (key, item) in resources)
        {
            // A currency the crate lacks is written as 0, so the event has the same entries each
            // time.
            Add((key, items.GetValueOrDefault(item)));
            // Removing it keeps the currency from being told again among the rewards.
            items.Remove(item);
        }
        return items;
    }

    /// <summary>The same, and the rest as rewards.</summary>
    Attributes AddRewards(CrateRewards crate, params ReadOnlySpan<(string Key, string Item)> resources)
    {
        CreateRewards(AddEarned(crate, resources), attributes);
        return attributes;
    }

    Attributes AddRewards(IEnumerable<KeyValuePair<string, long>> items)
    {
        CreateRewards(items, attributes);
        return attributes;
    }

    Attributes AddReward(string itemKey, long count)
    {
        CreateRewards(itemKey, count, attributes);
        return attributes;
    }

    /// <summary>
    /// All three keys are written whatever the type: 100 oil gives steel 0, silver 0 and oil 100,
    /// and a type outside these three gives zeros throughout.
    /// </summary>
    Attributes AddEarnedByType(string resourceType, long amount) => Add(
        (SteelEarned, resourceType == Steel ? amount : 0L),
        (SilverEarned, resourceType == Silver ? amount : 0L),
        (OilEarned, resourceType == Oil ? amount : 0L));
}
