namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>
/// The alliances that the player can join. More come from the service as he nears the end; of each it asks once what it is like,
/// leaves out those of other areas, and shows those that speak his language before the others that came with them.
/// </summary>
public sealed class GuildsBatchedInfiniteScroll : Holder, IUpdated
{
    const int FirstPage = 10, NextPages = 6;

    /// <summary>So long it doesn't ask again after a failure, in seconds.</summary>
    const float Rest = 3;

    readonly Dictionary<string, AllianceSummary> cachedAllianceSummary = [];
    readonly List<AllianceSummary> guilds = [];
    readonly InfinityVerticalScrollRect view;
    readonly ScrollList<AllianceSummary> list;
    readonly LoadingSpinner spinner;

    // The last rank that was asked for.
    int lastRank;
    bool isComplete, isAsking;
    float rest;

    // Answers to what was asked before the list was cleared are void.
    int generation;

    public GuildsBatchedInfiniteScroll()
    {
        Place = Place.Fill;
        AddChildren(
            list = new ScrollList<AllianceSummary>(view = new InfinityVerticalScrollRect(
                new VerticalLayout { Spacing = 8, Padding = new Edges(14, 4, 14, 14) })
            {
                Scrollbar = new ListBar(),
            })
            {
                KeyOf = guild => guild.Id,
                Rows =
                {
                    { () => new GuildElementController(), (row, guild) => row.Load(guild, key => loadGuildDetails?.Invoke(key)) },
                },
            },
            spinner = new LoadingSpinner { Active = false });
    }

    Action<string>? loadGuildDetails;

    /// <summary>Whether it shows what was searched for.</summary>
    public bool ShowsSearch { get; private set; }

    /// <summary>Others are on their way, so nobody is led to one that is about to make room for them.</summary>
    public bool IsSearching
    {
        get;
        set => list.Active = !(field = value);
    }

    /// <summary>Nothing to show, and nothing on its way.</summary>
    public bool IsEmpty => guilds.Count == 0 && !isAsking && rest <= 0;

    /// <param name="loadDetails">Told the id of an alliance that the player wants to look at.</param>
    public void Load(Action<string> loadDetails)
    {
        loadGuildDetails = loadDetails;
        ShowAvailable();
    }

    /// <summary>Returns to all that the player can join.</summary>
    public void ShowAvailable()
    {
        ClearView();
        RequestMore(FirstPage);
    }

    /// <summary>Shows only what was found.</summary>
    public void ShowFound(IReadOnlyList<LeaderboardEntry> found)
    {
        ClearView();
        (ShowsSearch, isComplete) = (true, true);
        AddGuilds(found);
    }

    public void Update()
    {
        rest -= Stage.Current.Time.Delta;
        var isAtEnd = view.Visible.Y >= 1 || (1 - view.Share.Y) * (1 - view.Visible.Y) < view.Visible.Y / 2;
        if (loadGuildDetails is not null && !isComplete && !isAsking && rest <= 0 && isAtEnd)
            RequestMore(lastRank == 0 ? FirstPage : NextPages);
        spinner.Active = IsSearching || ((isAsking || rest > 0) && guilds.Count == 0);
    }

    void ClearView()
    {
        generation++;
        guilds.Clear();
        (lastRank, rest, isComplete, isAsking, ShowsSearch) = (0, 0, false, false, false);
        list.Items = [];
    }

    void RequestMore(int count)
    {
        if (!Manager.IsOnline)
        {
            rest = Rest;
            return;
        }
        var asked = generation;
        var first = lastRank + 1;
        (isAsking, lastRank) = (true, lastRank + count);
        RequestSystem.Instance.GetAvailableGuilds(first, lastRank, Add, _ => Retry());

        void Add(IReadOnlyList<LeaderboardEntry> page)
        {
            if (!IsAlive || asked != generation)
                return;
            isComplete = page.Count == 0;
            AddGuilds(page);
        }

        void Retry()
        {
            if (IsAlive && asked == generation)
                (isAsking, lastRank, rest) = (false, first - 1, Rest);
        }
    }

    /// <summary>In their order, whichever is known first.</summary>
    void AddGuilds(IReadOnlyList<LeaderboardEntry> page)
    {
        var (asked, missing) = (generation, page.Count);
        isAsking = missing > 0;
        foreach (var entry in page)
            RequestGuildData(entry.Key, () =>
            {
                if (--missing > 0 || !IsAlive || asked != generation)
                    return;
                isAsking = false;
                var home = PlayerSystem.Instance.PlayerLocation.HomeAreaId;
                guilds.AddRange(page
                    .Select(one => cachedAllianceSummary.GetValueOrDefault(one.Key))
                    .OfType<AllianceSummary>()
                    .Where(guild => guild.AreaId == home && !guilds.Contains(guild))
                    .OrderByDescending(guild => guild.Accessibility == RecruitmentType.Open && GuildRules.SpeaksOwnLanguage(guild.Country)));
                list.Items = [.. guilds];
            });
    }

    void RequestGuildData(string guildKey, Action done)
    {
        if (cachedAllianceSummary.ContainsKey(guildKey))
        {
            done();
            return;
        }
        AllianceSystem.Instance.GetAllianceSummary(guildKey, summary =>
        {
            if (summary is not null)
                cachedAllianceSummary[guildKey] = summary;
            done();
        });
    }
}
