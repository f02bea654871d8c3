namespace Kelvarn.Missions;

/// <summary>Which page of the missions the player wants to see first.</summary>
/// <param name="Command">One of the routes of <see cref="MissionsFullscreenController"/>.</param>
/// <param name="MissionId">The mission of a campaign, for the route that leads to one.</param>
public sealed record MissionInfo(string Command, string MissionId = "");
