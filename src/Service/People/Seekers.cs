namespace Kelvarn.Service.People;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Brings people and alliances of an area together: loners come to those that real players lead, and a real player without an alliance is
/// invited to one.
/// </summary>
sealed class Seekers(
    Crowd crowd, Store store, Roster players, AllianceBook alliances, Admission admission, Rules rules, TimeProvider time) : IHappening
{
    static readonly long pause = (long)TimeSpan.FromMinutes(2).TotalMilliseconds;

    /// <summary>So small an alliance has somebody new each time; the larger it is, the longer that takes.</summary>
    const int Small = 3;

    readonly QVRandom random = new(31);

    // Nobody is asked again who didn't want to come.
    readonly HashSet<long> invited = [];
    long? next;

    public long Due => crowd.IsComplete ? next ??= time.Now + pause : long.MaxValue;

    public void Happen(long now)
    {
        next = now + pause;
        var real = store.Read($"SELECT DISTINCT player FROM accounts", row => row.GetInt64(0)).Select(players.Get).ToList();
        foreach (var player in real)
        {
            if (alliances.Of(player) is not { } own)
                Invite(player, now);
            else if (own.Leader == player.Key && random.Range(0, own.Members.Count) < Small)
                SendSomebody(own, now);
        }
    }

    /// <summary>Somebody joins or, where the door is closed, asks to be let in.</summary>
    void SendSomebody(Alliance alliance, long now)
    {
        var loners = store.Read(
            $"""
            SELECT players.key FROM players JOIN landmarks ON type = 2 AND landmarks.key = players.key
            WHERE alliance IS NULL AND area = {alliance.Facts.AreaId} AND players.key NOT IN (SELECT player FROM accounts)
            """,
            row => row.GetInt64(0));
        if (loners.Count == 0)
            return;
        var turn = new Turn(players.Get(loners[random.Range(0, loners.Count)]), rules.Tables, now);
        turn.Player.SetActive(now);
        if (alliance.IsClosed)
            admission.Apply(turn, new SubmitApplication(alliance.Id));
        else
            admission.Join(turn, alliance);
    }

    void Invite(Player player, long now)
    {
        if (player.Get<HomeBase>().CommandCenterLevel() < rules.Tables.GameConfig.Get<int>(GameConfigKey.cc_req_join_alliance)
            || !invited.Add(player.Key))
            return;
        var all = alliances.In(player.Areas.FirstOrDefault() ?? "").Where(alliance => !players.IsPlayed(alliance.Leader)).ToList();
        if (all.Count == 0)
            return;
        var host = all[random.Range(0, all.Count)];
        admission.Invite(
            new MemberTurn(players.Get(host.Leader), host, rules.Tables, now), new InvitePlayer(player.Key));
    }
}
