namespace Kelvarn.Service.Storage;

using System.Globalization;
using Kelvarn.Wire;
using Microsoft.Data.Sqlite;

/// <summary>
/// The file in which the world lies, with its last good copy beside it. When the file is damaged or gone, the world goes back to
/// the copy: to lose a day is better than to lose everything.
/// </summary>
public sealed class WorldFile(string file, TimeProvider time)
{
    /// <summary>When the last copy was made; a copy knows its own moment by it.</summary>
    const string Copied = "copied";

    /// <summary>When it turned out that something was lost, and from when on.</summary>
    const string FoundLoss = "found_loss", LostSince = "lost_since";

    /// <summary>When the world came back that an older version had set aside.</summary>
    const string Returned = "returned";

    const string Broken = ".broken";

    /// <summary>SQLite's words for a file that is there but can't be opened now. All others mean that it is damaged.</summary>
    static readonly HashSet<int> passing =
    [
        SQLitePCL.raw.SQLITE_PERM, SQLitePCL.raw.SQLITE_BUSY, SQLitePCL.raw.SQLITE_LOCKED, SQLitePCL.raw.SQLITE_NOMEM,
        SQLitePCL.raw.SQLITE_READONLY, SQLitePCL.raw.SQLITE_IOERR, SQLitePCL.raw.SQLITE_FULL, SQLitePCL.raw.SQLITE_CANTOPEN,
    ];

    readonly string copy = file + ".copy";

    /// <summary>
    /// What players should know: the moment that the world last went back to, and when it did, both in milliseconds since 1970 with a
    /// comma between them, and "returned" behind another one when an older version of the game had begun a new world meanwhile. Empty
    /// when nothing was ever lost.
    /// </summary>
    public string Loss { get; private set; } = "";

    /// <summary>A newer version of the game has written the world. This one can't read it, and leaves it alone.</summary>
    public bool IsNewer { get; private set; }

    /// <summary>Whether work failed because the world is damaged. It is mended when it is opened anew.</summary>
    public static bool IsDamage(Exception error, Store store)
    {
        if (error is MessageException || (error is SqliteException fault && passing.Contains(fault.SqliteErrorCode)))
            return false;
        try
        {
            return !store.IsSound;
        }
        catch (SqliteException worse)
        {
            return !passing.Contains(worse.SqliteErrorCode);
        }
    }

