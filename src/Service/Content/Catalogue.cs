namespace Kelvarn.Service.Content;

using System.IO.Compression;
using System.Text;
using Kelvarn.Definitions;
using Kelvarn.Wire;
using Quorvel;

/// <summary>All content packages of one archive. Read from any number of threads.</summary>
public sealed class Catalogue : IDisposable
{
    const string ManifestEnding = ".manifest";

    readonly ZipArchive archive;
    readonly Dictionary<long, Manifest> packages = [];

    /// <exception cref="InvalidDataException">The archive is broken or holds no list of packages.</exception>
    public Catalogue(string file)
    {
        archive = ZipFile.OpenRead(file);
        var master = ReadManifest(PackageArchive.Master);
        packages.Add(master.Id, master);
        foreach (var (name, id) in master.Pkgs ?? new Dictionary<string, long>())
            packages.Add(id, ReadManifest(name));
    }

    public bool Has(string package) => packages.Values.Any(manifest => manifest.Name == package);

    /// <summary>A package's manifest as it is stored, with its tag.</summary>
    public (byte[] File, string Tag)? FindManifest(long id) => packages.TryGetValue(id, out var package)
        ? (Read(package.Name + ManifestEnding), Encoding.ASCII.GetString(Read(package.Name + ".md5")))
        : null;

    /// <summary>An asset as it is stored, with its tag.</summary>
    public (byte[] File, string Tag)? FindAsset(long id, string name) =>
        packages.TryGetValue(id, out var package) && package.Files?.GetValueOrDefault(name) is { } file
            ? (Read($"{package.Name}/{name}"), file.Etag)
            : null;

    /// <summary>Reads the assets of a package as tables.</summary>
    public TuningReader OpenTables(string package) => new(asset =>
        archive.GetEntry($"{PackageArchive.Root}{package}/{asset}") is null
            ? null
            : new MemoryStream(Read($"{package}/{asset}")) { Position = StoredFile.Head });

    public void Dispose()
    {
        lock (archive)
            archive.Dispose();
    }

    Manifest ReadManifest(string package) =>
        Message.TryRead<Manifest>(Read(package + ManifestEnding).AsSpan(StoredFile.Head), out var manifest)
            ? manifest
            : throw new InvalidDataException($"The manifest of {package} is broken.");

    byte[] Read(string name)
    {
        // An archive can be read by one at a time.
        lock (archive)
        {
            var entry = archive.GetEntry(PackageArchive.Root + name)
                ?? throw new InvalidDataException($"The archive lacks \"{name}\".");
            var content = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(content);
            return content;
        }
    }
}
