namespace Kelvarn;

using System.Globalization;

/// <summary>
/// One decoded value. Numbers stand here without a box of their own, which spares most of the allocations of a document.
/// </summary>
public readonly struct MsgPackValue
{
    static readonly object trueObject = true;
    static readonly object falseObject = false;

    // The reference is the value itself or, for a number, its type.
    readonly object? reference;
    readonly long bits;

    public MsgPackValue(object? value)
    {
        (reference, bits) = value switch
        {
            int number => (NumberType.Int32, number),
            uint number => (NumberType.UInt32, number),
            long number => (NumberType.Int64, number),
            ulong number => (NumberType.UInt64, (long)number),
            float number => (NumberType.Single, BitConverter.DoubleToInt64Bits(number)),
            double number => (NumberType.Double, BitConverter.DoubleToInt64Bits(number)),
            bool flag => (flag ? trueObject : falseObject, 0L),
            _ => (value, 0L),
        };
    }

    MsgPackValue(object? reference, long bits)
    {
        this.reference = reference;
        this.bits = bits;
    }

    /// <summary>
    /// The type of a number (Int32, UInt32, Int64, UInt64, Single or Double), Boolean, String, Empty for nil, and Object for
    /// bytes, maps and lists.
    /// </summary>
    public TypeCode Type => reference switch
    {
        NumberType number => number.Code,
        string => TypeCode.String,
        null => TypeCode.Empty,
        bool => TypeCode.Boolean,
        _ => TypeCode.Object,
    };

    /// <summary>The value of an integer; the same 64 bits for one that only fits a <see cref="ulong"/>.</summary>
    public long Integer => bits;

    /// <summary>The value of a Single or Double.</summary>
    public double Real => BitConverter.Int64BitsToDouble(bits);

    /// <summary>The value as an object of its type.</summary>
    public object? ToObject() => reference is NumberType number ? Box(number.Code) : reference;

    /// <summary>The text form, the same on every machine; empty for nil.</summary>
    public override string ToString() =>
        reference as string ?? Convert.ToString(ToObject(), CultureInfo.InvariantCulture) ?? "";

    internal static MsgPackValue Of(int value) => new(NumberType.Int32, value);

    internal static MsgPackValue Of(uint value) => new(NumberType.UInt32, value);

    internal static MsgPackValue Of(long value) => new(NumberType.Int64, value);

    internal static MsgPackValue Of(ulong value) => new(NumberType.UInt64, (long)value);

    internal static MsgPackValue Of(float value) => new(NumberType.Single, BitConverter.DoubleToInt64Bits(value));

    internal static MsgPackValue Of(double value) => new(NumberType.Double, BitConverter.DoubleToInt64Bits(value));

    internal static MsgPackValue Of(bool value) => new(value ? trueObject : falseObject, 0);

    /// <summary>Takes a text, bytes, a map, a list or nil as it is.</summary>
    internal static MsgPackValue OfReference(object? value) => new(value, 0);

    internal MsgPackValue Clone() => reference switch
    {
        MsgPackMap map => OfReference(map.Clone()),
        MsgPackList list => OfReference(list.Clone()),
        _ => this,
    };

    object Box(TypeCode type) => type switch
    {
        TypeCode.Int32 => (object)(int)bits,
        TypeCode.UInt32 => (uint)bits,
        TypeCode.Int64 => bits,
        TypeCode.UInt64 => (ulong)bits,
        TypeCode.Single => (float)Real,
        _ => Real,
    };

    sealed class NumberType(TypeCode code)
    {
        public static readonly NumberType Int32 = new(TypeCode.Int32);
        public static readonly NumberType UInt32 = new(TypeCode.UInt32);
        public static readonly NumberType Int64 = new(TypeCode.Int64);
        public static readonly NumberType UInt64 = new(TypeCode.UInt64);
        public static readonly NumberType Single = new(TypeCode.Single);
        public static readonly NumberType Double = new(TypeCode.Double);

        public readonly TypeCode Code = code;
    }
}
