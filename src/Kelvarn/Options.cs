namespace Kelvarn;

using Kelvarn.Backend;
using Kelvarn.Wire;

/// <summary>What the player may say on the command line.</summary>
public sealed record Options
{
    /// <summary>The data folder of whoever names no other.</summary>
    public static string UsualFolder { get; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Kelvarn");

    /// <summary>Where accounts, the world and the player's choices are kept.</summary>
    public string DataFolder { get; init; } = UsualFolder;

    /// <summary>A service elsewhere; without it the game starts its own.</summary>
    public ServiceAddress? Server { get; init; }

    /// <summary>By which that service lets new players in.</summary>
    public string Invitation { get; init; } = "";

    /// <summary>What to open in place of the game.</summary>
    public NamedScene? Scene { get; init; }

    public string? Language { get; init; }

    /// <summary>The player knows the game already.</summary>
    public bool NoTutorials { get; init; }

    /// <summary>Writes no file of game events.</summary>
    public bool NoEvents { get; init; }

    /// <summary>Whoever plays builds the game, and may cheat.</summary>
    public bool IsDeveloper { get; init; }

    /// <summary>Only tells which options there are.</summary>
    public bool WantsHelp { get; init; }

    /// <summary>Be the service, not the game.</summary>
    public bool IsService { get; init; }

    /// <summary>The service's time comes from its standard input.</summary>
    public bool ClockIsDriven { get; init; }

    /// <summary>Whether the game must have a service of its own beside it.</summary>
    public bool NeedsService => Server is null && Scene is null or { NeedsService: true };

    /// <summary>Where the game looks for its service.</summary>
    public ServiceLocation FindService() => new(DataFolder, Server is { } server ? server with { Invitation = Invitation } : null);

    public static string Usage => $"""
        Kelvarn [options]
          --data DIR          keep everything in this folder
          --server ADDRESS    play on a service that runs elsewhere, at HOST:PORT#FINGERPRINT
          --invitation FILE   what that service lets new players in by, in a file that only you can read; - reads it from
                              the standard input
          --language CODE     en, es, ru or ar
          --scene NAME        open something else than the game: {Scenes.Names}
          --no-tutorials      begin without lessons; they won't be offered later either
          --no-events         write no file of game events
          --developer         show the developers' menu in the settings, and open these scenes too:
                              {Scenes.NamesForDevelopers}
        """;

    /// <summary>Reads the options; an error names what was not understood.</summary>
    public static Options Parse(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Count; i++)
        {
            string Value() =>
                ++i < arguments.Count ? arguments[i] : throw new ArgumentException($"{arguments[i - 1]} needs a value.");
            options = arguments[i] switch
            {
                "--help" => options with { WantsHelp = true },
                "--data" => options with { DataFolder = Path.GetFullPath(Value()) },
                "--server" => options with { Server = Address(Value()) },
                "--invitation" => options with { Invitation = ReadSecret(Value()) },
                "--language" => options with { Language = Known(Value()) },
                "--scene" => options with { Scene = Scenes.Find(Value()) },
                "--no-tutorials" => options with { NoTutorials = true },
                "--no-events" => options with { NoEvents = true },
                "--developer" => options with { IsDeveloper = true },
                "--service" => options with { IsService = true },
                "--driven-clock" => options with { ClockIsDriven = true },
                var unknown => throw new ArgumentException($"\"{unknown}\" is no option of Kelvarn."),
            };
        }
        return options.Scene is not { IsForDevelopers: true } scene || options.IsDeveloper
            ? options
            : throw new ArgumentException($"\"{scene.Name}\" opens only with --developer.");
    }

    /// <summary>Also with a country behind it, as systems name them: "es-ES" and "es_MX.UTF-8" are Spanish.</summary>
    static string Known(string language) => language.Split('-', '_')[0].ToLowerInvariant() is ("en" or "es" or "ru" or "ar") and var known
        ? known
        : throw new ArgumentException($"Kelvarn doesn't speak \"{language}\", only en, es, ru and ar.");

    static ServiceAddress Address(string text) => ServiceAddress.TryParse(text, out var address)
        ? address.Invitation.Length == 0
            ? address
            : throw new ArgumentException(
                "Everybody on this machine can read what stands behind --server. Write the invitation, which is its last part, into "
                + "a file that only you can read, and name that behind --invitation.")
        : throw new ArgumentException($"\"{text}\" is no address of a service. It reads HOST:PORT#FINGERPRINT.");

    /// <summary>A machine shows its command lines to all its users, but not their files and what they type.</summary>
    static string ReadSecret(string file)
    {
        try
        {
            return (file == "-" ? Console.In.ReadLine() ?? "" : File.ReadAllText(file)).Trim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new ArgumentException($"The invitation can't be read: {error.Message}");
        }
    }
}
