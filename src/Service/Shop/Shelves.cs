/*
 * Keeps rare shops stocked with a small selection for each player, and sells early refreshes of
 * rare and ordinary shops. Begin refills rare shelves whose time has run out; Restock does just
 * that, and Refresh does it before it looks at a shelf. Fill chooses the goods, TakeFromShelf
 * takes sold ones away, and both store the shelf through Keep.
 */
namespace Kelvarn.Service.Shop;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Store;

/// <summary>Fills the shelves: by itself when it is time, and before that for whoever pays.</summary>
sealed class Shelves : IScripts, IBeginning
{
    /// <summary>
    /// Leaves a shelf alone while its time isn't up, so it can be run again before any order.
    /// </summary>
    public void Begin(Turn turn)
    {
        foreach (var shop in turn.Tables.StoreMain.Departments.Where(IsRare).SelectMany(department => department.SubDepartments))
        {
            if (turn.FindShelf(shop) is not { } shelf || shelf.RefreshTimestamp <= turn.Now)
                turn.Fill(shop, level: 0);
        }
    }

    public Answer<string> Restock(Turn turn, RestockLimitedDepartment order)
    {
        Begin(turn);
        return "ok";
    }

    public Answer<string> Refresh(Turn turn, RefreshDepartmentStock order)
    {
        var (player, tables, now) = turn;
        if (tables.StoreMain.Find(order.Department) is not { } department || department.Find(order.SubDepartment) is not { } shop)
            return new Refused("not_for_sale");
        // Must come before the level is read: it makes sure that a rare shop has a shelf, and puts
        // an expired one back to level 0, on which the price depends.
        Begin(turn);
        var log = turn.Read(shop);
        var level = IsRare(department) ? turn.FindShelf(shop)!.RefreshLevel : log.RefreshLevel;
        if (tables.GetRefreshPrice(department, shop, level) is not { } price)
            return new Refused("not_for_sale");
        // New goods have come by themselves while he was asked.
        if (order.Price is { } told && told != price.Count)
            return new Refused("price_changed");
        // Whoever asks twice has paid once.
        if (!IsRare(department) && shop.Bundles.All(offer => turn.CountLeft(shop, offer) > 0))
            return new Refused("nothing_sold_out");
        // The last check, so he pays only for a refresh that goes through.
        if (!player.Inventory.TryTake(price))
            return new Refused("not_enough_gold");
        // In an ordinary shop the counts of the period go to zero, but TotalAmount and
        // LastPurchaseTimestamp stay. The level rises either way, and the next price is worked out
        // from it.
        if (IsRare(department))
            turn.Fill(shop, level + 1);
        else
            turn.Write(shop, new(now, level + 1, log.Bundles.ToDictionary(
                bundle => bundle.Key, bundle => bundle.Value with { PeriodAmount = 0 })));
        return "ok";
    }

    static bool IsRare(StoreDepartment department) => department.DepartmentTemplate == StoreDepartment.LTODepartment;
}

/// <summary>The rare goods: a few for each player, others each time.</summary>
static class RareGoods
{
    const int Places = 6;

    public static LimitedShelf? FindShelf(this Turn turn, StoreSubDepartment shop) =>
        turn.Player.Get<LimitedStock>().Shops.GetValueOrDefault(shop.Id);

    /// <param name="level">How often he has paid for that since they came by themselves.</param>
    public static void Fill(this Turn turn, StoreSubDepartment shop, int level)
    {
        // The end of this period, in hours, goes into the seed beside the player's key and the
        // level, so a paid refresh draws with another seed. The sum may wrap, which unchecked
        // allows.
        var (_, next) = StoreTime.GetRefreshTimes(shop.RefreshTimes, turn.Now);
        // The same whenever it is asked for.
        var chance = new Random(unchecked((int)(turn.Player.Key * 7919 + next / 3_600_000 + level * 104_729)));
        var before = turn.FindShelf(shop)?.Bundles.SelectMany(place => place.Keys).ToHashSet() ?? [];
        // What was there a moment ago comes back last.
        var chosen = shop.Bundles.Where(offer => turn.Tables.StoreBundles.ContainsKey(offer.BundleName))
            .OrderBy(offer => before.Contains(offer.BundleName))
            .ThenBy(_ => chance.Next())
            .Take(Places)
            .Select(offer => new Dictionary<string, int> { [offer.BundleName] = offer.AmountMax });
        turn.Keep(shop, new(next, level, [.. chosen]));
    }

    /// <returns>Whether there were so many.</returns>
    public static bool TakeFromShelf(this Turn turn, StoreSubDepartment shop, string bundle, int amount)
    {
        // One place must hold the whole amount. A bundle missing from a place counts as 0 there,
        // so callers must refuse amounts below 1 first, as Till does.
        if (turn.FindShelf(shop) is not { } shelf || shelf.RefreshTimestamp <= turn.Now
            || !shelf.Bundles.Any(place => place.GetValueOrDefault(bundle) >= amount))
            return false;
        // A sold-out bundle keeps its place with 0 left, as when 3 are bought of 3.
        turn.Keep(shop, shelf with
        {
            Bundles = [.. shelf.Bundles.Select(place => place.TryGetValue(bundle, out var left) ? place.With(bundle, left - amount) : place)],
        });
        return true;
    }

    static void Keep(this Turn turn, StoreSubDepartment shop, LimitedShelf shelf) =>
        turn.Player.Set(new LimitedStock(turn.Player.Get<LimitedStock>().Shops.With(shop.Id, shelf)));
}
