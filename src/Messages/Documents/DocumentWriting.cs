/*
 * Extension methods that write lists, maps and values of unknown kind to a MessagePackWriter. Each
 * collection starts with its count, and the caller's Item delegate then writes each item, so it
 * must write exactly one value per call or the count no longer fits. WriteAny needs no delegate:
 * it chooses by the runtime type and calls itself for nested items.
 */
namespace Kelvarn.Documents;

using MessagePack;

/// <summary>Writes the kinds of value that the MessagePack package doesn't know.</summary>
public static class DocumentWriting
{
    public delegate void Item<in T>(ref MessagePackWriter writer, T item);

    public static void WriteList<T>(ref this MessagePackWriter writer, IReadOnlyList<T> items, Item<T> writeItem)
    {
        writer.WriteArrayHeader(items.Count);
        for (var i = 0; i < items.Count; i++)
            writeItem(ref writer, items[i]);
    }

    public static void WriteMap<T>(ref this MessagePackWriter writer, IReadOnlyDictionary<string, T> map, Item<T> writeItem)
    {
        writer.WriteMapHeader(map.Count);
        writer.WriteEntries(map, writeItem);
    }

    /// <summary>
    /// Keys are written as numbers, not as texts; DocumentReading.NumberedMap reads them back and
    /// takes either form.
    /// </summary>
    public static void WriteNumberedMap<T>(ref this MessagePackWriter writer, IReadOnlyDictionary<long, T> map, Item<T> writeItem)
    {
        writer.WriteMapHeader(map.Count);
        foreach (var (key, value) in map)
        {
            writer.Write(key);
            writeItem(ref writer, value);
        }
    }

    /// <summary>
    /// Leaves the header to the caller, who must include map.Count in it, together with any keys
    /// written beside these.
    /// </summary>
    public static void WriteEntries<T>(ref this MessagePackWriter writer, IReadOnlyDictionary<string, T> map, Item<T> writeItem)
    {
        foreach (var (key, value) in map)
        {
            writer.Write(key);
            writeItem(ref writer, value);
        }
    }

    /// <summary>Writes a value that was read before as what it was.</summary>
    public static void WriteAny(ref this MessagePackWriter writer, MsgPackValue value)
    {
        switch (value.ToObject())
        {
            case null: writer.WriteNil(); break;
            case bool flag: writer.Write(flag); break;
            case string text: writer.Write(text); break;
            case float number: writer.Write(number); break;
            case double number: writer.Write(number); break;
            case ulong number: writer.Write(number); break;
            case byte[] bytes: writer.Write(bytes); break;
            case int or uint or long: writer.Write(value.Integer); break;
            // Matching the interface covers a MsgPackMap as well as a dictionary of kept
            // properties.
            case IEnumerable<KeyValuePair<string, object?>> map:
                writer.WriteMapHeader(map.Count());
                foreach (var (key, item) in map)
                {
                    writer.Write(key);
                    writer.WriteAny(new MsgPackValue(item));
                }
                break;
            // Variance holds only for reference types, so an int[] doesn't match here and ends in
            // the exception below.
            case IEnumerable<object?> list:
                writer.WriteArrayHeader(list.Count());
                foreach (var item in list)
                    writer.WriteAny(new MsgPackValue(item));
                break;
            // Headers and earlier items may already be written by now, so the output is unusable;
            // Document.ToBytes returns nothing in that case.
            default: throw new DocumentException($"Documents can't hold {value}");
        }
    }
}
