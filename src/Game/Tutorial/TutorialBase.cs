namespace Kelvarn.Tutorial;

using Kelvarn.Player;

/// <summary>A building as a lesson wants it.</summary>
/// <param name="Key">The building and its level; in the lesson also its id.</param>
/// <param name="Generated">What waits in it.</param>
public sealed record TutorialBuildingData(string Key, string PlotId, int Generated = 0);

/// <summary>How far a lesson wants the work on a building to be.</summary>
/// <param name="RemainingTime">In milliseconds, from the start of the work.</param>
public sealed record TutorialBuildingWork(string PlotId, BuildingUpgradeState StateName, long RemainingTime);
