namespace Kelvarn.Alliance;

using Quorvel.App;

/// <summary>What the player gave his alliance today. Times are milliseconds since 1970.</summary>
public sealed class PlayerDailyDonationInfo
{
    public int TroopDonationCount { get; private set; }

    public int BlueprintDonationCount { get; private set; }

    public long LastTroopDonationTimestamp { get; private set; }

    public long LastBlueprintDonationTimestamp { get; private set; }

    public long LastBlueprintRequestTimestamp { get; private set; }

    /// <summary>The midnight in UTC after a donation, from which on he can give again.</summary>
    public static long GetResetTime(long last) => DonationRecord.GetResetTime(last);

    public long GetTroopDonationsResetTime() => GetResetTime(LastTroopDonationTimestamp);

    public long GetBlueprintDonationsResetTime() => GetResetTime(LastBlueprintDonationTimestamp);

    public void UpdatePlayerDailyDonationInfo()
    {
        var record = Manager.LocalPlayer.Read<DonationDiary>().Record;
        TroopDonationCount = record?.TroopCount ?? 0;
        BlueprintDonationCount = record?.BlueprintCount ?? 0;
        LastTroopDonationTimestamp = record?.LastTroops ?? 0;
        LastBlueprintDonationTimestamp = record?.LastBlueprints ?? 0;
        LastBlueprintRequestTimestamp = record?.LastBlueprintRequest ?? 0;
    }
}
