namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>
/// A ranking of any length. It opens at the player's own place; more places come from the service as he nears an end of those that
/// are there.
/// </summary>
public abstract class RankedList<TItem> : Holder, IUpdated where TItem : class
{
    /// <summary>How many places are asked for: at the player's own, and when he goes on from there.</summary>
    const int Opening = 16, PageAbove = 5, PageBelow = 6;

    /// <summary>How many of the first page lie above the player's own place.</summary>
    const int Rivals = 3;

    /// <summary>So long it doesn't ask again after a failure, in seconds.</summary>
    const float Rest = 3;

    readonly InfinityScrollRect view;
    readonly LoadingSpinner spinner = new() { Active = false };
    readonly List<TItem> items = [];

    // The places that were asked for so far, with or without a row; none before the first answer.
    int first, next;
    bool isComplete, isAsking;
    float rest;

    // Answers to what was asked before the list was cleared are void.
    int generation;

    /// <param name="arrangement">How the places stand below each other.</param>
    /// <param name="keyOf">By what one is known again.</param>
    protected RankedList(VerticalLayout arrangement, Func<TItem, object> keyOf)
    {
        Place = Place.Fill;
        view = new InfinityVerticalScrollRect(arrangement) { Scrollbar = new ListBar() };
        AddChildren(List = new ScrollList<TItem>(view) { KeyOf = keyOf, StaysAtStart = false, LeadsToStart = false }, spinner);
    }

    /// <summary>The ranking's name at the service.</summary>
    public string LeaderboardKey { get; private set; } = "";

    /// <summary>Whether the last come first.</summary>
    public bool IsAscending { get; private set; }

    /// <summary>The player's own place; 0 when he has none.</summary>
    public int OwnRank { get; private set; }

    /// <summary>The places that have come so far, one after the other.</summary>
    public IReadOnlyList<TItem> Items => items;

    /// <summary>Whether there is more than can be seen at once.</summary>
    public bool IsLong => items.Count > 0 && view.Visible.Y < 1;

    protected ScrollList<TItem> List { get; }

    /// <summary>The first place that has a row here.</summary>
    protected virtual int Top => 1;

    /// <summary>The items that can be seen, counted in rows from the first that is there.</summary>
    protected (float From, float To) Seen
    {
        get
        {
            var from = view.Share.Y * (1 - view.Visible.Y) * items.Count;
            return (from, from + view.Visible.Y * items.Count);
        }
    }

    /// <summary>Reloads the list at the player's own place or, when he has none, at its beginning.</summary>
    public void GoToYourRank()
    {
        var asked = Clear();
        RequestSystem.Instance.TempLeaderboardMemberLookup(
            LeaderboardKey, entity => OnPlayerRank(asked, entity.Rank ?? 0), _ => OnPlayerRank(asked, 0));
    }

    /// <summary>Reloads the list from its beginning.</summary>
    public void RequestTop100()
    {
        Clear();
        Request(Top, Opening, LoadOpening);
    }

    public void Update()
    {
        spinner.Active = isAsking && items.Count == 0;
        rest -= Stage.Current.Time.Delta;
        if (next == 0 || isAsking || rest > 0)
            return;
        var (share, visible) = (view.Share.Y, view.Visible.Y);
        if (!isComplete && (visible >= 1 || (1 - share) * (1 - visible) < visible / 2))
            Request(next, PageBelow, Append);
        else if (first > Top && share * (1 - visible) < visible / 2)
            Request(Math.Max(first - PageAbove, Top), Math.Min(PageAbove, first - Top), Prepend);
        Watch();
    }

    protected void Load(string leaderboard, bool isAscending = false)
    {
        (LeaderboardKey, IsAscending) = (leaderboard, isAscending);
        GoToYourRank();
    }

    /// <summary>Nothing for a place that has no row.</summary>
    protected abstract TItem? Read(LeaderboardEntity entity);

    /// <summary>The player may have scrolled, or the list was cleared.</summary>
    protected virtual void Watch() { }

    int Clear()
    {
        items.Clear();
        List.Items = [];
        (first, next, rest, isComplete, isAsking) = (0, 0, 0, false, true);
        Watch();
        return ++generation;
    }

    void OnPlayerRank(int asked, int rank)
    {
        if (!IsAlive || asked != generation)
            return;
        OwnRank = rank;
        Request(Math.Max(rank - Rivals, Top), Opening, LoadOpening);
    }

    void Request(int start, int count, Action<int, int, IReadOnlyList<LeaderboardEntity>> add)
    {
        isAsking = true;
        var asked = generation;
        Leaderboard.GetEntitiesBetweenRanks(
            LeaderboardKey, start, start + count - 1, IsAscending, includeProfile: true, (entities, error) =>
            {
                if (!IsAlive || asked != generation)
                    return;
                isAsking = false;
                if (error != Error.NONE || entities is null)
                    rest = Rest;
                else
                    add(start, count, entities);
            });
    }

    void LoadOpening(int start, int count, IReadOnlyList<LeaderboardEntity> entities)
    {
        first = next = start;
        Append(start, count, entities);
    }

    void Append(int start, int count, IReadOnlyList<LeaderboardEntity> entities)
    {
        (next, isComplete) = (start + entities.Count, entities.Count < count);
        items.AddRange(entities.Select(Read).OfType<TItem>());
        List.Items = [.. items];
    }

    void Prepend(int start, int count, IReadOnlyList<LeaderboardEntity> entities)
    {
        first = start;
        items.InsertRange(0, entities.Select(Read).OfType<TItem>());
        List.Items = [.. items];
    }
}
