namespace Kelvarn.Map;

using Kelvarn.Convoys;

/// <summary>A place where missions of a campaign are played.</summary>
public sealed class PVECampaignEntity(CampaignOnMap node) : MapEntity
{
    public override EntityType Type => EntityType.PVECampaign;

    /// <summary>In the order in which they are played.</summary>
    public IReadOnlyList<string> MissionTuningKeys { get; } = node.Missions;

    public override IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys { get; } = ConvoyNodeData.DecodeConvoys(node.Convoys);
}

public sealed class MonumentEntity(MonumentOnMap node) : MapEntity
{
    public override EntityType Type => EntityType.Monument;

    public string TuningId { get; } = node.TuningId;
}
