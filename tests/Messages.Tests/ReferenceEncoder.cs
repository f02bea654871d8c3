/*
 * Produces the bytes that the project's own encoder is measured against, using reflection over a
 * record's constructor and the compact protocol of Apache Thrift. Encode sets up the buffer and
 * hands over to WriteRecord, which asks TypeOf for the wire type of each set field and WriteValue
 * for its contents. WriteValue calls itself for items and goes back to WriteRecord for nested
 * records. TypeOf and WriteValue must recognise the same kinds, or a header would announce
 * something other than what follows.
 */
namespace Kelvarn.Tests;

using System.Collections;
using System.Reflection;
using Kelvarn.Wire;
using Quorvel;
using Thrift.Protocol;
using Thrift.Protocol.Entities;
using Thrift.Transport.Client;

/// <summary>Writes any message with the Apache Thrift package, field by field as it is declared.</summary>
static class ReferenceEncoder
{
    /// <param name="message">What to write.</param>
    /// <param name="withUnknownFields">Puts fields before it that only a newer peer would know, one of every kind.</param>
    public static async Task<byte[]> Encode(object message, bool withUnknownFields = false)
    {
        using var buffer = new TMemoryBufferTransport(new Thrift.TConfiguration());
        var protocol = new TCompactProtocol(buffer);
        await WriteRecord(protocol, message, withUnknownFields);
        // The transport's array can be longer than what was written, so it is cut to the length.
        return buffer.GetBuffer()[..buffer.Length];
    }

    static async Task WriteRecord(TProtocol protocol, object record, bool withUnknownFields = false)
    {
        await protocol.WriteStructBeginAsync(new TStruct(record.GetType().Name));
        // These numbers are higher than those that follow. The compact protocol stores only the
        // distance to the previous number when it is 1 to 15, so the first known field has to
        // spell out its number, which the reader must handle too.
        if (withUnknownFields)
            await WriteUnknownFields(protocol);
        // Follows the order of the parameters, not of the numbers. A primary constructor gives
        // each parameter a property of the same name, where the value is found.
        foreach (var field in record.GetType().GetConstructors()[0].GetParameters())
        {
            // Only null means not set. False, zero and an empty text are written.
            if (record.GetType().GetProperty(field.Name!)!.GetValue(record) is not { } value)
                continue;
            var number = (short)field.GetCustomAttribute<FieldAttribute>()!.Number;
            await protocol.WriteFieldBeginAsync(new TField(field.Name, TypeOf(value), number));
            await WriteValue(protocol, value);
            await protocol.WriteFieldEndAsync();
        }
        await protocol.WriteFieldStopAsync();
        await protocol.WriteStructEndAsync();
    }

    /// <summary>
    /// A byte array is also an IList, so it has to be matched before the lists, or it would be
    /// announced as a list of numbers.
    /// </summary>
    static TType TypeOf(object value) => value switch
    {
        bool => TType.Bool,
        sbyte => TType.Byte,
        short => TType.I16,
        int or Enum => TType.I32,
        long => TType.I64,
        string or byte[] => TType.String,
        IDictionary => TType.Map,
        IList => TType.List,
        IRecord => TType.Struct,
        _ => throw new NotSupportedException(value.GetType().Name),
    };

    static async Task WriteValue(TProtocol protocol, object value)
    {
        // The order matters as in TypeOf, with byte arrays ahead of lists. A boxed enum does not
        // match the int case, so it has its own and goes out as its number.
        switch (value)
        {
            case bool flag: await protocol.WriteBoolAsync(flag); break;
            case sbyte number: await protocol.WriteByteAsync(number); break;
            case short number: await protocol.WriteI16Async(number); break;
            case int number: await protocol.WriteI32Async(number); break;
            case long number: await protocol.WriteI64Async(number); break;
            case Enum number: await protocol.WriteI32Async(Convert.ToInt32(number)); break;
            case string text: await protocol.WriteStringAsync(text); break;
            case byte[] bytes: await protocol.WriteBinaryAsync(bytes); break;
            case IDictionary map:
                // The wire needs one type for all values, which is taken from the first. An empty
                // map makes First throw, so only filled maps can be written here. Keys are
                // announced as texts.
                await protocol.WriteMapBeginAsync(new TMap(TType.String, TypeOf(map.Values.Cast<object>().First()), map.Count));
                foreach (DictionaryEntry entry in map)
                {
                    await WriteValue(protocol, entry.Key);
                    await WriteValue(protocol, entry.Value!);
                }
                await protocol.WriteMapEndAsync();
                break;
            case IList list:
                // Here too the first item decides the type, so the list must not be empty.
                await protocol.WriteListBeginAsync(new TList(TypeOf(list[0]!), list.Count));
                foreach (var item in list)
                    await WriteValue(protocol, item!);
                await protocol.WriteListEndAsync();
                break;
            // Anything else is treated as a record. For a field, TypeOf has already thrown if the
            // value is of a kind it does not know.
            default:
                await WriteRecord(protocol, value);
                break;
        }
    }

    static async Task WriteUnknownFields(TProtocol protocol)
    {
        // The numbers run from 100 to 109 and must stay clear of those that messages declare, or
        // the reader would take these fields for known ones.
        short number = 100;
        // The values are wrapped in functions because each may be written only after its field
        // header. The empty map is there beside the filled one since the compact protocol sends it
        // as a single zero, without the types of key and value.
        foreach (var (type, write) in new (TType, Func<Task>)[]
        {
            (TType.Bool, () => protocol.WriteBoolAsync(true)),
            (TType.Byte, () => protocol.WriteByteAsync(-1)),
            (TType.I64, () => protocol.WriteI64Async(long.MinValue)),
            (TType.Double, () => protocol.WriteDoubleAsync(0.5)),
            (TType.Uuid, () => protocol.WriteUuidAsync(Guid.NewGuid())),
            (TType.String, () => protocol.WriteStringAsync("later")),
            (TType.Struct, () => WriteRecord(protocol, new ReqGroupSync("later"))),
            (TType.Map, () => protocol.WriteMapBeginAsync(new TMap(TType.String, TType.Bool, 0))),
            (TType.Map, async () =>
            {
                await protocol.WriteMapBeginAsync(new TMap(TType.String, TType.Bool, 1));
                await protocol.WriteStringAsync("later");
                await protocol.WriteBoolAsync(true);
            }),
            (TType.List, async () =>
            {
                await protocol.WriteListBeginAsync(new TList(TType.Struct, 1));
                await WriteRecord(protocol, new ReqGroupSync("later"));
            }),
        })
        {
            await protocol.WriteFieldBeginAsync(new TField("later", type, number++));
            await write();
            await protocol.WriteFieldEndAsync();
        }
    }
}
