namespace QVCore;

using Kelvarn;
using Kelvarn.Engine;
using Quorvel;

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

    static TimeSpan Offset
    {
        get
        {
            var time = Game.Current.Time;
            return time.LocalTimeZone.GetUtcOffset(time.GetUtcNow());
        }
    }

    /// <summary>Reads the system's list, which takes a moment, beside the game.</summary>
    public static void ReadAhead() => ReadAhead(() => { });

    /// <param name="read">Called when <see cref="RetrieveCurrentTimeZoneID"/> needs no moment any more.</param>
    internal static void ReadAhead(Action read)
    {
        var offset = Offset;
        ThreadQueue.Instance.RunFuncAsync(() => Find(offset), (_, _) => read());
    }

    /// <summary>
    /// The system sorts its zones by offset and name, and has to look up the names of all for that. So only those are sorted that
    /// it is about.
    /// </summary>
    static string Find(TimeSpan offset) => TimeZoneInfo.GetSystemTimeZones(skipSorting: true)
        .Where(zone => zone.BaseUtcOffset == offset)
        .MinBy(zone => zone.DisplayName, StringComparer.Ordinal)?.Id ?? "UTC";

    /// <summary>Answers at once, with the first zone of the system's list whose standard offset is the one that holds here now.</summary>
    public void RetrieveCurrentTimeZoneID(Action<string> callback)
    {
        var zone = Find(Offset);
        Log.Info($"[Timezone] Received timezone: \"{zone}\"");
        callback(zone);
    }
}
