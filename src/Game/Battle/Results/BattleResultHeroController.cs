/*
 * Builds the row for one hero on the result screen, from two sources: the platoon as the battle
 * left it and the hero as the player owns him now. The constructor compares them to show his
 * remaining health, level and gained experience, and loads the experience bar with both values.
 * The bar's movement is started separately through AnimateXPBar, so that the screen can be in view
 * first.
 */
namespace Kelvarn.Battle;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>How a hero came out of a battle: the health he has left, and what he has learnt.</summary>
public sealed class BattleResultHeroController : Element
{
    const float FaceWidth = 122;

    /// <summary>
    /// Kept as a field because the constructor loads it and AnimateXPBar starts it later.
    /// </summary>
    readonly ExperienceBar experience = new();

    public BattleResultHeroController(PlatoonData hero)
    {
        (Name, Height, Grow) = (hero.Name, 156, new(1, 0));
        // May be null: the name is then an empty phrase and no portrait is loaded.
        var definition = DefinitionSystem.Instance.GetHeroDefinition(hero.Name);
        var owned = PlayerSystem.Instance.PlayerHeroes.GetHeroDataByInstanceId(hero.PlatoonId);
        var health = BattleSystem.CalculateNormalizedHP(hero, hero.FinalHealth);
        // The battle's stats carry the experience from before, the owned hero has the new one. If
        // he isn't found, now is 0 and the gain below is held at 0 instead of going negative.
        var (before, now) = (((HeroStats)hero.Stats).HeroXP, owned?.XP ?? 0);
        Photo face;
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(
            new Holder
            {
                Place = Place.FillLeft,
                Position = new(2, 0),
                Size = new(FaceWidth, -4),
                Children =
                [
                    face = new Photo { Inset = 0, Cut = new(10, 0), Covers = new(0.5f, 0.7f) },
                    new HeroConditionSign(36)
                    {
                        Name = "Down",
                        Place = Place.Center,
                        Condition = health <= 0 ? HeroCondition.OutOfAction : HeroCondition.Ready,
                    },
                ],
            },
            new VerticalLayout
            {
                Inset = new(FaceWidth + 12, 10, 12, 8),
                Spacing = 6,
                Children =
                [
                    new ReadingLine
                    {
                        // The level beside the name is already the new one; the battle's own is
                        // used only when the hero isn't found.
                        Height = 30,
                        Children =
                        [
                            new Label(Phrase.Key(definition?.LocalizationKey ?? ""), TextKind.Button) { Grow = new(1, 0) },
                            new Label((owned?.Level ?? hero.Level).ToString("N0"), TextKind.Button) { Colour = Palette.Amber },
                        ],
                    },
                    new TierStars(TierStars.OfHeroes, 15) { Height = 18, Tier = hero.Tier },
                    new HeroHealthBar { Height = 16, Health = health },
                    experience,
                    new Label(Phrase.Key("BATTLE_RESULT_GAINED_XP_TEXT", StringUtility.FancyFormat(Math.Max(0, now - before))), TextKind.Value)
                    {
                        // Hidden unless something was gained: from 300 to 360 it shows 60, from
                        // 300 to 300 it stays away.
                        Name = "Experience", Height = 24, Align = Anchor.Right, Colour = Palette.Blue, Active = now > before,
                    },
                ],
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
        // Gets the level from the battle, not the owned one, as it has to match the experience the
        // bar begins with.
        experience.Load(ExperienceLevelDefinition.Hero, hero.Level, before, now);
        if (definition is not null)
            face.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroThumbnailSprite(definition.Thumbnail, id, show));
    }

    public void AnimateXPBar() => experience.Animate();
}
