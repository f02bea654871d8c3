/*
 * Checks what happens to a player who loses the connection. StateSystem is told of the loss
 * directly, and the tests then follow the Manager's state or press the reconnect button. The
 * second test cuts the connection again after the first return, while the map still hasn't
 * answered.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

public class ReconnectTests : HomeGame
{
    /// <summary>
    /// After a server failure the game connects again by itself; when another device has taken
    /// over, it stays offline.
    /// </summary>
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

    [Fact]
    public void Whoever_is_lost_again_before_the_map_answers_comes_back_all_the_same()
    {
        Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new ChatSystem());
        Stage.Instantiate(() => new AllianceSystem());
        Stage.Instantiate(() => new MapSystem());
        Stage.Instantiate(() => new TutorialSystem());
        Stage.Instantiate(() => new StateSystem());
        Manager.Pause();
        StateSystem.Instance.OnQuorvelDisconnect(Error.GAME_SERVER_UNAVAILABLE);
        // He lives nowhere yet, so no map answers.
        Button? again = null;
        // The search is repeated until the button is active and can be pressed, and the button is
        // kept for the second loss.
        Until(() => (again = Stage.Roots.SelectMany(root => root.FindAll<Button>())
            .FirstOrDefault(button => button is { Name: "reconnect", IsInteractable: true } && button.Object.IsActive)) is not null);
        Frames(60);
        Assert.True(Manager.IsOnline);
        KillService();
        // The loss has to be noticed first; otherwise the click would come while the player still
        // counts as online.
        Until(() => !Manager.IsOnline);
        again!.Click();
        Until(() => Manager.IsOnline);
    }
}
