namespace Kelvarn.Definitions;

/// <summary>Troops of one kind, whose training a player's profile counts together, in three grades by the tier.</summary>
/// <param name="Name">As profiles call it.</param>
/// <param name="Title">The key of what players call it.</param>
/// <param name="Troops">The first stands for all of them.</param>
public sealed record TroopFamily(string Name, string Title, params IReadOnlyList<string> Troops)
{
    static readonly string[] grades = ["", "Vet", "Elite"];

    public static IReadOnlyList<TroopFamily> All { get; } =
    [
        new("apc", "STATS_ARMOUR", "Armadillo", "Warwagon", "Guardian", "Lancer"),
        new("mortarJeep", "STATS_ARTILLERY", "Fieldgun", "Thunderer"),
        new("sniperDrone", "STATS_SNIPERS", "Buzzard", "Marksman"),
        new("flameWagon", "STATS_CLOSE_COMBAT", "Firebrand", "Grenadier"),
        new("gatlingCycle", "STATS_SMALL_ARMS", "Raider", "Rifleman", "Gunner"),
        new("rocketPickup", "STATS_ROCKETS", "Rockettruck", "Gunship"),
    ];

    /// <summary>What its grades are counted as, the lowest first.</summary>
    public IEnumerable<string> Statistics => grades.Select(grade => $"{Name}{grade}_trained");

    /// <summary>What a troop counts as; nothing when no profile counts it.</summary>
    public static string? StatisticOf(string troop, int tier) =>
        All.FirstOrDefault(family => family.Troops.Contains(troop))?.Statistics.ElementAt(Math.Clamp(tier, 1, grades.Length) - 1);
}
