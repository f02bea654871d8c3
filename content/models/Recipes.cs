/*
 * Keeps one table for each kind of model, from a name to a function that builds its sketch, and
 * joins them in All, adding names for levels, ruins and wrecks. Find is the way in for one name:
 * it looks in All and reads from the tables how the model is to be treated. The order of the
 * fields matters, as static fields are filled from top to bottom and All reads the tables while it
 * is filled. A name that turns up twice among the joined entries makes ToDictionary throw, and
 * then the class cannot be used at all.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;

/// <summary>Everything that can be made, by name. What grows has a look for each of its levels, "oil_refinery_7".</summary>
static class Recipes
{
    /// <summary>What walks, drives or flies.</summary>
    static readonly Dictionary<string, Func<Sketch>> moving = new()
    {
        ["tank"] = Tank.Medium,
        ["tank_light"] = Tank.Light,
        ["tank_heavy"] = Tank.Heavy,
        ["howitzer"] = Artillery.Howitzer,
        ["field_gun"] = Artillery.FieldGun,
        ["rocket_launcher"] = Trucks.RocketLauncher,
        ["truck"] = Trucks.Cargo,
        ["truck_open"] = Trucks.Open,
        ["truck_tanker"] = Trucks.Tanker,
        ["jeep"] = Trucks.Jeep,
        ["carrier"] = Trucks.Carrier,
        ["boat"] = Boats.Patrol,
        ["helicopter"] = Aircraft.Helicopter,
        ["drone"] = Aircraft.Drone,
        ["bomber"] = Aircraft.Bomber,

        ["soldier"] = () => Soldier.Build(new(Olive) { Weapon = Soldier.Rifle, Pack = Soldier.Satchel }),
        ["soldier_gunner"] = () => Soldier.Build(new(Olive.Dark(0.1f)) { Weapon = Soldier.MachineGun, Pack = Soldier.Satchel }),
        ["soldier_sniper"] = () => Soldier.Build(new(Leaf) { Weapon = Soldier.Sniper, Headgear = Leaf.Dark(0.2f) }),
        ["soldier_rocket"] = () => Soldier.Build(new(Sand.Dark(0.1f)) { Weapon = Soldier.Launcher, Pack = Soldier.Satchel }),
        ["soldier_medic"] = () => Soldier.Build(new(Olive) { Weapon = Soldier.Rifle, Pack = Soldier.MedicPack, Headgear = Concrete }),
        ["soldier_radio"] = () => Soldier.Build(new(Olive) { Weapon = Soldier.Rifle, Pack = Soldier.Radio }),
        ["worker"] = () => Soldier.Build(new(Rust) { IsArmoured = false, Headgear = Signal }),
        ["worker_grinder"] = Grinder.Build,
        ["officer"] = () => Soldier.Build(new(Roof) { IsArmoured = false, Headgear = Roof.Dark(0.3f) }),
        ["recruit"] = Recruit.Build,
        ["pilot"] = () => Soldier.Build(new(Olive.Light(0.1f)) { IsArmoured = false, Headgear = Concrete.Light(0.5f) }),
    };

    /// <summary>
    /// The number in a name only tells looks apart and is not what the function gets: "pine_2"
    /// calls Trees.Pine(5) and "tree_3" calls Trees.Leafy(6). These models get no wreck, ruin or
    /// levels in All, and Find leaves all four of its marks false for them. A name written twice in
    /// this table would quietly keep the later entry, since each is set by index, whereas a name
    /// that another joined table also has makes All throw. Functions that need arguments are
    /// wrapped, so that these are passed anew at each build.
    /// </summary>
    static readonly Dictionary<string, Func<Sketch>> standing = new()
    {
        ["tree_1"] = () => Trees.Leafy(1),
        ["tree_2"] = () => Trees.Leafy(2),
        ["tree_3"] = () => Trees.Leafy(6),
        ["pine_1"] = () => Trees.Pine(1),
        ["pine_2"] = () => Trees.Pine(5),
        ["palm"] = Trees.Palm,
        ["cactus"] = Trees.Cactus,
        ["bush_1"] = () => Trees.Bush(1),
        ["bush_2"] = () => Trees.Bush(7),
        ["pine_snow_1"] = () => Trees.Pine(2, snow: true),
        ["pine_snow_2"] = () => Trees.Pine(6, snow: true),
        ["tree_bare"] = Trees.Bare,
        ["rock_1"] = () => Trees.Rock(1, DarkConcrete),
        ["rock_2"] = () => Trees.Rock(4, DarkConcrete),
        ["rock_sand"] = () => Trees.Rock(3, Sand),
        ["rock_snow"] = () => Trees.Rock(5, Concrete.Light(0.6f)),
        ["mountain"] = () => Trees.Mountain(1, DarkConcrete, snow: false),
        ["mountain_sand"] = () => Trees.Mountain(2, Sand.Light(0.05f), snow: false),
        ["mountain_snow"] = () => Trees.Mountain(3, DarkConcrete, snow: true),
        ["stump"] = Trees.Stump,

        ["ground_sand"] = () => Ground.Earth(Sand),
        ["ground_grass"] = () => Ground.Earth(Grass),
        ["ground_snow"] = () => Ground.Earth(Concrete.Light(0.7f)),
        ["water"] = Ground.Water,
        ["road"] = Ground.Road,
        ["road_crossing"] = Ground.Crossing,
        ["road_end"] = Ground.RoadEnd,
        ["plot_small"] = () => Ground.Plot(8),
        ["plot"] = () => Ground.Plot(12),
        ["crater"] = Ground.Crater,

        ["crates"] = Props.Crates,
        ["barrels"] = Props.Barrels,
        ["containers"] = Props.Containers,
        ["lamp"] = Props.Lamp,
        ["sandbags"] = Props.Sandbags,
        ["flag"] = Props.Flag,
        ["barrier"] = Props.Barrier,
        ["hedgehog"] = Props.Hedgehog,
        ["tent"] = Props.Tent,
        ["water_tower"] = Props.WaterTower,
        ["scaffolding"] = Scaffolding.Build,
        ["rubble"] = Props.Rubble,
        ["mine"] = Defences.Mine,
        ["shell"] = Ordnance.Shell,
        ["missile"] = Ordnance.Missile,
        ["supply_drop"] = Ordnance.SupplyDrop,
        ["supply_platform"] = Ordnance.SupplyPlatform,
        ["hero_stage"] = HeroStage.Build,
        ["depot_field"] = DepotField.Build,
        ["depot_sign"] = DepotField.Sign,
        ["depot_place_taken"] = DepotField.Taken,
        ["depot_place_free"] = DepotField.Free,
        ["depot_place_chosen"] = DepotField.ChosenPlace,
        ["depot_lane_chosen"] = DepotField.ChosenLane,
        ["squad_field"] = SquadField.Build,
    };

    /// <summary>Where the computer's armies live. Each leaves a ruin of its own.</summary>
    static readonly Dictionary<string, Func<Sketch>> camps = new()
    {
        ["map_camp_duneraiders"] = Camps.Raiders,
        ["map_camp_ironorder"] = Camps.Order,
        ["map_camp_ardentlegion"] = Camps.Legion,
        ["map_camp_newmilitia"] = Camps.Militia,
        ["map_fortress_duneraiders"] = Camps.RaiderFortress,
        ["map_fortress_ironorder"] = Camps.OrderFortress,
    };

    /// <summary>What stands and drives on the world map.</summary>
    static readonly Dictionary<string, Func<Sketch>> mapped = new()
    {
        ["map_ground_grasslands"] = Plots.Grassland,
        ["map_ground_desert"] = Plots.Desert,
        ["map_ground_arctic"] = Plots.Arctic,
        ["map_oil_field"] = Fields.OilField,
        ["map_steel_field"] = Fields.SteelField,
        ["map_silver_field"] = Fields.SilverField,
        ["map_field_empty"] = Fields.Empty,
        ["map_depot_supply"] = () => Depots.Build(Signal),
        ["map_depot_titanium"] = () => Depots.Build(Colour.Hex("8E9DB0")),
        ["map_depot_chromium"] = () => Depots.Build(Colour.Hex("D8E2E8")),
        ["map_depot_cobalt"] = () => Depots.Build(Colour.Hex("5B6BE0")),
        ["map_depot_uranium"] = () => Depots.Build(Colour.Hex("6FB83A")),
        ["map_depot_hydrogen"] = () => Depots.Build(Colour.Hex("4FC3D9")),
        ["map_depot_empty"] = Depots.Empty,
        ["map_monument_oldmill"] = Landmarks.OldMill,
        ["map_monument_needle"] = Landmarks.Needle,
        ["map_monument_strandedship"] = Landmarks.StrandedShip,
        ["map_monument_greatmine"] = Landmarks.GreatMine,
        ["map_monument_radiomast"] = Landmarks.RadioMast,
        ["map_monument_observatory"] = Landmarks.Observatory,
        ["map_war_factory"] = HeldPlaces.WarFactory,
        ["map_lookout"] = HeldPlaces.Lookout,
        ["map_tank"] = MapVehicles.Tank,
        ["map_truck_empty"] = () => MapVehicles.Truck("empty"),
        ["map_truck_oil"] = () => MapVehicles.Truck("oil"),
        ["map_truck_steel"] = () => MapVehicles.Truck("steel"),
        ["map_truck_silver"] = () => MapVehicles.Truck("silver"),
        ["map_truck_scrap"] = () => MapVehicles.Truck("scrap"),
    };

    /// <summary>What players hold, for pictures of it.</summary>
    static readonly Dictionary<string, Func<Sketch>> held = new(Watch.All)
    {
        ["oil_tank"] = Piles.OilTank,
        ["steel_coils"] = Piles.SteelCoils,
        ["silver_wagon"] = Piles.SilverWagon,
        ["oil_barrels"] = Piles.OilBarrels,
        ["oil_pallet"] = Piles.OilPallet,
        ["steel_girders"] = Piles.SteelGirders,
        ["steel_stack"] = Piles.SteelStack,
        ["silver_bars"] = Piles.SilverBars,
        ["silver_hoard"] = Piles.SilverHoard,
        ["gold_bars"] = Piles.GoldBars,
        ["star_shield"] = Emblem.Shield,
        ["crown"] = Emblem.Crown,
        ["vip_tokens"] = Honours.Tokens,
        ["vip_tokens_many"] = Honours.ManyTokens,
        ["vip_day"] = Honours.Day,
        ["vip_week"] = Honours.Week,
        ["medal"] = Honours.Medal,
        ["dog_tags"] = DogTag.Three,
        ["ally_coins"] = Honours.AllyCoins,
        ["scrap"] = Piles.Scrap,
        ["name_sheet"] = Piles.NameSheet,
        ["manual"] = Piles.Manual,
        ["manuals"] = Piles.Manuals,
        ["part_barrel"] = MachineParts.Barrel,
        ["part_plating"] = MachineParts.Plating,
        ["part_engine"] = MachineParts.Engine,
        ["part_sight"] = MachineParts.Sight,
        ["part_loader"] = MachineParts.Loader,
        ["part_charge"] = MachineParts.Charge,
        ["crate_supply"] = Crate.Supply,
        ["crate_fine"] = Crate.Fine,
        ["crate_hall"] = CrateHall.Build,
        ["titanium_bars"] = () => Piles.Bars(Colour.Hex("8E9DB0")),
        ["chromium_bars"] = () => Piles.Bars(Colour.Hex("C4CDD2")),
        ["cobalt_bars"] = () => Piles.Bars(Colour.Hex("2F57B4")),
        ["uranium_bars"] = () => Piles.Bars(Colour.Hex("5E9A2C")),
        ["hydrogen_cells"] = Piles.Cells,
    };

    /// <summary>What stands for a research: it lies on the armory's bench, large and alone.</summary>
    static readonly Dictionary<string, Func<Sketch>> studied = new()
    {
        ["study_rifles"] = Arms.Rifles,
        ["study_vest"] = Arms.Vest,
        ["study_shells"] = Arms.Shells,
        ["study_plates"] = Arms.ArmourPlates,
        ["study_range"] = Arms.Range,
        ["study_machine_gun"] = Arms.MachineGun,
        ["study_drill"] = Arms.Drill,
        ["study_engine"] = Arms.Engine,
        ["study_academy"] = Arms.Academy,
        ["study_bricks"] = Crafts.Bricks,
        ["study_drill_head"] = Crafts.DrillHead,
        ["study_ladle"] = Crafts.Ladle,
        ["study_vein"] = Crafts.Vein,
        ["study_savings"] = Crafts.Savings,
        ["study_microscope"] = Crafts.Microscope,
        ["study_notes"] = Crafts.Notes,
        ["study_stop_watch"] = Crafts.StopWatch,
        ["study_road"] = Crafts.PavedRoad,
        ["study_truck"] = Crafts.Truck,
        ["study_scout"] = Crafts.Scout,
        ["study_lessons"] = Crafts.Lessons,
        ["study_jeep"] = Crafts.Jeep,
        ["study_gate"] = Crafts.Gate,
        ["study_loading"] = Outfits.Loading,
        ["study_drivers"] = Outfits.Drivers,
        ["study_track"] = Outfits.Track,
        ["study_core"] = Outfits.Core,
        ["study_anvil"] = Outfits.Anvil,
        ["study_toolbox"] = Outfits.Toolbox,
        ["study_whistle"] = Outfits.Whistle,
        ["study_used_gear"] = Outfits.UsedGear,
        ["study_rounds"] = Outfits.Rounds,
    };

    /// <summary>What is in the air, or was until now: its pictures are larger, and it throws no shadow.</summary>
    static readonly Dictionary<string, Func<Sketch>> flown = new()
    {
        ["chute_blue"] = Parachutes.Blue,
        ["chute_gold"] = Parachutes.Gold,
        ["chute_landed"] = Parachutes.Landed,
        ["pallet"] = Parachutes.Unloaded,
        ["cloud"] = Parachutes.Cloud,
    };

    /// <summary>
    /// Each function takes a level and has to cope with 1 to 30. All takes no bare name from here:
    /// "oil_refinery" becomes "oil_refinery_1" to "oil_refinery_30", built through one Growth that
    /// wraps the function, and "oil_refinery_ruin". The ruin is made from level 12 and calls the
    /// function directly, so nothing that Growth does shows in it. One line here is thus enough to
    /// give a new building all of its 31 entries.
    /// </summary>
    static readonly Dictionary<string, Func<int, Sketch>> growing = new()
    {
        ["command_center"] = CommandCenter.Build,
        ["operations_center"] = Camp.OperationsCenter,
        ["embassy"] = Outposts.Embassy,
        ["oil_refinery"] = OilRefinery.Build,
        ["steel_mill"] = SteelMill.Build,
        ["silver_mine"] = SilverMine.Build,
        ["power_plant"] = Works.PowerPlant,
        ["warehouse"] = Works.Warehouse,
        ["oil_depot"] = Stores.OilDepot,
        ["steel_yard"] = Stores.SteelYard,
        ["barracks"] = Camp.Barracks,
        ["quarters"] = Camp.Quarters,
        ["agency"] = Outposts.Agency,
        ["hospital"] = Camp.Hospital,
        ["war_factory"] = Works.WarFactory,
        ["repair_bay"] = Works.RepairBay,
        ["research_lab"] = Works.ResearchLab,
        ["radar"] = Outposts.Radar,
        ["helipad"] = Outposts.Helipad,
        ["watch_tower"] = Outposts.WatchTower,
        ["militia_complex"] = Strongholds.MilitiaComplex,
        ["junkyard"] = Strongholds.Junkyard,
        ["legion_hall"] = Strongholds.LegionHall,
        ["excavation"] = Strongholds.Excavation,
        ["vault"] = Strongholds.Vault,
    };

    /// <summary>What holds out in a battle changes with its levels, but has no yard.</summary>
    static readonly Dictionary<string, Func<int, Sketch>> defences = new()
    {
        ["wall"] = Defences.Wall,
        ["wall_corner"] = Defences.Corner,
        ["gate"] = Defences.Gate,
        ["turret_gun"] = Defences.MachineGun,
        ["turret_cannon"] = Defences.Cannon,
        ["turret_rocket"] = Defences.Rockets,
        ["bunker"] = Defences.Bunker,
    };

    /// <summary>What only one hero or one kind of troops has.</summary>
    static readonly Dictionary<string, Func<Sketch>> own = HeroRides.All.Concat(TroopModels.All).ToDictionary();

    /// <summary>
    /// Beginnings of names, not whole names: "soldier" also covers "soldier_medic", and "worker"
    /// covers "worker_grinder". They are tested first, so these models need not be built to answer
    /// IsOnFoot. Only a name in own that fits none of them has its sketch built and searched for a
    /// "torso", which happens while All is filled. Another walker in moving therefore needs its
    /// beginning here, or it gets a "_wreck" entry. In return, a vehicle named "pilot_car" would go
    /// without a wreck. Must stay above All, which needs it as it is filled.
    /// </summary>
    static readonly string[] onFoot = ["soldier", "worker", "officer", "recruit", "pilot"];

    /// <summary>Soldiers and workers, who leave no wreck.</summary>
    public static bool IsOnFoot(string name, Func<Sketch> recipe) =>
        onFoot.Any(name.StartsWith) || own.ContainsKey(name) && recipe().Body.Children.Any(part => part.Name == "torso");

    /// <summary>With what is left of buildings, "oil_refinery_ruin", and of vehicles, "tank_wreck".</summary>
    public static IReadOnlyDictionary<string, Func<Sketch>> All { get; } = moving
        .Concat(own)
        .Concat(standing)
        .Concat(mapped)
        .Concat(camps)
        .Concat(camps.Select(each => Entry($"{each.Key}_ruin", () => Ruins.Building(each.Value()))))
        .Concat(Tiles.All)
        .Concat(Levels("map_base", Settlements.Base))
        .Concat(held)
        .Concat(Gunfire.All)
        .Concat(studied)
        .Concat(flown)
        .Concat(growing.SelectMany(each => Levels(each.Key, new Growth(each.Value).Build)))
        .Concat(defences.SelectMany(each => Levels(each.Key, each.Value)))
        .Concat(growing.Concat(defences).Select(each => Entry($"{each.Key}_ruin", () => Ruins.Building(each.Value(12)))))
        .Concat(moving.Concat(own).Where(each => !IsOnFoot(each.Key, each.Value))
            .Select(each => Entry($"{each.Key}_wreck", () => Ruins.Vehicle(each.Value()))))
        .ToDictionary();

    /// <summary>
    /// Takes a full name from All, with its case as written there, and throws for any other, so
    /// "barracks" fails where "barracks_7" is found. The sketch is not built here. "_wreck" is cut
    /// off before the lookup in moving, so "tank_wreck" counts as moving just as "tank" does, while
    /// models from own do not. What is studied also counts as held: "study_vest" has both marks.
    /// Flies depends on flown alone, so "cloud" has it, while "helicopter" and "bomber" only have
    /// Moves.
    /// </summary>
    public static Recipe Find(string name) => All.TryGetValue(name, out var build)
        ? new Recipe(
            name, build, moving.ContainsKey(name.Replace("_wreck", "")), held.ContainsKey(name) || studied.ContainsKey(name),
            studied.ContainsKey(name), flown.ContainsKey(name))
        : throw new KeyNotFoundException($"there is no recipe for the model \"{name}\"");

    /// <summary>
    /// Range takes a start and a count, so there is no "wall_0" and no "wall_31". Each function
    /// keeps the level of its own name: "map_base_14" calls recipe(14), and does so at each build,
    /// not while All is filled. Buildings, defences and the bases on the map all get their levels
    /// here. Such names are also written out in WorkScenes, "map_base_14" being the highest there,
    /// so a count below 14 would drop names in use.
    /// </summary>
    static IEnumerable<KeyValuePair<string, Func<Sketch>>> Levels(string name, Func<int, Sketch> recipe) =>
        Enumerable.Range(1, 30).Select(level => Entry($"{name}_{level}", () => recipe(level)));

    /// <summary>
    /// Gives the added names the same type of pair that the tables hold, so that Concat can join
    /// them, and makes a Func&lt;Sketch&gt; of the lambda handed in. The function is only stored:
    /// "tank_wreck" keeps one that builds the tank first, each time it is called, and then hands it
    /// to Ruins.Vehicle. A ruin or wreck thus follows any change to the model it is made from.
    /// </summary>
    static KeyValuePair<string, Func<Sketch>> Entry(string name, Func<Sketch> build) => new(name, build);
}
