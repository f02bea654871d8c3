namespace Kelvarn.Content;

using System.Security.Cryptography;
using System.Text;
using Kelvarn.Wire;
using Quorvel;

/// <summary>
/// The packages as they lie on this machine: for each a manifest, the digest that the service gave it, and a folder of assets.
/// Beside an asset lies an empty marker, named by the hash of its content, as long as it has been found to be that. No name from
/// outside leads beyond its package. Works on any thread.
/// </summary>
sealed class PackageFiles(string folder)
{
    const string ManifestEnding = ".manifest";
    const string DigestEnding = ".md5";

    static readonly char[] forbidden = Path.GetInvalidFileNameChars();

    public string Folder { get; } = Path.GetFullPath(folder);

    public static bool IsHash(string hash) => hash.Length == 32 && hash.All(char.IsAsciiHexDigitLower);

    /// <summary>Where a package's manifest lies; nothing when this is no name for a package.</summary>
    public string? ManifestOf(string package) => FolderOf(package) is { } own ? own + ManifestEnding : null;

    /// <summary>Where an asset lies; nothing when that would be outside its package.</summary>
    public string? Find(string package, string asset) => FolderOf(package) is { } own ? Below(own, asset) : null;

    /// <summary>
    /// Where something lies that is named from the folder of all packages on; nothing when that would be outside.
    /// </summary>
    public string? Below(string name) => Below(Folder, name);

    /// <summary>The manifest of a package as it lies here; nothing when it is missing or broken.</summary>
    public Manifest? ReadManifest(string package)
    {
        var file = ManifestOf(package);
        if (!File.Exists(file))
            return null;
        var bytes = File.ReadAllBytes(file);
        return bytes.Length > StoredFile.Head && Message.TryRead<Manifest>(bytes.AsSpan(StoredFile.Head), out var manifest)
            ? manifest
            : null;
    }

    /// <summary>Whether the manifest is the one that the service has under this tag. Another one goes away.</summary>
    public bool IsCurrent(string package, string tag)
    {
        var (file, digest) = (ManifestOf(package)!, FolderOf(package) + DigestEnding);
        if (File.Exists(file) && File.Exists(digest) && File.ReadAllText(digest, Encoding.ASCII) == tag && Digest(file) == tag)
            return true;
        Remove(file, digest);
        return false;
    }

    /// <summary>Keeps a manifest that has just arrived, unless it isn't what the service has under this tag.</summary>
    public bool Accept(string package, string tag)
    {
        var (file, digest) = (ManifestOf(package)!, FolderOf(package) + DigestEnding);
        if (Digest(file) == tag)
        {
            File.WriteAllText(digest, tag, Encoding.ASCII);
            return true;
        }
        Remove(file, digest);
        return false;
    }

    /// <summary>
    /// Whether an asset was found to have this content and was not touched since; the file itself isn't read for that. Another
    /// one goes away.
    /// </summary>
    public bool IsCurrent(string package, string asset, string hash)
    {
        var (file, marker) = (new FileInfo(Find(package, asset)!), new FileInfo(Find(package, hash)!));
        try
        {
            if (file.Exists && marker.Exists && file.LastWriteTimeUtc <= marker.LastWriteTimeUtc)
                return true;
            Remove(file.FullName, marker.FullName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[PackageFiles] {error.Message}");
        }
        return false;
    }

    /// <summary>Keeps an asset that has just arrived, unless it is broken or another one.</summary>
    public bool Accept(string package, string asset, string hash)
    {
        var (file, marker) = (Find(package, asset)!, Find(package, hash)!);
        using (var stream = File.OpenRead(file))
        {
            if (StoredFile.IsIntact(stream, hash))
            {
                File.Create(marker).Dispose();
                return true;
            }
        }
        Remove(file, marker);
        return false;
    }

    /// <summary>
    /// An asset's content, in memory, so that what was checked is what is used. Nothing when it isn't here. One that has broken
    /// since it came is nothing either, and goes away, so that it comes anew.
    /// </summary>
    public ReadOnlyMemory<byte>? Read(string package, string asset)
    {
        if (Find(package, asset) is not { } file || !File.Exists(file))
            return null;
        var stored = File.ReadAllBytes(file);
        if (StoredFile.IsIntact(new MemoryStream(stored)))
            return stored.AsMemory(StoredFile.Head);
        Log.Warning($"[PackageFiles] \"{asset}\" of {package} has broken and is thrown away");
        File.Delete(file);
        return null;
    }

    /// <summary>Removes the manifests of packages that are no more.</summary>
    public void CleanMaster(Manifest manifest) =>
        Clean(Folder, "CleanMasterManifest] Delete Manifest", [PackageArchive.Master, .. manifest.Pkgs?.Keys ?? []]);

    /// <summary>Removes the assets that a package has no more, and the markers of contents that were replaced.</summary>
    public void CleanPackage(Manifest manifest) => Clean(
        FolderOf(manifest.Name)!,
        "CleanPackageManifest] Delete Asset",
        [.. manifest.Files?.SelectMany(file => new[] { file.Key, file.Value.Hash }) ?? []]);

    static void Clean(string folder, string title, HashSet<string> wanted)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var file in Directory.GetFiles(folder))
        {
            if (wanted.Contains(Path.GetFileName(file)) || wanted.Contains(Path.GetFileNameWithoutExtension(file)))
                continue;
            Log.Info($"[{title}: {file}");
            File.Delete(file);
        }
    }

    static void Remove(params ReadOnlySpan<string> files)
    {
        foreach (var file in files)
        {
            // In a folder that isn't there, nothing can be deleted.
            if (File.Exists(file))
                File.Delete(file);
        }
    }

    static string Digest(string file)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexStringLower(MD5.HashData(stream));
    }

    string? FolderOf(string package) => package.Contains('/') ? null : Below(Folder, package);

    /// <summary>Where something lies that is named from a folder on; nothing when that would be outside.</summary>
    /// <param name="folder">Its full path.</param>
    public static string? Below(string folder, string name)
    {
        foreach (var part in name.Split('/'))
        {
            var path = Path.Combine(folder, part);
            if (part.Length == 0 || part.IndexOfAny(forbidden) >= 0 || Path.GetFullPath(path) != path)
                return null;
            folder = path;
        }
        return folder;
    }
}
