namespace Kelvarn.Definitions;

using System.Reflection;

/// <summary>The settings of the game by name, each read back as the type that its key declares.</summary>
public sealed class GameConfigDefinition
{
    readonly Dictionary<GameConfigKey, object?> values = [];

    /// <summary>Reads what can be read: an unknown or unfit setting is logged and left out.</summary>
    public static GameConfigDefinition Read(TuningReader tuning)
    {
        var keys = typeof(GameConfigKey).GetFields(BindingFlags.Public | BindingFlags.Static).ToDictionary(field => field.Name);
        var config = new GameConfigDefinition();
        var settings = tuning.Read("gameconfig");
        foreach (var row in settings.EntriesOrNone)
        {
            if (!keys.TryGetValue(row.Key, out var key))
            {
                Log.Info($"[GameConfigDefinition] Couldn't parse the value {row.Key} ");
                continue;
            }
            try
            {
                var setting = key.GetCustomAttribute<SettingAttribute>();
                setting?.Tell(settings, row.Key);
                config.values.Add((GameConfigKey)key.GetValue(null)!, Convert(row.Value, setting?.Type ?? typeof(int)));
            }
            catch (InvalidCastException error)
            {
                Log.Error($"[GameConfigDefinition] Parse failed for Value {row.Key}");
                Log.Error(error.Message, error);
            }
        }
        return config;
    }

    public void Add<T>(GameConfigKey key, T value) => values.Add(key, value);

    public bool Has(GameConfigKey key) => values.ContainsKey(key);

    /// <summary>The setting. One that the package lacks, and a type other than the declared one, are errors.</summary>
    public T Get<T>(GameConfigKey key)
    {
        if (!values.TryGetValue(key, out var value))
            throw new KeyNotFoundException($"The package has no setting '{key}'.");
        return value switch
        {
            T setting => setting,
            null when default(T) is null => default!,
            _ => throw new InvalidCastException($"The setting '{key}' is no {typeof(T).Name}."),
        };
    }

    /// <summary>The setting, or what counts for a package that lacks it.</summary>
    public T Get<T>(GameConfigKey key, T absent) => Has(key) ? Get<T>(key) : absent;

    static object? Convert(MsgPackValue value, Type type)
    {
        if (type == typeof(int))
            return value.AsInt();
        if (type == typeof(long))
            return value.AsInt64();
        if (type == typeof(float))
            return value.AsFloat();
        return type == typeof(bool)
            ? value.ToObject() as bool? ?? throw new InvalidCastException($"{value} is neither true nor false.")
            : (string?)value.ToObject();
    }
}
