namespace Kelvarn.Service.Alliances;

using Kelvarn.Definitions;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>One command of a member to his alliance. Scripts that take it are found like those of players.</summary>
/// <param name="Now">The world's clock, in milliseconds since 1970.</param>
public sealed record MemberTurn(Player Player, Alliance Alliance, Tables Tables, long Now)
{
    /// <summary>He lacks the right, or the other member stands as high as he.</summary>
    public static Refused Forbidden => new("not_allowed", Error.GROUP_INVALID_PERMISSIONS);

    public TuningGuild Rules => Tables.Guild.TuningGuild;

    public bool IsLeader => Player.Key == Alliance.Leader;

    public bool May(string permission) => RoleOf(Player)?.CheckPermission(permission) == true;

    public bool StandsAbove(Player other) => StandsAbove(RoleOf(other));

    /// <summary>Nobody stands above or below a role that the rules don't know.</summary>
    public bool StandsAbove(TuningGuildRole? other) => RoleOf(Player) is { } own && own.RankOrder < other?.RankOrder;

    public TuningGuildRole? RoleOf(Player member) => Tables.Guild.Roles.GetValueOrDefault(member.Role);
}
