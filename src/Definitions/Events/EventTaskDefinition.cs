namespace Kelvarn.Definitions;

/// <summary>Something that brings points in an event, as often as it is done.</summary>
public sealed class EventTaskDefinition(Row row)
{
    // What a task is about.
    public const string PveFaction = "pve_faction";
    public const string Build = "build";
    public const string Spend = "spend";
    public const string GuildHelp = "guild_help";
    public const string Harvest = "harvest";
    public const string DestroyUnit = "destroy_unit";
    public const string TargetHero = "target_hero";
    public const string Research = "research";
    public const string WardepotDonation = "wardepot_donation";
    public const string CollectGear = "collect_gear";
    public const string CollectDogtag = "collect_dogtag";
    public const string Loot = "loot";
    public const string UseHero = "use_hero";
    public const string UseHeroClass = "use_hero_class";
    public const string PVP = "pvp";
    public const string HeroLevel = "hero_level";
    public const string HealHero = "heal_hero";

    public string EventGoalId { get; } = row.Key;

    /// <summary>The event's key stands before the last underscore.</summary>
    public string EventId { get; } = row.Key.LastIndexOf('_') is > 0 and var end
        ? row.Key[..end]
        : throw new InvalidDataException($"'{row.Key}' names no event.");

    public int Priority { get; } = row.Int("priority");

    /// <summary>What is counted of players for it.</summary>
    public string TrackingKey { get; } = row.Art("tracking_key", AssetKinds.Deeds);

    /// <summary>How much of it is needed for the points.</summary>
    public int RequiredQuantity { get; } = row.Int("required_quantity");
    public int RewardPoints { get; } = row.Int("reward_points");

    /// <summary>What has to be done: with its quantity and, where it is about somebody, his name.</summary>
    public string LocalizationKey { get; } = row.Text("localization_key");
    public string DescriptionLocalizationKey { get; } = row.Text("description_localization_key");
    public string TargetType { get; } = row.Text("target_type");
    public string TargetId { get; } = row.Text("target_id");

    /// <summary>The points for all that somebody has done of it.</summary>
    public long GetPoints(long done) => done / Math.Max(RequiredQuantity, 1) * RewardPoints;
}
