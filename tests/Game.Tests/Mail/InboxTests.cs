namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Inbox;
using Kelvarn.Player;
using Kelvarn.UI;
using Quorvel;
using Manager = Quorvel.App.Manager;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

/// <summary>The reward of the day lies in the player's mail: three drums.</summary>
public sealed class InboxTests : HomeGame
{
    PlayerMail Mails => Player.PlayerMails;

    Mail Receive()
    {
        Await<bool>(done => Requests.DailyLoginRewardsClaim(() => done(true)));
        Until(() => Mails.UnreadRewardMailCount == 1);
        return Mails.Rewards.Unread[0];
    }

    [Fact]
    public void The_first_opening_brings_what_is_in_a_mail_and_later_ones_only_tell_of_it()
    {
        var mail = Receive();
        Assert.Equal(("feature_reward", -1L, "days"), (mail.Type, mail.ExpirationTimestamp, mail.TagAt(3)));
        for (var times = 0; times < 2; times++)
        {
            var content = Await<MsgPackMap?>(done => Requests.OpenMail(Mails.Mails.Single(), done, _ => done(null)));
            Assert.Equal("drum 3", string.Join(' ', RewardMailData.Decode(content!).Rewards.Crates.SelectMany(crate => crate.RewardItems)
                .Select(reward => $"{reward.RewardItem} {reward.Quantity}")));
            Until(() => Mails.UnreadRewardMailCount == 0);
            Assert.Equal((3, 1), (Player.PlayerInventory.GetItemCount("drum"), Mails.Rewards.Read.Count));
        }
    }

    /// <summary>Who was at the own base stands first.</summary>
    [Fact]
    public void Whoever_goes_on_from_report_to_report_follows_the_list_down_and_up()
    {
        foreach (var (key, kind) in new[] { (101, "pvp_defense_defeat"), (102, "war_depot_mining_success"), (103, "war_depot_mining_success") })
            Manager.LocalMailbox!.OnMailReceived(new InfoMailHead(key, 0, 0, key, "", -1, [$"{key}", $"report_{kind}", "report"]));
        var (mail, read, list) = (Mails.Reports.Unread[0], new List<long>(), Mails.Reports.InOrder);
        for (var i = 0; i < 5; i++)
        {
            read.Add(mail.MailKey);
            // Each leaves its place among the unread.
            Tell(("mail_cache", Tuning.Map([.. read.Distinct().Select(key => ($"{key}", (object?)true))])));
            var payload = new MailDetailsPayload(mail, new MsgPackMap(), list, null!);
            mail = i < 2 ? payload.Next! : payload.Previous!;
        }
        Assert.Equal([101, 103, 102, 103, 101], read);
    }

    [Theory]
    [InlineData("report_war_depot_mining_failed", "skull")]
    [InlineData("report_war_depot_mining_success", "trophy")]
    public void Whoever_was_driven_out_of_a_depot_sees_a_defeat_in_the_list(string kind, string sign)
    {
        Manager.LocalMailbox!.OnMailReceived(new InfoMailHead(101, 0, 0, 101, "", -1, ["101", kind, "report"]));
        var row = new InboxBattleLogListItemController(isUnread: true);
        Stage.Place(row.Object);
        row.Load(Mails.Reports.Unread[0], isChecked: false, () => { }, _ => { });
        Assert.Contains(row.Object.FindAll<Sign>(), shown => shown.Icon == sign);
    }

    [Fact]
    public void Deleting_unread_gifts_takes_them_first()
    {
        var mail = Receive();
        var contents = Await<IReadOnlyDictionary<long, MsgPackMap>?>(done =>
            Requests.OpenAndDeleteMails([mail], done, _ => done(null)));
        Assert.Equal([mail.MailKey], contents!.Keys);
        Assert.Equal(3, Player.PlayerInventory.GetItemCount("drum"));
        Until(() => Mails.Mails.Count == 0);
    }

    [Fact]
    public void A_mail_for_a_rank_tells_places_by_who_holds_them()
    {
        var own = Manager.LocalPlayer!.Key;
        var data = RewardMailData.DecodeLeaderboardMailData((MsgPackMap)Document.ReadValue(MessagePackSerializer.Serialize(Tuning.Map(
            ("mail_key_guild_id", "iron"),
            ("placements", Tuning.Map(
                ("great_race_player", Tuning.Map(($"{own}", Place(5, 900)), ("17", Place(1, 2000)), ("18", Place(0, 10)))),
                ("great_race_guild", Tuning.Map(("iron", Place(2, 70)))),
                ("guild", Tuning.Map(("nobody", Place(1, 1)))))))))!);
        Assert.Equal(("great_race", "iron"), (data.EventKey, data.GuildName));
        Assert.Equal([(own, 5, 900L), (17, 1, 2000L)], data.TopPlayers.Select(each => (each.Key, each.Value.Rank, each.Value.Score)));
        Assert.Equal("iron", Assert.Single(data.TopGuilds).Key);
        Assert.Empty(data.TopAllies);

        static object Place(int rank, long score) => Tuning.Map(("rank", rank), ("score", score));
    }
}
