namespace XKCore;

public sealed record VersionData(string Version, string Build);

public interface IVersionSystemDriver
{
    string GetMinClientVersion();

    string GetMaxClientVersion();

    /// <summary>Lets developers look at the version.</summary>
    void AddShowVersionInfoCheat();

    /// <summary>Sets the system's <see cref="VersionSystem.VersionData"/>.</summary>
    void LoadCurrentVersion();

    void ShowUpgradePopup();
}

public sealed class VersionSystemDriverDefault : IVersionSystemDriver
{
    const string OnlyVersion = "1.0";

    public string GetMinClientVersion() => Limit("GetMinClientVersion");

    public string GetMaxClientVersion() => Limit("GetMaxClientVersion");

    public void AddShowVersionInfoCheat() => XKDebug.Log(VersionSystem.VersionSystemTag, "AddShowVersionInfoCheat");

    public void LoadCurrentVersion()
    {
        var data = VersionSystem.Instance.VersionData = new VersionData(OnlyVersion, "0");
        XKDebug.LogFormat(VersionSystem.VersionSystemTag, "Current version: {0}, build: {1}", data.Version, data.Build);
    }

    public void ShowUpgradePopup() => XKDebug.Log(VersionSystem.VersionSystemTag, "ShowUpgradePopup");

    static string Limit(string operation)
    {
        XKDebug.Log(VersionSystem.VersionSystemTag, operation);
        return OnlyVersion;
    }
}

/// <summary>Knows which version this is, and whether the game still or already accepts it.</summary>
public sealed class VersionSystem : StudioSystem<VersionSystem, IVersionSystemDriver>
{
    public static readonly LogTag VersionSystemTag = new(nameof(VersionSystem));

    Version clientVersion = new();

    public static VersionSystem Instance =>
        Existing ?? throw new InvalidOperationException("VersionSystem object does not exist in the current scene.");

    public VersionData VersionData { get; set; } = new("", "");

    // A part that is missing ranks below any other: 1.0 comes before 1.0.0.

    public static bool CheckForUpgrade(Version currentClientVersion, Version minClientVersion) =>
        currentClientVersion < minClientVersion;

    public static bool CheckForDowngrade(Version currentClientVersion, Version maxClientVersion) =>
        currentClientVersion > maxClientVersion;

    public override void StartSystem()
    {
        Driver.LoadCurrentVersion();
        clientVersion = Version.Parse(VersionData.Version);
        Driver.AddShowVersionInfoCheat();
    }

    public string GetMinClientVersion() => Driver.GetMinClientVersion();

    public string GetMaxClientVersion() => Driver.GetMaxClientVersion();

    public bool CheckForUpgrade() => CheckForUpgrade(clientVersion, Version.Parse(GetMinClientVersion()));

    public bool CheckForDowngrade() => CheckForDowngrade(clientVersion, Version.Parse(GetMaxClientVersion()));

    public void ShowUpgradePopup() => Driver.ShowUpgradePopup();
}
