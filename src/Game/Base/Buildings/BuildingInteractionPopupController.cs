namespace Kelvarn.Base;

using Kelvarn.Player;
using Kelvarn.UI;

/// <summary>What the popup of a building is opened with.</summary>
/// <param name="CloseAction">Called once, when the popup has gone: takes the mark off the plot.</param>
public sealed record BuildingInteractionPopupData(PlayerBuilding Building, Action? CloseAction = null);

/// <summary>What the player can do with a building of his: read about it, raise it, use it.</summary>
public sealed class BuildingInteractionPopupController : Popup<BuildingInteractionPopupData>
{
    /// <summary>Units of the window that stay lit below and above it.</summary>
    public const int CutDown = 100;
    public const int CutUp = 230;

    public static void Open(PlayerBuilding building, Action? closeAction = null) => PopupSystem.Instance.ShowCustomPopup(
        new BuildingInteractionPopupController(), new BuildingInteractionPopupData(building, closeAction), CutDown, CutUp);

    protected override void Destroyed() => Data?.CloseAction?.Invoke();
}
