/*
 * Opens the popup for missing resources and checks that packs the player owns or buys fill the
 * gap. Open states how much oil is needed, Click presses a button by its name, and the results are
 * read from the inventory once the service has answered. The player starts with 1000 oil, which
 * the expected amounts build on.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>The player gets what he lacks out of packs, against a real service. A drum holds 500 oil and costs 8 gold.</summary>
public sealed class NotEnoughResourcesTests : HomeGame
{
    readonly PopupSystem popups;

    public NotEnoughResourcesTests() => popups = Stage.Instantiate(() => new PopupSystem());

    [Fact]
    public void Packs_cover_what_is_missing_and_the_popup_closes()
    {
        Await<bool>(done => Requests.BuyInventoryItem("drum", 4, () => done(true)));
        Open(oil: 1900);
        Click("Use");
        // 900 oil are missing, so one drum of 500 is too few and two are proposed. They bring 1000
        // + 2 * 500 = 2000 and leave two of the four drums.
        Assert.Equal(2, Find<AmountChooser>().Single().Amount);
        Click("Use");
        Until(() => !popups.IsShowingPopup(PopupType.Generic));
        Assert.Equal((2000, 2), (Player.PlayerInventory.GetItemCount("oil"), Player.PlayerInventory.GetItemCount("drum")));
    }

    [Fact]
    public void One_that_he_lacks_is_bought_and_opened_at_once()
    {
        Open(oil: 1900);
        Click("Buy");
        Until(() => Player.PlayerInventory.GetItemCount("oil") == 1500);
        Assert.Equal(192, Player.PlayerInventory.GetPremiumCurrency());
        // With 1500 of 1900 oil there is still a gap, so the popup has to stay.
        Assert.True(popups.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void Whoever_has_enough_is_not_bothered()
    {
        Open(oil: 1000);
        Assert.False(popups.IsShowingPopup(PopupType.Generic));
    }

    void Open(int oil)
    {
        var info = new NotEnoughResourcesInfo("", "Building Upgrade", null, [new InventoryItem("oil", oil, 0)]);
        popups.ShowCustomPopup(new NotEnoughResourcesPopup(), info);
        Frames(16, seconds: 0.05);
    }

    void Click(string name)
    {
        Find<Button>().Single(button => button.Name == name).Click();
        Frames(1);
    }

    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];
}
