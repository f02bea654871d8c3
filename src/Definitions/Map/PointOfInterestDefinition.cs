/*
 * Turns each row of the point_of_interest table into an immutable description of one kind of map
 * marker: its texts, and when it can be seen and used. The table builds a definition from the row
 * first and passes it to Add, which decides by the definition's own Enabled flag whether it is
 * kept.
 */
namespace Kelvarn.Definitions;

/// <summary>A kind of thing that the overview marks.</summary>
public sealed class PointOfInterestDefinition(Row row)
{
    /// <summary>
    /// Neither the definition nor the table checks a row's key against these names, so a row with
    /// another key loads just the same.
    /// </summary>
    public const string BasePlayerType = "base_player";
    public const string CampaignGenericType = "campaign_generic";
    public const string CampaignSpawnedType = "campaign_spawned";
    public const string CampaignSecretType = "campaign_secret";
    public const string ResourceTileType = "resource_tile";
    public const string BaseGuildType = "base_guild";
    public const string PvpBasesType = "pvp_bases";
    public const string WarFactoryType = "war_factory";
    public const string SpecialEventType = "special_event";
    public const string CapitalType = "capital";
    public const string ResourceConvoyType = "resource_convoy";
    public const string ScoutType = "scout";
    public const string BattleConvoyType = "battle_convoy";
    public const string WarDepotType = "war_depot";

    public string Key { get; } = row.Key;
    public bool Enabled { get; } = row.Flag("Enabled");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string DescriptionLocalizationKey { get; } = row.Text("Description_Localization_Key");

    // The overview knows two levels of detail: the whole land, and near by.
    public bool VisibleDetailLevel0 { get; } = row.Flag("Visible_Detail_Level_0");
    public bool VisibleDetailLevel1 { get; } = row.Flag("Visible_Detail_Level_1");
    /// <summary>
    /// Separate columns from the visible ones, so a kind can be shown at a level without being
    /// interactable there.
    /// </summary>
    public bool InteractableDetailLevel0 { get; } = row.Flag("Interactable_Detail_Level_0");
    public bool InteractableDetailLevel1 { get; } = row.Flag("Interactable_Detail_Level_1");

    /// <summary>
    /// One flag for both levels of detail.
    /// </summary>
    public bool VisibleUnderFog { get; } = row.Flag("Visible_Under_Fog");
}

/// <summary>Those kinds that are switched on.</summary>
public sealed class PointOfInterestTable()
    : Table<PointOfInterestDefinition>("point_of_interest", "GetPointOfInterestDefinition", row => new(row))
{
    protected override void Add(string key, PointOfInterestDefinition kind)
    {
        // A scout row with Enabled off is still read in full, but never reaches the base table.
        if (kind.Enabled)
            base.Add(key, kind);
    }
}
