/*
 * Puts three mails into the mailbox and checks that the daily reward is taken from the oldest one
 * with the right tag, and that a claim the service can't find removes that mail.
 */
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
        // Keys run from 100 to 102 and the times from 0 to 2, so 101 is the oldest with the tag.
        foreach (var (key, tag) in tags.Index())
            Manager.LocalMailbox!.OnMailReceived(new InfoMailHead(100 + key, 7, 8, key, "", Tags: tag));
        Assert.Equal(101, Daily.FindFirstLoginMail()!.MailKey);
        // The service knows nothing of it, so it is gone.
        Assert.Equal(Error.NOT_FOUND, Claim());
        // Filtering by sender leaves out mail from anyone but 8.
        Assert.Equal([100, 102], Manager.LocalMailbox!.Info.Mail.Where(mail => mail.FromKey == 8).Select(mail => mail.MailKey));
    }

    Error Claim() => Await(done => Daily.Claim<object>((_, err) => done(err)));
}
