namespace Kelvarn.Documents;

/// <summary>
/// Marks a partial record that travels as a map inside a message; the compiler writes how it is read and written. Its parameters
/// are the keys. One that is absent or nil takes its default value; without one it is 0, false, an empty text, list or map. One
/// that is null isn't written.
/// </summary>
/// <example>
/// <code>
/// [Document]
/// public sealed partial record Building(
///     [Key("type")] string Type,
///     [Key("level")] int Level = 1,
///     [Key("parts")] IReadOnlyList&lt;Part&gt;? Parts = null);
///
/// Document.ToBytes(building)                         // what travels
/// Document.TryRead(bytes, out Building? building)    // what a peer sent
/// Building.Read(properties)                          // what the client keeps
/// </code>
/// </example>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DocumentAttribute : Attribute;

/// <summary>
/// Marks a document with which a player asks the service for something, by the name of the script that answers. The record
/// also says what the answer is, as an <see cref="IScript{TReply}"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScriptAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>The key of a value in its document. This is the only place where it is spelt.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class KeyAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Marks a document whose keys lie beside those of the document that it belongs to, because several have them in common.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class SameMapAttribute : Attribute;

/// <summary>
/// Marks the map that holds every value whose key no other parameter has, for documents whose keys are data. Without one, such
/// values are ignored.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class OtherKeysAttribute : Attribute;
