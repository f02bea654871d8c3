/*
 * Draws the garage with its repair rate, or the picked hero with his health, damage and repair
 * time. Load comes first: it stores the rate and whether the building is being upgraded, and both
 * views write their bottom line from these. ShowGarage and ShowHero then switch between two
 * holders that fill the same space, so that one is active at a time. The line with the rate lies
 * outside both holders and serves either view.
 */
namespace Kelvarn.Heroes;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The upper part of the garage's screen: the garage itself, or the hero who is to be repaired and how he is.</summary>
public sealed class HeroRepairStage : Holder
{
    /// <summary>Below so many hundredths of his health a hero is written in red.</summary>
    const float Bad = 30;

    readonly Image light;
    readonly Holder garage;
    readonly Photo garageImage;
    /// <summary>
    /// Written through ShowRate alone, so that the notice of an upgrade can't be passed over; its
    /// colour comes from Load.
    /// </summary>
    readonly Label repairRate;
    readonly Holder heroImageContent;
    readonly Photo heroImage;
    readonly Photo vehicleImage;
    readonly Label heroName;
    readonly Label heroLevelText;
    readonly TierStars tierStars;
    readonly Label damageState;
    readonly Label damagePercent;
    readonly Label healthRemaining;
    readonly HeroHealthBar health;
    /// <summary>
    /// Shares the bottom line with the rate and so isn't hidden along with the hero: each view has
    /// to switch it itself.
    /// </summary>
    readonly Label baseTime;
    /// <summary>
    /// The garage's repair rate as text, kept from Load because ShowGarage and ShowHero aren't
    /// given the building.
    /// </summary>
    string rate = "";
    bool isUpgrading;

