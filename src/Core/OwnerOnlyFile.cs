namespace Kelvarn;

/// <summary>Files that nobody but their owner can read, written whole or not at all.</summary>
public static class OwnerOnlyFile
{
    public static void Write(string file, ReadOnlySpan<byte> data)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var fresh = file + ".new";
        // A file that is there already would keep the rights it has.
        File.Delete(fresh);
        using (var stream = new FileStream(fresh, options))
        {
            stream.Write(data);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, file, overwrite: true);
    }
}
