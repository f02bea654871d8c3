namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public sealed class ItemAmountTests
{
    const long Minute = 60_000;

    /// <summary>Minutes that are left, that cost nothing, that one item saves; how many there are, can be used, are proposed.</summary>
    [Theory]
    [InlineData(12, 0, 5, 10, 3, 2)]
    [InlineData(10, 0, 5, 10, 2, 2)]
    [InlineData(12, 5, 5, 10, 3, 2)]
    [InlineData(3, 0, 5, 10, 1, 1)]
    [InlineData(4, 5, 5, 10, 1, 1)]
    [InlineData(120, 0, 5, 4, 4, 4)]
    [InlineData(120, 0, 5, 0, 0, 0)]
    // Longer than a month: more milliseconds than fit in 32 bits.
    [InlineData(43_200, 0, 60, 1000, 720, 720)]
    public void So_many_speed_ups_are_proposed_that_none_is_wasted(
        int left, int free, int saves, int owned, int most, int proposed)
    {
        var item = Item(saves * 60);
        Assert.Equal(most, item.CountToEnd(left * Minute, owned));
        Assert.Equal(proposed, item.CountToShorten(left * Minute, free * Minute, owned));
    }

    [Theory]
    [InlineData(2100, 1000, 5, 3)]
    [InlineData(9000, 1000, 5, 5)]
    [InlineData(-50, 1000, 5, 1)]
    [InlineData(2100, 1000, 0, 0)]
    [InlineData(5_000_000_000, 1_000_000, 9000, 5000)]
    public void So_many_packs_are_proposed_that_they_cover_what_is_missing(long missing, int holds, int owned, int proposed) =>
        Assert.Equal(proposed, Item(holds).CountToCover(missing, owned));

    static InventoryItemDefinition Item(int value) =>
        Loaded(("inventoryItems", Map(("item", Map(("Value", value)))))).InventoryItems.Find("item")!;
}
