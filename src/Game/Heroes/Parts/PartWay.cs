namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Store;
using Kelvarn.UI;

/// <summary>The way to a place where a part can be found, with the words and the icon of its button.</summary>
/// <param name="Go">Nothing when no way is known.</param>
readonly record struct PartWay(Action? Go, string Label, string Icon)
{
    public static PartWay To(PartLocationComponent location) => location.LocationType switch
    {
        PartLocationComponent.LocationStore =>
            new(() => StoreWays.Open(StoreMainDefinition.Pack), "HEROES_COLLECTION_GO_TO_STORE_ACTION_LABEL", "store"),
        PartLocationComponent.LocationCampaign => new(
            () => Destinations.Missions(new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, location.Location)),
            "HEROES_COLLECTION_GO_TO_CAMPAIGN_ACTION_LABEL",
            "missions"),
        PartLocationComponent.LocationPVE => new(Destinations.Map, "HEROES_COLLECTION_GO_TO_MAP_ACTION_LABEL", "map"),
        _ => new(null, "HERO_COLLECTION_FIND_PROMP_LABEL", "search"),
    };
}
