/*
 * Answers applications and invitations for players whom nobody plays, once patience has passed.
 * Waiting turns the open ties of those in Asking into due times and actions; Due keeps the
 * earliest, and Happen runs what is due. Happen then drops both caches, so the next look reads the
 * store again. Between those reads, Follow adds players whose ties have changed.
 */
namespace Kelvarn.Service.People;

using Kelvarn.Alliance;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Has other people answer, after a while, players who want to join their alliance or invite them to another.</summary>
sealed class Hosts(Store store, Roster players, AllianceBook alliances, Admission admission, Rules rules) : IHappening, IFollower
{
    static readonly long patience = (long)TimeSpan.FromMinutes(3).TotalMilliseconds;

    // Players with an application or invitations, and what tells new ones from those that were looked at.
    Dictionary<long, long>? asking;
    long? due;

    Dictionary<long, long> Asking => asking ??= store.Read($"""
        SELECT DISTINCT CAST(substr(owner, length('player ') + 1) AS INTEGER) FROM properties
        WHERE owner LIKE 'player %' AND (name = 'guild_application' OR name = 'guild_invitations' AND length(value) > 1)
        """, row => row.GetInt64(0)).ToDictionary(player => player, _ => 0L);

    public long Due => due ??= Waiting().Select(waiting => waiting.Due).DefaultIfEmpty(long.MaxValue).Min();

    public void Happen(long now)
    {
        // The list is complete before the first answer runs, since answers can change the ties
        // that Waiting walks through.
        foreach (var (_, answer) in Waiting().Where(waiting => waiting.Due <= now).ToList())
            answer(now);
        (asking, due) = (null, null);
    }

    public void Follow(Player player)
    {
        var ties = player.Get<GuildTies>();
        // The sum of expirations stands for the state of his ties: 1000 and 2000 give 3000, and
        // the same sum again leaves due alone. Players read from the store start at 0, so their
        // first open ties count as new.
        var sum = (ties.Application?.Expiration ?? 0) + ties.Invitations.Values.Sum(invitation => invitation.Expiration);
        if (sum == 0 || Asking.GetValueOrDefault(player.Key) == sum)
            return;
        Asking[player.Key] = sum;
        due = null;
    }

    IEnumerable<(long Due, Action<long> Answer)> Waiting()
    {
        var lifetime = Admission.LifetimeOf(rules.Tables);
        foreach (var player in Asking.Keys.ToList().Select(players.Get))
        {
            var ties = player.Get<GuildTies>();
            // Expiration less lifetime gives the start: with a lifetime of 500,000, an expiration
            // of 600,000 is due at 280,000.
            if (ties.Application is { } application && alliances.Find(application.GuildId) is { } asked && !players.IsPlayed(asked.Leader))
                yield return (application.Expiration - lifetime + patience, _ => admission.Decide(asked, player, rules.Tables));
            if (players.IsPlayed(player.Key))
                continue;
            foreach (var (id, invitation) in ties.Invitations)
                yield return (invitation.Expiration - lifetime + patience, now => Accept(player, id, now));
        }
    }

    /// <summary>Whoever can't come declines.</summary>
    void Accept(Player player, string id, long now)
    {
        var turn = new Turn(player, rules.Tables, now);
        player.SetActive(now);
        // Join returns null on success; anything else, or an alliance that is gone, declines.
        if (alliances.Find(id) is not { } alliance || admission.Join(turn, alliance) is not null)
            admission.Decline(turn, new DeclineInvitation(id));
    }
}
