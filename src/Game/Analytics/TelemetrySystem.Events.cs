/*
 * Gives each event of the game a fixed name and a method that reports it. Methods without
 * arguments go through Record and leave only the name and the time in the journal. Those with
 * attributes go through RecordEventWithAttributes, here with true as the last argument, so that
 * keys are made plain and values become texts first. Both ways end in RecordEvent, in the other
 * part of this class. A few of the names and the parameter keys below are used only there, by
 * methods that build their events differently.
 */
namespace Tools.Telemetry;

using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;

/// <summary>The events that the game knows, and how each is written down.</summary>
public sealed partial class TelemetrySystem
{
    /// <summary>
    /// The text of each constant is what stands under "event" in a line of the journal, so changing
    /// one makes new lines differ from those already written. As constants they are also compiled
    /// into whatever uses them: another assembly keeps the old text until it is built again.
    /// </summary>
    public const string CLIENT_DEVICE_EVENT = "clientDevice";
    public const string PUSH_NOTIFICATIONS_ACCEPT = "pushNotificationsAccept";
    public const string PUSH_NOTIFICATIONS_DENY = "pushNotificationsDeny";
    public const string PLAYER_LEVEL_UP = "levelUp";
    public const string HQ_LEVEL_UP = "hqLevelUp";
    /// <summary>
    /// Used by AttributionAttribute in the other part, which leaves keys and values as they are
    /// given.
    /// </summary>
    public const string INSTALL_ATTRIBUTION = "installAttribution";
    public const string INBOX_OPEN = "inboxOpen";
    public const string INBOX_ACTION = "inboxAction";
    /// <summary>
    /// Like the install attribution, this event is written without adapting its attributes, by
    /// InboxRewardClaim in the other part.
    /// </summary>
    public const string INBOX_REWARD_CLAIM = "inboxRewardClaim";
    public const string INSTANT_RETURN = "instantReturn";
    public const string BATTLE_RESULT = "battleResult";
    public const string CAMPAIGN_REWARD_CLAIM = "campaignRewardClaim";
    public const string CAMPAIGN_SET_REWARD_CLAIM = "campaignSetRewardClaim";
    public const string PVE_WAR_DEPOT_BATTLE_RESULT_HOMEFIELD = "pveWarDepotBattleResultHomefield";
    public const string EVENT_MILESTONE = "eventMilestone";
    public const string EVENT_ACTION = "eventAction";
    public const string HERO_DEPLOYED = "heroDeployed";
    public const string HERO_UNLOCK = "heroUnlock";
    public const string HERO_UPGRADE = "heroUpgrade";
    public const string HERO_LEVEL_UP = "heroLevelUp";
    public const string HERO_REPAIR = "heroRepair";
    public const string HERO_PARTS_LEVEL_UNLOCK = "heroPartsLevelUnlock";
    public const string HERO_PART_EQUIP = "heroPartEquip";
    public const string HERO_PART_CRAFTED = "heroPartCrafted";
    public const string TROOP_TRAINING = "troopTraining";
    public const string BUILDING_UPGRADE = "buildingUpgrade";
    public const string BUILDING_UNLOCK = "buildingUnlock";
    public const string GATE_REPAIR = "gateRepair";
    public const string RESOURCE_COLLECTION = "resourceCollection";
    public const string CONVOY_DEPLOYED = "convoyDeployed";
    public const string CONVOY_REWARD_CLAIM = "convoyRewardClaim";
    public const string BASE_RELOCATION = "baseRelocation";
    public const string AREA_RELOCATION = "areaRelocation";
    public const string RESEARCH = "research";
    public const string SHIELD_PURCHASE = "shieldPurchase";
    public const string SHIELD_USED = "shieldUsed";
    public const string LEADERBOARD_VIEW = "leaderboardView";
    public const string GUILD_CREATED = "guildCreated";
    public const string GUILD_DISSOLVED = "guildDissolved";
    public const string JOIN_GUILD = "joinGuild";
    public const string LEAVE_GUILD = "leaveGuild";
    public const string HELP_REQUEST = "helpRequest";
    public const string HELP_REQUEST_FULFILLED = "helpRequestFulfilled";
    public const string GUILD_BONUS = "guildBonus";
    public const string GUILD_GIFT_CLAIM = "guildGiftClaim";
    public const string CHAT_SENT = "chatSent";
    public const string OBJECTIVE_CLAIMED = "objectiveClaimed";
    public const string OBJECTIVE_HUD = "objectiveHud";
    public const string DAILY_MISSION = "dailyMission";
    public const string DAILY_OBJECTIVES = "dailyObjectives";
    public const string RESOURCE_PACK_USAGE = "resourcePackUsage";
    public const string SPEEDUP_BOUGHT = "speedupBought";
    public const string SPEEDUP_USED = "speedupUsed";
    public const string MAIN_STOREFRONT_VIEW = "mainStorefrontView";
    public const string DEPARTMENT_STOREFRONT_VIEW = "departmentStorefrontView";
    public const string STORE_PURCHASE = "storePurchase";
    /// <summary>
    /// Not the name that attribution knows: its table has "IAP" in capitals and is strict about
    /// case, so this constant would find no token there.
    /// </summary>
    public const string IAP = "iap";
    public const string IAP_FAIL = "iap_fail";
    public const string STOREFRONT_REFRESH = "storefrontRefresh";
    /// <summary>
    /// The numbers don't follow the order of these lines. Sorted by number the steps are: video
    /// started 85, skipped 86, finished 87, popup shown 88, play clicked 89. Whoever adds a step
    /// has to look at the numbers and not at the last line.
    /// </summary>
    public const string POLICY_POPUP_SHOW = "funnel_FTE_Beta_Step_88";
    public const string PLAY_CLICKED_PP = "funnel_FTE_Beta_Step_89";
    public const string INTRO_VIDEO_STARTED = "funnel_FTE_Beta_Step_85";
    public const string INTRO_VIDEO_FINISHED = "funnel_FTE_Beta_Step_87";
    public const string INTRO_VIDEO_SKIPPED = "funnel_FTE_Beta_Step_86";

