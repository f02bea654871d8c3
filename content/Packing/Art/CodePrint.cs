/*
 * Turns a function into a 16-digit hex print, which KeptArt compares, as the recipe of an asset,
 * with the one from the last packing. Of lets Follow write down the captured values and walk, from
 * a stack, through the methods and types of ours that they lead to. Read reduces each of these to
 * a Part: a hash of its own text and the members to visit next. Of then adds up the hash of the
 * data and those of the members reached. The Parts stay in a cache that callers on several threads
 * share.
 */
namespace Kelvarn.Content.Art;

using System.Buffers.Binary;
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Tells whether code does the same as before: it looks at what a function captured and at all code of ours that it can reach, and
/// at nothing else. A changed line changes just the prints of what runs through it.
/// </summary>
static class CodePrint
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields(BindingFlags.Static | BindingFlags.Public)
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>
    /// Follow fills this and Of reads it. Two threads may run Read for the same member at once, but
    /// both get the same print and one Part stays.
    /// </summary>
    static readonly ConcurrentDictionary<MemberInfo, Part> parts = new();

    public static string Of(Delegate function)
    {
        var (data, reached) = Follow(function);
        // A sum doesn't depend on the order in which the set yields its members, and it wraps at
        // 128 bits. The lookup finds each member because Follow has read it before.
        var print = reached.Aggregate(Print(data), (sum, member) => unchecked(sum + parts[member].Print));
        // Only the low 64 bits are kept, padded with zeros: a sum of 255 would give
        // 00000000000000ff.
        return ((ulong)print).ToString("x16", CultureInfo.InvariantCulture);
    }

    /// <summary>What the function captured, and the methods and types of ours that may run when it does.</summary>
    internal static (string Data, IReadOnlySet<MemberInfo> Reached) Follow(Delegate function)
    {
        var data = new StringBuilder();
        HashSet<MemberInfo> reached = [];
        Stack<MemberInfo> next = new();
        AddValue(function, data, next.Push, new HashSet<object>(ReferenceEqualityComparer.Instance));
        while (next.TryPop(out var member))
        {
            // Methods that call each other come back here; dropping the second visit ends the
            // walk.
            if (!reached.Add(member))
                continue;
            foreach (var other in parts.GetOrAdd(member, Read).Uses)
                next.Push(other);
        }
        return (data.ToString(), reached);
    }

    /// <summary>
    /// The dot counts: an assembly named just "Kelvarn" is not ours.
    /// </summary>
    static bool IsOurs(Type type) => type.Assembly.GetName().Name!.StartsWith("Kelvarn.", StringComparison.Ordinal);

    /// <summary>
    /// Takes the first 16 of the hash's 32 bytes.
    /// </summary>
    static UInt128 Print(string text) => BinaryPrimitives.ReadUInt128LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Writes down what an object holds, and finds the code that it brings along.</summary>
    static void AddValue(object? value, StringBuilder data, Action<MemberInfo> uses, HashSet<object> known)
    {
        // Null leaves a bare bar. An object met before adds its type but isn't entered again, so
        // cycles end; value types are boxed anew and therefore aren't tracked.
        data.Append('|').Append(value?.GetType());
        if (value is null || !value.GetType().IsValueType && !known.Add(value))
            return;
        var type = value.GetType();
        if (value is Delegate function)
        {
            data.Append(Name(function.Method));
            AddMember(function.Method, uses);
            // For a lambda that captures, the target is the object whose fields hold the captured
            // variables; for a static method it is null.
            AddValue(function.Target, data, uses, known);
        }
        else if (type.IsPrimitive || value is string or Enum)
        {
            data.Append(Convert.ToString(value, CultureInfo.InvariantCulture));
        }
        else if (value is IEnumerable items && (type.IsArray || !IsOurs(type)))
        {
            // Items count in the order in which they are enumerated. A collection class of ours is
            // read by its fields below instead.
            foreach (var item in items)
                AddValue(item, data, uses, known);
        }
        else
        {
            // What others keep to themselves may differ from one run to the next; the functions that they were given don't.
            var isOpen = IsOurs(type) || type.IsValueType;
            // Own shows one level at a time, and private fields of a base appear only there, so
            // each base is asked in turn.
            for (var level = type; level is not null; level = level.BaseType)
            {
                foreach (var field in level.GetFields(Own).Where(field =>
                    !field.IsStatic && (isOpen || typeof(Delegate).IsAssignableFrom(field.FieldType))))
                {
                    AddValue(field.GetValue(value), data, uses, known);
                }
            }
            AddMember(type, uses);
        }
    }

    /// <summary>A method or a type of ours, as it is and with what it uses.</summary>
    static Part Read(MemberInfo member)
    {
        // For a method without a body, such as an abstract one, the name is all that is hashed.
        var text = new StringBuilder(Name(member));
        HashSet<MemberInfo> uses = [];
        if (member is Type type)
            ReadType(type, text, uses);
        else if (((MethodBase)member).GetMethodBody() is { } body)
            ReadCode((MethodBase)member, body, text, uses);
        return new Part(Print(text.ToString()), [.. uses]);
    }

    /// <summary>What runs without being called by its name: the start of a type, and whatever it overrides.</summary>
    static void ReadType(Type type, StringBuilder text, HashSet<MemberInfo> uses)
    {
        if (type.IsEnum)
            text.AppendJoin(',', Enum.GetNames(type));
        // Initializers of static fields run in here, though the code that uses the type holds no
        // call to it.
        if (type.TypeInitializer is { } start)
            uses.Add(start);
        // A virtual call names the base method in IL, not the override that will run, so a reached
        // type brings all its own virtual methods, called or not.
        uses.UnionWith(type.GetMethods(Own).Where(method => method.IsVirtual));
        if (type.BaseType is { } above)
            AddMember(above, member => uses.Add(member));
    }

    static void ReadCode(MethodBase method, MethodBody body, StringBuilder text, HashSet<MemberInfo> uses)
    {
        var code = body.GetILAsByteArray()!.AsSpan();
        // Tokens in generic code may refer to type parameters, which can't be resolved without
        // these arguments.
        Type[]? typeArguments = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        Type[]? arguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        foreach (var local in body.LocalVariables)
            AddMember(local.LocalType, member => uses.Add(member));
        // The kinds and ranges of handlers lie outside the IL bytes, so a change to them could go
        // unseen without this.
        foreach (var clause in body.ExceptionHandlingClauses)
            text.Append(clause);
        // The loop has no step of its own: each case must move past its whole operand, or operand
        // bytes would be read as opcodes.
        for (var at = 0; at < code.Length;)
        {
            // Opcodes of two bytes begin with 0xFE and are keyed as signed big-endian numbers:
            // ceq, FE 01, is -511, while ret, 2A, is 42.
            var instruction = codes[code[at] == 0xFE ? BinaryPrimitives.ReadInt16BigEndian(code[at..]) : code[at]];
            at += instruction.Size;
            text.Append('\n').Append(instruction.Value);
            var operand = code[at..];
            switch (instruction.OperandType)
            {
                // A token is a position in the module's metadata and may shift when unrelated code
                // changes, so what it stands for is hashed instead of the number.
                case OperandType.InlineString:
                    text.Append(method.Module.ResolveString(BitConverter.ToInt32(operand)));
                    at += 4;
                    break;
                case OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok:
                    var used = method.Module.ResolveMember(BitConverter.ToInt32(operand), typeArguments, arguments)!;
                    text.Append(Name(used));
                    AddMember(used, member => uses.Add(member));
                    at += 4;
                    break;
                default:
                    // A switch holds a count and that many 4-byte offsets: three targets take 4 +
                    // 4 * 3 = 16 bytes. Branch distances are relative, so they can be hashed as
                    // they stand.
                    var length = instruction.OperandType switch
                    {
                        OperandType.InlineNone => 0,
                        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                        OperandType.InlineVar => 2,
                        OperandType.InlineI8 or OperandType.InlineR => 8,
                        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(operand),
                        _ => 4,
                    };
                    text.Append(Convert.ToHexString(operand[..length]));
                    at += length;
                    break;
            }
        }
    }

    /// <summary>Of others' code the version is enough, of the platform's not even that.</summary>
    static string Name(MemberInfo member)
    {
        var owner = member as Type ?? member.DeclaringType;
        var library = owner?.Assembly.GetName();
        // Our own assemblies also go without their version, since their code is hashed itself and
        // a new version number alone would change prints. Other libraries add their full name,
        // version included.
        var isPlatform = library?.Name is not { } name || name.StartsWith("System", StringComparison.Ordinal) || IsOurs(owner!);
        return $"{(isPlatform ? "" : library)} {owner} {member}";
    }

    /// <summary>With the types that stand in its signature.</summary>
    static void AddMember(MemberInfo member, Action<MemberInfo> uses)
    {
        if (member is Type type)
        {
            if (type.HasElementType)
                AddMember(type.GetElementType()!, uses);
            foreach (var argument in type.IsGenericType ? type.GetGenericArguments() : [])
                AddMember(argument, uses);
            // A list of Foo reports Foo but not the list. A generic type of ours is reported by
            // its open definition, so that its constructions share one Part.
            if (!type.HasElementType && !type.IsGenericParameter && IsOurs(type))
                uses(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
            return;
        }
        // A field is followed through its owner, whose static constructor may set it.
        if (member.DeclaringType is { } owner)
            AddMember(owner, uses);
        if (member is not MethodBase method)
            return;
        foreach (var argument in method.IsGenericMethod ? method.GetGenericArguments() : [])
            AddMember(argument, uses);
        // The token leads back to the open definition, so calls with different type arguments
        // share one Part. Methods of others aren't reported, and there the walk stops.
        if (method.DeclaringType is { } place && IsOurs(place))
            uses(method.Module.ResolveMethod(method.MetadataToken)!);
    }

    /// <param name="Uses">Only what is ours.</param>
    sealed record Part(UInt128 Print, MemberInfo[] Uses);
}
