namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

public class ReconnectTests : HomeGame
{
    [Theory]
    [InlineData(Error.GAME_SERVER_UNAVAILABLE, Manager.States.CONNECTING)]
    [InlineData(Error.NET_DISCONNECT_OTHER_DEVICE, Manager.States.OFFLINE)]
    public void A_lost_player_comes_back_by_himself_unless_he_plays_on_elsewhere(Error reason, Manager.States expected)
    {
        Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new ChatSystem());
        Stage.Instantiate(() => new StateSystem());
        Manager.Pause();
        StateSystem.Instance.OnQuorvelDisconnect(reason);
        Assert.Equal(expected, Manager.Instance.State);
    }
}
