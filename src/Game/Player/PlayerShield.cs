namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// What keeps others from attacking the player. Whoever gives it up to attack somebody himself has to do without one for a while, the
/// longer the more often he did so lately. Times are milliseconds.
/// </summary>
public sealed class PlayerShield
{
    /// <summary>The item that was used.</summary>
    public string ActiveShieldKey { get; private set; } = "";

    public long ShieldExpirationTimestamp { get; private set; }

    /// <summary>When he last gave one up.</summary>
    public long ShieldDeactivationTimestamp { get; private set; }

    public int ShieldDeactivationCount { get; private set; }

    /// <summary>0 without a penalty.</summary>
    public long PenaltyExpirationTimestamp { get; private set; }

    /// <summary>Whoever keeps his shield for so long begins anew.</summary>
    bool IsLastOneForgotten => Now - ShieldDeactivationTimestamp >= Seconds(GameConfigKey.shield_penalty_reset_time_seconds);

    static long Now => Manager.ServerNowUtc;

    public void UpdateShield()
    {
        // Whoever has never had one hasn't got that of the player before him either.
        var shield = Manager.LocalPlayer.Read<Protection>().Shield ?? new Shield("", 0, 0, 0, 0);
        ActiveShieldKey = shield.ItemKey;
        ShieldExpirationTimestamp = shield.Expiration;
        ShieldDeactivationTimestamp = shield.Deactivation;
        ShieldDeactivationCount = shield.DeactivationCount;
        PenaltyExpirationTimestamp = shield.PenaltyExpiration;
    }

    public bool HasActiveShield() => Now < ShieldExpirationTimestamp;

    public long GetRemainingTime() => Math.Max(ShieldExpirationTimestamp - Now, 0);

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public float GetNormalizedProgress() =>
        DefinitionSystem.Instance.Tables.InventoryItems.Find(ActiveShieldKey) is { Value: > 0 } item
            ? GetRemainingTime() / (item.Value * 1000f)
            : 0;

    public long GetPenaltyTimeForShieldDeactivations(int deactivations) =>
        Seconds(GameConfigKey.shield_penalty_base_time_seconds)
        + (deactivations * Seconds(GameConfigKey.shield_penalty_increment_time_seconds));

    /// <summary>How long he would have to do without one if he gave it up now.</summary>
    public long GetPotentialPenaltyTime() => GetPenaltyTimeForShieldDeactivations(IsLastOneForgotten ? 0 : ShieldDeactivationCount);

    /// <summary>How long the penalty that runs now takes as a whole.</summary>
    public long GetActivePenaltyTotalTime() => GetPenaltyTimeForShieldDeactivations(ShieldDeactivationCount - 1);

    public bool HasActiveShieldPenalty() =>
        PenaltyExpirationTimestamp != 0 && !IsLastOneForgotten && Now < PenaltyExpirationTimestamp;

    public long GetRemainingPenaltyTime() => Math.Max(PenaltyExpirationTimestamp - Now, 0);

    static long Seconds(GameConfigKey key) => DefinitionSystem.Instance.GetGameConfigDefinition().Get<int>(key) * 1000L;
}
