/*
 * Follows the popup that shortens a running construction, by owned speed-ups, by bought ones and
 * by the free finish near the end. Begin buys the speed-ups a test asks for, starts the upgrade of
 * the command centre and opens the popup on that activity. Tests then click buttons by name, move
 * Clock or push changed player data with Tell, and read the outcome from SecondsLeft, IsOpen and
 * the inventory. Until is used where the service has to answer first, Wait where only the screen
 * has to settle.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>The player makes his builders faster, against a real service. One speed-up saves five minutes and costs 8 gold.</summary>
public sealed class SpeedupPopupTests : HomeGame
{
    const string Minutes = "minutes";

    readonly PopupSystem popups;

    public SpeedupPopupTests() => popups = Stage.Instantiate(() => new PopupSystem());

    PlayerBuilding Center => Player.PlayerHomebase.PlayerBuildingsByPlot["center_1"];

    /// <summary>
    /// The timer counts milliseconds. Without a running activity the result is 0, so finished work
    /// reads as no time left.
    /// </summary>
    long SecondsLeft => (Player.FindActivity(ActivityKind.Construction, Center.InstanceId)?.Timer.GetRemainingTime() ?? 0) / 1000;

    bool IsOpen => popups.IsShowingPopup(PopupType.Generic);

    [Fact]
    public void Speed_ups_that_the_player_has_end_the_wait_and_the_popup()
    {
        Begin(owned: 5);
        Click("Use");
        var amount = Find<AmountChooser>().Single();
        // Less than ten minutes are left: two would end them, and waste a little.
        Assert.Equal((1, 2), (amount.Amount, amount.Limit));
        Click("Use");
        // The list is back before the service has answered.
        Assert.Empty(Find<ConfirmationContent>());
        // One speed-up takes 300 of the 600 seconds, and a little has already passed.
        Until(() => SecondsLeft <= 300);
        Assert.True(IsOpen);

        // The first click opens the choice of amount again, the second confirms it. This speed-up
        // ends the work, leaving 5 - 2 = 3.
        Click("Use");
        Click("Use");
        Until(() => !IsOpen);
        Assert.Equal(3, Player.PlayerInventory.GetItemCount(Minutes));
    }

    [Fact]
    public void One_that_he_lacks_is_bought_and_used_at_once()
    {
        Begin(owned: 0);
        Assert.Equal([Minutes], Find<OfferedItemChip>().Select(chip => chip.Name));
        Click("Buy");
        Until(() => SecondsLeft <= 300);
        // One is bought for 200 - 8 = 192 gold and used straight away, so none is left in the
        // inventory.
        Assert.Equal((192, 0), (Player.PlayerInventory.GetPremiumCurrency(), Player.PlayerInventory.GetItemCount(Minutes)));
    }

    [Fact]
    public void Whoever_lacks_the_gold_is_led_to_the_store()
    {
        // 25 speed-ups at 8 gold use up all 200. Setting their count to 0 afterwards leaves him
        // with neither speed-ups nor gold.
        Begin(owned: 25);
        Tell(("inv_minutes", 0));
        Wait();
        Click("Buy");
        Wait();
        Assert.Empty(Find<SpeedupPopup>());
        // The work still has nearly its full ten minutes, so nothing was used on the way to the
        // store.
        Assert.InRange(SecondsLeft, 500, 600);
    }

    [Fact]
    public void It_closes_when_others_have_finished_the_work()
    {
        Begin(owned: 1);
        Click("Use");
        // An empty queue arrives while the choice of amount is open, so the popup has to close
        // from there too.
        Tell(("upgrade_queue", Tuning.Map()));
        Wait();
        Assert.False(IsOpen);
    }

    [Fact]
    public void The_last_minutes_cost_nothing()
    {
        Begin(owned: 0);
        Assert.False(Free.IsInteractable);
        // 600 - 481 leaves just under two minutes, where the button that was locked at the start
        // can be pressed.
        Clock.Advance(481);
        Wait();
        Free.Click();
        Until(() => Center.Level == 2);
        Assert.False(IsOpen);
    }

    [Fact]
    public void What_is_left_to_wait_runs_on_while_he_chooses_how_many_he_uses()
    {
        Begin(owned: 5);
        Clock.Advance(400);
        Wait();
        Click("Use");
        var before = TimeSaved();
        Clock.Advance(10);
        Wait();
        Wait();
        Assert.NotEqual(before, TimeSaved());

        string TimeSaved() => Find<ConfirmationContent>().Single().Object.FindAll<Label>().Single(label => label.Value.Contains(" : ")).Value;
    }

    [Fact]
    public void One_in_the_inventory_leads_to_the_work_that_it_can_end()
    {
        Begin(owned: 1);
        // The popup opened by Begin has to go first; otherwise the one found at the end might not
        // come from the inventory.
        popups.DismissCurrentPopup(PopupType.Generic);
        Until(() => !IsOpen);
        var shelf = Stage.Instantiate(() => new InventoryItemController());
        shelf.Load(new(Player.PlayerInventory.GetInventoryItem(Minutes), HomeTables.Load().InventoryItems.Find(Minutes)), null);
        Click("Primary");
        Wait();
        Assert.Single(Find<SpeedupPopup>());
        // The click only leads to the popup; the speed-up itself is not used yet.
        Assert.Equal(1, Player.PlayerInventory.GetItemCount(Minutes));
    }

    Button Free => Find<Button>().Single(button => button.Name == "Free");

    /// <summary>Raises the command centre, which takes ten minutes.</summary>
    void Begin(int owned)
    {
        // Nothing is ordered for zero, so the gold stays at 200. Otherwise each one costs 8 of it.
        if (owned > 0)
            Await<bool>(done => Requests.BuyInventoryItem(Minutes, owned, () => done(true)));
        Ask((done, failed) => Requests.UpgradeBuilding(Center.InstanceId, done, failed));
        Player.FindActivity(ActivityKind.Construction, Center.InstanceId)!.OpenSpeedUp();
        Wait();
    }

    void Click(string name)
    {
        // Inactive buttons of the same name may remain on the stage, and Single would throw on
        // them.
        Find<Button>().Single(button => button.Name == name && button.Object.IsActive).Click();
        Frames(1);
    }

    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];

    /// <summary>Until whatever slides has arrived.</summary>
    void Wait() => Frames(16, seconds: 0.05);
}
