namespace Kelvarn;

using System.Runtime.InteropServices;

/// <summary>
/// Keeps what the game writes from the machine's other users. On Windows a user's own folders do that by themselves.
/// </summary>
public static class Privacy
{
    const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    const uint groupAndOthers = 0b000_111_111;

    /// <summary>From now on whatever this program and those that it starts create belongs to their user alone.</summary>
    public static void Begin()
    {
        if (!OperatingSystem.IsWindows())
            _ = SetMask(groupAndOthers);
    }

    /// <summary>Takes away what rights others have to a file or a folder that is there already.</summary>
    public static void Close(string path)
    {
        if (OperatingSystem.IsWindows() || !Path.Exists(path))
            return;
        try
        {
            if (File.GetUnixFileMode(path) is var rights && (rights & ~owner) != 0)
                File.SetUnixFileMode(path, rights & owner);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Privacy] others may still read {path}: {error.Message}");
        }
    }

    [DllImport("libc", EntryPoint = "umask")]
    static extern uint SetMask(uint forbidden);
}
