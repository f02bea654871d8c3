namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>
/// The page of one hero: himself, his machine with its parts, how he is, what he can do, and the next star. From here the player
/// goes on to his numbers, his training and his parts.
/// </summary>
public sealed class HeroDetailsController : Content<HeroDetailsPayload>, IUpdated
{
    const string HeroMenu = "HeroMenu";

    readonly HeroDetailsHelperController header;
    readonly HeroHealthBar healthBar = new();
    readonly HeroGauge health;
    readonly HeroCollectionRow collection;
    readonly HeroSetNote set;
    readonly ActionButton faceButton;
    readonly HeroAbilityRow ability;
    readonly Label dogTagsHint;
    readonly ActionButton askAllies;
    readonly ActionButton promoteButton;
    readonly Holder promotionLight;
    readonly SingleRequest leading;
    readonly SingleRequest promotion;
    readonly SingleRequest collectionUpgrade;
    readonly SingleRequest completion;
    readonly SingleRequest appeal;
    readonly Dictionary<string, long> rewardSinks = [];
    HeroDetailsPayload? payload;
    bool promotionUIFX;
    bool repairComplete;

    public HeroDetailsController()
    {
        leading = new("commander_switch_active_commander", UpdateHeroDetails);
        promotion = new("heroes_add_hero_bp", UpdateHeroDetails);
        collectionUpgrade = new("heroes_collection_upgrade_collection", UpdateHeroDetails);
        completion = new("heroes_repair_complete", UpdateHeroDetails);
        appeal = new("request_blueprint_donation", UpdateHeroDetails);
        header = new HeroDetailsHelperController(isSmall: false) { TraitsClicked = OnRPSInfoClick };
        header.Level.Clicked = OnHeroAddExperienceClicked;
        header.AddChildren(
            set = new HeroSetNote { Place = Place.TopLeft, Position = new(14, HeroDetailsHelperController.BelowParts) },
            faceButton = new ActionButton(Tone.Grey)
            {
                Name = "Face",
                Icon = "person",
                Place = Place.TopRight,
                Position = new(-14, HeroDetailsHelperController.BelowParts),
                Size = new(136, 56),
                Label = Phrase.Key("HEROES_FACE"),
                Clicked = OnFaceClicked,
            });
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                header,
                new VerticalLayout
                {
                    Padding = new Edges(16, 8, 16, 0),
                    Spacing = 8,
                    Children =
                    [
                        new ReadingLine
                        {
                            Spacing = 8,
                            Children = [header.Level, health = new HeroGauge(healthBar, "repair")],
                        },
                        collection = new HeroCollectionRow { Clicked = UpgradeCollection },
                        ability = new HeroAbilityRow(),
                        new ReadingLine
                        {
                            Spacing = 12,
                            Children =
                            [
                                dogTagsHint = new Label("", TextKind.Caption) { IsQuiet = true, Align = Anchor.Center, Grow = new(1, 0) },
                                askAllies = new ActionButton(Tone.Grey)
                                {
                                    Name = "AskAllies", Icon = "request", Height = 56, Label = Phrase.Key("HEROES_DOG_TAGS_ASK"), Clicked = AskAllies,
                                },
                            ],
                        },
                    ],
                },
                new ReadingLine
                {
                    Padding = new Edges(16, 12, 16, 14),
                    Spacing = 12,
                    Children =
                    [
                        new ActionButton(Tone.Grey)
                        {
                            Name = "Stats",
                            Icon = "list",
                            Height = 72,
                            Width = 170,
                            Label = Phrase.Key("HEROES_STATS"),
                            Clicked = OnHeroStatsClicked,
                        },
                        promoteButton = new ActionButton
                        {
                            Name = "Promote",
                            Icon = "upgrade",
                            Height = 72,
                            Grow = new(1, 0),
                            Clicked = UpgradeHeroTier,
                            Children = [promotionLight = new Holder { Name = "Light", Inset = 0, IsFree = true, Active = false }],
                        },
                    ],
                },
            ],
        });
        healthBar.Changed = _ => ShowHealth();
    }

    string HeroKey => payload?.HeroKey ?? "";

    bool IsFace => Player.PlayerHeroes.CommanderHero?.Key == HeroKey;

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void Load(HeroDetailsPayload payload)
    {
        this.payload = payload;
        UpdateHeroDetails();
        if (HeroOverview.Of(HeroKey)?.Owned is { Collection.IsComplete: true } hero)
            GameContextSystem.Existing?.HeroCanUpgrade(hero);
    }

    public void UpdateHeroDetails()
    {
        if (!IsAlive || payload is null || HeroOverview.Of(HeroKey) is not { } hero)
            return;
        header.HeroKey = HeroKey;
        header.UpdateHeroData();
        repairComplete = false;
        ShowTags(hero.Hero);
        ShowTraining(hero);
        (healthBar.HeroId, healthBar.Health) = (
            hero.Owned?.InstanceId ?? "", hero.Owned is null ? 1 : HeroHealthBar.GetHealth(hero.Owned));
        ShowHealth();
        ShowSlots(hero);
        collection.Load(hero, collectionUpgrade.IsPending);
        set.Load(hero);
        (collection.Active, set.Active) = (HeroCollectionRow.IsReady(hero), !HeroCollectionRow.IsReady(hero));
        ability.Load(hero);
        ShowPromotion(hero);
        faceButton.Active = hero.Owned is not null;
        faceButton.Tone = IsFace ? Tone.Amber : Tone.Grey;
        faceButton.IsInteractable = !leading.IsPending;
    }

    public void Update()
    {
        if (repairComplete || HeroOverview.Of(HeroKey)?.Repair is null)
            return;
        ShowHealth();
    }

    public void OnHeroStatsClicked() => payload?.LoadHeroStatsAction();

    public void OnHeroAddExperienceClicked() => payload?.LoadHeroExperienceAction();

    /// <summary>From now on everybody knows the player by this hero's face.</summary>
    public void OnFaceClicked()
    {
        if (!IsFace)
            leading.Send((done, refused) => RequestSystem.Instance.SwitchCommander(HeroKey, done, refused), () => { });
    }

    public void OnRPSInfoClick() => PopupSystem.Instance.ShowCustomPopup(new RPSInfoPopup());

    public void OnNeedsRepairingClicked() => Destinations.HeroRepair();

    public void OnSpeedupClicked()
    {
        if (HeroOverview.Of(HeroKey)?.Owned is { } hero)
            Player.FindActivity(ActivityKind.HeroRepair, hero.InstanceId)?.OpenSpeedUp();
    }

    public void OnCompleteClicked()
    {
        if (HeroOverview.Of(HeroKey)?.Repair is { } repair)
        {
            completion.Send(
                (done, refused) => RequestSystem.Instance.CompleteRepairHero(repair.HeroId, repair.BuildingId, done, refused),
                () => { });
        }
    }

    /// <summary>Dog tags bring another star, or the hero himself.</summary>
    public void UpgradeHeroTier()
    {
        if (HeroOverview.Of(HeroKey) is not { IsPromotable: true } shown)
            return;
        if (shown.Owned is { } hero)
            Promote(shown.Hero, hero);
        else
            promotion.Send(
                (done, refused) => RequestSystem.Instance.UnlockHero(shown.Hero.Key, done, refused),
                () =>
                {
                    AnalyticsSystem.Existing?.HeroUnlocked(shown.Hero.Key, 1, shown.Hero.TierStart, CountBlueprints(shown.Hero));
                    HeroMoments.ShowUnlocked(shown.Hero);
                });
    }

    /// <summary>They give dog tags of a hero whom he has, once a day.</summary>
    void AskAllies()
    {
        if (HeroOverview.Of(HeroKey) is { Owned: { } hero } shown)
            appeal.Send((done, refused) => RequestSystem.Instance.RequestBlueprints(shown.Hero.BlueprintId, hero.Tier, done, refused), () => { });
    }

    public void UpgradeCollection()
    {
        if (collectionUpgrade.IsPending || HeroOverview.Of(HeroKey) is not { Owned: { Collection.IsComplete: true } hero } shown)
            return;
        // By the time of the answer they are gone.
        List<Sprite?> joined = [.. header.Parts.Select(part => part.PartImage.Sprite)];
        var sinks = new Dictionary<string, long>(rewardSinks);
        collectionUpgrade.Send(
            (done, refused) => RequestSystem.Instance.UpgradeHeroCollection(hero.InstanceId, done, refused),
            () =>
            {
                AnalyticsSystem.Existing?.HeroPartsTierUnlocked(
                    hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level + 1, 0,
                    (int)(hero.NormalizedHP * 100), CountBlueprints(shown.Hero), sinks);
                if (!IsAlive)
                    return;
                AudioSystem.Existing?.PlaySFX("UI_Hero_Collection_Upgraded");
                InterfaceEffect.Play(header, "BoostsUpgrade", joined);
            });
    }

    protected override void Created()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateHeroDetails());
        Player.AllianceChangedEvent.Subscribe(this, _ => UpdateHeroDetails());
        GameContextSystem.Existing?.UISelect(HeroMenu);
    }

    protected override void Destroyed()
    {
        PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);
        PlayerSystem.Existing?.AllianceChangedEvent.Unsubscribe(this);
        GameContextSystem.Existing?.UIClosed(HeroMenu);
    }

    static long CountBlueprints(HeroDefinition hero) => Player.PlayerInventory.GetItemCount(hero.BlueprintId);

    void Promote(HeroDefinition definition, PlayerHeroData hero)
    {
        var next = HeroPromotion.GetNextTier(DefinitionSystem.Instance.Tables, definition, hero.Tier)!;
        promotion.Send(
            (done, refused) =>
                RequestSystem.Instance.AddBlueprintsToHero(hero.InstanceId, next.BlueprintQuantity, done, refused),
            () =>
            {
                var promoted = hero.Promote();
                HeroMoments.ShowPromotion(new HeroPromotionData(hero, promoted));
                AnalyticsSystem.Existing?.HeroUpgrade(
                    hero.DefinitionKey, hero.Level, promoted.Tier, hero.Collection.Level, hero.Collection.EquippedPartsCount,
                    (int)(hero.NormalizedHP * 100), CountBlueprints(definition), definition.BlueprintId, next.BlueprintQuantity);
            });
    }

    /// <summary>What he is strong against besides his class and his people.</summary>
    void ShowTags(HeroDefinition hero)
    {
        var tags = header.Tags;
        foreach (var old in tags.Object.Children.ToArray())
            old.Destroy();
        foreach (var tag in hero.RPSTags.Where(tag => tag != hero.Faction && tag != hero.ClassInternal))
        {
            if (DefinitionSystem.Instance.Tables.RPSTypes.Find(tag) is not { } type)
                continue;
            var icon = new RPSIconController();
            tags.AddChildren(icon);
            icon.Load(type, tags.Height - 6, unlocked: true, active: true);
        }
        tags.Active = tags.Object.Children.Count > 0;
    }

    /// <summary>Whoever has boosts can raise him up to his own level.</summary>
    void ShowTraining(HeroOverview hero)
    {
        header.Level.Action = hero.Owned is null ? "" : "plus";
        header.Level.CanAct = hero.Level < Player.PlayerPower.PlayerLevel
            && Player.PlayerInventory.GetOwnedInventoryItemsByType(InventoryItemDefinition.XPBoost).Count > 0;
    }

    /// <summary>His health, or how long its repair still takes, and what can be done about it.</summary>
    void ShowHealth()
    {
        if (HeroOverview.Of(HeroKey) is not { } hero)
            return;
        health.Title = Phrase.Key("HEROES_HEALTH", $"{MathF.Round(healthBar.Health * 100, 2):0.##}%");
        if (hero.Repair is { } repair)
        {
            repairComplete = repair.State.IsExpired();
            health.Value = repairComplete ? "" : TimeUtility.TimeToDisplayStringConverter(repair.State.GetRemainingTime(), false);
            health.Action = repairComplete ? "check" : "speed_up";
            health.Clicked = repairComplete ? OnCompleteClicked : OnSpeedupClicked;
            health.CanAct = !completion.IsPending;
            return;
        }
        var (now, full) = hero.Owned is null
            ? (hero.Hero.HitPoints, hero.Hero.HitPoints)
            : (hero.Stats.HeroHitPoints, hero.Stats.MaxHeroHitPoints);
        health.Value = StringUtility.FancyFormatCompact((long)now)
            + $"<color=#A9A594>/{StringUtility.FancyFormatCompact((long)full)}</color>";
        health.Action = hero.Owned?.IsHeroRepairRequired() == true ? "repair" : "";
        health.Clicked = OnNeedsRepairingClicked;
        health.CanAct = hero.Owned?.State != HeroState.Traveling;
    }

    void ShowSlots(HeroOverview hero)
    {
        rewardSinks.Clear();
        foreach (var slot in header.Parts)
            slot.Clicked = null;
        if (hero.Owned is not { } owned || hero.Collection is not { } parts)
            return;
        foreach (var (place, part) in parts.Parts.Index())
        {
            if (owned.Collection.Parts[place])
                rewardSinks[part] = rewardSinks.GetValueOrDefault(part) + 1;
            header.Parts[place].Clicked = () => payload?.LoadHeroCollectionAction(part, place);
        }
    }

    void ShowPromotion(HeroOverview hero)
    {
        var (owned, needed) = hero.Blueprints;
        promoteButton.IsInteractable = hero.IsPromotable && !promotion.IsPending;
        promoteButton.Label = hero.HasHighestTier ? Phrase.Key("HEROES_HIGHEST_TIER")
            : Phrase.Key(hero.Owned is null ? "HEROES_UNLOCK" : "HEROES_PROMOTE", owned, needed);
        promotionLight.Active = hero.IsPromotable;
        ShowSources(hero);
        if (!hero.IsPromotable || promotionUIFX)
            return;
        promotionUIFX = true;
        promotionLight.Object.Add(new InterfaceEffect("HeroPromotionButton"));
        header.Glow.Object.Add(new InterfaceEffect("HeroPromotionFullScreen"));
    }

    /// <summary>Where dog tags come from, as long as some are missing.</summary>
    void ShowSources(HeroOverview hero)
    {
        dogTagsHint.Active = !hero.IsPromotable && !hero.HasHighestTier;
        askAllies.Active = dogTagsHint.Active && hero.Owned is not null && Player.PlayerAlliance.GetPlayerGuildData() is not null;
        var hasAsked = Manager.ServerNowUtc < PlayerDailyDonationInfo.GetResetTime(Player.PlayerDailyDonationInfo.LastBlueprintRequestTimestamp);
        askAllies.IsInteractable = !hasAsked && !appeal.IsPending;
        var open = Player.PlayerAlliance.GetPlayerGuildData()?.Donations.OfType<BlueprintDonationRequest>()
            .FirstOrDefault(request => request.RequesterId == Manager.LocalPlayer?.Key && request.BlueprintId == hero.Hero.BlueprintId);
        // Allies give none for a hero whom he hasn't called yet.
        dogTagsHint.Phrase = hero.Owned is null ? Phrase.Key("HEROES_DOG_TAGS_FIRST")
            : !askAllies.Active || !hasAsked ? Phrase.Key("HEROES_DOG_TAGS_TEXT")
            : open is null ? Phrase.Key("HEROES_DOG_TAGS_TOMORROW")
            : Phrase.Key("HEROES_DOG_TAGS_ASKED", open.Given, open.RequestMax);
    }
}
