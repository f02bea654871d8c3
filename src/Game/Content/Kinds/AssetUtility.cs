namespace Miravoll.Utility;

using Kelvarn.Systems;
using Miravoll.Assets;

public static class AssetUtility
{
    public const char AssetPathSeparatorChar = '/';

    /// <summary>The answer of those who load nothing.</summary>
    public static AssetId defaultAssetId => default;

    /// <summary>An object that was emptied loads its next picture whatever that is.</summary>
    public static void CleanAssetInventoryRecord(int uniqueId) => AssetSystem.Instance.AssetInventory.Remove(uniqueId);
}
