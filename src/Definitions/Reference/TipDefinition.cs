/*
 * Copies one row into get-only properties during construction, so reading a tip later doesn't go
 * back to the row.
 */
namespace Kelvarn.Definitions;

/// <summary>Advice for players who lost a battle.</summary>
public sealed class TipDefinition(Row row)
{
    public string Key { get; } = row.Key;
    public string Type { get; } = row.Text("Type");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.Hints);
}
