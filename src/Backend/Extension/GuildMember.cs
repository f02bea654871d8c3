namespace Quorvel.Extension;

using Quorvel.App;

/// <summary>A member of an alliance, and what he may do to the others.</summary>
public sealed class GuildMember(long pKey, Guild guild)
{
    const string Unknown = "Unknown";

    public long pKey { get; } = pKey;

    public Guild guild { get; } = guild;

    public string name => guild.GetGuildMemberCache(pKey)?.Name ?? Unknown;

    public string role => isOwner ? guild.roleOwner : guild.GetGuildMemberCache(pKey)?.Role ?? Unknown;

    public bool isOwner => guild.GetOwner() == pKey;

    public bool isLocalPlayer => Manager.LocalPlayer?.Key == pKey;

    public bool isLocalOwner => isLocalPlayer && isOwner;

    /// <summary>0 for the owner, and more for each step down. Whose role isn't known stands lowest.</summary>
    public int rank => isOwner ? 0 : Rights?.rank ?? guild.rankWorst;

    Role? Rights => Guild.roles.GetValueOrDefault(role);

    public bool CanKick(long target) => isOwner || Rights?.canKick == true;

    public bool CanEdit() => isOwner || Rights?.canEdit == true;

    public bool CanPromote(long target) =>
        RankOf(target) >= 2 && (isOwner || Rights?.canPromote == true) && rank < RankOf(target);

    public bool CanDemote(long target) =>
        RankOf(target) < guild.rankWorst && (isOwner || Rights?.canDemote == true) && rank < RankOf(target);

    public bool CanTransferOwnership(long target) => isOwner && RankOf(target) == 1;

    int RankOf(long target) => guild.GetGuildMember(target).rank;
}
