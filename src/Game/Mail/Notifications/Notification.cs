namespace Kelvarn.Mail;

using System.Text.Json;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>Something that the player shall hear of at a moment.</summary>
/// <param name="GameMessage">As markup.</param>
/// <param name="DeviceMessage">For the desktop, which knows no markup.</param>
/// <param name="Action">What a tap on it does.</param>
/// <param name="Asset">An icon.</param>
/// <param name="FireTime">In milliseconds since 1970.</param>
/// <param name="KeepIn">It is still to come when the game has ended meanwhile.</param>
/// <param name="NotificationKey">The key of its definition.</param>
public sealed record Notification(
    int Id,
    string GameMessage,
    string DeviceMessage,
    string Action,
    string Asset,
    long FireTime,
    NotificationType Type,
    bool KeepIn,
    string NotificationKey)
{
    /// <summary>This one in the name of several.</summary>
    public Notification UpdateGroupDeviceMessage(string localizationGroupKey, int count) =>
        count < 2 ? this : this with { DeviceMessage = Markup.Read(Localization.GetFormat(localizationGroupKey, count)) };

    /// <summary>As it is kept on this machine.</summary>
    public override string ToString() => JsonSerializer.Serialize(this);

    /// <summary>Nothing when that is no notification.</summary>
    public static Notification? FromString(string serialized)
    {
        try
        {
            return JsonSerializer.Deserialize<Notification>(serialized);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
