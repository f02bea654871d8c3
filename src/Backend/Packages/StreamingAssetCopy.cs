/*
 * Unpacks the entries below the package root of a zip archive into the package store, one after
 * another. Started hands the work to the thread queue, Copy picks the entries and Extract writes
 * each one. Progress goes back through the main thread's queue, and the closing step destroys the
 * object before it reports the result.
 */
namespace Kelvarn.Content;

using System.Diagnostics;
using System.IO.Compression;
using Kelvarn.Engine;
using Quorvel;

/// <summary>
/// Copies the content that came with the program into the package store, beside the game, and is gone when that is done.
/// </summary>
sealed class StreamingAssetCopy(string archive, PackageFiles files) : Component
{
    /// <summary>
    /// Gets the share of entries done, as a number above 0 and up to 1; an archive without matching
    /// entries never calls it.
    /// </summary>
    public Action<float>? progress { get; init; }

    public ReqDel? del { get; init; }

    protected override void Started()
    {
        var queue = ThreadQueue.Instance;
        var (tell, started) = (progress, Stopwatch.GetTimestamp());
        Log.Info("[Assets Android] CopyStreamingAssets start");
        queue.RunFuncAsync(
            () =>
            {
                Copy(done =>
                {
                    if (tell is not null)
                        queue.QueueOnMainThread(() => tell(done));
                });
                return true;
            },
            (isDone, _) =>
            {
                Log.Info($"Copy step took {Stopwatch.GetElapsedTime(started).TotalSeconds} seconds");
                Object.Destroy();
                del?.Invoke(isDone ? Error.NONE : Error.DEVICE_UNABLE_TO_WRITE_DATA);
            });
    }

    void Copy(Action<float> report)
    {
        Log.Info($"[Assets Android] streamPath: {archive}");
        Log.Info($"[Assets Android] basePath: {files.Folder}");
        using var source = ZipFile.OpenRead(archive);
        Log.Info("[Assets Android] FileStream for main zip is valid");
        var entries = source.Entries
            .Where(entry => entry.FullName.StartsWith(PackageArchive.Root, StringComparison.Ordinal) && !entry.FullName.EndsWith('/'))
            .ToList();
        for (var i = 0; i < entries.Count; i++)
        {
            // An entry that leads outside ends the whole copy; those written before it stay.
            var file = files.Below(entries[i].FullName[PackageArchive.Root.Length..])
                ?? throw new InvalidDataException($"\"{entries[i].FullName}\" leads out of the store.");
            Extract(entries[i], file);
            // Counts entries, not bytes: with four of them, the first reports 0.25 and the last 1.
            report((i + 1f) / entries.Count);
        }
    }

    static void Extract(ZipArchiveEntry entry, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.Delete(file);
        try
        {
            // Both streams are closed before the catch block runs, so the half-written file is no
            // longer held open when it is deleted.
            using var source = entry.Open();
            using var target = File.Create(file);
            source.CopyTo(target);
        }
        catch
        {
            // Its marker may be here already, and would vouch for half a file.
            File.Delete(file);
            throw;
        }
    }
}
