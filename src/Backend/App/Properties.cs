namespace Quorvel.App;

using System.Globalization;
using Kelvarn;
using Kelvarn.Documents;
using Convert = System.Convert;

/// <summary>Somebody or something whose properties the service keeps up to date here.</summary>
public interface IPropertyOwner
{
    /// <summary>
    /// None before the service has told any. The values are numbers, flags, texts, bytes, lists, and dictionaries like this one.
    /// </summary>
    Dictionary<string, object>? GetProperties();
}

/// <summary>Reads properties; whatever is missing on the way gives nothing.</summary>
public static class PropertyExtensions
{
    /// <summary>
    /// Some of the properties, as the document that names them; default values without an owner.
    /// What is unfit is logged and left out.
    /// </summary>
    public static T Read<T>(this IPropertyOwner? owner) where T : IDocument<T> =>
        Document.ReadWhatFits<T>(owner?.GetProperties() ?? []);

    public static object? Property(this IPropertyOwner owner, string key) => owner.GetProperties()?.GetValueOrDefault(key);

    /// <summary>A value inside a dictionary, inside others if need be.</summary>
    public static object? Property(this IPropertyOwner owner, string key, params string[] path) =>
        path.Aggregate(owner.Property(key), (value, step) => (value as Dictionary<string, object>)?.GetValueOrDefault(step));

    /// <summary>Numbers and flags are converted to the kind that is asked for.</summary>
    public static T? Property<T>(this IPropertyOwner owner, string key, T? defaultValue)
    {
        switch (owner.Property(key))
        {
            case null:
                return defaultValue;
            case T value:
                return value;
            case var value:
                try
                {
                    return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
                }
                catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
                {
                    Log.Warning($"[{owner.GetType().Name}] the property {key} is no {typeof(T).Name}: {error.Message}");
                    return defaultValue;
                }
        }
    }
}
