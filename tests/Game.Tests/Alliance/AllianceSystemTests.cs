namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

public class AllianceSystemTests : HomeGame
{
    readonly AllianceSystem alliances;

    public AllianceSystemTests()
    {
        alliances = Stage.Instantiate(() => new AllianceSystem());
        Assert.Equal(Error.NONE, Await<Error>(alliances.RegisterDelegates));
    }

    PlayerAlliance Own => Player.PlayerAlliance;

    [Fact]
    public void A_founder_leads_his_alliance_and_changes_it_until_he_leaves()
    {
        Assert.Equal((false, "unfit_name"), Found("x"));
        Assert.Null(Own.GetPlayerGuildData());
        Assert.Equal((true, "created!"), Found("Lighthouse"));

        var guild = Own.GetPlayerGuildData()!;
        Assert.Equal(
            ("Lighthouse", "LGT", "We play.", "ES", RecruitmentType.Closed, 1),
            (guild.Name, guild.Tag, guild.ExternalProfile, guild.Country, guild.RecruitmentType, guild.MemberCount));
        var self = Own.GetPlayerMemberData()!;
        Assert.Equal((guild.LeaderPlayerKey, guild.Founder, "chief", 0), (self.PlayerKey, self, self.Role, self.Rank));
        Assert.True(self.May("disband"));
        Assert.False(self.May("kick"));

        Assert.Equal((true, ""), Await<(bool, string)>(done => alliances.UpdateAllianceInfo(
            guild.Id, guild.Name, guild.Tag, "We play well.", "ES", RecruitmentType.Open, (isDone, reason) => done((isDone, reason)))));
        Assert.Equal(
            ("We play well.", RecruitmentType.Open),
            Own.GetPlayerGuildData() is { } changed ? (changed.ExternalProfile, changed.RecruitmentType) : default);
        // No right to that, though he leads.
        Assert.Equal((false, "not_allowed"), Await<(bool, string)>(done => alliances.UpdateAllianceInfo(
            guild.Id, "Beacon", guild.Tag, "We play well.", "ES", RecruitmentType.Open, (isDone, reason) => done((isDone, reason)))));

        Assert.Equal((true, "Left"), Await<(bool, string)>(done => alliances.LeaveAlliance((left, text) => done((left, text)))));
        Assert.Null(Own.GetPlayerGuildData());
        Assert.False(Own.CanJoin(guild.Id));
        Clock.Advance(24 * 3600);
        Assert.True(Own.CanJoin(guild.Id));
    }

    [Fact]
    public void A_player_finds_an_alliance_looks_at_it_and_joins_it()
    {
        Until(() => Search("paper") is { Count: > 0 });
        var id = Search("PTG")![0].Key;
        var summary = Await<AllianceSummary?>(done => alliances.GetAllianceSummary(id, done))!;
        var guild = Await<GuildData?>(done => alliances.GetAllianceData(id, done, () => done(null)))!;
        Assert.Equal((id, "Paper Tigers", "PTG", guild.Members.Count), (guild.Id, summary.Name, guild.Tag, summary.MemberCount));
        Assert.Equal(guild.LeaderPlayerKey, guild.GetSortedMemberList()[0].PlayerKey);
        Assert.Null(Await<GuildData?>(done => alliances.GetAllianceData("a999", done, () => done(null))));

        Assert.True(Await<bool>(done => alliances.JoinAlliance(id, done)));
        Assert.Equal(summary.MemberCount + 1, Own.GetPlayerGuildData()!.Members.Count);
        Assert.Equal("guest", Own.GetPlayerMemberData()!.Role);
        Assert.False(Await<bool>(done => alliances.JoinAlliance(id, done)));

        Manager.Pause();
        Assert.Null(Search("paper"));
    }

    [Fact]
    public void What_the_player_has_to_do_with_alliances_follows_his_properties()
    {
        Tell(
            ("guild_invitations", Tuning.Map(("a7", Tuning.Map(("invited_by", 5), ("expiration_timestamp", 9))))),
            ("guild_gifts", Tuning.Map(("12", Tuning.Map(("source_player", 5), ("crate_id", "box"))))),
            ("guild_reputation", Tuning.Map(("reputation", 7), ("permanent_reputation", 5))));
        Assert.Equal(new PlayerGuildInvitation("a7", 5, 9), Own.PlayerInvitations["a7"]);
        Assert.Equal([new PlayerGift(12, 0, 5, "box")], Own.PlayerGuildGift);
        Assert.Equal(12, Own.GetPlayerReputationData().Reputation);
        Assert.Equal((1f, null), (Own.GetShareOfResearch("common"), Own.GetShareOfResearch("armory")));
    }

    [Fact]
    public void An_accepted_player_goes_to_his_alliance_once()
    {
        Until(() => Search("paper") is { Count: > 0 });
        var id = Search("paper")![0].Key;
        var application = Tuning.Map(("guild_id", id), ("status", "accepted"));
        Tell(("guild_application", application));
        Tell(("guild_application", application));
        Until(() => Own.GetPlayerGuildData()?.Id == id);
    }

    [Fact]
    public void The_standing_in_an_event_is_read_as_far_as_it_goes()
    {
        Assert.Equal(new GuildEventData("race", 100, 200, 7, true), GuildEventData.Decode(["race", "100", 200L, 7, "true"]));
        Assert.Equal(new GuildEventData("race", 100, 200, 0, false), GuildEventData.Decode(["race", 100, 200]));
    }

    IReadOnlyList<LeaderboardEntry>? Search(string text) =>
        Await<IReadOnlyList<LeaderboardEntry>?>(done => alliances.SearchAllianceByName(text, done));

    (bool, string) Found(string name) => Await<(bool, string)>(done => alliances.CreateAlliance(
        GuildData.Create(name, "LGT", "We play.", "ES", RecruitmentType.Closed), (founded, text) => done((founded, text))));
}
