/*
 * Gives the name and the maker of each picture of work and fighting: one for each building handed
 * in, then ten fixed ones whose names begin with "deed_". Assets puts the props of a picture
 * together, plants last, and hands them to Show, which frames them all alike. The props and scenes
 * are built as soon as Assets is called, but a picture is drawn only when its Make is called. A
 * building's name is used twice, so "barracks" asks for the model "barracks_10" and gives the
 * picture "Pictures/barracks_land".
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;

/// <summary>What the player is to do next, as a wide view of those who are at it.</summary>
static class WorkScenes
{
    /// <summary>
    /// One backdrop shared by all the scenes, so a plant moved here moves in each picture. All six
    /// have a Z from 5 to 21 while the eye in Show stands at Z -34. They are thus beyond the middle
    /// and leave the front free for the workers and vehicles, many of them at a Z of -5 to -9.
    /// </summary>
    static readonly Prop[] trees =
    [
        Of("pine_1", -15, 13, 1.7f), Of("tree_1", 15, 8, 1.5f), Of("pine_2", -11, 18, 1.7f), Of("tree_2", 21, 15, 1.6f), Of("bush_1", -19, 5, 1.4f),
        Of("pine_1", 9, 21, 1.8f),
    ];

    /// <param name="buildings">What can be built or raised.</param>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets(IEnumerable<string> buildings) =>
    [
        .. buildings.Select(building => Show(building,
        [
            Of($"{building}_10") with { Room = 13 }, Of("scaffolding", 9.5f, 2, 0.72f), Of("truck_open", -11, -6, 1.25f, 118),
            Of("worker", 2.2f, -8.4f, 1.6f, 150),
            Of("worker", 4.4f, -8.8f, 1.6f, 205), Of("crates", 8.6f, -7.5f, 1.3f, 20), .. trees,
        ])),
        Show("deed_buildings_upgraded",
        [
            Of("barracks_9", -6, 5, 0.9f), Of("scaffolding", 5.5f, 3, 0.74f), Of("worker", -1, -8.5f, 1.6f, 150), Of("worker", 1.4f, -9, 1.6f, 205),
            Of("truck_open", 11, -6, 1.25f, 240),
            Of("crates", -7, -8, 1.4f), .. trees,
        ]),
        Show("deed_resources_collected",
        [
            Of("oil_refinery_12", -2, 4) with { Room = 15 }, Ours("truck_tanker", 7.5f, -6, 1.35f, 118), Of("worker", 2.5f, -8.5f, 1.6f, 150),
            Of("oil_barrels", -5, -8, 1.7f), Of("worker", -8, -7, 1.6f, 200), .. trees,
        ]),
        Show("deed_trucks_unloaded",
        [
            Of("warehouse_12", -4, 6) with { Room = 15 }, Of("truck_open", 6.5f, -6, 1.45f, 118), Of("worker", 1.5f, -8, 1.6f, 150),
            Of("steel_girders", -3.5f, -8, 1.7f, 20), Of("worker", -7, -7, 1.6f, 200), .. trees,
        ]),
        Show("deed_troops_trained",
        [
            Of("barracks_12", -1, 12) with { Room = 13 }, Ours("officer", -9.5f, -6, 1.9f, 130),
            .. Enumerable.Range(0, 8).Select(i => Ours(i % 4 == 3 ? "soldier_rocket" : "soldier", -5 + i % 4 * 3.6f, -6.5f + i / 4 * 4, 1.75f, 190)),
            Of("flag", -13, 1, 2.2f), .. trees,
        ]),
        Show("deed_pve_generic_win",
        [
            Hostile("map_camp_duneraiders", 1, 4, 1.9f), Ours("tank", -10.5f, -6, 1.2f, 40), Ours("soldier", -5.8f, -8.5f, 1.6f, 30),
            Ours("soldier_gunner", -13.5f, -9, 1.6f, 40), .. trees,
        ]),
        Show("deed_pve_campaign_win",
        [
            Hostile("gate_12", 1, 6, 1.5f), Hostile("wall_12", -8, 6, 1.5f), Hostile("wall_12", 10, 6, 1.5f),
            Hostile("turret_cannon_8", 8, -1, 1.2f, 170), Hostile("flag", -5, 3, 2),
            Ours("tank", -9.5f, -6.5f, 1.2f, 40), new(Blaze.Blast, 2, 1, 1.7f), .. trees,
        ]),
        Show("deed_pvp_generic_win",
        [
            Hostile("map_base_14", 1, 6, 1.7f), new(Blaze.Smoke, 6, 5, 1.2f), new(Blaze.Flames, 4, -1, 1.3f), Ours("tank", -10.5f, -6, 1.2f, 40),
            Ours("tank_light", -4, -8.5f, 1.2f, 30), .. trees,
        ]),
        Show("deed_researches",
        [
            Of("research_lab_12", 0, 5) with { Room = 14 }, Of("study_shells", -7, -7.5f, 2.6f, 20), Of("officer", -1.5f, -8, 1.7f, 160),
            Of("worker", 1.3f, -8.4f, 1.7f, 210), Of("study_engine", 7, -7, 2.4f, -20), .. trees,
        ]),
        Show("deed_regions_scouted",
        [
            Ours("bomber", 0, 0, 1.4f, 118) with { Y = 8.5f }, Of("map_lookout", -9, 6, 1.6f), Of("map_oil_field", 9, 6, 1.2f),
            Of("cloud", 13, 20, 2) with { Y = 9 }, Of("cloud", -14, 24, 2) with { Y = 11 }, .. trees,
        ]),
        Show("deed_heroes_repaired",
        [
            Of("repair_bay_12", 0, 8) with { Room = 14 }, Ours("tank_heavy", -4, -5.5f, 1.25f, 130), Of("worker_grinder", 3, -8, 1.7f, 110),
            Of("worker", 7, -7.5f, 1.6f, 160), Of("barrels", 11, -5, 1.3f), .. trees,
        ]),
    ];

    /// <summary>
    /// Every scene has the same eye, so places in the lists above can be compared: a lower Z is
    /// nearer to the viewer, as with the worker at Z -8.5 before the refinery at Z 4. The eye is
    /// 5.5 higher than its target and about 36 away, and so looks down by some 9 degrees. Moving it
    /// or changing Zoom shifts all the pictures at once. Draw is handed over bound to its scene and
    /// is not run here.
    /// </summary>
    static (string, Func<byte[]>) Show(string name, IReadOnlyList<Prop> things) => ($"Pictures/{name}_land", new Scene(things)
    {
        Width = 920, Height = 390, Eye = new(-11, 9.5f, -34), Target = new(0, 4, 0), Zoom = 5.4f,
        Ground = Colour.Mix(Grass, Ally, 0.35f),
    }.Draw);
}
