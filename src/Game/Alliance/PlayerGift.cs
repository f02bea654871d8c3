namespace Kelvarn.Alliance;

using Kelvarn.Systems;
using Quorvel.App;

/// <summary>A gift that an ally's success brought the player.</summary>
/// <param name="Timestamp">When it came, in milliseconds since 1970.</param>
/// <param name="SourcePlayer">The ally.</param>
/// <param name="CrateId">What it is opened as.</param>
public sealed record PlayerGift(long InstanceId, long Timestamp, long SourcePlayer, string CrateId)
{
    /// <summary>Until when it can be opened, in milliseconds since 1970.</summary>
    public long ExpirationTime =>
        Timestamp + (long)TimeUtility.DaysToMilliseconds(DefinitionSystem.Instance.Tables.Guild.TuningGuild.GiftExpirationDays);

    public bool IsExpired => Manager.ServerNowUtc >= ExpirationTime;

    internal static PlayerGift Decode(string id, ReceivedGift gift) =>
        new(GuildData.KeyOf(id), gift.Timestamp, gift.SourcePlayer, gift.CrateId);
}

/// <summary>How good a name the player has among his allies.</summary>
/// <param name="Reputation">All of it, with what he keeps in every alliance.</param>
public sealed record PlayerReputation(int Reputation, int PermanentReputation, long LastBonusTimestamp, int BonusesReceived)
{
    internal static PlayerReputation Decode(Reputation reputation) => new(
        reputation.Current + reputation.Permanent, reputation.Permanent, reputation.LastBonus, reputation.BonusCount);
}
