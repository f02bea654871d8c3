namespace Kelvarn.Content;

using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Kelvarn.Wire;
using Quorvel;

/// <summary>
/// Writes packages into one archive, each as the game's store keeps it: a manifest with its digest, and the assets with a marker
/// for each that says it is whole. The same packages always give the same archive.
/// </summary>
public static class PackageWriter
{
    public static void Write(Stream file, IEnumerable<Package> packages)
    {
        using var archive = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true);
        SortedDictionary<string, long> ids = new(StringComparer.Ordinal);
        foreach (var package in packages.OrderBy(package => package.Name, StringComparer.Ordinal))
        {
            var id = IdOf(package.Name);
            ids.Add(package.Name, id);
            SortedDictionary<string, AssetFile> files = new(StringComparer.Ordinal);
            foreach (var (name, content) in package.Assets)
            {
                var stored = StoredFile.Wrap(content);
                files.Add(name, new AssetFile(Digest(stored), StoredFile.HashOf(stored), stored.Length));
                Add(archive, $"{package.Name}/{name}", stored);
            }
            // A marker counts only when it is younger than its asset.
            foreach (var hash in files.Values.Select(asset => asset.Hash).Distinct())
                Add(archive, $"{package.Name}/{hash}", []);
            AddManifest(archive, new Manifest(0, package.Name, id, files, Size: files.Values.Sum(asset => asset.Size)));
        }
        AddManifest(archive, new Manifest(0, PackageArchive.Master, 0, Pkgs: ids));
    }

    /// <summary>A package keeps its number whatever others come and go.</summary>
    static long IdOf(string package) =>
        BinaryPrimitives.ReadInt64BigEndian(SHA256.HashData(Encoding.UTF8.GetBytes(package))) & long.MaxValue;

    static void AddManifest(ZipArchive archive, Manifest manifest)
    {
        var stored = StoredFile.Wrap(Message.ToBytes(manifest));
        Add(archive, $"{manifest.Name}.manifest", stored);
        Add(archive, $"{manifest.Name}.md5", Encoding.ASCII.GetBytes(Digest(stored)));
    }

    static string Digest(byte[] stored) => Convert.ToHexStringLower(MD5.HashData(stored));

    static void Add(ZipArchive archive, string name, byte[] content)
    {
        // Art comes packed already.
        var isArt = name.StartsWith(PackageArchive.PlatformPrefix, StringComparison.Ordinal);
        var level = isArt ? CompressionLevel.NoCompression : CompressionLevel.Optimal;
        var entry = archive.CreateEntry(PackageArchive.Root + name, level);
        // Else two builds of the same content would differ.
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using var stream = entry.Open();
        stream.Write(content);
    }
}
