namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The lanes in which the player has a squad, in all depots around his home.</summary>
public sealed class ExcavationCommandListController : Content
{
    readonly ScrollList<WarDepotOccupantInfo> infiniteScroll;

    public ExcavationCommandListController() => AddChildren(infiniteScroll = new ScrollList<WarDepotOccupantInfo>
    {
        KeyOf = row => (row.WarDepotData.WarDepotId, row.WarDepotOccupant.SquadId),
        Rows =
        {
            { () => new ExcavationMiningItemController(), (item, row) => item.Load(row), row => row.WarDepotOccupant.GetCurrentState()?.Name == WarDepotOccupantState.Mining },
            { () => new ExcavationReinforcingItemController(), (item, row) => item.Load(row) },
        },
        Empty = new EmptyNote("mine", Phrase.Key("EXCAVATION_COMMAND_EMPTY_TEXT")),
    });

    /// <summary>One of the player's squads for each lane.</summary>
    public static IEnumerable<WarDepotOccupantInfo> LoadWarDepotData(WarDepotData data) => data.Occupants.Values
        .Where(squad => squad.IsOwn()).DistinctBy(squad => squad.Lane).Select(squad => new WarDepotOccupantInfo(data, squad));

    public override void Load()
    {
        var depots = PlayerSystem.Instance.PlayerWarDepots;
        infiniteScroll.Items =
        [
            .. depots.GetCurrentWarDepots().SelectMany(id => depots.TryGetPlayerWarDepot(id, out var data) ? LoadWarDepotData(data) : []),
        ];
    }
}

/// <summary>One of the player's squads and the depot where it is.</summary>
public sealed record WarDepotOccupantInfo(WarDepotData WarDepotData, WarDepotOccupant WarDepotOccupant);
