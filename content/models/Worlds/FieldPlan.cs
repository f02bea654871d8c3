namespace Kelvarn.Content.Models;

using System.Numerics;
using static Shapes;

/// <summary>
/// What sets the fields of battle of one land apart. Their low walls stand in the same places, whatever they are made of: whoever
/// decides a battle that nobody sees knows only one ground.
/// </summary>
/// <param name="Name">What follows the name of the land.</param>
/// <param name="Light">The light of its hour, as the game calls it.</param>
/// <param name="Craters">None where the winners stand in the end.</param>
/// <param name="Camp">What stands behind the gate, from the left to the right.</param>
sealed record FieldPlan(string Name, string Light, (Vector2 At, float Radius)[] Craters, (string Model, float X, float Z, float Turn)[] Camp)
{
    /// <summary>A low wall along x, of a number of stones of 0.76 metres.</summary>
    public required Func<Land, int, int, Solid> Wall { get; init; }

    /// <summary>Where a tank burns that came too far.</summary>
    public Vector3 Wreck { get; init; } = new(20.6f, 0, 32);

    /// <summary>Corn grows between the lanes.</summary>
    public bool IsFarmed { get; init; }

    /// <summary>The lane in the middle is a paved road.</summary>
    public bool IsPaved { get; init; }

    public static IReadOnlyList<FieldPlan> All { get; } =
    [
        new(
            "",
            "noon",
            [
                (new(22.4f, 23.5f), 1.7f), (new(30.4f, 19.5f), 1.2f), (new(36.6f, 26.5f), 1.6f), (new(12.4f, 27), 1.4f),
                (new(26.4f, 30.5f), 1.0f), (new(39.6f, 14.5f), 1.2f), (new(15.0f, 17.2f), 1.0f), (new(9.5f, 34), 1.2f),
            ],
            [
                ("tent", 3, 8, -30), ("tent", 12, 11, -5), ("barracks_5", 21, 12, 0), ("tent", 30, 9, 15), ("radar_5", 39, 12, -20), ("tent", 48, 11, 5),
            ])
        {
            Wall = Stones,
        },
        new(
            "_2",
            "evening",
            [(new(26.8f, 14), 1.3f), (new(11.6f, 22.5f), 1.6f), (new(35.5f, 30.8f), 1.4f), (new(24.2f, 27.2f), 0.9f)],
            [
                ("oil_refinery_9", 9, 13, 0), ("tent", 18.5f, 7, 20), ("oil_depot_9", 26, 15, 0), ("barrels", 30, 5, 40), ("warehouse_9", 43, 13, 0),
            ])
        {
            Wall = Hedge,
            Wreck = new(30, 0, 29.6f),
            IsFarmed = true,
        },
        new(
            "_3",
            "morning",
            [
                (new(33.4f, 17), 1.0f), (new(35.8f, 19.6f), 1.5f), (new(14.2f, 23.4f), 1.1f), (new(11.6f, 12), 1.3f), (new(39, 29.6f), 1.0f),
                (new(19.8f, 25.6f), 0.9f), (new(9, 29.4f), 1.5f),
            ],
            [
                ("containers", 4, 6, 10), ("quarters_9", 11, 13, 0), ("command_center_7", 25.5f, 19, 0),
                ("containers", 36, 6, -14), ("power_plant_9", 42, 14, 0),
            ])
        {
            Wall = Barriers,
            IsPaved = true,
        },
    ];

    /// <summary>Field stones, broken where they were hit.</summary>
    static Solid Stones(Land land, int stones, int seed)
    {
        var wall = Solid.Nothing;
        for (var i = 0; i < stones; i++)
        {
            for (var row = 0; row < (Noise.At(i / 2, seed) > 0.1f ? 1 : 2); row++)
            {
                wall += Box(
                    0.78f + 0.16f * Noise.At(i, seed + 4), 0.5f + 0.12f * Noise.At(i, seed + 5), 0.62f,
                    land.Rock.Light(0.2f).Tone(Noise.At(i, row + seed) * 0.16f), 0.13f, 0.9f)
                    .Turn(y: Noise.At(i, seed + row) * 11)
                    .At((i - stones / 2f) * Battleground.StoneLength + row * 0.35f, row * 0.46f, Noise.At(seed, i) * 0.07f);
            }
        }
        return wall;
    }

    /// <summary>What grows between two fields, on a bank of earth.</summary>
    static Solid Hedge(Land land, int stones, int seed)
    {
        var length = stones * Battleground.StoneLength;
        var hedge = Box(length + 0.3f, 0.24f, 0.9f, land.Yard.Dark(0.25f), 0.1f, 0.8f);
        for (var i = 0; i < stones; i++)
        {
            var high = 0.85f + 0.2f * Noise.At(i, seed);
            hedge += Box(0.9f, high, 0.7f, land.Leaves.Dark(0.12f).Tone(Noise.At(seed, i) * 0.12f), 0.2f, 0.86f)
                .Turn(y: Noise.At(i, seed + 2) * 9).At((i + 0.5f) * Battleground.StoneLength - length / 2, 0.12f, 0);
        }
        return hedge;
    }

    /// <summary>Concrete pieces as they close roads, one of them pushed aside.</summary>
    static Solid Barriers(Land land, int stones, int seed) =>
        Finished.Model("barrier").Turn(y: Noise.At(seed, 1) * 5).At(-1.12f, 0, 0)
            + Finished.Model("barrier").Turn(y: Noise.At(seed, 2) * 14).At(1.12f, 0, 0.08f);
}
