namespace Kelvarn.Service.Alliances;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Service.Chat;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>All alliances, with who belongs to them and who follows them.</summary>
public sealed class AllianceBook(Store store, Online online, Roster players, Channels channels, Rules rules, TimeProvider time) : IKeeper, IFollower
{
    readonly Dictionary<string, Alliance> known = [];
    readonly Dictionary<string, HashSet<Session>> followers = [];

    public Alliance? Find(string id)
    {
        if (known.TryGetValue(id, out var alliance))
            return alliance;
        alliance = store.Read(
            $"SELECT is_closed, owner FROM alliances WHERE id = {id}",
            row => new Alliance(store, id, row.GetBoolean(0), row.GetInt64(1))).FirstOrDefault();
        if (alliance is not null)
            known.Add(id, alliance);
        return alliance;
    }

    public Alliance? Of(Player player) => player.Alliance is { } id ? Find(id) : null;

    /// <summary>By their ids, in the order in which they were founded.</summary>
    public IReadOnlyList<string> All => store.Read($"SELECT id FROM alliances ORDER BY length(id), id", row => row.GetString(0));

    /// <summary>Those of an area, in the order in which they were founded.</summary>
    public IReadOnlyList<Alliance> In(string area) => [.. All.Select(id => Find(id)!).Where(alliance => alliance.Facts.AreaId == area)];

    public bool IsNameFree(string name, string? except = null) =>
        store.Count($"SELECT count(*) FROM alliances WHERE name = {name} AND id IS NOT {except}") == 0;

    /// <summary>Founds an alliance whose leader and only member is its founder.</summary>
    public Alliance Found(
        Player founder, string name, string tag, string message, string country, string area, bool isClosed, long now)
    {
        // No id is given twice: whoever was invited to the old alliance would find the door of the new one open.
        var ids = new Properties(store, "alliances");
        var number = Math.Max(
            ids.GetNumber("last") ?? 0, store.Count($"SELECT max(CAST(substr(id, 2) AS INTEGER)) FROM alliances")) + 1;
        ids.SetNumber("last", number);
        var id = string.Create(CultureInfo.InvariantCulture, $"a{number}");
        store.Run($"INSERT INTO alliances (id, name, is_closed, owner) VALUES ({id}, {name}, {isClosed}, {founder.Key})");
        var alliance = Find(id)!;
        alliance.Set(new GuildFacts(name, tag, message, country, area, founder.Key, founder.Info.Name, founder.Key, now));
        Admit(alliance, founder, rules.Tables.Guild.TuningGuild.LeaderRole);
        return alliance;
    }

    public void Rename(Alliance alliance, string name) =>
        store.Run($"UPDATE alliances SET name = {name} WHERE id = {alliance.Id}");

    /// <summary>Takes a player in.</summary>
    public void Admit(Alliance alliance, Player player, string role)
    {
        var ties = player.Get<GuildTies>();
        if (ties.Application is { } application)
            Find(application.GuildId)?.Withdraw(player.Key);
        alliance.Uninvite(player.Key);
        player.Set(new GuildTies(alliance.Id, ties.Invitations.Without(alliance.Id), ties.Left, Joined: time.Now));
        player.Belong(alliance.Id, role);
        player.Reach(Deeds.JoinedAlliance, 1);
        BonusPurchases.Share(alliance, player, rules.Tables.Guild.TuningGuild.GuildResearchTreeKey);
        alliance.Describe(player);
        online.Push(player.Key, new MsgPlayerGroupJoined(alliance.Id, player.Key));
        if (online.Find(player.Key) is not null)
            channels.Come(player);
    }

    /// <summary>Lets a player go, who can't come back at once.</summary>
    public void Dismiss(Alliance alliance, Player player, long now)
    {
        Release(alliance, player, now);
        if (online.Find(player.Key) is not null)
            channels.Go(player, alliance.Id);
    }

    /// <summary>Ends an alliance and lets all go who still belong to it.</summary>
    public void Dissolve(Alliance alliance, long now)
    {
        channels.End(alliance.Id);
        foreach (var member in alliance.Members.ToList())
            Release(alliance, players.Get(member), now);
        known.Remove(alliance.Id);
        followers.Remove(alliance.Id);
        store.Run($"DELETE FROM properties WHERE owner = {"alliance " + alliance.Id}");
        store.Run($"DELETE FROM lines WHERE place = {Lines.ChannelOf(alliance.Id).Name}");
        store.Run($"DELETE FROM alliances WHERE id = {alliance.Id}");
    }

    void Release(Alliance alliance, Player player, long now)
    {
        var ties = player.Get<GuildTies>();
        player.Set(ties with { GuildId = null, Left = ties.Left.With(alliance.Id, now) });
        player.Belong(null, "");
        BonusPurchases.Share(null, player, rules.Tables.Guild.TuningGuild.GuildResearchTreeKey);
        Help.Withdraw(player, alliance);
        alliance.Forget(player.Key);
        if (online.Find(player.Key) is not { } session)
            return;
        // From now on he is told nothing about it.
        Unfollow(alliance.Id, session);
        session.Push(new MsgPlayerGroupLeft(alliance.Id, player.Key));
    }

    public void Follow(string id, Session session)
    {
        if (!followers.TryGetValue(id, out var sessions))
            followers.Add(id, sessions = []);
        if (sessions.Add(session))
            session.Ended.Subscribe(this, ended => Unfollow(id, ended));
    }

    public void Unfollow(string id, Session session) => followers.GetValueOrDefault(id)?.Remove(session);

    void IFollower.Follow(Player player) => Of(player)?.Describe(player);

    void IKeeper.TellNews()
    {
        foreach (var alliance in known.Values)
        {
            if (alliance.TakeNews() is not { } news)
                continue;
            foreach (var session in followers.GetValueOrDefault(alliance.Id) ?? [])
                session.Push(new MsgGroupUpdate(alliance.Id, news));
        }
    }

    void IKeeper.Forget() => known.Clear();
}
