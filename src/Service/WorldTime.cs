namespace Kelvarn.Service;

using System.Globalization;
using System.Text;

/// <summary>
/// The time of the world. It goes with a clock of the machine but never back, also from one start to the next: when the machine's
/// clock was wrong and is put right, works in the bases would otherwise take as much longer.
/// </summary>
public sealed class WorldTime : TimeProvider, IDisposable
{
    static readonly TimeSpan betweenNotes = TimeSpan.FromSeconds(10);

    readonly TimeProvider machine;
    readonly string file;
    readonly Lock change = new();
    readonly ITimer notes;
    DateTimeOffset latest, noted;
    TimeSpan ahead;

    /// <param name="file">Keeps the latest moment.</param>
    public WorldTime(TimeProvider machine, string file)
    {
        (this.machine, this.file) = (machine, file);
        if (File.Exists(file) && long.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out var milliseconds)
            && milliseconds > 0 && milliseconds < DateTimeOffset.MaxValue.ToUnixTimeMilliseconds())
        {
            latest = DateTimeOffset.FromUnixTimeMilliseconds(milliseconds);
        }
        noted = latest;
        notes = System.CreateTimer(_ => Note(), null, betweenNotes, betweenNotes);
    }

    /// <summary>Whoever tests the game says how late it is.</summary>
    public bool IsDriven => machine != System;

    public override long TimestampFrequency => machine.TimestampFrequency;

    public override long GetTimestamp() => machine.GetTimestamp();

    public override DateTimeOffset GetUtcNow()
    {
        lock (change)
        {
            var now = machine.GetUtcNow() + ahead;
            if (now < latest)
            {
                ahead += latest - now;
                now = latest;
            }
            latest = now;
            // The clock has jumped. Nobody may act by a time that a crash could turn back.
            if (latest - noted > 2 * betweenNotes)
                Write();
            return latest;
        }
    }

    public void Dispose()
    {
        notes.Dispose();
        Note();
    }

    void Note()
    {
        lock (change)
        {
            GetUtcNow();
            Write();
        }
    }

    void Write()
    {
        noted = latest;
        try
        {
            var moment = latest.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
            OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes(moment));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[WorldTime] {error.Message}");
        }
    }
}
