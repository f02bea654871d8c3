namespace Kelvarn.Definitions;

/// <summary>A crate that players win and open.</summary>
public sealed class RewardBundleDefinition(Row row)
{
    public string DefinitionKey { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("Localization_Key");

    /// <summary>How it looks, as a picture and as the crate that bursts open.</summary>
    public string CratePrefab { get; } = row.Art("crate_prefab", AssetKinds.Crates, AssetKinds.OpeningCrates);

    /// <summary>The key of the recipe whose output is in it.</summary>
    public string Contents { get; } = row.Link("contents", "recipes");
}
