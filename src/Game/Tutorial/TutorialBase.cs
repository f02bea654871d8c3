namespace Kelvarn.Tutorial;

using Kelvarn.Heroes;
using Kelvarn.Player;

/// <summary>A building as a lesson wants it.</summary>
/// <param name="Key">The building and its level; in the lesson also its id.</param>
/// <param name="Generated">What waits in it.</param>
public sealed record TutorialBuildingData(string Key, string PlotId, int Generated = 0);

/// <summary>How far a lesson wants the work on a building to be.</summary>
/// <param name="RemainingTime">In milliseconds, from the start of the work.</param>
public sealed record TutorialBuildingWork(string PlotId, BuildingUpgradeState StateName, long RemainingTime);

/// <summary>A hero as a lesson wants it.</summary>
/// <param name="Key">The key of its definition; in the lesson also its id.</param>
/// <param name="NormalizedHP">The health that it has left, from 0 to 1.</param>
public sealed record TutorialHeroData(
    string Key, float NormalizedHP, int Level, int Tier, int XP = 0, float GasPoints = 0, HeroState State = HeroState.Idle);

/// <summary>Troops that a lesson gives the player.</summary>
/// <param name="Key">Their name, without level and tier.</param>
public sealed record TutorialTroop(string Key, int Level, int Tier, int Count);
