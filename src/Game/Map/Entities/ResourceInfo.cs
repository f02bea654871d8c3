namespace Kelvarn.MapTypes;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>A field from which trucks bring goods.</summary>
public sealed class ResourceInfo(ResourceOnMap node) : MapEntity
{
    public override EntityType Type => EntityType.Resource;

    /// <summary>Its row in the table of fields.</summary>
    public string ResourceId { get; } = node.TuningId;

    public string Name { get; } = node.Name;
    public int Tier { get; } = node.Tier;

    /// <summary>What it held before anybody came.</summary>
    public int Amount { get; } = node.Amount;

    public long GatherTime { get; } = node.GatherTime;
    public long LastUpdate { get; } = node.LastUpdate;

    /// <summary>When it will be gone; 0 for never.</summary>
    public long ExpirationTimestamp { get; } = node.Expiration;

    public IReadOnlyList<ResourceTileConvoyData> ConvoysData { get; } =
    [
        .. node.Timeline.Select(truck => new ResourceTileConvoyData(truck.ConvoyId, truck.Amount, truck.Begin, truck.End, truck.Rate)),
    ];

    public override IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys { get; } = ConvoyNodeData.DecodeConvoys(node.Convoys);

    public static ResourceInfo FromTutorialSpawn(long key, TutorialSpawn spawn)
    {
        var field = DefinitionSystem.Instance.Tables.ResourceTiles.Get(spawn.TuningId);
        return new ResourceInfo(new ResourceOnMap(
            spawn.Type, spawn.TuningId, "", 0, field?.Amount ?? 0, (int)((field?.ConvoyHarvestSeconds ?? 0) * 1000), 0, 0, [],
            new Dictionary<string, IReadOnlyList<string>>()))
        {
            Id = key, Area = new Point4i(spawn.Position.X, spawn.Position.Y, 1, 1),
        };
    }

    public bool IsDepleted => (ExpirationTimestamp != 0 && ExpirationTimestamp < Manager.ServerNowUtc) || Amount < 1;

    /// <summary>What the trucks that are there or on their way leave for others.</summary>
    public int Unclaimed => Amount - ConvoysData.Sum(truck => truck.Capacity);

    /// <summary>What trucks have taken by now.</summary>
    public int CalculateConsumedResources() => ConvoysData.Sum(truck => truck.TakenAt(Manager.ServerNowUtc));
}

/// <summary>A truck's share of a field.</summary>
/// <param name="Rate">What it loads in a millisecond.</param>
public sealed record ResourceTileConvoyData(string ConvoyId, int Capacity, long InitialTime, long FinalTime, float Rate)
{
    public int TakenAt(long now) =>
        now <= InitialTime ? 0 : now >= FinalTime ? Capacity : (int)MathF.Round(Rate * (now - InitialTime));
}
