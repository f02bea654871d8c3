namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>
/// A contest that comes back: what one does in it brings points, points bring rewards on the way, and a good rank one at the end.
/// </summary>
public sealed class EventDefinition(Row row)
{
    public const string DAILY_DURATION_TYPE = "daily";
    public const string MULTIDAY_DURATION_TYPE = "multiday";

    /// <summary>Everybody for himself. In all other events alliances stand against one another.</summary>
    public const string SOLO_EVENT_TYPE = "solo";
    public const string WARDEPOT_EVENT_TYPE = "war_depot";
    public const string GUILD_EVENT_TYPE = "guild_bounty";

    const long Minute = 60_000;

    public enum EventStatus
    {
        /// <summary>It runs, and the player takes part.</summary>
        Active = 0,

        /// <summary>It runs, and the player lacks something that it takes.</summary>
        ActiveWithPendingRequirement = 1,

        /// <summary>He had points in it, and doesn't meet what it takes any more.</summary>
        PendingRequirementsMidEvent = 2,

        /// <summary>He would meet it now, but didn't when it began.</summary>
        PendingRequirementsAtEventStart = 3,
        Upcoming = 4,
        Ended = 5,

        /// <summary>Nobody needs to know of it.</summary>
        Inactive = 6,
    }

    public string EventId { get; } = row.Key;
    public string Type { get; } = row.Text("type");
    public string DurationType { get; } = row.Text("duration_type");

    public Rounds Rounds { get; } = new(
        StoreTime.Read(row.Text("leaderboard_time_start")),
        row.Int("leaderboard_time_duration_min"),
        row.Int("leaderboards_downtime_min"),
        row.Int("leaderboard_repeat_count"));

    /// <summary>How long before it begins it is told of.</summary>
    public int TimePreparationMin { get; } = row.Int("time_preperation_min");

    /// <summary>How long after its end it can still be seen.</summary>
    public int ExtraTimeMin { get; } = row.Int("extra_time_min");

    /// <summary>Where its button leads.</summary>
    public string ActionKey { get; } = row.Text("action_key");

    // What it takes to be in.
    public int PlayerLevelMin { get; } = row.Int("player_level_min");

    /// <summary>0 for none.</summary>
    public int PlayerLevelMax { get; } = row.Int("player_level_max");
    public int CommandCenterLevelMin { get; } = row.Int("cc_level_min");
    public int GuildMemberMin { get; } = row.Int("guild_member_min");

    // What ranks are rewarded with.
    public string LeaderboardType { get; } = row.Text("leaderboard_type");
    public string LeaderboardSoloTierType { get; } = row.Link("leaderboard_solo_tier_type", "leaderboards_tiers");

    /// <summary>For the ranks among the members of an alliance.</summary>
    public string LeaderboardGuildTierType { get; } = row.Link("leaderboard_guild_tier_type", "leaderboards_tiers");

    /// <summary>For the ranks of alliances.</summary>
    public string LeaderboardAlliesTierType { get; } = row.Link("leaderboard_allies_tier_type", "leaderboards_tiers");

    /// <summary>The mail that brings it.</summary>
    public string LeaderboardMailRewardKey { get; } = row.Link("leaderboard_mail_reward_key", "mails_tuning");
    public string LeaderboardBonusType { get; } = row.Text("leaderboard_bonus_type");

    /// <summary>Only who has reached a milestone is rewarded for his rank.</summary>
    public bool RankRequireMilestones { get; } = row.Flag("rank_require_milestones");

    /// <summary>Only who has done something himself is.</summary>
    public bool RankRequireTasks { get; } = row.Flag("rank_require_tasks");

    public int Priority { get; } = row.Int("priority");

    /// <summary>The key of its <see cref="HeaderTemplateDefinition"/>.</summary>
    public string HeaderTemplate { get; } = row.Link("header_template", "headerTemplates");
    public string HudButtonAsset { get; } = row.Art("hud_button_asset", AssetKinds.EventButtons);
    public string LocalizationKey { get; } = row.Text("localization_key");
    public string DescriptionLocalizationKey { get; } = row.Text("description_localization_key");
    public string HelpLocalizationKey { get; } = row.Text("help_localization_key");
    public string GoToLocationLocalizationKey { get; } = row.Text("go_to_location_localization_key");

    public bool IsSolo => Type == SOLO_EVENT_TYPE;

    /// <summary>Until when what somebody did in the round that runs, or ran last, counts.</summary>
    public long GetExpiration(long now) => Rounds.GetEnd(now) + ExtraTimeMin * Minute;

    /// <summary>It runs, or has ended so lately that one still looks at what came of it.</summary>
    public bool HasResults(long now) => Rounds.IsRunning(now) || HasJustEnded(now);

    /// <summary>Whether somebody meets what it takes.</summary>
    public bool IsOpenTo(EventGuest guest) =>
        (PlayerLevelMax < 1 || guest.LevelAtStart <= PlayerLevelMax)
        && guest.Level >= PlayerLevelMin
        && guest.CommandCenterLevel >= CommandCenterLevelMin
        && (IsSolo || guest.AllianceMembers >= GuildMemberMin);

    /// <param name="isOpen">Whether the player meets what it takes.</param>
    /// <param name="participates">Whether he was let in, or hasn't asked yet.</param>
    public EventStatus GetStatus(long now, bool isOpen, bool participates, long points)
    {
        if (Rounds.IsRunning(now))
        {
            return (isOpen, participates) switch
            {
                (true, true) => EventStatus.Active,
                (true, false) => EventStatus.PendingRequirementsAtEventStart,
                (false, false) when points > 0 => EventStatus.PendingRequirementsMidEvent,
                _ => EventStatus.ActiveWithPendingRequirement,
            };
        }
        var next = Rounds.GetNextStart(now);
        return next - TimePreparationMin * Minute <= now && now < next ? EventStatus.Upcoming
            : HasJustEnded(now) ? EventStatus.Ended
            : EventStatus.Inactive;
    }

    bool HasJustEnded(long now) => Rounds.GetEnd(now) <= now && now < GetExpiration(now);

    /// <summary>When it is announced, begins, ends or disappears next; nothing when no more comes.</summary>
    public long? FindNextChange(long now)
    {
        var (start, next) = (Rounds.GetStart(now), Rounds.GetNextStart(now));
        long[] changes =
            [start - TimePreparationMin * Minute, start, start + Rounds.Duration, GetExpiration(now), next - TimePreparationMin * Minute, next];
        return changes.Where(change => change > now).Order().Cast<long?>().FirstOrDefault();
    }

    /// <summary>What kind of event it is, in words.</summary>
    public string GetBannerText(bool ended) => ended ? "EVENT_ENDED_BANNER_TEXT" : Type switch
    {
        SOLO_EVENT_TYPE => "SOLO_EVENT_BANNER_TEXT",
        WARDEPOT_EVENT_TYPE => "WAR_DEPOT_EVENT_BANNER_TEXT",
        GUILD_EVENT_TYPE => "GUILD_EVENT_BANNER_TEXT",
        _ => "",
    };
}

/// <summary>What an event asks of a player.</summary>
/// <param name="LevelAtStart">
/// His level when he first scored in this round, or his present one: who grows out of an event meanwhile stays in.
/// </param>
/// <param name="AllianceMembers">None when he has no alliance.</param>
public readonly record struct EventGuest(int Level, int LevelAtStart, int CommandCenterLevel, int? AllianceMembers);
