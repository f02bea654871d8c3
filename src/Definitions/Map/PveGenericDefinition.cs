namespace Kelvarn.Definitions;

/// <summary>A camp on the map that the computer holds.</summary>
public sealed class PveGenericDefinition(Row row)
{
    public string Key { get; } = row.Key;
    public int Level { get; } = row.Int("Level");

    /// <summary>Its defences, a row of the variations.</summary>
    public string Layout { get; } = row.Text("Layout");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string AssetName { get; } = row.Text("Asset_Name");

    /// <summary>Where one fights for it.</summary>
    public string SceneAsset { get; } = row.Text("Scene_Asset");

    public string DestroyedAssetName { get; } = row.Text("Destroyed_Asset_Name");
    public string FirstRewardBundle { get; } = row.Text("First_Reward_Bundle");
    public string RewardBundle { get; } = row.Text("Reward_Bundle");
    public string LootReward { get; } = row.Text("Loot_Reward");

    /// <summary>After so many attacks, by whomever, it is destroyed.</summary>
    public int MaxAttack { get; } = row.Int("Max_Attack");

    public string ThumbnailSprite { get; } = row.Text("Thumbnail_Sprite");
    public string Faction { get; } = row.Text("Faction");
    public int ActivityPoints { get; } = row.Int("Activity_Points");
    public string VictoryVO { get; } = row.Text("Victory_VO");
    public string DefeatVO { get; } = row.Text("Defeat_VO");
}
