namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Service.Base;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>How players come into alliances: straight into open ones, by invitation or application into closed ones.</summary>
sealed class Admission(AllianceBook alliances, Roster players, Post post) : IScripts, IBeginning
{
    const string Pending = "pending";

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    static Refused OtherArea => new("other_area", Error.GROUP_MEMBERSHIP_REJECTED);

    /// <summary>Whoever comes back finds nothing to which nobody can answer any more, nor any alliance that he couldn't join.</summary>
    public void Begin(Turn turn)
    {
        var (player, _, now) = turn;
        if (player.Get<GuildTies>().Application is { } sent && sent.Expiration <= now)
        {
            Withdraw(player);
            post.Tell(player.Key, MailDefinition.application_expire, new GuildNews(new GuildReference(sent.GuildId)));
        }
        var ties = player.Get<GuildTies>();
        var open = ties.Invitations
            .Where(invitation => invitation.Value.Expiration > now && alliances.Find(invitation.Key)?.IsNeighbourOf(player) == true)
            .ToDictionary();
        if (open.Count < ties.Invitations.Count)
            player.Set(ties with { Invitations = open });
    }

    public Answer<string> Apply(Turn turn, SubmitApplication order)
    {
        var (player, tables, now) = turn;
        if (alliances.Find(order.GuildId) is not { } alliance)
            return new Refused("no_such_alliance");
        if (Refuse(turn, alliance) is { } refusal)
            return refusal;
        Withdraw(player);
        var expiration = now + LifetimeOf(tables);
        player.Set(player.Get<GuildTies>() with { Application = new SentApplication(alliance.Id, expiration, Pending) });
        alliance.Apply(player.Key, new GuildApplicant(expiration, Pending), now);
        return "ok";
    }

    public Answer<string> Withdraw(Turn turn, RemoveApplication order)
    {
        Withdraw(turn.Player);
        return "ok";
    }

    public Answer<string> Decline(Turn turn, DeclineInvitation order)
    {
        var ties = turn.Player.Get<GuildTies>();
        turn.Player.Set(ties with { Invitations = ties.Invitations.Without(order.GuildId) });
        alliances.Find(order.GuildId)?.Uninvite(turn.Player.Key);
        return "ok";
    }

    public Answer<string> Invite(MemberTurn turn, InvitePlayer order)
    {
        var (member, alliance, _, now) = turn;
        if (!turn.May(TuningGuildPermission.InvitePermission))
            return MemberTurn.Forbidden;
        if (players.Find(order.PlayerKey) is not { } player)
            return new Refused("no_such_player", Error.NOT_FOUND);
        if (player.Alliance is not null)
            return new Refused("player_in_alliance", Error.GROUP_ALREADY_MEMBER);
        if (!alliance.IsNeighbourOf(player))
            return OtherArea;
        var key = player.Key.ToString(CultureInfo.InvariantCulture);
        var others = alliance.Get<GuildInvitations>().Invitees
            .Where(invitee => invitee.Key != key && invitee.Value.Expiration > now);
        if (others.Count() >= turn.Rules.MaxActiveInvitations)
            return new Refused("too_many_invitations");
        var expiration = now + LifetimeOf(turn.Tables);
        alliance.Invite(player.Key, new GuildInvitee(member.Key, expiration));
        var ties = player.Get<GuildTies>();
        var invitation = new ReceivedInvitation(member.Key, expiration);
        player.Set(ties with { Invitations = ties.Invitations.With(alliance.Id, invitation) });
        return "ok";
    }

    public Answer<string> Accept(MemberTurn turn, AcceptApplication order)
    {
        var alliance = turn.Alliance;
        if (!turn.May(TuningGuildPermission.ManageApplications))
            return MemberTurn.Forbidden;
        if (alliance.FindApplicant(order.PlayerKey) is not { } applicant || applicant.Expiration <= turn.Now)
            return new Refused("no_application", Error.NOT_FOUND);
        if (alliance.Members.Count >= turn.Rules.MaxSize)
            return new Refused("alliance_full", Error.GROUP_MEMBERSHIP_REJECTED);
        Accept(alliance, players.Get(order.PlayerKey), turn.Tables);
        return "ok";
    }

