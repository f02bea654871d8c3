/*
 * Shows what a won battle brought and offers two ways to leave it. StartFullScreen fills the
 * labels, the experience bar and the loot tiles from Data, and OnShow then sets them moving, so it
 * relies on that having run. The WayHome line calls ShowPrice whenever another second has passed,
 * which keeps both buttons in step with the army's journey. Travelling home leaves at once, while
 * an instant return first waits for the server's answer.
 */
namespace Kelvarn.Battle;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The player has won: what his heroes and he have learnt, and what there was to take.</summary>
public sealed class VictoryFullscreenController : BattleResultsFullscreenController
{
    const string PlayerLevels = "Player_";
    const float FirstTile = 0.5f;
    const float NextTile = 0.15f;
    const float CountTime = 0.8f;
    /// <summary>
    /// Counted from OnShow. With the effect's own Delay of 1 it makes 4 seconds, the same as the
    /// Delay in ExperienceBar, so the flakes start as the bar begins to grow. Change the three
    /// together.
    /// </summary>
    const float ShineDelay = 3;
    /// <summary>
    /// Six tiles of this width and the five gaps of 8 between them take 448.
    /// </summary>
    const float LeastTile = 68;

    readonly Label xpLevelText = new("", TextKind.Value) { Colour = Palette.Amber };
    readonly ExperienceBar xpBar = new() { Height = 18, Grow = new(1, 0) };
    readonly Label earnedXpText = new("", TextKind.Value) { Name = "Experience" };
    readonly HorizontalLayout lootItemsParent = new() { Name = "Loot", Height = 116, Spacing = 8 };
    /// <summary>
    /// In the order in which they were added, which is also the order in which OnShow brings them
    /// to life.
    /// </summary>
    readonly List<(RewardItemUI Tile, CrateRewardItem Item)> tiles = [];
    readonly WayHome wayHome = new();
    readonly ActionButton instantTravelButton, travelHomeButton;

    public VictoryFullscreenController() : base(isVictory: true)
    {
        Details.AddChildren(
            new ReadingLine { Height = 28, Spacing = 10, Children = [xpLevelText, xpBar, earnedXpText] },
            lootItemsParent,
            wayHome);
        Buttons.AddChildren(
            instantTravelButton = new ActionButton(Tone.Grey)
            {
                Name = "HomeNow", Icon = "gold", Grow = new(0.6f, 0), IsInteractable = false, Clicked = InstantReturn,
            },
            travelHomeButton = new ActionButton
            {
                Name = "TravelHome",
                Label = Phrase.Key("BATTLE_CONTINUE"),
                Icon = "map",
                Grow = new(1, 0),
                Clicked = TravelHome,
            });
        // Follow calls Changed straight away, so this has to be set, and both buttons assigned,
        // before StartFullScreen runs.
        wayHome.Changed = ShowPrice;
    }

    public override void StartFullScreen()
    {
        base.StartFullScreen();
        var power = PlayerSystem.Instance.PlayerPower;
        xpLevelText.Phrase = Phrase.Key("HUD_LEVEL", power.PlayerLevel.ToString("N0"));
        earnedXpText.Phrase = Phrase.Key("BATTLE_RESULT_GAINED_XP_TEXT", StringUtility.FancyFormat(Data.PlayerXPEarned));
        // PlayerXP is taken to contain the gain already, hence the subtraction: with 1,200 now and
        // 200 earned, the bar starts from 1,000.
        xpBar.Load(PlayerLevels, power.PlayerLevel, power.PlayerXP - Data.PlayerXPEarned, power.PlayerXP);
        LoadCrateInfo();
        wayHome.Follow(Data.BattleData);
    }

    public override void OnShow()
    {
        base.OnShow();
        xpBar.Animate();
        if (Data.PlayerXPEarned > 0)
            Tweens.After(xpBar, ShineDelay, ShineOnExperience);
        // The third tile, with index 2, starts after 0.5 + 2 × 0.15 = 0.8 seconds.
        foreach (var (index, (tile, item)) in tiles.Index())
            Tweens.After(tile, FirstTile + index * NextTile, () =>
            {
                tile.ShowItemFX();
                item.PlaySound();
                tile.CountUp(item.Quantity, CountTime);
            });
    }

