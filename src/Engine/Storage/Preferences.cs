namespace Kelvarn.Engine;

using System.Globalization;
using System.Text.Json;

/// <summary>
/// The player's small local choices: texts by key in one file. Written through a second file, so a crash leaves the old or the
/// new one whole; a broken one is set aside and a new one begun.
/// </summary>
public sealed class Preferences
{
    readonly string file;
    readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    bool isChanged;

    public Preferences(string file)
    {
        this.file = file;
        if (!File.Exists(file))
            return;
        try
        {
            using var stream = File.OpenRead(file);
            foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, string>>(stream) ?? [])
                values[key] = value;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] {Path.GetFileName(file)} can't be read and is set aside: {error.Message}");
            SetAside();
        }
    }

    /// <summary>The preferences of the current game.</summary>
    public static Preferences Current => Game.Current.Get<Preferences>();

    public bool Has(string key) => values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void SetString(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value)
            return;
        values[key] = value;
        isChanged = true;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => isChanged |= values.Remove(key);

    public void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    /// <summary>
    /// Puts changes on disk; without any it does nothing. The game calls it every few seconds and when it ends.
    /// </summary>
    public void Save()
    {
        if (!isChanged)
            return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            var fresh = file + ".new";
            using (var stream = File.Create(fresh))
            {
                JsonSerializer.Serialize(stream, values);
                stream.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
            isChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] can't be saved: {error.Message}");
        }
    }

    void SetAside()
    {
        try
        {
            File.Move(file, file + ".broken", overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] the broken file stays: {error.Message}");
        }
    }
}
