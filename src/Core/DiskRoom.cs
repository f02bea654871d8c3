namespace Kelvarn;

/// <summary>Whether the game can still write what it keeps.</summary>
public static class DiskRoom
{
    /// <summary>A world with its copy and what is under way need some times that much.</summary>
    const int Least = 8 * 1024 * 1024;

    /// <summary>
    /// The first file there that this user may not write, or the folder itself when it can't be read. None when nothing is
    /// in the way, and where no such folder is.
    /// </summary>
    public static string? FindForbidden(string folder)
    {
        string[] files;
        try
        {
            files = Directory.GetFileSystemEntries(folder);
        }
        catch (DirectoryNotFoundException)
        {
            return File.Exists(folder) ? folder : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[DiskRoom] {error.Message}");
            return folder;
        }
        foreach (var file in files)
        {
            try
            {
                File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete).Dispose();
            }
            catch (UnauthorizedAccessException error)
            {
                Log.Error($"[DiskRoom] {error.Message}");
                return file;
            }
            catch (IOException)
            {
                // Somebody has it open, or it is gone.
            }
        }
        return null;
    }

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
