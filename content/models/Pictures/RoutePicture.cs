namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using SkiaSharp;
using static Palette;
using static Prop;

/// <summary>
/// The land of a campaign from above: a road from the player's fields over a river to the stronghold of whoever is behind it all, in
/// a valley that grows narrow and dark.
/// </summary>
static class RoutePicture
{
    const int Height = 1250;
    const float Zoom = 2.85f;

    static readonly Vector3 eye = new(0, 97, -28), forward = Vector3.Normalize(new Vector3(0, 0, 39) - eye);

    /// <summary>What stands beside the road, from its beginning to its end, and how large.</summary>
    static readonly (Vector2 Place, float Size, float Turned)[] sites =
    [
        (new(-16, 22.5f), 0.5f, -14), (new(9.6f, 20.5f), 0.62f, 10), (new(17.3f, 32), 0.5f, 12), (new(8.6f, 39.6f), 0.48f, -8), (new(-16.5f, 36), 0.5f, -16),
        (new(-13, 55), 1.15f, 30), (new(13.5f, 53), 0.5f, 14), (new(21, 66), 0.5f, 16), (new(-4.2f, 67.5f), 0.52f, -12),
    ];

    static readonly string[] own = ["barracks_6", "watch_tower_8", "silver_mine_9", "warehouse_8", "oil_refinery_9"];

    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        Show(1, new(
            new(Colour.Mix(Grass, Ally, 0.35f), DarkConcrete, ["tree_1", "tree_2", "tree_3", "bush_1", "pine_1"]),
            new(Colour.Hex("56703C"), Colour.Hex("5C5648"), ["pine_1", "pine_2", "tree_1", "pine_1"]),
            new(Colour.Hex("5A4232"), Colour.Hex("43352C"), ["tree_bare", "rock_1", "stump", "tree_bare"])),
            ["tent", "watch_tower_5", "junkyard_8", "tent"], Camp()),
        Show(2, new(
            new(Colour.Mix(Grass, Ally, 0.35f), DarkConcrete, ["tree_1", "bush_2", "tree_2", "pine_1", "tree_3"]),
            new(Colour.Hex("C4A768"), Colour.Hex("8F7B58"), ["tree_3", "rock_sand", "bush_2", "cactus"]),
            new(Colour.Hex("4E443E"), Colour.Hex("3A3634"), ["tree_bare", "rock_1", "stump", "tree_bare"])),
            ["turret_cannon_12", "radar_12", "junkyard_12", "war_factory_14"], Fortress("command_center_26")),
        Show(3, new(
            new(Colour.Hex("A08F5C"), Colour.Hex("736C58"), ["tree_3", "bush_1", "tree_3", "bush_2", "pine_1"]),
            new(Colour.Hex("BFC8C4"), Colour.Hex("8C98A0"), ["pine_snow_1", "pine_snow_2", "rock_snow", "tree_bare"]),
            new(Colour.Hex("C9D6E2"), Colour.Hex("5E7084"), ["pine_snow_2", "rock_snow", "pine_snow_1", "rock_snow"])),
            ["turret_rocket_12", "watch_tower_12", "quarters_12", "barracks_14"], Fortress("legion_hall_20")),
    ];

    static (string, Func<byte[]>) Show(int campaign, Valley.Land land, string[] enemies, Prop[] stronghold)
    {
        Prop[] places =
        [
            .. sites.Index().Select(site => Settle(site.Item, site.Index < own.Length ? own[site.Index] : enemies[site.Index - own.Length],
                site.Index < own.Length ? Own : Enemy)),
            .. sites.Index().Select(site => Of("flag", site.Item.Place.X - (site.Index is 1 or 5 ? 2.2f : 3.1f), site.Item.Place.Y - 2.6f, 1.45f)
                with { Side = site.Index < own.Length ? Own : Enemy }),
            .. stronghold,
        ];
        var growth = land.Growth.ToDictionary(name => name, name => Recipes.All[name]);
        return ($"Pictures/campaign_{campaign}_route", () => Draw(land, growth, places));
    }

    static Prop Settle((Vector2 Place, float Size, float Turned) site, string model, Colour side) =>
        Of(model, site.Place.X, site.Place.Y, site.Size, site.Turned) with { Side = side };

    /// <summary>Walls across the valley, with towers and flags, before the house of the master.</summary>
    static Prop[] Fortress(string house) =>
    [
        Hostile(house, 0, 90, 0.8f),
        .. new[] { -1, 1 }.SelectMany(side => (Prop[])
        [
            .. Enumerable.Range(0, 5).Select(i => Hostile("wall_20", side * (3.9f + i * 3.5f), 84.2f, 0.9f)),
            Hostile("flag", side * 4.6f, 84.2f, 2.1f), Hostile("flag", side * 10.4f, 84.2f, 2.1f),
            Hostile("turret_rocket_16", side * 7.2f, 81.6f, 1.15f, 180), Hostile("turret_cannon_16", side * 12.6f, 82.2f, 1.2f, 180),
            Hostile("power_plant_20", side * 11.2f, 89.5f, 0.55f),
            new(Blaze.Flames, side * 3.6f, 81.4f, 0.7f), new(Blaze.Flames, side * 9.6f, 82, 0.7f),
        ]),
        new(Blaze.Smoke, -11, 93, 1.5f), new(Blaze.Smoke, 12, 94, 1.5f), new(Blaze.Smoke, 21, 67, 1.1f),
    ];

    static Prop[] Camp() =>
    [
        Hostile("map_camp_duneraiders", 0, 89, 1.9f), Hostile("map_camp_duneraiders", -12, 87, 1.2f, 30), Hostile("map_camp_duneraiders", 12, 87, 1.2f, -30),
        .. new[] { -1, 1 }.SelectMany(side => (Prop[])
        [
            Hostile("flag", side * 5.6f, 81.5f, 2.1f), Hostile("watch_tower_5", side * 8.4f, 80.8f, 0.8f),
            Hostile("wall_3", side * 5, 80.6f, 0.9f), Hostile("wall_3", side * 12.5f, 80.6f, 0.9f), new(Blaze.Flames, side * 3, 80.4f, 0.7f),
        ]),
        new(Blaze.Smoke, -6, 93, 1.5f), new(Blaze.Smoke, 12, 91, 1.3f), new(Blaze.Smoke, 21, 67, 1.1f),
    ];

    static byte[] Draw(Valley.Land land, Dictionary<string, Func<Sketch>> growth, Prop[] places)
    {
        var valley = new Valley(land, [.. CampaignRoute.Stops.Select(OnGround)], [.. sites.Select(site => site.Place)]);
        var things = valley.Solids.Select(solid => new Placed(
                ModelFile.Read("valley", ModelWriter.Write(new Sketch(new Part("body").Add(solid)))), Matrix4x4.Identity, Own))
            .Concat(Scene.Place([.. places, .. valley.Grow(growth)]));
        using var picture = SKImage.FromEncodedData(
            new ModelPicture(things).Draw((int)(Height * CampaignRoute.Proportion), Height, eye, forward, Zoom));
        return Scene.Paint(picture.Width, Height, canvas =>
        {
            canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
            // The end of the valley lies in smoke.
            using var gloom = SKShader.CreateLinearGradient(new(0, 0), new(0, Height * 0.3f), [new(0xB0200E0A), new(0x00200E0A)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = gloom };
            canvas.DrawPaint(paint);
        });
    }

    /// <summary>What lies at a place of the picture, in shares from its upper left.</summary>
    static Vector2 OnGround(Vector2 share)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var above = Vector3.Cross(forward, right);
        var ray = forward + right * ((2 * share.X - 1) * CampaignRoute.Proportion / Zoom) + above * ((1 - 2 * share.Y) / Zoom);
        var place = eye - ray * (eye.Y / ray.Y);
        return new(place.X, place.Z);
    }
}
