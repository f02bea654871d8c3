namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.News;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

// War depots and war factories belong to alliances, and not every player may fight for each.
public sealed partial class TileOptionsController
{
    bool OpenDepot(WarDepotEntity depot)
    {
        var deselect = EndOfSelection();
        if (!NeedsAlliance("WAR_DEPOT_NOT_IN_GUILD_WARNING", deselect))
            AnnouncementsFullscreenController.Introduce(AnnouncementDefinition.WardepotWelcomeAnnouncementKey, () => Fetch(depot, deselect), deselect);
        return true;
    }

    /// <summary>How it stands changes all the time, and of those without a squad of the player nothing may be known yet.</summary>
    void Fetch(WarDepotEntity depot, Action deselect)
    {
        var tap = taps;
        PlayerSystem.Instance.PlayerWarDepots.FetchWarDepotData(depot.GroupId, data =>
        {
            if (IsAlive && tap == taps)
                ValidateAndOpenWardepotTileOptions(depot, data, deselect);
        });
    }

    /// <summary>Whoever belongs to those who hold it has a say in who is there. Everybody else may look at it.</summary>
    bool OpenFactory(WarFactory.WarFactory factory) =>
        Show(WarFactoryPopup.IsOwn(factory) ? new WarFactorySquadPopup() : new WarFactoryPopup(), factory);

    /// <returns>Whether the player was sent to find an alliance first.</returns>
    public static bool NeedsAlliance(string warning, Action deselect)
    {
        if (PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild())
            return false;
        PopupSystem.Instance.ShowCustomPopup(new JoinGuildPopupController(), new JoinGuildPopupInfo(
            Phrase.Key(warning), Phrase.Key("GUILDS_FIND_A_GUILD_TEXT"), JoinGuildPopupController.JoinGuildPopupButtonType.OpenGuildList, deselect));
        return true;
    }

    static void ValidateAndOpenWardepotTileOptions(WarDepotEntity depot, WarDepotData data, Action deselect)
    {
        if (!data.IsOpen())
            Explain("WAR_DEPOT_CLOSE_TITLE", Phrase.Key("WAR_DEPOT_CLOSE_BODY"));
        else if (FindMissing(data.RulesetDefinition) is { IsEmpty: false } missing)
            Explain("WAR_DEPOT_LOCKED_TITLE", missing);
        else if (ZoneMasteryWarningPopupController.GetHomeZone() is { } home && !home.CanPerform(MapZoneGroupDefinition.WAR_DEPOT))
            PopupSystem.Instance.ShowCustomPopup(
                new ZoneMasteryWarningPopupController(), new ZoneWarningPopupData(MapZoneGroupDefinition.WAR_DEPOT, home, deselect));
        else if (DepotNotice.FindReason(data) is var (title, body))
            Explain(title, Phrase.Key(body));
        else
            PopupSystem.Instance.ShowCustomPopup(
                new WarDepotTileOptionPopupController(), new WarDepotInfo(new Vector2(depot.Origin.X, depot.Origin.Y), depot, deselect));

        void Explain(string title, Phrase body) => PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key(title), body, false, Phrase.Key("GENERIC_OK_CAPS"), deselect, cancelCallback: deselect);
    }

    /// <returns>Which building the player needs for it; empty when he has that.</returns>
    public static Phrase FindMissing(WarDepotRulesetType? rules)
    {
        var definitions = DefinitionSystem.Instance.Lod1Definitions;
        return definitions.GetTuningBuildingLevel(rules?.BuildingLevelRequired ?? "") is { } needed
            && !PlayerSystem.Instance.PlayerHomebase.HasBuilding(needed.TuningBuildingKey, needed.Level)
                ? Phrase.Key(
                    "WAR_DEPOT_LOCKED_BODY", needed.Level,
                    Phrase.Key(definitions.GetTuningBuilding(needed.TuningBuildingKey)?.LocalizationKey ?? ""))
                : "";
    }
}
