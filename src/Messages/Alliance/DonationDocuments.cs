namespace Kelvarn.Alliance;

using Kelvarn.Documents;

// Times are milliseconds since 1970.

/// <summary>What members ask their allies for, by their player keys, among the alliance's properties.</summary>
[Document]
public sealed partial record GuildDonations(
    [Key("blueprint_donations")] IReadOnlyDictionary<string, BlueprintDonationRequest> Blueprints,
    [Key("troop_donations")] IReadOnlyDictionary<string, TroopDonationRequest> Troops);

/// <summary>Something that a member asks his allies for, until he has it all or the day ends.</summary>
public interface IDonationRequest
{
    long RequesterId { get; }

    int RequestMax { get; }

    long Timestamp { get; }

    /// <summary>How many he has got so far.</summary>
    int Given { get; }

    bool HasGiven(long member);

    bool IsOpen(long now) => Given < RequestMax && now < DonationRecord.GetResetTime(Timestamp);

    /// <summary>Whether this member could still give something. Everybody gives once.</summary>
    bool Needs(long member, long now) => member != RequesterId && IsOpen(now) && !HasGiven(member);
}

/// <summary>A member asks his allies for dog tags of a hero.</summary>
[Document]
public sealed partial record BlueprintDonationRequest(
    [Key("requester_id")] long RequesterId,
    // The dog tag.
    [Key("blueprint_id")] string BlueprintId,
    // The stars that the hero has.
    [Key("blueprint_level")] int BlueprintLevel,
    [Key("request_max")] int RequestMax,
    // How many one ally can give.
    [Key("donation_max")] int DonationMax,
    // The member's own command center with its level.
    [Key("command_center_key")] string CommandCenterKey,
    // How many each ally gave, by his key.
    [Key("donations")] IReadOnlyDictionary<string, int> Donations,
    [Key("timestamp")] long Timestamp) : IDonationRequest
{
    public int Given => Donations.Values.Sum();

    public bool HasGiven(long member) => Donations.ContainsKey($"{member}");
}

/// <summary>A member has lost troops to somebody, and asks his allies for others.</summary>
[Document]
public sealed partial record TroopDonationRequest(
    [Key("requester_id")] long RequesterId,
    // With its level and tier, as he lost it. Allies give what they have of the kind.
    [Key("unit_name")] string UnitName,
    [Key("units_wanted")] int RequestMax,
    [Key("enemy_name")] string EnemyName,
    [Key("enemy_clan_tag")] string EnemyClanTag,
    [Key("enemy_cc_level")] int EnemyCCLevel,
    [Key("donations")] IReadOnlyList<Donation> Donations,
    [Key("timestamp")] long Timestamp) : IDonationRequest
{
    /// <summary>Requests of older versions don't tell how many were lost. It was one at least.</summary>
    public int RequestMax { get; init; } = Math.Max(RequestMax, 1);

    public int Given => Donations.Sum(donation => donation.UnitCount);

    public bool HasGiven(long member) => Donations.Any(donation => donation.DonorId == member);
}

/// <summary>What one ally gave of what was asked for.</summary>
[Document]
public sealed partial record Donation([Key("donor_id")] long DonorId, [Key("unit_level")] int UnitLevel, [Key("unit_count")] int UnitCount);

/// <summary>What the player gave to members today, among his properties. Times are of the last ones.</summary>
[Document]
public sealed partial record DonationDiary([Key("daily_donation_info")] DonationRecord? Record);

[Document]
public sealed partial record DonationRecord(
    [Key("troop_donation_count")] int TroopCount = 0,
    [Key("blueprint_donation_count")] int BlueprintCount = 0,
    [Key("last_troop_donation_timestamp")] long LastTroops = 0,
    [Key("last_blueprint_donation_timestamp")] long LastBlueprints = 0,
    [Key("last_blueprint_request_timestamp")] long LastBlueprintRequest = 0,
    [Key("last_troop_request_timestamp")] long LastTroopRequest = 0)
{
    /// <summary>Members give each other so many things of a kind on a day.</summary>
    public const int DailyGifts = 5;

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    /// <summary>What was given today.</summary>
    public int BlueprintsOn(long now) => now < GetResetTime(LastBlueprints) ? BlueprintCount : 0;

    /// <inheritdoc cref="BlueprintsOn"/>
    public int TroopsOn(long now) => now < GetResetTime(LastTroops) ? TroopCount : 0;

    /// <summary>The midnight in UTC after something, from which on it can be done again.</summary>
    public static long GetResetTime(long last) => (last / day + 1) * day;
}
