namespace Kelvarn.Definitions;

/// <summary>How the game's art is cut into groups of packages, and what each start needs of it.</summary>
public sealed record AssetGroupsManifest(string Name, IReadOnlyList<AssetGroupMeta> AssetGroups)
{
    /// <summary>What its package and the asset therein are called.</summary>
    public const string DEFAULT_FILENAME = "asset-groups-manifest.json";
}

public sealed record AssetGroupMeta(
    string GroupName, IReadOnlyList<PackageMeta> AssetPackages, AssetGroupExportOptions ExportOptions)
{
    /// <summary>Whether the game has to have all of it before it begins.</summary>
    public bool IsStarter => (ExportOptions & (AssetGroupExportOptions.Embedded | AssetGroupExportOptions.StarterDownload)) != 0;
}

/// <summary>Bundles of one package.</summary>
public sealed record PackageMeta(string PackageName, IReadOnlyList<string> BundleNames);

[Flags]
public enum AssetGroupExportOptions
{
    None = 0,
    Embedded = 1,
    StarterDownload = 2,
}
