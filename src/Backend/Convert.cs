namespace Quorvel.Utils;

using System.Runtime.Serialization;
using Kelvarn;
using Kelvarn.Documents;

/// <summary>Turns what the service sends into what the client keeps.</summary>
public static partial class Convert
{
    /// <summary>The platform whose content the service is asked for.</summary>
    public static string GetPlatformString() => "AND";

    /// <summary>The device's clock in milliseconds since 1970, to the nearest.</summary>
    public static long NetTime()
    {
        var passed = Game.Current.Time.GetUtcNow() - DateTimeOffset.UnixEpoch;
        var (time, rest) = Math.DivRem(passed.Ticks, TimeSpan.TicksPerMillisecond);
        const long half = TimeSpan.TicksPerMillisecond / 2;
        return rest > half || (rest == half && long.IsOddInteger(time)) ? time + 1 : time;
    }

    /// <summary>Reads a document of properties. What is none is logged and gives none.</summary>
    public static MsgPackMap? ToProps(byte[] data)
    {
        try
        {
            if (Document.ReadValue(data) is MsgPackMap map)
                return map;
            Log.Warning("[Quorvel.Utils.Convert] properties came as something else than a map");
        }
        catch (SerializationException error)
        {
            Log.Warning($"[Quorvel.Utils.Convert] properties can't be read: {error.Message}");
        }
        return null;
    }

    /// <summary>
    /// Puts changes over the properties: a nil takes one away, a map or a list inside is replaced whole. Without changes they
    /// stay as they are.
    /// </summary>
    public static Dictionary<string, object> ProcessPropsMap(Dictionary<string, object> props, MsgPackMap? map)
    {
        if (map is null)
            return props;
        foreach (var (key, value) in map)
        {
            if (value is null)
                props.Remove(key);
            else
                props[key] = ToProperty(value);
        }
        return props;
    }

    public static List<object> ProcessPropsList(MsgPackList? list)
    {
        List<object> values = [];
        foreach (var value in list ?? [])
        {
            if (value is not null)
                values.Add(ToProperty(value));
        }
        return values;
    }

    /// <summary>Whole numbers get the signed kind that holds them, however they travelled.</summary>
    static object ToProperty(object value) => value switch
    {
        MsgPackMap map => ProcessPropsMap(new Dictionary<string, object>(map.ValueCount), map),
        MsgPackList list => ProcessPropsList(list),
        uint number => (long)number,
        ulong and <= long.MaxValue and var number => (long)number,
        _ => value,
    };
}
