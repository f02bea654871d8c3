namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Quorvel;

// What a start needs before the game begins.
public sealed partial class AssetSystem
{
    /// <summary>Brings all bundles that the game can't begin without up to date.</summary>
    /// <param name="onProgress">
    /// Told after each: its name, how many of how many are done, and how its download ended.
    /// With nothing to do it is told once, 0 of 0.
    /// </param>
    public void LoadStarterAssets(AssetGroupsManifest? manifest, Action<string, int, int, Error> onProgress)
    {
        if (manifest is null)
        {
            Log.Error("[Asset System] - Error loading starter assets: Missing manifest");
            onProgress("", 0, 0, Error.NONE);
            return;
        }
        var wanted = manifest.AssetGroups.Where(group => group.IsStarter).SelectMany(group => group.AssetPackages)
            .GroupBy(package => package.PackageName, package => package.BundleNames)
            .SelectMany(
                package => package.SelectMany(names => names),
                (package, bundle) => (Package: package.Key, Bundle: bundle))
            .ToList();
        if (wanted.Count == 0)
        {
            Log.Error("[Asset System] - Error Missing Starter Assets");
            onProgress("", 0, 0, Error.NONE);
            return;
        }
        var done = 0;
        foreach (var (package, bundle) in wanted)
        {
            cmsLoader.DownloadAssetAsync(package, bundle, () =>
            {
                var result = cmsLoader.Find(bundle)?.DownloadResult ?? Error.NONE;
                onProgress(bundle, ++done, wanted.Count, result);
            });
        }
    }
}
