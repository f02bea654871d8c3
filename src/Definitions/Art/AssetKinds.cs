/*
 * Ties each kind of art to its folder and to the names of the assets in a thing's place, so that a
 * key from a table becomes a path through AssetKind.PathOf. ArtReferences, BattleArt and the
 * definitions pick their kinds from these properties. All and Named find them by reflection
 * instead of a list kept by hand: Kinds turns a property's value into one kind, or into three for
 * VehicleEffects. ModelsOf and PicturesOf choose a kind by a word from the tables, and fall back
 * to Tanks and HeroProfiles for words they don't know.
 */
namespace Kelvarn.Definitions;

using System.Reflection;

/// <summary>Every kind of picture, model and sound that the game asks for.</summary>
public static class AssetKinds
{
    /// <summary>
    /// Names of assets within a thing's place, shared by many kinds. Their order in a kind matters,
    /// because AssetKind.Name gives the first: HeroProfiles shows "image_0", Objectives "icon_0".
    /// </summary>
    const string Image = "image_0";
    const string OtherImage = "image_1";
    const string ThirdImage = "image_2";
    const string Icon = "icon_0";
    const string Effect = "FX_Prefab_0";
    const string OtherEffect = "FX_Prefab_1";
    const string Building = "Building_Prefab_0";
    const string World = "World_Prefab_0";

    // Sounds
    public static AssetKind Music { get; } = new("Audio/BGM", "AudioData_Prefab_0");
    public static AssetKind Sounds { get; } = new("Audio/SFX", "AudioData_Prefab_0");
    /// <summary>
    /// The folder ends in "_", so a key "X" lies at "Audio/SFX/Battle_Ability_X". Sounds.Holds
    /// accepts that path too, since it begins with "Audio/SFX/"; to tell the two apart, ask this
    /// kind first.
    /// </summary>
    public static AssetKind AbilitySounds { get; } = new("Audio/SFX/Battle_Ability_", "AudioData_Prefab_0");
    public static AssetKind Mixers { get; } = new("Audio/Mixers", "Mixer_0");

    // The base
    public static AssetKind HomeBuildings { get; } = new("Models/Buildings_LOD1", Building);
    /// <summary>
    /// Without names there is no first one, so Name throws here; use PathOf, which gives
    /// "FX/Selection/Plot/X" for a key "X". The same goes for the other kinds that have only a
    /// folder.
    /// </summary>
    public static AssetKind BuildablePlots { get; } = new("FX/Selection/Plot");
    public static AssetKind CompletedUpgrades { get; } = new("FX/Selection/Upgrade");
    public static AssetKind Scaffoldings { get; } = new("Models/Scaffolding", Building);
    /// <summary>
    /// Shares "Models/Environments" with BattleTerrains. Only the beginnings "LOD1_" and "Battle_"
    /// keep their paths apart in Holds.
    /// </summary>
    public static AssetKind HomeTerrains { get; } = new("Models/Environments/LOD1_", World);
    public static AssetKind AmbientCharacters { get; } = new("Models/AmbientCharacters", "AmbientCharacters_Prefab_0");
    public static AssetKind Aircraft { get; } = new("Models/Aircrafts", "Aircraft_Prefab_0");
    public static AssetKind Convoys { get; } = new("Models/Trucks", "Truck_Prefab_0");
    public static AssetKind ResourceCollections { get; } = new("FX/ResourceCollection", Effect, OtherEffect);
    public static AssetKind RedLights { get; } = new("FX/RedLight", Effect);
    public static AssetKind Shields { get; } = new("FX/Shield", Effect);

