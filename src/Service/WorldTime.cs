namespace Kelvarn.Service;

using System.Globalization;
using System.Text;

/// <summary>
/// The time of the world. It never goes back, also from one start to the next, and while the service runs it takes no notice of
/// whoever sets the machine's clock: works in the bases would otherwise take longer, and shields would end sooner. That clock only
/// tells how long the game was closed, counted from the last moment at which it was right.
/// </summary>
public sealed class WorldTime : TimeProvider, IDisposable
{
    static readonly TimeSpan betweenNotes = TimeSpan.FromSeconds(10);

    /// <summary>Clocks drift. Only one that is off by more than this is wrong.</summary>
    static readonly TimeSpan smallestMistake = TimeSpan.FromHours(1);

    /// <summary>A machine that never knows the time would have one more at every start.</summary>
    const int MostLeads = 8;

    readonly TimeProvider machine;
    readonly string file;
    readonly Lock change = new();
    readonly ITimer notes;

    /// <summary>
    /// How far the world is ahead of the machine's clock: last what it was at this start, and before it what it was at earlier
    /// ones, when the clock was further on. If one of those holds again, the clock was behind meanwhile.
    /// </summary>
    readonly TimeSpan[] leads = [TimeSpan.Zero];

    /// <summary>
    /// From when to when the world went at one start, the farthest since the players got time back: a clock that is ahead may stay so
    /// for many starts before somebody puts it right.
    /// </summary>
    (DateTimeOffset From, DateTimeOffset To) leap;

    DateTimeOffset latest, noted, held;
    long seen;
    int holder;
    bool isOver;

    /// <param name="file">Keeps the latest moment, and what the machine's clock would say then.</param>
    public WorldTime(TimeProvider machine, string file)
    {
        (this.machine, this.file) = (machine, file);
        var now = machine.GetUtcNow();
        latest = now;
        leap = (now, now);
        if (Read() is { } last)
        {
            latest = last.World;
            TimeSpan owed;
            var since = last.World;
            TimeSpan[] wrong = [.. last.Leads.TakeWhile(lead => now + lead < latest - smallestMistake)];
            if (wrong.Length < last.Leads.Length)
            {
                var lead = last.Leads[wrong.Length];
                leads = [.. wrong, lead];
                latest = latest > now + lead ? latest : now + lead;
                leap = latest - since > last.Leap.To - last.Leap.From ? (since, latest) : last.Leap;
                // A clock that was put right while the service ran tells better how long the game was closed.
                owed = latest - since - (now - last.Clock).Duration();
            }
            else
            {
                // It is behind, or it is right and was ahead at the last start. Nobody knows how long the game was closed.
                var right = now + wrong[^1];
                leads = [.. wrong.Take(MostLeads), latest - now];
                leap = right > last.Leap.From - smallestMistake ? last.Leap : (latest, latest);
                owed = leap.To - leap.From < latest - right ? leap.To - leap.From : latest - right;
                since = leap.From;
            }
            if (owed > smallestMistake)
                Excess = (since, owed);
        }
        seen = machine.GetTimestamp();
        noted = latest;
        notes = System.CreateTimer(_ => Note(), null, betweenNotes, betweenNotes);
    }

    /// <summary>
    /// How long the world has seen pass, and since when, only because the machine's clock was wrong at an earlier start. What has run
    /// out by that is owed to the players.
    /// </summary>
    public (DateTimeOffset From, TimeSpan Length)? Excess { get; private set; }

    /// <summary>The players have it back.</summary>
    public void Settle()
    {
        Excess = null;
        leap = (latest, latest);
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
        lock (change)
        {
            Note();
            // A timer that has just run out may still come here, and the next start has its own notes by then.
            isOver = true;
        }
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
        if (Excess is not null || isOver)
            return;
        try
        {
            DateTimeOffset[] all =
                [latest, latest - leads[^1], leap.From, leap.To, machine.GetUtcNow(), .. leads[..^1].Select(lead => latest - lead)];
            var moments = string.Join(' ', all.Select(moment => moment.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture)));
            OwnerOnlyFile.Write(file, Encoding.ASCII.GetBytes($"{moments} {SumOf(moments)}"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[WorldTime] {error.Message}");
        }
    }

    /// <summary>Nothing when nobody noted it, or when it isn't what was noted.</summary>
    Last? Read()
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
        if (fields.Length > 2 && fields[^1] == SumOf(string.Join(' ', fields[..^1])))
        {
            var (world, clock, others) = (Moment(fields[0]), Moment(fields[1]), fields[2..^1].Select(Moment).ToArray());
            // Older versions noted less.
            return new Last(
                world,
                [.. others.Skip(3).Append(clock).Select(then => world - then)],
                others is [var from, var to, ..] ? (from, to) : (world, world),
                others is [_, _, var set, ..] ? set : clock);
        }
        // The oldest noted the world's time alone, which tells nothing unless it is ahead.
        if (fields is [var old] && long.TryParse(old, CultureInfo.InvariantCulture, out var milliseconds)
            && machine.GetUtcNow() is var now && milliseconds > 0 && milliseconds < now.AddYears(1).ToUnixTimeMilliseconds())
        {
            return milliseconds > now.ToUnixTimeMilliseconds()
                ? new Last(Moment(old), [Moment(old) - now], (Moment(old), Moment(old)), now)
                : null;
        }
        if (fields.Length > 0)
            Log.Warning($"[WorldTime] {file} tells no time: {string.Join(' ', fields)}");
        return null;
    }

    static DateTimeOffset Moment(string milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(long.Parse(milliseconds, CultureInfo.InvariantCulture));

    static string SumOf(string moments) => Checksum.Of(Encoding.ASCII.GetBytes(moments)).ToString("x8", CultureInfo.InvariantCulture);

    /// <summary>How it was when it was noted last.</summary>
    /// <param name="Clock">What the machine's clock said, which somebody may have set since the start.</param>
    sealed record Last(DateTimeOffset World, TimeSpan[] Leads, (DateTimeOffset From, DateTimeOffset To) Leap, DateTimeOffset Clock);
}
