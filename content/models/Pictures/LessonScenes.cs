namespace Kelvarn.Content.Models;

using System.Numerics;
using static BannerScene;

/// <summary>What lessons show beside their words: the thing itself, close by.</summary>
static class LessonScenes
{
    static readonly Vector3 eye = new(4, 9, -30), target = new(0, 2.4f, 4);

    static readonly (string Name, Thing[] Things)[] all =
    [
        ("defence",
        [
            new("gate_10", 0, 8, 1.7f), new("wall_10", -12, 8, 1.7f), new("wall_10", 12, 8, 1.7f), new("turret_cannon_8", -8, 1, 1.5f, 200),
            new("turret_gun_8", 8, 1, 1.5f, 160), new("soldier", -3, -3, 1.7f, 170), new("soldier_gunner", 3, -3, 1.7f, 190),
        ]),
        ("tags",
        [
            new("dog_tags", 0, -4, 2.6f), new("tank", -10, 10, 1.8f, 150), new("tank_heavy", 11, 12, 1.7f, 205),
            new("flag", 19, 16, 2), new("tent", -20, 18, 1.7f),
        ]),
        ("trucks",
        [
            new("truck", -6, 0, 1.9f, 120), new("truck_tanker", 8, 6, 1.9f, 120), new("oil_refinery_8", 2, 24, 1.7f), new("worker", 2, -3, 1.8f, 200),
            new("barrels", 12, -1, 1.7f),
        ]),
        ("jobs",
        [
            new("worker", -6, -2, 2.2f, 170), new("worker_grinder", 5, -1, 2.2f, 190), new("scaffolding", 0, 14, 1.8f), new("crates", -12, 5, 1.8f),
            new("containers", 13, 13, 1.4f, 20),
        ]),
        ("parts",
        [
            new("part_engine", 0, -2, 4, 20), new("part_barrel", -9, 1, 4, 30), new("part_plating", 7.5f, 0, 2.6f, -20), new("repair_bay_10", 0, 22, 1.6f),
        ]),
        ("alliance",
        [
            new("embassy_10", 0, 18, 1.6f), new("soldier", -8, -1, 2, 150), new("officer", -3, -2, 2, 190), new("soldier_medic", 3, -2, 2, 170),
            new("pilot", 8, -1, 2, 210), new("flag", -14, 8, 2.2f), new("flag", 14, 8, 2.2f),
        ]),
        ("ranking",
        [
            new("crown", 0, -2, 5), new("gold_bars", -9, 2, 4, 20), new("silver_bars", 9, 2, 4, -20), new("flag", -14, 12, 2.4f), new("flag", 14, 12, 2.4f),
        ]),
        ("land",
        [
            new("map_base_14", -5, 6, 1.6f), new("map_oil_field", 9, 0, 1.2f), new("map_camp_duneraiders", 13, 14, 1.3f, 0, IsEnemy: true),
            new("map_truck_oil", 3, -4, 1.3f, 110),
            new("tree_1", -14, -1, 1.2f), new("pine_1", -16, 10, 1.5f), new("map_lookout", 3, 20, 1.4f),
        ]),
        ("repair",
        [
            new("repair_bay_12", 0, 18, 1.8f), new("tank_wreck", -2, 1, 1.9f, 130), new("worker_grinder", 8, 0, 2, 230), new("soldier_medic", -11, -1, 2, 140),
        ]),
        ("research", [new("research_lab_12", 2, 17, 1.8f), new("study_microscope", -8, -2, 5, 20), new("study_notes", 8, -3, 5, -20)]),
        ("goods",
        [
            new("oil_barrels", -9, -1, 4, 20), new("steel_girders", 0, -2, 4), new("silver_bars", 9, -1, 4, -20), new("warehouse_12", 0, 24, 1.7f),
        ]),
        ("welding",
        [
            new("tank_wreck", -6, 2, 1.8f, 140), new("worker_grinder", 1, -2, 2, 110), new("worker", 8, -1, 2, 200), new("rubble", 13, 7, 1.8f),
            new("scaffolding", 3, 16, 1.7f),
        ]),
        ("help",
        [
            new("scaffolding", 0, 15, 1.9f), new("worker", -7, 0, 2, 100), new("worker", -2, -2, 2, 150),
            new("worker", 4, -2, 2, 210), new("worker", 9, 0, 2, 250),
        ]),
        ("events",
        [
            new("chute_gold", -7, 8, 1.6f), new("crate_fine", 2, -1, 2.2f, 20), new("crate_supply", 10, 2, 2, -15),
            new("flag", 15, 11, 2.2f), new("radar_10", -2, 28, 1.5f),
        ]),
        ("armies",
        [
            new("map_camp_duneraiders", 0, 12, 2.2f, 0, IsEnemy: true), new("jeep", -9, 0, 1.9f, 140, IsEnemy: true), new("soldier_rocket", 2, -3, 2, 170, IsEnemy: true),
            new("soldier_gunner", 8, -2, 2, 200, IsEnemy: true),
        ]),
        ("classes",
        [
            new("tank_heavy", -10, 3, 1.7f, 140), new("rocket_launcher", 10, 4, 1.7f, 220),
            new("soldier_gunner", -1, -3, 2.1f, 180), new("hedgehog", 4, -3.5f, 1.2f, 30),
            new("sandbags", 6, 14, 1.8f),
        ]),
        ("scouts",
        [
            new("bomber", 0, 8, 1.9f, 200), new("pilot", -9, -2, 2, 160), new("barrels", 11, 0, 1.8f), new("radar_10", 14, 20, 1.4f), new("lamp", -14, 8, 1.6f),
        ]),
        ("next",
        [
            new("command_center_10", 2, 16, 1.3f), new("officer", -6, -3, 2.2f, 170), new("jeep", 8, -1, 1.9f, 200), new("flag", -13, 7, 2.2f),
        ]),
    ];

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        all.Select(scene => ($"Pictures/lesson_{scene.Name}", Show(scene.Things, eye, target, 3.9f)));
}
