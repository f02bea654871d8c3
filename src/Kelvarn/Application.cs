namespace Kelvarn;

using Kelvarn.Backend;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Miravoll.Logging.Gamehost;
using Tools.Telemetry;

/// <summary>
/// One game from start to end: its data folder, its service, its stage. The window, the clock and the loop belong to whoever
/// opens it, a player's program or a script.
/// </summary>
public sealed class Application : IDisposable
{
    /// <summary>What earlier versions left in a data folder for everybody to read, and to lock.</summary>
    static readonly string[] leftOpen =
    [
        "service", "quorvel_assets", "preferences.json", "events.jsonl", "events.jsonl.old", "game.log", "game.log.last",
        "service.log", "service.log.last", "window.lock", "service.lock",
    ];

    readonly Game.Entered entered;
    readonly SecureStorage vault;
    readonly Preferences preferences;
    readonly EventJournal? journal;
    double savedAt;
    bool wasMinimised;

    /// <param name="options">Whoever opens it has claimed the data folder.</param>
    /// <param name="location">Where its service is, for whoever has greeted that already.</param>
    public Application(Options options, IWindow window, TimeProvider clock, ServiceLocation? location = null)
    {
        Game = GameHost.NewGame(clock);
        entered = Game.Enter();
        preferences = new Preferences(PreferencesIn(options.DataFolder));
        vault = OpenVault(options.DataFolder);
        Game.Set(preferences);
        Game.Set(vault);
        if (!options.NoEvents)
            Game.Set(journal = new EventJournal(Path.Combine(options.DataFolder, "events.jsonl"), clock));
        if (options.NoTutorials)
            Game.Set(new NoTutorials());
        DeveloperMenu.Instance.IsOffered = options.IsDeveloper;
        Game.Set(location ?? options.FindService());
        var packages = new Quorvel.App.Assets(options.DataFolder);
        Game.Set(packages);
        Game.Set<IPackageStore>(packages);
        Stage = new Stage(Game, window);
        Stage.Instantiate(() => new GamehostLogManagerSystem()).Object.IsPersistent = true;
        Stage.Instantiate(LocalizationSystem.WithBuiltInTexts).Object.IsPersistent = true;
        if (options.Language is { } language)
            LocalizationSystem.Instance.Speak(language);
        Stage.Load(options.Scene is { } scene ? scene.Open : () => new StartupController());
    }

    /// <summary>The file with the player's small choices.</summary>
    public static string PreferencesIn(string folder) => Path.Combine(folder, "preferences.json");

    /// <summary>Keeps other games off a data folder until the result is disposed, and other users out of it for good.</summary>
    public static FolderLock Claim(string folder)
    {
        try
        {
            // Who may look into a folder that the player chose is his own affair, but not what lies in it.
            if (folder == Options.UsualFolder)
                Privacy.Close(folder);
            foreach (var name in leftOpen)
                Privacy.Close(Path.Combine(folder, name));
            return FolderLock.TryTake(folder, "window")
                ?? throw new DataFolderException(
                    $"Kelvarn already runs on {folder}. Close it first, or give this one a folder of its own with --data.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new DataFolderException(
                $"Kelvarn can't keep its data in {folder}: {error.Message} Choose another folder with --data.");
        }
    }

    /// <summary>Without it the player would begin anew, so the game rather doesn't begin.</summary>
    static SecureStorage OpenVault(string folder)
    {
        try
        {
            return new SecureStorage(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new DataFolderException($"Kelvarn can't read the file that opens your base. {error.Message}");
        }
    }

    public Game Game { get; }

    public Stage Stage { get; }

    /// <summary>One pass of the loop; false when the player has closed the window.</summary>
    public bool Step()
    {
        if (Stage.Window.WantsToClose)
            return false;
        if (Stage.Window.IsMinimised != wasMinimised)
        {
            wasMinimised = !wasMinimised;
            if (wasMinimised)
                Pause();
            else
                Stage.Resume();
        }
        Stage.Frame();
        if (Stage.Time.RealNow - savedAt > 5)
        {
            savedAt = Stage.Time.RealNow;
            preferences.Save();
        }
        return true;
    }

    /// <summary>The application leaves the player's sight, or the machine falls asleep.</summary>
    public void Pause()
    {
        Stage.Pause();
        preferences.Save();
    }

    public void Dispose()
    {
        Stage.Quit();
        // The loggers outlive the game and would go on as its player liked them.
        GamehostLogManagerSystem.Existing?.Object.Destroy();
        preferences.Save();
        journal?.Dispose();
        entered.Dispose();
    }
}

/// <summary>The game can't be played on this data folder; the message tells the player why.</summary>
public sealed class DataFolderException(string message) : Exception(message);
