namespace Kelvarn;

/// <summary>Whether a disk still takes what the game writes.</summary>
public static class DiskRoom
{
    /// <summary>A world with its copy and what is under way need some times that much.</summary>
    const int Least = 8 * 1024 * 1024;

    /// <summary>Tries it: also a quota or a lost right may be in the way, which no figure tells.</summary>
    public static bool IsIn(string folder)
    {
        var trial = Path.Combine(folder, "room.trial");
        try
        {
            using var file = new FileStream(trial, FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            var block = new byte[1024 * 1024];
            for (var written = 0; written < Least; written += block.Length)
                file.Write(block);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[DiskRoom] {error.Message}");
            return false;
        }
    }
}
