namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Profile;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>Who a player is, as the service tells it.</summary>
public sealed class ProfileTests : HomeGame
{
    IEnumerable<ActionButton> TryAgain =>
        Find<ActionButton>().Where(button => button.Name == "TryAgain" && button.Object.IsActive);

    [Fact]
    public void A_profile_that_does_not_come_is_missed_until_it_does()
    {
        Stage.Instantiate(() => new PopupSystem());
        Stage.Instantiate(() => new FullscreenSystem());
        KillService();
        Until(() => !Manager.IsOnline);
        PlayerProfileFullscreenController.Open();
        Until(() => TryAgain.Any());
        Assert.Empty(Find<ProfileController>());

        TryAgain.Single().Click();
        Assert.Empty(TryAgain);
        Until(() => TryAgain.Any());

        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        Until(() => Find<ProfileController>().Any());
        Assert.Empty(TryAgain);
    }

    IEnumerable<T> Find<T>() where T : class => Stage.Roots.SelectMany(root => root.FindAll<T>());
}
