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

    /// <summary>Only a leap of more than this can have been a wrong clock, and only a clock that goes back as far tells so.</summary>
    static readonly TimeSpan shortestMistake = TimeSpan.FromHours(1);

    readonly TimeProvider machine;
    readonly string file;
    readonly Lock change = new();
    readonly ITimer notes;

    /// <summary>
    /// How far the world is ahead of the machine's clock at the start. One that is set while the service runs counts from the next
    /// start on, when it still says so.
    /// </summary>
    readonly TimeSpan lead;

    /// <summary>From when to when the world went at the last start, if the game seemed to have been closed so long.</summary>
    (DateTimeOffset From, DateTimeOffset To)? leap;

    DateTimeOffset latest, noted, held;
    long seen;
    int holder;

    /// <param name="file">Keeps the latest moment, and what the machine's clock would say then.</param>
    public WorldTime(TimeProvider machine, string file)
    {
        (this.machine, this.file) = (machine, file);
        var now = machine.GetUtcNow();
        latest = now;
        if (Read() is var (world, clock, before))
        {
            // When the clock was put back meanwhile, nobody knows how long the game was closed.
            latest = now > clock ? world + (now - clock) : world;
            if (latest - world > shortestMistake)
                leap = (world, latest);
            else if (before is var (from, to) && clock - now > shortestMistake)
                Excess = (from, to - from < clock - now ? to - from : clock - now);
        }
        lead = latest - now;
        seen = machine.GetTimestamp();
        noted = latest;
        notes = System.CreateTimer(_ => Note(), null, betweenNotes, betweenNotes);
    }

    /// <summary>
    /// How long the world has seen pass, and since when, only because the machine's clock was ahead at an earlier start. What has run
    /// out by that is owed to the players.
    /// </summary>
    public (DateTimeOffset From, TimeSpan Length)? Excess { get; private set; }

    /// <summary>The players have it back.</summary>
    public void Settle()
    {
        Excess = null;
        Note();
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
        // Until the players have their time back, the note of the last start stands.
        if (Excess is not null)
            return;
        try
        {
            DateTimeOffset[] all = leap is var (from, to) ? [latest, latest - lead, from, to] : [latest, latest - lead];
            var moments = string.Join(' ', all.Select(moment => moment.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture)));
            OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes($"{moments} {SumOf(moments)}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[WorldTime] {error.Message}");
        }
    }

    /// <summary>Nothing when nobody noted it, or when it isn't what was noted.</summary>
    (DateTimeOffset World, DateTimeOffset Clock, (DateTimeOffset From, DateTimeOffset To)? Leap)? Read()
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
        if (fields is [var world, var clock, .. var last, var sum] && sum == SumOf(string.Join(' ', fields[..^1])))
            return (Moment(world), Moment(clock), last is [var from, var to] ? (Moment(from), Moment(to)) : null);
        // Older versions noted the world's time alone, which tells nothing unless it is ahead.
        if (fields is [var old] && long.TryParse(old, CultureInfo.InvariantCulture, out var milliseconds)
            && machine.GetUtcNow() is var now && milliseconds > 0 && milliseconds < now.AddYears(1).ToUnixTimeMilliseconds())
        {
            return milliseconds > now.ToUnixTimeMilliseconds() ? (Moment(old), now, null) : null;
        }
        if (fields.Length > 0)
            Log.Warning($"[WorldTime] {file} tells no time: {string.Join(' ', fields)}");
        return null;
    }

    static DateTimeOffset Moment(string milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(long.Parse(milliseconds, CultureInfo.InvariantCulture));

    static string SumOf(string moments) => Checksum.Of(Encoding.ASCII.GetBytes(moments)).ToString("x8", CultureInfo.InvariantCulture);
}
