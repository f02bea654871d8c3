namespace Kelvarn.Content.Rules;

using System.Buffers;
using System.Collections;
using MessagePack;

/// <summary>Writes rows, lists and values as the game reads them.</summary>
static class TableWriter
{
    public static byte[] Write(object? value)
    {
        var bytes = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(bytes);
        Write(ref writer, value);
        writer.Flush();
        return bytes.WrittenSpan.ToArray();
    }

    /// <summary>A table with the rows of both.</summary>
    public static byte[] Join(byte[] one, byte[] other)
    {
        var first = new MessagePackReader(one);
        var second = new MessagePackReader(other);
        var bytes = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(bytes);
        writer.WriteMapHeader(first.ReadMapHeader() + second.ReadMapHeader());
        writer.WriteRaw(one.AsSpan((int)first.Consumed));
        writer.WriteRaw(other.AsSpan((int)second.Consumed));
        writer.Flush();
        return bytes.WrittenSpan.ToArray();
    }

    static void Write(ref MessagePackWriter writer, object? value)
    {
        switch (value)
        {
            case null: writer.WriteNil(); break;
            case string text: writer.Write(text); break;
            case bool flag: writer.Write(flag); break;
            case int number: writer.Write(number); break;
            case long number: writer.Write(number); break;
            case float number: writer.Write(number); break;
            case double number: writer.Write(number); break;
            case Rows rows:
                writer.WriteMapHeader(rows.Count);
                foreach (var (key, field) in rows)
                {
                    writer.Write(key);
                    Write(ref writer, field);
                }
                break;
            case ICollection list:
                writer.WriteArrayHeader(list.Count);
                foreach (var item in list)
                    Write(ref writer, item);
                break;
            default: throw new NotSupportedException($"Tables hold no {value.GetType().Name}.");
        }
    }
}
