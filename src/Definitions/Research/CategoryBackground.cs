namespace Kelvarn.Definitions;

/// <summary>The art of one kind of bonus on the screens: by faction, by what the bonus changes, or "default".</summary>
public sealed class CategoryBackground(Row row)
{
    public const string defaultBackground = "default";

    readonly Dictionary<string, string> gradients = Read(row.Find("background_gradient"), AssetKinds.Research);
    readonly Dictionary<string, string> assets = Read(row.Find("background_asset"), AssetKinds.Research);
    readonly Dictionary<string, string> tints = Read(row.Find("tint_color"));

    public string? GetBackgroundGradient(string key) => gradients.GetValueOrDefault(key);

    public string? GetBackgroundAsset(string key) => assets.GetValueOrDefault(key);

    /// <summary>A colour in HTML notation.</summary>
    public string? GetTintColor(string key) => tints.GetValueOrDefault(key);

    static Dictionary<string, string> Read(Row row, params AssetKind[] kinds) => row.EntriesOrNone
        .Where(entry => entry.Value.Type == TypeCode.String)
        .ToDictionary(entry => entry.Key, entry => row.Art(entry.Key, kinds));
}
