namespace Kelvarn.Content.Art;

using System.Text.Json;
using Kelvarn.Definitions;
using Quorvel;

/// <summary>
/// Packs the art as it travels: a bundle for each path, packages of bundles, and the lists that tell the game what there is and
/// what it needs from the start.
/// </summary>
static class BundlePackages
{
    /// <summary>What a battle or the map needs is fetched when the player goes there.</summary>
    static readonly string[] laterFolders =
    [
        "Models/Buildings_LOD2", "Models/Buildings_Battle", "Models/Environments/Battle_", "Models/Battle_Ambient",
        "Models/Tanks", "Models/Artillery", "Models/VTOL", "Units", "SpecialAttacks", "FX/",
    ];

    public static IEnumerable<Package> Make(ArtSet art, BundleWriter writer)
    {
        var bundles = art.Things.Where(thing => AssetKinds.All.Any(kind => kind.Names.Count > 0 && kind.Holds(thing.Key)))
            .AsParallel().AsOrdered().Select(thing => Bundle.Of(thing.Key, thing.Value, writer)).ToList();
        foreach (var package in Gather(bundles))
            yield return package;
        yield return List(AssetGroupsManifest.DEFAULT_FILENAME, AssetGroupsManifest.DEFAULT_FILENAME, Groups(bundles));
        var all = new KelvAssetsManifest("kelvarn", [.. bundles.Select(bundle => bundle.Meta)]);
        yield return List("kelvmanifest", "kelvmanifest.json", all);
    }

    /// <summary>
    /// Files that travel as they are, each folder in the bundle of its path. No list names them: the game never asks for them, only
    /// who knows that they exist.
    /// </summary>
    public static IEnumerable<Package> Read(string folder, BundleWriter writer) => Gather(
        Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .GroupBy(file => Path.GetRelativePath(folder, Path.GetDirectoryName(file)!).Replace(Path.DirectorySeparatorChar, '/'))
            .Select(files => Bundle.Of(
                files.Key, files.ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllBytes), writer)));

    /// <summary>A start waits for all that the groups name: one missing bundle would keep every player out.</summary>
    public static void Check(IReadOnlyCollection<Package> packages)
    {
        const string name = AssetGroupsManifest.DEFAULT_FILENAME;
        var known = packages.ToDictionary(package => package.Name, package => package.Assets);
        var groups = JsonSerializer.Deserialize<AssetGroupsManifest>(known[PackageArchive.PlatformPrefix + name][name])!;
        foreach (var package in groups.AssetGroups.SelectMany(group => group.AssetPackages))
        {
            var bundles = known.GetValueOrDefault(PackageArchive.PlatformPrefix + package.PackageName);
            if (package.BundleNames.FirstOrDefault(bundle => bundles?.ContainsKey(bundle) != true) is { } missing)
                throw new SourceException(
                    name, 0, $"it names the bundle \"{missing}\" of {package.PackageName}, which doesn't exist");
        }
    }

    static IEnumerable<Package> Gather(IEnumerable<Bundle> bundles) => bundles.GroupBy(bundle => bundle.Package).Select(
        package => new Package(
            PackageArchive.PlatformPrefix + package.Key, package.ToDictionary(bundle => bundle.Name, bundle => bundle.Content)));

    static AssetGroupsManifest Groups(IEnumerable<Bundle> bundles) => new("kelvarn",
    [
        .. bundles.GroupBy(bundle => bundle.IsNeededAtOnce).Select(group => new AssetGroupMeta(
            group.Key ? "start" : "later",
            [
                .. group.GroupBy(bundle => bundle.Package, bundle => bundle.Name)
                    .Select(package => new PackageMeta(package.Key, [.. package])),
            ],
            group.Key ? AssetGroupExportOptions.Embedded : AssetGroupExportOptions.None)),
    ]);

    static Package List(string package, string asset, object list) => new(
        PackageArchive.PlatformPrefix + package,
        new Dictionary<string, byte[]> { [asset] = JsonSerializer.SerializeToUtf8Bytes(list) });

    sealed record Bundle(string Name, string Package, bool IsNeededAtOnce, byte[] Content, AssetBundleMeta Meta)
    {
        public static Bundle Of(string path, IReadOnlyDictionary<string, byte[]> assets, BundleWriter writer)
        {
            var (name, package) = (BundleNames.BundleOf(path), BundleNames.PackageOf(path));
            var isNeededAtOnce = !laterFolders.Any(folder => path.StartsWith(folder, StringComparison.Ordinal));
            var meta = new AssetBundleMeta(
                new AssetBundlePackageInfo(name, package),
                [],
                isNeededAtOnce ? BundleExportOptions.Starter : BundleExportOptions.None);
            var list = JsonSerializer.SerializeToUtf8Bytes(new KelvAssetsManifest(name, [meta]));
            var file = new MemoryStream();
            writer.Write(file, assets.Select(asset => (asset.Key, asset.Value)).Append((KelvAssetsManifest.NameInBundle, list)));
            return new Bundle(name, package, isNeededAtOnce, file.ToArray(), meta);
        }
    }
}
