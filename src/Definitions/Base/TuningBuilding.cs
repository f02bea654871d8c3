/*
 * Turns one row of the buildings table into a read-only object, which Lod1Definitions.Load files
 * under Name and under Faction. The Is properties compare Name with fixed, case-sensitive strings,
 * so a row whose key changes loses its flag without any error.
 */
namespace Kelvarn.Definitions;

/// <summary>A building of the home base.</summary>
public sealed class TuningBuilding(Row row)
{
    /// <summary>
    /// Also the front of each level's key: level 3 of Garage is looked up as Garage_3.
    /// </summary>
    public string Name { get; } = row.Key;
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string DescriptionLocalizationKey { get; } = row.Text("Description_Localization_Key");
    public string Category { get; } = row.Text("Category");
    public string Faction { get; } = row.Link("Faction", "factions");
    public string UpgradeStartSFX { get; } = row.Art("Upgrade_Start_SFX", AssetKinds.Sounds);
    public string UpgradeCompleteSFX { get; } = row.Art("Upgrade_Complete_SFX", AssetKinds.Sounds);
    public string ResourceCollectionSFX { get; } = row.Art("Resource_Collection_SFX", AssetKinds.Sounds);

    public bool IsArmory => Name == "Armory";
    public bool IsBarracks => Name == "Barracks";
    public bool IsExcavationCommand => Name == "ExcavationCommand";
    public bool IsStrategicCommand => Name == "StrategicCommand";
    public bool IsGuildEmbassy => Name == "GuildsEmbassy";
    /// <summary>
    /// Goes by the name alone and ignores Faction, so another faction's building counts only once
    /// its name is added here.
    /// </summary>
    public bool IsFactionBuilding => Name is "NewMilitiaComplex" or "DuneRaiderJunkyard" or "ArdentLegionHall";
    /// <summary>
    /// Lod1Definitions looks up the command centre's level by the same string, so the two have to
    /// change together.
    /// </summary>
    public bool IsCommandCenter => Name == "CommandCenter";
    public bool IsGarage => Name == "Garage";
    public bool IsGate => Name == "Gate";
    public bool IsOilDepot => Name == "OilDepot";
    public bool IsOilRefinery => Name == "OilRefinery";
    public bool IsSilverMine => Name == "SilverMine";
    public bool IsSilverVault => Name == "SilverVault";
    public bool IsSteelMill => Name == "SteelMill";
    public bool IsSteelYard => Name == "SteelYard";
    public bool IsTroopQuarters => Name == "TroopQuarters";
    public bool IsWorkshop => Name == "Workshop";
}
