namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What the popup of a building is opened with.</summary>
/// <param name="CloseAction">Called once, when the popup has gone: takes the mark off the plot.</param>
public sealed record BuildingInteractionPopupData(PlayerBuilding Building, Action? CloseAction = null);

/// <summary>
/// What the player can do with a building of his: use it, raise it, read about it. The building itself stands lit above. What
/// can't be done now is there, switched off.
/// </summary>
public sealed class BuildingInteractionPopupController : FootPopup<BuildingInteractionPopupData>
{
    readonly Label capacityText;
    readonly ItemList<BuildingFunction> functions;
    readonly NextLevelPart nextLevel;
    PlayerBuilding playerBuilding = null!;

    public BuildingInteractionPopupController()
    {
        Panel.Info = Info;
        Panel.AddChildren(
            capacityText = new Label { IsQuiet = true },
            functions = new ItemList<BuildingFunction>(new HorizontalLayout { Spacing = 12 })
            {
                KeyOf = function => function.Icon,
                Rows =
                {
                    {
                        () => new BuildingInteractionOptionController(),
                        (tile, function) => tile.Load(function, () => Open(function))
                    },
                },
            },
            nextLevel = new NextLevelPart
            {
                UpgradeClicked = Upgrade,
                SpeedUpClicked = SpeedUp,
                WayClicked = Leave,
                Ended = UpdateData,
            });
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    public static void Open(PlayerBuilding building, Action? closeAction = null) => PopupSystem.Instance.ShowCustomPopup(
        new BuildingInteractionPopupController(), new BuildingInteractionPopupData(building, closeAction), CutDown, CutUp);

    public override void StartPopup()
    {
        playerBuilding = Data.Building;
        LOD1HudController.Instance?.GiveWay(true);
        Player.PlayerChangedEvent.Subscribe(this, _ => UpdateData());
        UpdateData();
    }

    public override void StartAnimateIn()
    {
        base.StartAnimateIn();
        StartRoutine(ShowBuilding());
    }

    public override void StartAnimateOut()
    {
        LOD1HudController.Instance?.GiveWay(false);
        CameraControllerLOD1.Instance?.EndVisit();
        base.StartAnimateOut();
    }

    /// <summary>Shows what the player has now. A building that is finished waits for a tap on itself.</summary>
    public void UpdateData()
    {
        if (Player.PlayerHomebase.PlayerBuildingsByPlot.GetValueOrDefault(playerBuilding.PlotInstanceId) is not { } building
            || building.UpgradeCompleted())
        {
            Complete();
            return;
        }
        playerBuilding = building;
        var level = Localization.GetFormat("HUD_LEVEL", StringUtility.FancyFormat(building.Level));
        Panel.Title = $"{building.TuningBuilding.GetTitle()}  <color=#F3B63F>{level}</color>";
        var capacity = GetStorage(building.Type);
        capacityText.Phrase = capacity < 1
            ? ""
            : Phrase.Key("BUILDING_INTERACTION_CURRENT_STORAGE_TEXT", StringUtility.FancyFormat(capacity));
        capacityText.Active = capacity >= 1;
        functions.Items = [.. BuildingFunctions.Of(building)];
        functions.Active = functions.Count > 0;
        nextLevel.Load(building, isUsedDaily: functions.Count > 0);
    }

    /// <summary>The building moves to the middle of what is left above. How much that is, is known once all has its size.</summary>
    IEnumerator<Wait> ShowBuilding()
    {
        yield return Wait.Frame;
        CameraControllerLOD1.Instance?.VisitPlotAbove(playerBuilding.PlotInstanceId, Panel, Canvas);
    }

    protected override void Destroyed() => Data?.CloseAction?.Invoke();

    /// <summary>How much the player can store of what this building is there for.</summary>
    static long GetStorage(string buildingType) => Player.PlayerInventory.GetResourceInventoryItems()
        .Find(item => BuildingWays.StoreOf(item.ItemName) == buildingType)?.Max ?? 0;

    void Info() => Leave(() => FullscreenSystem.Instance?.ShowFullscreen(
        new BuildingInfoFullscreenController(), playerBuilding.TuningBuildingLevel));

    void Upgrade() => Leave(() => FullscreenSystem.Instance?.ShowFullscreen(
        new BuildingUpgradeFullscreenController(), playerBuilding));

    void SpeedUp() => Leave(() => Player.FindActivity(ActivityKind.Construction, playerBuilding.InstanceId)?.OpenSpeedUp());

    void Open(BuildingFunction function)
    {
        if (function.MayOpen())
            Leave(function.Action);
    }

    void Leave(Action open)
    {
        Complete();
        open();
    }
}
