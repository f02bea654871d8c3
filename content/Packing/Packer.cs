namespace Kelvarn.Content;

using System.Collections.Concurrent;
using Kelvarn.Content.Art;
using Kelvarn.Content.Checks;
using Kelvarn.Content.Icons;
using Kelvarn.Content.Rules;

/// <summary>Makes everything that the game ships with, on all cores, and puts it where the build picks it up.</summary>
public static class Packer
{
    public const string BuiltIn = "built-in.bundle";
    public const string Packages = "packages.zip";
    public const string Missing = "missing-art.tsv";

    /// <param name="sources">The folder with a folder for each subject.</param>
    /// <param name="target">Where the packed files go.</param>
    public static void Pack(string sources, string target)
    {
        Directory.CreateDirectory(target);
        // Two builds may run at the same time.
        using var turn = Wait(Path.Combine(target, "packing.lock"));
        var writer = new BundleWriter();
        var art = MadeArt.All.ToList();
        Asset[] assets =
        [
            KeptArt.Label(art),
            .. KeptArt.Reuse(Path.Combine(target, BuiltIn), art, writer),
            .. SourceFiles.Read(sources),
            .. MapWriter.Files.Select(map => new Asset($"LOD2_Maps/{map.Key}", () => map.Value)),
            .. IconSet.Read(Path.Combine(sources, "icons", "icons.tsv")),
        ];
        var made = Make(assets);
        var packages = PackageSources.Read(sources).ToList();
        var tables = new ReadTables(PackageSources.Join(packages));
        var things = new ArtSet(Path.Combine(sources, "art.tsv"), made.ToDictionary(), tables.Art);
        var texts = TextKeys.Read(Path.Combine(sources, "texts", "enUS.tsv"));
        Refuse(Path.Combine(sources, "tables"), TableCheck.Run(tables, texts));
        MissingArt.Write(Path.Combine(target, Missing), things.Missing);
        packages.AddRange(BundlePackages.Make(things, writer));
        packages.AddRange(BundlePackages.Read(Path.Combine(sources, "bundles"), writer));
        BundlePackages.Check(packages);
        var (builtIn, shipped) = (Path.Combine(target, BuiltIn), Path.Combine(target, Packages));
        // The old one borrows from the old packages.
        File.Delete(builtIn);
        Write(shipped, file => PackageWriter.Write(file, packages));
        var all = made.Concat(things.Assets).DistinctBy(asset => asset.Name);
        Write(builtIn, file => writer.Write(file, all, new Neighbour(shipped)));
    }

    /// <summary>Tables with mistakes don't get into the game.</summary>
    static void Refuse(string tables, IReadOnlyList<string> mistakes)
    {
        if (mistakes.Count > 0)
            throw new AggregateException(mistakes.Select(mistake => new SourceException(tables, 0, mistake)));
    }

    static void Write(string path, Action<Stream> write)
    {
        var unfinished = path + ".new";
        using (var file = File.Create(unfinished))
            write(file);
        File.Move(unfinished, path, overwrite: true);
    }

    /// <summary>Music takes a hundred times the memory of a model while it is made, so only two pieces are played at a time.</summary>
    static (string Name, byte[] Content)[] Make(Asset[] assets)
    {
        var kinds = assets.ToLookup(asset => asset.Name.StartsWith("Sounds/music/", StringComparison.Ordinal));
        var music = Task.Run(() => Share(kinds[true]).WithDegreeOfParallelism(2).Select(Make).ToArray());
        return [.. Share(kinds[false]).Select(Make).ToArray(), .. music.GetAwaiter().GetResult()];

        static ParallelQuery<Asset> Share(IEnumerable<Asset> some) => Partitioner.Create([.. some], loadBalance: true).AsParallel();
    }

    static (string Name, byte[] Content) Make(Asset asset)
    {
        try
        {
            return (asset.Name, asset.Make());
        }
        catch (Exception error) when (error is not SourceException)
        {
            throw new SourceException(asset.Name, 0, error.Message);
        }
    }

    static FileStream Wait(string path)
    {
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                Thread.Sleep(100);
            }
        }
    }
}
