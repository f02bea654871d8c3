namespace Kelvarn.Content.Models;

using System.Numerics;

/// <summary>
/// Where everything of a home base stands. Its main street runs from the gate in the south, where the player looks from, to the
/// fields of oil, steel and silver; two cross streets lead to the rest.
/// </summary>
static class HomeLayout
{
    /// <summary>The middle of the main street.</summary>
    public const float Street = 3;

    /// <summary>The middles of the cross streets.</summary>
    public static readonly float[] CrossStreets = [4.4f, 40];

    /// <summary>The lines on which the wall stands.</summary>
    public const float West = -37, East = 43, South = -34, North = 94;

    /// <summary>Beside the main street.</summary>
    const float WestSide = -2.3f, EastSide = 8;

    /// <summary>Between the wall and what stands nearest to it.</summary>
    const float WestLane = -32.4f, EastLane = 38.3f, NorthLane = 86.8f;

    const float Outer = -24.4f, Left = -9.25f, Right = 15.18f, Far = 30.2f;

    /// <summary>Every plot by its id; all look south.</summary>
    public static readonly IReadOnlyList<(string Id, Vector3 Place)> Plots =
    [
        ("CommandCenter_0", new(22.6f, 0, 22.2f)),
        ("SteelMill_0", new(Left, 0, 50.6f)),
        ("SteelMill_1", new(Left, 0, 65)),
        ("SilverMine_0", new(Right, 0, 50.6f)),
        ("SilverMine_1", new(Right, 0, 65)),
        ("OilRefinery_0", new(Far, 0, 50.6f)),
        ("OilRefinery_1", new(Far, 0, 65)),
        ("SteelYard_0", new(Outer, 0, 50.6f)),
        ("OilDepot_0", new(Outer, 0, 65)),
        ("Barracks_0", new(Outer, 0, 29.4f)),
        ("TroopQuarters_0", new(Left, 0, 29.4f)),
        ("Garage_0", new(Left, 0, 15)),
        ("Armory_0", new(Outer, 0, 15)),
        ("SilverVault_0", new(Right, 0, -6.2f)),
        ("Workshop_0", new(Left, 0, -6.2f)),
        ("Strategic_Command_0", new(Far, 0, -6.2f)),
        ("GuildsEmbassy_0", new(Outer, 0, -6.2f)),
        ("NewMilitiaComplex_0", new(Left, 0, -21)),
        ("DuneRaiderJunkyard_0", new(Right, 0, -21)),
        ("ArdentLegionHall_0", new(Far, 0, -21)),
        ("ExcavationCommand_0", new(Outer, 0, -21)),
        ("OperationsCenter_0", new(Left, 0, 79.4f)),
        ("SpecialOpsAgency_0", new(Right, 0, 79.4f)),
        ("Gate_0", new(Street, 0, South)),
    ];

    /// <summary>Between the main street and the eastern wall: what belongs to the command center, and that itself.</summary>
    public static readonly (Vector2 From, Vector2 To) Square = (new(9.5f, 8), new(38.5f, 36));

    /// <summary>Where the name of each group of plots for resources is written.</summary>
    public static readonly IReadOnlyList<(string Name, Vector3 Place)> Labels =
    [
        ("SteelMill_UI", new(Left, 0, 43.6f)),
        ("SilverMine_UI", new(Right, 0, 43.6f)),
        ("OilRefinery_UI", new(Far, 0, 43.6f)),
        ("SteelYard_UI", new(Outer, 0, 43.6f)),
        ("OilDepot_UI", new(Outer, 0, 57.9f)),
        ("SilverVault_UI", new(Right, 0, -13.4f)),
    ];

    /// <summary>Where the player's own trucks stand, side by side on the car park.</summary>
    public static readonly IReadOnlyList<(string Name, Vector3 Place)> ParkingBays =
        [.. Enumerable.Range(0, 5).Select(i => ($"bay_{i}", new Vector3(34.2f, 0.06f, 19.6f + i * 3.2f)))];

    /// <summary>Where supplies come down, beside the car park.</summary>
    public static readonly IReadOnlyList<(string Name, Vector3 Place)> Platforms = [("SupplyDrop", new(36.4f, 0.05f, 13.4f))];