    /// <summary>
    /// From here on these are keys of parameters, not names of events. InboxAction and
    /// BattleInstantReturn pass them through Record, which doesn't adapt keys, so their capitals
    /// reach the journal: "inboxTabParam" stays as it is, where an adapted key would become
    /// "inboxtabparam".
    /// </summary>
    public const string INBOX_ACTION_TAB = "inboxTabParam";
    public const string INBOX_ACTION_ACTION = "inboxActionParam";
    public const string INSTANT_RETURN_GOLD_COST_PARAM = "instantReturnGoldCost";
    public const string INSTANT_RETURN_GOLD_USED_PARAM = "instantReturnGoldUsed";
    public const string INSTANT_RETURN_TIME_COST_PARAM = "instantReturnTimeCost";

    /// <summary>
    /// Record gets no parameters here, so the line in the journal holds just "time" and "event".
    /// The same goes for the other methods below that take no arguments.
    /// </summary>
    public void OnLogin() => Record(CLIENT_DEVICE_EVENT);

    public void PushNotificationsAccept() => Record(PUSH_NOTIFICATIONS_ACCEPT);

    public void PushNotificationsDeny() => Record(PUSH_NOTIFICATIONS_DENY);

    /// <summary>
    /// The level that was reached isn't in the event. Nor does this tell the attribution service,
    /// which has its own name for it, "Player_Level_Up", and must be told through
    /// AttributionSystem.
    /// </summary>
    public void PlayerLevelUp() => Record(PLAYER_LEVEL_UP);

    public void HQLevelUp() => Record(HQ_LEVEL_UP);

    public void InboxOpen() => Record(INBOX_OPEN);

    /// <summary>
    /// Which guild it was isn't noted, only that it happened and when; this holds for dissolving,
    /// joining and leaving too.
    /// </summary>
    public void GuildCreated() => Record(GUILD_CREATED);

