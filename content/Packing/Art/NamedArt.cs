namespace Kelvarn.Content.Art;

using Kelvarn.Definitions;

/// <summary>A thing that a row of a table names.</summary>
/// <param name="Row">Where it is named: "inventoryItems, oil, Asset_Name".</param>
readonly record struct NamedArt(AssetKind Kind, string Key, string Row);
