/*
 * Checks the item table, sums over a player's stock, the sort orders of items, and the crafting of
 * parts from recipes. The table tests share one read-only set of six items, whose kinds are
 * spelled in mixed case on purpose of the lookups. Stock builds the lists for prices and balances,
 * while the crafting and recipe tests load tables of their own. What a player owns is passed in as
 * a counting function, so a test can change it without touching the table.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class ItemTests
{
    static readonly InventoryItemTable items = Load(new InventoryItemTable(), "inventoryItems", Map(
        ("gold", Item("HardCurrency", "", "gold", 0)),
        ("oil_pack", Item("PACK", "", "Oil", 1000)),
        ("large_oil_pack", Item("Pack", "", "Oil", 10000)),
        ("generic_3600", Item("SpeedUp", "all", "time", 3600)),
        ("research_60", Item("SpeedUp", "research", "time", 60)),
        ("research_300", Item("SpeedUp", "research", "time", 300))));

    static List<InventoryItem> Stock(params (string Name, long Count)[] stock) =>
        [.. stock.Select(item => new InventoryItem(item.Name, item.Count, 0))];

    [Fact]
    public void A_price_is_paid_by_exactly_as_much()
    {
        Assert.True(Stock(("oil", 100)).HasEnough(Stock(("oil", 60), ("oil", 40))));
        // Names are compared with their case. If Oil were the same as oil, 99 + 1 would reach the
        // 100 in stock and the price could be paid.
        Assert.False(Stock(("oil", 100)).HasEnough(Stock(("oil", 99), ("Oil", 1))));
        Assert.True(Stock().HasEnough([]));
    }

    [Fact]
    public void Only_the_four_currencies_are_added_and_taken()
    {
        static IEnumerable<long> Counts(List<InventoryItem> items) => items.Select(item => item.Count);

        // The result has a place for each of the four currencies, whatever came in. Silver is 5 +
        // 7 = 12; gold is not one of the four, so its 9 do not appear.
        Assert.Equal([12, 0, 0, 0], Counts(Stock(("silver", 5), ("gold", 9)).AddItemQuantities(Stock(("silver", 7)))));
        // A balance may fall below zero: 3 - 10 stays -7.
        Assert.Equal([0, -7, 0, 0], Counts(Stock(("oil", 3)).RemoveQuantities(Stock(("oil", 10)))));
    }

    [Fact]
    public void Items_are_found_by_their_kinds_in_any_letter_case()
    {
        Assert.Equal(["oil_pack", "large_oil_pack"], items.GetPacksByValueType("oil").Select(item => item.ItemKey));
        // IsPack is stricter than the lookup above: this item is spelled PACK, so it is listed
        // among the packs of oil and still gets a no here.
        Assert.False(items.Find("oil_pack")!.IsPack());
        Assert.True(items.Find("research_60")!.IsGenericOrSpecificSpeedUp("Research"));
        // A speed-up of type "all" fits any activity asked for, one with a type of its own only
        // that activity.
        Assert.True(items.Find("generic_3600")!.IsGenericOrSpecificSpeedUp("training"));
        Assert.False(items.Find("research_60")!.IsGenericOrSpecificSpeedUp("training"));
    }

    [Fact]
    public void Items_are_sorted_by_what_the_player_has_and_needs()
    {
        static long Count(string key) => key == "large_oil_pack" ? 0 : 1;
        string[] Sorted(string type, IComparer<InventoryItemDefinition> order) =>
            [.. items.GetInventoryItemsByItemType(type).Order(order).Select(item => item.ItemKey)];

        // Despite the comparer's name, 60 seconds come before 300 here; just the generic item
        // leads with its 3600.
        Assert.Equal(
            ["generic_3600", "research_60", "research_300"],
            Sorted("SpeedUp", new InventorySpeedupItemValueDescendingComparer()));
        Assert.Equal(
            ["research_60", "research_300", "generic_3600"],
            Sorted("SpeedUp", new InventorySpeedupItemValueAscendingComparer(Count)));
        Assert.Equal(
            ["generic_3600", "research_300", "research_60"],
            Sorted("SpeedUp", new IventoryItemValueDescendingComparer()));
        Assert.Equal(["oil_pack", "large_oil_pack"], Sorted("Pack", new InventoryResourceItemValueAscendingComparer(Count)));
        // The counts are swapped, so now only the large pack is owned. It comes first although
        // 10000 is more than 1000: owning an item outweighs its value.
        Assert.Equal(
            ["large_oil_pack", "oil_pack"],
            Sorted("Pack", new InventoryResourceItemValueAscendingComparer(key => 1 - Count(key))));
    }

    /// <summary>
    /// Whole divisions, of which the smallest counts: 7 bolts at 3 each allow 2, 9 plates at 2 each
    /// allow 4, so the part can be made twice. With no bolts, 99 plates do not help.
    /// </summary>
    [Theory]
    [InlineData(7, 9, true, 2)]
    [InlineData(0, 99, false, 0)]
    public void A_part_can_be_made_as_often_as_its_scarcest_ingredient_allows(int bolts, int plates, bool isEnough, int times)
    {
        var tables = Loaded(
            ("heroes_parts", Map(("engine", Map(("Locations", null), ("Recipe", "make_engine"), ("Rarity", "Epic"))))),
            ("recipes", Map(("make_engine", Recipe(("bolt", 3), ("plate", 2))))));
        var part = tables.HeroParts.Find("engine")!;
        long Count(string key) => key == "bolt" ? bolts : plates;

        Assert.Equal((isEnough, times), (part.CheckCraftRequirements(tables, Count), part.CheckCraftCount(tables, Count)));
        Assert.Equal((HeroPartRarity.Epic, "#782b95"), (part.Rarity, part.RarityTextColorString));
    }

    [Fact]
    public void A_recipe_needs_its_ingredients_results_and_requisites()
    {
        var recipe = Load(new Tables().Recipes, "recipes", Map(("tank", Map(
            ("input", Array.Empty<object>()),
            ("output", new[] { Map(("id", "gold"), ("count", 5)), Map(("id", "BPTank_1"), ("type", "item")) }),
            ("reqs", Map(("level", 3))))))).Find("tank")!;

        // The premier reward is not simply the first output, which is gold here.
        Assert.Equal("BPTank_1", recipe.GetPremierReward()!.Id);
        Assert.Equal(3, recipe.Requisites["level"]);
        Assert.Throws<KeyNotFoundException>(() => Load(new Tables().Recipes, "recipes", Map(("broken", Map()))));
        // Numbers are not read out of text: "3" is refused where 3 is accepted.
        var error = Assert.Throws<InvalidCastException>(() => Load(new Tables().Recipes, "recipes", Map(("broken", Map(
            ("input", Array.Empty<object>()), ("output", Array.Empty<object>()), ("reqs", Map(("level", "3"))))))));
        Assert.Equal("Failed to cast to int from type String.", error.Message);
    }

    static object Item(string itemType, string type, string valueType, int value) =>
        Map(("Item_Type", itemType), ("Type", type), ("Value_Type", valueType), ("Value", value));
}
