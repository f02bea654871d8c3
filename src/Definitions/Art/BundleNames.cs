namespace Kelvarn.Definitions;

/// <summary>
/// Where the things of the game travel: each in a bundle named by its path, and bundles in packages named by the first two parts
/// of that.
/// </summary>
public static class BundleNames
{
    const int PartsOfPackage = 2;

    public static string PackageOf(string path)
    {
        var parts = 0;
        for (var i = 0; i < path.Length; i++)
        {
            if (path[i] == '/' && ++parts == PartsOfPackage)
                return BundleOf(path[..i]);
        }
        return BundleOf(path);
    }

    public static string BundleOf(string path) => string.Create(path.Length, path, static (name, path) =>
    {
        for (var i = 0; i < name.Length; i++)
            name[i] = path[i] is '/' or '_' ? '-' : char.ToLowerInvariant(path[i]);
    });
}
