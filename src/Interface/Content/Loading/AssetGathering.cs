namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>Waits for several assets that are of use only together. Without any it is done in the next frame.</summary>
public sealed class AssetGathering<T> where T : class
{
    readonly Dictionary<string, T?> assets = [];
    readonly Action<IReadOnlyDictionary<string, T?>> completed;

    public AssetGathering(IReadOnlyList<string> names, Action<IReadOnlyDictionary<string, T?>> completed)
    {
        Names = [.. names.Distinct()];
        this.completed = completed;
        if (Names.Count == 0)
            Stage.Current.Post(() => completed(assets));
    }

    /// <summary>What has to be asked for, each once.</summary>
    public IReadOnlyList<string> Names { get; }

    public void Take(string name, T? asset)
    {
        assets[name] = asset;
        if (assets.Count == Names.Count)
            completed(assets);
    }

    /// <summary>For the log, when something is missing.</summary>
    public static string DescribeMissing(
        string basePath, IReadOnlyDictionary<string, T?> assets, IReadOnlyList<string> requiredAssetKeys) => $"""
        Unable to fulfill asset: {basePath} requirements
        Expected:
        	{string.Join(", ", requiredAssetKeys)}
        Got:
        {string.Concat(assets.Select(asset => $"\t{asset.Key}: {asset.Value?.ToString() ?? "Null"}\n"))}
        """;
}
