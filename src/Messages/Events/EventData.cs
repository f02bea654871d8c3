namespace Kelvarn;

using System.Globalization;
using Kelvarn.Documents;
using MessagePack;

/// <summary>
/// How a player stands in an event, as a list in a property that is called after the event. Times are milliseconds since 1970.
/// </summary>
/// <param name="ExpirationTimestamp">From then on it counts no more.</param>
/// <param name="Points">His own, also in events of alliances.</param>
/// <param name="Progression">How much he has done, by the keys of the tasks.</param>
/// <param name="Timestamps">When he took the reward of each milestone; 0 where he didn't.</param>
/// <param name="IsPaid">He was rewarded for his rank.</param>
/// <param name="PlayerLevel">His when he first scored.</param>
/// <param name="Alliance">For which he scored; none in events of players.</param>
public sealed record EventData(
    string TuningId,
    long StartTimestamp,
    long EndTimestamp,
    long ExpirationTimestamp,
    bool Participant,
    long Points,
    IReadOnlyDictionary<string, long> Progression,
    IReadOnlyList<long> Timestamps,
    bool IsPaid = false,
    long PlayerLevel = 0,
    string Alliance = "") : IDocument
{
    const string PlayerPropertyPrefix = "evt_";

    public static string PropertyOf(string eventId) => PlayerPropertyPrefix + eventId;

    /// <summary>Nothing for what is no such list.</summary>
    public static EventData? Decode(object? property)
    {
        if (property is not IEnumerable<object?> values || values.ToList() is not { Count: >= 8 } list)
            return null;
        return new(
            Text(0), Number(1), Number(2), Number(3), Flag(4), Number(5),
            new MsgPackValue(list[6]).Map(DocumentReading.Long),
            new MsgPackValue(list[7]).List(DocumentReading.Long),
            Flag(8), Number(9), Text(10));

        string Text(int place) => Convert.ToString(list.ElementAtOrDefault(place), CultureInfo.InvariantCulture) ?? "";

        long Number(int place) => long.TryParse(Text(place), CultureInfo.InvariantCulture, out var number) ? number : 0;

        bool Flag(int place) => bool.TryParse(Text(place), out var flag) && flag;
    }

    /// <summary>Whether he has had what a milestone brings.</summary>
    /// <param name="milestone">Its number, from 1.</param>
    public bool IsClaimed(int milestone) => Timestamps.ElementAtOrDefault(milestone - 1) > 0;

    public void Write(ref MessagePackWriter writer)
    {
        writer.WriteArrayHeader(11);
        writer.Write(TuningId);
        writer.Write(StartTimestamp);
        writer.Write(EndTimestamp);
        writer.Write(ExpirationTimestamp);
        writer.Write(Participant);
        writer.Write(Points);
        writer.WriteMapHeader(Progression.Count);
        foreach (var (task, done) in Progression)
        {
            writer.Write(task);
            writer.Write(done);
        }
        writer.WriteArrayHeader(Timestamps.Count);
        foreach (var time in Timestamps)
            writer.Write(time);
        writer.Write(IsPaid);
        writer.Write(PlayerLevel);
        writer.Write(Alliance);
    }
}
