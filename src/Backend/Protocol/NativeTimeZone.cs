namespace QVCore;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>Asks the player's machine in which time zone he lives.</summary>
public sealed class NativeTimeZone : SystemComponent<NativeTimeZone>
{
    public NativeTimeZone() => Name = "qvcore_tz";

    /// <summary>Made when somebody asks for the first time.</summary>
    public static new NativeTimeZone Instance
    {
        get
        {
            if (Existing is { } asked)
                return asked;
            var zone = new NativeTimeZone();
            zone.Object.IsPersistent = true;
            Stage.Current.Place(zone.Object);
            return zone;
        }
    }

    /// <summary>Answers at once, with the first zone of the system's list whose standard offset is the one that holds here now.</summary>
    public void RetrieveCurrentTimeZoneID(Action<string> callback)
    {
        var time = Game.Current.Time;
        var offset = time.LocalTimeZone.GetUtcOffset(time.GetUtcNow());
        var zone = TimeZoneInfo.GetSystemTimeZones().FirstOrDefault(zone => zone.BaseUtcOffset == offset)?.Id ?? "UTC";
        Log.Info($"[Timezone] Received timezone: \"{zone}\"");
        callback(zone);
    }
}
