namespace Kelvarn;

using System.Runtime;

/// <summary>
/// Remembers what the program had to compile, so that the next time another processor has it ready before it is called. That takes
/// a third off the player's way into his game, and screens that he knows open at once. After a new build it begins anew by itself.
/// </summary>
/// <remarks>The system remembers 16,000 methods at a time, and a start calls more: its two halves are kept apart.</remarks>
sealed class StartProfile : IDisposable
{
    /// <summary>By then the player is in. What he used after that the last time is got ready now, when nothing waits for it.</summary>
    static readonly TimeSpan wayIn = TimeSpan.FromSeconds(15);

    readonly Lock change = new();
    readonly string folder;
    readonly string name;
    readonly Timer later;
    string? current;
    bool isOver;

    /// <param name="name">Whose profile it is: game and service share a folder.</param>
    public StartProfile(string dataFolder, string name)
    {
        this.name = name;
        folder = Path.Combine(dataFolder, "start");
        later = new Timer(_ => Begin($"{name}-later"));
        Begin(name);
    }

    /// <summary>The program itself is there.</summary>
    public void LetPlayerIn()
    {
        if (Begin($"{name}-in"))
            later.Change(wayIn, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Keeps what was learnt up to the end.</summary>
    public void Dispose()
    {
        later.Dispose();
        Begin(null);
    }

    /// <summary>Begins the next profile; without one it is over. What was learnt for the one before is written by that.</summary>
    bool Begin(string? next)
    {
        lock (change)
        {
            if (isOver)
                return false;
            isOver = next is null;
            try
            {
                if (next is not null)
                {
                    Directory.CreateDirectory(folder);
                    // A damaged one would end the program at each start.
                    Seal.Check(Path.Combine(folder, next));
                    ProfileOptimization.SetProfileRoot(folder);
                }
                ProfileOptimization.StartProfile(next);
                var last = current;
                current = next;
                if (last is not null && File.Exists(Path.Combine(folder, last)))
                    Seal.Put(Path.Combine(folder, last));
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // Without it a start takes a little longer.
                Log.Warning($"[StartProfile] {error.Message}");
                return false;
            }
        }
    }
}
