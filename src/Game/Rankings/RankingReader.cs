/*
 * Turns an entity from the service into the entry that podium and rows display, taking names from
 * its attached profile and marking the player's own place or alliance.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Documents;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>Reads the places that the service tells.</summary>
static class RankingReader
{
    /// <summary>Nothing for what is neither a player nor an alliance.</summary>
    public static LeaderboardEntriesData? Read(LeaderboardEntity entity)
    {
        // An unreadable profile is replaced by a blank one, so the fallbacks below apply and the
        // entry still appears.
        var profile = Document.TryRead<RankedProfile>(entity.Profile, out var known) ? known : new RankedProfile();
        var (rank, score) = (entity.Rank ?? 0, entity.BigScore ?? entity.Score ?? 0);
        // Alliances get key 0, by which the code for faces and names tells them from players.
        return entity.Type switch
        {
            LeaderboardEntityType.GROUP => new(profile.GuildName ?? entity.SKey ?? "", "", "", rank, score, 0)
            {
                IsOwn = entity.SKey is { Length: > 0 } id && id == PlayerSystem.Instance.PlayerAlliance.GetPlayerGuildData()?.Id,
            },
            LeaderboardEntityType.PLAYER => new(
                profile.PlayerName ?? "", profile.GuildName ?? "", profile.CommanderKey ?? "", rank, score, entity.IKey ?? 0)
            {
                IsOwn = entity.IKey == Manager.LocalPlayer?.Key,
            },
            _ => null,
        };
    }
}