    /// <summary>Pays for the army to be at home at once, and goes where what it brings can be taken.</summary>
    public void InstantReturn()
    {
        // With no convoy there is nothing to claim, so the player just leaves and no request is
        // sent.
        if (wayHome.Convoy is not { } convoy)
        {
            GoToNextScene();
            return;
        }
        // Kept from the moment of the click, because WayHome goes on updating both while the
        // request is under way.
        var (price, left) = (wayHome.Price, wayHome.Remaining);
        // Hidden until the answer comes, so that neither button can start a second way out. Only a
        // failure brings them back.
        Buttons.Active = false;
        RequestSystem.Instance.InstantClaimConvoy(convoy.AreaId, convoy.Id, _ =>
        {
            AnalyticsSystem.Existing?.BattleConvoyReturn(price, true, left);
            GoToNextScene(() => Destinations.QueueManager(QueueManagerDefinition.OstrennManager));
        }, _ =>
        {
            Buttons.Active = true;
            PopupSystem.Instance.ShowStandardPopup("GENERIC_ERROR_POPUP_TITLE", "GENERIC_ERROR_POPUP_BODY", dualAction: false);
        });
    }

    public void TravelHome()
    {
        AnalyticsSystem.Existing?.BattleConvoyReturn(wayHome.Price, false, wayHome.Remaining);
        GoToNextScene();
    }

    /// <summary>Only as far as the player has come.</summary>
    void ShineOnExperience()
    {
        // At a share of 0.4 the holder covers the left 40 percent of the bar. The clamp keeps it
        // inside when the share falls outside 0 to 1.
        var reached = new Holder { Place = new(new(0), new(Math.Clamp(xpBar.Share, 0, 1), 1), new(0.5f)) };
        xpBar.AddChildren(reached);
        InterfaceEffect.Play(reached, ResultEffects.Experience);
    }

    void ShowPrice()
    {
        instantTravelButton.Label = Phrase.Key("BATTLE_HOME_NOW", wayHome.Price.ToString("N0"));
        // False during the tutorial, when no time remains, or when the price exceeds the player's
        // gold. In the first and last case the button can still be seen.
        instantTravelButton.IsInteractable = wayHome.CanBeShortened;
        instantTravelButton.Active = wayHome.Remaining > 0;
        // Whoever looked on for so long has nowhere left to travel.
        travelHomeButton.Label = Phrase.Key(wayHome.Convoy is not null && wayHome.Remaining == 0 ? "GENERIC_PROCEED_CAPS" : "BATTLE_CONTINUE");
    }

    /// <summary>Goods and gold each have a tile; all else lies in the crate, and a tap on it tells what.</summary>
    void LoadCrateInfo()
    {
        // A lookup gives an empty sequence for a key it lacks, so a battle without loot needs no
        // check here.
        var won = Data.End.Stack().ToLookup(RewardSums.IsCurrency);
        var things = won[false].ToList();
        // The crate tile needs all three: something besides currency, crate rewards, and an opened
        // crate among them. Failing any, each thing gets its own tile.
        if (things.Count > 0 && Data.End.CrateRewards is { } rewards && rewards.FindOpened() is { } crate)
            AddTile(new CrateRewardItem(crate.DefinitionKey, 1, RecipeComponent.Key_type_crate)).Clicked =
                () => PopupSystem.Instance.ShowCustomPopup(new RewardsSummaryPopupController(), new RewardsPopupPayload(rewards));
        else
            things.ForEach(thing => AddTile(thing));
        foreach (var goods in won[true])
            AddTile(goods);
        lootItemsParent.Active = tiles.Count > 0;
    }

    RewardItemUI AddTile(CrateRewardItem item)
    {
        // A rich victory brings a crate, medals, gold and three goods.
        var tile = new RewardItemUI { Size = new(LeastTile, 116), Grow = new(1, 0) };
        lootItemsParent.AddChildren(tile);
        tile.Load(item);
        // Stays hidden until CountUp runs in OnShow.
        tile.HideCount();
        tiles.Add((tile, item));
        return tile;
    }
}
