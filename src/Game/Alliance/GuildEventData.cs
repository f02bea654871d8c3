namespace Kelvarn;

using System.Globalization;

/// <summary>How an alliance stands in an event. Times are milliseconds since 1970.</summary>
public sealed record GuildEventData(
    string TuningId, long StartTimestamp, long ExpirationTimestamp, long Points, bool Participant)
{
    /// <summary>Whatever the list lacks at its end is nothing.</summary>
    public static GuildEventData Decode(IReadOnlyList<object> list)
    {
        return new(At(0), Number(1), Number(2), Number(3), At(4) is { Length: > 0 } flag && bool.Parse(flag));

        string At(int place) => System.Convert.ToString(list.ElementAtOrDefault(place), CultureInfo.InvariantCulture) ?? "";

        long Number(int place) => At(place) is { Length: > 0 } number ? long.Parse(number, CultureInfo.InvariantCulture) : 0;
    }
}
