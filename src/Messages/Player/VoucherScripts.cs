namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>What can become of a reward that a campaign promises.</summary>
public enum MarketingRewardStatus
{
    GrantReward = 0,
    SelfClick = 1,
    AlreadyClicked = 2,
    TooManyClicks = 3,
    ExceedMaxClicksForDay = 4,
    Expired = 5,
    InvalidPost = 6,
    InternalError = 7,
}

/// <summary>Has a reward of a campaign noted, to be turned in later.</summary>
[Script("add_marketing_voucher")]
public sealed partial record AddMarketingVoucher(
    [Key("marketing_reward_id")] string RewardId,
    [Key("marketing_reward_status")] string Status,
    [Key("marketing_reward_incentivized")] bool Incentivized,
    [Key("marketing_reward_creative_id")] string CreativeId,
    [Key("marketing_reward_schedule_id")] string ScheduleId,
    [Key("marketing_rewards")] IReadOnlyDictionary<string, long> Rewards) : IScript<string>;

/// <summary>Turns vouchers in. What they are worth and how many there are is the service's to know.</summary>
[Script("claim_marketing_voucher")]
public sealed partial record ClaimMarketingVoucher(
    [Key("marketing_reward_id")] string RewardId,
    [Key("marketing_reward_status")] string Status,
    [Key("marketing_reward_incentivized")] bool Incentivized,
    [Key("marketing_reward_creative_id")] string CreativeId,
    [Key("marketing_reward_schedule_id")] string ScheduleId,
    [Key("marketing_rewards")] IReadOnlyDictionary<string, long> Rewards) : IScript<IReadOnlyList<Crate>>;
