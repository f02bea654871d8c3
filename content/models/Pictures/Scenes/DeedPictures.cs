/*
 * Lists the pictures for deeds and for buildings as pairs of a name and a delegate that makes the
 * bytes. Every deed in All is one CloseUp, which Assets offers in two formats, and Works builds a
 * wide CloseUp around each building name it is given. Reading the lists looks up the recipes but
 * draws nothing; models are built and rendered when a delegate is called. The keys become part of
 * the picture names, so renaming one renames both of its pictures.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Prop;

/// <summary>All that missions, objectives and events ask for, by the name under which it is counted.</summary>
static class DeedPictures
{
    /// <summary>
    /// These have to stay above works: static fields are set from top to bottom, and works copies
    /// their values.
    /// </summary>
    static readonly Colour
        green = Colour.Hex("5E8A45"), blue = Colour.Hex("3F73A8"), red = Colour.Hex("9A4A3C"), sand = Colour.Hex("9A7A44"), violet = Colour.Hex("6C5596"),
        steel = Colour.Hex("5C7078"), ice = Colour.Hex("6F97B4");

    /// <summary>
    /// Works picks from these by a building's position in the list, modulo the length: the building
    /// at index 7 gets 7 % 5 = 2, steel. Putting a building in the middle of the list therefore
    /// changes the ground of those after it, and so does reordering these colours.
    /// </summary>
    static readonly Colour[] works = [sand, blue, steel, green, violet];

    /// <summary>
    /// Both delegates are bound to the same CloseUp, so the two formats share things, ground and
    /// angles and differ in size alone: 620 by 420, and 608 by 276. An arrangement has to look
    /// right in both, and the wide one leaves much less height.
    /// </summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets => All.SelectMany(deed => new (string, Func<byte[]>)[]
    {
        ($"Pictures/deed_{deed.Key}", deed.Picture.Draw), ($"Pictures/deed_{deed.Key}_wide", deed.Picture.DrawWide),
    });

    /// <summary>Those that are built or raised, each on its own ground.</summary>
    /// <param name="buildings">Their models.</param>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Works(IEnumerable<string> buildings) => buildings.Index().Select(building => (
        $"Pictures/{building.Item}_wide",
        (Func<byte[]>)new CloseUp(works[building.Index % works.Length], 18, 18,
        [
            Of($"{building.Item}_8") with { Room = 12 }, Of("worker", -3.2f, -7.6f, 1.4f, 160), Of("worker", 1.2f, -8, 1.4f, 205),
            Of("crates", 6.4f, -5.5f, 1.1f),
            Of("scaffolding", 9, 1.5f, 0.55f),
        ]).DrawWide));

    /// <summary>
    /// The key goes into the name exactly as written, capitals and hyphens included.
    /// </summary>
    static IEnumerable<(string Key, CloseUp Picture)> All
    {
        // Every read makes the CloseUps anew. Their models are still built once, because
        // Scene.Place keeps them by their Make delegate, and delegates of the same static method
        // are equal.
        get
        {
            // Two keys share this one, so their pictures look the same, though each is drawn by
            // itself. The height of 1.4 is the desk's top, legs of 1.24 and a board of 0.16; it
            // fits while the desk keeps size 1, and has to change with Desk.
            var study = new CloseUp(violet, 12, 22, [new(Desk, 0, 0), Of("study_shells", -0.9f, 0.1f, 0.8f, 12) with { Y = 1.4f },
                Of("study_microscope", 0.75f, 0.1f, 0.8f, -20) with { Y = 1.4f }]);
            // The numbers after the ground are Turned and Raised. CloseUp renders the things at
            // Near times the picture's size and centres the result, so with the usual 1.2 a
            // picture of 620 by 420 shows the middle of one of 744 by 504, and what stands too far
            // out is cut off. The gold bars use 0.95 and come out smaller, at 589 by 399.
            return
            [
                ("resources_collected", new(sand, 16, 24,
                [
                    Of("oil_barrels", -1.3f, 0.5f, 1.3f), Of("steel_girders", 1, 1.1f, 1.2f, 20), Of("silver_bars", 0.4f, -1.1f, 1.2f, -16),
                ])),
                ("trucks_unloaded", new(green, 12, 16, [Of("truck_open", 0, 0.6f, 1, 128), Of("worker", -2.2f, -2.4f, 1.2f, 170),
                    Of("worker", 2.9f, -1.8f, 1.2f, 210), Of("crates", 0.6f, -2.6f, 0.7f)])),
                ("buildings_upgraded", new(steel, 18, 18, [Of("command_center_12"), Of("scaffolding", 7.6f, 1.5f, 0.62f),
                    Of("worker", 2.2f, -6.2f, 1.5f, 150), Of("crates", 6.4f, -6, 1.2f)])),
                ("researches", study),
                ("researches_started", study),
                ("helps_given", new(green, 20, 20, [new(AlliancePictures.WallSite, 0, 0), Of("worker", 1.35f, -1.7f, 1.75f, 196),
                    Of("worker", -1.35f, -1.7f, 1.75f, 164)])),
                ("troops_trained", new(blue, 0, 12, [Ours("soldier", -1, 0.7f, 1, 170), Ours("soldier_rocket", 0, 0, 1, 178),
                    Ours("soldier", 1, 0.7f, 1, 190)])),
                ("heroes_repaired", new(sand, 10, 16, [Ours("tank", 0.4f, 0.8f, 1, 140), Of("worker_grinder", -2.3f, -1.6f, 1.25f, 120),
                    Of("crates", 3, -1.6f, 0.7f)])),
                ("battles", new(Colour.Hex("8A6A2E"), 10, 12, [Theirs("tank", 0, 0, 1, 222), new(Blaze.Blast, 0.1f, 0.1f, 1.2f) { Y = 1.2f }])),
                ("pve_generic_win", new(green, 14, 34, [Hostile("map_camp_duneraiders")])),
                ("pve_campaign_win", new(red, 18, 20, [Hostile("gate_12", 0, 1.5f), Hostile("turret_cannon_8", -4.4f, -0.5f, 0.9f, 190),
                    Hostile("flag", 3.9f, 0, 1.4f), new(Blaze.Blast, 0.4f, -1.2f, 1.1f)])),
                ("pvp_generic_win", new(red, 20, 26, [Hostile("map_base_12"), new(Blaze.Flames, -1.2f, -2.2f, 0.9f), new(Blaze.Flames, 1.8f, -1.6f, 0.7f)])),
                ("regions_scouted", new(blue, 24, 12, [Ours("bomber", 0, 0, 1, 128) with { Y = 3.5f }, Of("cloud", -4.5f, 3, 1.4f) with { Y = 1 },
                    Of("cloud", 4.6f, -2, 1.2f) with { Y = 0.4f }])),
                ("gold_spent", new(Colour.Hex("7A5A26"), 18, 24, [Of("gold_bars")]) { Near = 0.95f }),
                ("camps_DuneRaiders", new(green, 14, 34, [Hostile("map_camp_duneraiders")])),
                ("camps_IronOrder", new(steel, 14, 34, [Hostile("map_camp_ironorder")])),
                ("camps_ArdentLegion", new(ice, 14, 34, [Hostile("map_camp_ardentlegion")])),
                ("won_with_Hero-Anvil", new(blue, 14, 16, [Of("ride_anvil", 0, 0, 1, 140)])),
                ("won_with_Tactician", new(violet, 14, 16, [Ours("rocket_launcher", 0, 0, 1, 140)])),
                ("depot_goods", new(ice, 18, 24, [Of("titanium_bars", -0.75f, 0.4f), Of("cobalt_bars", 0.75f, 0.5f), Of("chromium_bars", 0.1f, -0.8f)])),
                ("war_depot_win", new(red, 16, 18, [Hostile("turret_rocket_12", 0, 0, 1, 200), new(Blaze.Blast, 0.6f, -1.4f, 1.1f),
                    Hostile("sandbags", -3.2f, -1, 0.9f)])),
                ("depot_squads", new(blue, 14, 18, [Ours("tank", -1.8f, -1, 1, 140), Ours("tank", 2.6f, 2.2f, 1, 140)])),
            ];
        }
    }

    /// <summary>Of the Armory.</summary>
    static Sketch Desk() => new(new Part("desk").Add(
        Shapes.Box(4.2f, 0.16f, 2, Wood.Light(0.15f), 0.03f).At(0, 1.24f, 0),
        Shapes.Box(0.2f, 1.24f, 0.2f, Wood.Dark(0.2f), 0.02f).At(1.9f, 0, 0.8f).Both(),
        Shapes.Box(0.2f, 1.24f, 0.2f, Wood.Dark(0.2f), 0.02f).At(1.9f, 0, -0.8f).Both()));
}
