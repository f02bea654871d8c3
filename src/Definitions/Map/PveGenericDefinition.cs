namespace Kelvarn.Definitions;

/// <summary>A camp on the map that the computer holds.</summary>
public sealed class PveGenericDefinition(Row row)
{
    /// <summary>One so many levels below a player still brings what he is used to.</summary>
    const int WeakerCamps = 2;

    public string Key { get; } = row.Key;
    public int Level { get; } = row.Int("Level");

    /// <summary>Its defences, a row of the variations.</summary>
    public string Layout { get; } = row.Link("Layout", "battle_pve_generic");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.MapBuildings);

    /// <summary>Where one fights for it.</summary>
    public string SceneAsset { get; } = row.Art("Scene_Asset", AssetKinds.BattleTerrains);

    public string DestroyedAssetName { get; } = row.Art("Destroyed_Asset_Name", AssetKinds.DestroyedMapBuildings);
    public string FirstRewardBundle { get; } = row.Link("First_Reward_Bundle", "recipes");
    public string RewardBundle { get; } = row.Link("Reward_Bundle", "recipes");
    public string LootReward { get; } = row.Link("Loot_Reward", "recipes");

    /// <summary>After so many attacks, by whomever, it is destroyed.</summary>
    public int MaxAttack { get; } = row.Int("Max_Attack");

    public string ThumbnailSprite { get; } = row.Art("Thumbnail_Sprite", AssetKinds.EnemyCamps);
    public string Faction { get; } = row.Link("Faction", "factions");
    public int ActivityPoints { get; } = row.Int("Activity_Points");
    public string VictoryVO { get; } = row.Art("Victory_VO", AssetKinds.Sounds);
    public string DefeatVO { get; } = row.Art("Defeat_VO", AssetKinds.Sounds);

    /// <summary>How many levels a camp is too strong for a player, or too weak to be worth his while.</summary>
    public static int GetMisfit(int campLevel, int playerLevel) =>
        Math.Max(0, Math.Max(campLevel - playerLevel, playerLevel - WeakerCamps - campLevel));
}
