namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>The player takes what a won mission brings, and the next one opens.</summary>
[Script("pve_campaign_mission_complete")]
public sealed partial record CompleteMission([Key("campaign_mission_key")] string Mission) : IScript<string>;

/// <summary>All missions of a campaign are done, and it has a reward of its own.</summary>
[Script("pve_campaign_claim")]
public sealed partial record ClaimCampaign([Key("campaign_key")] string Campaign) : IScript<Crate>;
