namespace Kelvarn.Tests;

using Quorvel;
using Quorvel.App;
using Quorvel.Extension.LoginBonus;

public class LoginBonusTests : SessionGame
{
    [Fact]
    public void The_oldest_reward_for_coming_back_is_claimed_first()
    {
        Serve();
        LogIn();
        Assert.Equal((false, Error.NOT_FOUND), (Daily.IsAvailable(), Claim()));
        string[]?[] tags = [null, ["lib_login_daily"], ["gift", "lib_login_daily"]];
        foreach (var (key, tag) in tags.Index())
            Manager.LocalMailbox!.OnMailReceived(new InfoMailHead(key, 7, 8, key, "", Tags: tag));
        Assert.Equal(1, Daily.FindFirstLoginMail()!.MailKey);
        // The service knows nothing of it, so it is gone.
        Assert.Equal(Error.NOT_FOUND, Claim());
        Assert.Equal([0, 2], Manager.LocalMailbox!.Info.Mail.Select(mail => mail.MailKey));
    }

    Error Claim() => Await(done => Daily.Claim<object>((_, err) => done(err)));
}
