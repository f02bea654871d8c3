/*
 * Copies one commander's row into read-only properties during construction, so an instance doesn't
 * change afterwards. Thumbnail, sprite and portrait come from separate columns but use the same
 * asset kind, HeroProfiles.
 */
namespace Kelvarn.Definitions;

/// <summary>Somebody who can lead the player's troops.</summary>
public sealed class CommanderDefinition(Row row)
{
    public string CommanderKey { get; } = row.Key;
    public int Id { get; } = row.Int("ID");
    public string CommanderThumbnailSprite { get; } = row.Art("Asset_Name", AssetKinds.HeroProfiles);
    public string CommanderSprite { get; } = row.Art("CommanderSprite", AssetKinds.HeroProfiles);
    public string CommanderDisplayName { get; } = row.Text("Display_Name");
    public int Cost { get; } = row.Int("Cost");
    public string CommanderPortraitSprite { get; } = row.Art("Portrait", AssetKinds.HeroProfiles);
}
