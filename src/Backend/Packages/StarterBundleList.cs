namespace Kelvarn.Content;

/// <summary>
/// The bundles that a build brings along, and the hash of each: a line for every one, with a comma between the two.
/// </summary>
public sealed class StarterBundleList : IDisposable
{
    /// <summary>What the list is mostly called.</summary>
    public const string StarterBundleListFileName = "StarterBundles.txt";

    readonly Dictionary<string, string> bundleToHashLookupTable = [];

    /// <summary>Without the file, it is empty.</summary>
    public StarterBundleList(string file)
    {
        if (!File.Exists(file))
            return;
        foreach (var line in File.ReadLines(file).Where(line => line.Length > 0))
        {
            if (line.Split(',') is [var bundle, var hash, ..])
                bundleToHashLookupTable[bundle] = hash;
            else
                Log.Warning($"[StarterBundleList] \"{line}\" has no hash");
        }
    }

    /// <summary>Empty for a bundle that isn't in the list.</summary>
    public string GetHashForBundle(string bundleName) => bundleToHashLookupTable.GetValueOrDefault(bundleName, "");

    public void Dispose()
    {
        Log.Info("StarterBundleList.Dispose()");
        bundleToHashLookupTable.Clear();
    }
}
