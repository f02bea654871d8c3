namespace Kelvarn.Content;

using System.Collections.Concurrent;
using Kelvarn.Content.Icons;
using Kelvarn.Content.Models;
using Kelvarn.Content.Sounds;

/// <summary>Makes everything that the game ships with, on all cores, and puts it where the build picks it up.</summary>
public static class Packer
{
    public const string BuiltIn = "built-in.bundle";

    /// <param name="sources">The folder with a folder for each subject.</param>
    /// <param name="target">Where the packed files go.</param>
    public static void Pack(string sources, string target)
    {
        Directory.CreateDirectory(target);
        // Two builds may run at the same time.
        using var turn = Wait(Path.Combine(target, "packing.lock"));
        Asset[] assets =
        [
            // What takes longest begins first.
            .. SoundSet.Assets.Reverse(),
            .. new ModelMaker().Assets,
            .. IconSet.Read(Path.Combine(sources, "icons", "icons.tsv")),
        ];
        var made = Partitioner.Create(assets, loadBalance: true).AsParallel().Select(asset => (asset.Name, asset.Make())).ToArray();
        var unfinished = Path.Combine(target, BuiltIn + ".new");
        using (var file = File.Create(unfinished))
            BundleWriter.Write(file, made);
        File.Move(unfinished, Path.Combine(target, BuiltIn), overwrite: true);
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
