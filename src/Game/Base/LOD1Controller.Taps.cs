namespace Kelvarn.Base;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.News;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

// What a tap on a plot means.
public sealed partial class LOD1Controller
{
    PlotController? selectedPlot;

    /// <returns>Whether a page about it opens.</returns>
    public bool OnPlotClick(PlotController plot)
    {
        if (plot != selectedPlot)
            UnSelect();
        selectedPlot = plot;
        ButtonSFXController.PlayButtonSFX();
        CameraController?.PanTo(plot.Object.Position, CameraController.ZoomToBe);
        var name = plot.TuningPlotType.BuildingNames[0];
        if (Home.PlayerBuildingsByPlot.TryGetValue(plot.PlotId, out var building))
            return Open(building, name);
        if (IsGuildRequired(name))
            return ShowGuildRequiredMessage(name);
        FullscreenSystem.Instance?.ShowFullscreen(new BuildingFullscreenController(), plot.PlotId);
        return true;
    }

    public void BuildingUIClosed() => UnSelect();

    public static void UnSelect() => GameContextSystem.Existing?.BuildingSelected("");

    /// <summary>What waits in a building is taken first; only then does a tap open it.</summary>
    bool Open(PlayerBuilding building, string name)
    {
        if (PlayerSystem.Instance.PlayerRepairQueue.RepairBays.TryGetValue(building.InstanceId, out var repair)
            && repair.State.IsExpired())
        {
            RequestSystem.Instance.CompleteRepairHero(repair.HeroId, building.InstanceId);
            return false;
        }
        if (building.UpgradeCompleted())
        {
            RequestSystem.Instance.CompleteBuilding(building.InstanceId);
            return false;
        }
        if (IsGuildRequired(name))
            return ShowGuildRequiredMessage(name);
        if (Definitions.Lod1Definitions.GetTuningBuilding(name) is { IsExcavationCommand: true })
            AnnouncementsFullscreenController.Introduce(AnnouncementDefinition.WardepotWelcomeAnnouncementKey, Interact, BuildingUIClosed);
        else
            Interact();
        return true;

        void Interact() => BuildingInteractionPopupController.Open(building, BuildingUIClosed);
    }

    /// <summary>Some buildings are of use only to members of an alliance.</summary>
    static bool IsGuildRequired(string name) =>
        Definitions.Lod1Definitions.GetTuningBuilding(name) is { IsExcavationCommand: true } or { IsGuildEmbassy: true }
        && !PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();

    /// <returns>Never that a page about the building opens.</returns>
    static bool ShowGuildRequiredMessage(string name)
    {
        var building = Definitions.Lod1Definitions.GetTuningBuilding(name);
        PopupSystem.Instance.ShowStandardPopup(
            building!.LocalizationKey,
            building.IsExcavationCommand ? "WAR_DEPOT_NOT_IN_GUILD_WARNING" : "GUILD_EMBASSY_NOT_IN_GUILD_WARNING",
            dualAction: true,
            "GUILDS_FIND_A_GUILD_TEXT",
            () => GuildsFullscreenController.Open(new GuildsFullscreenController.GuildFullscreenData(ShowGuildWarning: false)));
        return false;
    }
}
