namespace Quorvel;

/// <summary>
/// The content as it comes with the program: one archive, with every package as the game's own store keeps it. The service
/// delivers out of it, and a first start copies it.
/// </summary>
public static class PackageArchive
{
    /// <summary>Begins the names of all entries that are content.</summary>
    public const string Root = "assets/quorvel_assets/";

    /// <summary>The package that lists the others.</summary>
    public const string Master = "master";

    /// <summary>Begins the names of packages with art, which each platform has in a form of its own.</summary>
    public const string PlatformPrefix = "and-";

    /// <summary>Beside the program; packed by the build.</summary>
    public static string Shipped { get; } = Path.Combine(AppContext.BaseDirectory, "content", "packages.zip");
}
