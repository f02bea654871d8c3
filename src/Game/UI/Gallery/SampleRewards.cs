/*
 * Makes example payloads for the rewards popup and the crate scene. All but One go through Crate,
 * which turns the contents of a bundle definition into a crate, so they need the definitions to be
 * loaded first. The properties are worked out anew on each read.
 */
namespace Kelvarn.UI;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>What might be won.</summary>
static class SampleRewards
{
    public static RewardsPopupPayload One => new(CrateRewards.RecipeAsCrate("daily_first_2", 1), RewardsPopupPayload.Source.DailyReward);

    public static RewardsPopupPayload Few =>
        new(Crate("officer"), RewardsPopupPayload.Source.Missions);

    /// <summary>What a squad has taken from another player's base.</summary>
    public static RewardsPopupPayload Brought => new(
        Crate("supply"), ConvoyPayload: new BattleConvoyPayload(new BattleCargo("1", OpenBattle.Base, "Marguerite", "Iron Compact", "Hero-Vesper", 23)));

    /// <summary>
    /// The bundle must have a definition, because Crate reads its contents without a null check.
    /// </summary>
    public static CrateSceneData Opened(string bundle) =>
        new(DefinitionSystem.Instance.GetRewardBundleDefinition(bundle)!, Crate(bundle), () => { });

    public static RewardsPopupPayload Many
    {
        get
        {
            var crate = Crate("supply");
            var definitions = DefinitionSystem.Instance;
            // Amounts follow the position, so ten parts show 1 to 10. With fewer definitions the
            // list is only shorter.
            crate.RewardItems.AddRange(definitions.GetHeroPartsDefinitionList().Take(10)
                .Select((part, i) => new CrateRewardItem(part.Key, i + 1, CrateRewardItem.HeroPartType)));
            // Here the amounts go 1, 41, 81 and so on up to 601 for the sixteenth item, which
            // shows numbers of one, two and three digits.
            crate.RewardItems.AddRange(definitions.GetAllInventoryItemDefinitions().Values
                .Where(item => item.IsSpeedUp() || item.IsBlueprint()).Take(16)
                .Select((item, i) => new CrateRewardItem(item.ItemKey, 1 + i * 40, CrateRewardItem.InventoryType)));
            return new(crate);
        }
    }

    /// <summary>An opened crate with all that such crates hold.</summary>
    static CrateRewards Crate(string bundle) => CrateRewards.RecipeAsCrate(
        DefinitionSystem.Instance.GetRewardBundleDefinition(bundle)!.Contents, 1);
}
