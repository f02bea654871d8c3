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
    public const float West = -37, East = 43, South = -34, North = 78;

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
        ("StrategicCommand_0", new(Far, 0, -6.2f)),
        ("GuildsEmbassy_0", new(Outer, 0, -6.2f)),
        ("NewMilitiaComplex_0", new(Left, 0, -21)),
        ("DuneRaiderJunkyard_0", new(Right, 0, -21)),
        ("ArdentLegionHall_0", new(Far, 0, -21)),
        ("ExcavationCommand_0", new(Outer, 0, -21)),
        ("Gate_0", new(Street, 0, South)),
    ];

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

    /// <summary>How far a place lies outside the wall; below 0 inside.</summary>
    public static float Outside(float x, float z) =>
        MathF.Max(MathF.Max(West - x, x - East), MathF.Max(South - z, z - North));
}
