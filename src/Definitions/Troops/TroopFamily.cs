namespace Kelvarn.Definitions;

/// <summary>One of the kinds of troops whose training a player's profile counts, in three grades by the tier.</summary>
/// <param name="Name">As profiles call it.</param>
/// <param name="Troop">As everything else does.</param>
public sealed record TroopFamily(string Name, string Troop)
{
    static readonly string[] grades = ["", "Vet", "Elite"];

    public static IReadOnlyList<TroopFamily> All { get; } =
    [
        new("apc", "Armadillo"),
        new("mortarJeep", "Fieldgun"),
        new("sniperDrone", "Buzzard"),
        new("flameWagon", "Firebrand"),
        new("gatlingCycle", "Raider"),
        new("rocketPickup", "Rockettruck"),
    ];

    /// <summary>What its grades are counted as, the lowest first.</summary>
    public IEnumerable<string> Statistics => grades.Select(grade => $"{Name}{grade}_trained");

    /// <summary>What a troop counts as; nothing when no profile counts it.</summary>
    public static string? StatisticOf(string troop, int tier) =>
        All.FirstOrDefault(family => family.Troop == troop)?.Statistics.ElementAt(Math.Clamp(tier, 1, grades.Length) - 1);
}
