namespace Kelvarn.Debug;

using Kelvarn.Base;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// A base on a quiet day, without a player: the opening picture, and what lies behind screens that are tried out.
/// </summary>
/// <param name="land">"Grasslands", "Desert" or "Arctic".</param>
public sealed class WorldScene(string land) : Component
{
    /// <summary>What stands on the plots.</summary>
    static readonly Dictionary<string, string> buildings = new()
    {
        ["CommandCenter_0"] = "command_center_20",
        ["SteelMill_0"] = "steel_mill_14",
        ["SteelMill_1"] = "steel_mill_8",
        ["SilverMine_0"] = "silver_mine_18",
        ["SilverMine_1"] = "silver_mine_9",
        ["OilRefinery_0"] = "oil_refinery_15",
        ["OilRefinery_1"] = "oil_refinery_9",
        ["SteelYard_0"] = "steel_yard_12",
        ["OilDepot_0"] = "oil_depot_18",
        ["SilverVault_0"] = "vault_14",
        ["TroopQuarters_0"] = "quarters_14",
        ["Barracks_0"] = "barracks_9",
        ["Armory_0"] = "research_lab_13",
        ["Garage_0"] = "repair_bay_12",
        ["Gate_0"] = "gate_20",
        ["Workshop_0"] = "war_factory_12",
        ["GuildsEmbassy_0"] = "embassy_12",
        ["Strategic_Command_0"] = "radar_14",
        ["NewMilitiaComplex_0"] = "militia_complex_12",
        ["DuneRaiderJunkyard_0"] = "junkyard_12",
        ["ArdentLegionHall_0"] = "legion_hall_12",
        ["OperationsCenter_0"] = "operations_center_9",
        ["SpecialOpsAgency_0"] = "agency_9",
        ["ExcavationCommand_0"] = "excavation_12",
    };

    // The land itself, then what stands on it.
    int awaited = 1;

    public WorldScene() : this("Grasslands") { }

    /// <summary>Nothing more will appear in it.</summary>
    public bool IsComplete => awaited == 0;

    protected override void Created()
    {
        var camera = new Camera { Name = "camera", FieldOfView = 32, Far = 400 };
        camera.LookFrom(new(48, 66, -20), new(18, 0, 26));
        AddChildren(camera, new ShaderHelper());
    }

    protected override void Started() =>
        Assets.Current.Load<Template>($"Models/Environments/LOD1_{land}/World_Prefab_0", ShowWorld);

    void ShowWorld(Template? template)
    {
        awaited--;
        if (!IsAlive || template is null)
            return;
        var world = template.Make();
        HomeLife.Bring(world);
        foreach (var road in world.Object.FindChild("Roads")!.Children)
            road.Active = road.Name == "road_6";
        foreach (var plot in world.Object.FindChild("Buildings_Plots")!.Children)
        {
            if (!buildings.TryGetValue(plot.Name, out var model))
                continue;
            awaited++;
            Build(plot, model);
            // What waits on an empty plot is gone once somebody has built there.
            world.Object.FindChild($"Buildings_BasePlates/{string.Join("_BasePlate_", plot.Name.Split('_')[..2])}")?.Active = false;
        }
        AddChildren(world);
    }

    void Build(SceneObject plot, string model) => Assets.Current.Load<Template>($"Models/{model}", template =>
    {
        awaited--;
        if (!plot.IsAlive || template?.Make() is not ModelView building)
            return;
        building.Paint = Palette.DarkBlue;
        Smoke.Light(building);
        building.Object.SetParent(plot);
    });
}
