/*
 * Moves members between the roles of an alliance, and out of it. Each command first looks the
 * other member up through Find, so a key from outside the alliance is answered with NoMember
 * before rights are weighed. Promote and Demote let Step pick the nearest role; Step and the
 * public Change both end in the private Change, which checks rights, assigns the role and tells
 * the channel. The smaller RankOrder stands higher.
 */
namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Service.Chat;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>What members decide about those below them.</summary>
sealed class Ranks(AllianceBook alliances, Roster players, Online online, Lines lines) : IScripts
{
    static Refused NoMember => new("not_a_member", Error.GROUP_NOT_A_MEMBER);

    public Answer<string> Kick(MemberTurn turn, KickMember order)
    {
        if (Find(turn, order.PlayerKey) is not { } member)
            return NoMember;
        if (!turn.May(TuningGuildPermission.KickPermission) || !turn.StandsAbove(member))
            return MemberTurn.Forbidden;
        alliances.Dismiss(turn.Alliance, member, turn.Now);
        online.Push(member.Key, new MsgPlayerDispatch("guild_exit"));
        return "ok";
    }

    public Answer<string> Promote(MemberTurn turn, PromoteMember order) => Step(turn, order.PlayerKey, -1);

    public Answer<string> Demote(MemberTurn turn, DemoteMember order) => Step(turn, order.PlayerKey, 1);

    public Answer<string> Change(MemberTurn turn, ChangeRole order) => Find(turn, order.PlayerKey) is { } member
        ? Change(turn, member, turn.Tables.Guild.Roles.GetValueOrDefault(order.Role))
        : NoMember;

    public Answer<string> Transfer(MemberTurn turn, TransferOwnership order)
    {
        if (Find(turn, order.PlayerKey) is not { } member)
            return NoMember;
        // A leader who named himself would be left with HighestNonOwnerRole by the second Belong
        // below.
        if (!turn.IsLeader || member == turn.Player)
            return MemberTurn.Forbidden;
        member.Belong(turn.Alliance.Id, turn.Rules.LeaderRole);
        turn.Player.Belong(turn.Alliance.Id, turn.Rules.HighestNonOwnerRole);
        turn.Alliance.SetLeader(member);
        return "ok";
    }

    Player? Find(MemberTurn turn, long key) => turn.Alliance.Members.Contains(key) ? players.Get(key) : null;

    Answer<string> Step(MemberTurn turn, long key, int direction)
    {
        if (Find(turn, key) is not { } member)
            return NoMember;
        var order = turn.RoleOf(member)?.RankOrder;
        // From order 3, direction -1 keeps orders 2 and 1, and MinBy takes 2. A member whose role
        // the rules don't know has no order, so nothing passes the filter, MinBy gives null and
        // Change refuses.
        var roles = turn.Tables.Guild.Roles.Values.Where(role => (role.RankOrder - order) * direction > 0);
        return Change(turn, member, roles.MinBy(role => Math.Abs(role.RankOrder - order!.Value)));
    }

    Answer<string> Change(MemberTurn turn, Player member, TuningGuildRole? role)
    {
        // The leader's role is refused because giving it also means moving the old leader down and
        // calling SetLeader, as Transfer does.
        if (role is null || role.RoleId == turn.Rules.LeaderRole)
            return new Refused("no_such_rank", Error.INVALID_ARG_VALUE);
        var isPromotion = role.RankOrder < turn.RoleOf(member)?.RankOrder;
        var permission = isPromotion ? TuningGuildPermission.PromotePermission : TuningGuildPermission.DemotePermission;
        // Both comparisons are strict: a member of order 2 may move another from 4 to 3, but not
        // to 2, his own rank.
        if (!turn.May(permission) || !turn.StandsAbove(member) || !turn.StandsAbove(role))
            return MemberTurn.Forbidden;
        if (role.RoleId == member.Role)
            return "ok";
        member.Belong(turn.Alliance.Id, role.RoleId);
        lines.Notice(
            Lines.ChannelOf(turn.Alliance.Id),
            isPromotion ? "CHAT_SYSTEM_MESSAGE_PROMOTED_RANK" : "CHAT_SYSTEM_MESSAGE_DEMOTED_RANK",
            member.Info.Name, role.RoleId);
        return "ok";
    }
}
