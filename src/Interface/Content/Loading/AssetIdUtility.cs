namespace Miravoll.Utility;

using Kelvarn.Systems;
using Miravoll.Assets;

/// <summary>What a screen has asked for, to be handed back when it closes.</summary>
public sealed class AssetIdUtility
{
    readonly List<AssetId> assetIds = [];

    public void Add(AssetId assetId) => assetIds.Add(assetId);

    public void AddRange(IReadOnlyList<AssetId> assetIds) => this.assetIds.AddRange(assetIds);

    public void UnLoadAssets()
    {
        foreach (var id in assetIds)
            AssetSystem.Instance.UnLoadAsset(id);
        assetIds.Clear();
    }
}
