/*
 * Tests buying, restocking, packs, vouchers and shields, and the store's screens that show them.
 * Most tests send requests straight to the service through small helpers that turn an answer into
 * "ok" or "refused: " with the reason, and then compare gold and item counts. Those about lost
 * answers and double purchases go through BankSystem instead, whose callback gathers results in
 * ends. Clock moves the sales, restocks and offers along. Each test starts from 200 gold, so
 * expected amounts are written as what is left of it.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>The player shops, against a real service. He has 200 gold; it is noon on a Friday, and new goods come at six.</summary>
public sealed class StoreTests : HomeGame
{
    const string Department = "currency_department", Market = "market", Rare = "lto_department", Rarities = "rarities";

    readonly PopupSystem popups;
    readonly BankSystem bank;

    public StoreTests()
    {
        popups = Stage.Instantiate(() => new PopupSystem());
        bank = Stage.Instantiate(() => new BankSystem());
    }

    long Gold => Player.PlayerInventory.GetPremiumCurrency();

    [Fact]
    public void What_he_buys_is_his_and_survives_the_service()
    {
        Assert.Equal("ok", Buy("drums", amount: 2));
        // What was bought has to come back from the service after its restart, not just from
        // memory here.
        KillService();
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        // Two bundles of drums at 30 gold make 60, which is also the total spent.
        Assert.Equal((140, 2), (Gold, Count("drum")));
        Assert.Equal((60, Manager.ServerNowUtc), (Player.PlayerIAPData.TotalSpent, Player.PlayerIAPData.LastIAP));
    }

    [Fact]
    public void A_crate_is_opened_at_once()
    {
        Assert.Equal("ok", Buy("boxes"));
        // Gold falls by 35 on balance, and the drums count as his without a separate request to
        // open the crate.
        Assert.Equal((165, 2), (Gold, Count("drum")));
    }

    /// <summary>
    /// Seven drums would need 7 * 30 = 210 gold, ten more than he has. Three watches are one more
    /// than the stock of two.
    /// </summary>
    [Theory]
    [InlineData("drums", 7, "not_enough_gold")]
    [InlineData("drums", 0, "not_for_sale")]
    [InlineData("watch", 3, "out_of_stock")]
    [InlineData("dollars", 1, "not_for_sale")]
    [InlineData("yachts", 1, "not_for_sale")]
    public void A_refusal_says_why_and_takes_nothing(string bundle, int amount, string reason)
    {
        Assert.Equal("refused: " + reason, Buy(bundle, amount: amount));
        Assert.Equal(200, Gold);
    }

    [Fact]
    public void What_ran_out_comes_back_for_gold_or_with_time()
    {
        Buy("watch", amount: 2);
        Assert.Equal("refused: out_of_stock", Buy("watch"));
        // Whoever asks twice pays once.
        Assert.Equal(["ok", "refused: nothing_sold_out"], [Restock(Market), Restock(Market)]);
        // Two watches cost 24 and the first restock 10. The refused second restock takes nothing.
        Assert.Equal(200 - 24 - 10, Gold);

        Buy("watch", amount: 2);
        // The next restock costs 15, so agreeing to the old price of 10 is refused.
        Assert.Equal(["refused: price_changed", "ok"], [Restock(Market, told: 10), Restock(Market, told: 15)]);
        Assert.Equal(200 - 24 - 10 - 24 - 15, Gold);

        Buy("watch", amount: 2);
        // Six hours from noon reach the hour of new goods, which fills the shelf without a paid
        // restock.
        Clock.Advance(6 * 3600);
        Assert.Equal("ok", Buy("watch", amount: 2));
    }

    /// <summary>
    /// The price and quantity he was told must match the offer of that day. A watch goes for 9 on
    /// the first day; 12 is refused then, although it is more, and 9 is refused a day later. Kegs
    /// match at two for 20 only on the first day.
    /// </summary>
    [Theory]
    [InlineData("watch", 1, 9, 1, "ok", 191)]
    [InlineData("watch", 1, 12, 1, "refused: price_changed", 200)]
    [InlineData("watch", 2, 9, 1, "refused: price_changed", 200)]
    [InlineData("kegs", 1, 20, 2, "ok", 180)]
    [InlineData("kegs", 2, 20, 2, "refused: price_changed", 200)]
    public void He_gets_what_he_was_told_for_that_price_or_nothing(string bundle, int days, int price, int quantity, string answer, int left)
    {
        // The sale lasts a day, from tomorrow.
        Clock.Advance(days * 24 * 3600);
        Assert.Equal(answer, Ask((done, failed) =>
            Requests.PurchaseBundle(bundle, Department, Market, 1, _ => done("ok"), failed, price, quantity)));
        Assert.Equal(left, Gold);
    }

    [Theory]
    [InlineData(true, 170)]
    [InlineData(false, 200)]
    public void When_the_answer_gets_lost_the_service_knows_whether_he_has_bought(bool isSold, int left)
    {
        // Stopping the service before the purchase keeps it from being sold. In the other case the
        // purchase goes out and the connection is paused right after, so only the answer is
        // missed.
        if (!isSold)
            StopService();
        List<bool> ends = [];
        bank.Buy(HomeTables.Load().StoreBundles.Find("drums")!.Cost, "drums", Department, Market, ends.Add);
        if (isSold)
            Manager.Pause();
        else
            KillService();
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        // The request is still open after the reconnect; time is moved on so that it can be
        // settled by what the service knows.
        Clock.Advance(61);
        Until(() => !bank.IsRequestActive, seconds: 0.01);
        Frames(8);
        popups.DismissCurrentPopup(PopupType.Generic);
        Assert.Equal([isSold], ends);
        // If sold, 200 - 30 = 170 gold and one drum; if not, everything is as before.
        Assert.Equal((left, isSold ? 1 : 0), (Gold, Count("drum")));
    }

    [Fact]
    public void A_pack_can_be_bought_again_when_it_comes_back()
    {
        Assert.Equal(["ok", "refused: offer_over"], [BuyPack(), BuyPack()]);
        // The pack costs 60 gold and brings five speed-ups and two drums, once only, since the
        // second try was refused.
        Assert.Equal((140, 5, 2), (Gold, Count("minutes"), Count("drum")));
        // What stands in for others never runs out.
        Assert.Equal(["ok", "ok"], [BuyPack("tin"), BuyPack("tin")]);
        Clock.Advance(3 * 24 * 3600);
        Assert.Equal("ok", BuyPack());
    }

    [Fact]
    public void A_banner_that_is_used_again_shows_only_what_is_in_its_pack()
    {
        var banner = Stage.Instantiate(() => new StorePackItemController());
        // One banner takes the offers in turn without being cleared in between, so rewards left
        // from an earlier one would add to the count.
        foreach (var offer in HomeTables.Load().FindOffers("welcome"))
            banner.Load(offer, null);
        Assert.Single(banner.Object.FindAll<RewardItemUI>());
    }

    [Fact]
    public void A_price_that_he_can_pay_no_longer_looks_dim()
    {
        // 150 can be paid out of 200, but no longer out of the 140 left after two bundles of
        // drums. The button has to notice without being given its price again.
        var button = Stage.Instantiate(() => new PriceButton { Price = new("gold", 150, 0) });
        Assert.False(button.IsDim);
        Buy("drums", amount: 2);
        Assert.Equal((true, Tone.Grey), (button.IsDim, button.Tone));
    }

    [Fact]
    public void A_place_on_the_shelf_that_is_used_again_tells_nothing_of_the_crate_before()
    {
        var tables = DefinitionSystem.Instance.Tables;
        var department = tables.StoreMain.Find(Department)!;
        var cell = Stage.Instantiate(() => new GenericStoreItemController());
        List<bool> told = [];
        // The order matters: the first bundle opens its contents on a click and the second does
        // not, so a click handler left in the cell would show up as a second true.
        foreach (var bundle in new[] { "tickets", "drums" })
        {
            cell.Load(new(tables.StoreBundles.Find(bundle)!, department, department.SubDepartments[0], IsUnlimited: true, IsSoldOut: false));
            cell.Object.FindAll<RewardItemUI>().Single().Click();
            told.Add(Stage.Roots.SelectMany(root => root.FindAll<BundleInfoController>()).Any());
            popups.CloseAll(PopupType.Generic);
            Frames(16, seconds: 0.05);
        }
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void A_second_tap_puts_up_no_second_shield()
    {
        Ask((done, failed) => Requests.BuyInventoryItem("dome", 2, () => done("ok"), failed));
        var (shield, answers) = (DefinitionSystem.Instance.Tables.InventoryItems.Find("dome")!, 0);
        ShieldActivation.Activate(shield, () => answers++);
        ShieldActivation.Activate(shield, () => answers++);
        // Both taps are answered, so nobody is left waiting, yet only one of the two domes is
        // used.
        Until(() => answers == 2);
        Frames(4, seconds: 0.05);
        Assert.Equal((true, 1), (Player.PlayerShield.HasActiveShield(), Count("dome")));
    }

    [Fact]
    public void Rare_goods_run_out_and_others_come_at_midnight()
    {
        Restock();
        var shelf = Player.PlayerLimitedDepartmentStore.SubDepartments[Rarities];
        Assert.Equal(new DateTimeOffset(2030, 5, 18, 0, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(), shelf.RefreshTimestamp);
        // There is a single watch on this shelf, unlike the two in the market.
        Assert.Equal(["ok", "refused: out_of_stock"], [Buy("watch", Rare, Rarities), Buy("watch", Rare, Rarities)]);

        // Thirteen hours from noon pass midnight by one hour; the goods are asked for again before
        // he buys.
        Clock.Advance(13 * 3600);
        Restock();
        Assert.Equal("ok", Buy("watch", Rare, Rarities));
    }

    [Fact]
    public void A_voucher_brings_what_the_service_knows_and_only_once()
    {
        Assert.Equal("refused: VoucherDoesNotExist", Claim());
        Ask((done, failed) => Requests.ExchangeRecipe("make_voucher", () => done("ok"), failed));
        Assert.Equal(["box"], Player.PlayerMarketingVouchers.GetClaimableVouchers().Keys);
        // He says that he has many.
        Assert.Equal(["ok", "refused: VoucherDoesNotExist"], [Claim(), Claim()]);
        // The request claims 100 boxes, but the gain of five gold and two drums is that of the one
        // voucher the service has on record.
        Assert.Equal((205, 2), (Gold, Count("drum")));

        string Claim() => Ask((done, failed) => Requests.ClaimMarketingVoucher(
            new("id", MarketingRewardStatus.GrantReward, false, "", "", new Dictionary<string, long> { ["box"] = 100 }), _ => done("ok"), failed));
    }

    [Fact]
    public void One_purchase_at_a_time_goes_through()
    {
        var bundle = HomeTables.Load().StoreBundles.Find("drums")!;
        List<bool> ends = [];
        bank.Buy(bundle.Cost, bundle.Id, Department, Market, ends.Add);
        // The second purchase starts while the first is still under way and is turned down: one
        // price is paid, one drum arrives, and its callback gets false.
        bank.Buy(bundle.Cost, bundle.Id, Department, Market, ends.Add);
        Until(() => !bank.IsRequestActive);
        Frames(16, seconds: 0.05);
        Assert.Equal((170, 1), (Gold, Count("drum")));
        // More than one popup may be waiting, so they are dismissed until none shows before the
        // callbacks are compared.
        while (popups.IsShowingPopup(PopupType.Generic))
            popups.DismissCurrentPopup(PopupType.Generic);
        Assert.Equal([true, false], ends);
    }

    long Count(string item) => Player.PlayerInventory.GetItemCount(item);

    string Buy(string bundle, string department = Department, string shop = Market, int amount = 1) => Ask((done, failed) =>
        Requests.PurchaseBundle(bundle, department, shop, amount, _ => done("ok"), failed));

    string BuyPack(string pack = "welcome") => Ask((done, failed) => Requests.PurchasePack(pack, _ => done("ok"), failed));

    /// <summary>
    /// With told left null no expected price is sent along; a given one is refused if the price has
    /// changed.
    /// </summary>
    string Restock(string shop, long? told = null) =>
        Ask((done, failed) => Requests.RefreshDepartmentStock(Department, shop, done, failed, told));

    /// <summary>
    /// Unlike the overload with a shop, this renews the limited department and leaves the answer
    /// unread.
    /// </summary>
    void Restock() => Ask((done, failed) => Requests.RestockLimitedDepartment(done, failed));
}