    public void GuildDissolved() => Record(GUILD_DISSOLVED);

    public void JoinGuild() => Record(JOIN_GUILD);

    public void LeaveGuild() => Record(LEAVE_GUILD);

    public void OnPolicyPopupShow() => Record(POLICY_POPUP_SHOW);

    public void OnPlayClickedInPP() => Record(PLAY_CLICKED_PP);

    public void OnIntroVideoStarted() => Record(INTRO_VIDEO_STARTED);

    public void OnIntroVideoFinished() => Record(INTRO_VIDEO_FINISHED);

    public void OnIntroVideoSkipped() => Record(INTRO_VIDEO_SKIPPED);

    /// <summary>
    /// The true asks for adapted attributes: keys in small letters, dots as underscores, values as
    /// texts. An attribute "Hero.Level" with the number 12 is written as "hero_level" with "12".
    /// The given attributes stay unchanged, since the adapted ones are a new collection. They may
    /// be empty, which gives an event without parameters, but not null, since they are counted and
    /// gone through.
    /// </summary>
    public void BattleResult(Attributes attributes) => RecordEventWithAttributes(BATTLE_RESULT, attributes, true);

    public void CampaignRewardClaim(Attributes attributes) => RecordEventWithAttributes(CAMPAIGN_REWARD_CLAIM, attributes, true);

    /// <summary>
    /// A key "Set" in any case is written as "set_set" here, while "setId" only becomes "setid":
    /// the whole key has to be that word.
    /// </summary>
    public void CampaignSetRewardClaim(Attributes attributes) =>
        RecordEventWithAttributes(CAMPAIGN_SET_REWARD_CLAIM, attributes, true);

    public void PvEWarDepotBattleResultHomefield(Attributes attributes) =>
        RecordEventWithAttributes(PVE_WAR_DEPOT_BATTLE_RESULT_HOMEFIELD, attributes, true);

    public void EventMilestone(Attributes attributes) => RecordEventWithAttributes(EVENT_MILESTONE, attributes, true);

    public void EventAction(Attributes attributes) => RecordEventWithAttributes(EVENT_ACTION, attributes, true);

    public void HeroDeployed(Attributes attributes) => RecordEventWithAttributes(HERO_DEPLOYED, attributes, true);

    public void HeroUnlock(Attributes attributes) => RecordEventWithAttributes(HERO_UNLOCK, attributes, true);

    public void HeroUpgrade(Attributes attributes) => RecordEventWithAttributes(HERO_UPGRADE, attributes, true);

    public void HeroLevelUp(Attributes attributes) => RecordEventWithAttributes(HERO_LEVEL_UP, attributes, true);

    public void HeroRepair(Attributes attributes) => RecordEventWithAttributes(HERO_REPAIR, attributes, true);

    public void HeroPartsLevelUnlock(Attributes attributes) =>
        RecordEventWithAttributes(HERO_PARTS_LEVEL_UNLOCK, attributes, true);

    public void HeroPartEquip(Attributes attributes) => RecordEventWithAttributes(HERO_PART_EQUIP, attributes, true);

    public void HeroPartCrafted(Attributes attributes) => RecordEventWithAttributes(HERO_PART_CRAFTED, attributes, true);

    public void TroopTraining(Attributes attributes) => RecordEventWithAttributes(TROOP_TRAINING, attributes, true);

    public void BuildingUpgrade(Attributes attributes) => RecordEventWithAttributes(BUILDING_UPGRADE, attributes, true);

    public void BuildingUnlock(Attributes attributes) => RecordEventWithAttributes(BUILDING_UNLOCK, attributes, true);

    public void GateRepair(Attributes attributes) => RecordEventWithAttributes(GATE_REPAIR, attributes, true);

    /// <summary>
    /// An amount given as a double is written with a point whatever the language of the machine, so
    /// 1500.5 becomes "1500.5" and never "1500,5".
    /// </summary>
    public void ResourceCollection(Attributes attributes) => RecordEventWithAttributes(RESOURCE_COLLECTION, attributes, true);