    public Answer<string> Reject(MemberTurn turn, RejectApplication order)
    {
        if (!turn.May(TuningGuildPermission.ManageApplications))
            return MemberTurn.Forbidden;
        if (turn.Alliance.FindApplicant(order.PlayerKey) is null)
            return new Refused("no_application", Error.NOT_FOUND);
        Reject(turn.Alliance, players.Get(order.PlayerKey));
        return "ok";
    }

    /// <summary>How long invitations and applications last, in milliseconds.</summary>
    internal static long LifetimeOf(Tables tables) => tables.Guild.TuningGuild.ExpirationDays * day;

    /// <summary>Takes an applicant in as long as there is room.</summary>
    internal void Decide(Alliance alliance, Player applicant, Tables tables)
    {
        if (alliance.Members.Count < tables.Guild.TuningGuild.MaxSize)
            Accept(alliance, applicant, tables);
        else
            Reject(alliance, applicant);
    }

    /// <summary>Lets a player in who asks for it, unless he needs an invitation and has none.</summary>
    internal Refused? Join(Turn turn, Alliance alliance)
    {
        if (Refuse(turn, alliance) is { } refusal)
            return refusal;
        var isInvited = turn.Player.Get<GuildTies>().Invitations.GetValueOrDefault(alliance.Id)?.Expiration > turn.Now;
        if (alliance.IsClosed && !isInvited)
            return new Refused("invitation_needed", Error.GROUP_INVITE_REQUIRED);
        alliances.Admit(alliance, turn.Player, turn.Tables.Guild.TuningGuild.DefaultRole);
        return null;
    }

    /// <summary>Lets a member go. A leader has to hand over first, unless he is the last.</summary>
    internal Refused? Leave(Turn turn, Alliance alliance)
    {
        if (turn.Player.Key == alliance.Leader && alliance.Members.Count > 1)
            return MemberTurn.Forbidden;
        if (alliance.Members.Count > 1)
            alliances.Dismiss(alliance, turn.Player, turn.Now);
        else
            alliances.Dissolve(alliance, turn.Now);
        return null;
    }

    static Refused? Refuse(Turn turn, Alliance alliance)
    {
        var (player, tables, now) = turn;
        var rules = tables.Guild.TuningGuild;
        if (player.Alliance is not null)
            return new Refused("already_a_member", Error.GROUP_ALREADY_MEMBER);
        if (player.Get<HomeBase>().CommandCenterLevel() < tables.GameConfig.Get<int>(GameConfigKey.cc_req_join_alliance))
            return new Refused("command_center_too_low", Error.GROUP_MEMBERSHIP_REJECTED);
        if (!tables.Allows(player, MapZoneGroupDefinition.GUILD_JOIN))
            return new Refused("not_from_this_zone", Error.GROUP_MEMBERSHIP_REJECTED);
        if (!alliance.IsNeighbourOf(player))
            return OtherArea;
        if (player.Get<GuildTies>().Left.TryGetValue(alliance.Id, out var left) && now < left + rules.RejoinCooldownDays * day)
            return new Refused("too_early", Error.GROUP_MEMBERSHIP_REJECTED);
        return alliance.Members.Count >= rules.MaxSize ? new Refused("alliance_full", Error.GROUP_MEMBERSHIP_REJECTED) : null;
    }

    void Accept(Alliance alliance, Player applicant, Tables tables)
    {
        alliances.Admit(alliance, applicant, tables.Guild.TuningGuild.DefaultRole);
        post.Tell(applicant.Key, MailDefinition.application_accept, new GuildNews(new GuildReference(alliance.Id)));
    }

    void Reject(Alliance alliance, Player applicant)
    {
        Withdraw(applicant);
        post.Tell(applicant.Key, MailDefinition.application_reject, new GuildNews(new GuildReference(alliance.Id)));
    }

    void Withdraw(Player player)
    {
        var ties = player.Get<GuildTies>();
        if (ties.Application is not { } application)
            return;
        alliances.Find(application.GuildId)?.Withdraw(player.Key);
        player.Set(ties with { Application = null });
    }
}
