/*
 * Checks the shield department: its header with time left, bar and penalty, and what happens when
 * a shield is bought with or without another in place. The constructor loads the store with a
 * callback that counts in waysToGold how often the player is sent to get gold. Tests either set
 * the shield state directly through Protect or buy one from the service, then move Clock and wait
 * for the screen to follow. Labels, bars and buttons are looked up on the stage anew at each
 * check, so they show the current state.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The player looks for protection, against a real service. He has 200 gold; a shield lasts an hour and costs 90.</summary>
public sealed class ShieldStoreTests : HomeGame
{
    const long Minute = 60_000;

    readonly PopupSystem popups;
    readonly ShieldStoreController store;
    int waysToGold;

    public ShieldStoreTests()
    {
        popups = Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new BankSystem());
        store = Stage.Instantiate(() => new ShieldStoreController());
        store.Load(new(_ => waysToGold++, DefinitionSystem.Instance.Tables.StoreMain.Find("shield_department")!, _ => { }));
        Wait();
    }

    /// <summary>What the bar says, if there is one.</summary>
    float? Share => Find<Bar>().SingleOrDefault() is { } bar ? MathF.Round(bar.Amount, 2) : null;

    Button Buy => Find<Button>().Single(button => button.Name == "Buy_domes");

    [Fact]
    public void The_header_follows_protection_and_penalty_and_the_buttons_wait_for_its_end()
    {
        Assert.Equal((true, "0s", null, true), (store.IsProgressContainerShowing, TimeLeft(), Share, Buy.IsInteractable));

        Protect(minutes: 60);
        // Nothing of it is gone yet.
        Assert.Equal((true, "1h 0m 00s", null), (store.IsProgressContainerShowing, TimeLeft(), Share));
        Clock.Advance(45 * 60);
        Wait();
        // 60 - 45 leaves 15 minutes, and the frames in Wait take a little less than a second more,
        // hence 14m 59s and a quarter of the bar.
        Assert.Equal(("14m 59s", 0.25f), (TimeLeft(), Share));

        Protect(minutes: 0, penalty: 10);
        Assert.Equal((true, false), (store.IsPenaltyShowing, Buy.IsInteractable));
        // Eleven minutes outlast the penalty of ten, so the header falls back to its resting state
        // and the shield can be bought again.
        Clock.Advance(11 * 60);
        Wait();
        Assert.Equal((true, "0s", null, true), (store.IsProgressContainerShowing, TimeLeft(), Share, Buy.IsInteractable));
    }

    [Fact]
    public void One_that_he_buys_goes_up_at_once_and_takes_the_place_of_another_only_if_he_says_so()
    {
        Buy.Click();
        Until(() => Player.PlayerShield.HasActiveShield());
        CloseReceipt();
        Assert.Equal(110, Player.PlayerInventory.GetPremiumCurrency());
        Clock.Advance(30 * 60);
        Wait();

        Buy.Click();
        Click("No");
        // Saying no leaves the gold at 200 - 90 = 110 and the running shield at its remaining half
        // hour.
        Assert.Equal((110, 30 * Minute), (Player.PlayerInventory.GetPremiumCurrency(), RoundedTimeLeft()));
        Buy.Click();
        Click("Yes");
        // The new shield replaces the rest of the old one: the time is 60 minutes and not 30 + 60.
        Until(() => RoundedTimeLeft() == 60 * Minute);
        CloseReceipt();
        Assert.Equal((20, 0), (Player.PlayerInventory.GetPremiumCurrency(), Player.PlayerInventory.GetItemCount("dome")));

        // The rest is too little for a third one.
        Buy.Click();
        Wait();
        // With 20 gold against a price of 90 he is sent for gold once, and is not asked about
        // replacing the shield.
        Assert.Equal((1, false), (waysToGold, popups.IsShowingPopup(PopupType.Generic)));
    }

    void Protect(int minutes, int penalty = 0)
    {
        // Times are in milliseconds, counted from the service's clock. A penalty of 0 is written
        // as timestamp 0, not as one that ends now.
        var now = Manager.ServerNowUtc;
        Tell(("shield", Tuning.Map(
            ("shield_active_key", "dome"), ("shield_expiration_timestamp", now + minutes * Minute), ("shield_deactivation_timestamp", now),
            ("shield_deactivation_count", 1), ("penalty_expiration_timestamp", penalty == 0 ? 0 : now + penalty * Minute))));
        // The frames take no time, so a full hour can still be read as 1h 0m 00s.
        Frames(2, seconds: 0);
    }

    string TimeLeft() => Find<Label>().Single(label => label.Name == "ProtectionLeft").Value;

    /// <summary>
    /// Rounds to whole minutes so that seconds lost in waiting do not matter: 29 minutes 58 seconds
    /// count as 30 minutes.
    /// </summary>
    long RoundedTimeLeft() => (long)Math.Round(Player.PlayerShield.GetRemainingTime() / (double)Minute) * Minute;

    void CloseReceipt()
    {
        Wait();
        popups.CloseAll(PopupType.Generic);
        Wait();
    }

    void Click(string name)
    {
        Wait();
        Find<Button>().Single(button => button.Name == name && button.Object.IsActive).Click();
        Wait();
    }

    void Wait() => Frames(16, seconds: 0.05);

    List<T> Find<T>() where T : class => [.. Stage.Roots.SelectMany(root => root.FindAll<T>())];
}
