namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>The lanes in which the player has a squad, in all depots around his home, below the events that make those richer.</summary>
public sealed class ExcavationCommandListController : Content
{
    readonly ScrollList<ExcavationRow> infiniteScroll;

    public ExcavationCommandListController() => AddChildren(infiniteScroll = new ScrollList<ExcavationRow>
    {
        KeyOf = row => row.Squad is var (depot, squad) ? (depot.WarDepotId, squad.SquadId) : row.Event!.EventId,
        Rows =
        {
            { () => new WarDepotBannerEventActiveController(), (item, row) => item.Load(row.Event!), row => row.Event is not null },
            {
                () => new ExcavationMiningItemController(), (item, row) => item.Load(row.Squad!),
                row => row.Squad!.WarDepotOccupant.GetCurrentState()?.Name == WarDepotOccupantState.Mining
            },
            { () => new ExcavationReinforcingItemController(), (item, row) => item.Load(row.Squad!) },
        },
        Empty = new EmptyNote("mine", Phrase.Key("EXCAVATION_COMMAND_EMPTY_TEXT")),
    });

    /// <summary>One of the player's squads for each lane.</summary>
    public static IEnumerable<WarDepotOccupantInfo> LoadWarDepotData(WarDepotData data) => data.Occupants.Values
        .Where(squad => squad.IsOwn()).DistinctBy(squad => squad.Lane).Select(squad => new WarDepotOccupantInfo(data, squad));

    public override void Load()
    {
        var depots = PlayerSystem.Instance.PlayerWarDepots;
        List<WarDepotData> own = [.. depots.GetCurrentWarDepots().SelectMany(id =>
            depots.TryGetPlayerWarDepot(id, out var data) ? new[] { data } : [])];
        infiniteScroll.Items =
        [
            .. own.Select(FindEvent).OfType<EventDefinition>().Distinct().Select(contest => new ExcavationRow(contest, null)),
            .. own.SelectMany(LoadWarDepotData).Select(squad => new ExcavationRow(null, squad)),
        ];
    }

    static EventDefinition? FindEvent(WarDepotData depot) =>
        DefinitionSystem.Instance.Tables.FindDepotBonus(depot.Definition?.WarDepotKey ?? "", Manager.ServerNowUtc)?.Event;

    /// <summary>Either an event or a squad.</summary>
    sealed record ExcavationRow(EventDefinition? Event, WarDepotOccupantInfo? Squad);
}

/// <summary>One of the player's squads and the depot where it is.</summary>
public sealed record WarDepotOccupantInfo(WarDepotData WarDepotData, WarDepotOccupant WarDepotOccupant);
