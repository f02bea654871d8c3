namespace Kelvarn.Player;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>What a building of the player produces. It grows with the service's clock.</summary>
public sealed class ResourceGeneration(string instanceId, int generated, long timestamp, TuningBuildingLevel tuning)
{
    public string InstanceId { get; } = instanceId;

    /// <summary>What was there at the timestamp.</summary>
    public int Generated { get; private set; } = generated;

    /// <summary>From when on more is counted, in milliseconds since 1970.</summary>
    public long Timestamp { get; private set; } = timestamp;

    public TuningBuildingLevel Tuning { get; } = tuning;

    public static ResourceGeneration Decode(string instanceId, Generator encoded, TuningBuildingLevel tuning) =>
        new(instanceId, encoded.Generated, encoded.Timestamp, tuning);

    public void UpdateResourceGeneration(int generated, long timestamp) => (Generated, Timestamp) = (generated, timestamp);

    /// <summary>What can be collected now.</summary>
    public int GetGeneratedResources() =>
        Tuning.TryGetGenerationInfo(out var info) ? info.AmountAt(Manager.ServerNowUtc, Timestamp, Generated) : 0;

    /// <summary>How many seconds of work it holds, also those that no longer fitted in.</summary>
    public int CalculateTotalGenerationSeconds()
    {
        if (!Tuning.TryGetGenerationInfo(out var info))
            return 0;
        var passed = Math.Max(Manager.ServerNowUtc - Timestamp, 0);
        return (int)MathF.Floor((passed * 0.001f) + (3600f * Generated / info.Rate));
    }

    /// <summary>Whether nothing more fits in.</summary>
    public bool ResourceGenerationFull(TuningBuildingLevel tuningBuildingLevel)
    {
        tuningBuildingLevel.TryGetGenerationInfo(out var info);
        return info.Capacity - GetGeneratedResources() < 1;
    }
}
