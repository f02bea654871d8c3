namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>The areas besides the player's own, in the order that he wants.</summary>
public sealed class LOD4BatchedScrollController : RankedList<LOD4ServerData>
{
    const string AREA_POPULATION_LEADERBOARD = "area_population";
    const string AREA_RANK_LEADERBOARD = "area_rank";
    const string AREA_ALPHABETICAL = "areas_alphabetic";

    /// <summary>By <see cref="ServerSortCriteria"/>. The first in the alphabet has the highest score.</summary>
    static readonly (string Board, bool IsAscending)[] orders =
    [
        (AREA_POPULATION_LEADERBOARD, true), (AREA_POPULATION_LEADERBOARD, false), (AREA_RANK_LEADERBOARD, true),
        (AREA_RANK_LEADERBOARD, false), (AREA_ALPHABETICAL, false), (AREA_ALPHABETICAL, true),
    ];

    LOD4ServerData? chosen;

    public LOD4BatchedScrollController() : base(new VerticalLayout { Spacing = 8, Padding = 12 }, area => area.Id) =>
        List.Rows.Add(() => new LOD4ServerListItemController(), (row, area) =>
        {
            row.Load(area, chosen?.Id == area.Id, chosen?.Id == area.Id);
            row.Clicked = () => Choose(area);
        });

    /// <summary>What the areas are put in order by.</summary>
    public enum ServerSortCriteria
    {
        POPULATION_ASCENDING,
        POPULATION_DESCENDING,
        RANK_ASCENDING,
        RANK_DESCENDING,
        NAME_ASCENDING,
        NAME_DESCENDING,
    }

    /// <summary>Told the area that the player has tapped.</summary>
    public Action<LOD4ServerData>? Selected { get; init; }

    public void Load() => OnSortOrderChanged((int)ServerSortCriteria.POPULATION_ASCENDING);

    public void OnSortOrderChanged(int criterion) => Load(orders[criterion].Board, orders[criterion].IsAscending);

    /// <summary>The player's own area stands above the list.</summary>
    protected override LOD4ServerData? Read(LeaderboardEntity entity) =>
        entity.SKey == PlayerSystem.Instance.PlayerLocation.HomeAreaId ? null : LOD4ServerData.Read(entity);

    void Choose(LOD4ServerData area)
    {
        chosen = area;
        List.Refresh();
        Selected?.Invoke(area);
    }
}
