/*
 * Checks that scouts hold up a move to another area. A scout is put into the player's data, the
 * LOD4 screen is opened, a server is selected and the move requested; the popup must then give the
 * right reason.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Rankings;
using Kelvarn.UI;
using Quorvel.App;

public sealed class AreaMoveTests : HeroGame
{
    /// <summary>
    /// The scout either has a minute to go or came back a millisecond ago, and each case has its
    /// own message.
    /// </summary>
    [Theory]
    [InlineData(60_000, "Somebody is still out there.")]
    [InlineData(-1, "A scout is back and has news for you.")]
    public void Whoever_moves_waits_for_his_scouts_and_hears_them_first(long left, string reason)
    {
        // Read once so that the scout's start, end and length agree: 120,000 in the first case,
        // 59,999 in the second.
        var now = Manager.ServerNowUtc;
        // The journeys are sent empty so that no convoy can be what holds up the move.
        Manager.LocalPlayer!.OnPlayerUpdate(
            null,
            Document.ToBytes(
            [
                new Scouts(new Dictionary<string, Scout>
                {
                    ["s1"] = new(new TimedState("", Scout.Scouting, now - 60_000, now + left, 0, left + 60_000), new Kelvarn.Player.Tile(3, 4)),
                }),
                new Kelvarn.Convoys.Journeys(new Dictionary<string, IReadOnlyDictionary<string, Kelvarn.Convoys.Journey>>()),
            ]),
            null,
            null,
            null);
        Player.ReloadLocalData();
        var screen = new LOD4FullscreenController();
        Fullscreens.ShowFullscreen(screen);
        Arrive(screen);
        screen.OnItemSelected(new LOD4ServerData("2", "Longshore", 1, "", LOD4ServerData.LOW_POPULATION, 1, "", "map_0", []));
        screen.OnMigrateClicked();
        Wait(Arrival);
        Assert.Contains(Find<GenericPopupController>().Single().Object.FindAll<Label>(), label => label.Value.StartsWith(reason, StringComparison.Ordinal));
    }
}
