namespace Kelvarn.Definitions;

/// <summary>What decides which tasks a player can do.</summary>
/// <param name="Buildings">One that is being built has level 0.</param>
/// <param name="AreBuildersBusy">Nothing else can be built or raised now.</param>
public sealed record PlayerStanding(
    IReadOnlyList<StandingBuilding> Buildings, bool AreBuildersBusy, int PlayerLevel, bool HasAlliance)
{
    /// <summary>He has troops, and enough heroes who are fit for a battle.</summary>
    public bool CanFight { get; init; } = true;

    public bool HasTroops { get; init; } = true;

    /// <summary>Nobody is left to scout: he waits until one of them is back.</summary>
    public bool AreScoutsAway { get; init; }

    /// <summary>A garage has time for a hero who needs it.</summary>
    public bool CanRepair { get; init; }

    /// <summary>Whoever waits for his builders has time for a battle.</summary>
    public bool IsWaitLong { get; init; }

    /// <summary>The highest level that he has of each building.</summary>
    public IReadOnlyDictionary<string, int> Levels { get; } = Buildings
        .GroupBy(building => building.Type)
        .ToDictionary(type => type.Key, type => type.Max(building => building.Level));

    /// <summary>The level that all his finished buildings of a type have.</summary>
    public IReadOnlyDictionary<string, int> SharedLevels { get; } = Buildings
        .Where(building => building.Level > 0)
        .GroupBy(building => building.Type)
        .ToDictionary(type => type.Key, type => type.Min(building => building.Level));
}

/// <param name="IsAtWork">It researches, trains or repairs, and whatever else it shall do comes after that.</param>
public readonly record struct StandingBuilding(string Plot, string Type, int Level, bool IsAtWork = false);
