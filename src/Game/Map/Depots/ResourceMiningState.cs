namespace Kelvarn.Map;

/// <summary>What one squad digs out of one resource, at an even pace.</summary>
/// <param name="Rate">For each millisecond.</param>
/// <param name="Allocated">All of it.</param>
public sealed record MiningTimelineSegment(string Resource, long SquadId, float Rate, long InitialTime, long FinalTime, float Allocated)
{
    /// <summary>By resource, the earliest first.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyList<MiningTimelineSegment>> Decode(
        IReadOnlyDictionary<string, IReadOnlyList<MiningSpan>>? timelines) =>
        (timelines ?? new Dictionary<string, IReadOnlyList<MiningSpan>>()).ToDictionary(
            timeline => timeline.Key,
            IReadOnlyList<MiningTimelineSegment> (timeline) =>
                [.. timeline.Value.Select(span => Decode(timeline.Key, span)).OrderBy(segment => segment.InitialTime)]);

    public static MiningTimelineSegment Decode(string resource, MiningSpan span) =>
        new(resource, span.SquadId, span.Rate, span.Begin, span.End, span.Amount);
}

/// <summary>How much of a resource has been dug out by some moment, and how much will be.</summary>
/// <param name="initial">The moment, in milliseconds since 1970.</param>
public sealed class ResourceMiningState(string resource, long initial)
{
    public string Resource { get; } = resource;

    public float Collected { get; private set; }

    /// <summary>What will still be dug out after the moment.</summary>
    public float Available { get; private set; }

    public long ReferenceTime { get; } = initial;

    /// <summary>When the last squad is done.</summary>
    public long FinalTime { get; private set; } = initial;

    public static ResourceMiningState Of(string resource, long initial, IReadOnlyList<MiningTimelineSegment> segments)
    {
        var state = new ResourceMiningState(resource, initial);
        foreach (var segment in segments)
            state.Accumulate(segment);
        return state;
    }

    public void Accumulate(MiningTimelineSegment segment)
    {
        if (segment.FinalTime < ReferenceTime)
        {
            Collected += segment.Allocated;
            return;
        }
        var done = ReferenceTime < segment.InitialTime ? 0 : segment.Rate * (ReferenceTime - segment.InitialTime);
        Collected += done;
        Available += Math.Max(0, segment.Allocated - done);
        FinalTime = Math.Max(FinalTime, segment.FinalTime);
    }

    /// <summary>For each millisecond from the moment until the last squad is done.</summary>
    public float GetMeanRate() => FinalTime - ReferenceTime is >= 1 and var span ? Available / span : 0;

    /// <summary>What has been dug out by another moment.</summary>
    public float GetCollectAt(long referenceTime) => Collected + GetMeanRate() * Math.Max(0, referenceTime - ReferenceTime);
}
