/*
 * Sums up the loader's packages and bundles as text for logs and debugging. It only reads
 * cmsPackages and cmsBundles, which the rest of the class fills, so nothing here moves a bundle on
 * or changes a count. Both dictionaries keep the order of insertion, so entries come in the order
 * in which they were first asked for.
 */
namespace Miravoll.Assets;

using System.Text;
using Kelvarn;

// What developers can see of it.
public partial class CMSLoader
{
    /// <summary>Every open bundle with the number of its users.</summary>
    public IReadOnlyList<string> GetLoadedCMSBundlesDebugData() =>
        [.. In(CMSLoadState.LoadedDeps).Select(bundle => $"{bundle.BundleData.BundleName}:{bundle.ReferenceCount}")];

    /// <summary>
    /// Lists bundles in every state, not just the open ones. The lines go out at error level
    /// through Write, which a subclass can override.
    /// </summary>
    public void DebugShowLoadedBundles()
    {
        foreach (var bundle in cmsBundles.Values)
        {
            Write(LogLevel.Error, $"Bundle: {bundle.BundleData.BundleName} Package: {bundle.BundleData.PackageName} " +
                $"State: {bundle.State} Count: {bundle.ReferenceCount}");
        }
    }

    /// <summary>
    /// A package whose download failed still ends in Downloaded, so it counts under Loaded and
    /// under Error alike: two finished packages, one of them failed, give 2 and 1.
    /// </summary>
    public override string ToString()
    {
        var text = new StringBuilder().AppendLine($"CMS Packages : {cmsPackages.Count}");
        foreach (var (title, state) in new[]
        {
            ("Loaded", CMSLoadState.Downloaded), ("Loading", CMSLoadState.Downloading), ("Unloaded", CMSLoadState.Unloaded),
        })
            text.AppendLine($"{title} Package Count : {cmsPackages.Values.Count(package => package.State == state)}");
        foreach (var package in cmsPackages.Values.Where(package => package.State == CMSLoadState.Unloaded))
            text.AppendLine($"* Unloaded Package: {package.PackageName}");
        text.AppendLine($"Error Package Count : {cmsPackages.Values.Count(package => package.HasErrors)}");
        foreach (var package in cmsPackages.Values.Where(package => package.HasErrors))
            text.AppendLine($"* Error Package: {package.PackageName}");
        text.AppendLine().AppendLine($"CMS Bundles : {cmsBundles.Count}");
        foreach (var state in new[]
        {
            CMSLoadState.Downloaded, CMSLoadState.Downloading, CMSLoadState.Loaded, CMSLoadState.Loading,
            CMSLoadState.LoadedDeps, CMSLoadState.LoadingDeps, CMSLoadState.Unloaded,
        })
            text.AppendLine($"{state} Bundle Count : {In(state).Count()}");
        text.AppendLine($"Error Bundle Count : {cmsBundles.Values.Count(bundle => bundle.HasErrors)}");
        foreach (var bundle in cmsBundles.Values.Where(bundle => bundle.HasErrors))
            text.AppendLine($"* Error Bundle: {bundle.BundleData.BundleName}");
        text.AppendLine().AppendLine($"ReadDeps Bundles: {In(CMSLoadState.LoadedDeps).Count()}");
        // A bundle that failed to open is moved on to this state too, with HasErrors kept, so it
        // can stand here and among the errors.
        foreach (var bundle in In(CMSLoadState.LoadedDeps))
            text.AppendLine($"- Bundle: {bundle.BundleData.BundleName} : {bundle.ReferenceCount}");
        return text.ToString();
    }

    /// <summary>
    /// Filters anew at each enumeration, so a count and a list made from it each see the states of
    /// that moment.
    /// </summary>
    IEnumerable<CMSBundle> In(CMSLoadState state) => cmsBundles.Values.Where(bundle => bundle.State == state);
}