    public HeroRepairStage()
    {
        Height = 400;
        AddChildren(
            light = new Image(Rays.Steel) { Inset = 0, TakesPointer = false },
            garage = new Holder
            {
                Name = "Garage",
                Inset = 0,
                Children =
                [
                    garageImage = new Photo { Inset = new(20, 0, 20, 60) },
                    new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 130, TakesPointer = false },
                    new Label(Phrase.Key("HERO_REPAIR_CHOOSE"), TextKind.Title)
                    {
                        Place = Place.FillBottom, Position = new(0, 40), Size = new(-32, 44), Align = Anchor.Center,
                    },
                ],
            },
            heroImageContent = new Holder
            {
                Name = "Hero",
                Inset = 0,
                Children =
                [
                    heroImage = new Photo { Name = "Face", Place = Place.BottomLeft, Position = new(10, 60), Size = new(340, 340) },
                    new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 250, TakesPointer = false },
                    vehicleImage = new Photo { Name = "Vehicle", Place = Place.Right, Position = new(-14, 44), Size = new(280, 210) },
                    new VerticalLayout
                    {
                        Place = Place.FillBottom,
                        Position = new(0, 34),
                        Size = new(-32, 126),
                        Spacing = 2,
                        Children =
                        [
                            new ReadingLine
                            {
                                Spacing = 12,
                                Children =
                                [
                                    heroName = new Label("", TextKind.Title)
                                    {
                                        FontSize = 42, Height = 50, HasEdge = true, InCapitals = true, Colour = Colour.White,
                                    },
                                    heroLevelText = new Label("", TextKind.Title) { Colour = Palette.Amber, HasEdge = true },
                                    new Holder { Grow = new(1, 0) },
                                    tierStars = new TierStars(TierStars.OfHeroes, 24),
                                ],
                            },
                            new ReadingLine
                            {
                                Height = 30,
                                Spacing = 8,
                                Children =
                                [
                                    damageState = new Label { HasShadow = true },
                                    damagePercent = new Label { HasShadow = true, IsQuiet = true, Grow = new(1, 0) },
                                    healthRemaining = new Label { HasShadow = true, Align = Anchor.Right },
                                ],
                            },
                            health = new HeroHealthBar { Height = 16 },
                        ],
                    },
                ],
            },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Size = new(-32, 32),
                Children =
                [
                    repairRate = new Label("", TextKind.Value) { IsQuiet = true, Grow = new(1, 0) },
                    baseTime = new Label("", TextKind.Value) { IsQuiet = true, Align = Anchor.Right },
                ],
            });
    }

    public void Load(Player.PlayerBuilding building)
    {
        // Without data for its level there is no picture or rate to show; what an earlier Load
        // stored stays in force.
        if (building.TuningBuildingLevel is not { } level)
            return;
        garageImage.Show(level);
        (rate, isUpgrading) = (LevelGains.Write(level.GetRepairRate()), building.IsUpgrading());
        // Red goes with the upgrade notice that ShowRate puts in place of the rate.
        repairRate.Colour = isUpgrading ? Palette.Red : Palette.Quiet;
    }

    public void ShowGarage()
    {
        // Relies on the rate from the last Load.
        ShowRate(Phrase.Key("HERO_REPAIR_REPAIR_RATE_TEXT", rate));
        (garage.Active, heroImageContent.Active, baseTime.Active) = (true, false, false);
        light.Sprite = Rays.Steel;
    }

    /// <param name="usualTime">What it takes everybody; told where the player's research makes it shorter.</param>
    public void ShowHero(PlayerHeroData hero, long usualTime, long time)
    {
        (garage.Active, heroImageContent.Active) = (false, true);
        // The hero's key must have a definition: its faction, name and pictures are read below
        // without a test for null.
        var definition = DefinitionSystem.Instance.GetHeroDefinition(hero.DefinitionKey)!;
        var stats = HeroStats.GetHeroStats(hero);
        light.Sprite = FactionLight.Of(definition.Faction);
        heroName.Phrase = Phrase.Key(definition.LocalizationKey);
        heroLevelText.Value = hero.Level.ToString(CultureInfo.CurrentCulture);
        tierStars.Tier = hero.Tier;
        health.Health = hero.NormalizedHP;
        // The casts cut off fractions before the numbers are formatted, so 1234.9 hit points would
        // count as 1234.
        healthRemaining.Phrase = Phrase.Key(
            "HERO_HEALTH_REMAINING_TEXT",
            StringUtility.FancyFormat((long)stats.HeroHitPoints),
            StringUtility.FancyFormat((long)stats.MaxHeroHitPoints));
        // Takes the health as a fraction, where 1 is full, not as hundredths. It may give null, in
        // which case the label of the damage gets an empty key, the usual rate is shown and the
        // multiplier plays no part.
        var state = DefinitionSystem.Instance.GetHeroDamageStateDefinitionByPercent(hero.NormalizedHP);
        damageState.Phrase = Phrase.Key(state?.LocalizationKey ?? "");
        // Health is a fraction and Bad is in hundredths, hence the factor: 0.25 becomes 25 and is
        // red, 0.5 becomes 50 and is white.
        damageState.Colour = hero.NormalizedHP * 100 < Bad ? Palette.Red : Colour.White;
        // One decimal at most: 0.4567 gives [45.7%] and 0.5 gives [50%]. The invariant culture
        // keeps the point as decimal mark in every language.
        damagePercent.Value = $"[{MathF.Round(hero.NormalizedHP * 100, 1).ToString(CultureInfo.InvariantCulture)}%]";
        // Whoever is badly damaged takes longer than the garage's figure promises.
        ShowRate(state?.RepairTimeMultiplier > 1
            ? Phrase.Key("HERO_REPAIR_SLOWER", state.RepairTimeMultiplier.ToString("0.#", CultureInfo.CurrentCulture))
            : Phrase.Key("HERO_REPAIR_REPAIR_HEALT_RATE_TEXT", rate));
        // Both are milliseconds. With 7200000 as usual and 5400000 for this player the usual time
        // appears; when they are equal, or his is longer, it stays hidden.
        baseTime.Active = time < usualTime;
        baseTime.Phrase = Phrase.Key("HERO_REPAIR_USUAL_TIME", TimeUtility.TimeToDisplayStringConverter(usualTime, false));
        heroImage.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroProfileSprite(definition.Thumbnail, id, show));
        // The wrecked vehicle is asked for only in the incapacitated state; any lesser damage
        // shows it whole.
        vehicleImage.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroVehicleSprite(
            definition.Vehicle, id, show, destroyed: state?.StateName == HeroDamageStateDefinition.Incapacitated));
    }

    /// <summary>
    /// An upgrade outranks whatever the caller wants to say, the slower repair of a badly damaged
    /// hero included. The parameter hides the field of the same name: it is the finished phrase,
    /// not the stored text.
    /// </summary>
    void ShowRate(Phrase rate) => repairRate.Phrase = isUpgrading ? Phrase.Key("HERO_REPAIR_GARAGE_UPGRADING") : rate;
}
