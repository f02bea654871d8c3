namespace Kelvarn.Mail;

using Kelvarn.Definitions;

/// <summary>Something that the player shall hear of at a moment.</summary>
/// <param name="GameMessage">As markup.</param>
/// <param name="Asset">An icon.</param>
/// <param name="FireTime">In milliseconds since 1970.</param>
/// <param name="NotificationKey">The key of its definition.</param>
public sealed record Notification(
    int Id, string GameMessage, string DeviceMessage, string Asset, long FireTime, NotificationType Type, string NotificationKey);
