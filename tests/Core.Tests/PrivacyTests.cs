/*
 * Checks that Privacy takes the rights of group and others away from an existing file, and keeps
 * them from files and folders created after Begin. It relies on Unix file modes, so on Windows it
 * returns without checking anything.
 */
namespace Kelvarn.Tests;

public sealed class PrivacyTests : IDisposable
{
    const UnixFileMode Others = UnixFileMode.GroupRead | UnixFileMode.GroupWrite | UnixFileMode.GroupExecute
        | UnixFileMode.OtherRead | UnixFileMode.OtherWrite | UnixFileMode.OtherExecute;

    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Nobody_else_gets_at_what_is_written_or_was_left_open()
    {
        if (OperatingSystem.IsWindows())
            return;
        var old = Path.Combine(folder, "old");
        File.WriteAllText(old, "");
        File.SetUnixFileMode(old, Others | UnixFileMode.UserRead);
        Privacy.Close(old);
        // The owner's right to read must survive, and no other may be added.
        Assert.Equal(UnixFileMode.UserRead, File.GetUnixFileMode(old));

        Privacy.Begin();
        var inner = Directory.CreateDirectory(Path.Combine(folder, "new")).FullName;
        File.WriteAllText(Path.Combine(inner, "file"), "");
        // Joining both modes lets one comparison cover the folder and the file.
        Assert.Equal(default, Others & (File.GetUnixFileMode(inner) | File.GetUnixFileMode(Path.Combine(inner, "file"))));
    }
}
