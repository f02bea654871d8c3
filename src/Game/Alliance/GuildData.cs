namespace Kelvarn.Alliance;

/// <summary>An alliance.</summary>
public sealed class GuildData
{
    /// <summary>What members ask the others to help with.</summary>
    public IReadOnlyDictionary<string, GuildHelpRequest> GuildHelpRequests { get; init; } =
        new Dictionary<string, GuildHelpRequest>();
}

/// <param name="ExpirationTimestamp">In milliseconds since 1970.</param>
/// <param name="MaxContributions">How many may help.</param>
/// <param name="Backers">Those who have.</param>
public sealed record GuildHelpRequest(
    long PlayerKey, long ExpirationTimestamp, int MaxContributions, IReadOnlyList<long> Backers);
