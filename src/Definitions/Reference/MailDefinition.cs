namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>A kind of mail that the game sends: its texts, where the inbox shows it, and whether it tells of a victory.</summary>
public sealed class MailDefinition(Row row)
{
    public const string InfoMailType = "info";
    public const string SystemRewardMailType = "system_reward";
    public const string FeatureRewardMailType = "feature_reward";
    public const string TutorialMailType = "tutorial_mail";
    public const string ReportMailType = "report";

    public const string PVPAttackVictory = "report_pvp_attack_victory";
    public const string PVPAttackDefeat = "report_pvp_attack_defeat";
    public const string PVPDefenseVictory = "report_pvp_defense_victory";
    public const string PVPDefenseDefeat = "report_pvp_defense_defeat";
    public const string PVEAttackVictory = "report_pve_attack_victory";
    public const string PVEAttackDefeat = "report_pve_attack_defeat";
    public const string WarDepotAttackVictory = "report_war_depot_attack_victory";
    public const string WarDepotAttackDefeat = "report_war_depot_attack_defeat";
    public const string WarDepotDefenseVictory = "report_war_depot_defense_victory";
    public const string WarDepotDefenseDefeat = "report_war_depot_defense_defeat";
    public const string WarDepotMiningSuccess = "report_war_depot_mining_success";
    public const string WarDepotMiningFailure = "report_war_depot_mining_failed";
    public const string WarDepotBeginMining = "report_war_depot_defeat_mining_node";

    public const string leaderboard_player = "leaderboard_player_mail_rewards";
    public const string leaderboard_guild = "leaderboard_guild_mail_rewards";
    public const string daily_login = "daily_login_mail_rewards";
    public const string daily_mission = "single_mission_mail_rewards";
    public const string mission_complete = "mission_completion_mail_rewards";
    public const string EventMilestoneRewardMailTuningKey = "event_milestone_mail_rewards";
    public const string application_accept = "guild_mail_application_accept";
    public const string application_reject = "guild_mail_application_reject";
    public const string application_expire = "guild_mail_application_expire";
    public const string guild_disband = "guild_mail_disband";

    static readonly string[] victoryReports =
        [PVPAttackVictory, PVPDefenseVictory, PVEAttackVictory, WarDepotAttackVictory, WarDepotDefenseVictory];

    static readonly string[] defeatReports =
        [PVPAttackDefeat, PVPDefenseDefeat, PVEAttackDefeat, WarDepotAttackDefeat, WarDepotDefenseDefeat];

    public string MailKey { get; } = row.Key;
    public string TitleLocalizationKey { get; } = row.Text("title_localization_key");
    public string ContentLocalizationKey { get; } = row.Text("content_localization_key");
    public string SubjectLineLocalizationKey { get; } = row.Text("subject_localization_key");
    public string AssetName { get; } = row.Art("asset_name", AssetKinds.Icons);
    public string Type { get; } = row.Text("type");
    public long ExpirationTimeSeconds { get; } = row.Int("expiration_time_seconds");

    /// <summary>The information that is shown in place of its text.</summary>
    public string InformationTemplate { get; } = row.Link("information_template", "information");

    /// <summary>In milliseconds since 1970; 0 when it has no end.</summary>
    public long TimeEnd { get; } = ReadTime(row.Text("time_end"));

    public bool IsVictoryReport => victoryReports.Contains(MailKey);

    public bool IsDefeatReport => defeatReports.Contains(MailKey);

    /// <summary>Whether mail of this kind tells who attacked the player's base.</summary>
    public static bool TellsOfDefence(string key) => key is PVPDefenseVictory or PVPDefenseDefeat;

    /// <summary>What reports of gifts call their source.</summary>
    /// <param name="contest">The event whose ranking it is for.</param>
    public string GetInboxRewardSource(EventDefinition? contest = null) => contest is not null ? contest.Type switch
    {
        EventDefinition.SOLO_EVENT_TYPE => "Solo Event",
        EventDefinition.WARDEPOT_EVENT_TYPE => "War Depot Event",
        EventDefinition.GUILD_EVENT_TYPE => "Guild Event",
        _ => contest.EventId,
    }
    : MailKey switch
    {
        leaderboard_player => "PvP Leaderboard",
        leaderboard_guild => "Guild Leaderboard",
        daily_login => "Daily login",
        daily_mission => "Daily mission",
        mission_complete => "Mission complete",
        EventMilestoneRewardMailTuningKey => "Event milestone",
        _ when MailKey.StartsWith(TutorialMailType, StringComparison.OrdinalIgnoreCase) => "Tutorial mail",
        _ => "System reward",
    };

    static long ReadTime(string text) => DateTimeOffset.TryParse(
        text, CultureInfo.GetCultureInfo("en-US"), DateTimeStyles.AssumeLocal, out var time) ? time.ToUnixTimeMilliseconds() : 0;
}
