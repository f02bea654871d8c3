namespace Kelvarn;

using System.Globalization;

/// <summary>
/// The log of a program that runs on a player's machine: all of it in a file, with the last one kept beside it. Only errors are
/// shown in the terminal as well.
/// </summary>
public sealed class LogFile : IDisposable
{
    readonly Lock gate = new();
    readonly string file;
    readonly long longest;
    StreamWriter? writer;

    /// <param name="longest">Bytes after which another file is begun, so that no fault can fill the disk.</param>
    public LogFile(string file, long longest = 8 * 1024 * 1024)
    {
        (this.file, this.longest) = (file, longest);
        Begin();
    }

    public void Write(LogLevel level, string message)
    {
        lock (gate)
        {
            if (writer is null || level == LogLevel.Error)
                Log.Show(level, message);
            try
            {
                writer?.WriteLine(string.Create(
                    CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {Log.Line(level, message)}"));
                if (writer?.BaseStream.Length > longest)
                    Begin();
            }
            catch (IOException error)
            {
                GiveUp(error);
            }
        }
    }

    void Begin()
    {
        Close();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            if (File.Exists(file))
                File.Move(file, file + ".last", overwrite: true);
            var stream = new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.ReadWrite);
            writer = new StreamWriter(stream) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GiveUp(error);
        }
    }

    /// <summary>From here on the terminal shows everything.</summary>
    void GiveUp(Exception error)
    {
        Close();
        Log.Show(LogLevel.Warning, $"[LogFile] {error.Message}");
    }

    void Close()
    {
        var last = writer;
        writer = null;
        try
        {
            last?.Dispose();
        }
        catch (IOException error)
        {
            // The disk is full. What it didn't take is lost, and no reason for the game to fail.
            Log.Show(LogLevel.Warning, $"[LogFile] {error.Message}");
        }
    }

    public void Dispose()
    {
        lock (gate)
            Close();
    }
}
