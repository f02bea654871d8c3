namespace Kelvarn.Troops;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A hero in a squad, a list or a report: face, name, level, stars, and what he has left.</summary>
public sealed class HeroSquadCard : Button
{
    readonly Photo heroImage;
    readonly Image panelState;
    readonly HeroConditionSign iconState;
    readonly HeroHealthBar healthBar;
    readonly Label name;
    readonly Label levelText;
    readonly TierStars stars;
    readonly Image heroCardSelected;
    readonly BadgeController partBadge;
    Action<string>? onButtonClickAction;
    int minimumHeroLevel;
    int level;
    HeroState state;
    bool owned;

    public HeroSquadCard() : this(isSmall: false)
    {
    }

    /// <param name="isSmall">For a row that names him itself.</param>
    public HeroSquadCard(bool isSmall)
    {
        var foot = isSmall ? 11 : 54;
        Size = isSmall ? new(78, 74) : new(138, 140);
        Object.Add(new Image(isSmall ? Plates.Field : Plates.Card));
        Object.Add(new ButtonSFXController());
        partBadge = Object.Add(new BadgeController { Offset = new(4, -4) });
        name = new Label("", TextKind.Value) { Place = Place.FillBottom, Position = new(0, 28), Size = new(-16, 25) };
        levelText = new Label("", isSmall ? TextKind.Caption : TextKind.Value)
        {
            Place = Place.TopLeft, Position = new(5, 0), Height = 22, Colour = Palette.Amber, HasEdge = isSmall, Grow = new(1, 0),
        };
        stars = new TierStars(TierStars.OfHeroes, isSmall ? 10 : 11) { Place = Place.Bottom, Position = new(0, foot + 1) };
        AddChildren(
            heroImage = new Photo { Name = "Face", Inset = new(2, 2, 2, foot), Cut = new(isSmall ? 0 : 11, 0), Covers = new(0.5f, 0.65f) },
            panelState = new Image { Inset = new(2, 2, 2, foot), Cut = heroImage.Cut, Colour = Palette.Shade(55), TakesPointer = false },
            iconState = new HeroConditionSign(isSmall ? 22 : 28) { Place = Place.TopRight, Position = new(-5, -5) },
            healthBar = new HeroHealthBar { Place = Place.FillBottom, Position = new(0, isSmall ? 2 : foot), Size = new(-4, 8) });
        AddChildren(isSmall
            ?
            [
                new Image(Plates.Gloom) { Place = Place.FillBottom, Position = new(0, foot), Size = new(-4, 30), TakesPointer = false },
                levelText,
                stars,
            ]
            :
            [
                name,
                new ReadingLine { Place = Place.FillBottom, Position = new(0, 4), Size = new(-16, 24), Children = [levelText, stars] },
                new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            ]);
        AddChildren(heroCardSelected = new Image(Plates.Chosen) { Place = Place.Fill, TakesPointer = false, Active = false });
    }

    public string DefinitionKey { get; private set; } = "";

    /// <summary>Not before the next load.</summary>
    public void SetMinHeroLevel(int minLevel) => minimumHeroLevel = minLevel;

    /// <summary>One of the player's, as he is now.</summary>
    public void Load(PlayerHeroData hero) => Load(
        hero.DefinitionKey, hero.Level, hero.Tier, hero.Collection.Level, HeroState.Idle, hero.NormalizedHP, isOwned: true);

    /// <param name="health">From 0 to 1.</param>
    /// <param name="isOwned">It is one of the player's, and shows how far its repair is.</param>
    /// <param name="onClickAction">Told the key of the hero's definition.</param>
    public void Load(
        string heroKey,
        int heroLevel,
        int tier,
        int collectionLevel,
        HeroState heroState,
        float health,
        bool isOwned,
        Action<string>? onClickAction = null)
    {
        (DefinitionKey, level, state, owned, onButtonClickAction) = (heroKey, heroLevel, heroState, isOwned, onClickAction);
        levelText.Value = heroLevel.ToString(CultureInfo.CurrentCulture);
        stars.Tier = tier;
        var hero = DefinitionSystem.Instance.GetHeroDefinition(heroKey);
        name.Phrase = Phrase.Key(hero?.LocalizationKey ?? "");
        if (hero is null)
            heroImage.Sprite = null;
        else
            heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(hero.Thumbnail, id, show));
        healthBar.HeroId = isOwned
            ? PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(heroKey)?.InstanceId ?? ""
            : "";
        SetHealth(health);
    }

    public void SetHealth(float health)
    {
        SetHealthBarData(health);
        LoadHeroState();
    }

    public void SetHealthBarData(float healthPercent) => healthBar.Health = healthPercent;

    public void HeroCardSelected(bool selected) => heroCardSelected.Active = selected;

    public void HideStatusIcon() => iconState.Active = false;

    /// <summary>Tells how many free places of the hero a part fits, if there is one to fit.</summary>
    public void SetNumberOfEquippableParts(Definitions.HeroPartDefinition? partDefinition)
    {
        var player = PlayerSystem.Instance;
        var fits = owned && partDefinition is not null
            && player.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(DefinitionKey) is { } hero
            && hero.Level >= partDefinition.HeroLevelRequired
            && player.PlayerHeroParts.GetAvailableHeroPartsCount(partDefinition.Key) > 0
            && DefinitionSystem.Instance.GetHeroCollectionsDefinition(hero.CollectionDefinitionKey) is { } collection
                ? collection.Parts.Zip(hero.Collection.Parts).Count(slot => slot.First == partDefinition.Key && !slot.Second)
                : 0;
        partBadge.SetCount(fits);
    }

    /// <summary>A hero who can't come is shaded, and a sign tells why.</summary>
    public void LoadHeroState()
    {
        var health = healthBar.Health;
        panelState.Active = state != HeroState.Idle || health <= 0 || level < minimumHeroLevel;
        iconState.Condition = owned && state == HeroState.Idle && minimumHeroLevel > 1 && health > 0
            ? level < minimumHeroLevel ? HeroCondition.TooLow : HeroCondition.HighEnough
            : HeroConditionSign.Of(state, health, isRepairing: false);
    }

    protected override void OnClick()
    {
        if (level >= minimumHeroLevel)
            onButtonClickAction?.Invoke(DefinitionKey);
    }
}
