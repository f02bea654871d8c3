namespace Kelvarn;

using System.Globalization;
using Kelvarn.Documents;
using MessagePack;

/// <summary>How an alliance stands in an event, as <see cref="EventData"/> for a player. Times are milliseconds since 1970.</summary>
/// <param name="Points">Of all its members.</param>
/// <param name="Participant">It is large enough.</param>
/// <param name="Earned">What players brought in. It stays when who earned it leaves.</param>
public sealed record GuildEventData(
    string TuningId, long StartTimestamp, long ExpirationTimestamp, long Points, bool Participant, long Earned = 0) : IDocument
{
    /// <summary>Whatever the list lacks at its end is nothing.</summary>
    public static GuildEventData Decode(IReadOnlyList<object> list)
    {
        return new(At(0), Number(1), Number(2), Number(3), At(4) is { Length: > 0 } flag && bool.Parse(flag), Number(5));

        string At(int place) => Convert.ToString(list.ElementAtOrDefault(place), CultureInfo.InvariantCulture) ?? "";

        long Number(int place) => At(place) is { Length: > 0 } number ? long.Parse(number, CultureInfo.InvariantCulture) : 0;
    }

    public void Write(ref MessagePackWriter writer)
    {
        writer.WriteArrayHeader(6);
        writer.Write(TuningId);
        writer.Write(StartTimestamp);
        writer.Write(ExpirationTimestamp);
        writer.Write(Points);
        writer.Write(Participant);
        writer.Write(Earned);
    }
}
