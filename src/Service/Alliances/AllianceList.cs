namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rankings;
using Kelvarn.Service.Scripts;

/// <summary>Shows players which alliances there are.</summary>
sealed class AllianceList(AllianceBook alliances, Roster players, MostHonouredAlliances honoured) : IScripts
{
    const int LongestPage = 100;

    public Answer<string> Own(Turn turn, GetGuildName question) =>
        turn.Player.Alliance is { } own ? own : new Refused("not_in_an_alliance");

    public Answer<string> Tell(Turn turn, GuildQuestion question) =>
        question.Command != GuildQuestion.OtherPlayersAlliance ? new Refused("unknown_script")
        : players.Find(question.PlayerKey) is { } player ? alliances.Of(player)?.Facts.Name ?? ""
        : new Refused("no_such_player");

    /// <summary>A name is found by any part of it, a tag by all of it.</summary>
    public Answer<IReadOnlyList<string>> Search(Turn turn, SearchGuilds question)
    {
        var text = question.Text.Trim();
        return alliances.All.Where(IsMeant).Take(LongestPage).ToList();

        bool IsMeant(string id)
        {
            var facts = alliances.Find(id)!.Facts;
            return text != "" && (facts.Name.Contains(text, StringComparison.CurrentCultureIgnoreCase)
                || facts.Tag.Equals(text, StringComparison.CurrentCultureIgnoreCase));
        }
    }

    /// <summary>Those of the player's area: first the ones that anybody can join at once, and of these the most honoured.</summary>
    public Answer<IReadOnlyList<LeaderboardEntry>> List(Turn turn, GetAvailableGuilds question) => turn.Player.Areas is [var home, ..]
        ? honoured.Read(home)
            .OrderByDescending(alliance => IsOpen(alliances.Find(alliance.Key)!, turn.Tables))
            .Select((alliance, index) => new LeaderboardEntry(alliance.Key, index + 1, alliance.Score, "guild"))
            .Where(alliance => alliance.Rank >= question.First && alliance.Rank <= question.Last)
            .ToList()
        : new List<LeaderboardEntry>();

    public Answer<AllianceSummary> Summarize(Turn turn, GetGuildSummary question) =>
        alliances.Find(question.GuildId)?.Summary() is { } summary ? summary : new Refused("no_such_alliance");

    public Answer<GuildsPage> Page(Turn turn, GetGuildsPage question)
    {
        var size = Math.Clamp(question.PageSize, 1, LongestPage);
        var all = alliances.All;
        var page = Math.Max(question.Page, 1);
        var pageCount = Math.Max(1, (all.Count + size - 1) / size);
        return new GuildsPage([.. all.Skip((page - 1) * size).Take(size)], pageCount);
    }

    static bool IsOpen(Alliance alliance, Tables tables) =>
        !alliance.IsClosed && alliance.Members.Count < tables.Guild.TuningGuild.MaxSize;
}
