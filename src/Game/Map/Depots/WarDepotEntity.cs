namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Convoys;

/// <summary>A war depot on the map. Who holds it is in its <see cref="WarDepotData"/>.</summary>
public sealed class WarDepotEntity(WarDepotOnMap node) : MapEntity
{
    public override EntityType Type => EntityType.WarDepot;

    /// <summary>Its kind.</summary>
    public string TuningId { get; } = node.TuningId;

    /// <summary>The id by which its data is asked for.</summary>
    public string GroupId { get; } = node.GroupId;

    public override IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys { get; } = ConvoyNodeData.DecodeConvoys(node.Convoys);
}

/// <summary>What the popup of a war depot is about.</summary>
/// <param name="DeslectAction">Called when the popup is gone.</param>
public sealed record WarDepotInfo(Vector2 TilePosition, WarDepotEntity WarDepotEntity, Action DeslectAction);
