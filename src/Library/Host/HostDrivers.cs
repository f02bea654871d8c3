/*
 * Holds the small drivers through which the sample game tells the player, definition, version and
 * cheat systems what it wants from them. Each system calls its driver, and the driver registers
 * something or answers with a fixed value. The cheat categories and keys set up here are read
 * elsewhere: the version driver adds its option to the Program category, and the long list reads
 * the rows and icons settings.
 */
namespace XKCore;

using Kelvarn.Cheats;

sealed class HostPlayerDriver : IPlayerSystemDriver
{
    public void RegisterPlayerData(PlayerSystem.PlayerSystemInitializer initializer) =>
        initializer.RegisterNewElement(new HostPlayerLevel(), new("player_lvl"));
}

/// <summary>A beginner has none that the service would tell.</summary>
sealed class HostPlayerLevel : SingleValueElement<int>
{
    public HostPlayerLevel() => Value = 1;

    /// <summary>
    /// Takes the new value if it is a boxed int. With null or another type, such as a long, the
    /// level stays what it was.
    /// </summary>
    public override void UpdateData(PlayerDataPropertyKey propertyKey, object? propertyRawData) =>
        Value = propertyRawData as int? ?? Value;
}

/// <summary>A building, which the long list shows again and again.</summary>
public sealed class HostBuilding : TuningDefinition
{
    public string TextKey { get; init; } = "";

    public string Icon { get; init; } = "";
}

public sealed class HostDefinitionDriver : IDefinitionSystemDriver
{
    /// <summary>Told whether the tables are there.</summary>
    public Action<bool>? Loaded { get; set; }

    /// <summary>
    /// Loaded is looked up when the table's answer comes, not when the task is added, so a listener
    /// may be set, or changed, after this call. Without a listener the answer is dropped.
    /// </summary>
    public void PrepareDefinitions(DefinitionSystem definitionSystem) => definitionSystem.AddTask(
        "buildings",
        () => definitionSystem.LoadDefinition<HostBuilding, TuningDefinitionList<HostBuilding>>(
            new("Buildings"), "Library/Sample/Tables", "buildings", isThere => Loaded?.Invoke(isThere)));

    /// <summary>
    /// There is no such table to wait for, so success is told at once.
    /// </summary>
    public void LoadVersionConfigDefinition(Action<bool> callback) => callback(true);
}

sealed class HostVersionDriver : IVersionSystemDriver
{
    /// <summary>
    /// Both bounds and LoadCurrentVersion use this one value, so the running program lies exactly
    /// on its own minimum and maximum.
    /// </summary>
    static string Current => typeof(VersionSystem).Assembly.GetName().Version!.ToString();

    public string GetMinClientVersion() => Current;

    public string GetMaxClientVersion() => Current;

    public void AddShowVersionInfoCheat() => CheatSystem.Instance.AddOption(
        HostCheatDriver.Program, "Version", VersionSystem.Instance.VersionData.Version, VersionSystem.Instance.ShowUpgradePopup);

    public void LoadCurrentVersion() => VersionSystem.Instance.VersionData = new VersionData(Current, "0");

    public void ShowUpgradePopup() => PopupSystem.Instance.StandardPopup()
        .SetTitleRaw(VersionSystem.Instance.VersionData.Version)
        .SetPositiveButton("GENERIC_OK_CAPS")
        .Show();
}

sealed class HostCheatDriver : ICheatSystemDriver
{
    /// <summary>
    /// Shared with HostVersionDriver, which puts its version option under the same category.
    /// </summary>
    public static readonly CheatCategory Program = new("Program");

    static readonly CheatCategory list = new("List");

    public void AddCheatCategories(CheatSystem system)
    {
        system.AddCheatCategory(Program, "");
        system.AddCheatCategory(list, "What the long list looks like from its next opening on.");
    }

    public void AddCheatOptions(CheatSystem system)
    {
        system.AddOption(Program, "Restart", "Back to the first scene", StateSystem.Instance.ForceRestart);
        system.AddOption(Program, "Level up", "The service does it, if it was started with --developer", "level_up_player");
        system.AddOption(Program, "Log", "What it says", () => LogsConfig.InstantiateConfigurationWindow());
        // No callback is needed: HostList reads the number when it loads, so a change shows at the
        // next opening.
        system.AddOption(list, "Rows", "How many there are", LibraryPage.RowCountKey, LibraryPage.UsualRowCount, null);
        // The callback does nothing, because each row reads the setting whenever it is filled.
        system.AddOption(list, "Icons", "A picture in each row:", LibraryPage.IconsKey, _ => { });
    }
}
