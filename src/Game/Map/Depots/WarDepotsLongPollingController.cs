namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>Asks for news of the war depots that the player sees. His own are asked for wherever he is.</summary>
public sealed class WarDepotsLongPollingController : Component, IUpdated
{
    // By their ids.
    readonly Dictionary<string, WarDepotEntity> entities = [];
    float left;

    /// <summary>Seconds.</summary>
    public int UpdateTime { get; init; } = 10;

    public void Update()
    {
        left -= Stage.Current.Time.Delta;
        if (left > 0)
            return;
        left = UpdateTime;
        Refresh();
    }

    /// <summary>Asks now.</summary>
    public void Refresh()
    {
        foreach (var depot in entities.Values.Where(depot => LOD2Map.Instance.GetTileAtGameCoord(depot.Origin) is not null))
            UpdateWarDepotData(depot.GroupId);
    }

    protected override void Started()
    {
        foreach (var depot in MapSystem.Instance.GetAllMapEntities().Values.OfType<WarDepotEntity>())
            Follow(depot);
        left = UpdateTime;
        MapSystem.Instance.MapEventHandler.Subscribe(this, OnMapUpdated);
    }

    void OnMapUpdated(MapEventArgs change)
    {
        if (MapSystem.Instance.GetWarDepotEntity(change.Coord) is { } depot)
            Follow(depot);
    }

    void Follow(WarDepotEntity depot)
    {
        entities[depot.GroupId] = depot;
        UpdateWarDepotData(depot.GroupId);
    }

    static void UpdateWarDepotData(string groupId)
    {
        var depots = PlayerSystem.Instance.PlayerWarDepots;
        if (!depots.GetCurrentWarDepots().Contains(groupId))
            depots.FetchWarDepotData(groupId);
    }
}
