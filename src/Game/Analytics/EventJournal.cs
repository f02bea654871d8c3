namespace Tools.Telemetry;

using System.Text;
using System.Text.Json;
using Kelvarn;

/// <summary>
/// The file in which the game notes what its player does, a line of JSON for each event. It stays on his machine; when it grows
/// long, the older half of it makes room.
/// </summary>
public sealed class EventJournal(string file, TimeProvider clock) : IDisposable
{
    const long LongestFile = 2 * 1024 * 1024;

    StreamWriter? writer;
    bool hasFailed;

    public void Write(GameEvent happened)
    {
        if (hasFailed)
            return;
        try
        {
            writer ??= Open();
            writer.WriteLine(Line(happened));
            if (writer.BaseStream.Length > LongestFile)
                TurnPage();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            hasFailed = true;
            Log.Warning($"[EventJournal] game events can't be written any more: {error.Message}");
        }
    }

    public void Dispose()
    {
        try
        {
            writer?.Dispose();
        }
        catch (IOException error)
        {
            // What a full disk refused once is still waiting to be written.
            Log.Warning($"[EventJournal] the last game events are lost: {error.Message}");
        }
        writer = null;
    }

    string Line(GameEvent happened)
    {
        using var buffer = new MemoryStream();
        using (var json = new Utf8JsonWriter(buffer))
        {
            json.WriteStartObject();
            json.WriteString("time", clock.GetUtcNow());
            json.WriteString("event", happened.Name);
            foreach (var (key, value) in happened.Parameters)
            {
                json.WritePropertyName(key);
                JsonSerializer.Serialize(json, value);
            }
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.ToArray());
    }

    StreamWriter Open() =>
        new(new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite)) { AutoFlush = true };

    void TurnPage()
    {
        Dispose();
        File.Move(file, file + ".old", overwrite: true);
    }
}
