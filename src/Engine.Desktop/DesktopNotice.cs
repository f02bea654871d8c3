namespace Kelvarn.Engine.Desktop;

using System.ComponentModel;
using System.Diagnostics;

/// <summary>Has the player's desktop tell him something, where it has a simple way for that. Elsewhere the log has it.</summary>
static class DesktopNotice
{
    const string MacScript = "on run argv\ndisplay notification (item 2 of argv) with title (item 1 of argv)\nend run";

    /// <returns>Whether there was a way.</returns>
    public static bool Show(string title, string text)
    {
        // Names that players chose stand in the text: it is always an argument of its own, and no markup.
        var start = OperatingSystem.IsMacOS() ? new ProcessStartInfo("osascript") { ArgumentList = { "-e", MacScript, title, text } }
            : OperatingSystem.IsLinux() ? new ProcessStartInfo("notify-send") { ArgumentList = { "--", title, Escape(text) } }
            : null;
        if (start is null)
        {
            Log.Info($"[Desktop] {text}");
            return false;
        }
        try
        {
            Process.Start(start)?.Dispose();
            return true;
        }
        catch (Win32Exception)
        {
            Log.Info($"[Desktop] {text}");
            return false;
        }
    }

    static string Escape(string text) => text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");
}
