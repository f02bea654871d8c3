namespace Kelvarn.Heroes;

using System.Globalization;
using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// A hero in the collection. Those whom the player has show how they are and whether they can be promoted; the others how many
/// dog tags are still missing, or that they wait to be called.
/// </summary>
public sealed class HeroCardController : Card
{
    const float FootHeight = 10;

    readonly HeroHealthBar health;
    readonly HeroConditionSign iconState;
    readonly Holder promotion;
    readonly Holder lockedCover;
    readonly Bar blueprints;
    readonly Label blueprintsText;
    readonly ActionButton unlockButton;
    readonly UIGlint glint;
    Action<string>? cardSelected;
    bool showsPromotion;

    public HeroCardController() => AddChildren(
        health = new HeroHealthBar { Place = Place.FillTop, Position = new(0, 6 - PictureHeight), Size = new(-4, FootHeight) },
        iconState = new HeroConditionSign { Place = Place.TopLeft, Position = new(8, -10) },
        promotion = new Holder { Name = "Promotion", Place = Place.FillTop, Position = new(0, -4), Size = new(-4, PictureHeight) },
        lockedCover = new Holder
        {
            Name = "Locked",
            Place = Place.FillTop,
            Position = new(0, -4),
            Size = new(-4, PictureHeight),
            Children =
            [
                new Image { Inset = 0, Cut = new(9, 0), Colour = Palette.Night.Fade(0.62f), TakesPointer = false },
                new Sign("lock", 30) { Place = Place.TopLeft, Position = new(10, -8), Colour = Palette.Quiet },
                blueprints = new Bar { Place = Place.FillBottom, Height = FootHeight },
                blueprintsText = new Label("", TextKind.Value)
                {
                    Place = Place.BottomRight,
                    Position = new(-8, FootHeight + 2),
                    Height = 26,
                    HasShadow = true,
                },
            ],
        },
        unlockButton = new ActionButton
        {
            Name = "Unlock",
            Place = Place.FillTop,
            Position = new(0, 48 - PictureHeight),
            Size = new(-20, 48),
            Icon = "unlock",
            IconSize = 22,
            FontSize = 21,
            Label = Phrase.Key("HERO_CARD_UNLOCK"),
            Clicked = UnLockHero,
            Children = [glint = new UIGlint { IsFree = true }],
        });

    public string HeroKey { get; private set; } = "";

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <param name="selected">Told the key of the hero's definition when the card is tapped.</param>
    public void Load(string heroKey, Action<string> selected)
    {
        (HeroKey, cardSelected) = (heroKey, selected);
        if (Definitions.GetHeroDefinition(heroKey) is not { } hero)
            return;
        Title = Phrase.Key(hero.LocalizationKey);
        Face.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(hero.Thumbnail, id, show));
        var owned = Player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroKey);
        var isReady = HeroNotifications.CanUnlockOrPromote(hero);
        Count = (isReady ? 1 : 0) + (owned is null ? 0 : HeroNotifications.CountParts(owned));
        ShowPromotion(owned is not null && isReady);
        (health.Active, lockedCover.Active) = (owned is not null, owned is null && !isReady);
        unlockButton.Active = owned is null && isReady;
        if (unlockButton.Active)
            glint.StartGlint();
        else
            glint.StopGlint();
        if (owned is null)
            LoadMissing(hero);
        else
            LoadOwned(owned);
    }

    protected override void OnClick()
    {
        if (!unlockButton.Active)
            cardSelected?.Invoke(HeroKey);
    }

    void LoadOwned(PlayerHeroData hero)
    {
        (health.HeroId, health.Health) = (hero.InstanceId, HeroHealthBar.GetHealth(hero));
        iconState.Condition = HeroConditionSign.Of(hero);
        Level = hero.Level.ToString(CultureInfo.CurrentCulture);
        Stars = hero.Tier;
        Power = StringUtility.FancyFormatCompact(HeroStats.GetHeroStats(hero).HeroPower);
    }

    void LoadMissing(HeroDefinition hero)
    {
        health.HeroId = "";
        iconState.Condition = HeroCondition.Ready;
        Level = "1";
        // The last one comes with the hero.
        Stars = hero.TierStart - 1;
        Power = StringUtility.FancyFormatCompact(HeroStats.GetStartingStats(hero).HeroPower);
        var (owned, needed) = (
            Player.PlayerInventory.GetItemCount(hero.BlueprintId), HeroPromotion.GetBlueprintsNeeded(Definitions.Tables, hero, tier: 0));
        blueprints.Amount = Math.Min((float)owned / needed, 1);
        blueprintsText.Value = $"{owned}<color=#A9A594>/{needed}</color>";
    }

    /// <summary>Few cards ever shine, so the light is made for the first time that it is needed.</summary>
    void ShowPromotion(bool isReady)
    {
        promotion.Active = isReady;
        if (!isReady || showsPromotion)
            return;
        showsPromotion = true;
        var corner = new Holder { Place = Place.BottomRight, Position = new(-8, 14), Size = new(34) };
        corner.Object.Add(new UpgradeIndicator());
        promotion.AddChildren(corner);
        promotion.Object.Add(new InterfaceEffect("HeroPromotionThumbnail"));
    }

    void UnLockHero()
    {
        if (Definitions.GetHeroDefinition(HeroKey) is not { } hero)
            return;
        // A second tap would be refused.
        unlockButton.IsInteractable = false;
        RequestSystem.Instance.UnlockHero(
            hero.Key,
            _ =>
            {
                unlockButton.IsInteractable = true;
                AnalyticsSystem.Existing?.HeroUnlocked(
                    hero.Key, 1, hero.TierStart, Player.PlayerInventory.GetItemCount(hero.BlueprintId));
                HeroMoments.ShowUnlocked(hero);
            },
            error =>
            {
                unlockButton.IsInteractable = true;
                Refusal.Show(error, "heroes_unlock_hero");
            });
    }
}
