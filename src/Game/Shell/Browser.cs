namespace Kelvarn.Shell;

using Kelvarn.Engine;

/// <summary>The one way out of the game to the player's browser and mail program.</summary>
public static class Browser
{
    /// <summary>
    /// Opens a page, or a letter to somebody. An address may come from outside, so anything else that the system could do with
    /// it, such as starting a program, is refused.
    /// </summary>
    public static void Open(string address)
    {
        if (FindOwn(address) is { } page)
            Stage.Current.Window.Open(page);
        else if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && IsHarmless(uri))
            Stage.Current.Window.Open(uri);
        else
            Log.Warning($"[Browser] does not open \"{address}\"");
    }

    /// <summary>A page that came with the game, in the folder of its program: "documents/rules.en.html".</summary>
    static Uri? FindOwn(string address)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "documents");
        var file = Path.Combine(folder, Path.GetFileName(address));
        return address == $"documents/{Path.GetFileName(address)}" && Path.GetExtension(file) == ".html" && File.Exists(file)
            ? new Uri(file)
            : null;
    }

    static bool IsHarmless(Uri uri) =>
        uri.Scheme == Uri.UriSchemeMailto || (uri.Scheme == Uri.UriSchemeHttps && uri.Host.Length > 0);
}
