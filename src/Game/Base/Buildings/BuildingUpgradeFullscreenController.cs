namespace Kelvarn.Base;

using Kelvarn.Player;

/// <summary>The screen on which a building is raised by one level.</summary>
public sealed class BuildingUpgradeFullscreenController : BuildingFullscreenGenericController<PlayerBuilding>;
