namespace Kelvarn.Troops;

using System.Globalization;
using System.Numerics;
using Kelvarn.Battle;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>
/// What stands at a platoon's feet before a battle: its class and level, for heroes face, stars and health, and how much its classes
/// help it against the one that it will attack.
/// </summary>
public sealed class CardInfoController : Holder
{
    const float HeroWide = 122, HeroHigh = 58, TroopWide = 74, TroopHigh = 30, BonusWide = 60, BonusHigh = 26;

    static readonly Plate border = Ground(Palette.Edge), chosenBorder = Ground(Palette.Amber);
    static readonly Plate own = Side(Tone.Blue), enemy = Side(Tone.Red), ownBonus = Side(Tone.Green);

    readonly Image defaultSelectedSlot;
    readonly Image selectedSlot;
    readonly Image selectedFrame;
    readonly ReadingLine hero, troop;
    readonly Photo face;
    readonly RPSIconController heroClass = new() { Size = new(22) }, troopClass = new() { Size = new(20) };
    readonly Label heroLevel, troopLevel, tier;
    readonly HeroHealthBar health;
    readonly Image bonusImage;
    readonly Label bonusText;
    readonly bool isEnemy, isLeft;

    /// <param name="isLeft">It stands in the left half of the field.</param>
    public CardInfoController(bool isEnemy, bool isLeft)
    {
        (this.isEnemy, this.isLeft) = (isEnemy, isLeft);
        var ground = isEnemy ? enemy : own;
        AddChildren(
            defaultSelectedSlot = new Image(border) { Inset = 0, TakesPointer = false },
            selectedSlot = new Image(chosenBorder) { Inset = 0, TakesPointer = false, Active = false },
            hero = new ReadingLine
            {
                Inset = 2,
                Spacing = 6,
                Children =
                [
                    new Image(ground)
                    {
                        Size = new(54), TakesPointer = false,
                        Children = [face = new Photo { Name = "Face", Inset = 2, Cut = new(6, 0), Covers = new(0.5f, 0.65f) }],
                    },
                    new VerticalLayout
                    {
                        Grow = new(1, 0),
                        Padding = new Edges(0, 1, 6, 0),
                        Children =
                        [
                            new ReadingLine
                            {
                                Height = 24,
                                Children = [heroClass, heroLevel = new Label("", TextKind.Row) { Grow = new(1, 0), Align = Anchor.Right }],
                            },
                            new ReadingLine
                            {
                                Height = 19,
                                Spacing = 3,
                                Children = [new Sign("star", 17) { Colour = Palette.Amber }, tier = new Label("", TextKind.Caption)],
                            },
                            health = new HeroHealthBar { Height = 8 },
                        ],
                    },
                ],
            },
            troop = new ReadingLine
            {
                Inset = 2,
                Children =
                [
                    new Image(ground) { Size = new(30, 26), TakesPointer = false, Children = [troopClass] },
                    troopLevel = new Label("", TextKind.Row) { Grow = new(1, 0), Align = Anchor.Center },
                ],
            },
            bonusImage = new Image(isEnemy ? enemy : ownBonus)
            {
                Size = new(BonusWide, BonusHigh),
                TakesPointer = false,
                Children =
                [
                    bonusText = new Label("", TextKind.Value)
                    {
                        Inset = new(3, 0), Align = Anchor.Center, Colour = isEnemy ? Palette.Text : Palette.Ink,
                    },
                ],
            },
            selectedFrame = new Image(Plates.Chosen) { Inset = -3, TakesPointer = false, Active = false });
    }

    /// <summary>Without an attacker there is nothing to tell, and without a defender no bonus.</summary>
    public void Load(PlatoonData? attackerData, PlatoonData? defenderData)
    {
        Active = attackerData is not null;
        if (attackerData is null)
            return;
        var isHero = attackerData.Stats is HeroStats;
        (hero.Active, troop.Active) = (isHero, !isHero);
        Size = isHero ? new(HeroWide, HeroHigh) : new(TroopWide, TroopHigh);
        if (attackerData.Stats is HeroStats stats)
            ShowHero(stats);
        else
            troopLevel.Value = attackerData.Level.ToString(CultureInfo.CurrentCulture);
        ShowClass(attackerData, isHero ? heroClass : troopClass);
        var bonus = GetBonus(attackerData, defenderData);
        bonusImage.Active = bonus > 0;
        bonusText.Value = bonus > 0 ? $"+{bonus.ToString("P0", CultureInfo.CurrentCulture)}" : "--";
        // Below an enemy troop ends the arrow of whoever aims at it.
        (bonusImage.Place, bonusImage.Position) = (isEnemy && !isHero, isLeft) switch
        {
            (true, true) => (Place.Left, new(2 - BonusWide, 0)),
            (true, false) => (Place.Right, new(BonusWide - 2, 0)),
            _ => (Place.Bottom, new Vector2(0, 1 - BonusHigh)),
        };
    }

    public void SetCardBorder(bool isActive) => (selectedSlot.Active, defaultSelectedSlot.Active) = (isActive, !isActive);

    public void ActiveFrame(bool isActive) => selectedFrame.Active = isActive;

    protected override void Created() => Load(null, null);

    static Plate Ground(Colour edge) => new() { Top = Colour.Hex("2B343A"), Bottom = Colour.Hex("1B2124"), Cut = 8, Edge = edge };

    static Plate Side(Tone tone) => new() { Top = tone.Light(), Bottom = tone.Dark(), Cut = 6, Edge = Palette.Edge };

    void ShowHero(HeroStats stats)
    {
        heroLevel.Value = stats.HeroLevel.ToString(CultureInfo.CurrentCulture);
        tier.Value = stats.HeroTier.ToString(CultureInfo.CurrentCulture);
        health.Health = stats.HeroHealthPercent;
        if (DefinitionSystem.Instance.GetHeroDefinition(stats.HeroKey) is { } definition)
            face.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(definition.Thumbnail, id, show));
    }

    static void ShowClass(PlatoonData platoon, RPSIconController icon)
    {
        var definitions = DefinitionSystem.Instance;
        var name = platoon.Stats is HeroStats
            ? definitions.GetHeroDefinition(platoon.Name)?.ClassInternal
            : definitions.GetTroopDefinition(platoon.Name)?.ClassInternal;
        if (definitions.GetRPSTypeDefinition(name ?? "") is { } type)
            icon.Load(type, icon.Width, unlocked: true, active: true);
    }

    /// <summary>What all classes add that count already, and that help against the defender.</summary>
    static float GetBonus(PlatoonData attacker, PlatoonData? defender) => defender is null ? 0 : attacker.PlatoonMetaData.TargetTags
        .Where(attacker.WeaponData.DamageTags.Contains)
        .Select(tag => DefinitionSystem.Instance.Tables.RPSTypes.Find(tag)).OfType<RPSTypeDefinition>()
        .SelectMany(type => type.Modifiers)
        .Where(modifier => defender.PlatoonMetaData.TargetTags.Contains(modifier.Key))
        .Sum(modifier => modifier.Value - 1);
}
