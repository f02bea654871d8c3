namespace Kelvarn.Service.People;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Base;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Chat;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// Lets other people talk with real players about what has really happened: to these, and to themselves. Whoever is spoken to answers.
/// They take their time, and one speaks where five could.
/// </summary>
sealed class Companions(
    Crowd crowd, Store store, Roster players, AllianceBook alliances, Land land, Lines lines, CampBattles camps, GiftsForAll gifts,
    Rules rules, TimeProvider time)
    : IHappening, IFollower
{
    const string Won = "won", Held = "held", Raided = "raided", Joined = "joined";

    static readonly long second = (long)TimeSpan.FromSeconds(1).TotalMilliseconds;
    static readonly long minute = 60 * second;

    /// <summary>After a remark about something, a conversation has so long for itself.</summary>
    static readonly long breath = 3 * minute;

    /// <summary>What the winner of a camp sends to his allies, and what they have for somebody new.</summary>
    const string Gift = "alliance_gift";

    /// <summary>What they find there for the stores of the alliance.</summary>
    static readonly string[] spoils = ["titanium", "chromium", "cobalt", "hydrogen", "uranium"];

    /// <summary>Camps so near to a real player are left to him.</summary>
    const int Courtesy = 25;

    readonly Remarks remarks = new();
    readonly QVRandom random = new(29);
    readonly Dictionary<long, Life> lives = [];
    readonly Dictionary<long, string> languages = [];
    readonly Dictionary<Conversation, long> lastRemarks = [];
    readonly List<Plan> plans = [];
    bool isListening;
    long? nextCamp;

    /// <summary>What was known of a player when he last changed.</summary>
    readonly record struct Life(string? Alliance, string Role, int Center, long LastBattle);

    /// <param name="Speaker">Nobody yet for whoever is there then.</param>
    /// <param name="About">The player to whom it is said.</param>
    sealed record Plan(
        long Moment, Conversation Place, string Occasion, long Speaker, Player About, int Level = 0, (int X, int Y) Spot = default)
    {
        public bool IsAnswer { get; init; }
    }

    public long Due
    {
        get
        {
            if (!crowd.IsComplete)
                return long.MaxValue;
            if (!isListening)
            {
                isListening = true;
                lines.Said.Subscribe(this, Hear);
            }
            nextCamp ??= time.Now + random.Range(8, 20) * minute;
            return plans.Select(plan => plan.Moment).Append(nextCamp.Value).Min();
        }
    }

    public void Happen(long now)
    {
        foreach (var plan in plans.Where(plan => plan.Moment <= now).ToList())
        {
            plans.Remove(plan);
            Say(plan);
        }
        if (nextCamp <= now)
        {
            nextCamp = now + random.Range(25, 60) * minute;
            TakeCamp(now);
        }
    }

    public void Follow(Player player)
    {
        if (!crowd.IsComplete)
            return;
        var fought = player.Get<BattleLog>().Battles?.FirstOrDefault();
        var now = new Life(player.Alliance, player.Role, player.Get<HomeBase>().CommandCenterLevel(), fought?.Time ?? 0);
        var isKnown = lives.TryGetValue(player.Key, out var before);
        lives[player.Key] = now;
        if (!isKnown || now == before)
            return;
        var isReal = IsReal(player.Key);
        if (now.Alliance != before.Alliance)
        {
            if (now.Alliance is not null && isReal)
                Remark(Joined, player);
        }
        else if (now.Role != before.Role && RankOf(now.Role) < RankOf(before.Role))
        {
            Remark("promoted", player);
        }
        else if (now.Center > before.Center && before.Center > 0)
        {
            Remark(isReal ? "raised" : "built", player, now.Center, speaker: isReal ? 0 : player.Key);
        }
        else if (now.LastBattle > before.LastBattle && isReal)
        {
            var isWon = fought!.Result == SettledBattle.Win;
            if (fought.Entry == FoughtBattle.Defence)
                Remark(isWon ? Held : Raided, player);
            else if (isWon && fought.Type == OpenBattle.Camp)
                Remark(Won, player, spot: (fought.X, fought.Y));
        }
    }

    /// <summary>Somebody has helped a player with his work.</summary>
    public void HaveHelped(long helper, Player helped)
    {
        if (IsReal(helped.Key))
            Remark("help", helped, speaker: helper);
    }

    /// <summary>Has somebody speak of it soon, unless there has been a remark just now.</summary>
    void Remark(string occasion, Player about, int level = 0, (int, int) spot = default, long speaker = 0)
    {
        if (PlaceOf(about) is not { } place || time.Now - lastRemarks.GetValueOrDefault(place) < breath)
            return;
        lastRemarks[place] = time.Now;
        plans.Add(new Plan(time.Now + random.Range(6, 25) * second, place, occasion, speaker, about, level, spot));
    }

    /// <summary>One answers, to the last that was said; whoever goes on writing is heard out.</summary>
    void Hear(Lines.Line line)
    {
        if (line.Player == 0 || !crowd.IsComplete)
            return;
        if (!IsReal(line.Player))
        {
            players.Get(line.Player).SetActive(time.Now);
            return;
        }
        var heard = Hearing.Of(line.Message);
        if (heard.Language is { } language)
            languages[line.Player] = language;
        plans.RemoveAll(plan => plan.IsAnswer && plan.Place == line.Place);
        var named = PeopleIn(line.Place, line.Player)
            .FirstOrDefault(key => line.Message.Contains(players.Get(key).Info.Name, StringComparison.OrdinalIgnoreCase));
        plans.Add(new Plan(
            time.Now + random.Range(4, 11) * second, line.Place, heard.Occasion, named, players.Get(line.Player),
            Spot: heard.Place ?? default) { IsAnswer = true });
    }

    void Say(Plan plan)
    {
        var people = PeopleIn(plan.Place, plan.About.Key);
        var key = plan.Speaker != 0 ? plan.Speaker : people.Count > 0 ? people[random.Range(0, people.Count)] : 0;
        if (key == 0)
            return;
        var speaker = players.Get(key);
        var language = languages.GetValueOrDefault(plan.About.Key) ?? LanguageIn(plan.Place, plan.About);
        var text = remarks.Find(plan.Occasion, key, language, plan.Level + plan.Spot.X + plan.Spot.Y)
            .Replace("{x}", Show(plan.Spot.X), StringComparison.Ordinal)
            .Replace("{y}", Show(plan.Spot.Y), StringComparison.Ordinal)
            .Replace("{n}", Show(plan.Level), StringComparison.Ordinal)
            .Replace("{A}", plan.About.Name ?? Remarks.Nameless(language), StringComparison.Ordinal);
        var commander = speaker.GetFace();
        lines.Say(plan.Place, key, speaker.Info.Name, $"/commanderKey {commander} /message {text}");
        // Only the first alliance welcomes him so: nobody shall go from one to the next for its gifts.
        if (plan.Occasion == Joined && plan.About.Get<GuildTies>().Left.Count == 0)
            gifts.Send(speaker, Gift);

        static string Show(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Somebody takes a camp near his base, as everybody can see on the map. His alliance hears of it and gets its share.</summary>
    void TakeCamp(long now)
    {
        var real = store.Read($"SELECT DISTINCT player FROM accounts", row => row.GetInt64(0)).Select(players.Get).ToList();
        foreach (var alliance in real.Select(player => player.Alliance).OfType<string>().Distinct())
        {
            var members = PeopleIn(Lines.ChannelOf(alliance), 0);
            if (members.Count == 0)
                continue;
            var winner = players.Get(members[random.Range(0, members.Count)]);
            if (HomeOf(winner) is not { } home)
                continue;
            var camp = land.All(AreaEntityType.ELEMENT)
                .Where(site => winner.Areas.Contains(site.Area) && Documents.Document.Read<NodeOnMap>(site.Card).Kind == NodeOnMap.Camp)
                .Where(site => !real.Exists(player => HomeOf(player) is { } place && Distance(site, place) < Courtesy))
                .MinBy(site => Distance(site, home));
            if (camp is null)
                continue;
            camps.Take(camp.Key, winner);
            winner.SetActive(now);
            gifts.Send(winner, Gift);
            alliances.Find(alliance)!.Store(spoils[random.Range(0, spoils.Length)], random.Range(2, 6) * 10);
            lastRemarks[Lines.ChannelOf(alliance)] = now;
            var spot = (camp.Place.X, camp.Place.Y);
            plans.Add(new Plan(now + minute, Lines.ChannelOf(alliance), "camp", winner.Key, winner, Spot: spot));
        }

        static int Distance(Landmark site, (int X, int Y) home) =>
            Math.Max(Math.Abs(site.Place.X - home.X), Math.Abs(site.Place.Y - home.Y));
    }

    static (int X, int Y)? HomeOf(Player player) =>
        player.Get<Places>().Locations.Values.FirstOrDefault() is { } home ? (home.X, home.Y) : null;

    /// <summary>Where his friends are: his alliance or, without one, his area.</summary>
    static Conversation? PlaceOf(Player player) =>
        player.Alliance is { } alliance ? Lines.ChannelOf(alliance)
        : player.Areas is [var area, ..] ? Lines.RoomOf(area)
        : null;

    /// <summary>Those whom nobody plays; in an area the nearest neighbours of a player.</summary>
    List<long> PeopleIn(Conversation place, long near)
    {
        const int neighbours = 12;
        if (!place.IsRoom)
        {
            var alliance = place.Name[Lines.ChannelOf("").Name.Length..];
            return store.Read(
                $"SELECT key FROM players WHERE alliance = {alliance} AND key NOT IN (SELECT player FROM accounts)",
                row => row.GetInt64(0));
        }
        var (x, y) = near != 0 ? HomeOf(players.Get(near)) ?? default : default;
        var area = place.Name[Lines.RoomOf("").Name.Length..];
        return store.Read($"""
            SELECT key FROM landmarks WHERE type = 2 AND area = {area} AND key NOT IN (SELECT player FROM accounts)
            ORDER BY abs(x - {x}) + abs(y - {y}) LIMIT {neighbours}
            """, row => row.GetInt64(0));
    }

    string LanguageIn(Conversation place, Player about)
    {
        // Who tells of himself speaks as his alliance does.
        var alliance = place.IsRoom ? null : alliances.Find(about.Alliance ?? "");
        return alliance is null ? "en" : Languages.Of(rules.Tables, alliance.Facts.Country);
    }

    int RankOf(string role) => rules.Tables.Guild.Roles.GetValueOrDefault(role)?.RankOrder ?? int.MaxValue;

    bool IsReal(long player) => store.Count($"SELECT count(*) FROM accounts WHERE player = {player}") > 0;
}
