namespace Kelvarn.Service.People;

using System.Globalization;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Chat;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Lets other people talk now and then, in the rooms and wherever a real player is a member. What they would have said in the
/// last hours without a service is there when it starts.
/// </summary>
sealed class Chatter(
    Crowd crowd, Store store, Roster players, AllianceBook alliances, Land land, Lines lines, Rules rules, TimeProvider time)
    : IHappening
{
    const int Remembered = 15;

    /// <summary>Seconds between two talks.</summary>
    const int ShortestPause = 4 * 60, LongestPause = 15 * 60;

    static readonly long longestSilence = (long)TimeSpan.FromHours(2).TotalMilliseconds;

    readonly IReadOnlyList<Talk> talks = Talk.ReadAll();
    readonly Queue<Talk> lately = [];
    readonly Queue<(long Moment, Conversation Place, long Speaker, string Text)> planned = [];
    QVRandom? random;
    long? pause;

    public long Due
    {
        get
        {
            if (!crowd.IsComplete)
                return long.MaxValue;
            if (planned.TryPeek(out var next))
                return next.Moment;
            // Talk goes on behind all that has been said, wherever that was. Nobody cuts a newcomer short.
            pause ??= 1000 * (store.Count($"SELECT max(time) FROM lines") + ShortestPause);
            return Math.Max(pause.Value, time.Now - longestSilence);
        }
    }

    public void Happen(long now)
    {
        if (planned.TryDequeue(out var line))
        {
            var player = players.Get(line.Speaker);
            var commander = player.GetFace();
            lines.Say(
                line.Place, player.Key, player.Info.Name, $"/commanderKey {commander} /message {line.Text}",
                moment: DateTimeOffset.FromUnixTimeMilliseconds(line.Moment));
            return;
        }
        if (random is null)
        {
            random = new QVRandom((int)(now / 1000 % int.MaxValue));
            RememberLast();
        }
        var moment = Due;
        pause = moment + random.Range(ShortestPause, LongestPause) * 1000L;
        Plan(moment);
    }

    /// <summary>What was said before the service ended isn't said again at once.</summary>
    void RememberLast()
    {
        var said = store.Read($"SELECT text FROM lines ORDER BY id DESC LIMIT {Remembered * 4}", row => row.GetString(0));
        foreach (var talk in talks.Where(talk => said.Exists(text => text.EndsWith(Longest(talk), StringComparison.Ordinal))))
            lately.Enqueue(talk);

        // Names and places stand before the end of a line, if at all.
        static string Longest(Talk talk) => talk.Lines.Select(line => line.Text[(line.Text.LastIndexOf('}') + 1)..]).MaxBy(end => end.Length)!;
    }

    /// <summary>Chooses a place, people who are there, and something that they haven't said lately.</summary>
    void Plan(long moment)
    {
        var (place, language, people) = ChoosePlace();
        var fitting = talks
            .Where(talk => talk.Language == language && talk.IsFor(place.IsRoom))
            .Where(talk => talk.SpeakerCount <= people.Count && !lately.Contains(talk))
            .ToList();
        if (fitting.Count == 0)
            return;
        var talk = Pick(fitting);
        lately.Enqueue(talk);
        if (lately.Count > Remembered)
            lately.Dequeue();

        var speakers = new List<Player>();
        while (speakers.Count < talk.SpeakerCount)
        {
            if (players.Get(Pick(people)) is var speaker && !speakers.Contains(speaker))
                speakers.Add(speaker);
        }
        foreach (var (speaker, text) in talk.Lines)
        {
            planned.Enqueue((moment, place, speakers[speaker].Key, Fill(text, speakers)));
            moment += random!.Range(10, 50) * 1000L;
        }
        // The next talk begins after this one.
        pause += moment - planned.Peek().Moment;
    }

    (Conversation Place, string Language, IReadOnlyList<long> People) ChoosePlace()
    {
        var visited = store.Read(
            $"SELECT DISTINCT alliance FROM players JOIN accounts ON player = key WHERE alliance IS NOT NULL",
            row => row.GetString(0));
        if (visited.Count > 0 && random!.Value < 0.5f && alliances.Find(Pick(visited)) is { } alliance)
        {
            var members = store.Read(
                $"SELECT key FROM players WHERE alliance = {alliance.Id} AND key NOT IN (SELECT player FROM accounts)",
                row => row.GetInt64(0));
            return (Lines.ChannelOf(alliance.Id), LanguageOf(alliance.Id), members);
        }
        var area = Pick(land.PlayedAreas).Name;
        var language = random!.Value < 0.8f ? "en" : Pick(["es", "ru", "ar"]);
        var neighbours = store.Read($"""
            SELECT players.key, alliance FROM players JOIN landmarks ON type = 2 AND landmarks.key = players.key
            WHERE area = {area} AND players.key NOT IN (SELECT player FROM accounts)
            """, row => (Key: row.GetInt64(0), Alliance: row.IsDBNull(1) ? null : row.GetString(1)));
        var speakers = neighbours.Where(one => LanguageOf(one.Alliance) == language).Select(one => one.Key);
        return (Lines.RoomOf(area), language, [.. speakers]);
    }

    string LanguageOf(string? alliance) =>
        alliance is null ? "en" : Languages.Of(rules.Tables, alliances.Find(alliance)!.Facts.Country);

    T Pick<T>(IReadOnlyList<T> all) => all[random!.Range(0, all.Count)];

    static string Fill(string text, IReadOnlyList<Player> speakers)
    {
        var home = speakers[0].Get<Places>().Locations.Values.FirstOrDefault();
        text = text
            .Replace("{x}", home?.X.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal)
            .Replace("{y}", home?.Y.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
        for (var i = 0; i < speakers.Count; i++)
            text = text.Replace($"{{{(char)('A' + i)}}}", speakers[i].Info.Name, StringComparison.Ordinal);
        return text;
    }
}
