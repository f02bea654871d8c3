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

    const string Unfinished = ".new";

    /// <param name="sources">The folder with a folder for each subject.</param>
    /// <param name="target">Where the packed files go.</param>
    public static void Pack(string sources, string target)
    {
        Directory.CreateDirectory(target);
        // Two builds may run at the same time.
        using var turn = Wait(Path.Combine(target, "packing.lock"));
        if (IsPacked(sources, target, turn))
            return;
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
        var things = new ArtSet(Path.Combine(sources, "art.tsv"), made.ToDictionary(), NamedArt.OfBattles.Concat(tables.Art));
        var texts = TextKeys.Read(Path.Combine(sources, "texts", "enUS.tsv"));
        Refuse(Path.Combine(sources, "tables"), TableCheck.Run(tables, texts));
        MissingArt.Write(Path.Combine(target, Missing), things.Missing);
        packages.AddRange(BundlePackages.Make(things, writer));
        packages.AddRange(BundlePackages.Read(Path.Combine(sources, "bundles"), writer));
        BundlePackages.Check(packages);
        var (builtIn, shipped) = (Path.Combine(target, BuiltIn), Path.Combine(target, Packages));
        var all = made.Concat(things.Assets).DistinctBy(asset => asset.Name);
        Write(shipped, file => PackageWriter.Write(file, packages));
        Write(builtIn, file => writer.Write(file, all, new Neighbour(shipped + Unfinished, Packages)));
        // Together, as one borrows from the other. Somebody may be copying them right now.
        File.Move(shipped + Unfinished, shipped, overwrite: true);
        File.Move(builtIn + Unfinished, builtIn, overwrite: true);
    }

    /// <summary>Projects that are built side by side all ask for it; the first has done it for the others.</summary>
    static bool IsPacked(string sources, string target, FileStream turn)
    {
        var (builtIn, begun) = (new FileInfo(Path.Combine(target, BuiltIn)), File.GetLastWriteTimeUtc(turn.Name));
        var isPacked = builtIn.Exists && turn.Length > 0 && begun < builtIn.LastWriteTimeUtc
            && Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll")
                .Concat(Directory.EnumerateDirectories(sources).Where(folder => Path.GetFileName(folder) is not ("obj" or "bin"))
                    .SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)))
                .Concat(Directory.EnumerateFiles(sources))
                .All(file => File.GetLastWriteTimeUtc(file) < begun);
        if (!isPacked)
        {
            // When this one began.
            turn.SetLength(0);
            turn.WriteByte(1);
            turn.Flush();
        }
        return isPacked;
    }

    /// <summary>Tables with mistakes don't get into the game.</summary>
    static void Refuse(string tables, IReadOnlyList<string> mistakes)
    {
        if (mistakes.Count > 0)
            throw new AggregateException(mistakes.Select(mistake => new SourceException(tables, 0, mistake)));
    }

    static void Write(string path, Action<Stream> write)
    {
        using var file = File.Create(path + Unfinished);
        write(file);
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
