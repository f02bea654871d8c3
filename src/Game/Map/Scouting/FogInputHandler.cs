namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Systems;

/// <summary>Taps on land that lies under the fog.</summary>
public sealed class FogInputHandler : Component, IInputHandler
{
    /// <summary>Metres above the ground at which a finger meets the clouds.</summary>
    const float Clouds = 9;

    public InputState OnTap(PointerInfo info)
    {
        if (FogSwitch.IsOff || Camera.Main?.RayThrough(info.CurrentPosition).AtHeight(Clouds) is not { } place)
            return InputState.Unhandled;
        var tile = LOD2Map.Space.WorldToGameCoord(place);
        // What stands at the edge of the fog is seen before the clouds behind it.
        if (PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile) || TileOptionsController.IsKnownPlace(info.CurrentPosition))
            return InputState.Unhandled;
        LOD2Map.Existing?.Options?.HideTileSelectionGizmo();
        ScoutPopupController.Open(tile);
        return InputState.Handled;
    }
}
