namespace Kelvarn.Service;

using System.Globalization;
using System.Text;

/// <summary>
/// The time of the world. It never goes back, also from one start to the next, and while the service runs it takes no notice of
/// whoever sets the machine's clock: works in the bases would otherwise take longer, and shields would end sooner. That clock only
/// tells how long the game was closed.
/// </summary>
public sealed class WorldTime : TimeProvider, IDisposable
{
    static readonly TimeSpan betweenNotes = TimeSpan.FromSeconds(10);

    readonly TimeProvider machine;
    readonly string file;
    readonly Lock change = new();
    readonly ITimer notes;

    /// <summary>
    /// How far the world is ahead of the machine's clock at the start. One that is set while the service runs counts from the next
    /// start on, when it still says so.
    /// </summary>
    readonly TimeSpan lead;

    DateTimeOffset latest, noted, held;
    long seen;
    int holder;

    /// <param name="file">Keeps the latest moment, and what the machine's clock would say then.</param>
    public WorldTime(TimeProvider machine, string file)
    {
        (this.machine, this.file) = (machine, file);
        var now = machine.GetUtcNow();
        latest = Read() is not var (world, clock) ? now
            : now > clock ? world + (now - clock)
            // The clock was put back meanwhile, and nobody knows how long the game was closed.
            : world;
        lead = latest - now;
        seen = machine.GetTimestamp();
        noted = latest;
        notes = System.CreateTimer(_ => Note(), null, betweenNotes, betweenNotes);
    }

    /// <summary>Whoever tests the game says how late it is.</summary>
    public bool IsDriven => machine is DrivenClock;

    public override long TimestampFrequency => machine.TimestampFrequency;

    public override long GetTimestamp() => machine.GetTimestamp();

    public override DateTimeOffset GetUtcNow() => holder == Environment.CurrentManagedThreadId ? held : Look();

    /// <summary>
    /// For the thread that calls it, it stays as late as it is now until it lets go: all that it does happens in one moment. There
    /// is one such thread.
    /// </summary>
    public void Hold() => (held, holder) = (Look(), Environment.CurrentManagedThreadId);

    public void LetGo() => holder = 0;

    public void Dispose()
    {
        notes.Dispose();
        Note();
    }

    DateTimeOffset Look()
    {
        lock (change)
        {
            var stamp = machine.GetTimestamp();
            if (stamp > seen)
                latest += machine.GetElapsedTime(seen, stamp);
            seen = stamp;
            // It has slept. Nobody may act by a time that a crash could turn back.
            if (latest - noted > 2 * betweenNotes)
                Write();
            return latest;
        }
    }

    void Note()
    {
        lock (change)
        {
            Look();
            Write();
        }
    }

    void Write()
    {
        noted = latest;
        try
        {
            var moments = string.Create(
                CultureInfo.InvariantCulture, $"{latest.ToUnixTimeMilliseconds()} {(latest - lead).ToUnixTimeMilliseconds()}");
            OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes($"{moments} {SumOf(moments)}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[WorldTime] {error.Message}");
        }
    }

    /// <summary>Nothing when nobody noted it, or when it isn't what was noted.</summary>
    (DateTimeOffset World, DateTimeOffset Clock)? Read()
    {
        string[] fields;
        try
        {
            fields = File.Exists(file) ? File.ReadAllText(file).Split(' ') : [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            fields = [error.Message];
        }
        if (fields is [var world, var clock, var sum] && sum == SumOf($"{world} {clock}"))
            return (Moment(world), Moment(clock));
        // Older versions noted the world's time alone.
        if (fields is [var old] && long.TryParse(old, CultureInfo.InvariantCulture, out var milliseconds)
            && machine.GetUtcNow() is var now && milliseconds > now.ToUnixTimeMilliseconds()
            && milliseconds < now.AddYears(1).ToUnixTimeMilliseconds())
        {
            return (Moment(old), now);
        }
        if (fields.Length > 0)
            Log.Warning($"[WorldTime] {file} tells no time: {string.Join(' ', fields)}");
        return null;
    }

    static DateTimeOffset Moment(string milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(long.Parse(milliseconds, CultureInfo.InvariantCulture));

    static string SumOf(string moments) => Checksum.Of(Encoding.ASCII.GetBytes(moments)).ToString("x8", CultureInfo.InvariantCulture);
}
