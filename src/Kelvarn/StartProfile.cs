namespace Kelvarn;

using System.Runtime;

/// <summary>
/// Remembers what this start had to compile, so that the next one has it ready: another processor does it before it is called.
/// That takes a quarter off the player's way into his game. After a new build it begins anew by itself.
/// </summary>
static class StartProfile
{
    /// <summary>By then the player is in. What he does there is compiled when he does it.</summary>
    static readonly TimeSpan length = TimeSpan.FromSeconds(15);

    /// <param name="name">Whose start it is: game and service share a folder.</param>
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
        // Whoever leaves earlier leaves it, too.
        _ = Task.Delay(length).ContinueWith(_ => ProfileOptimization.StartProfile(null!), TaskScheduler.Default);
    }
}
