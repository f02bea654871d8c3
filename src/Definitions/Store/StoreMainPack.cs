namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>When a pack is on offer, and to whom.</summary>
public sealed class StoreMainPack(Row row)
{
    public const int InfityAmount = -1;

    // Whether it has an end.
    public const string DefaultType = "default";
    public const string TimedType = "timed";
    public const string UntimedType = "untimed";

    const string androidPlatformPack = "android";

    public string Name { get; } = row.Link("pack", "store_packs");

    /// <summary>How often a player can buy it while it is on offer; -1 is as often as he likes.</summary>
    public int AmountMax { get; } = row.Int("amount_max");

    public string Type { get; } = row.Text("type");
    public bool IsPlatformExclusive { get; } = row.Texts("platforms").Length > 0;
    public StoreMainPackDisplay Display { get; } = new(row.Find("display"));

    public bool IsTimed => Type == TimedType;

    /// <summary>Those of a list that are for this platform.</summary>
    public static List<StoreMainPack> ParseStoreMainPack(Row list) =>
    [
        .. (list.Value.ToObject() is null ? [] : list.Items)
            .Where(row => row.Texts("platforms") is var platforms && (platforms.Length == 0 || platforms.Contains(androidPlatformPack)))
            .Select(row => new StoreMainPack(row)),
    ];
}

/// <summary>How a pack is offered. Times are milliseconds since 1970.</summary>
public sealed class StoreMainPackDisplay
{
    public StoreMainPackDisplay(Row row)
    {
        if (row.Value.ToObject() is null)
            return;
        Priority = row.Int("priority");
        StartTime = StoreTime.Read(row.Text("start_time"));
        EndTime = StoreTime.Read(row.Text("end_time"));
        SalePercentValue = row.Int("sale_percent_value");
        MinLevel = row.Int("min_level");
        MaxLevel = row.Int("max_level");
        if (row.Has("popup"))
            PopupInfo = new StoreMainPackPopup(row["popup"]);
    }

    public int Priority { get; }

    /// <summary>0 is ever since.</summary>
    public long StartTime { get; }

    /// <summary>Without one it is over.</summary>
    public long EndTime { get; }

    /// <summary>How much more there is in it than what it costs, in hundredths.</summary>
    public int SalePercentValue { get; }

    public int MinLevel { get; }

    /// <summary>Whoever has reached it is too far for the pack. 0 is no limit.</summary>
    public int MaxLevel { get; }

    /// <summary>What has it offered to a player out of turn; nothing for a pack that everybody sees.</summary>
    public StoreMainPackPopup? PopupInfo { get; }

    public bool IsASpecialOffer => PopupInfo is not null;

    public bool Includes(long now) => StartTime <= now && now < EndTime;
}

/// <summary>When a player is offered a pack of his own, and for how long.</summary>
public sealed class StoreMainPackPopup(Row row)
{
    public int PlayerLevelTrigger { get; } = row.Int("player_level_trigger");
    public int SessionCountTrigger { get; } = row.Int("session_count_trigger");
    public float CooldownHours { get; } = row.Float("cooldown_hours");
    public float DurationHours { get; } = row.Float("duration_hours");
    public bool TutorialTrigger { get; } = row.Flag("tutorial_trigger");
    public string HeroUnlockTrigger { get; } = row.Link("hero_unlock_trigger", "heroes");
    public string CampaignCompletionTrigger { get; } = row.Link("campaign_completion_trigger", "campaigns");
    public int CommandCenterLevelTrigger { get; } = row.Int("command_center_level_trigger");
    public int PlayerLossTrigger { get; } = row.Int("player_loss_trigger");
    public long PlayerSpendTrigger { get; } = row.Long("player_spend_trigger");
}
