namespace Kelvarn.Service.Storage;

using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;

/// <summary>
/// The world on disk. Only the world's thread uses it: the first change of a piece of work opens a transaction, which is closed
/// when the work is done.
/// </summary>
/// <example>
/// <code>
/// store.Run($"UPDATE players SET name = {name} WHERE key = {key}");
/// store.Read($"SELECT name FROM players WHERE key = {key}", row => row.GetString(0))
/// </code>
/// What stands in the braces is never read as SQL.
/// </example>
public sealed class Store : IDisposable
{
    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    SqliteTransaction? transaction;
    SaveMark? mark;
    TimeProvider? time;

    public Store(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            // Each row's sum is kept in an index, and the check of the file finds those that have another by now.
            connection.CreateFunction("checksum", (object?[] values) => (long)SumOf(values), isDeterministic: true);
            // Written changes survive the end of the program at any moment; only a power cut can take the last ones,
            // and nothing else.
            Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Whether all of the file is as it was written. It takes some milliseconds.</summary>
    internal bool IsSound => Read($"PRAGMA integrity_check(1)", row => row.GetString(0)) is ["ok"] && Schema.IsWhole(this);

    /// <returns>How many rows it changed.</returns>
    public int Run(FormattableString sql)
    {
        transaction ??= connection.BeginTransaction();
        return Prepare(sql).ExecuteNonQuery();
    }

    public List<T> Read<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(sql).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The number that the query gives, 0 when it gives none.</summary>
    public long Count(FormattableString sql) => Read(sql, row => row.IsDBNull(0) ? 0 : row.GetInt64(0)).FirstOrDefault();

    /// <summary>From now on the changes hold, whatever happens to the program.</summary>
    public void Commit()
    {
        if (transaction is null)
            return;
        var count = mark?.Count + 1;
        if (mark is not null)
            Run($"UPDATE saves SET count = {count}, moment = {time!.Now}");
        transaction.Commit();
        transaction.Dispose();
        transaction = null;
        mark?.Set(count!.Value);
    }

    /// <summary>Notes each <see cref="Commit"/> from now on, here and beside the world.</summary>
    internal void CountSaves(SaveMark beside, TimeProvider clock) => (mark, time) = (beside, clock);

    /// <summary>Takes back everything since the last <see cref="Commit"/>; false when there was nothing.</summary>
    public bool RollBack()
    {
        var hadChanges = transaction is not null;
        transaction?.Dispose();
        transaction = null;
        return hadChanges;
    }

    public void Dispose()
    {
        RollBack();
        foreach (var command in commands.Values)
            command.Dispose();
        connection.Dispose();
        mark?.Dispose();
    }

    /// <summary>What was written last stays beside the file; else it would be written into that in the end.</summary>
    internal void LeaveAlone() =>
        SQLitePCL.raw.sqlite3_db_config(connection.Handle, SQLitePCL.raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, out _);

    /// <summary>Writes all that holds by now into another file.</summary>
    internal void CopyTo(Store other) => connection.BackupDatabase(other.connection);

    internal void Execute(string script)
    {
        using var command = connection.CreateCommand();
        command.CommandText = script;
        command.Transaction = transaction;
        command.ExecuteNonQuery();
    }

    static uint SumOf(object?[] values)
    {
        var sum = 0u;
        foreach (var value in values)
        {
            var bytes = value switch
            {
                byte[] blob => blob,
                string text => Encoding.UTF8.GetBytes(text),
                long number => BitConverter.GetBytes(number),
                double number => BitConverter.GetBytes(number),
                _ => [],
            };
            // What moves from one column to the next makes another sum.
            sum = Checksum.Of(bytes, sum + (uint)bytes.Length);
        }
        return sum;
    }

    SqliteCommand Prepare(FormattableString sql)
    {
        var values = sql.GetArguments();
        if (!commands.TryGetValue(sql.Format, out var command))
        {
            var names = Enumerable.Range(0, values.Length).Select(number => $"$p{number}").ToArray<object>();
            command = connection.CreateCommand();
            command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
            foreach (string name in names)
                command.Parameters.AddWithValue(name, DBNull.Value);
            commands.Add(sql.Format, command);
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        command.Transaction = transaction;
        return command;
    }
}
