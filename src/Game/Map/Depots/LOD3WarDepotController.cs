/*
 * Puts war depots on the map as points of interest. Setup ranks the visible ones by distance from
 * home, picks some, and asks PlayerWarDepots for fresh data on each; a point is created only
 * inside the answer, so points appear one at a time. MayOpen then decides whether the player gets
 * further or is shown a popup, and Introduce puts the welcome announcement before the opening
 * itself.
 */
namespace Kelvarn.Map;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.News;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The war depots that are open and that the player may fight for, of each kind the nearest. Whoever can't fight for any yet sees one,
/// to hear what he needs.
/// </summary>
public sealed class LOD3WarDepotController() : PointOfInterestControllerBase(PointOfInterestDefinition.WarDepotType)
{
    const int MostOfAKind = 4;

    public override void Setup()
    {
        var (home, definitions) = (Player.PlayerLocation.HomeAreaId, DefinitionSystem.Instance);
        var nearest = definitions.GetAllMapWarDepotDefinitions().Values
            .Where(place => IsSeen(place.WarDepotLocation))
            .OrderBy(place => Coord.Distance(place.WarDepotLocation, Player.PlayerLocation.HomeLocation))
            .ToList();
        // GroupBy keeps the order by distance inside each group, so Take gets the nearest. Six
        // open depots of one kind and two of another give 4 + 2 = 6.
        var open = nearest.Where(IsOpenToPlayer).GroupBy(place => place.WarDepotTuningId).SelectMany(kind => kind.Take(MostOfAKind)).ToList();
        foreach (var place in open.Count > 0 ? open : nearest.Take(1))
        {
            var tile = place.WarDepotLocation;
            Player.PlayerWarDepots.FetchWarDepotData(WarDepot.NameOf(home, tile.X, tile.Y), depot =>
            {
                // The answer may come after this controller has gone. A depot that turns out
                // inactive is dropped and not replaced by the next nearest, so fewer points than
                // were picked may appear.
                if (!IsAlive || !depot.Active || definitions.WarDepotDefinitions.WarDepots.Get(place.WarDepotTuningId) is not { } kind)
                    return;
                CreatePointOfInterest(
                    tile,
                    () => PointOfInterestInfo.Of(
                        Definition!, Phrase.Key(kind.LocalizationKey), kind.ThumbnailAsset, tile, "WarDepot", PveRedOutlineAsset.GetSprite),
                    kind.ThumbnailAsset);
            });
        }
    }

    /// <summary>Whoever can't fight for one hears why.</summary>
    protected override bool MayOpen()
    {
        // Checked before the alliance, so whoever lacks both hears of the zone first. Without a
        // home zone this check is passed over.
        if (ZoneMasteryWarningPopupController.GetHomeZone() is { } home && !home.CanPerform(MapZoneGroupDefinition.WAR_DEPOT))
        {
            PopupSystem.Instance.ShowCustomPopup(
                new ZoneMasteryWarningPopupController(), new ZoneWarningPopupData(MapZoneGroupDefinition.WAR_DEPOT, home, () => { }));
            return false;
        }
        if (Player.PlayerAlliance.IsPlayerMemberGuild())
            return true;
        PopupSystem.Instance.ShowCustomPopup(new JoinGuildPopupController(), new JoinGuildPopupInfo(
            Phrase.Key("WAR_DEPOT_NOT_IN_GUILD_WARNING"), Phrase.Key("GUILDS_FIND_A_GUILD_TEXT"),
            JoinGuildPopupController.JoinGuildPopupButtonType.OpenGuildList, () => { }));
        return false;
    }
    protected override void Introduce(Action open) =>
        AnnouncementsFullscreenController.Introduce(AnnouncementDefinition.WardepotWelcomeAnnouncementKey, open);

    /// <summary>He has allies to hold it with, and the building that it takes.</summary>
    internal static bool IsOpenToPlayer(MapWarDepotDefinition place)
    {
        var depots = DefinitionSystem.Instance.WarDepotDefinitions;
        // An unknown kind counts as not open. Zone mastery is not looked at here, so MayOpen can
        // still refuse a depot that passes.
        return Player.PlayerAlliance.IsPlayerMemberGuild()
            && depots.WarDepots.Get(place.WarDepotTuningId) is { } kind
            && TileOptionsController.FindMissing(depots.RulesetTypeDefinitions.Get(kind.RulesType)).IsEmpty;
    }
}
