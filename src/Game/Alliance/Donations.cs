namespace Kelvarn.Alliance;

/// <summary>A member asks his allies for troops against somebody.</summary>
public sealed record TroopDonationRequest(
    long RequesterId,
    string UnitName,
    int RequestMax,
    string EnemyName,
    string EnemyClanTag,
    int EnemyCCLevel,
    IReadOnlyList<Donation> Donations,
    long Timestamp);

/// <summary>What one ally gave of what was asked for.</summary>
public sealed record Donation(long DonorId, int UnitLevel, int UnitCount);

/// <summary>A member asks his allies for plans.</summary>
/// <param name="Donations">How many each ally gave, by his key.</param>
public sealed record BlueprintDonationRequest(
    long RequesterId,
    string BlueprintId,
    int BlueprintLevel,
    int RequestMax,
    int DonationMax,
    string CommandCenterKey,
    IReadOnlyDictionary<long, int> Donations,
    long Timestamp);