    // The world map
    public static AssetKind MapBuildings { get; } = new("Models/Buildings_LOD2", Building);
    /// <summary>
    /// Has the folder of MapBuildings, so PathOf and Holds answer alike for both. Only the names
    /// differ: a plot has one model for each landscape, and Name gives the grasslands.
    /// </summary>
    public static AssetKind MapPlots { get; } = new(
        "Models/Buildings_LOD2", "Grasslands_Prefab_0", "Desert_Prefab_0", "Arctic_Prefab_0");
    public static AssetKind DestroyedMapBuildings { get; } = new("Models/Buildings_LOD2_Destroyed", Building);
    /// <summary>
    /// The five plain pictures come first and their overlays follow in the same order, so an
    /// overlay stands five places after its picture: Names[2] is "image_2" and Names[7]
    /// "image_2_Overlay".
    /// </summary>
    public static AssetKind MapBackgrounds { get; } = new(
        "Sprites/LOD3_DetailLevels",
        Image, OtherImage, "image_2", "image_3", "image_4",
        "image_0_Overlay", "image_1_Overlay", "image_2_Overlay", "image_3_Overlay", "image_4_Overlay");

    // The battle
    public static AssetKind BattleBuildings { get; } = new("Models/Buildings_Battle", Building);
    /// <summary>
    /// ArtReferences lists this beside BattleBuildings for one field, so a building keeps its key
    /// when it falls. On the map the ruin has a field of its own, such as "Destroyed_Asset_Name".
    /// </summary>
    public static AssetKind DestroyedBattleBuildings { get; } = new("Models/Buildings_Battle_Destroyed", Building);
    public static AssetKind BattleTerrains { get; } = new("Models/Environments/Battle_", World);
    public static AssetKind BattleIntros { get; } = new("Models/Battle_Ambient/Battle_", "BattleSceneSystem_Transform");
    /// <summary>
    /// Models for troops whose way to move ModelsOf doesn't know, and for heroes, whose "Vehicle"
    /// field also names a picture in HeroVehicles.
    /// </summary>
    public static AssetKind Tanks { get; } = new("Models/Tanks", "Tank_Prefab_0");
    public static AssetKind Artillery { get; } = new("Models/Artillery", "Artillery_Prefab_0");
    public static AssetKind Drones { get; } = new("Models/VTOL", "VTOL_Prefab_0");
    public static AssetKind Units { get; } = new("Units", "Unit_Prefab_0", "Unit_Prefab_1");

    /// <summary>What a troop is on the field, where each way to move has its own models. On screens all stand as units.</summary>
    /// <param name="vehicleType">As the table of troops names it.</param>
    public static AssetKind ModelsOf(string vehicleType) => vehicleType switch
    {
        "Biped" => Units,
        "Flying" => Drones,
        "Vehicle" => Artillery,
        _ => Tanks,
    };

    /// <summary>The rings around what bombs will hit, the outer and the inner one: an attacker's, then a defender's.</summary>
    public static AssetKind SpecialAttacks { get; } = new(
        "SpecialAttacks", "AirStrike_Ring_1", "AirStrike_Ring_2", "Defender_AirStrike_Ring_1", "Defender_AirStrike_Ring_2");

    public static AssetKind SpecialAbilities { get; } = new("FX/SpecialAbilities", Effect);
    /// <summary>
    /// Holds the mines of BattleArt, whose keys are constants there.
    /// </summary>
    public static AssetKind SpecialEntities { get; } = new("FX/SpecialEntities", Effect);
    public static AssetKind BattleTaps { get; } = new("FX/BattleTap", Effect);
    /// <summary>
    /// Counts as three kinds in All, one for each sort of vehicle, each with both effects.
    /// </summary>
    public static VehicleEffects Hits { get; } = new("Hits", Effect, OtherEffect);
    public static VehicleEffects Explosions { get; } = new("Explosions", Effect);
    public static VehicleEffects MuzzleFlashes { get; } = new("MuzzleFlashes", Effect);
    /// <summary>
    /// A hero's "Missile_Prefab" is one key for two things: the projectile here and its burst in
    /// Explosions, both among those of tanks.
    /// </summary>
    public static VehicleEffects Projectiles { get; } = new("Projectiles", Effect);

