namespace Kelvarn.Documents;

using System.Runtime.Serialization;

/// <summary>A document that holds another kind of value than its record.</summary>
public sealed class DocumentException : SerializationException
{
    readonly string fault;

    public DocumentException(string fault, params IReadOnlyList<string> path) : base(string.Join(": ", [.. path, fault])) =>
        (this.fault, Path) = (fault, path);

    /// <summary>The keys that lead to the value.</summary>
    public IReadOnlyList<string> Path { get; }

    /// <summary>The same fault, seen from the document around.</summary>
    internal DocumentException Under(string key) => new(fault, [key, .. Path]);
}
