namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Quorvel;

/// <summary>The places of a ranking below the podium. The player's own stays at the edge when it is out of sight.</summary>
public sealed class BatchedInfiniteScroll : RankedList<LeaderboardEntriesData>
{
    readonly LeaderboardMemberController topPlayerEntry, bottomPlayerEntry;

    // The player's row as it came last: the list may have gone on without it.
    LeaderboardEntriesData? lastOwn;

    public BatchedInfiniteScroll() : base(new VerticalLayout { Spacing = 4, Padding = new Edges(12, 8) }, entry => entry.Rank)
    {
        List.Rows.Add(() => new LeaderboardMemberController(isOwn: true), Fill, entry => entry.IsOwn);
        List.Rows.Add(() => new LeaderboardMemberController(isOwn: false), Fill);
        AddChildren(
            topPlayerEntry = new LeaderboardMemberController(isOwn: true) { Name = "OwnAbove", Place = Place.FillTop, Active = false },
            bottomPlayerEntry = new LeaderboardMemberController(isOwn: true) { Name = "OwnBelow", Place = Place.FillBottom, Active = false });
        foreach (var pinned in new[] { topPlayerEntry, bottomPlayerEntry })
            pinned.Object.Add(new Button()).Clicked = GoToYourRank;
    }

    /// <summary>Whether the player is far below the first places.</summary>
    public bool IsFarFromTop { get; private set; }

    /// <summary>The first three stand on the podium.</summary>
    protected override int Top => Podium.Places + 1;

    public void Load(LeaderboardData data)
    {
        lastOwn = null;
        Load(data.Key);
    }

    protected override LeaderboardEntriesData? Read(LeaderboardEntity entity) => RankingReader.Read(entity);

    protected override void Watch()
    {
        const int farAway = 6;
        var (from, to) = Seen;
        IsFarFromTop = Items.Count > 0 && Items[0].Rank + from >= farAway;
        // Only a player is held: an alliance finds itself by its name.
        var loaded = Items.FirstOrDefault(entry => entry.IsOwn && entry.Key != 0);
        lastOwn = loaded ?? lastOwn;
        if (Items.Count == 0 || (loaded ?? (OwnRank >= Top ? lastOwn : null)) is not { } own)
        {
            topPlayerEntry.Active = bottomPlayerEntry.Active = false;
            return;
        }
        var index = own.Rank - Items[0].Rank;
        Pin(topPlayerEntry, index + 0.6f < from, own);
        Pin(bottomPlayerEntry, index + 0.4f > to, own);
    }

    static void Fill(LeaderboardMemberController row, LeaderboardEntriesData entry)
    {
        row.Name = $"Rank{entry.Rank}";
        row.Load(entry);
    }

    static void Pin(LeaderboardMemberController row, bool isPinned, LeaderboardEntriesData own)
    {
        if (isPinned && !row.Active)
            row.Load(own);
        row.Active = isPinned;
    }
}