    // People and vehicles in pictures
    public static AssetKind HeroProfiles { get; } = new("Sprites/Heroes_Profile", Image, OtherImage);
    public static AssetKind BeatenHeroes { get; } = new("Sprites/Heroes_Beaten", Image);
    public static AssetKind HeroVehicles { get; } = new("Sprites/Heroes_Vehicles", Image, OtherImage, ThirdImage);
    public static AssetKind HeroThumbnails { get; } = new("Sprites/Heroes_Thumbnails", Image);
    /// <summary>
    /// Parts of heroes and pieces of equipment both take their icons from here, so their keys share
    /// one folder.
    /// </summary>
    public static AssetKind HeroParts { get; } = new("Sprites/Parts_Icons", Image);
    public static AssetKind DogTagFrames { get; } = new("Sprites/DogTag_Frames", Image);
    public static AssetKind DogTagBackgrounds { get; } = new("Sprites/DogTag_Backgrounds", Image);
    public static AssetKind TroopThumbnails { get; } = new("Sprites/Troops_Thumbnails", Image);
    public static AssetKind TroopVehicles { get; } = new("Sprites/Troops_Vehicles", Image);

    /// <summary>One machine, or one soldier without his comrades.</summary>
    public static AssetKind SingleTroops { get; } = new("Sprites/Troops_Single", Image);

    // What the program always has at hand
    public static AssetKind Fallbacks { get; } = new("DefaultAssets");
    public static AssetKind AreaTiles { get; } = new("AreaTiles");

    // Other pictures and icons
    public static AssetKind Icons { get; } = new("Icons");
    public static AssetKind InterfaceEffects { get; } = new("FX/UI", Effect, OtherEffect);
    public static AssetKind BuildingIcons { get; } = new("Sprites/Buildings", Icon);
    public static AssetKind InventoryItems { get; } = new("Sprites/Inventory_Items_Icons", Icon);
    public static AssetKind Crates { get; } = new("Sprites/Crate_Icons", Icon);
    /// <summary>
    /// A reward bundle's "crate_prefab" is a key for this model as well as for the icon in Crates.
    /// </summary>
    public static AssetKind OpeningCrates { get; } = new("Crates", "Crate_Prefab_0");

    /// <summary>From near, wide for a card, and as a view of the land.</summary>
    public static AssetKind Objectives { get; } = new("Sprites/Objectives", Icon, Image, OtherImage);

    /// <summary>What players do, by the name under which it is counted.</summary>
    public static AssetKind Deeds { get; } = new("Sprites/Objectives/deed_", Icon, Image);

