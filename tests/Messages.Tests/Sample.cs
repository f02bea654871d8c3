/*
 * Builds records by reflection for tests that need a message of any type. Of starts a new Sample,
 * Record fills the constructor's parameters, and Value makes up one value by its type, calling
 * itself for items and Record for nested records. The shared counter drives the variety, and as it
 * starts anew with each call of Of, the same type and choice of fields give the same record again.
 */
namespace Kelvarn.Tests;

using System.Collections;
using Kelvarn.Wire;

/// <summary>Makes up records of any kind, each value unlike its neighbours.</summary>
sealed class Sample
{
    /// <summary>
    /// Rises before each value is made, so the first one sees 1.
    /// </summary>
    int count;

    /// <param name="type">The kind of record.</param>
    /// <param name="isFull">With every field; otherwise only those that it must have.</param>
    public static IRecord Of(Type type, bool isFull) => new Sample().Record(type, isFull);

    IRecord Record(Type type, bool isFull)
    {
        var constructor = type.GetConstructors()[0];
        // Invoke needs an argument for each parameter, so an optional field that is to stay unset
        // is given its declared default.
        return (IRecord)constructor.Invoke([.. constructor.GetParameters()
            .Select(field => isFull || !field.HasDefaultValue ? Value(field.ParameterType) : field.DefaultValue)]);
    }

    /// <summary>
    /// Signs and sizes vary with the counter: as value 1 an int is int.MinValue + 1, as value 2 it
    /// is int.MaxValue - 2. Texts repeat one to five times and mix characters of one to four bytes
    /// in UTF-8, so a length counted in characters would be wrong.
    /// </summary>
    object Value(Type declared)
    {
        var type = Nullable.GetUnderlyingType(declared) ?? declared;
        count++;
        if (type == typeof(bool))
            return count % 2 == 0;
        if (type == typeof(sbyte))
            return (sbyte)-count;
        if (type == typeof(short))
            return (short)(-1000 * count);
        if (type == typeof(int))
            return count % 2 == 0 ? int.MaxValue - count : int.MinValue + count;
        if (type == typeof(long))
            return count % 2 == 0 ? long.MaxValue - count : long.MinValue + count;
        if (type == typeof(string))
            return string.Concat(Enumerable.Repeat($"Æther {count} 日本 🜂 ", 1 + count % 5));
        if (type == typeof(byte[]))
            return new byte[100 * count];
        if (type.IsEnum)
            return Enum.ToObject(type, count);
        if (type.IsAssignableTo(typeof(IRecord)))
            return Record(type, isFull: true);

        // Lists with few items announce them otherwise than long ones.
        var item = type.GenericTypeArguments[^1];
        // The size is settled before the first item is made, so the items' own counting does not
        // change it. The last type argument is the item of a list or the value of a map.
        var items = Enumerable.Range(0, count % 2 == 0 ? 3 : 20).Select(_ => Value(item)).ToArray();
        if (type.GenericTypeArguments.Length == 1)
        {
            // The constructor expects a list of the exact item type, which an array of objects
            // would not satisfy.
            var list = Array.CreateInstance(item, items.Length);
            items.CopyTo(list, 0);
            return list;
        }
        var map = (IDictionary)Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(typeof(string), item))!;
        foreach (var value in items)
            map.Add($"key {map.Count}", value);
        return map;
    }
}
