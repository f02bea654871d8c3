namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>When an event, a sale or a pack is made known.</summary>
public sealed class PromotionalBannerDefinition(Row row)
{
    public const string EVENT_TYPE = "event";
    public const string SALE_TYPE = "sale";
    public const string PACK_TYPE = "pack";

    public string BannerKey { get; } = row.Key;
    public string Type { get; } = row.Text("type");

    /// <summary>The key of the event, the sale or the pack.</summary>
    public string Id { get; } = row.Link("id", "events", "flash_sales", "store_packs");
    public int Priority { get; } = row.Int("priority");

    /// <summary>How long before each time it is told of.</summary>
    public int PreparationTimeMin { get; } = row.Int("preparation_time_min");

    /// <summary>How long after each time it still is.</summary>
    public int ExtraTimeMin { get; } = row.Int("extra_time_min");
    public string HeaderLocalizationKey { get; } = row.Text("promo_header_localization_key");

    public Rounds Rounds { get; } = new(
        StoreTime.Read(row.Text("start_time")) / 1000 * 1000,
        row.Int("time_duration_min"),
        row.Int("downtime_min"),
        row.Int("repeat_count"));

    /// <summary>When the time that runs began, the last one when it is over, or the first when that lies ahead.</summary>
    public long GetNextStartTimeMs(long now) => Rounds.GetStart(now);

    public bool IsActive(long now) => Rounds.IsRunning(now);

    public long GetCurrentEndTime(long now) => Rounds.GetEnd(now);
}
