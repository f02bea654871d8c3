/*
 * Sets up the sample game: one PersistSystem makes the systems, and each then gets its driver.
 * Start has to run before a scene or page uses a system's Instance. Find then gives the state
 * system the component for a scene's name, and passes this host on so that the startup scene
 * doesn't start everything again.
 */
namespace XKCore;

using Kelvarn.Engine;

/// <summary>
/// A small game that stands on the library alone, for those who work on it: its systems, with a driver for each, and its two
/// scenes.
/// </summary>
public sealed class LibraryHost
{
    public static readonly SceneState Startup = new("Startup");
    public static readonly SceneState Main = new("Main");

    /// <summary>
    /// Kept within reach, unlike the other drivers, because LibraryScene sets Loaded on it to learn
    /// whether the tables have come.
    /// </summary>
    public HostDefinitionDriver Definitions { get; } = new();

    /// <summary>Starts all systems. They live as long as the program.</summary>
    public void Start()
    {
        var systems = Stage.Current.Instantiate(() => new PersistSystem
        {
            PersistentPrefabs =
            [
                () => new LocalizationSystem(Localization.WithBuiltInTexts()),
                () => new AssetSystem(),
                () => new PopupSystem(),
                () => new HudSystem { HUDs = [new(HostLevelBar.HUDName, () => new HostLevelBar(), HudSystem.HUDType.Top)] },
                () => new StateSystem { Templates = Find, LoadingPrefab = () => new LoadingController("XKCore") },
                () => new RequestSystem(),
                () => new PlayerSystem(),
                () => new ChatSystem(),
                () => new GroupRegistrySystem(),
                () => new DefinitionSystem(),
                () => new CheatSystem(),
                () => new VersionSystem(),
            ],
        });
        // Must come before the drivers are set, since those lines reach each system through its
        // Instance.
        systems.Init();
        LocalizationSystem.Instance!.SetDriver(new LocalizationSystemDriverDefault());
        AssetSystem.Instance!.SetDriver(new AssetSystemDriverDefault());
        PopupSystem.Instance.SetDriver(new PopupSystemDriverDefault());
        HudSystem.Instance.SetDriver(new HudSystemDriverDefault());
        StateSystem.Instance.SetDriver(new HostStateDriver());
        RequestSystem.Instance.SetDriver(new HostRequestDriver());
        PlayerSystem.Instance.SetDriver(new HostPlayerDriver());
        ChatSystem.Instance!.SetDriver(new HostChatDriver());
        GroupRegistrySystem.Instance.SetDriver(new GroupRegistrySystemDriverDefault());
        DefinitionSystem.Instance.SetDriver(Definitions);
        CheatSystem.Instance.SetDriver(new HostCheatDriver());
        VersionSystem.Instance.SetDriver(new HostVersionDriver());
        // Comes last, when each system in the list above has its driver.
        systems.FinalizeSystemsInitialization();
    }

    /// <summary>
    /// Any name but that of Main leads to the startup scene. The scene is made when the returned
    /// function is called, so each call gives a new one.
    /// </summary>
    Func<Component> Find(string scene) => scene == Main.Name ? () => new LibraryPage() : () => new LibraryScene(this);
}
