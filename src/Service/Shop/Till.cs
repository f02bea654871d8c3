/*
 * Handles two kinds of purchase, a bundle from a shop and a pack on offer. Both Buy methods find
 * the goods and check that they can be had, take the price through Pay, note the purchase in the
 * Ledger, and hand the contents over through Give. A refusal goes back as a Refused with its
 * reason.
 */
namespace Kelvarn.Service.Shop;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Store;

/// <summary>Sells what the store has, at the price that everybody sees at this moment. Nothing is sold for money.</summary>
sealed class Till(Claims claims) : IScripts
{
    public Answer<StoreResponse> Buy(Turn turn, PurchaseBundle order)
    {
        var (_, tables, now) = turn;
        if (order.Amount < 1
            || tables.StoreMain.Find(order.Department) is not { ComingSoon: false } department
            || department.Find(order.SubDepartment) is not { } shop
            || shop.Bundles.FirstOrDefault(offer => offer.BundleName == order.Bundle) is not { } offer
            || tables.StoreBundles.Find(order.Bundle) is not { } bundle
            || bundle.GetPrice(tables, now) is not { } price)
            return new Refused("not_for_sale");
        // A list, because it is read for the check below and again when the goods are given. An
        // empty one fails that check if the order names a quantity.
        List<RecipeComponent> contents = [.. bundle.GetContents(tables, now)];
        // A sale has begun or ended while he was looking.
        if ((order.Price ?? price.Count) != price.Count || order.Quantity is { } told && told != contents.FirstOrDefault()?.Count)
            return new Refused("price_changed");
        // Rare goods are limited by the player's own shelf, which TakeFromShelf reduces at once;
        // others by what the Ledger counts since the last refresh.
        var isRare = department.DepartmentTemplate == StoreDepartment.LTODepartment;
        if (isRare ? !turn.TakeFromShelf(shop, order.Bundle, order.Amount) : turn.CountLeft(shop, offer) < order.Amount)
            return new Refused("out_of_stock");
        if (Pay(turn, price, order.Bundle, order.Amount) is { } refused)
            return refused;
        turn.Note(shop, order.Bundle, order.Amount);
        return Give(turn, contents, order.Amount);
    }

    public Answer<StoreResponse> Buy(Turn turn, PurchasePack order)
    {
        var tables = turn.Tables;
        if (tables.StorePacks.Find(order.Pack) is not { } pack || pack.GetPrice() is not { } price)
            return new Refused("not_for_sale");
        var buyer = turn.GetBuyer();
        // The first offer of this pack that is open to the buyer is taken, and the purchase is
        // noted under that offer's name.
        if (tables.FindOffers(order.Pack).FirstOrDefault(offer => StoreDeal.IsForSale(offer, buyer)) is not { } open)
            return new Refused("offer_over");
        if (Pay(turn, price, order.Pack, 1) is { } refused)
            return refused;
        turn.Note(open);
        return Give(turn, pack.AllItems.Select(item => item.ParseAsRecipeComponent()), 1);
    }

    static Refused? Pay(Turn turn, InventoryItem price, string product, int amount)
    {
        var isGold = price.ItemName == StoreCost.Gold;
        if (!turn.Player.Inventory.TryTake(new InventoryItem(price.ItemName, price.Count * amount, 0)))
            return new Refused(isGold ? "not_enough_gold" : "not_enough_resources");
        // Spending counts pieces, not gold: 3 bundles at 50 take 150 from the inventory and add 3
        // here.
        if (isGold)
            turn.NoteSpending(product, amount);
        return null;
    }

    /// <summary>Crates are opened at once: what was in them is what he has bought.</summary>
    StoreResponse Give(Turn turn, IEnumerable<RecipeComponent> contents, int times)
    {
        // Made into a list once, so that the reply names the same rewards that were given; a lazy
        // query would fill the crates a second time. Counts are multiplied first: a part of 100
        // bought 3 times is one reward of 300.
        List<Reward> rewards =
        [
            .. contents.SelectMany(part => part.Type == RecipeComponent.Key_type_crate
                ? Claims.List(Claims.Fill(turn.Tables, part.Id, part.Count * times))
                : [new Reward(part.Id, part.Count * times, part.Type)]),
        ];
        claims.Give(turn, new Crate("purchase", rewards));
        return new StoreResponse(
            turn.Now,
            [.. rewards.Select(reward => new StoreResponseProduct(reward.Type, [new(reward.Type, reward.Id, reward.Count)]))]);
    }
}
