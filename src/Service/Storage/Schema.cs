namespace Kelvarn.Service.Storage;

using System.Globalization;
using System.Runtime.Serialization;
using Kelvarn.Documents;

/// <summary>
/// The tables of the store. A world that was begun by an older version catches up with the steps it lacks, so a step that players
/// have is never changed: a new one goes to the end. Times are milliseconds since 1970.
/// </summary>
static class Schema
{
    static readonly string[] steps =
    [
        """
        CREATE TABLE properties (
            owner TEXT NOT NULL,
            name TEXT NOT NULL,
            value BLOB NOT NULL,
            PRIMARY KEY (owner, name)) WITHOUT ROWID;

        CREATE TABLE players (
            key INTEGER PRIMARY KEY,
            name TEXT,
            rank INTEGER NOT NULL DEFAULT 0,
            gold INTEGER NOT NULL DEFAULT 0,
            last_active INTEGER NOT NULL DEFAULT 0,
            alliance TEXT REFERENCES alliances,
            role TEXT NOT NULL DEFAULT '');
        CREATE INDEX members ON players (alliance);

        CREATE TABLE alliances (
            id TEXT PRIMARY KEY,
            name TEXT NOT NULL UNIQUE COLLATE NOCASE,
            is_closed INTEGER NOT NULL,
            owner INTEGER NOT NULL REFERENCES players) WITHOUT ROWID;

        CREATE TABLE accounts (
            name TEXT PRIMARY KEY,
            player INTEGER NOT NULL REFERENCES players,
            salt BLOB NOT NULL,
            rounds INTEGER NOT NULL,
            hash BLOB NOT NULL) WITHOUT ROWID;

        CREATE TABLE tickets (
            hash BLOB PRIMARY KEY,
            player INTEGER NOT NULL REFERENCES players,
            expires INTEGER NOT NULL) WITHOUT ROWID;
        """,
        """
        CREATE TABLE landmarks (
            type INTEGER NOT NULL,
            key INTEGER NOT NULL,
            area TEXT NOT NULL,
            layer INTEGER NOT NULL,
            x INTEGER NOT NULL,
            y INTEGER NOT NULL,
            width INTEGER NOT NULL,
            height INTEGER NOT NULL,
            card BLOB NOT NULL,
            PRIMARY KEY (type, key)) WITHOUT ROWID;

        CREATE TABLE standings (
            player INTEGER PRIMARY KEY REFERENCES players,
            power INTEGER NOT NULL);

        -- The time of what was said is in seconds.
        CREATE TABLE lines (
            id INTEGER PRIMARY KEY,
            place TEXT NOT NULL,
            is_room INTEGER NOT NULL,
            player INTEGER NOT NULL,
            name TEXT NOT NULL,
            text TEXT NOT NULL,
            data BLOB,
            time INTEGER NOT NULL);
        CREATE INDEX said ON lines (place, is_room);

        CREATE TABLE private_lines (
            id INTEGER PRIMARY KEY,
            sender INTEGER NOT NULL REFERENCES players,
            receiver INTEGER NOT NULL REFERENCES players,
            name TEXT NOT NULL,
            text TEXT NOT NULL,
            data BLOB,
            time INTEGER NOT NULL,
            expires INTEGER);
        CREATE INDEX sent ON private_lines (sender);
        CREATE INDEX received ON private_lines (receiver);

        CREATE TABLE mails (
            key INTEGER PRIMARY KEY AUTOINCREMENT,
            owner INTEGER NOT NULL REFERENCES players,
            sender INTEGER NOT NULL,
            sender_name TEXT NOT NULL,
            title TEXT NOT NULL,
            message TEXT,
            data BLOB,
            tags BLOB NOT NULL,
            received INTEGER NOT NULL,
            expires INTEGER NOT NULL);
        CREATE INDEX mailboxes ON mails (owner);
        """,
        // Items and a plot have other names now. A text in a document stands behind a byte that says how long it is.
        """
        UPDATE properties SET name = replace(name, 'inv_targeted_relocate', 'inv_BaseRelocator_1')
        WHERE name LIKE 'inv_targeted_relocate%';
        UPDATE properties SET name = replace(name, 'inv_rename_token', 'inv_rename_item') WHERE name LIKE 'inv_rename_token%';
        UPDATE properties SET value = CAST(replace(
            CAST(value AS TEXT),
            CAST(x'B2' AS TEXT) || 'StrategicCommand_0',
            CAST(x'B3' AS TEXT) || 'Strategic_Command_0') AS BLOB)
        WHERE name = 'buildings';
        """,
        "CREATE TABLE IF NOT EXISTS honours (player INTEGER PRIMARY KEY REFERENCES players, medals INTEGER NOT NULL);",
        "CREATE TABLE IF NOT EXISTS best_ranks (player INTEGER PRIMARY KEY REFERENCES players, rank INTEGER NOT NULL);",
        "CREATE TABLE saves (count INTEGER NOT NULL, moment INTEGER NOT NULL); INSERT INTO saves VALUES (0, 0);",
    ];

    /// <summary>How many of the steps are done; 0 when the store is empty.</summary>
    public static int VersionOf(Store store) => (int)store.Count($"PRAGMA user_version");

    public static bool Lags(Store store) => VersionOf(store) < steps.Length;

    /// <summary>Whether a newer version of the game has changed the tables. A number that is merely damaged doesn't count.</summary>
    public static bool IsNewer(Store store) => VersionOf(store) > steps.Length && IsWhole(store);

    /// <summary>Does all of the steps that are missing, or none.</summary>
    public static void Bring(Store store)
    {
        var missing = string.Join('\n', steps.Skip(VersionOf(store)));
        store.Execute($"BEGIN; {missing} PRAGMA user_version = {Text(steps.Length)}");
        // Every row gets a sum, so that a spoiled byte in it is noticed.
        foreach (var (table, columns) in store.Read(
            $"""
            SELECT tables.name, group_concat(columns.name) FROM sqlite_schema AS tables JOIN pragma_table_info(tables.name) AS columns
            WHERE tables.type = 'table' AND tables.name NOT LIKE 'sqlite_%' GROUP BY tables.name
            """,
            row => (row.GetString(0), row.GetString(1))))
        {
            store.Execute($"DROP INDEX IF EXISTS {table}_sums; CREATE INDEX {table}_sums ON {table} (checksum({columns}))");
        }
        store.Execute($"PRAGMA application_id = {Text(SumOf(store))}; COMMIT");
    }

    /// <summary>Whether the tables are those that were made. Worlds of older versions know only whether they can be read.</summary>
    public static bool IsWhole(Store store)
    {
        if (store.Count($"PRAGMA application_id") is not 0 and var sum)
            return sum == SumOf(store);
        try
        {
            foreach (var value in store.Read($"SELECT value FROM properties", row => row.GetFieldValue<byte[]>(0)))
                Document.ReadValue(value);
            return true;
        }
        catch (SerializationException)
        {
            return false;
        }
    }

    static int SumOf(Store store) => (int)store.Count(
        $"SELECT checksum(group_concat(sql), (SELECT user_version FROM pragma_user_version)) FROM (SELECT sql FROM sqlite_schema ORDER BY name)");

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
