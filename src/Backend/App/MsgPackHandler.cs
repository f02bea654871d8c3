/*
 * Turns documents into MessagePack bytes and back, with special handling for places and
 * inventories. Reading goes through the private Read, which decodes the bytes and applies a
 * conversion; the generic methods then let As check the type of the result. Bytes that can't be
 * decoded and values of the wrong type are reported through the overridable Write, and the caller
 * gets null or a default value.
 */
namespace Quorvel.Example;

using System.Runtime.Serialization;
using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Quorvel.App;

/// <summary>Documents as the service writes them: MessagePack, and points for places. It may be used from any thread.</summary>
public class MsgPackHandler : IDataDriver
{
    public byte[]? Serialize(Category category, string type, IDocument? data)
    {
        // A place without data still becomes the single byte 0; other kinds give null.
        var bytes = Serialize(data);
        // The bytes of a point begin with 1, 2 or 3.
        return IsPlace(category, type) ? [0, .. bytes ?? []] : bytes;
    }

    public byte[]? Serialize(IDocument? data) => data is null ? null : Document.ToBytes(data);

    public virtual T? Deserialize<T>(Category category, string type, byte[]? bytes) =>
        As<T>(category, type, Read(category, type, bytes));

    public object? Deserialize(Category category, string type, byte[]? bytes)
    {
        // The bytes are tried as a point first, and only if that gives nothing is the leading byte
        // dropped and the rest read.
        if (IsPlace(category, type) && bytes is [_, .. var map])
            return Point.Deserialize(bytes) ?? Read(category, type, map);
        return Read(category, type, bytes);
    }

    /// <summary>The value as it was written, whatever it is about.</summary>
    protected T? DeserializeAsWritten<T>(Category category, string type, byte[]? bytes) =>
        As<T>(category, type, Read(category, type, bytes, static value => value));

    /// <summary>Makes of an inventory what its game keeps.</summary>
    protected virtual object? DeserializeInventory(MsgPackMap map) => ItemTuning.ReadAll(new Row("items", new MsgPackValue(map)));

    /// <summary>Tells the log what couldn't be read.</summary>
    protected virtual void Write(string message) => Log.Info($"[Quorvel] {message}");

    static bool IsPlace(Category category, string type) => (category, type) == (Category.AREA, "location");

    /// <summary>
    /// An inventory that is something else than a map counts as empty, but null stays null and
    /// doesn't reach DeserializeInventory.
    /// </summary>
    object? Read(Category category, string type, byte[]? bytes) => Read(
        category,
        type,
        bytes,
        value => (category, type) == (Category.APPLICATION, "inventory") && value is not null
            ? DeserializeInventory(value as MsgPackMap ?? new MsgPackMap())
            : value);

    object? Read(Category category, string type, byte[]? bytes, Func<object?, object?> convert)
    {
        try
        {
            // The conversion runs inside the try, so these two exceptions are also caught when
            // DeserializeInventory throws them.
            return convert(bytes is null ? null : Document.ReadValue(bytes));
        }
        catch (Exception fault) when (fault is SerializationException or InvalidCastException)
        {
            LogFailure(category, type, fault.Message, fault.StackTrace);
            return null;
        }
    }

    T? As<T>(Category category, string type, object? value)
    {
        if (value is T wanted)
            return wanted;
        // Null passes silently: there was no data, or Read has already logged the failure.
        if (value is not null)
            LogFailure(category, type, $"{typeof(T).Name} expected, not {value.GetType().Name}", "");
        return default;
    }

    void LogFailure(Category category, string type, string reason, string? place) =>
        Write($"Unable to deserialize, category={category}, type={type}. {reason}\n{place}");
}
