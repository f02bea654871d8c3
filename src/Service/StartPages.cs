namespace Kelvarn.Service;

using Kelvarn.Service.Storage;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

/// <summary>What the service is doing instead of serving, when it isn't. Outlives a new start.</summary>
public sealed class DowntimeNotice(string folder)
{
    /// <summary>All that a service tells whose world belongs to a newer version of the game.</summary>
    public const string WorldIsNewer = "newer";

    string File => Path.Combine(folder, "downtime.txt");

    /// <summary>"true", with a title and a text for the players if somebody wrote them; else "false".</summary>
    public string Text => System.IO.File.Exists(File) ? System.IO.File.ReadAllText(File) : "false";

    public void Set(bool isDown)
    {
        if (isDown)
            System.IO.File.WriteAllText(File, "true");
        else
            System.IO.File.Delete(File);
    }
}

/// <summary>The small files that every client reads before it logs in.</summary>
sealed class StartPages(DowntimeNotice notice, WorldFile world) : IPages
{
    const string Game = "kelvarn";
    const string Stage = "live";

    public void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/downtime.txt", () => notice.Text);
        routes.MapGet("/loss.txt", () => world.Loss);
        // All versions play on this service, at the address where they found it.
        routes.MapGet("/{version}.txt", (string version, HttpContext context) =>
            version.All(each => char.IsAsciiDigit(each) || each == '_')
                ? Results.Text($"{context.Request.Host.Host},{Game},{Stage}")
                : Results.NotFound());
    }
}
