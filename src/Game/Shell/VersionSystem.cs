namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

public readonly record struct VersionData(string version, string build);

/// <summary>Knows which version this is, and whether it may still play.</summary>
public sealed class VersionSystem : SystemComponent<VersionSystem>
{
    const string ShowKey = "KvnShowVersions";

    readonly Canvas overlay;
    readonly Label text;

    public VersionSystem() => Children =
    [
        overlay = new Canvas
        {
            Name = "Version",
            SortOrder = 30_000,
            Enabled = false,
            TakesPointer = false,
            Children =
            [
                text = new Label("", TextKind.Caption) { Place = Place.BottomLeft, Position = new(8, 4), HasShadow = true },
            ],
        },
    ];

    public VersionData VersionData { get; } = Read();

    public bool CheckForUpgrade() => Compare(GameConfigKey.min_client_version) < 0;

    public bool CheckForDowngrade() => Compare(GameConfigKey.max_client_version) > 0;

    /// <summary>Part by part; a missing part ranks below any other.</summary>
    public static int Compare(string version, string other)
    {
        var (own, their) = (Parts(version), Parts(other));
        for (var i = 0; i < Math.Max(own.Length, their.Length); i++)
        {
            var difference = Part(own, i).CompareTo(Part(their, i));
            if (difference != 0)
                return difference;
        }
        return 0;
    }

    public void ShowVersionInfo(bool visible)
    {
        text.Value = $"Version:{VersionData.version} Build:{VersionData.build}";
        overlay.Enabled = visible;
        Preferences.Current.SetInt(ShowKey, visible ? 1 : 0);
    }

    public void ToggleVersionInfo() => ShowVersionInfo(!overlay.Enabled);

    public static UpgradePopupPayload UpgradeNeeded { get; } =
        new("UPGRADE_NEEDED_DESCRIPTION", "UPGRADE_NEEDED_TITLE", "UPGRADE_NEEDED_BUTTON_TEXT", GetUpgrade);

    public void ShowUpgradePopup() => PopupSystem.Instance.ShowCustomPopup(new UpgradePopupController(), UpgradeNeeded);

    /// <summary>Leads to where the newer version is found.</summary>
    public static void GetUpgrade() => Browser.Open(Localization.Get("UPGRADE_NEEDED_URL_ANDROID"));

    protected override void Started()
    {
        if (Preferences.Current.GetInt(ShowKey) != 0)
            ShowVersionInfo(true);
    }

    static int Part(int[] parts, int index) => index < parts.Length ? parts[index] : -1;

    static int[] Parts(string version) => [.. version.Split('.').Select(part => int.TryParse(part, out var number) ? number : 0)];

    /// <summary>How this version stands to a limit. One that is missing or can't be read limits nobody.</summary>
    int Compare(GameConfigKey limit)
    {
        string? version;
        try
        {
            version = DefinitionSystem.Instance.Tables.GameConfig.Get<string>(limit);
        }
        catch (KeyNotFoundException)
        {
            Log.Warning($"[VersionSystem] {limit} is not set");
            return 0;
        }
        if (string.IsNullOrEmpty(version))
            return 0;
        if (Version.TryParse(version, out _) || int.TryParse(version, out _))
            return Compare(VersionData.version, version);
        Log.Warning($"[VersionSystem] {limit} is no version: {version}");
        return 0;
    }

    static VersionData Read()
    {
        var version = typeof(VersionSystem).Assembly.GetName().Version ?? new Version(1, 0, 0, 0);
        var revision = version.Revision.ToString(System.Globalization.CultureInfo.InvariantCulture);
        var data = new VersionData(version.ToString(3), revision);
        Log.Info($"[VersionSystem.Load] version: {data.version}, build: {data.build}");
        return data;
    }
}
