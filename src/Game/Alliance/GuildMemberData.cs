namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Lingrel;

/// <summary>A member of an alliance.</summary>
/// <param name="Role">The id of what he is there.</param>
/// <param name="LastActive">In milliseconds since 1970.</param>
/// <param name="Avatar">The hero who leads his troops.</param>
public sealed record GuildMemberData(
    long PlayerKey, string Name, string Role, long Reputation, long LastActive, int Level, Coord Location, string Avatar)
{
    /// <summary>As others see him, also before he has chosen a name.</summary>
    public Phrase Title => People.TitleOf(Name);

    /// <summary>A lower one stands higher. A role that the rules don't know counts as that of newcomers.</summary>
    public int Rank => (FindRole(Role) ?? FindRole(Rules.TuningGuild.DefaultRole))?.RankOrder ?? 0;

    static GuildDefinitions Rules => DefinitionSystem.Instance.Tables.Guild;

    /// <summary>Whether his role allows him this; see <see cref="TuningGuildPermission"/>.</summary>
    public bool May(string permission) => FindRole(Role)?.CheckPermission(permission) == true;

    /// <summary>Nobody stands above or below a role that the rules don't know.</summary>
    public bool StandsAbove(GuildMemberData other) => FindRole(other.Role) is { } role && StandsAbove(role);

    public bool StandsAbove(TuningGuildRole role) => FindRole(Role)?.RankOrder < role.RankOrder;

    /// <summary>Whether there is anything about the alliance that he may change.</summary>
    public bool MayChangeGuild =>
        May(TuningGuildPermission.ChangeMessage) || May(TuningGuildPermission.ChangeNameTag)
        || May(TuningGuildPermission.Disband) || May(TuningGuildPermission.ChangeRecruitmentType);

    /// <param name="properties">Those of the alliance.</param>
    internal static GuildMemberData Decode(long playerKey, Dictionary<string, object> properties)
    {
        var card = Document.ReadWhatFits<GuildMemberCard>(
            properties.GetValueOrDefault(GuildMemberCard.PropertyOf(playerKey)) as Dictionary<string, object> ?? []);
        return new GuildMemberData(
            playerKey,
            card.Name,
            card.Role,
            card.Reputation,
            card.LastActive,
            card.Level,
            card.Location is { } home ? new Coord(home.X, home.Y) : default,
            card.CommanderKey);
    }

    static TuningGuildRole? FindRole(string id) => Rules.Roles.GetValueOrDefault(id);
}