    /// <summary>Who drives round and round in the base, and along which points. All keep to the right of their streets.</summary>
    public static readonly IReadOnlyList<(string Model, Vector2[] Points)> Ways =
    [
        ("truck_tanker", [new(36, 41.5f), new(1.5f, 41.5f), new(1.5f, 2.9f), new(36, 2.9f), new(36, 5.9f), new(4.5f, 5.9f),
            new(4.5f, 38.5f), new(36, 38.5f)]),
        ("truck", [new(-30, 38.5f), new(4.5f, 38.5f), new(4.5f, 70), new(1.5f, 70), new(1.5f, 41.5f), new(-30, 41.5f)]),
        ("truck_open", [new(4.5f, -26), new(4.5f, 5.9f), new(-30, 5.9f), new(-30, 2.9f), new(1.5f, 2.9f), new(1.5f, -26)]),
        ("jeep", [new(1.5f, 68), new(1.5f, -24), new(4.5f, -24), new(4.5f, 68)]),
    ];

    /// <summary>Who always stands or works in one place, and how far he is turned from the north.</summary>
    public static readonly IReadOnlyList<(string Model, Vector2 Place, float Turned)> Posts =
    [
        ("soldier", new(7.3f, -38), 200),
        ("soldier_gunner", new(-1.2f, -37.6f), 165),
        // On the course.
        ("recruit", new(-22.6f, 74.8f), 170),
        ("recruit", new(-24.4f, 77.2f), 190),
        ("officer", new(-20.6f, 76.4f), 215),
        // At the helicopter.
        ("pilot", new(26.8f, 75), 60),
        ("worker", new(27.6f, 76.3f), 45),
        // By the fire.
        ("soldier_medic", new(-14.6f, -26.2f), 240),
        ("soldier", new(-16.2f, -25.3f), 130),
        ("worker_grinder", new(8.8f, 33.4f), 150),
        ("worker_grinder", new(20.5f, -31.4f), 205),
        ("worker_grinder", new(28.6f, 37), 180),
        .. Enumerable.Range(0, 6).Select(i => ("recruit", new Vector2(-10 + i % 3 * 1.4f, -29.3f - i / 3 * 2.1f), 0f)),
    ];

    /// <summary>Guards, and the points that they watch in turn: along the wall from the inside, and along the streets.</summary>
    public static readonly IReadOnlyList<(string Model, Vector2[] Points)> Patrols =
    [
        ("soldier", [new(WestLane, -27), new(WestLane, 0), new(WestLane, 27), new(WestLane, 54), new(WestLane, 80)]),
        ("soldier_sniper", [new(EastLane, 84), new(EastLane, 57), new(EastLane, 30), new(EastLane, 3), new(EastLane, -27)]),
        ("soldier_gunner", [new(-30, NorthLane), new(-8, NorthLane), new(14, NorthLane), new(36, NorthLane)]),
        ("soldier", [new(WestSide, 9.5f), new(WestSide, 33.5f)]),
        ("soldier_radio", [new(EastSide, 47), new(EastSide, 76)]),
        ("soldier", [new(10, 8.2f), new(34, 8.2f)]),
    ];

    /// <summary>Who looks after what, and where he goes to see about it.</summary>
    public static readonly IReadOnlyList<(string Model, Vector2[] Points)> Rounds =
    [
        // Between the trucks on the car park.
        ("worker", [new(31.4f, 18), new(31.4f, 24.4f), new(31.4f, 31)]),
        // Before the recruits.
        ("officer", [new(-10.4f, -27.9f), new(-6.8f, -27.9f)]),
        // Around the square.
        ("soldier_radio", [new(20.8f, 10), new(20.8f, 14.4f), new(24.4f, 14.4f), new(24.4f, 10)]),
        // Through the park.
        ("pilot", [new(14, 30.2f), new(30.8f, 30.2f), new(30.8f, 36.2f), new(30.8f, 30.2f)]),
    ];

