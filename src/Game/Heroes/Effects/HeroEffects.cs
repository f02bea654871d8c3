/*
 * Registers a factory for each hero effect under the path that screens ask for. Each call of a
 * factory builds a new effect; colours and options are chosen here, while the effect classes hold
 * the motion.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Light and flakes for the great moments of heroes, by the names that their screens ask for.</summary>
static class HeroEffects
{
    /// <summary>
    /// Each Glory that names one of these holds the same array, so a change to an element would
    /// reach them all.
    /// </summary>
    static readonly Colour[]
        gold = [Palette.Amber, Palette.DarkAmber, Palette.Gleam],
        blue = [Palette.Blue, Palette.DarkBlue, Colour.Hex("D8ECFF")],
        all = [Palette.Amber, Palette.Blue, Palette.Green, Palette.Text];

    public static void Register()
    {
        // The paths have to match those asked for letter by letter; the compiler can't notice a
        // difference.
        var assets = Assets.Current;
        assets.Register("FX/UI/HeroPromotionThumbnail/FX_Prefab_0", () => new PromotionGlow { Rising = 4 });
        assets.Register("FX/UI/UpgradeIndicator/FX_Prefab_0", () => new RisingArrow());
        assets.Register("FX/UI/HeroPromotionButton/FX_Prefab_0", () => new PromotionGlow { Rising = 9, Shines = true });
        // Rising alone gives a steady stream of flakes, Burst alone a single outbreak, and both
        // together start with the outbreak.
        assets.Register("FX/UI/HeroPromotionFullScreen/FX_Prefab_0", () => new Glory { Light = Palette.Amber, Rising = gold });
        assets.Register(
            "FX/UI/HeroLevelUpPopup/FX_Prefab_0", () => new Glory { Light = Palette.Blue, Burst = blue, Rising = blue });
        assets.Register(
            "FX/UI/PlayerLevelUpPopup/FX_Prefab_0", () => new Glory { Light = Palette.Blue, Burst = all, Rising = gold });
        assets.Register("FX/UI/VIPLevelUpPopup/FX_Prefab_0", () => new Glory { Light = Palette.Amber, Burst = gold, Rising = gold });
        assets.Register("FX/UI/HeroPromotedPopup/FX_Prefab_0", () => new Glory { Light = Palette.Amber, Burst = gold });
        assets.Register("FX/UI/HeroUnlockedPopup/FX_Prefab_0", () => new Glory { Light = Colour.Hex("FFE9C0"), Burst = all });
        assets.Register("FX/UI/DogTag/FX_Prefab_0", () => new TagShine());
        assets.Register("FX/UI/HeroPromotedStar/FX_Prefab_0", () => new FallingStar());
        // The photos in this effect and the next three are named Part, or Part1 to Part6, the
        // names by which PartEffect finds images to fill.
        assets.Register("FX/UI/BoostsUpgrade/FX_Prefab_0", () => new JoiningParts());
        assets.Register("FX/UI/BoostEquipped/FX_Prefab_0", () => new FittedPart());
        assets.Register("FX/UI/BoostCrafting/FX_Prefab_0", () => new ForgedPart());
        assets.Register("FX/UI/PartCrafting/FX_Prefab_0", () => new ForgedPart { Heat = Palette.Blue });
    }
}
