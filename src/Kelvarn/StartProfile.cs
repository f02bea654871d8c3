namespace Kelvarn;

using System.Runtime;

/// <summary>
/// Remembers what the program had to compile, so that the next time another processor has it ready before it is called. That takes
/// a quarter off the player's way into his game, and screens that he knows open at once. After a new build it begins anew by itself.
/// </summary>
static class StartProfile
{
    /// <summary>By then the player is in. What he used after that the last time is got ready now, when nothing waits for it.</summary>
    static readonly TimeSpan start = TimeSpan.FromSeconds(15);

    /// <param name="name">Whose profile it is: game and service share a folder.</param>
    public static void Begin(string dataFolder, string name)
    {
        var folder = Path.Combine(dataFolder, "start");
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without it a start takes a little longer.
            Log.Warning($"[StartProfile] {error.Message}");
            return;
        }
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(name);
        // What was learnt is kept when the next profile begins, or the program ends.
        _ = Task.Delay(start).ContinueWith(_ => ProfileOptimization.StartProfile($"{name}-later"), TaskScheduler.Default);
    }
}
