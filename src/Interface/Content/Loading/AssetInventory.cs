namespace Kelvarn.Content;

/// <summary>What each picture on the screen was last asked to show, so that nothing is loaded twice for it.</summary>
public sealed class AssetInventory
{
    readonly Dictionary<int, string> assetInventory = [];

    /// <param name="assetId">The id of the object that shows the picture.</param>
    public void Record(int assetId, string assetName) => assetInventory[assetId] = assetName;

    /// <summary>Empty when it shows nothing.</summary>
    public string Inspect(int assetId) => assetInventory.GetValueOrDefault(assetId, "");

    public bool Exists(int assetId) => assetInventory.ContainsKey(assetId);

    public bool Remove(int assetId) => assetInventory.Remove(assetId);

    public void Reset() => assetInventory.Clear();
}
