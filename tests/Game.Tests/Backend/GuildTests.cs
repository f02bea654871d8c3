/*
 * Plays out the life of an alliance against a running service: founding, joining, promotion,
 * expulsion, applications and lost connections. The test's own player speaks through the static
 * GuildManager and Manager, and a second one through Neighbour, inside whose calls the same
 * statics mean his own session. Await gives the error of a request, and Until waits for news that
 * reaches the other side later. GuildManager has to be started with Begin before an alliance can
 * be founded or joined.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Content;
using Kelvarn.Service.People;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

public class GuildTests : SessionGame
{
    readonly Catalogue content = new(PackageArchive.Shipped);
    readonly Tables tables = new();

    /// <summary>
    /// The tables are filled before Serve hands them to the service. It goes on reading the same
    /// instance, so a test can change the rules while the service runs.
    /// </summary>
    public GuildTests()
    {
        // Both requirements are zero so that a newly made player can found or join an alliance.
        tables.GameConfig.Add(GameConfigKey.cc_req_join_alliance, 0);
        tables.GameConfig.Add(GameConfigKey.cc_req_start_alliance, 0);
        tables.GameConfig.Add(GameConfigKey.gather_scaling_time, 3600);
        tables.Guild.Load(content.OpenTables("guild"));
        Serve(parts => parts.AddSingleton(new Rules(tables)).AddSingleton(new CrowdSettings(IsWanted: false)));
    }

    static CreateGuild Founding(string name, int recruitment = 0) => new(name, "TAG", "We play.", recruitment, "ES", "", true);

    static void Begin(ReqDel done) => GuildManager.Init(done.Invoke);

    /// <summary>
    /// Drops the data of an answer and passes on its error, so that requests with a result fit
    /// Await.
    /// </summary>
    static ReqTypeDel<MsgPackMap> Tell(ReqDel done) => (_, err) => done(err);

    /// <summary>
    /// The archive stays open until the base has been disposed.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        content.Dispose();
    }

    [Fact]
    public void An_alliance_is_founded_joined_ruled_and_left()
    {
        LogIn();
        Assert.Equal(Error.NONE, Await(Begin));
        Assert.Equal((false, false), (GuildManager.Instance!.IsInGuild(), GuildManager.isReady));
        // The two foundings differ in nothing but the name, so it is the name "x" that is refused.
        Assert.Equal(Error.REJECTED, Await(done => GuildManager.Instance.CreateGuild(Founding("x"), Tell(done))));
        Assert.Equal(Error.NONE, Await(done => GuildManager.Instance.CreateGuild(Founding("Lighthouse"), Tell(done))));
        var guild = GuildManager.Instance.GetGuild()!;
        Assert.Equal(
            ("Lighthouse", 1, true, true),
            (guild.displayName, guild.memberCount, guild.isLocalPlayerMember, GuildManager.isReady));
        Assert.Equal(
            (true, 0, "leader"),
            guild.GetLocalMember() is { } self ? (self.isLocalOwner, self.rank, self.role) : default);

        using var friend = new Neighbour(this);
        var friendKey = friend.Do(() => Manager.LocalPlayer!.Key);
        Assert.Equal(Error.NONE, friend.Await(Begin));
        Assert.Equal(Error.NONE, friend.Await(done => GuildManager.Instance!.JoinGuild(guild.id, Tell(done))));
        // The friend's request is answered before this side need have heard of him, so the count
        // is waited for.
        Until(() => guild.memberCount == 2);
        var member = guild.GetGuildMember(friendKey);
        Assert.Equal((guild.rankWorst, false), (member.rank, member.isOwner));
        Assert.Equal(Error.NONE, Await(done => guild.PromotePlayer(friendKey, Tell(done))));
        // A smaller number is a higher rank, so a promotion takes one off. The member fetched
        // before it shows the new rank itself and needn't be fetched again.
        Until(() => member.rank == guild.rankWorst - 1);

        Assert.Equal(
            Error.GROUP_INVALID_PERMISSIONS,
            friend.Await(done => GuildManager.Instance!.GuildRequest(new DisbandGuild(), Tell(done))));
        // The count is taken inside the answer, since after Await a later message might have
        // brought it down as well.
        var left = 0;
        Assert.Equal(Error.NONE, Await(done => guild.KickPlayer(friendKey, (_, err) =>
        {
            left = guild.memberCount;
            done(err);
        })));
        // Whoever sends somebody away doesn't see him in the list any more.
        Assert.Equal(1, left);
        friend.Until(() => !GuildManager.Instance!.IsInGuild());
        Assert.False(friend.Do(new PlayerAlliance().IsPlayerMemberGuild));
        Assert.False(friend.Do(() => GuildManager.isReady));
        // The same request succeeded before, so it is the expulsion that now keeps him out.
        Assert.Equal(
            Error.GROUP_MEMBERSHIP_REJECTED,
            friend.Await(done => GuildManager.Instance!.JoinGuild(guild.id, Tell(done))));

        Assert.Equal(Error.NONE, Await(done => GuildManager.Instance.LeaveGuild(Tell(done))));
        Assert.Equal((false, false, 0), (GuildManager.Instance.IsInGuild(), GuildManager.isReady, Group.Instances.Count));
    }

    [Fact]
    public void A_leader_hears_that_there_is_no_room_for_an_applicant()
    {
        LogIn();
        Await(Begin);
        // With this recruitment setting the friend hands in an application instead of joining at
        // once.
        Await(done => GuildManager.Instance!.CreateGuild(Founding("Small boat", recruitment: 1), Tell(done)));
        using var friend = new Neighbour(this);
        var application = new SubmitApplication(GuildManager.Instance!.guildId);
        Assert.Equal(Error.NONE, friend.Await(done => Manager.LocalPlayer!.ScriptRequest<object>(
            "submit_application", application, (_, _, err) => done(err))));
        // The limit drops to 1 while the alliance stands, so its founder already fills it. The
        // reader gives this one document for whatever table it is asked for.
        tables.Guild.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(
            """{ "maxSize": 1, "roles": [{ "id": "leader", "meta": {}, "manage_applications": true }] }"""))));

        string? told = null;
        new AllianceSystem().AcceptApplication(friend.Do(() => Manager.LocalPlayer!.Key), (isDone, reason) => told = $"{isDone} {reason}");
        Until(() => told is not null);
        Assert.Equal("False alliance_full", told);
    }

    [Fact]
    public void Whoever_was_sent_away_while_he_was_gone_is_no_member_when_he_comes_back()
    {
        using var friend = new Neighbour(this);
        friend.Await(Begin);
        friend.Await(done => GuildManager.Instance!.CreateGuild(Founding("Echo"), Tell(done)));
        var alliance = friend.Do(() => GuildManager.Instance!.guildId);
        var player = LogIn();
        Await(Begin);
        Await(done => GuildManager.Instance!.JoinGuild(alliance, Tell(done)));
        Assert.Equal(alliance, player.Read<GuildTies>().GuildId);
        // The expulsion has to happen while the player is away, so that he can learn of it only by
        // reconnecting.
        Manager.Pause();
        Assert.Equal(
            Error.NONE, friend.Await(done => GuildManager.Instance!.GetGuild()!.KickPlayer(player.Key, Tell(done))));

        Assert.Equal(Error.NONE, Await(Manager.Reconnect));
        // The player object from before the pause is brought up to date by Reconnect, so it can be
        // asked again.
        Assert.Null(player.Read<GuildTies>().GuildId);
        Assert.Empty(player.Groups);
    }

    [Fact]
    public void The_alliance_is_found_again_after_a_lost_connection()
    {
        LogIn();
        Await(Begin);
        Await(done => GuildManager.Instance!.CreateGuild(Founding("Echo"), Tell(done)));
        Manager.Pause();
        Assert.Equal(Error.NET_NO_CONN, Await(Begin));
        Assert.Equal(Error.NONE, Await(Manager.Reconnect));
        // A reconnection doesn't end what the first Begin started, so another is refused until
        // Stop has run.
        Assert.Equal(Error.INVALID_STATE, Await(Begin));
        Assert.Equal(Error.NONE, Await(GuildManager.Stop));
        Assert.Equal(Error.NONE, Await(Begin));
        Assert.Equal("Echo", GuildManager.Instance!.GetGuild()?.displayName);

        // Whoever seems to have left loses letters of alliances.
        var (isMember, isFound) = (true, false);
        new AllianceSystem().RegisterDelegates(_ => isFound = true);
        Until(() =>
        {
            // One false on any pass sticks, so even a short moment without membership fails the
            // test.
            isMember &= new PlayerAlliance().IsPlayerMemberGuild();
            return isFound;
        });
        Assert.True(isMember);
        Assert.True(GuildManager.isReady);
    }
}