    /// <summary>Whether work failed because the disk takes nothing more.</summary>
    public static bool IsFull(Exception error) =>
        error is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR };

    /// <summary>Opens the world as it was left, else as it was copied last, else a new one.</summary>
    /// <exception cref="NewerWorldException">It can't be opened by this version.</exception>
    public Store Open()
    {
        try
        {
            return OpenAny();
        }
        catch (NewerWorldException)
        {
            IsNewer = true;
            throw;
        }
    }

    Store OpenAny()
    {
        var store = OpenSound(file);
        var isCopy = store is null && (store = GoBack()) is not null;
        var hasReturned = store is not null && Schema.Lags(store) && TakeBack(ref store);
        if (store is null)
        {
            SetAside();
            store = new Store(file);
        }
        if (Schema.Lags(store))
        {
            if (Schema.VersionOf(store) > 0)
                MakeCopy(store);
            Schema.Bring(store);
        }
        var notes = Notes(store);
        var mark = new SaveMark(file + ".saves");
        var (saves, last) = store.Read($"SELECT count, moment FROM saves", row => (row.GetInt64(0), row.GetInt64(1))).Single();
        last = Math.Max(last, notes.GetNumber(Copied) ?? 0);
        var hasLost = last > 0 && (isCopy || hasReturned || saves < mark.Count);
        store.CountSaves(mark, time);
        if (hasLost)
        {
            Log.Error($"[WorldFile] {file} has lost what was saved last.");
            notes.SetNumber(LostSince, last);
            notes.SetNumber(FoundLoss, time.Now);
            if (hasReturned)
                notes.SetNumber(Returned, time.Now);
            store.Commit();
        }
        if (notes.GetNumber(FoundLoss) is { } when && notes.GetNumber(LostSince) is { } moment)
            Loss = string.Create(CultureInfo.InvariantCulture, $"{moment},{when}{(notes.GetNumber(Returned) == when ? ",returned" : "")}");
        // The last one is of the other world.
        if (hasReturned)
            MakeCopy(store);
        return store;
    }

    /// <summary>When the last copy was made; none when there is none.</summary>
    public long? LastCopy(Store store) => File.Exists(copy) ? Notes(store).GetNumber(Copied) : null;

    /// <summary>Replaces the copy by one of the present world, if that is sound.</summary>
    public void MakeCopy(Store store)
    {
        var fresh = copy + ".new";
        Delete(fresh);
        var now = time.Now;
        using (var made = new Store(fresh))
        {
            store.CopyTo(made);
            Note(made, Copied, now);
            if (!made.IsSound)
                throw new SqliteException($"{file} is damaged. Its last copy stays.", SQLitePCL.raw.SQLITE_CORRUPT);
        }
        File.Move(fresh, copy, overwrite: true);
        Note(store, Copied, now);
    }

    /// <summary>
    /// An older version of the game takes the world for damaged, sets it aside and begins a new one. That one then goes beside it.
    /// </summary>
    bool TakeBack(ref Store store)
    {
        var fresh = file + ".new";
        Delete(fresh);
        foreach (var (part, to) in Parts(file).Zip(Parts(fresh)).Where(each => File.Exists(each.First + Broken)))
            File.Copy(part + Broken, to);
        using (var aside = OpenSound(fresh))
        {
            if (aside is null || Schema.VersionOf(aside) <= Schema.VersionOf(store))
                return false;
        }
        store.Dispose();
        SetAside(".older");
        File.Move(fresh, file);
        foreach (var part in Parts(file))
            File.Delete(part + Broken);
        Log.Warning($"[WorldFile] An older version had begun a new world in place of {file}. The former one is back.");
        store = new Store(file);
        return true;
    }

    /// <summary>None when there is no good copy.</summary>
    Store? GoBack()
    {
        if (!File.Exists(copy))
            return null;
        var fresh = file + ".new";
        Delete(fresh);
        File.Copy(copy, fresh);
        using (var copied = OpenSound(fresh))
        {
            if (copied is null)
                return null;
        }
        SetAside();
        File.Move(fresh, file);
        Log.Error($"[WorldFile] {file} was damaged or gone. The world goes back to its last copy.");
        return new Store(file);
    }

    /// <summary>None when there is no world in it, or one that is damaged.</summary>
    /// <exception cref="NewerWorldException">It is of a newer version, which would take it as it is.</exception>
    static Store? OpenSound(string file)
    {
        if (!File.Exists(file) || IsOfLaterFormat(file))
            return null;
        Store? store = null;
        try
        {
            store = new Store(file);
            if (Schema.IsNewer(store))
            {
                store.LeaveAlone();
                throw new NewerWorldException(file);
            }
            if (Schema.VersionOf(store) > 0 && store.IsSound)
                return store;
        }
        catch (SqliteException error) when (!passing.Contains(error.SqliteErrorCode))
        {
            Log.Error($"[WorldFile] {file}: {error.Message}");
        }
        catch
        {
            store?.Dispose();
            throw;
        }
        store?.Dispose();
        return null;
    }

    /// <summary>SQLite would only read such a file. It never writes one, so it is damaged.</summary>
    static bool IsOfLaterFormat(string file)
    {
        Span<byte> head = stackalloc byte[20];
        using var handle = File.OpenHandle(file, share: FileShare.ReadWrite);
        return RandomAccess.Read(handle, head, 0) == head.Length && (head[18] > 2 || head[19] > 2);
    }

    /// <summary>Keeps a file that is damaged, or isn't wanted: somebody may know how to save more of it.</summary>
    void SetAside(string ending = Broken)
    {
        foreach (var part in Parts(file).Where(File.Exists))
            File.Move(part, part + ending, overwrite: true);
    }

    static void Delete(string file)
    {
        foreach (var part in Parts(file))
            File.Delete(part);
    }

    /// <summary>A world and what was written last, which is nothing without it.</summary>
    static string[] Parts(string file) => [file, file + "-wal", file + "-shm"];

    static Properties Notes(Store store) => new(store, "world");

    static void Note(Store store, string name, long value)
    {
        Notes(store).SetNumber(name, value);
        store.Commit();
    }
}

/// <summary>The world belongs to a newer version of the game than this one.</summary>
public sealed class NewerWorldException(string file) : Exception($"{file} belongs to a newer version of the game.");
