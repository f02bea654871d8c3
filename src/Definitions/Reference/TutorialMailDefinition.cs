namespace Kelvarn.Definitions;

/// <summary>A letter of the adviser, who writes to new players once a day.</summary>
public sealed class TutorialMailDefinition(Row row)
{
    public const string MailKeyPrefix = "tutorial_mail";

    /// <summary>From one letter to the next, in milliseconds.</summary>
    public const long Pause = 86_400_000;

    /// <summary>Also the key of the mail's own definition.</summary>
    public string MailKey { get; } = row.Key;

    /// <summary>The day on which it comes.</summary>
    public int Order { get; } = row.Int("Order");

    /// <summary>What reminds the player of it.</summary>
    public string NotificationKey { get; } = row.Link("Notification_Key", "notifications_1");

    /// <summary>The item that lies in it.</summary>
    public string Gift { get; } = row.Link("Gift", "inventoryItems");
    public int GiftCount { get; } = row.Int("Gift_Count");

    /// <param name="number">From 1.</param>
    public static string KeyOf(int number) => $"{MailKeyPrefix}_{number}";
}