    /// <summary>
    /// Serves the tables "tips" and "hints" alike.
    /// </summary>
    public static AssetKind Hints { get; } = new("Sprites/Hints", Image);
    public static AssetKind Research { get; } = new("Sprites/Research", Image);
    public static AssetKind Notifications { get; } = new("Sprites/Notifications", Image);
    public static AssetKind Ranks { get; } = new("Sprites/GuildRank", Icon);
    public static AssetKind Factions { get; } = new("Sprites/Factions", Image, OtherImage);
    public static AssetKind FactionDogTags { get; } = new("Sprites/Faction_Dogtag", Image);
    public static AssetKind FactionBuildings { get; } = new("Sprites/Faction_Buildings", Image);
    public static AssetKind Strengths { get; } = new("Sprites/RPS_Icons", Image, OtherImage, ThirdImage);
    /// <summary>
    /// Shows both campaign targets and war depots, by their thumbnail fields.
    /// </summary>
    public static AssetKind EnemyCamps { get; } = new("Sprites/PVE", Image, OtherImage);
    public static AssetKind Campaigns { get; } = new("Sprites/Campaign_Icons", Icon);
    public static AssetKind PointsOfInterest { get; } = new("Sprites/PointOfInterest_Icons", Icon);
    public static AssetKind BattleButtons { get; } = new("Sprites/Battle_Buttons", Icon);
    public static AssetKind TutorialPictures { get; } = new("Sprites/Contextual_Tutorial", Image);
    /// <summary>
    /// The keys are the ids of departments and of their sub-departments, so an id used on both
    /// levels leads to the same pictures.
    /// </summary>
    public static AssetKind Store { get; } = new("Sprites/Store", Image, OtherImage);
    public static AssetKind SaleBanners { get; } = new("Sprites/Sale_Banner_Icons", Icon);
    public static AssetKind Headers { get; } = new("Sprites/Headers", Image);
    public static AssetKind HeaderIcons { get; } = new("Sprites/HeaderIcons", Image);
    public static AssetKind MessageBanners { get; } = new("Sprites/SystemMessageBanners", Image);
    /// <summary>
    /// A header template's background is looked for under this kind and under Headers, with the
    /// same key.
    /// </summary>
    public static AssetKind MissionBanners { get; } = new("Sprites/MissionMenuBanners", Image);
    public static AssetKind Announcements { get; } = new("Sprites/AnnouncementBackgrounds", Image);
    public static AssetKind EventButtons { get; } = new("Sprites/Event_Hud_Buttons", Icon);
    public static AssetKind Events { get; } = new("Sprites/Event_Icons", Icon);
    public static AssetKind EventMilestones { get; } = new("Sprites/Event_Milestone", Icon);

    // It stands behind those that it lists.
    public static IReadOnlyList<AssetKind> All { get; } =
    [
        .. typeof(AssetKinds).GetProperties().SelectMany(Kinds),
    ];

    /// <summary>The kind that a property of this class holds, or several where each sort of vehicle has its own.</summary>
    public static AssetKind[] Named(string property) => typeof(AssetKinds).GetProperty(property) is { } kind ? Kinds(kind) : [];

    /// <summary>What a picture among words shows.</summary>
    /// <param name="type">As the tables of texts name it.</param>
    public static AssetKind PicturesOf(string type) => type switch
    {
        InformationImage.BuildingType => BuildingIcons,
        InformationImage.InventoryItemType => InventoryItems,
        InformationImage.VehicleType => HeroVehicles,
        InformationImage.BannerType => MessageBanners,
        _ => HeroProfiles,
    };

    /// <summary>
    /// Tanks gives one kind, Hits three, and a value of another type none. While All is being
    /// filled its own value is still null, so it ends in the last case and doesn't list itself. A
    /// kind set below All would drop out the same way, without an error.
    /// </summary>
    static AssetKind[] Kinds(PropertyInfo property) => property.GetValue(null) switch
    {
        AssetKind single => [single],
        VehicleEffects effects => effects.All,
        _ => [],
    };
}

/// <summary>Effects that tanks, aircraft and artillery have each in a folder of their own.</summary>
public sealed class VehicleEffects(string name, params string[] names)
{
    /// <summary>
    /// The folder doesn't end in "_", so a "/" comes before the key: in Hits a key "X" lies at
    /// "FX/Tanks_Hits/X". The three kinds share one list of names.
    /// </summary>
    readonly AssetKind tanks = new($"FX/Tanks_{name}", names);
    readonly AssetKind aircraft = new($"FX/VTOL_{name}", names);
    /// <summary>
    /// Also what For gives for unknown words, where ModelsOf gives Tanks: For("Biped") leads here,
    /// ModelsOf("Biped") to Units.
    /// </summary>
    readonly AssetKind artillery = new($"FX/Artillery_{name}", names);

    /// <summary>
    /// Makes a new array at each call, but around the same three kinds.
    /// </summary>
    public AssetKind[] All => [tanks, aircraft, artillery];

    /// <param name="vehicleType">"Tank" or "Flying"; everything else is artillery.</param>
    public AssetKind For(string vehicleType) => vehicleType switch
    {
        "Tank" => tanks,
        "Flying" => aircraft,
        _ => artillery,
    };
}