    /// <summary>
    /// On which people walk from door to door. Where two have a place in common, one can change from one to the other; none
    /// crosses a street.
    /// </summary>
    public static readonly IReadOnlyList<Vector2[]> Paths =
    [
        .. new[] { 8.2f, 22, 43.3f, 57.6f, 72, -13.6f }.Select(z => new Vector2[] { new(Outer, z), new(Left, z), new(WestSide, z) }),
        .. new[] { 43.3f, 57.6f, 72, -13.6f }.Select(z => new Vector2[] { new(Far, z), new(Right, z), new(EastSide, z) }),
        [new(WestSide, 8.2f), new(WestSide, 22)],
        [new(WestSide, 43.3f), new(WestSide, 57.6f), new(WestSide, 72)],
        [new(EastSide, 43.3f), new(EastSide, 57.6f), new(EastSide, 72)],
        // To the command centre, from the street and from where the trucks stand.
        [new(EastSide, 28), new(EastSide, 8.2f), new(22.2f, 8.2f), new(35, 8.2f)],
        [new(22.2f, 8.2f), new(22.2f, 14.2f)],
    ];

    /// <summary>Where vehicles meet: at crossings, and where several turn round.</summary>
    public static readonly IReadOnlyList<(string Name, Vector3 Place)> Crossings =
        [.. CrossStreets.Append(69).Append(-25).Select(z => ($"{z}", new Vector3(Street, 0, z)))];

    /// <summary>What a building there would stand in; nothing where the ground is free.</summary>
    /// <param name="id">The building's plot. Those before it in the list were there first.</param>
    public static string? FindOnGround(string id, Vector3 place)
    {
        // Metres from the middle of a building to its walls, and from that of a street to its edge.
        const float half = 6, lane = 3;
        // The gate stands in the wall, and the square was laid out around the command center.
        if (id is "Gate_0" or "CommandCenter_0")
            return null;
        var (x, z) = (place.X, place.Z);
        if (Outside(x - half, z - half) > -half || Outside(x + half, z + half) > -half)
            return "the wall, or the woods behind it";
        if (MathF.Abs(x - Street) < half + lane || CrossStreets.Any(street => MathF.Abs(z - street) < half + lane))
            return "a street";
        if (x + half > Square.From.X && x - half < Square.To.X && z + half > Square.From.Y && z - half < Square.To.Y)
            return "the square";
        if (Grounds.Cover(x, z, half))
            return "the landing field or the course";
        return Plots.TakeWhile(plot => plot.Id != id)
            .FirstOrDefault(plot => MathF.Abs(x - plot.Place.X) < 2 * half && MathF.Abs(z - plot.Place.Z) < 2 * half).Id;
    }

    /// <summary>How far a place lies from where people walk and drive every day.</summary>
    public static float FromWays(float x, float z)
    {
        var nearest = From(Street, (-110 + North) / 2, 2.6f, (North + 100) / 2);
        foreach (var street in CrossStreets)
            nearest = MathF.Min(nearest, From((West + East) / 2, street, (East - West) / 2 - 4, 2.6f));
        foreach (var (_, place) in Plots)
            // On a plot something grows until it is built on.
            nearest = MathF.Min(nearest, 1.9f + From(place.X, place.Z - 0.8f, 5.8f, 6.4f));
        return nearest;

        float From(float middleX, float middleZ, float halfWidth, float halfDepth) => new Vector2(
            MathF.Max(MathF.Abs(x - middleX) - halfWidth, 0), MathF.Max(MathF.Abs(z - middleZ) - halfDepth, 0)).Length();
    }

    /// <summary>How far a place lies from where people walk.</summary>
    public static float FromWalks(Vector2 place) => Paths.Concat(Patrols.Concat(Rounds).Select(walk => walk.Points))
        .SelectMany(points => points.Zip(points.Skip(1)))
        .Min(step =>
        {
            var way = step.Second - step.First;
            var share = Math.Clamp(Vector2.Dot(place - step.First, way) / way.LengthSquared(), 0, 1);
            return Vector2.Distance(place, step.First + way * share);
        });

    /// <summary>How far a place lies outside the wall; below 0 inside.</summary>
    public static float Outside(float x, float z) =>
        MathF.Max(MathF.Max(West - x, x - East), MathF.Max(South - z, z - North));
}
