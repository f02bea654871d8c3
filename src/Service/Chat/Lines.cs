namespace Kelvarn.Service.Chat;

using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>A conversation of many: the room of an area or the channel of an alliance.</summary>
public readonly record struct Conversation(string Name, bool IsRoom);

/// <summary>What was said in rooms and channels.</summary>
public sealed class Lines(Store store, Hearers hearers, TimeProvider time) : IPart
{
    /// <summary>So many of each conversation are kept.</summary>
    const int Kept = 300;

    // More than a client sends with the longest text.
    const int LongestText = 500;
    const int LongestData = 4000;

    /// <summary>The game itself speaks under this name, without a player key.</summary>
    const string System = "System";

    /// <summary>Somebody has said something, just now.</summary>
    public Event<Line> Said { get; } = new();

    /// <param name="Player">Who said it; 0 is the game itself.</param>
    public readonly record struct Line(Conversation Place, long Player, string Text)
    {
        const string Mark = " /message ";

        /// <summary>What was said, without what it was sent with.</summary>
        public string Message => Text[(Text.LastIndexOf(Mark, StringComparison.Ordinal) is >= 0 and var at ? at + Mark.Length : 0)..];
    }

    public static Conversation RoomOf(string area) => new($"chat_{area}", true);

    public static Conversation ChannelOf(string alliance) => new($"Guild_{alliance}", false);

    /// <summary>Whether a player may say as much at once.</summary>
    public static bool IsShortEnough(string text, byte[]? data) =>
        text.Length <= LongestText && (data?.Length ?? 0) <= LongestData;

    /// <summary>Adds a line and has everybody hear it who is there, its speaker too.</summary>
    /// <param name="moment">When it was said; now unless it says otherwise.</param>
    public void Say(Conversation place, long player, string name, string text, byte[]? data = null, DateTimeOffset? moment = null)
    {
        var seconds = (moment ?? time.GetUtcNow()).ToUnixTimeSeconds();
        store.Run($"""
            INSERT INTO lines (place, is_room, player, name, text, data, time)
            VALUES ({place.Name}, {place.IsRoom}, {player}, {name}, {text}, {data}, {seconds})
            """);
        store.Run($"""
            DELETE FROM lines WHERE place = {place.Name} AND is_room = {place.IsRoom} AND id <= (
                SELECT id FROM lines WHERE place = {place.Name} AND is_room = {place.IsRoom}
                ORDER BY id DESC LIMIT 1 OFFSET {Kept})
            """);
        var message = new MsgChatChannelMessages([Message(place, player, name, text, data, seconds)]);
        foreach (var session in hearers.Of(place))
            session.Push(message);
        Said.Raise(new Line(place, player, text));
    }

    /// <summary>Tells everybody something by the key of its text.</summary>
    public void Notice(Conversation place, string textKey, params string[] arguments)
    {
        // A comma would begin another argument.
        var list = string.Join(',', arguments.Select(argument => argument.Replace(',', ' ')));
        Say(place, 0, System, $"/commanderKey {System} /message {textKey} /msgArgs {list}");
    }

    /// <summary>A page of what was said, the newest line first.</summary>
    /// <param name="start">A moment in seconds: the lines right after it or, backward, right before it. -1 begins at the newest
    /// line or, backward, at the oldest.</param>
    /// <param name="amount">-1 for all.</param>
    public List<ChatChannelMessage> Read(Conversation place, long start, int amount, bool isForward)
    {
        if ((start < 0) == isForward)
        {
            var until = start < 0 ? long.MaxValue : start;
            return store.Read($"""
                SELECT player, name, text, data, time FROM lines
                WHERE place = {place.Name} AND is_room = {place.IsRoom} AND time < {until} ORDER BY id DESC LIMIT {amount}
                """, ReadLine);
        }
        var lines = store.Read($"""
            SELECT player, name, text, data, time FROM lines
            WHERE place = {place.Name} AND is_room = {place.IsRoom} AND time > {start} ORDER BY id LIMIT {amount}
            """, ReadLine);
        lines.Reverse();
        return lines;

        ChatChannelMessage ReadLine(Microsoft.Data.Sqlite.SqliteDataReader row) => Message(
            place,
            row.GetInt64(0),
            row.GetString(1),
            row.GetString(2),
            row.IsDBNull(3) ? null : row.GetFieldValue<byte[]>(3),
            row.GetInt64(4));
    }

    static ChatChannelMessage Message(Conversation place, long player, string name, string text, byte[]? data, long seconds) =>
        new(World.GameKey, player, name, place.Name, place.IsRoom, text, data, seconds, 0);
}
