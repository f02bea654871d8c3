namespace Kelvarn.Definitions;

/// <summary>Where a notification is shown.</summary>
public enum NotificationType
{
    Game = 1,
    Device = 2,
    Both = 3,
}

/// <summary>A kind of notification: its texts, what it opens, and whether several become one.</summary>
public sealed class NotificationDefinition(Row row)
{
    public string NotificationKey { get; } = row.Key;
    public string LocalizationGameKey { get; } = row.Text("Localization_Game_Key");
    public string LocalizationDeviceKey { get; } = row.Text("Localization_Device_Key");
    public string LocalizationGroupKey { get; } = row.Text("Localization_Group_Key");
    public bool CanGroup { get; } = row.Flag("Can_Group");
    public string Asset { get; } = row.Art("Asset", AssetKinds.Notifications);
    public string Action { get; } = row.Text("Action");
    public NotificationType Type { get; } = GetType(row.Text("Type"));

    static NotificationType GetType(string text) => text switch
    {
        "Game" => NotificationType.Game,
        "Device" => NotificationType.Device,
        _ => NotificationType.Both,
    };
}
