namespace Kelvarn.Definitions;

using static AssetKinds;

/// <summary>Which fields of the tables name a picture, a model or a sound, and what it has to be there as.</summary>
public static class ArtReferences
{
    /// <summary>
    /// Fields within others are parted by "/"; "*" stands for every one. A field of the table itself begins with "/", and a table of
    /// another package than "tuning" with the package's name.
    /// </summary>
    public static IReadOnlyList<(string Table, string Field, AssetKind[] Kinds)> All { get; } =
    [
        ("building_levels", "Asset_Name", [HomeBuildings]),
        ("building_levels", "Asset_Name_Thumbnail", [BuildingIcons]),
        ("building_levels", "Scaffolding_Asset_Name", [Scaffoldings]),
        ("plot_types", "BuildablePlotFX", [BuildablePlots]),
        ("plot_types", "CompleteUpgradeFX", [CompletedUpgrades]),
        ("battle_buildings", "Levels/*/Asset_Name", [BattleBuildings, DestroyedBattleBuildings]),
        ("buildings", "Upgrade_Start_SFX", [Sounds]),
        ("buildings", "Upgrade_Complete_SFX", [Sounds]),
        ("buildings", "Resource_Collection_SFX", [Sounds]),
        ("inventoryItems", "Asset_Name", [InventoryItems]),
        ("rewardBundles", "crate_prefab", [Crates, OpeningCrates]),
        ("objectives", "Asset_Name", [Objectives]),
        ("campaigns", "Icon", [Campaigns]),
        ("headerTemplates", "background_image", [MissionBanners, Headers]),
        ("headerTemplates", "showcased_icon", [HeaderIcons]),
        ("announcements_templates", "background_image", [Announcements]),
        ("events", "hud_button_asset", [EventButtons]),
        ("store_main", "/departments/id", [Store]),
        ("store_main", "/departments/sub_departments/id", [Store]),
        ("tips", "Asset_Name", [Hints]),
        ("tutorial_popups", "pages/header_image", [TutorialPictures]),
        ("hints", "Asset", [Hints]),
        ("notifications_1", "Asset", [Notifications]),
        ("research", "icon_asset", [Research]),
        ("research", "background_asset", [Research]),
        ("research_bonus", "Icon_Asset", [Research]),
        ("research_asset", "background_asset/*", [Research]),
        ("research_asset", "background_gradient/*", [Research]),
        ("factions", "Icon", [Factions]),
        ("factions", "Dog_Tag_Icon", [FactionDogTags]),
        ("flash_sales", "sale_icon", [SaleBanners]),
        ("rps_types", "Image", [Strengths]),
        ("heroes", "Thumbnail", [HeroProfiles, HeroThumbnails]),
        ("heroes", "Vehicle", [HeroVehicles, Tanks]),
        ("heroes", "Fire_Audio_Asset", [Sounds]),
        ("heroes", "Hit_Audio_Asset", [Sounds]),
        ("heroes", "Death_Audio_Asset", [Sounds]),
        ("heroes", "Muzzle_Prefab", [MuzzleFlashes.For("Tank")]),
        ("heroes", "Missile_Prefab", [Projectiles.For("Tank"), Explosions.For("Tank")]),
        ("specialAbilities", "asset_name", [SpecialAbilities]),
        ("specialAbilities", "used_ability_asset_name", [SpecialAbilities]),
        ("specialAbilities", "hit_asset_name", [SpecialAbilities]),
        ("specialAbilities", "audio_name", [AbilitySounds]),
        ("specialAbilities", "used_ability_audio_name", [AbilitySounds]),
        ("specialAbilities", "hit_audio_asset_name", [AbilitySounds]),
        ("heroes_parts", "Asset_Name", [HeroParts]),
        ("commanders", "Portrait", [HeroProfiles]),
        ("equipment", "Asset_Name", [HeroParts]),
        ("troops", "Troop_Asset", [TroopThumbnails, TroopVehicles, Units]),
        ("troops", "Fire_Audio_Asset", [Sounds]),
        ("troops", "Fire_Loop_Audio_Asset", [Sounds]),
        ("troops", "Hit_Audio_Asset", [Sounds]),
        ("troops", "Death_Audio_Asset", [Sounds]),
        ("convoys", "/asset_name", [Convoys]),
        ("pve_generic", "Asset_Name", [MapBuildings]),
        ("pve_generic", "Destroyed_Asset_Name", [DestroyedMapBuildings]),
        ("pve_campaigns", "Asset_Name", [MapBuildings]),
        ("pve_campaigns", "Destroyed_Asset_Name", [DestroyedMapBuildings]),
        ("pve_campaigns", "Thumbnail_Sprite", [EnemyCamps]),
        ("resourceTile", "Asset_Name", [MapBuildings]),
        ("resourceTile", "Destroyed_Asset_Name", [DestroyedMapBuildings]),
        ("monuments", "Asset_Name", [MapBuildings]),
        ("war_depots", "Tile_Normal_Asset", [MapBuildings]),
        ("war_depots", "Tile_Depleted_Asset", [DestroyedMapBuildings]),
        ("war_depots", "Thumbnail_Asset", [EnemyCamps]),
        ("guild/guild", "/roles/meta/asset_name", [Ranks]),
        ("units", "Asset_Name", [Units]),
        ("units", "Thumbnail_Sprite", [TroopThumbnails]),
    ];

    /// <summary>What a troop is on the field, where each way to move has its own models. On screens all stand as units.</summary>
    /// <param name="vehicleType">As the table of troops names it.</param>
    public static AssetKind ModelOf(string vehicleType) => vehicleType switch
    {
        "Biped" => Units,
        "Flying" => Drones,
        "Vehicle" => Artillery,
        _ => Tanks,
    };
}
