namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Takes what a lesson promised.</summary>
[Script("get_tutorial_reward")]
public sealed partial record TutorialReward([Key("reward_key")] string RewardKey) : IScript<Crate>;

/// <summary>Takes a gift that an ally sent.</summary>
[Script("guild_gift_claim")]
public sealed partial record ClaimGuildGift([Key("gift_key")] string GiftKey) : IScript<Crate>;

/// <summary>Opens the crate that stars have filled.</summary>
[Script("star_crate_claim_reward")]
public sealed partial record ClaimStarCrate : IScript<Crate>, IBareScript;

/// <summary>Takes what a won battle brought by its stars.</summary>
[Script("star_crate_battle_claim_reward")]
public sealed partial record ClaimBattleCrate(
    [Key("stars")] int Stars,
    // The level of the command centre that was attacked.
    [Key("enemy_cc_lvl")] int EnemyLevel) : IScript<Crate>;

/// <summary>Opens crates that the player holds.</summary>
[Script("claim_crate_by_name")]
public sealed partial record ClaimCrateByName([Key("crate_name")] string CrateName, [Key("amount")] int Amount) : IScript<Crate>;

/// <summary>Takes the reward for the points of an event.</summary>
[Script("claim_milestone_reward")]
public sealed partial record ClaimMilestoneReward([Key("tuning_milestone_key")] string MilestoneKey) : IScript<Crate>;

/// <summary>Has the crates of a camp filled before it is attacked.</summary>
[Script("pve_generic_roll_crates")]
public sealed partial record RollCampCrates([Key("area_id")] string AreaId, [Key("entity_key")] long EntityKey) : IScript<string>;

/// <summary>Begins to count the days on which the player comes back.</summary>
[Script("daily_login_reward_initialize")]
public sealed partial record BeginDailyLogins : IScript<string>, IBareScript;

/// <summary>Asks for the reward of the day. It comes as a mail.</summary>
[Script("daily_login_reward_claim")]
public sealed partial record ClaimDailyLogin : IScript<string>, IBareScript;

/// <summary>Asks for the missions of a new day.</summary>
[Script("missions_refresh")]
public sealed partial record RefreshDailyMissions : IScript<string>;

/// <summary>The player knows that there are missions each day.</summary>
[Script("daily_missions_promotional_popup_seen")]
public sealed partial record DailyMissionsIntroduced : IScript<string>;

/// <summary>The player has seen an offer or an event on the way to it.</summary>
[Script("events_mark_promo_item")]
public sealed partial record MarkPromoItem([Key("promo_item_key")] string PromoId) : IScript<string>;
