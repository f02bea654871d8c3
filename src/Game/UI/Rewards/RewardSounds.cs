namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>Goods, dog tags and all other things are each heard when they come.</summary>
static class RewardSounds
{
    /// <summary>Seconds between two that come one after the other.</summary>
    public const float Interval = 0.14f;

    public static void PlaySound(this CrateRewardItem reward)
    {
        if (SoundOf(reward) is { } sound)
            AudioSystem.Existing?.PlaySFX(sound);
    }

    static string? SoundOf(CrateRewardItem reward)
    {
        const string part = "UI_Rewards_Part";
        if (reward.RewardType != CrateRewardItem.InventoryType)
            return part;
        return DefinitionSystem.Instance.Tables.InventoryItems.Find(reward.RewardItem) switch
        {
            null => null,
            { ItemType: InventoryItemDefinition.Blueprint } => "UI_Rewards_Dogtag",
            { ItemType: InventoryItemDefinition.TuningTypeResources } => reward.RewardItem switch
            {
                "silver" => "UI_Rewards_Silver",
                "oil" => "UI_Rewards_Oil",
                "steel" => "UI_Rewards_Steel",
                _ => null,
            },
            _ => part,
        };
    }
}
