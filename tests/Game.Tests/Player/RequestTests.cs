/*
 * Checks how failed requests reach the player: what he asks for himself ends in a popup, what the
 * game sends by itself only in the log. Manager.Pause puts the service out of reach, so each test
 * can compare a refusal with a missing connection.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Logging.Gamehost;
using Quorvel.App;

public class RequestTests : HomeGame
{
    readonly PopupSystem popups;

    public RequestTests() => popups = Stage.Instantiate(() => new PopupSystem());

    [Fact]
    public void Whoever_asks_in_vain_is_told_so_and_led_to_what_stands_in_the_way()
    {
        var home = Player.PlayerHomebase;
        var center = home.PlayerBuildingsByType["CommandCenter"][0];
        Requests.CompleteBuilding(center.InstanceId);
        // The refusal comes from the service and has to be waited for; once paused, the popup is
        // there as soon as the call returns.
        Until(() => popups.IsShowingPopup(PopupType.Generic));
        popups.DismissCurrentPopup(PopupType.Generic);
        Assert.False(popups.IsShowingPopup(PopupType.Generic));

        Manager.Pause();
        Requests.CompleteBuilding(center.InstanceId);
        Assert.True(popups.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void Nobody_loses_a_battle_because_the_service_is_out_of_reach()
    {
        var battles = Stage.Instantiate(() => new BattleSystem());
        // Null means that no result has come, which is different from a lost battle.
        bool? hasWon = null;
        // One that the service doesn't know is over.
        Resolve();
        Until(() => hasWon == false);
        Assert.False(popups.IsShowingPopup(PopupType.Generic));

        // Without this reset the earlier defeat would still stand and hide that no result came.
        hasWon = null;
        Manager.Pause();
        Resolve();
        Assert.Null(hasWon);
        Assert.True(popups.IsShowingPopup(PopupType.Generic));

        void Resolve() => battles.ResolveBattle("1-1", BattleType.PVECampaign, result => hasWon = result.victory);
    }

    [Fact]
    public void What_the_game_asks_by_itself_fails_without_a_popup()
    {
        Stage.Instantiate(() => new GamehostLogManagerSystem());
        // Capturing has to begin before the request, or its failure would be missed.
        using var log = Log.Capture();
        Manager.Pause();
        Requests.AnnouncementTrack("news");
        Assert.Contains(log.Lines, line => line.Message.Contains("announcement_track"));
        Assert.False(popups.IsShowingPopup(PopupType.Generic));
    }
}
