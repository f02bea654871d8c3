/*
 * Holds a faction's key, text key, icons and colour, all read from its table row once, when it is
 * built.
 */
namespace Kelvarn.Definitions;

public sealed class FactionDefinition(Row row)
{
    public string FactionKey { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string Icon { get; } = row.Art("Icon", AssetKinds.Factions);
    public string DogtagIcon { get; } = row.Art("Dog_Tag_Icon", AssetKinds.FactionDogTags);
    public string Color { get; } = row.Text("Color");
}
