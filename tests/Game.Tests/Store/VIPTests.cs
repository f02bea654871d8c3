/*
 * Takes the player through gaining VIP points, by buying them in the popup and by using boxes he
 * owns. Tests open the real screens, press buttons inside a named kind of component and compare
 * points, gold, boxes and bonuses with what the service has booked. Clock is moved to let the time
 * of a level run out. Wait lets a popup settle after each click, and Until is used where the
 * service must answer first.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>The player becomes a VIP, against a real service. A box of crowns brings 60 points; the second level begins at 100.</summary>
public sealed class VIPTests : HomeGame
{
    public VIPTests()
    {
        Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new FullscreenSystem());
    }

    IReadOnlyDictionary<string, float> Bonuses => Player.PlayerBonuses.Bonuses;

    bool ShowsTime => Find<VIPFullscreenController>().Single().Object.FindAll<Label>().Any(label => label is { Name: "VIPTime", Active: true });

    [Fact]
    public void A_new_level_is_celebrated_and_its_bonuses_work_as_long_as_its_time_lasts()
    {
        VIPFullscreenController.Open();
        VIPItemsPopupController.Open(InventoryItemDefinition.VIPPointPack);
        Wait();
        Assert.False(ShowsTime);
        Click<VIPItemsPopupController>("Buy");
        // One press of More makes it two boxes: 2 * 60 = 120 points pass the 100 of level two, and
        // 2 * 8 gold leave 184.
        Click<InventoryBuyConfirmationPopup>("More");
        Click<InventoryBuyConfirmationPopup>("Buy");
        Until(() => Player.PlayerVIP.Level == 2);
        Wait();
        Assert.Single(Find<VIPLevelUpPopupController>());
        Assert.True(ShowsTime);
        Assert.Equal((120, 184, 0.75f), (Player.PlayerVIP.InventoryVIPPoints, Player.PlayerInventory.GetPremiumCurrency(), Bonuses["pumps"]));

        Clock.Advance(3600);
        Wait();
        Assert.False(ShowsTime);
        // The bonuses are checked only after the local data is reloaded, when those of the lapsed
        // level must be gone.
        Player.ReloadLocalData();
        Assert.DoesNotContain("pumps", Bonuses.Keys);
    }

    [Fact]
    public void A_second_tap_uses_no_more()
    {
        Ask((done, failed) => Requests.BuyInventoryItem("crowns", 3, () => done("ok"), failed));
        VIPItemsPopupController.Open(InventoryItemDefinition.VIPPointPack);
        Wait();
        Click<VIPItemsPopupController>("Use");
        // Two steps down from the three boxes he owns leave one to use.
        Click<VIPItemsPopupController>("Fewer");
        Click<VIPItemsPopupController>("Fewer");
        var use = Find<ConfirmationContent>().Single().Object.FindAll<Button>().Single(button => button.Name == "Use");
        // The button is kept in a variable so that the second tap hits the same one with no frame
        // in between. One box used gives 60 points and leaves two.
        use.Click();
        use.Click();
        Until(() => Find<ConfirmationContent>().All(content => !content.Active));
        Wait();
        Assert.Equal((60, 2), (Player.PlayerVIP.InventoryVIPPoints, Player.PlayerInventory.GetItemCount("crowns")));

        // What was answered makes room for the next.
        Click<VIPItemsPopupController>("Use");
        Click<VIPItemsPopupController>("Use");
        Until(() => Player.PlayerVIP.InventoryVIPPoints == 180);
    }

    /// <summary>
    /// Several open screens can have a button of the same name, such as Buy, so the search stays
    /// within the one component of type T.
    /// </summary>
    void Click<T>(string name) where T : Component
    {
        Find<T>().Single().Object.FindAll<Button>().Single(button => button.Name == name && button.Object.IsActive).Click();
        Wait();
    }

    IEnumerable<T> Find<T>() where T : class => Stage.Roots.SelectMany(root => root.FindAll<T>());

    void Wait() => Frames(16, seconds: 0.05);
}
