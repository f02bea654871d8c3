/*
 * Turns one entry of a hero part's Locations into a type and a linked key; HeroPartDefinition
 * calls Read only for entries that are maps.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Definitions;

/// <summary>A place where a hero part can be found.</summary>
public sealed record PartLocationComponent(string LocationType, string Location)
{
    public const string LocationPVE = "PVE";
    public const string LocationCampaign = "Campaign";
    public const string LocationStore = "Store";

    public static PartLocationComponent Read(Row row) => new(row.Text("Location_Type"), row.Link("Location", "pve_campaigns", "pve_generic", "store_packs"));
}
