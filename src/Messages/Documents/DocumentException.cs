namespace Kelvarn.Documents;

using System.Runtime.Serialization;

/// <summary>A document that holds another kind of value than its record.</summary>
public sealed class DocumentException(string message) : SerializationException(message);
