/*
 * Keeps a player's purchases in his own records: by shop, by pack, and by product paid for with
 * gold. Read gives a shop's counts with outdated ones set to zero, CountLeft subtracts them from
 * the offer's limit, and Note adds a purchase and stores the result through Write. GetBuyer
 * gathers the pack purchases, with level and offer times, for the rules that decide on packs.
 */
namespace Kelvarn.Service.Shop;

using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Store;

/// <summary>What players have bought, and how much of it they can still buy before new goods come.</summary>
static class Ledger
{
    static readonly PlayerDepartmentCache unused = new(0, 0, new Dictionary<string, PlayerBundleCache>());

    /// <summary>How many more of something a player can buy now.</summary>
    public static int CountLeft(this Turn turn, StoreSubDepartment shop, StoreMainBundle offer) => offer.AmountMax < 1
        ? int.MaxValue
        : offer.AmountMax - (turn.Read(shop).Bundles.GetValueOrDefault(offer.BundleName)?.PeriodAmount ?? 0);

    /// <summary>
    /// Read has already cleared what is out of date, so writing its result back makes that
    /// permanent. With 2 bought before the last refresh and 1 now, PeriodAmount becomes 1 and
    /// TotalAmount 3.
    /// </summary>
    public static void Note(this Turn turn, StoreSubDepartment shop, string bundle, int amount)
    {
        var log = turn.Read(shop);
        var past = log.Bundles.GetValueOrDefault(bundle) ?? new(0, 0, 0);
        turn.Write(shop, log with { Bundles = log.Bundles.With(bundle, Add(past, amount, turn.Now)) });
    }

    public static void Note(this Turn turn, StoreMainPack offer)
    {
        var log = turn.Player.Get<Purchases>().Log ?? Empty;
        var past = log.PurchasedPacks.GetValueOrDefault(offer.Name) ?? new(0, 0, 0);
        // A last purchase at a time that the offer's display doesn't include no longer counts for
        // the period; the total stays.
        if (!offer.Display.Includes(past.LastPurchaseTimestamp))
            past = past with { PeriodAmount = 0 };
        turn.Player.Set(new Purchases(log with { PurchasedPacks = log.PurchasedPacks.With(offer.Name, Add(past, 1, turn.Now)) }));
    }

    /// <summary>He has paid gold for it.</summary>
    public static void NoteSpending(this Turn turn, string product, int amount)
    {
        var products = turn.Player.Get<Spending>().Products ?? new Dictionary<string, int>();
        turn.Player.Set(new Spending(products.With(product, products.GetValueOrDefault(product) + amount), turn.Now));
    }

    /// <summary>What decides at this moment which packs a player can buy.</summary>
    public static PackBuyer GetBuyer(this Turn turn)
    {
        var (player, tables, now) = turn;
        var bought = player.Get<Purchases>().Log?.PurchasedPacks;
        var offered = player.Get<OwnOffers>().Since;
        // A pack never bought yields the default record, and one never offered to him yields null
        // instead of a time.
        return new PackBuyer(
            tables,
            now,
            player.Get<Progress>().Level,
            name => bought?.GetValueOrDefault(name) is { } past ? new(past.PeriodAmount, past.LastPurchaseTimestamp) : default,
            name => offered?.TryGetValue(name, out var since) == true ? since : null);
    }

    /// <summary>What a player has bought in a shop. What he bought before its goods last came new doesn't count any more.</summary>
    public static PlayerDepartmentCache Read(this Turn turn, StoreSubDepartment shop)
    {
        var log = turn.Player.Get<Purchases>().Log?.Departments.GetValueOrDefault(KeyOf(shop)) ?? unused;
        var (previous, _) = StoreTime.GetRefreshTimes(shop.RefreshTimes, turn.Now);
        // The comparison is strict: with a refresh at 1000, a purchase at 1000 loses its
        // PeriodAmount and one at 1001 keeps it. Nothing is stored here.
        return shop.IsUnlimited ? log : new(
            log.RefreshTimestamp,
            StoreTime.GetRefreshLevel(log.RefreshLevel, log.RefreshTimestamp, previous),
            log.Bundles.ToDictionary(
                bundle => bundle.Key,
                bundle => bundle.Value.LastPurchaseTimestamp > previous ? bundle.Value : bundle.Value with { PeriodAmount = 0 }));
    }

    /// <summary>
    /// Replaces the shop's whole entry, so pass a record built from Read, or the counts of other
    /// bundles are lost.
    /// </summary>
    public static void Write(this Turn turn, StoreSubDepartment shop, PlayerDepartmentCache bought)
    {
        var log = turn.Player.Get<Purchases>().Log ?? Empty;
        turn.Player.Set(new Purchases(log with { Departments = log.Departments.With(KeyOf(shop), bought) }));
    }

    static PurchaseLog Empty =>
        new(new Dictionary<string, PlayerDepartmentCache>(), new Dictionary<string, PlayerBundleCache>());

    /// <summary>
    /// Ids that differ in case share one entry.
    /// </summary>
    static string KeyOf(StoreSubDepartment shop) => shop.Id.ToLowerInvariant();

    static PlayerBundleCache Add(PlayerBundleCache past, int amount, long now) =>
        new(past.PeriodAmount + amount, past.TotalAmount + amount, now);
}
