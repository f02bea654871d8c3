/*
 * Checks what becomes of a player's letters when he joins an alliance, and how a lesson's factors
 * change stats. Receive sends a letter to the player's own mailbox and waits until it is listed,
 * Tell changes the player's data, and Letters shows what is left.
 */
namespace Kelvarn.Tests;

using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

public class PlayerSystemTests : HomeGame
{
    /// <summary>What players wrote; the game writes letters too.</summary>
    static IEnumerable<string> Letters => Manager.LocalMailbox!.Info.Mail.Where(mail => mail.FromKey != 0).Select(mail => mail.Title);

    void Receive(string title, string kind)
    {
        var owner = Manager.LocalMailbox!.Info.Owner;
        // The kind travels as the third string of the list.
        Await<Error>(done => Manager.LocalMailbox!.Send(owner, title, "", null, -1, ["", "", kind], error => done(error)));
        Until(() => Letters.Contains(title));
    }

    [Fact]
    public void A_letter_about_an_alliance_goes_when_the_player_joins_and_nobody_elses_does()
    {
        Receive("reward of the alliance", "system_reward");
        Receive("join our alliance", "info");
        Receive("join another alliance", "info");

        Tell(("guildName", "lighthouse"));
        // One of three goes: the reward stays, and so does the second letter of the same kind.
        Until(() => Letters.Count() == 2);
        Assert.Equal(["reward of the alliance", "join another alliance"], Letters);

        // Something that took the first player time ends after another one has logged in.
        Manager.Instance.PlayAlone(new InfoPlayer(99, "99", "Somebody else", 1), new Progress());
        // A reload for the new player must not take away "news", though its kind is that of the
        // letter that went.
        Player.ReloadLocalData();
        Receive("news", "info");
        Assert.Equal(["reward of the alliance", "join another alliance", "news"], Letters);
    }

    [Fact]
    public void A_lesson_has_its_own_factors_for_both_sides()
    {
        var stats = Stage.Instantiate(() => new StatsManagerSystem());

        // From 10, an ally's damage doubles to 20 and an enemy's halves to 5; speed stays at 10.
        Assert.Equal(
            (20, 5, 10),
            (stats.ApplyTutorialBuff("Damage", 10, isAlly: true), stats.ApplyTutorialBuff("Damage", 10, isAlly: false),
                stats.ApplyTutorialBuff("Speed", 10, isAlly: true)));
    }
}
