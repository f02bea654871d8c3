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

    /// <summary>The oldest version that may play; empty when all may.</summary>
    public static string GetMinClientVersion() => FindLimit(GameConfigKey.min_client_version);

    /// <summary>The newest one; empty when all may.</summary>
    public static string GetMaxClientVersion() => FindLimit(GameConfigKey.max_client_version);

    public bool CheckForUpgrade() => CheckForUpgrade(VersionData.version, GetMinClientVersion());

    public bool CheckForDowngrade() => CheckForDowngrade(VersionData.version, GetMaxClientVersion());

    public static bool CheckForUpgrade(string client, string min) => min.Length > 0 && Compare(client, min) < 0;

    public static bool CheckForDowngrade(string client, string max) => max.Length > 0 && Compare(client, max) > 0;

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

    /// <summary>One that is missing or can't be read limits nobody.</summary>
    static string FindLimit(GameConfigKey limit)
    {
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        if (!config.Has(limit))
        {
            Log.Warning($"[VersionSystem] {limit} is not set");
            return "";
        }
        var version = config.Get<string>(limit) ?? "";
        if (version.Length == 0 || Version.TryParse(version, out _) || int.TryParse(version, out _))
            return version;
        Log.Warning($"[VersionSystem] {limit} is no version: {version}");
        return "";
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
