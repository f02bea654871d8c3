namespace Kelvarn.Engine.Desktop;

using System.ComponentModel;
using System.Diagnostics;

/// <summary>Hands an address over to the program that the player has chosen for it.</summary>
static class DesktopBrowser
{
    public static void Open(Uri address)
    {
        // Always one argument of its own, never part of a command line.
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open") { ArgumentList = { address.AbsoluteUri } };
        try
        {
            Process.Start(start)?.Dispose();
        }
        catch (Win32Exception error)
        {
            Log.Warning($"[Browser] nothing here opens {address.Scheme} addresses: {error.Message}");
        }
    }
}
