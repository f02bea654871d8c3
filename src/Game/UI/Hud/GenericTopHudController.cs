/*
 * Builds the bar at the top with the player's avatar, three resource dials, the gold counter and
 * the shield, and keeps them up to date. Started subscribes to changes of the player and runs
 * UpdatePlayerInfo once, which shows level and VIP at any time but stocks and gold just with a
 * connection. Gold rolls from the number on display to the new one, so its true amount and its
 * shown amount are kept apart. Taps are reported to analytics before their screen opens.
 */
namespace Kelvarn.UI;

using Kelvarn.Analytics;
using Kelvarn.Controllers;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;

/// <summary>Who the player is, how far he has come, and what he has.</summary>
public sealed class GenericTopHudController : TopHud, ILocalize
{
    readonly TopHudAvatarDial avatarDial;
    /// <summary>
    /// Shared by the row, the collecting effect and ShowStocks, which matches each dial to the
    /// inventory by item name. Gold is kept apart, as its amount comes from the premium currency.
    /// </summary>
    readonly TopHudSmallDial[] dials;
    readonly Counter gold;
    /// <summary>
    /// The amount last asked for, which a roll may still be on its way to. It starts at 0, in
    /// keeping with the "0" that the counter is built with.
    /// </summary>
    long goldAmount;
    /// <summary>
    /// The number on the counter right now, written at each step of a roll.
    /// </summary>
    long shownGold;
    /// <summary>
    /// What the last roll returned, handed back to Roll when the next one starts.
    /// </summary>
    int goldRoll;

    public GenericTopHudController()
    {
        (Place, Height, HudHeight) = (Place.FillTop, 150, 150);
        dials = [new("oil"), new("steel"), new("silver")];
        gold = new Counter(Goods.SignOf("gold"), Palette.Amber, "0") { Name = "gold", Clicked = () => OpenStore(StoreMainDefinition.Gold) };
        // The cast gives the collection a type, which foreach alone does not.
        foreach (var counter in (Counter[])[.. dials, gold])
            counter.Grow = new(1, 0);
        Object.Add(new ResourceDisplayController { Time = 1 });
        AddChildren(
            // Beyond the column, to the edges of a wide window.
            new Image(new Plate { Top = Palette.Shade(85), Bottom = Colour.Clear })
            {
                Place = Place.FillTop,
                Size = new(8000, 130),
                TakesPointer = false,
            },
            avatarDial = new TopHudAvatarDial
            {
                Place = Place.TopLeft,
                Position = new(10, -10),
                AvatarClicked = OnAvatarClicked,
                VIPClicked = VIPFullscreenController.Open,
            },
            new HorizontalLayout
            {
                Place = Place.FillTop,
                Position = new(51, -12),
                Size = new(-122, 34),
                Spacing = 6,
                Children = [.. dials, gold],
            },
            new TopHudSmallShieldDial
            {
                Name = "Shield",
                Place = Place.TopRight,
                Position = new(-10, -58),
                Width = 122,
                Clicked = () => OpenStore(StoreMainDefinition.Shield),
            },
            // Between the buttons of both sides: all of them can be tapped meanwhile.
            new ToastShelf { Place = Place.TopRight, Position = new(-92, -TopRows.Notes), Size = new(430, 250) },
            new FXResourceCollection { Counters = dials });
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

    public override void AnimateOut(bool skipAnimation) => Slide(HudHeight, skipAnimation, OnAnimateOutComplete);

    public void UpdatePlayerInfo()
    {
        ShowPlayer();
        // Without a connection nobody knows what he has: the last numbers stay.
        if (Manager.IsOnline)
            ShowStocks();
    }

    /// <summary>
    /// Writes the shown number, not goldAmount, so that a change of language during a roll doesn't
    /// make the counter jump to its end.
    /// </summary>
    public void OnLocalize() => gold.Text = StringUtility.FancyFormat(shownGold);

    protected override void Started()
    {
        HudRoom.Current.Add(this);
        // Without a player system the counters keep what the constructor gave them.
        if (PlayerSystem.Existing is not { } player)
            return;
        player.PlayerChangedEvent.Subscribe(this, _ => UpdatePlayerInfo());
        UpdatePlayerInfo();
    }

    static void OnAvatarClicked()
    {
        AnalyticsSystem.Existing?.HudClicked("Player Profile", false, 0, true, false);
        Destinations.Profile();
    }

    /// <summary>
    /// Gold and shield are both reported as "Store"; the route just decides where the store opens.
    /// </summary>
    static void OpenStore(string route)
    {
        AnalyticsSystem.Existing?.HudClicked("Store", false, 0, true, false);
        StoreWays.Open(route);
    }

    /// <summary>
    /// The values are passed by position, with the maximum before the count, so their order has to
    /// agree with the text behind the key.
    /// </summary>
    static Phrase Describe(InventoryItem stock, long safe) => Phrase.Key(
        "HUD_RESOURCE_NOTE",
        Phrase.Key(stock.GetDefinition()?.LocalizationKey ?? ""),
        stock.Max,
        stock.Count,
        safe,
        Player.PlayerHomebase.GetResourceGeneratorRate(stock.ItemName),
        Player.PlayerDefense.IsBaseUnderAttack ? Phrase.Key("HUD_UNDER_ATTACK_YES") : Phrase.Key("HUD_UNDER_ATTACK_NO"));

    void ShowStocks()
    {
        var resources = Player.PlayerInventory.GetResourceInventoryItems();
        var safe = Player.PlayerHomebase.CalculateProtectedResources(resources);
        foreach (var dial in dials)
        {
            // A dial whose item is missing from the inventory keeps its last number and tooltip.
            if (resources.Find(item => item.ItemName == dial.Item) is not { } stock)
                continue;
            dial.Set(stock);
            dial.Tooltip.Label = Describe(stock, safe[stock.ItemName]);
        }
        ShowGold(Player.PlayerInventory.GetPremiumCurrency());
    }

    void ShowGold(long amount)
    {
        // Player changes of any kind lead here, so an unchanged amount must not start the roll
        // again.
        if (amount == goldAmount)
            return;
        goldAmount = amount;
        // Starts at the shown number: if 2000 was the goal, 1200 is on display and 1500 arrives,
        // it rolls from 1200 to 1500. The cast drops fractions on the way, so 1234.9 is written as
        // 1234.
        goldRoll = ResourceDisplayController.Roll(
            goldRoll, shownGold, amount, value => gold.Text = StringUtility.FancyFormat(shownGold = (long)value));
    }

    void ShowPlayer()
    {
        var (power, vip) = (Player.PlayerPower, Player.PlayerVIP);
        var (gained, span) = DefinitionSystem.Instance.Tables.ExperienceLevels.GetProgress(
            power.PlayerLevel, power.PlayerXP, ExperienceLevelDefinition.Player);
        avatarDial.Set(power.PlayerLevel, gained, span, vip.Level, vip.IsVIPActive());
        // Without a commander the key is empty, not null.
        avatarDial.SetPlayer(Player.PlayerHeroes.CommanderHero?.Key ?? "", PlayerSystem.ShownName);
    }
}
