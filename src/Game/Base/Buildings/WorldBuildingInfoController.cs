namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.Player;

/// <summary>The label over a building of the base: its name, its level, and an arrow when it can be raised.</summary>
public sealed class WorldBuildingInfoController : Component
{
    /// <summary>Shows a building, or what has changed about it.</summary>
    public void Load(PlayerBuilding building, bool buildingNameEnabled) { }
}