    public void ConvoyDeployed(Attributes attributes) => RecordEventWithAttributes(CONVOY_DEPLOYED, attributes, true);

    public void ConvoyRewardClaim(Attributes attributes) => RecordEventWithAttributes(CONVOY_REWARD_CLAIM, attributes, true);

    public void BaseRelocation(Attributes attributes) => RecordEventWithAttributes(BASE_RELOCATION, attributes, true);

    public void AreaRelocation(Attributes attributes) => RecordEventWithAttributes(AREA_RELOCATION, attributes, true);

    public void Research(Attributes attributes) => RecordEventWithAttributes(RESEARCH, attributes, true);

    public void ShieldPurchase(Attributes attributes) => RecordEventWithAttributes(SHIELD_PURCHASE, attributes, true);

    public void ShieldUsed(Attributes attributes) => RecordEventWithAttributes(SHIELD_USED, attributes, true);

    public void LeaderboardView(Attributes attributes) => RecordEventWithAttributes(LEADERBOARD_VIEW, attributes, true);

    public void HelpRequest(Attributes attributes) => RecordEventWithAttributes(HELP_REQUEST, attributes, true);

    /// <summary>
    /// The event's name lacks the "Guild" of the method: look for "helpRequestFulfilled" in the
    /// journal.
    /// </summary>
    public void GuildHelpRequestFulfilled(Attributes attributes) =>
        RecordEventWithAttributes(HELP_REQUEST_FULFILLED, attributes, true);

    public void GuildBonus(Attributes attributes) => RecordEventWithAttributes(GUILD_BONUS, attributes, true);

    public void GuildGiftClaim(Attributes attributes) => RecordEventWithAttributes(GUILD_GIFT_CLAIM, attributes, true);

    /// <summary>
    /// The values are kept whole: nothing on the way to the journal shortens them or leaves one
    /// out.
    /// </summary>
    public void ChatSent(Attributes attributes) => RecordEventWithAttributes(CHAT_SENT, attributes, true);

    public void ObjectiveClaimed(Attributes attributes) => RecordEventWithAttributes(OBJECTIVE_CLAIMED, attributes, true);

    public void ObjectiveHud(Attributes attributes) => RecordEventWithAttributes(OBJECTIVE_HUD, attributes, true);

    public void DailyMission(Attributes attributes) => RecordEventWithAttributes(DAILY_MISSION, attributes, true);

    public void DailyObjectives(Attributes attributes) => RecordEventWithAttributes(DAILY_OBJECTIVES, attributes, true);

    public void ResourcePackUsage(Attributes attributes) => RecordEventWithAttributes(RESOURCE_PACK_USAGE, attributes, true);

    public void SpeedupBought(Attributes attributes) => RecordEventWithAttributes(SPEEDUP_BOUGHT, attributes, true);

    public void SpeedupUsed(Attributes attributes) => RecordEventWithAttributes(SPEEDUP_USED, attributes, true);

    public void MainStorefrontView(Attributes attributes) => RecordEventWithAttributes(MAIN_STOREFRONT_VIEW, attributes, true);

    public void DepartmentStorefrontView(Attributes attributes) =>
        RecordEventWithAttributes(DEPARTMENT_STOREFRONT_VIEW, attributes, true);

    public void StorePurchase(Attributes attributes) => RecordEventWithAttributes(STORE_PURCHASE, attributes, true);

    /// <summary>
    /// The constant IAP already has that name in this class, so the method needs another.
    /// </summary>
    public void IAPMade(Attributes attributes) => RecordEventWithAttributes(IAP, attributes, true);

    /// <summary>
    /// Its event is called "iap_fail", with an underscore that the adapting of keys has no part in:
    /// names of events pass through RecordEventWithAttributes untouched.
    /// </summary>
    public void IAPFail(Attributes attributes) => RecordEventWithAttributes(IAP_FAIL, attributes, true);

    public void StorefrontRefresh(Attributes attributes) => RecordEventWithAttributes(STOREFRONT_REFRESH, attributes, true);
}
